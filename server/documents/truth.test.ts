/*
 * Runs real Firestore clients against a started service and compares what their listeners last
 * showed with what the store holds. Each round fills its places, lets all clients listen, sends
 * random writes, and then repeats `differences` until it finds none. Rights are worked out from
 * the same `documentRules` that the service is given. The random numbers come from one shared
 * `seed`, which the rules' wrapper draws from too, so the order in which writes arrive also shapes
 * a run.
 */
import type { Firestore } from 'firebase/firestore';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { documentRules } from '../rules/documents';
import type { WriteRequest } from '../rules/documents/types';
import { isFleeting } from './fleeting';
import { fieldsOf } from './indexes';
import { loadClient } from './testing/client';
import { startService } from './testing/service';
import { DocumentTable } from './table';
import { toFields } from './value';

/*
 * Random people write and listen in all collections that have access rules, on a server whose time is often up. After each
 * quiet moment everybody sees what lies in the store, if they may.
 */

/** Some names begin like others. */
const IDS = ['ana', 'anabel', 'chief', '12', '123'];
/** Who administers the platform now and then, somebody with an account, and a guest. */
const PEOPLE = ['chief', 'ana', '12'];
/**
 * The last part of a pattern names the document and is cut off before the placeholders are filled:
 * `a/{b}/c/{d}` becomes `a/ana/c`.
 */
const PLACES = Object.keys(documentRules.families).map((pattern) =>
  pattern.split('/').slice(0, -1).join('/').replace(/{\w+}/g, 'ana'),
);

const HOME = `events/${DEFAULT_WORLD}`;

interface Listener {
  place: string;
  /** Those whose list in this field holds the name, so many at most. */
  field?: string;
  name: string;
  most: number;
  shown?: string[];
  refused?: boolean;
  end(): void;
}
interface Client {
  uid: string;
  documents: Firestore;
  listeners: Listener[];
}

let seed = 1;
/**
 * The seed must not be 0, or it stays 0. From seed 1 the next is 16807, and 16807 % 5 is 2, so
 * `pick(IDS)` gives "chief".
 */
const below = (limit: number) => (seed = (seed * 16807) % 2147483647) % limit;
const pick = <T>(list: readonly T[]) => list[below(list.length)]!;

let sdk: Awaited<ReturnType<typeof loadClient>>;
let service: Awaited<ReturnType<typeof startService>>;
let table: DocumentTable;
let clients: Client[];

/**
 * Names with a dot point into a map, while the records written here are flat.
 */
const searched = (place: string) => [...fieldsOf(place).filter((name) => !name.includes('.')), 'tags'];
const randomFields = (place: string, id: string) => ({
  ...{ id, uid: id, n: below(100) },
  ...Object.fromEntries(searched(place).map((name) => [name, IDS.filter(() => below(2))])),
});

beforeAll(async () => {
  // Timeouts stay real, so that the network and `waitFor` go on while dates and intervals stand
  // still until the test moves them.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
  // Whoever reads a list hardly gets beyond a few documents at a time.
  let [time, looks] = [0, 0];
  // Four looks at this clock move it by 0.01 each and the fifth by 6, so time passes by the number
  // of looks and not by the speed of the machine.
  vi.spyOn(performance, 'now').mockImplementation(() => (time += ++looks % 5 ? 0.01 : 6));
  sdk = await loadClient();
  sdk.setLogLevel('silent');
  const mayWrite = (request: WriteRequest) => {
    // Now and then somebody else is at it in the same breath.
    const { path, after } = request;
    // A microtask waits until the running code has finished or pauses, so the other write starts
    // after this judgement and not in the midst of it.
    if (after && below(2)) queueMicrotask(() => void service.api.set(path, { n: below(100) }));
    return documentRules.mayWrite(request);
  };
  service = await startService({ ...documentRules, mayWrite });
  table = new DocumentTable(service.store);
  clients = [...PEOPLE, ...PEOPLE].map((uid, i) => {
    // The number keeps the names apart; with one name, both clients of a person would share an
    // app.
    const app = sdk.initializeApp({ projectId: 'demo', apiKey: 'local' }, `${uid} ${i}`);
    const documents = sdk.getFirestore(app);
    sdk.connectFirestoreEmulator(documents, '127.0.0.1', service.port, { mockUserToken: uid });
    return { uid, documents, listeners: [] };
  });
});
afterAll(async () => {
  await Promise.all(clients.map(({ documents }) => sdk.terminate(documents)));
  await service.close();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

type Asked = Pick<Listener, 'place' | 'field' | 'name' | 'most'>;

/** What is hidden from somebody they may not search, either. */
function mayAsk({ uid }: Client, { place, field }: Pick<Asked, 'place' | 'field'>): boolean {
  const asking = service.asking({ uid, guest: !Number.isNaN(Number(uid)) });
  const show = documentRules.mayRead({ ...asking, path: place });
  // The rules answer with yes or no, or with a function that cuts a record down. A field may be
  // searched if it is still there after the cut.
  return typeof show === 'function' ? !field || field in show({ [field]: '' }) : show;
}

function listen(client: Client, asked: Asked): void {
  const { place, name, most } = asked;
  // Where the field is hidden, the whole place is asked for instead. If the place itself is
  // closed, the query still goes out and has to be refused.
  const field = mayAsk(client, asked) ? asked.field : undefined;
  const wanted = field ? [sdk.where(field, 'array-contains', name)] : [];
  const query = sdk.query(sdk.collection(client.documents, place), ...wanted, sdk.limit(most));
  const listener: Listener = { ...asked, field, end: () => undefined };
  listener.end = sdk.onSnapshot(
    query,
    { includeMetadataChanges: true },
    ({ docs, metadata }) => {
      // The extra mark keeps a list from counting as right until the server has confirmed it.
      const isOld = metadata.fromCache || metadata.hasPendingWrites;
      listener.shown = [...docs.map((doc) => `${doc.id} ${doc.get('n')}`), ...(isOld ? ['…'] : [])];
    },
    () => (listener.refused = true),
  );
  client.listeners.push(listener);
}

async function write({ documents }: Client, place: string): Promise<void> {
  const id = pick(IDS);
  const at = sdk.doc(documents, place, id);
  // Most may not.
  const done = [
    () => sdk.setDoc(at, randomFields(place, id)),
    () => sdk.updateDoc(at, { n: below(100) }),
    () => sdk.updateDoc(at, { n: below(100) }),
    () => sdk.deleteDoc(at),
  ];
  await pick(done)().catch(() => undefined);
}

async function storedIn(place: string): Promise<[id: string, fields: Record<string, unknown>][]> {
  if (isFleeting(place)) return [...(await service.api.list(place))];
  // Read straight from the table, so the comparison does not lean on the listening that it checks.
  return [...table.list(place)].map(({ path, fields }) => [path.slice(place.length + 1), toFields(fields)]);
}

/** What somebody sees, and what is there. */
async function differences(): Promise<object[]> {
  const wrong: object[] = [];
  for (const client of clients)
    for (const listener of client.listeners) {
      const { place, field, name, most, shown, refused } = listener;
      // Asked anew at each comparison, since the admins may have changed after the listener began.
      const isShut = !mayAsk(client, listener);
      if (refused && isShut) continue;
      const there = (await storedIn(place)).filter(
        ([, fields]) => !field || [fields[field]].flat().includes(name),
      );
      const right = there.slice(0, most).map(([id, { n }]) => `${id} ${String(n)}`);
      // A listener that has heard nothing yet gives "undefined", which differs from the empty text
      // of an empty list, so it counts as wrong.
      if (isShut || refused || String(shown) !== String(right))
        wrong.push({ who: client.uid, place, field, name, most, shown, right: isShut ? 'refused' : right });
    }
  return wrong;
}

afterEach(() => {
  // `splice(0)` also empties the list, so the next round starts without old listeners.
  for (const client of clients) for (const { end } of client.listeners.splice(0)) end();
});

test.each([0, 1, 2, 3, 4, 5])(
  'after a quiet moment everybody sees what is there: round %i',
  async (round) => {
    seed = 1000 + round;
    // Each place falls to exactly one round: with six rounds, the places at 0, 6 and 12 belong to
    // round 0.
    const places = PLACES.filter((_, at) => at % 6 === round);
    for (const place of places)
      await Promise.all(IDS.map((id) => service.api.set(`${place}/${id}`, randomFields(place, id))));
    await service.api.set(HOME, { admins: ['chief'] });
    for (const place of places) {
      const asked = {
        place,
        field: pick([undefined, ...searched(place)]),
        name: pick(IDS),
        most: pick([2, 100]),
      };
      // All ask for the same at once, as when a room fills.
      for (const client of clients) listen(client, asked);
    }
    for (let i = 0; i < 12; i++) {
      const writes = Array.from({ length: 8 }, () => write(pick(clients), pick(places)));
      // All eight writes are under way in either case. When only the first is awaited, the others
      // overlap with the next turn.
      await (below(2) ? Promise.all(writes) : writes[0]);
    }
    // In odd rounds the rights go while everybody listens, so lists that were open may have to end
    // in a refusal.
    if (round % 2) await service.api.set(HOME, { admins: [] });
    await vi.waitFor(
      async () => {
        // Moves the server's intervals on by two seconds at each try; a difference that remains
        // fails the test once `waitFor` gives up.
        vi.advanceTimersByTime(2000);
        expect(await differences()).toEqual([]);
      },
      { interval: 50 },
    );
  },
);
