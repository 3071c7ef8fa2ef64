import '@angular/compiler';
import { HttpClient, HttpErrorResponse, HttpResponse, type HttpHandler } from '@angular/common/http';
import { Injector } from '@angular/core';
import { catchError, firstValueFrom, from, of } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import {
  AuthHttpQov, AuthHttpWrapperQov, AuthQov, AuthStatus, AuthXhrQov, AuthXhrWrapperQov, ConfigQov,
  createXhrRequestPayload, ErrorHandlerBuilderQov, ErrorHandlerQov, RequestMethod, XhrQov,
} from '.'; // prettier-ignore
import { openStandIn, type Heard } from './stand-in';

/** What Angular has for browsers, for a test that has none. */
const network: HttpHandler = {
  handle: (request) =>
    from(
      fetch(request.urlWithParams, {
        method: request.method,
        headers: {
          ...Object.fromEntries(request.headers.keys().map((name) => [name, request.headers.get(name)!])),
          ...(!request.headers.has('Content-Type') && {
            'Content-Type': request.detectContentTypeHeader() ?? '',
          }),
        },
        body: request.serializeBody() as BodyInit | null,
      }).then(async (answer) => {
        const { status, statusText, ok } = answer;
        const text = await answer.text();
        if (!ok) throw new HttpErrorResponse({ status, statusText });
        return new HttpResponse({ status, body: request.responseType === 'json' ? JSON.parse(text) : text });
      }),
    ),
};

/** As much of the browser's request object as these clients touch. */
class NodeRequest {
  status = 0;
  statusText = '';
  response: unknown = '';
  onloadend: (() => void) | null = null;
  private readonly headers = new Headers();
  private readonly stop = new AbortController();
  private to = { method: '', path: '' };

  open(method: string, path: string) {
    this.to = { method, path };
  }
  setRequestHeader(name: string, value: string) {
    this.headers.append(name, value);
  }
  abort() {
    this.stop.abort();
  }
  send(body?: BodyInit | null) {
    const { to, headers, stop } = this;
    fetch(to.path, { method: to.method, headers, body, signal: stop.signal })
      .then(async (answer) => {
        this.response = await answer.text();
        this.status = answer.status;
        this.statusText = answer.statusText;
      })
      .catch(() => undefined)
      .finally(() => this.onloadend?.());
  }
}

let api: Awaited<ReturnType<typeof openStandIn>>;
let page: Injector;
const ana = ['ana&co', 'pass#1'] as const;

beforeAll(async () => {
  vi.stubGlobal('XMLHttpRequest', NodeRequest);
  api = await openStandIn(...ana);
});
afterAll(() => api.close());
beforeEach(() => {
  const clients = [
    AuthQov, AuthHttpQov, AuthHttpWrapperQov, XhrQov, AuthXhrQov, AuthXhrWrapperQov, ErrorHandlerQov,
    ErrorHandlerBuilderQov,
  ]; // prettier-ignore
  page = Injector.create({
    providers: [
      { provide: HttpClient, useValue: new HttpClient(network) },
      { provide: ConfigQov, useValue: { apiHost: api.apiHost, clientId: 'us' } },
      ...clients.map((client) => ({ provide: client, deps: [] })),
    ],
  });
});

const signIn = () => firstValueFrom(page.get(AuthQov).login(...ana));
const failureOf = (stream: ReturnType<AuthHttpWrapperQov['get']>) =>
  firstValueFrom(stream.pipe(catchError((error: unknown) => of({ error }))));

test('who signs in is told to everybody, and a wrong password changes nothing', async () => {
  const auth = page.get(AuthQov);
  const seen: AuthStatus[] = [];
  auth.authState$.subscribe(({ authStatus }) => seen.push(authStatus));
  const state = await signIn();
  expect(state.token).toMatchObject({ tokenType: 'Old', value: 'a1b2' });
  expect(await failureOf(auth.login('ana', 'wrong'))).toEqual({ error: '[401] : Unauthorized' });
  expect(auth.authState).toBe(state);
  auth.logout();
  expect(auth.authState.token).toBeNull();
  const { Authenticated, Unauthenticated } = AuthStatus;
  expect(seen).toEqual([Unauthenticated, Authenticated, Unauthenticated]);
});

test('the token goes with every request, in the words of each kind of client', async () => {
  const url = `${api.apiHost}/echo`;
  const heard = async () => {
    const http = (await firstValueFrom(page.get(AuthHttpWrapperQov).putJson(url, '{"a":1}'))) as Heard;
    const headers = { authorization: 'mine', 'X-Mine': '1' };
    const xhr = await firstValueFrom(page.get(AuthXhrQov).postJson(url, '{"a":1}', headers));
    return [http, JSON.parse(xhr.body as string) as Heard];
  };
  const json = { type: 'application/json', body: '{"a":1}' };
  const before = await heard();
  expect(before).toMatchObject([json, json]);
  expect(before.map(({ authorization }) => authorization)).toEqual([undefined, undefined]);
  await signIn();
  expect(await heard()).toMatchObject([
    { ...json, method: 'PUT', authorization: 'Old a1b2' },
    { ...json, method: 'POST', authorization: 'Bearer a1b2' },
  ]);
});

test('whoever handles failures may send the request again, or answer in its place', async () => {
  const http = page.get(AuthHttpWrapperQov);
  const shared = page.get(ErrorHandlerQov);
  const broken = `${api.apiHost}/broken`;
  expect(await failureOf(http.get(`${api.apiHost}/status/404`))).toEqual({ error: '[404] : Not Found' });
  const late = failureOf(http.get(broken));
  shared.setRequestErrorHandler((_error, payload) =>
    http.request({ ...payload, url: `${api.apiHost}/echo` }),
  );
  expect(await late).toMatchObject({ method: 'GET', url: '/old/echo' });
  // Signing in has handlers of its own.
  expect(await failureOf(page.get(AuthQov).login('x', 'y'))).toEqual({ error: '[401] : Unauthorized' });
  page.get(AuthQov).setAuthenticationErrorHandler(() => of('mine'));
  expect(await failureOf(page.get(AuthQov).login('x', 'y'))).toBe('mine');
});

test.each([
  [204, true],
  [300, false],
  [404, false],
])('an answer of status %i is good: %s', async (status, isGood) => {
  const seen = await firstValueFrom(
    page
      .get(AuthXhrQov)
      .get(`${api.apiHost}/status/${status}`)
      .pipe(catchError((failed: unknown) => of({ failed }))),
  );
  expect(seen).toMatchObject(isGood ? { status, ok: true } : { failed: { status, ok: false } });
});

test('a request that nobody answers ends as a failure, and one that makes no sense is never sent', async () => {
  const xhr = page.get(AuthXhrWrapperQov);
  expect(await failureOf(xhr.get('http://127.0.0.1:1/'))).toEqual({ error: '[0] : ' });
  const put = createXhrRequestPayload('put', `${api.apiHost}/echo`, true, '{}');
  expect(await failureOf(xhr.request(put))).toEqual({ error: 'Undefined method' });
  expect(await failureOf(xhr.request({ ...put, isJson: false }))).toMatchObject({ ok: true });
  const unknown = { url: api.apiHost, method: 9 as RequestMethod, options: null };
  expect(await failureOf(page.get(AuthHttpWrapperQov).request(unknown))).toEqual({
    error: 'Undefined method',
  });
});
