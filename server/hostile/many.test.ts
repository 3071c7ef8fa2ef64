import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { functions, type FunctionName } from '../../src/catalogue';
import { commandNames, type PageCommands } from '../../src/game/commands';
import { isGuest } from '../../src/model/ids';
import type { MOST } from '../fairness/many';
import { Page } from '../rooms/testing/page';
import { fileWrites, realtimeWrites, writes } from '../rules/cases';
import { documentRules } from '../rules/documents';
import { Bystander, MOST_WORK } from './bystander';
import { ask, fullest } from './questions';
import { nameOf, Town, type Person } from './town';
import { encodeFields } from './wire';

/**
 * No request holds up the others, however many small things it is made of. What there is to ask is taken from the limits
 * themselves, the catalogue, the cases of the access rules and the game's commands: what is added there is tried here.
 */

let town: Town;
let bystander: Bystander;
let ana: Person;
beforeAll(async () => {
  town = await Town.open(undefined, fileURLToPath(new URL('./small-town.ts', import.meta.url)));
  ana = await town.person('ana');
  bystander = await Bystander.come(town, ana);
});
afterAll(async () => {
  await bystander?.leave();
  await town?.close();
});

/** So many are tried between two looks at what others feel: a look takes longer than most of them. */
const AT_ONCE = 8;

/** What these do to others, where that is too much. */
async function tooLong<Case>(
  cases: Iterable<Case>,
  nameOf: (one: Case) => string,
  play: (one: Case) => Promise<unknown>,
): Promise<string[]> {
  const found: string[] = [];
  let tried: string[] = [];
  const look = async () => {
    const { work } = await bystander.felt();
    if (tried.length && work > MOST_WORK) found.push(`${tried.join(', ')}: ${work.toFixed()}`);
    tried = [];
  };
  await look();
  for (const one of cases) {
    await play(one);
    if (tried.push(nameOf(one)) === AT_ONCE) await look();
  }
  await look();
  return found;
}

const many = <T>(count: number, make: (at: number) => T): T[] =>
  Array.from({ length: count }, (_, at) => make(at));
const named = (count: number) => Object.fromEntries(many(count, (at) => [`k${at}`, 0]));
const number = (at: number) => ({ integerValue: String(at) });

/** As much as is taken. The largest records of honest people hold less. */
const heaps = [named(9000), many(35_000, (at) => at), many(9000, (x) => ({ x, y: x }))];
let seed = 1;
/** The same ones every time. */
const someHeap = <T>(of: readonly T[]): T => of[(seed = (seed * 16_807) % 2_147_483_647) % of.length]!;

/** Whoever may, with an account where it can be. */
const oneOf = async (may: readonly string[]): Promise<Person | undefined> => {
  const uid = may.find((one) => one && !isGuest(one)) ?? may[0];
  return uid ? (isGuest(uid) ? town.guest() : town.person(uid)) : undefined;
};
const commit = (as: Person | undefined, ...changes: object[]) =>
  town.ask(`/v1/${nameOf('').slice(0, -1)}:commit`, { as, body: { writes: changes } });
const calendar = (at = 0) => nameOf(`userCalendar/${ana.uid}/calendar/${at}`);
const question = (structuredQuery: object, as: Person | undefined = ana, parent = '') =>
  town.ask(`/v1/${nameOf(parent).replace(/\/$/, '')}:runAggregationQuery`, {
    as,
    body: { structuredAggregationQuery: { structuredQuery, aggregations: [{ alias: 'n', count: {} }] } },
  });

const form = (text: string, head = '', tail = '') => {
  const bytes = Buffer.alloc(10_000_000, text);
  bytes.write(head);
  bytes.write(tail, bytes.length - tail.length);
  const headers = { 'Content-Type': 'multipart/form-data; boundary=q' };
  return town.ask('/functions/main/uploadAvatarImages', { as: ana, body: bytes, headers });
};

const store = (as: Person | undefined, path: string, about: object, text = '') => {
  const body = Buffer.from(`--q\r\n\r\n${JSON.stringify(about)}\r\n--q\r\n\r\n${text}\r\n--q--`);
  const headers = { 'Content-Type': 'multipart/related; boundary=q' };
  const address = `/v0/b/virtual-worlds/o?name=${encodeURIComponent(path)}`;
  return town.ask<{ downloadTokens?: string }>(address, { as, body, headers });
};

/** Far too many of each thing that is limited. */
const tooMany: Record<keyof typeof MOST, () => Promise<unknown>> = {
  values: async () => {
    const values = many(390_000, number);
    await commit(ana, { update: { name: calendar(), fields: { l: { arrayValue: { values } } } } });
    // A few changes of large records are many values, too.
    const full = encodeFields({ l: many(100_000, Number) });
    for (let at = 0; at < 9; at++) await commit(ana, { update: { name: calendar(at), fields: full } });
    const updateMask = { fieldPaths: ['a'] };
    await commit(ana, ...many(9, (at) => ({ update: { name: calendar(at), fields: {} }, updateMask })));
  },
  names: () => commit(ana, { update: { name: calendar(), fields: encodeFields(named(65_000)) } }),
  steps: async () => {
    const line = await town.realtime(ana);
    await line.ask('p', { p: 'a/'.repeat(100_000), d: 1 });
    line.close();
  },
  leaves: async () => {
    const line = await town.realtime(ana);
    const full = Object.fromEntries(many(15, (at) => [`k${at}`, many(15_000, () => 0)]));
    await line.ask('m', { p: `userGallery/${ana.uid}`, d: full });
    line.close();
  },
  together: async () => {
    const line = await town.realtime(ana);
    await line.ask('m', { p: 'inHand/1', d: many(290_000, () => 0) });
    line.close();
  },
  found: async () => {
    const name = nameOf(`users/${ana.uid}`);
    for (const from of [0, 1]) {
      const full_name = { arrayValue: { values: many(6000, (at) => number(2 * at + from)) } };
      await commit(ana, {
        update: { name, fields: { full_name } },
        updateMask: { fieldPaths: ['full_name'] },
      });
    }
  },
  changed: () => {
    const updateTransforms = many(74_000, (at) => ({
      fieldPath: `f${at}`,
      setToServerValue: 'REQUEST_TIME',
    }));
    return commit(ana, { update: { name: calendar(), fields: {} }, updateTransforms });
  },
  conditions: () => {
    const filters = many(30_000, (at) => ({
      fieldFilter: { field: { fieldPath: `f${at}` }, op: at % 2 ? 'EQUAL' : 'LESS_THAN', value: number(at) },
    }));
    return question({
      from: [{ collectionId: 'rooms' }],
      where: { compositeFilter: { op: 'AND', filters } },
    });
  },
  messages: () => {
    const path = '/google.firestore.v1.Firestore/Write/channel?VER=8&RID=1';
    return town.ask(path, { as: ana, body: Buffer.alloc(10_000_000, '&a=') });
  },
  parts: () => form('\r\n--q', '--q'),
  label: () => form('a:b\r\n', '--q\r\n', '\r\n\r\n\r\n--q--'),
  lines: async () => {
    const type = 'application/vnd.google-apps.document';
    const { body } = await town.call<string>(ana, 'addFilesOnFolder', { user: ana.uid, type, name: 'x' });
    const write = (sign: string) =>
      town.ask(body, { as: ana, body: { before: [], mine: [...many(140_000, () => ''), sign] } });
    await write('a');
    await write('b');
  },
  farewells: async () => {
    const line = await town.realtime(ana);
    const place = { p: `userGallery/${ana.uid}` };
    await line.ask('m', { ...place, d: named(1000) });
    for (let round = 0; round < 40; round++)
      await line.ask('om', {
        ...place,
        d: Object.fromEntries(many(1000, (at) => [`k${at}x${round}`, null])),
      });
    line.close();
    // It is noticed a little later.
    await pause(100);
  },
};

describe('nobody waits long for somebody who sends', () => {
  test('far too many of what is limited', async () => {
    expect(
      await tooLong(
        Object.entries(tooMany),
        ([kind]) => kind,
        ([, send]) => send(),
      ),
    ).toEqual([]);
  });

  test('as much as it takes to any function', async () => {
    const names = Object.keys(functions) as FunctionName[];
    // Some go on to fetch something: that holds up nobody.
    const play = (name: FunctionName) =>
      Promise.race([ask(town, ana, name, fullest(name, heaps)), pause(200)]);
    expect(await tooLong(names, String, play)).toEqual([]);
  });

  test('full records to any collection, and looks for them', async () => {
    const families = new Map(
      writes.flatMap((one) => (one[2] && one[3].length ? [[documentRules.familyOf(one[1]), one]] : [])),
    );
    const written = heaps.map((heap) => encodeFields({ heap }));
    const play = async ([, path, change, may]: (typeof writes)[number]) => {
      const as = await oneOf(may);
      const fields = { ...encodeFields(change!), ...someHeap(written) };
      const update = { name: nameOf(path), fields };
      const updateMask = { fieldPaths: Object.keys(fields).map((name) => `\`${name}\``) };
      await commit(as, { update, updateMask });
      const names = path.split('/').slice(0, -1);
      const from = [{ collectionId: names.pop()! }];
      await question({ from, orderBy: [{ field: { fieldPath: 'heap' } }] }, as, names.join('/'));
    };
    expect(await tooLong(families.values(), ([, path]) => path, play)).toEqual([]);
  });

  test('full values to any path, and listens to them', async () => {
    const play = async ([who, path, value]: (typeof realtimeWrites)[number]) => {
      const line = await town.realtime(await oneOf([who]));
      const heap = someHeap(heaps);
      await line.ask('p', { p: path, d: typeof value === 'object' ? { ...value, heap } : value });
      await line.ask('m', { p: path, d: heap });
      await line.ask('q', { p: path, q: { i: 'a', l: 10 }, t: 1 });
      line.close();
    };
    const paths = new Map(realtimeWrites.flatMap((one) => (one[3] ? [[one[1].split('/')[0], one]] : [])));
    expect(await tooLong(paths.values(), ([, path]) => path, play)).toEqual([]);
  });

  test('files that are all description to any folder', async () => {
    const play = async ([path, may]: (typeof fileWrites)[number]) =>
      store(await oneOf(may), path, { metadata: named(9000) });
    expect(await tooLong(fileWrites, ([path]) => path, play)).toEqual([]);
  });

  test('a tile map as large as a room takes', async () => {
    const otto = await town.person('otto');
    const map = { layers: [{ name: 'collision', width: 2000, data: many(3_900_000, () => 1) }] };
    const { body } = await store(otto, 'userprofile/otto/map.json', {}, JSON.stringify(map));
    const tileMap = `/v0/b/virtual-worlds/o/userprofile%2Fotto%2Fmap.json?alt=media&token=${body.downloadTokens}`;
    await town.write(otto, 'rooms/3', { tileMap }, ['tileMap']);
    const enter = async (room: string) => {
      const page = await new Page().enter(town.gameServer, otto.uid, room, otto.idToken);
      page.network.stop();
    };
    expect(await tooLong(['3'], String, enter)).toEqual([]);
  });

  test('full commands to the game server', async () => {
    const otto = await town.person('otto');
    const pos = many(4000, (x) => ({ x, y: 0, w: 800, h: 800 }));
    const heap = named(2500);
    const full = {
      ...heap,
      room: '1',
      force: true,
      pos,
      object: heap,
      param: { objectId: 'x', param: heap },
    };
    const play = async (name: string) => {
      const page = await new Page().enter(town.gameServer, otto.uid, '1', otto.idToken);
      page.network.send(name as keyof PageCommands, full as never);
      await pause(20);
      if (page.lost) throw new Error(`${name} ended the connection.`);
      page.network.stop();
    };
    expect(await tooLong(commandNames, String, play)).toEqual([]);
  });
});
