import { HttpClient, HttpHeaders, type HttpResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, throwError } from 'rxjs';
import { AuthQov } from './auth-qov';
import { ErrorHandlerBuilderQov, type RequestErrorHandler } from './error-handlers';
import { createRequestPayload, type IRequestPayload, RequestMethod, type RequestOptions } from './models';

type Answer = Observable<HttpResponse<string>>;
type Options = RequestOptions | null;

/** Requests to the older interface in the name of whoever is signed in there. The answer comes whole. */
@Injectable()
export class AuthHttpQov {
  private readonly http = inject(HttpClient);
  private readonly auth = inject(AuthQov);

  get(url: string, options?: Options): Answer {
    return this.send('GET', url, undefined, this.signed(options));
  }

  post(url: string, body: unknown, options?: Options): Answer {
    return this.send('POST', url, body, this.signed(options));
  }

  postJson(url: string, body: string, options?: Options): Answer {
    return this.send('POST', url, body, asJson(this.signed(options)));
  }

  put(url: string, body: unknown, options?: Options): Answer {
    return this.send('PUT', url, body, this.signed(options));
  }

  putJson(url: string, body: string, options?: Options): Answer {
    return this.send('PUT', url, body, asJson(this.signed(options)));
  }

  delete(url: string, options?: Options): Answer {
    return this.send('DELETE', url, undefined, this.signed(options));
  }

  private signed(options?: Options): RequestOptions {
    const { token } = this.auth.authState;
    return token
      ? withHeader(options, 'Authorization', `${token.tokenType} ${token.value}`)
      : (options ?? {});
  }

  private send(method: string, url: string, body: unknown, options: RequestOptions): Answer {
    return this.http.request(method, url, { ...options, body, observe: 'response', responseType: 'text' });
  }
}

const withHeader = (options: Options | undefined, name: string, value: string): RequestOptions => ({
  ...options,
  headers: (options?.headers ?? new HttpHeaders()).set(name, value),
});

const asJson = (options: RequestOptions) => withHeader(options, 'Content-Type', 'application/json');

/** The same requests, with their answers read as JSON and their failures handed to whoever handles them. */
@Injectable()
export class AuthHttpWrapperQov {
  private readonly http = inject(AuthHttpQov);
  private readonly handlers = inject(ErrorHandlerBuilderQov);

  get(url: string, options?: Options, handler?: RequestErrorHandler): Observable<unknown> {
    return this.request(createRequestPayload(url, RequestMethod.get, undefined, options), handler);
  }

  post(url: string, body: unknown, options?: Options, handler?: RequestErrorHandler): Observable<unknown> {
    return this.request(createRequestPayload(url, RequestMethod.post, body, options), handler);
  }

  postJson(url: string, body: string, options?: Options, handler?: RequestErrorHandler): Observable<unknown> {
    return this.request(createRequestPayload(url, RequestMethod.postJson, body, options), handler);
  }

  put(url: string, body: unknown, options?: Options, handler?: RequestErrorHandler): Observable<unknown> {
    return this.request(createRequestPayload(url, RequestMethod.put, body, options), handler);
  }

  putJson(url: string, body: string, options?: Options, handler?: RequestErrorHandler): Observable<unknown> {
    return this.request(createRequestPayload(url, RequestMethod.putJson, body, options), handler);
  }

  delete(url: string, options?: Options, handler?: RequestErrorHandler): Observable<unknown> {
    return this.request(createRequestPayload(url, RequestMethod.delete, undefined, options), handler);
  }

  /** Handlers may send what has failed once more with it. */
  request(payload: IRequestPayload, handler?: RequestErrorHandler): Observable<unknown> {
    const answer = this.send(payload);
    if (!answer) return throwError(() => 'Undefined method');
    return answer.pipe(
      map(({ body }): unknown => (body ? JSON.parse(body) : null)),
      catchError(this.handlers.buildRequestErrorHandler<unknown>(handler, payload)),
    );
  }

  private send({ url, method, body, options }: IRequestPayload): Answer | undefined {
    const { http } = this;
    switch (method) {
      case RequestMethod.get:
        return http.get(url, options);
      case RequestMethod.post:
        return http.post(url, body, options);
      case RequestMethod.postJson:
        return http.postJson(url, body as string, options);
      case RequestMethod.put:
        return http.put(url, body, options);
      case RequestMethod.putJson:
        return http.putJson(url, body as string, options);
      case RequestMethod.delete:
        return http.delete(url, options);
      default:
        return undefined;
    }
  }
}
