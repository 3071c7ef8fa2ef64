import { inject, Injectable } from '@angular/core';
import { type Observable, throwError } from 'rxjs';
import type { IRequestPayload, IXhrRequestPayload } from './models';

/** Of a failed answer, or of whatever else went wrong on the way to it. */
export interface Failure {
  status?: number;
  statusText?: string;
}

/** Its stream takes the failed request's place: another failure, or an answer after all. */
export type ErrorHandler<Payload> = (error: Failure, payload: Payload) => Observable<unknown>;
export type RequestErrorHandler = ErrorHandler<IRequestPayload>;
export type XhrErrorHandler = ErrorHandler<IXhrRequestPayload>;

const inWords = ({ status = 0, statusText = 'Unreadable answer' }: Failure) =>
  throwError(() => `[${status}] : ${statusText}`);

/** What the whole layer does about failures, unless a client or a request has a handler of its own. */
@Injectable()
export class ErrorHandlerQov {
  private onRequest: RequestErrorHandler = this.defaultRequestErrorHandler;
  private onAuthentication: RequestErrorHandler = this.defaultAuthenticationErrorHandler;
  private onXhr: XhrErrorHandler = this.defaultXhrErrorHandler;

  defaultRequestErrorHandler(error: Failure): Observable<never> {
    return inWords(error);
  }

  defaultAuthenticationErrorHandler(error: Failure): Observable<never> {
    return inWords(error);
  }

  defaultXhrErrorHandler(error: Failure): Observable<never> {
    return inWords(error);
  }

  get requestErrorHandler(): RequestErrorHandler {
    return this.onRequest;
  }

  get authenticationErrorHandler(): RequestErrorHandler {
    return this.onAuthentication;
  }

  get xhrErrorHandler(): XhrErrorHandler {
    return this.onXhr;
  }

  setRequestErrorHandler(handler: RequestErrorHandler): void {
    this.onRequest = handler;
  }

  setAuthenticationErrorHandler(handler: RequestErrorHandler): void {
    this.onAuthentication = handler;
  }

  setXhrErrorHandler(handler: XhrErrorHandler): void {
    this.onXhr = handler;
  }
}

/**
 * Handlers are looked up when something fails: one set after a request was sent still has its say. One that gives an
 * answer after all knows what answers look like there.
 */
@Injectable()
export class ErrorHandlerBuilderQov {
  private readonly shared = inject(ErrorHandlerQov);

  buildRequestErrorHandler<T>(handler: RequestErrorHandler | undefined, payload: IRequestPayload) {
    return (error: Failure) => (handler ?? this.shared.requestErrorHandler)(error, payload) as Observable<T>;
  }

  buildXhrErrorHandler<T>(handler: XhrErrorHandler | undefined, payload: IXhrRequestPayload) {
    return (error: Failure) => (handler ?? this.shared.xhrErrorHandler)(error, payload) as Observable<T>;
  }
}

/** A client that may have handlers of its own. Null gives the layer's their say again. */
export abstract class BaseQov {
  private readonly shared = inject(ErrorHandlerQov);
  private onRequest: RequestErrorHandler | null = null;
  private onAuthentication: RequestErrorHandler | null = null;
  private onXhr: XhrErrorHandler | null = null;

  readonly requestErrorHandler: RequestErrorHandler = (error, payload) =>
    (this.onRequest ?? this.shared.requestErrorHandler)(error, payload);
  readonly authenticationErrorHandler: RequestErrorHandler = (error, payload) =>
    (this.onAuthentication ?? this.shared.authenticationErrorHandler)(error, payload);
  readonly xhrErrorHandler: XhrErrorHandler = (error, payload) =>
    (this.onXhr ?? this.shared.xhrErrorHandler)(error, payload);

  setRequestErrorHandler(handler: RequestErrorHandler | null): void {
    this.onRequest = handler;
  }

  setAuthenticationErrorHandler(handler: RequestErrorHandler | null): void {
    this.onAuthentication = handler;
  }

  setXhrErrorHandler(handler: XhrErrorHandler | null): void {
    this.onXhr = handler;
  }
}
