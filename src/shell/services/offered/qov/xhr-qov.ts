import { inject, Injectable } from '@angular/core';
import { catchError, Observable, throwError } from 'rxjs';
import { AuthQov } from './auth-qov';
import { ErrorHandlerBuilderQov, type XhrErrorHandler } from './error-handlers';
import {
  createXhrRequestPayload, XhrResponse, type IXhrRequestPayload, type XhrData, type XhrHeaders, type XhrOptions,
} from './models'; // prettier-ignore

type Answer = Observable<XhrResponse>;

/** For what Angular's own client can't do: the browser's request object, with whatever can be set on it. */
@Injectable()
export class XhrQov {
  get(path: string, headers?: XhrHeaders, options?: XhrOptions): Answer {
    return this.request('GET', path, null, headers, options);
  }

  post(path: string, data: XhrData, headers?: XhrHeaders, options?: XhrOptions): Answer {
    return this.request('POST', path, data, headers, options);
  }

  /** One answer, or the answer as the failure if it isn't a good one. */
  request(method: string, path: string, data?: XhrData, headers?: XhrHeaders, options?: XhrOptions): Answer {
    return new Observable((heard) => {
      const request = new XMLHttpRequest();
      request.open(method.toUpperCase(), path, true);
      for (const [name, value] of Object.entries(headers ?? {})) request.setRequestHeader(name, value);
      Object.assign(request, options);
      // Whatever ends it: without an answer the status is 0.
      request.onloadend = () => {
        const answer = new XhrResponse(request);
        if (!answer.ok) return heard.error(answer);
        heard.next(answer);
        heard.complete();
      };
      request.send(data);
      return () => {
        request.onloadend = null;
        request.abort();
      };
    });
  }
}

/** The same in the name of whoever is signed in. Without a token the caller's headers stay at home, too. */
@Injectable()
export class AuthXhrQov {
  private readonly xhr = inject(XhrQov);
  private readonly auth = inject(AuthQov);

  get(path: string, headers?: XhrHeaders, options?: XhrOptions): Answer {
    return this.xhr.get(path, this.signed(headers), options);
  }

  post(path: string, data: XhrData, headers?: XhrHeaders, options?: XhrOptions): Answer {
    return this.xhr.post(path, data, this.signed(headers), options);
  }

  postJson(path: string, data: string, headers?: XhrHeaders, options?: XhrOptions): Answer {
    return this.xhr.post(
      path,
      data,
      withHeader(this.signed(headers), 'Content-Type', 'application/json'),
      options,
    );
  }

  request(method: string, path: string, data?: XhrData, headers?: XhrHeaders, options?: XhrOptions): Answer {
    return this.xhr.request(method, path, data, this.signed(headers), options);
  }

  private signed(headers?: XhrHeaders): XhrHeaders | undefined {
    const { token } = this.auth.authState;
    return token ? withHeader(headers, 'Authorization', `Bearer ${token.value}`) : undefined;
  }
}

/** In the place of one that the caller gave, however they spelled it: browsers would send both. */
function withHeader(headers: XhrHeaders = {}, name: string, value: string): XhrHeaders {
  const others = Object.entries(headers).filter(([known]) => known.toLowerCase() !== name.toLowerCase());
  return { ...Object.fromEntries(others), [name]: value };
}

/** Hands failures to whoever handles them. */
@Injectable()
export class AuthXhrWrapperQov {
  private readonly xhr = inject(AuthXhrQov);
  private readonly handlers = inject(ErrorHandlerBuilderQov);

  get(path: string, headers?: XhrHeaders, options?: XhrOptions, handler?: XhrErrorHandler): Answer {
    return this.request(createXhrRequestPayload('GET', path, false, undefined, headers, options), handler);
  }

  post(
    path: string,
    data: XhrData,
    headers?: XhrHeaders,
    options?: XhrOptions,
    handler?: XhrErrorHandler,
  ): Answer {
    return this.request(createXhrRequestPayload('POST', path, false, data, headers, options), handler);
  }

  postJson(
    path: string,
    data: string,
    headers?: XhrHeaders,
    options?: XhrOptions,
    handler?: XhrErrorHandler,
  ): Answer {
    return this.request(createXhrRequestPayload('POST', path, true, data, headers, options), handler);
  }

  request(payload: IXhrRequestPayload, handler?: XhrErrorHandler): Answer {
    const { method, path, data, headers, options, isJson } = payload;
    if (isJson && method.toUpperCase() !== 'POST') return throwError(() => 'Undefined method');
    const answer = isJson
      ? this.xhr.postJson(path, data as string, headers, options)
      : this.xhr.request(method, path, data, headers, options);
    return answer.pipe(catchError(this.handlers.buildXhrErrorHandler<XhrResponse>(handler, payload)));
  }
}
