/*
 * Translates the SDK's HTTP calls into calls of the account service and its results into the JSON
 * that the SDK reads. `serveProtocol` matches the path, reads the body and picks a handler from
 * `calls`, or `refresh` for the token address. Handlers check tokens through `sessions`, leave the
 * rules on passwords and attempts to the service, and return a plain object as the answer. They
 * refuse by throwing `AccountFault`, which `serveProtocol` alone turns into an error answer.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import type { RequestHandler } from '../contracts';
import { DiskFull } from '../store';
import { answer, cameFromHere, machineOf, parseObject, readBody, sendJson } from '../web/http';
import { normalEmail, type Account } from './records';
import { resetLanguage } from './reset-texts';
import { AccountFault, type AccountService } from './service';
import { projectId } from './sessions';
import { nowInSeconds, type Claims } from './tokens';

type Body = Record<string, unknown>;
/**
 * The returned object becomes the JSON body. Handlers use `response` for headers at most and must
 * not send it themselves.
 */
type Call = (
  service: AccountService,
  body: Body,
  request: IncomingMessage,
  response: ServerResponse,
) => object | Promise<object>;

/**
 * A field that is absent or no string becomes empty, and the service's own checks then refuse it.
 */
const text = (body: Body, field: string) => (typeof body[field] === 'string' ? body[field] : '');
/**
 * Keeps a field that was not sent (`undefined`) apart from one sent empty, which `update` takes as
 * a change.
 */
const optional = (body: Body, field: string) => (typeof body[field] === 'string' ? body[field] : undefined);

/** The calls of the SDK, by the word behind `accounts:`. */
const calls: Record<string, Call> = {
  async signUp(service, body, request, response) {
    // Without an e-mail the SDK asks for an anonymous account; guests have a door of their own.
    if (!body.email) throw new AccountFault('ADMIN_ONLY_OPERATION');
    const name = optional(body, 'displayName');
    const wanted = { email: text(body, 'email'), password: text(body, 'password'), ...(name && { name }) };
    const account = await service.signUp(wanted, machineOf(request));
    // Sets a cookie, so it must come before the answer is sent, and after `signUp`, so that a
    // refused attempt leaves no mark.
    service.browsers.remember(normalEmail(account.email), request, response);
    return { ...service.sessions.signIn(account.uid), email: account.email };
  },

  async signInWithPassword(service, body, request, response) {
    // The demo password that everybody knows passes only where this is true. Once the service has
    // an outside address, even a request from this machine counts as foreign.
    const isHere = !service.address && cameFromHere(request);
    const name = normalEmail(text(body, 'email'));
    const account = await service.signIn(
      text(body, 'email'),
      text(body, 'password'),
      machineOf(request),
      isHere,
      service.browsers.markOf(name, request),
    );
    service.browsers.remember(name, request, response);
    return {
      ...service.sessions.signIn(account.uid),
      email: account.email,
      displayName: account.name ?? '',
      registered: true,
    };
  },

  signInWithCustomToken(service, body) {
    const claims = service.sessions.read(body.token, 'custom');
    if (!claims) throw new AccountFault('INVALID_CUSTOM_TOKEN');
    return { ...service.sessions.signIn(claims.sub), isNewUser: false };
  },

  lookup(service, body) {
    const claims = signedIn(service, body);
    const account = service.records.get(claims.sub);
    // A custom token can name somebody who has no stored account; they get their id back and
    // nothing else.
    return { users: [account ? profile(account) : { localId: claims.sub, customAuth: true }] };
  },

  async update(service, body) {
    const claims = signedIn(service, body);
    const account = service.records.get(claims.sub);
    if (!account) throw new AccountFault('OPERATION_NOT_ALLOWED');
    const removed = Array.isArray(body.deleteAttribute) ? body.deleteAttribute : [];
    const email = optional(body, 'email');
    const password = optional(body, 'password');
    // A removal wins over a new value sent along with it. The name is stored as an empty string,
    // which `profile` then leaves out.
    const name = removed.includes('DISPLAY_NAME') ? '' : optional(body, 'displayName');
    const picture = removed.includes('PHOTO_URL') ? '' : optional(body, 'photoUrl');
    // Name and picture may change with an older sign-in; e-mail and password decide who gets in.
    if (email !== undefined || password !== undefined) mustBeRecent(claims);
    const changed = await service.update(account, {
      ...(email !== undefined && { email }),
      ...(password !== undefined && { password }),
      ...(name !== undefined && { name }),
      ...(picture !== undefined && { picture }),
    });
    // A new password raises the account's epoch, which ends the tokens the caller holds, so the
    // answer brings new ones.
    return { ...profile(changed), ...service.sessions.signIn(changed.uid, claims) };
  },

  // Without a stored account there is nothing to remove, and the call still succeeds; a repeated
  // delete with a token that still reads does no harm.
  delete(service, body) {
    const claims = signedIn(service, body);
    const account = service.records.get(claims.sub);
    if (account) {
      mustBeRecent(claims);
      service.records.remove(account);
    }
    return {};
  },

  sendOobCode(service, body, request) {
    if (body.requestType !== 'PASSWORD_RESET') throw new AccountFault('OPERATION_NOT_ALLOWED');
    // Never to a host that the request names. Without an address the outbox is read on this machine.
    const origin = service.address ?? `http://localhost:${request.socket.localPort}`;
    const language = resetLanguage(request.headers['x-firebase-locale']);
    service.sendReset(text(body, 'email'), origin, language, machineOf(request));
    // Repeats the address as it was sent, whether or not an account has it.
    return { email: text(body, 'email') };
  },

  async resetPassword(service, body) {
    const password = optional(body, 'newPassword');
    const code = text(body, 'oobCode');
    // Without a new password this only looks up whose code it is, and the code stays usable. With
    // one, `reset` uses it up.
    const account = password === undefined ? service.resetting(code) : await service.reset(code, password);
    return { email: account.email, requestType: 'PASSWORD_RESET' };
  },
};

function signedIn(service: AccountService, body: Body): Claims {
  const claims = service.sessions.read(body.idToken, 'id');
  if (!claims) throw new AccountFault('TOKEN_EXPIRED');
  return claims;
}

/** A stolen token must not be enough to take an account over. */
function mustBeRecent(claims: Claims): void {
  // Both are in seconds: a sign-in at 1000 still counts at 1300 and is too old at 1301.
  if (nowInSeconds() - claims.auth_time > 300) throw new AccountFault('CREDENTIAL_TOO_OLD_LOGIN_AGAIN');
}

/**
 * Leaves out an empty name or picture. Times go out as strings, and the password hash and epoch
 * stay here.
 */
function profile(account: Account): object {
  const { uid, email, name, picture } = account;
  const shown = { email, ...(name && { displayName: name }), ...(picture && { photoUrl: picture }) };
  return {
    localId: uid,
    ...shown,
    emailVerified: false,
    createdAt: String(account.created),
    lastLoginAt: String(account.lastLogin),
    providerUserInfo: [{ providerId: 'password', federatedId: email, rawId: email, ...shown }],
  };
}

function refresh(service: AccountService, form: URLSearchParams): object {
  const claims = service.sessions.read(form.get('refresh_token'), 'refresh');
  // The token must have been issued as a refresh token; an id token sent in its place gives no
  // claims.
  if (form.get('grant_type') !== 'refresh_token' || !claims) throw new AccountFault('TOKEN_EXPIRED');
  const { idToken, refreshToken, expiresIn } = service.sessions.signIn(claims.sub, claims);
  return {
    access_token: idToken,
    id_token: idToken,
    refresh_token: refreshToken,
    expires_in: expiresIn,
    token_type: 'Bearer',
    user_id: claims.sub,
    project_id: projectId,
  };
}

/** Answers the account part of the backend's SDK. */
export function serveProtocol(service: AccountService): RequestHandler {
  return (request, response, url) => {
    // Takes the word behind the colon: `/identitytoolkit.googleapis.com/v1/accounts:lookup` gives
    // `lookup`. Other paths return false, which leaves them to other handlers.
    const name = /^\/identitytoolkit\.googleapis\.com\/v1\/accounts:(\w+)$/.exec(url.pathname)?.[1];
    const refreshing = url.pathname === '/securetoken.googleapis.com/v1/token';
    if (!name && !refreshing) return false;
    return answer(request, response, async () => {
      try {
        const body = await readBody(request, 100_000);
        // This address gets form fields, not JSON, so it must branch off before `parseObject`.
        if (refreshing) return sendJson(response, refresh(service, new URLSearchParams(body.toString())));
        // A plain lookup would also find inherited members, such as `constructor` or `toString`,
        // and call them.
        const call = Object.hasOwn(calls, name!) ? calls[name!]! : undefined;
        if (!call || request.method !== 'POST') throw new AccountFault('OPERATION_NOT_ALLOWED');
        sendJson(response, await call(service, parseObject(body), request, response));
      } catch (error) {
        // Other errors are not meant for the SDK and go on to `answer`.
        if (!(error instanceof AccountFault || error instanceof DiskFull)) throw error;
        // The SDK takes what has another form for a lost connection.
        const code = error instanceof DiskFull ? error.status : 400;
        sendJson(response, { error: { code, message: error.message } }, code);
      }
    });
  };
}
