import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { BehaviorSubject, catchError, defer, map, type Observable, tap } from 'rxjs';
import { ConfigQov } from './config-qov';
import { BaseQov, ErrorHandlerBuilderQov, type RequestErrorHandler } from './error-handlers';
import { AuthState, AuthStatus, createRequestPayload, RequestMethod, type Token } from './models';

const nobody = () => new AuthState(null, AuthStatus.Unauthenticated);

/** Who is signed in to the older interface. The token is kept in memory alone: a new page begins without one. */
@Injectable()
export class AuthQov extends BaseQov {
  private readonly http = inject(HttpClient);
  private readonly config = inject(ConfigQov);
  private readonly handlers = inject(ErrorHandlerBuilderQov);
  private readonly state = new BehaviorSubject(nobody());

  /** Tells the present state first. */
  readonly authState$: Observable<AuthState> = this.state.asObservable();

  get authState(): AuthState {
    return this.state.value;
  }

  setAuthState(state: AuthState): void {
    this.state.next(state);
  }

  /** Asks anew for each subscriber. */
  login(username: string, password: string, handler?: RequestErrorHandler): Observable<AuthState> {
    return defer(() => {
      const { apiHost, clientId } = this.config;
      // The interface takes name and password as one.
      const who = encodeURIComponent(`email_${username}${password}`);
      const client = encodeURIComponent(clientId);
      const url = `${apiHost}/oauth/token?grant_type=password&client_id=${client}&username=${who}&password=`;
      return this.http.get<Token>(url).pipe(
        map((token) => new AuthState(token, AuthStatus.Authenticated)),
        tap((state) => this.setAuthState(state)),
        catchError(this.failing<AuthState>(url, RequestMethod.get, handler)),
      );
    });
  }

  create(user: unknown, handler?: RequestErrorHandler): Observable<unknown> {
    return defer(() => {
      const url = `${this.config.apiHost}/users`;
      return this.http
        .post(url, user)
        .pipe(catchError(this.failing<unknown>(url, RequestMethod.post, handler)));
    });
  }

  logout(): void {
    this.setAuthState(nobody());
  }

  private failing<T>(url: string, method: RequestMethod, handler = this.authenticationErrorHandler) {
    return this.handlers.buildRequestErrorHandler<T>(handler, createRequestPayload(url, method));
  }
}
