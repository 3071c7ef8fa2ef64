/*
 * Asks the catalogue's functions, except those that take forms, about records of the seed, then
 * asks the same again with one record gone that the first answer had read, and wants no status of
 * 500 or above. Ids come from the seed's paths through a repeatable sequence of draws and are laid
 * over the hostile questions. Wrapping the store's `get` and `step` tells which records to take
 * away. Each is put back before the next one goes, so one answer misses one record at a time.
 */
import { expect, onTestFinished, test } from 'vitest';
import { functions, projectOf, type FunctionName } from '../../src/catalogue';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Documents } from '../contracts';
import { questionsFor } from '../hostile/questions';
import { isHosted } from '../hostile/town';
import { createSeed } from '../seed';
import { openTown } from './testing';

const ROUNDS = 8;
const { documents } = createSeed();

/** Always the same, so that what fails once can be looked at. */
let drawn = 1;
/**
 * From 1 the sequence goes 16807, 282475249 and so on, and never reaches 0 because the modulus is
 * prime. `drawn` is shared by the whole file, so one more draw anywhere changes the questions
 * after it. An empty list gives undefined in spite of the type.
 */
function pick<T>(all: readonly T[]): T {
  drawn = (drawn * 16_807) % 2_147_483_647;
  return all[drawn % all.length]!;
}

/**
 * `rooms/1` gives ['1'] and `roomObjects/1/itens/gate` gives ['1', 'gate']. The cast promises
 * pairs, but only the last pattern captures two parts.
 */
const named = (pattern: RegExp) =>
  [...documents.keys()].flatMap((path) => {
    const found = pattern.exec(path);
    return found ? [found.slice(1) as [string, string]] : [];
  });
/**
 * Names and patterns belong together by position alone, so a new one goes in at the same place in
 * both lists.
 */
const [rooms, people, companies, npcs, events, recipes, quests, bag, things] = [
  /^rooms\/([^/]+)$/,
  /^users\/([^/]+)$/,
  /^companies\/([^/]+)$/,
  /^npcs\/([^/]+)$/,
  /^(?:events|eventOnApp)\/([^/]+)$/,
  /^eventRecipes\/[^/]+\/recipes\/(.+)$/,
  /^(?:company-)?writs\/(?:[^/]+\/writs\/)?([^/]+)$/,
  /^user-container\/helena\/itens\/(.+)$/,
  /^roomObjects\/([^/]+)\/itens\/(.+)$/,
].map(named) as [string, string][][];

/** A question about records that are there, as far as its fields tell what they name. */
function questionFor(name: FunctionName): Record<string, unknown> {
  // Both come from one path, so the item does lie in that room.
  const [room, item] = pick(things!);
  const one = (all?: [string, string][]) => pick(all!)[0];
  const [npc, company, uid] = [npcs, companies, people].map(one);
  const event = pick([DEFAULT_WORLD, one(events)]);
  const [bagged, step] = [one(bag), pick(['give', 'associate', 'test'])];
  const at = { room, item, x: 1, y: 1 };
  const known: Record<string, unknown> = {
    ...{ room, roomId: room, father: room, plot: one(rooms), at, items: [at], container: item },
    ...{ item: pick([item, bagged]), things: [{ item: bagged, quantity: 1 }], recipe: one(recipes) },
    ...{ npc, nid: npc, node: 'questions.0', company, companyId: company, event, eventId: event },
    ...{ uid, to: uid, idFrom: 'helena', kindFrom: 'user', idTo: uid, kindTo: 'user' },
    ...{ quest: one(quests), step, job: 0, name: 'x', price: 0, quantity: 1 },
    ...{ position: { x: 1, y: 1, z: 0 }, collection: 'rooms', id: pick([room, uid]), request: undefined },
  };
  // `known` comes last and wins. Fields it doesn't have keep their hostile value.
  return { ...pick(questionsFor(name)), ...known };
}

/** From now on it is known which documents are read one by one. */
function noteReads(store: Documents): Set<string> {
  const reads = new Set<string>();
  const noting =
    (read: Documents['get']): Documents['get'] =>
    (path) => {
      reads.add(path);
      return read(path);
    };
  const { get, step } = store;
  store.get = noting(get.bind(store));
  store.step = (work) =>
    step.call(store, (own) => {
      // The step's own object stays behind as prototype, so that its other methods still work
      // while `get` is noted.
      const noted = { get: noting((path) => own.get(path)) };
      return work(Object.assign(Object.create(own) as typeof own, noted));
    }) as ReturnType<typeof work>;
  return reads;
}

// On the emulator it would take minutes.
test.skipIf(isHosted)('whatever record a function comes upon may be gone', async () => {
  const town = await openTown(['helena'], documents);
  onTestFinished(() => town.close());
  for (const [room] of rooms!) await town.enter('helena', room);
  const reads = noteReads(town.documents);
  const failed: string[] = [];
  for (const name of Object.keys(functions) as FunctionName[]) {
    const { method, body } = functions[name];
    if (body === 'form') continue;
    const seen = new Set<string>();
    for (let round = 0; round < ROUNDS; round++) {
      const question = questionFor(name);
      const written = Object.entries(question).map(([field, value]) => [field, String(value)]);
      const path = `/functions/${projectOf(name)}/${name}`;
      const ask = () =>
        method === 'GET'
          ? town.ask(`${path}?${new URLSearchParams(Object.fromEntries(written))}`.slice(0, 8000), {
              as: 'helena',
            })
          : town.ask(path, { as: 'helena', body: question });
      // Entering rooms and earlier questions have left reads behind that this question did not
      // cause.
      reads.clear();
      await ask();
      // Goes over a copy, as asking again below adds to the same set.
      for (const gone of [...reads]) {
        // Drops the ids: `roomObjects/1/itens/gate` becomes `roomObjects/itens/`. One record of
        // each kind is tried per function.
        const kind = gone.replace(/\/[^/]+(\/|$)/g, '/');
        const before = await town.documents.get(gone);
        if (!before || seen.has(kind)) continue;
        seen.add(kind);
        await town.documents.remove(gone);
        const { status } = await ask();
        if (status >= 500) failed.push(`${name} ${status} without ${gone}: ${JSON.stringify(question)}`);
        // Puts back the state from before, whatever the second answer wrote there.
        await town.documents.set(gone, before);
      }
    }
  }
  expect(failed).toEqual([]);
});
