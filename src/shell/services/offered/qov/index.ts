import { NgModule } from '@angular/core';
import { AuthQov } from './auth-qov';
import { ErrorHandlerBuilderQov, ErrorHandlerQov } from './error-handlers';
import { AuthHttpQov, AuthHttpWrapperQov } from './http-qov';
import { AuthXhrQov, AuthXhrWrapperQov, XhrQov } from './xhr-qov';

export * from './auth-qov';
export * from './config-qov';
export * from './error-handlers';
export * from './http-qov';
export * from './models';
export * from './xhr-qov';

/**
 * Requests to the older interface, which knows people by a token of its own. `UserService.legacy` fetches all this when
 * somebody first asks: `const { AuthQov } = await import('./qov'); (await users.legacy()).get(AuthQov)`.
 */
@NgModule({
  providers: [
    AuthQov,
    AuthHttpQov,
    AuthHttpWrapperQov,
    AuthXhrQov,
    AuthXhrWrapperQov,
    XhrQov,
    ErrorHandlerQov,
    ErrorHandlerBuilderQov,
  ],
})
export class QovModule {}
