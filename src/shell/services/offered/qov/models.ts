import type { HttpContext, HttpHeaders, HttpParams } from '@angular/common/http';

export enum AuthStatus {
  Authenticated,
  Unauthenticated,
}

/** What signing in gives. The interface may tell more; these two go with every request. */
export interface Token {
  tokenType: string;
  value: string;
}

export class AuthState {
  readonly user = null;

  constructor(
    readonly token: Token | null,
    readonly authStatus: AuthStatus,
  ) {}
}

export enum RequestMethod {
  get,
  post,
  postJson,
  put,
  putJson,
  delete,
}

export interface RequestOptions {
  headers?: HttpHeaders;
  params?: HttpParams;
  context?: HttpContext;
  withCredentials?: boolean;
}

/** A request as handlers of failures see it: they may send it again. */
export interface IRequestPayload {
  url: string;
  method: RequestMethod;
  body?: unknown;
  options: RequestOptions | null;
}

export const createRequestPayload = (
  url: string,
  method: RequestMethod,
  body?: unknown,
  options: RequestOptions | null = null,
): IRequestPayload => ({ url, method, options, ...(body !== undefined && { body }) });

export type XhrHeaders = Record<string, string>;
/** Properties of the browser's request object, such as `responseType` and `timeout`. */
export type XhrOptions = Partial<Pick<XMLHttpRequest, 'responseType' | 'timeout' | 'withCredentials'>>;
export type XhrData = XMLHttpRequestBodyInit | null;

export interface IXhrRequestPayload {
  path: string;
  method: string;
  /** The data are JSON text. */
  isJson: boolean;
  data?: XhrData;
  headers?: XhrHeaders;
  options?: XhrOptions;
}

export const createXhrRequestPayload = (
  method: string,
  path: string,
  isJson: boolean,
  data?: XhrData,
  headers?: XhrHeaders,
  options?: XhrOptions,
): IXhrRequestPayload => ({ method: method.toUpperCase(), path, isJson, data, headers, options });

export class XhrResponse {
  readonly body: unknown;
  readonly status: number;
  readonly statusText: string;
  readonly ok: boolean;

  constructor({ response, status, statusText }: Pick<XMLHttpRequest, 'response' | 'status' | 'statusText'>) {
    this.body = response;
    this.status = status;
    this.statusText = statusText;
    this.ok = status >= 200 && status <= 299;
  }
}
