import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createServer, type Server } from 'node:http';
import { connect as dial, createServer as createLine, type AddressInfo, type Socket } from 'node:net';
import { setLogLevel } from 'firebase/app';
import { signInWithCustomToken, type Auth } from 'firebase/auth';
import {
  connectDatabaseEmulator,
  equalTo,
  get,
  getDatabase,
  goOffline,
  increment,
  limitToLast,
  onChildAdded,
  onChildRemoved,
  onDisconnect,
  onValue,
  orderByChild,
  orderByKey,
  push,
  query,
  ref,
  remove,
  runTransaction,
  serverTimestamp,
  set,
  startAt,
  update,
  type Database,
} from 'firebase/database';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createAccounts, type AccountsService } from '../accounts';
import { closeClients, newClient } from '../accounts/testing/clients';
import type { Fields } from '../contracts';
import { openStore, type Store } from '../store';
import { dispatch, listen } from '../web/server';
import { createRealtime, type RealtimeService } from '.';

/**
 * These are the documents that `lookUp` finds; any other path gives undefined, while `find` and
 * `read` answer with nothing at all.
 */
const documents = new Map<string, Fields>([
  ['rooms/1', { admin: ['ana'] }],
  ['roomObjects/1/itens/cup', {}],
  ['roomObjects/1/itens/hat', {}],
]);
/**
 * The folder outlives `stop`, so that a second `start` opens the same data again. It goes only
 * after the last test.
 */
const folder = mkdtempSync(join(tmpdir(), 'realtime-'));
let store: Store;
let accounts: AccountsService;
let realtime: RealtimeService;
let server: Server;
/**
 * Undefined until the first `start`, whatever its type says.
 */
let port: number;

async function start(): Promise<void> {
  store = openStore(folder);
  accounts = createAccounts(store);
  realtime = createRealtime(store, accounts.api, (caller) => ({
    caller,
    lookUp: (path) => documents.get(path),
    find: () => [],
    read: () => null,
  }));
  server = createServer(dispatch(accounts.handlers));
  // Plain requests go to the accounts' handlers; those that ask for a WebSocket come here instead.
  server.on('upgrade', (request, socket, head) => realtime.upgrade(request, socket, head));
  // The first time 0 lets the system choose a free port. A restart takes the same one again, where
  // clients from before still look for the server.
  port = await listen(server, port ?? 0, '127.0.0.1');
}

/**
 * The order matters: `server.close` calls back only once its connections have ended, so idle HTTP
 * ones are cut first, and the store closes last because farewells still write to it.
 */
async function stop(): Promise<void> {
  await realtime.close();
  server.closeAllConnections();
  await new Promise((done) => server.close(done));
  await store.close();
}

/**
 * Only the database goes by way of `through`; signing in keeps to the server's own port. The
 * default is read at each call, thus after `start` has set it.
 */
function connect(through = port): { db: Database; auth: Auth } {
  const { app, auth } = newClient(`http://127.0.0.1:${port}`, { databaseURL: 'http://localhost?ns=p' });
  const db = getDatabase(app);
  connectDatabaseEmulator(db, '127.0.0.1', through);
  return { db, auth };
}

/** A guest with a connection of their own. */
async function enter(through?: number): Promise<{ db: Database; uid: string; auth: Auth }> {
  const client = connect(through);
  const { uid, token } = await accounts.api.newGuest();
  await signInWithCustomToken(client.auth, token);
  return { ...client, uid };
}

/**
 * Looks every 5 ms and has no limit of its own: what never comes ends with the test's timeout. 0
 * and an empty text count as not there yet.
 */
const until = async <T>(read: () => T | undefined | false): Promise<T> => {
  for (;;) {
    const value = read();
    if (value) return value;
    await new Promise((next) => setTimeout(next, 5));
  }
};

// Refusals are part of these tests; the SDK would print each.
setLogLevel('silent');
beforeAll(start);
afterAll(async () => {
  // Clients go first, or they would try to reach a server that is closing.
  await closeClients();
  await stop();
  rmSync(folder, { recursive: true });
});

const message = (uid: string, text: string) => ({ text, user: { _id: uid } });

test('a chat keeps the order of its messages, and each is heard on its own', async () => {
  const [ana, ben] = [await enter(), await enter()];
  const chat = 'chatOnRoom/1';
  const heard: string[] = [];
  onChildAdded(ref(ben.db, chat), (entry) => heard.push(entry.val().text));
  const texts = Array.from({ length: 30 }, (_, at) => `message ${at}`);
  // All 30 leave without waiting for each other. Keys from one client's `push` sort in the order
  // they were made, so the order heard can be compared with `texts`.
  await Promise.all(texts.map((text) => push(ref(ana.db, chat), message(ana.uid, text))));
  await until(() => heard.length === 30);
  expect(heard).toEqual(texts);
  expect((await get(query(ref(ben.db, chat), limitToLast(2)))).size).toBe(2);
});

test('a signal that is removed at once is still heard', async () => {
  const [ana, ben] = [await enter(), await enter()];
  const events: string[] = [];
  let ready = false;
  // The first value comes even for an empty place and shows that Ben is listening. Without that
  // wait the signal could come and go before he hears anything.
  onValue(ref(ben.db, 'channels/bell'), () => (ready = true));
  onChildAdded(ref(ben.db, 'channels/bell'), (entry) => events.push(`+${entry.val().message}`));
  onChildRemoved(ref(ben.db, 'channels/bell'), (entry) => events.push(`-${entry.val().message}`));
  await until(() => ready);
  const signal = push(ref(ana.db, 'channels/bell'), { sender: ana.uid, message: 'ring' });
  // `push` gives its reference at once, so the removal follows right behind the write, before any
  // answer to it.
  void remove(signal);
  await until(() => events.length === 2);
  expect(events).toEqual(['+ring', '-ring']);
});

test('a feed limited to its last record moves on, and back when that one goes', async () => {
  const { db, uid } = await enter();
  const feed = ref(db, `userGallery/${uid}`);
  const watcher = await enter();
  const seen: string[] = [];
  // The window holds one record: "a" enters, "b" pushes it out, and when "b" is removed "a" enters
  // again and is told a second time.
  onChildAdded(query(ref(watcher.db, `userGallery/${uid}`), limitToLast(1)), (entry) =>
    seen.push(entry.val().url),
  );
  await push(feed, { url: 'a' });
  await until(() => seen.length === 1);
  const second = await push(feed, { url: 'b' });
  await until(() => seen.length === 2);
  await remove(second);
  await until(() => seen.length === 3);
  expect(seen).toEqual(['a', 'b', 'a']);
});

test('queries order and cut as they say', async () => {
  const { db, uid } = await enter();
  const root = ref(db, `userGallery/${uid}`);
  await update(root, { '10': { n: 3 }, '9': { n: 1 }, b: { n: 'x' }, a: { n: 2 } });
  const keys = async (...how: Parameters<typeof query> extends [unknown, ...infer Rest] ? Rest : never) => {
    const found: string[] = [];
    // `forEach` stops when its callback returns true; `void` keeps the result of `push` out of it.
    (await get(query(root, ...how))).forEach((child) => void found.push(child.key));
    return found;
  };
  // Names that are whole numbers come first and by their value, so 9 stands before 10, and text
  // follows.
  expect(await keys(orderByKey())).toEqual(['9', '10', 'a', 'b']);
  // Numbers stand before text: 1, 2, 3, then "x".
  expect(await keys(orderByChild('n'))).toEqual(['9', 'a', '10', 'b']);
  // From 2 on there are "a", "10" and "b"; the last two of these remain.
  expect(await keys(orderByChild('n'), startAt(2), limitToLast(2))).toEqual(['10', 'b']);
  expect(await keys(orderByChild('n'), equalTo(3))).toEqual(['10']);
  expect(await keys(orderByKey(), startAt('a'))).toEqual(['a', 'b']);
});

test('what is long comes in pieces, whole, and before what is said after it', async () => {
  const [ana, ben] = [await enter(), await enter()];
  const gallery = `userGallery/${ana.uid}`;
  // Signs of two halves, some of which lie where a piece ends.
  const pictures = Object.fromEntries(
    Array.from({ length: 60 }, (_, at) => [`p${at}`, { text: 'x'.repeat(at) + '🦜'.repeat(8000) }]),
  );
  await realtime.api.set(gallery, pictures);
  const told: unknown[] = [];
  onValue(ref(ben.db, gallery), (value) => told.push(value.val()));
  // This short answer is asked for second and must queue behind the long one: `Telling` sends
  // directly only when nothing waits.
  onValue(ref(ben.db, 'chatOnRoom/1'), () => told.push('chat'));
  await until(() => told.length === 2);
  expect(told).toEqual([pictures, 'chat']);
});

test('transactions and increments of several people all count', async () => {
  const { db, uid, auth } = await enter();
  const counter = ref(db, `userGallery/${uid}/photo/likes`);
  const other = connect();
  // The same person on a second connection: both may write the counter, and neither client knows
  // what the other is doing.
  await other.auth.updateCurrentUser(auth.currentUser);
  const mirror = ref(other.db, `userGallery/${uid}/photo/likes`);
  // The SDK may first run this without knowing the stored value, hence null. It runs again when
  // the store says that the state has moved on.
  const add = (count: number | null) => (count ?? 0) + 1;
  // Five rounds of two make 10, and the two increments below bring it to 12.
  await Promise.all([...Array(5)].flatMap(() => [runTransaction(counter, add), runTransaction(mirror, add)]));
  await Promise.all([set(counter, increment(1)), set(mirror, increment(1))]);
  expect((await get(counter)).val()).toBe(12);
  const before = Date.now();
  await set(counter, serverTimestamp());
  expect((await get(counter)).val()).toBeGreaterThanOrEqual(before);
});

test('nobody reads or writes what is not theirs', async () => {
  const [ana, ben] = [await enter(), await enter()];
  // The dot takes both a space and an underscore, as the SDK words refusals in either way.
  const refused = /permission.denied/i;
  await expect(get(ref(ben.db, `user_notifications/${ana.uid}`))).rejects.toThrow(refused);
  await expect(get(ref(ben.db, 'nowhere'))).rejects.toThrow(refused);
  await expect(push(ref(ben.db, 'chatOnRoom/1'), message(ana.uid, 'I am Ana'))).rejects.toThrow(refused);
  const silence = { kind: 'talkMode', senderUid: ben.uid };
  await expect(push(ref(ben.db, 'room_notifications/1'), silence)).rejects.toThrow(refused);
  const note = { kind: 'text', senderUid: ben.uid, subject: 'Oi', read: false };
  // Ben may leave a note where he may not read; marking it as read is up to Ana.
  const sent = await push(ref(ben.db, `user_notifications/${ana.uid}`), note);
  await update(ref(ana.db, `user_notifications/${ana.uid}/${sent.key}`), { read: true });
  expect((await get(ref(ana.db, `user_notifications/${ana.uid}/${sent.key}/read`))).val()).toBe(true);
});

/** A way to the server that can break without the server hearing of it. */
async function openLine() {
  const ends: { near: Socket; far: Socket }[] = [];
  const line = createLine((near) => {
    const far = dial(port, '127.0.0.1');
    ends.push({ near, far });
    // Nothing here passes on the end of `near`, so the server's side stays open when the client's
    // breaks. The empty error handlers keep a broken socket from throwing.
    near.on('data', (part) => far.write(part)).on('error', () => undefined);
    far.on('data', (part) => near.write(part)).on('error', () => undefined);
    far.on('close', () => near.destroy());
  });
  await new Promise<void>((ready) => line.listen(0, '127.0.0.1', ready));
  return {
    port: (line.address() as AddressInfo).port,
    /** Breaks it; answers how many of its connections the server still believes in. */
    lose: () => {
      // Taking the pairs out of `ends` makes the count below cover just the lost ones, not those
      // that a returning client opens.
      const lost = ends.splice(0);
      for (const { near } of lost) near.destroy();
      return () => lost.filter(({ far }) => !far.closed).length;
    },
    close: () => {
      for (const { far } of ends) far.destroy();
      line.close();
    },
  };
}

test('who is back before the server missed them stays present', async () => {
  const line = await openLine();
  const [ana, ben] = [await enter(line.port), await enter()];
  const seat = ref(ana.db, `topics/back/participants/${ana.uid}:7`);
  let times = 0;
  // Runs again after each return, because a farewell belongs to its connection. It is registered
  // before the seat is written, so that no seat stands without one.
  onValue(ref(ana.db, '.info/connected'), async (connected) => {
    if (!connected.val()) return;
    await onDisconnect(seat).remove();
    await update(seat, { joined: true });
    times++;
  });
  await until(() => times === 1);
  const left = line.lose();
  await until(() => times === 2);
  // Waits until the server has dropped the old connection too. Had its farewell come after the new
  // seat was written, the seat would be missing below.
  await until(() => !left());
  expect((await get(ref(ben.db, 'topics/back/participants'))).val()).toEqual({
    [`${ana.uid}:7`]: { joined: true },
  });
  goOffline(ana.db);
  line.close();
});

test('a seat and what is in the hand end with their connection, whatever it has left to be done', async () => {
  const [ana, ben] = [await enter(), await enter()];
  const seat = ref(ana.db, `attendance/1/${ana.uid}/page`);
  const hold = ({ db, uid }: typeof ana, thing: string) =>
    set(ref(db, `inHand/1/${thing}`), { uid, x: 1, y: 2, z: 0, rx: 0, ry: 0, rz: 0, space: 0 });
  // Nobody stays for ever by saying so.
  await expect(onDisconnect(seat).set(true)).rejects.toThrow();
  await Promise.all([set(seat, true), set(ref(ben.db, `attendance/1/${ben.uid}/page`), true)]);
  await Promise.all([hold(ana, 'cup'), hold(ana, 'hat')]);
  // Ana still has the cup, so Ben's write to it is refused.
  await expect(hold(ben, 'cup')).rejects.toThrow();
  // What was put down is somebody else's by the time its first holder leaves.
  await onDisconnect(ref(ana.db, 'inHand/1/hat')).remove();
  await remove(ref(ana.db, 'inHand/1/hat'));
  // The hat is now tied to Ben's session, and the removal that Ana left behind must not take it
  // from him.
  await hold(ben, 'hat');
  goOffline(ana.db);
  const there = async () => Object.keys((await realtime.api.get('inHand/1')) as object);
  // The farewell runs some time after `goOffline`, so this asks again until the cup is gone. Ana
  // registered nothing for the cup: the store ends it by itself.
  await expect.poll(there).toEqual(['hat']);
  // A seat ends by taking its end value, here false, rather than by disappearing.
  expect(await realtime.api.get(`attendance/1/${ana.uid}`)).toEqual({ page: false });
});

test('who leaves is removed, and a restart keeps the rest', async () => {
  const [ana, ben] = [await enter(), await enter()];
  const participants = 'topics/t/participants';
  const seat = ref(ana.db, `${participants}/${ana.uid}:7`);
  await update(seat, { joined: true });
  await onDisconnect(seat).remove();
  await update(ref(ben.db, `${participants}/${ben.uid}:8`), { joined: true });
  let present: string[] = [];
  onValue(ref(ben.db, participants), (all) => (present = Object.keys(all.val() ?? {})));
  await until(() => present.length === 2);
  goOffline(ana.db);
  await until(() => present.length === 1);
  expect(present).toEqual([`${ben.uid}:8`]);
  await set(ref(ben.db, `userGallery/${ben.uid}/1`), { url: 'p' });
  await stop();
  await start();
  // Read from the new service, which has nothing but the folder to know it from.
  expect(await realtime.api.get(`userGallery/${ben.uid}`)).toEqual({ 1: { url: 'p' } });
});
