/*
 * Drives the real Firestore client SDK against a running service and checks what a page would see.
 * Two clients stay connected throughout: `ana`, whose answers flow, mostly writes, and `bia`, who
 * polls, mostly reads, so that values must pass through the service instead of coming out of the
 * writer's own cache. Changes that no client should know of beforehand go through `service.api`.
 * Nothing is cleared between tests, so they keep apart by the paths they use.
 */
import type { Firestore, Query, QuerySnapshot } from 'firebase/firestore';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Fields } from '../contracts';
import type { Show } from '../rules/documents/types';
import { loadClient } from './testing/client';
import { startService } from './testing/service';

// Made-up collections have no index.
vi.hoisted(() => delete process.env.HOSTED_INDEXES);

let sdk: Awaited<ReturnType<typeof loadClient>>;
let service: Awaited<ReturnType<typeof startService>>;
let ana: Firestore;
let bia: Firestore;

/** One field is hidden, and a part of another. */
const withoutSecrets: Show = Object.assign(
  ({ secret: _, birthday: __, door, ...shown }: Fields) => ({
    ...shown,
    ...(typeof door === 'object' && { door: { ...door, password: '*' } }),
  }),
  { findable: ['secret'] },
);

// The order matters: `client` needs the loaded SDK and the port of the started service.
beforeAll(async () => {
  sdk = await loadClient();
  sdk.setLogLevel('silent');
  service = await startService({
    // A reader gets yes, no or a function that strips the document: `people/ana` goes through
    // `withoutSecrets`, `closed/1` is refused, `places/a` is shown whole.
    mayRead: ({ path }) => (path.startsWith('people') ? withoutSecrets : !path.startsWith('closed')),
    mayWrite: ({ path }) => !path.startsWith('closed'),
  });
  ana = client('ana', false);
  // Her network lets through whole answers only.
  bia = client('bia', true);
});
afterAll(async () => {
  // Clients go first, so that none tries to reconnect to a service that has stopped.
  await Promise.all([sdk.terminate(ana), sdk.terminate(bia)]);
  await service.close();
});

/**
 * The uid also names the app, which gives each client a cache and a connection of its own. A
 * further client therefore needs a new uid.
 */
function client(uid: string, polling: boolean): Firestore {
  const app = sdk.initializeApp({ projectId: 'demo', apiKey: 'local' }, uid);
  // Detection is off so that each client keeps the transport it is meant to test.
  const documents = sdk.initializeFirestore(app, {
    experimentalForceLongPolling: polling,
    experimentalAutoDetectLongPolling: false,
  });
  // Must come before the first use of `documents`. A string given as `mockUserToken` is sent as
  // the bearer token itself, so the service receives just the uid.
  sdk.connectFirestoreEmulator(documents, '127.0.0.1', service.port, { mockUserToken: uid });
  return documents;
}

/** Collects what a live query reports, one text for each change. */
function watch(query: Query): { seen: string[]; settled: () => Promise<void>; stop: () => void } {
  const seen: string[] = [];
  let answered = false;
  const heard = (snapshot: QuerySnapshot) => {
    // Stays true once the server has answered, even if later snapshots come from the cache again.
    answered ||= !snapshot.metadata.fromCache;
    // Changes are relative to the snapshot before, so the first one reports all it holds as added.
    seen.push(...snapshot.docChanges().map(({ type, doc }) => `${type} ${doc.id}`));
  };
  const stop = sdk.onSnapshot(query, heard);
  return { seen, stop, settled: () => vi.waitFor(() => expect(answered).toBe(true)) };
}

/**
 * One batch, so that the records appear together. The commit resolves once the server has accepted
 * it, and other clients can read them from then on.
 */
const fill = async (collection: string, records: Record<string, Record<string, unknown>>) => {
  const batch = sdk.writeBatch(ana);
  for (const [id, record] of Object.entries(records)) batch.set(sdk.doc(ana, collection, id), record);
  await batch.commit();
};

test('every kind of value comes back as it was', async () => {
  // Includes values that plain JSON would lose, such as infinity and -0. The time has whole
  // microseconds, as finer parts wouldn't be kept.
  const record = {
    text: 'olá 😀',
    whole: 5,
    fraction: 2.5,
    huge: Number.POSITIVE_INFINITY,
    minusZero: -0,
    yes: true,
    nothing: null,
    time: new sdk.Timestamp(5, 123_456_000),
    place: new sdk.GeoPoint(-22.5, -43.25),
    bytes: sdk.Bytes.fromUint8Array(new Uint8Array([0, 255])),
    list: [1, { deep: ['a'] }],
    map: { 'name with.dot': 1, empty: {} },
    other: sdk.doc(ana, 'values/2'),
  };
  await sdk.setDoc(sdk.doc(ana, 'values/1'), record);
  const found = (await sdk.getDoc(sdk.doc(bia, 'values/1'))).data()!;
  // The reference found belongs to `bia`'s client and the one written to `ana`'s, so they are
  // compared by path and left out of the comparison below.
  expect(found.other.path).toBe('values/2');
  expect({ ...found, other: 0 }).toEqual({ ...record, other: 0 });
});

test('changes of single fields leave the others alone', async () => {
  const reference = sdk.doc(ana, 'fields/1');
  await sdk.setDoc(reference, { a: { b: 1, c: 2 }, n: 1, list: ['x'], gone: 1 });
  const before = Date.now();
  // A dotted key reaches into the map: `a.b` turns from 1 to 5 while `a.c` stays 2. The list
  // becomes x, y, as x is there already, and n becomes 1 + 2.5.
  await sdk.updateDoc(reference, {
    'a.b': 5,
    n: sdk.increment(2.5),
    list: sdk.arrayUnion('x', 'y'),
    gone: sdk.deleteField(),
    at: sdk.serverTimestamp(),
  });
  // With `merge` the map `a` gains d beside b and c; without it the whole document would be
  // replaced.
  await sdk.setDoc(reference, { list: sdk.arrayRemove('x'), a: { d: 3 } }, { merge: true });
  const { at, ...rest } = (await sdk.getDoc(sdk.doc(bia, 'fields/1'))).data()!;
  expect(rest).toEqual({ a: { b: 5, c: 2, d: 3 }, n: 3.5, list: ['y'] });
  expect(at.toMillis()).toBeGreaterThanOrEqual(before);
  expect(at.toMillis()).toBeLessThanOrEqual(Date.now());
});

test('a refused write tells why, and the next ones go through', async () => {
  await expect(sdk.updateDoc(sdk.doc(ana, 'fields/missing'), { a: 1 })).rejects.toMatchObject({
    code: 'not-found',
  });
  const refused = sdk.setDoc(sdk.doc(ana, 'closed/1'), { a: 1 });
  // Sent without waiting for the refusal: the client sends its writes in order, and a refused one
  // must not block those behind it.
  const next = sdk.setDoc(sdk.doc(ana, 'fields/2'), { a: 1 });
  await expect(refused).rejects.toMatchObject({
    code: 'permission-denied',
    message: 'Missing or insufficient permissions.',
  });
  await next;
  await expect(sdk.getDocs(sdk.collection(ana, 'closed'))).rejects.toMatchObject({
    code: 'permission-denied',
  });
});

test('queries find, order and cut', async () => {
  // d has a text for n and neither `spa` nor `at`, to try how types rank and what becomes of
  // absent fields.
  await fill('places', {
    a: { kind: 'bar', spa: [0, 2], n: 3, at: new sdk.GeoPoint(1, 9) },
    b: { kind: 'bar', spa: [2], n: 1, at: new sdk.GeoPoint(1, -9) },
    c: { kind: 'cafe', spa: ['2'], n: 2, at: new sdk.GeoPoint(2, 0) },
    d: { kind: 'cafe', n: 'many' },
  });
  const { where, orderBy, limit, limitToLast, startAfter, endBefore } = sdk;
  // Each text lists the expected ids in order. Numbers come before texts, so n descending gives d,
  // a, c, while `n > 0` leaves d out, since a range finds only its own type. Places go by
  // latitude, then longitude: b (1, -9), a (1, 9), c (2, 0).
  const cases: [string, ...Parameters<typeof sdk.query>[1][]][] = [
    ['ab', where('kind', '==', 'bar'), where('spa', 'array-contains', 2)],
    ['bca', where('n', '>', 0), orderBy('n')],
    ['cd', where('kind', 'in', ['cafe', 'shop'])],
    ['dac', orderBy('n', 'desc'), limit(3)],
    ['ad', orderBy('n'), limitToLast(2)],
    ['bac', orderBy('at')],
    ['a', orderBy('at'), startAfter(new sdk.GeoPoint(1, -9)), endBefore(new sdk.GeoPoint(2, 0))],
    ['bacd', orderBy('kind'), orderBy('n'), limit(9)],
    ['bac', where('kind', '!=', 'shop'), where('n', '<', 9)],
  ];
  for (const [expected, ...parts] of cases) {
    const found = await sdk.getDocs(sdk.query(sdk.collection(bia, 'places'), ...parts));
    expect(found.docs.map(({ id }) => id).join('')).toBe(expected);
  }
});

test('a live query tells of what comes, changes and goes, and of nothing else', async () => {
  await fill('live', { a: { on: true, n: 1 }, b: { on: false } });
  const { seen, settled, stop } = watch(sdk.query(sdk.collection(bia, 'live'), sdk.where('on', '==', true)));
  await settled();
  const at = (id: string) => sdk.doc(ana, 'live', id);
  // The same content in another order is no change. The write to b that follows proves it: once
  // `added b` is there, a `modified a` would stand before it.
  await sdk.setDoc(at('a'), { n: 1, on: true });
  await sdk.updateDoc(at('b'), { on: true });
  await vi.waitFor(() => expect(seen).toEqual(['added a', 'added b']));
  // Each step waits for the one before, as changes that arrive together would be reported as one.
  await sdk.updateDoc(at('a'), { n: 2 });
  await vi.waitFor(() => expect(seen).toHaveLength(3));
  await sdk.updateDoc(at('a'), { on: false });
  await vi.waitFor(() => expect(seen).toHaveLength(4));
  await sdk.deleteDoc(at('b'));
  await vi.waitFor(() =>
    expect(seen).toEqual(['added a', 'added b', 'modified a', 'removed a', 'removed b']),
  );
  stop();
});

test('a document that leaves a limited query makes room for the next', async () => {
  await fill('top', { a: { n: 1 }, b: { n: 2 }, c: { n: 3 } });
  const { seen, settled, stop } = watch(
    sdk.query(sdk.collection(bia, 'top'), sdk.orderBy('n', 'desc'), sdk.limit(2)),
  );
  await settled();
  await sdk.deleteDoc(sdk.doc(ana, 'top/c'));
  await vi.waitFor(() => expect(seen).toEqual(['added c', 'added b', 'removed c', 'added a']));
  // With 9 on top, d and b (2) fill the two places, and a (1) has to go again.
  await sdk.setDoc(sdk.doc(ana, 'top/d'), { n: 9 });
  await vi.waitFor(() => expect(seen.slice(4)).toEqual(['removed a', 'added d']));
  stop();
});

test('after a lost connection the client learns what it missed', async () => {
  await fill('lost', { a: { n: 1 }, b: { n: 1 }, c: { n: 1 } });
  const { seen, settled, stop } = watch(sdk.collection(bia, 'lost'));
  await settled();
  await sdk.disableNetwork(bia);
  await Promise.all([
    service.api.remove('lost/a'),
    service.api.update('lost/b', { n: 2 }),
    service.api.set('lost/d', {}),
  ]);
  await sdk.enableNetwork(bia);
  // The first three entries are the initial documents. c hasn't changed and must not turn up; the
  // order of the rest doesn't matter.
  await vi.waitFor(() => expect(seen.slice(3).sort()).toEqual(['added d', 'modified b', 'removed a']));

  service.cut();
  await service.api.set('lost/e', {});
  // The client has to notice the break and come back by itself, which may take longer than the
  // second that `waitFor` grants by default.
  await vi.waitFor(() => expect(seen).toContain('added e'), 10_000);
  stop();
});

test('who changes a document that has just left their list sees it go', async () => {
  await fill('shelf', { a: { kind: 'book', n: 1 } });
  // What they listen to arrives later than the answers to what they write.
  let [held, late] = [0, Promise.resolve()];
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (...asked: Parameters<typeof fetch>) => {
    const answer = await fetch(...asked);
    // Answers to writes pass at once; only what is listened to can be held back.
    if (!answer.url.includes('/Listen/')) return answer;
    const holding = new TransformStream<Uint8Array, Uint8Array>({
      async transform(piece, out) {
        // Counted before the wait, so that the test can tell when a piece is stuck here.
        held++;
        await late;
        out.enqueue(piece);
      },
    });
    return new Response(answer.body?.pipeThrough(holding), answer);
  });
  const carla = client('carla', false);
  let shown: unknown;
  const books = sdk.query(sdk.collection(carla, 'shelf'), sdk.where('kind', '==', 'book'));
  // Without metadata changes, the step from cached to confirmed might not be reported, and `shown`
  // would stay undefined.
  const stop = sdk.onSnapshot(books, { includeMetadataChanges: true }, ({ docs, metadata }) => {
    shown = metadata.fromCache ? undefined : docs.length;
  });
  await vi.waitFor(() => expect(shown).toBe(1));
  let arrive = () => {};
  // Pieces that arrive from now on wait until `arrive` is called.
  late = new Promise((done) => (arrive = done));
  held = 0;
  await service.api.set('shelf/a', { kind: 'box', n: 1 });
  await vi.waitFor(() => expect(held).toBeGreaterThan(0));
  // To `carla` the document is still a book, as the news of its move is held. Her write is
  // confirmed first, and yet the late news must empty her list.
  await sdk.updateDoc(sdk.doc(carla, 'shelf/a'), { n: 2 });
  arrive();
  await vi.waitFor(() => expect(shown).toBe(0));
  stop();
  vi.unstubAllGlobals();
  await sdk.terminate(carla);
});

test('of two transactions at once both count', async () => {
  await fill('counter', { c: { n: 0 } });
  // The SDK runs this function again when another write got in between, so it must compute n from
  // a fresh read each time. A lost update would end below 4.
  const raise = (by: Firestore) =>
    sdk.runTransaction(by, async (transaction) => {
      const reference = sdk.doc(by, 'counter/c');
      const { n } = (await transaction.get(reference)).data()!;
      transaction.update(reference, { n: n + 1 });
    });
  await Promise.all([raise(ana), raise(bia), raise(ana), raise(bia)]);
  expect(await service.api.get('counter/c')).toEqual({ n: 4 });
});

test('a part of a group that fails keeps the whole group out', async () => {
  const batch = sdk.writeBatch(ana);
  batch.set(sdk.doc(ana, 'groups/1'), { a: 1 });
  // This update fails because its document doesn't exist, and must take the valid write before it
  // down too.
  batch.update(sdk.doc(ana, 'groups/missing'), { a: 1 });
  await expect(batch.commit()).rejects.toMatchObject({ code: 'not-found' });
  expect(await service.api.get('groups/1')).toBeUndefined();
});

test('hidden fields are shown only to who knows them, and survive a replacement', async () => {
  const door = { password: 'sesame', leadsTo: 1 };
  await service.api.set('people/ana', { name: 'Ana', secret: 'x', birthday: 5, door });
  const reference = sdk.doc(bia, 'people/ana');
  const by = (...parts: Parameters<typeof sdk.where>) =>
    sdk.getDocs(sdk.query(sdk.collection(bia, 'people'), sdk.where(...parts)));
  expect((await sdk.getDoc(reference)).data()).toEqual({ name: 'Ana', door: { password: '*', leadsTo: 1 } });
  // `secret` may be found only by its exact value: a range would let a reader narrow it down step
  // by step.
  await expect(by('secret', '>', 'a')).rejects.toMatchObject({ code: 'permission-denied' });
  expect((await by('secret', '==', 'x')).docs.map(({ id }) => id)).toEqual(['ana']);
  // These are refused even with the right value, since a hit would confirm what is hidden.
  for (const [field, value] of [
    ['birthday', 5],
    ['door', door],
  ] as const)
    await expect(by(field, '==', value)).rejects.toMatchObject({ code: 'permission-denied' });
  // A replacement normally drops the fields it doesn't name. Those that `bia` cannot see are kept,
  // and the `*` she sends back leaves the password as it was, while `leadsTo` changes from 1 to 2.
  await sdk.setDoc(reference, { name: 'Bia', door: { password: '*', leadsTo: 2 } });
  expect(await service.api.get('people/ana')).toEqual({
    name: 'Bia',
    secret: 'x',
    birthday: 5,
    door: { password: 'sesame', leadsTo: 2 },
  });
});
