/*
 * Tries the hosted accounts against a running emulator; without one the whole group is skipped.
 * The real client library signs users in, a small local server exchanges their ID tokens for
 * session cookies, and `callerOf` must then recognise the person by either. All tests share one
 * server, one project and one store of documents, so each makes accounts of its own under fresh
 * addresses.
 */
import { createServer } from 'node:http';
import { setTimeout as pause } from 'node:timers/promises';
import { initializeApp } from 'firebase-admin/app';
import { getAuth } from 'firebase-admin/auth';
import {
  confirmPasswordReset,
  createUserWithEmailAndPassword,
  sendPasswordResetEmail,
  signInWithCustomToken,
  signInWithEmailAndPassword,
  type User,
} from 'firebase/auth';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { hashPassword } from '../accounts/passwords';
import { newUid } from '../accounts/records';
import { serveSessionCookie } from '../accounts/session-cookie';
import { closeClients, newClient } from '../accounts/testing/clients';
import { startService } from '../documents/testing/service';
import { dispatch, listen } from '../web/server';
import { hostedAccounts, hostedCookie, type HostedAccounts } from './accounts';
import { moveAccounts } from './moved-accounts';

/** The official emulator of accounts comes with the operator's command-line tool: see `docs/hosted.md`. */
const emulator = process.env.FIREBASE_AUTH_EMULATOR_HOST;

describe.skipIf(!emulator)('accounts of the hosted service', () => {
  // Names the project for the admin library and again in the emulator's address for mailed codes.
  // Both must agree, or the reset code wouldn't be found.
  const project = process.env.GCLOUD_PROJECT ?? 'demo-accounts';
  const auth = getAuth(initializeApp({ projectId: project }));
  // Each call makes a separate client with its own signed-in user, so one person can be signed in
  // from two browsers.
  const newBrowser = () => newClient(`http://${emulator}`).auth;
  const newAddress = () => `${newUid()}@example.org`;
  // The arrow function looks up `handle` when a request arrives. Passing `handle` itself would
  // read it before `beforeAll` has set it.
  const server = createServer((request, response) => handle(request, response));
  let documents: Awaited<ReturnType<typeof startService>>;
  let accounts: HostedAccounts;
  let handle: ReturnType<typeof dispatch>;
  let origin: string;

  // Each step needs the one before: accounts keep their data in the documents service, the handler
  // needs their sessions, and nothing may be fetched until the handler is there. Port 0 lets the
  // system pick a free one, which `listen` returns.
  beforeAll(async () => {
    documents = await startService();
    accounts = hostedAccounts(auth, documents.api, undefined);
    handle = dispatch([serveSessionCookie(accounts.sessions, hostedCookie)]);
    origin = `http://127.0.0.1:${await listen(server, 0, '127.0.0.1')}`;
  });

  afterAll(async () => {
    await closeClients();
    // `fetch` keeps connections open for reuse, and these could hold up the closing of the server.
    server.closeAllConnections();
    server.close();
    await documents.close();
  });

  const bearing = async (user: User) => ({ authorization: `Bearer ${await user.getIdToken()}` });
  // The given headers are spread last, so a test can add an `origin` or replace the host.
  const callerWith = (headers: Record<string, string>) =>
    accounts.api.callerOf({ headers: { host: 'localhost:8000', ...headers } });

  async function openSession(user: User): Promise<{ cookie: string }> {
    const body = JSON.stringify({ idToken: await user.getIdToken() });
    const answer = await fetch(`${origin}/session`, { method: 'POST', body });
    // Keeps only the pair that a browser would send back: `__session=abc; Path=/` becomes
    // `__session=abc`.
    return { cookie: answer.headers.get('set-cookie')!.split(';')[0]! };
  }

  test('whoever signs up is known by token and by cookie, to pages of this site', async () => {
    // Firebase stores addresses in lower case, and the caller's address is compared exactly
    // further down.
    const email = newAddress().toLowerCase();
    const { user } = await createUserWithEmailAndPassword(newBrowser(), email, 'segredos');
    const caller = { uid: user.uid, guest: false, email };
    const session = await openSession(user);
    expect(session.cookie).toMatch(/^__session=/);
    expect(await callerWith(await bearing(user))).toEqual(caller);
    expect(await callerWith(session)).toEqual(caller);
    // The same cookie was accepted one line earlier, so only the foreign origin can be the reason
    // for the refusal.
    expect(await callerWith({ ...session, origin: 'http://evil.example' })).toBeUndefined();
    // A cookie is no token, nor the other way round.
    const [, value] = session.cookie.split('=');
    expect(await callerWith({ authorization: `Bearer ${value}` })).toBeUndefined();
    expect(await callerWith({ cookie: `__session=${await user.getIdToken()}` })).toBeUndefined();
  });

  test('guests who come at once have numbers of their own, and sign in with them', async () => {
    // All twenty are requested without waiting for each other, so numbers handed out twice would
    // show as a set smaller than 20.
    const guests = await Promise.all(Array.from({ length: 20 }, () => accounts.api.newGuest()));
    expect(new Set(guests.map(({ uid }) => uid)).size).toBe(20);
    const { user } = await signInWithCustomToken(newBrowser(), guests[0]!.token);
    const caller = { uid: guests[0]!.uid, guest: true };
    expect(await callerWith(await bearing(user))).toEqual(caller);
    expect(await callerWith(await openSession(user))).toEqual(caller);
  });

  test('who logs out in one tab has left in all of that browser, and nowhere else', async () => {
    const email = newAddress();
    const { user } = await createUserWithEmailAndPassword(newBrowser(), email, 'segredos');
    // Sign-ins are told apart by their second.
    await pause(1100);
    const { user: elsewhere } = await signInWithEmailAndPassword(newBrowser(), email, 'segredos');
    const [here, there] = [await openSession(user), await openSession(elsewhere)];
    await fetch(`${origin}/session`, { method: 'DELETE', headers: here });
    expect(await callerWith(here)).toBeUndefined();
    // Only the cookie went along with the DELETE, yet the ID token of the same sign-in must be
    // refused too, while the other browser's session goes on.
    expect(await callerWith(await bearing(user))).toBeUndefined();
    expect(await callerWith(there)).toMatchObject({ uid: user.uid });
  });

  test('a forgotten password is replaced through the mail, and ends the sessions of the old one', async () => {
    const email = newAddress().toLowerCase();
    const browser = newBrowser();
    const { user } = await createUserWithEmailAndPassword(browser, email, 'segredos');
    const before = await openSession(user);
    // Just over a second, so that the reset falls into a later second than the sign-in whose
    // session it has to end.
    await pause(1100);
    await sendPasswordResetEmail(browser, email);
    // The emulator sends no mail but lists the codes it would have sent. The list covers the whole
    // project, hence the search by address.
    const answer = await fetch(`http://${emulator}/emulator/v1/projects/${project}/oobCodes`);
    const { oobCodes } = (await answer.json()) as { oobCodes: { email: string; oobCode: string }[] };
    await confirmPasswordReset(browser, oobCodes.find((one) => one.email === email)!.oobCode, 'nova-senha');
    expect(await callerWith(before)).toBeUndefined();
    const { user: again } = await signInWithEmailAndPassword(newBrowser(), email, 'nova-senha');
    expect(await callerWith(await bearing(again))).toMatchObject({ uid: user.uid });
  });

  test('accounts of a data folder move with their ids; who is there already is named', async () => {
    const email = newAddress().toLowerCase();
    // Months count from 0, so both dates are in February. `creationTime` is text without
    // milliseconds, and the exact comparison at the end works because the time is a whole second.
    const times = { created: Date.UTC(2024, 1, 2), lastLogin: Date.UTC(2025, 1, 2) };
    const account = { uid: newUid(), email, name: 'Ana', epoch: 0, ...times };
    const password = await hashPassword('segredos');
    // Same address, different id: the second move must report this account by its address, and the
    // lookup afterwards shows that the first kept its id.
    const twin = { ...account, uid: newUid(), password };
    expect(await moveAccounts(auth, [{ ...account, password }])).toEqual([]);
    expect(await moveAccounts(auth, [twin])).toEqual([expect.stringContaining(email)]);
    const { uid, displayName, metadata } = await auth.getUserByEmail(email);
    expect([uid, displayName]).toEqual([account.uid, 'Ana']);
    expect(Date.parse(metadata.creationTime)).toBe(account.created);
  });
});
