/*
 * Runs the accounts service behind a real HTTP server on this machine and drives it as browsers
 * do, through the Firebase SDK and plain `fetch`, and beside that by direct calls of
 * `accounts.api`. Store, service and server are opened once and shared by the tests, so accounts,
 * mails and counted tries outlast the test that made them. For that reason the tests sign up
 * different addresses.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  createUserWithEmailAndPassword,
  sendPasswordResetEmail,
  signInWithCustomToken,
  signInWithEmailAndPassword,
  updatePassword,
  updateProfile,
} from 'firebase/auth';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStore, type Store } from '../store';
import { dispatch, listen } from '../web/server';
import { createAccounts, type AccountsService } from '.';
import { closeClients, newClient } from './testing/clients';

const folder = mkdtempSync(join(tmpdir(), 'accounts-'));
let store: Store;
let accounts: AccountsService;
let server: Server;
let origin: string;

beforeAll(async () => {
  store = openStore(folder);
  accounts = createAccounts(store);
  server = createServer(dispatch(accounts.handlers));
  // With port 0 the system picks a free one, so `origin` is known only after `listen` has
  // answered, and clients can be made only from then on.
  origin = `http://127.0.0.1:${await listen(server, 0, '127.0.0.1')}`;
});

// Goes from the outside in: clients, connections, server, store. The folder goes last, since the
// store has its files open in there until it is closed.
afterAll(async () => {
  await closeClients();
  server.closeAllConnections();
  server.close();
  await store.close();
  rmSync(folder, { recursive: true });
});

const newBrowser = () => newClient(origin).auth;

/**
 * Makes a value of a refusal, so that it can be compared with `toBe`. As the promise never
 * rejects, many of them can also run in one `Promise.all` without the first refusal ending it.
 */
const codeOf = (work: Promise<unknown>) =>
  work.then(
    () => 'done',
    (error: { code: string }) => error.code,
  );
/**
 * Asks `callerOf` without HTTP: a bare object with headers stands in for the request, and `host`
 * is what an `origin` header gets compared with.
 */
const callerWith = (headers: Record<string, string>) =>
  accounts.api.callerOf({ headers: { host: 'localhost:8000', ...headers } } as never);

test('an account signs up, comes back under the same id and changes its name', async () => {
  const { user } = await createUserWithEmailAndPassword(newBrowser(), 'Ána@Example.org', 'segredos');
  // Ids of guests are numbers written as text, such as '-1700000000000'. An account's id must not
  // read as a number, or the two could be confused.
  expect(Number(user.uid)).toBeNaN();
  await updateProfile(user, { displayName: 'Ana' });
  // Some keyboards write the accent as a character of its own.
  const typed = 'ána@example.org'.normalize('NFD');
  const again = await signInWithEmailAndPassword(newBrowser(), typed, 'segredos');
  expect(again.user).toMatchObject({ uid: user.uid, displayName: 'Ana', email: 'ána@example.org' });
  // `true` makes the SDK fetch a fresh token instead of handing out the one it keeps.
  const caller = accounts.api.verify(await again.user.getIdToken(true));
  expect(caller).toEqual({ uid: user.uid, guest: false, email: 'ána@example.org' });
});

test('refusals come as the codes that the SDK knows', async () => {
  const auth = newBrowser();
  await createUserWithEmailAndPassword(auth, 'taken@example.org', 'segredos');
  expect(await codeOf(createUserWithEmailAndPassword(auth, 'Taken@example.org', 'segredos'))).toBe(
    'auth/email-already-in-use',
  );
  // Seven characters are refused here, while the eight of 'segredos' pass everywhere else.
  expect(await codeOf(createUserWithEmailAndPassword(auth, 'short@example.org', '1234567'))).toBe(
    'auth/weak-password',
  );
  expect(await codeOf(createUserWithEmailAndPassword(auth, 'nobody', 'segredos'))).toBe('auth/invalid-email');
  // An unknown address gets the same code as a wrong password below, so the answer doesn't tell
  // who has signed up.
  expect(await codeOf(signInWithEmailAndPassword(auth, 'who@example.org', 'segredos'))).toBe(
    'auth/invalid-credential',
  );
  // All eleven are sent at once: ten are told that the password is wrong, one that there were too
  // many. Tries therefore have to be counted before the slow hashing ends, or all eleven would
  // slip through.
  const tries = Array.from({ length: 11 }, () =>
    codeOf(signInWithEmailAndPassword(auth, 'taken@example.org', 'wrong!')),
  );
  const codes = await Promise.all(tries);
  expect(codes.filter((code) => code === 'auth/invalid-credential')).toHaveLength(10);
  expect(codes).toContain('auth/too-many-requests');
});

test('a new password ends the sessions of the old one', async () => {
  const auth = newBrowser();
  const { user } = await createUserWithEmailAndPassword(auth, 'eva@example.org', 'segredos');
  const stolen = await user.getIdToken();
  const elsewhere = await signInWithEmailAndPassword(newBrowser(), 'eva@example.org', 'segredos');
  await updatePassword(user, 'outro-segredo');
  // The token hasn't run out yet, so its signature and time alone would let it pass: `verify` has
  // to notice the new password.
  expect(accounts.api.verify(stolen)).toBeUndefined();
  expect(await codeOf(elsewhere.user.getIdToken(true))).toBe('auth/user-token-expired');
  // Whoever changed the password stays signed in, since the SDK took over new tokens along with
  // the change.
  expect(accounts.api.verify(await user.getIdToken())?.uid).toBe(user.uid);
});

test('a forgotten password is replaced through the mail, once', async () => {
  const auth = newBrowser();
  await createUserWithEmailAndPassword(auth, 'leo@example.org', 'segredos');
  await sendPasswordResetEmail(auth, 'leo@example.org');
  // For an unknown address the call succeeds as well, but the list below shows that no mail was
  // written.
  await sendPasswordResetEmail(auth, 'unknown@example.org');
  const mails = (await (await fetch(`${origin}/outbox.json?key=${accounts.outboxKey}`)).json()) as {
    to: string;
    link: string;
  }[];
  // Compares the whole outbox, which the tests share: a test that sends mail before this one would
  // break it.
  expect(mails.map(({ to }) => to)).toEqual(['leo@example.org']);
  const page = await fetch(mails[0]!.link);
  expect(await page.text()).toContain('leo@example.org');
  const oobCode = new URL(mails[0]!.link).searchParams.get('oobCode')!;
  const choose = (again: string) =>
    fetch(`${origin}/nova-senha`, {
      method: 'POST',
      body: new URLSearchParams({ oobCode, password: 'nova-senha', again }),
    });
  // Two passwords that differ are refused without using up the code, as the next call succeeds
  // with the same one. The third call fails because the code has been spent.
  expect((await choose('different')).status).toBe(400);
  expect((await choose('nova-senha')).status).toBe(200);
  expect((await choose('nova-senha')).status).toBe(400);
  expect(await codeOf(signInWithEmailAndPassword(auth, 'leo@example.org', 'nova-senha'))).toBe('done');
});

test('guests get numbers of their own and sign in with them', async () => {
  // Numbers are made from the time in milliseconds, and fifty guests at once fall into far fewer
  // than fifty of them. Those who collide must get the next free number.
  const guests = await Promise.all(Array.from({ length: 50 }, () => accounts.api.newGuest()));
  expect(new Set(guests.map(({ uid }) => uid)).size).toBe(50);
  const { user } = await signInWithCustomToken(newBrowser(), guests[0]!.token);
  expect(user.uid).toBe(guests[0]!.uid);
  expect(accounts.api.verify(await user.getIdToken())).toEqual({ uid: user.uid, guest: true });
});

test('the session cookie stands for its owner, on this site only', async () => {
  const { user } = await createUserWithEmailAndPassword(newBrowser(), 'rui@example.org', 'segredos');
  const idToken = await user.getIdToken();
  const answer = await fetch(`${origin}/session`, { method: 'POST', body: JSON.stringify({ idToken }) });
  const [cookie, ...attributes] = answer.headers.get('set-cookie')!.split('; ');
  expect(attributes).toEqual(expect.arrayContaining(['HttpOnly', 'SameSite=Lax']));
  // Hosts that keep answers for others take the cookie out of all that isn't private.
  expect(answer.headers.get('cache-control')).toContain('private');
  expect(await callerWith({ cookie: `a=b; ${cookie}` })).toMatchObject({ uid: user.uid });
  // Another port of the same host name is let through, 2000 beside 8000, while another host name
  // isn't.
  expect(await callerWith({ cookie: cookie!, origin: 'http://localhost:2000' })).toMatchObject({
    uid: user.uid,
  });
  expect(await callerWith({ cookie: cookie!, origin: 'http://evil.example' })).toBeUndefined();
  expect(await callerWith({ cookie: cookie!, 'sec-fetch-site': 'cross-site' })).toBeUndefined();
});

test('a token that was tampered with, or made for another use, names nobody', async () => {
  const { token, uid } = await accounts.api.newGuest();
  const [head, , seal] = token.split('.');
  const claims = { use: 'id', sub: 'helena', exp: 9e9, epoch: 0 };
  // Keeps head and seal of a genuine token around other claims, so the seal no longer fits what it
  // covers.
  const forged = [head, Buffer.from(JSON.stringify(claims)).toString('base64url'), seal].join('.');
  const unsigned = Buffer.from('{"alg":"none"}').toString('base64url');
  // The first one is intact, but it is a custom token, good only for signing in. Malformed ones
  // have to give undefined, too, and must not throw.
  for (const wrong of [token, forged, `${unsigned}.${forged.split('.')[1]}.`, '', 'a.b.c']) {
    expect(accounts.api.verify(wrong)).toBeUndefined();
  }
  // A service key counts only where one is asked for: as an id token the same text names nobody.
  const key = accounts.api.issueServiceKey({ uid, guest: true });
  expect(accounts.api.verify(key)).toBeUndefined();
  expect(accounts.api.ownerOfServiceKey(key)?.uid).toBe(uid);
});
