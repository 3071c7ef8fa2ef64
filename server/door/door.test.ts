/*
 * Tests what `writeFor` lets a caller write, given the records they say they have seen and the
 * changes they wish for. A wish either resolves, or is rejected with a code that tells a missing
 * right from an outdated view. The first test builds a world of its own and the last goes through
 * HTTP. The others share one service and what earlier tests left in it, so paths and their order
 * matter.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Documents, Fields, Platform } from '../contracts';
import { root } from '../documents/question';
import { startService } from '../documents/testing/service';
import { spoilt } from '../documents/testing/spoilt';
import { fromFields } from '../documents/value';
import type { Write } from '../documents/write';
import { callerOf, documentsThere, steps, tooHeavy, valueThere, writes, type StepCase } from '../rules/cases';
import { smallWorld } from '../rules/testing';
import { serveDoor } from '.';
import { writeFor } from './write';

let service: Awaited<ReturnType<typeof startService>>;
let documents: Documents;

beforeAll(async () => {
  service = await startService();
  documents = service.api;
  await documents.set('rooms/1', { id: '1', user: 'ana', event: '7' });
  await documents.set('events/7', { admins: ['eva'] });
});
afterAll(() => service.close());

/**
 * Only `get` is there, answered from the fixed values of the rules' cases.
 */
const realtime = {
  get: async (path: string) => valueThere(path.split('/')),
} as Platform['realtime'];
const named = (path: string, fields: Fields) => ({ name: `${root}/${path}`, fields: fromFields(fields) });
/**
 * Without fields this is a deletion. Among the reads, the same form says that nothing was there.
 */
const seen = (path: string, fields?: Fields): Write =>
  fields ? { update: named(path, fields) } : { delete: `${root}/${path}` };
/**
 * The mask names just the given fields, so the record's other fields stay, whereas `seen` with
 * fields replaces the whole record.
 */
const change = (path: string, fields: Fields): Write => ({
  update: named(path, fields),
  updateMask: { fieldPaths: Object.keys(fields) },
});
const write = (uid: string, reads: Write[], ...writes: Write[]) =>
  writeFor({ documents, realtime }, { uid, guest: false }, { reads, writes });

const doorWith = (password: string) => ({
  objectId: 'd',
  owner: 'ana',
  static: true,
  triggers: { onClick: [{ kind: 'door', param: { password } }] },
  version: 4,
});
const place = 'roomObjects/1/itens/d';

test('the door lets everybody write what our own store does, and nothing else', async () => {
  const world = await smallWorld();
  const found: string[] = [];
  // Brings single changes into the shape of a step with one change, so that one loop serves both
  // kinds of case.
  const single = [...writes, ...tooHeavy].map(([what, path, fields, may, mayNot]): StepCase => [
    what,
    [[path, fields]],
    may,
    mayNot,
  ]);
  for (const [what, changes, may, mayNot] of [...single, ...steps])
    for (const who of [...may, ...mayNot]) {
      const wish = {
        reads: [],
        writes: changes.map(([path, fields]) => (fields ? change(path, fields) : seen(path))),
      };
      // The records as the world began, for the touched paths only. They are put back after each
      // write that succeeds, so the next person finds the same state.
      const before = Object.fromEntries(changes.map(([path]) => [path, documentsThere[path]]));
      // Gives true when written and false when refused for one of the two expected reasons. Any
      // other code comes back as itself, equals neither, and is therefore reported.
      const is = await writeFor({ documents: world.api, realtime }, callerOf(who), wish).then(
        () => world.restore(before).then(() => true),
        ({ code }: { code: string }) => !['PERMISSION_DENIED', 'INVALID_ARGUMENT'].includes(code) && code,
      );
      if (is !== may.includes(who)) found.push(`${what}: "${who}" ${is}`);
    }
  await world.close();
  // Failures are collected and compared once, so a run names every case that went wrong.
  expect(found).toEqual([]);
});

test('somebody who sees a part writes, and what was hidden stays', async () => {
  await documents.set(place, { ...doorWith('sesame'), owner: 'ben' });
  // The same record with the password masked, as its owner sees it. The write below sends the mask
  // back, and the stored password must survive it.
  const shown = { ...doorWith('••••'), owner: 'ben' };
  await write('ben', [seen(place, shown)], seen(place, { ...shown, name: 'Gate' }));
  expect(await documents.get(place)).toEqual({ ...doorWith('sesame'), owner: 'ben', name: 'Gate' });
});

test('a guest fills no more than a day’s share', async () => {
  const keep = (n: number, text = '') =>
    writeFor({ documents, realtime }, callerOf('-77'), {
      reads: [],
      writes: [seen(`userCalendar/-77/calendar/${n}`, { text })],
    });
  // Eleven texts of 1,000,000 characters use the share up, so that a twelfth record with a single
  // character is refused.
  for (let n = 0; n < 11; n++) await keep(n, 'x'.repeat(1_000_000));
  await expect(keep(11, 'x')).rejects.toMatchObject({ code: 'INVALID_ARGUMENT' });
  // Emptying the first record gives its room back, and the same small write then passes.
  await keep(0);
  await keep(11, 'x');
});

test('nobody finds a password out by telling what they saw', async () => {
  await documents.set(place, doorWith('sesame'));
  // The true password and a wrong one must get the same answer, although the change itself only
  // concerns the sender's own calendar. A difference would confirm the guess.
  for (const guess of ['sesame', 'other'])
    await expect(write('kai', [seen(place, doorWith(guess))], seen('userCalendar/kai/calendar/1', {})))
      .rejects //
      .toMatchObject({ code: 'ABORTED' });
});

test('who was overtaken hears so, and changes nothing', async () => {
  await documents.set('rooms/1', { id: '1', user: 'ana', event: '7', roomName: 'New' });
  // The view from before `roomName` was set; it no longer matches the store, so the wish must
  // fail.
  const old = seen('rooms/1', { id: '1', user: 'ana', event: '7' });
  await expect(write('ana', [old], change('rooms/1', { roomName: 'Mine' }))).rejects.toMatchObject({
    code: 'ABORTED',
  });
  expect(await documents.get('rooms/1')).toMatchObject({ roomName: 'New' });
});

test('a step is written as a whole, or refused as a whole', async () => {
  const own = change('users/ana', { uid: 'ana', bio: 'Hi' });
  const granted = change('users/ana', { uid: 'ana', admin: true });
  // The first change alone would pass, as the second half of this test shows. The last one asks
  // for a right, and with it the whole step falls.
  await expect(write('ana', [], own, change('rooms/1', { event: 'x' }), granted)).rejects.toMatchObject({
    code: 'PERMISSION_DENIED',
  });
  // This holds only while no earlier test writes this record.
  expect(await documents.get('users/ana')).toBeUndefined();
  await write('ana', [seen('users/ana')], own);
  expect(await documents.get('users/ana')).toEqual({ uid: 'ana', bio: 'Hi' });
});

test('a recipe is its world’s from the moment it is written', async () => {
  // The sender is an admin of this event since `beforeAll`.
  await write('eva', [], seen('eventRecipes/7/recipes/r', { id: 'r', tokenId: 'cup' }));
  // The wish did not mention this record; it comes about along with the recipe.
  expect(await documents.get('tokens/cup')).toEqual({ issuer: 'event_7' });
});

test('a wish that makes no sense anywhere is its sender’s fault', async () => {
  const accounts = { callerOf: async () => ({ uid: 'ana', guest: false }) };
  const door = serveDoor({ documents } as Platform, accounts);
  // The door gets the same address whatever was asked, so only the body differs between requests.
  const server = createServer((request, response) => void door(request, response, new URL('http://x/door')));
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready));
  const { port } = server.address() as AddressInfo;
  const failed = vi.spyOn(console, 'error');
  const calendar = 'userCalendar/ana/calendar/1';
  const counted = { fieldPath: 'n', increment: { integerValue: '1' } };
  const wish = {
    reads: [seen('users/ana', { uid: 'ana' })],
    writes: [{ ...change(calendar, { n: 1 }), updateTransforms: [counted] }],
    search: ['users', 'email', 'ana@x.org'],
  };
  const answers = new Map<number, unknown>();
  // `JSON.stringify` leaves out a key that is undefined, so the second set is made from a wish
  // without a search.
  for (const sent of [...spoilt(wish), ...spoilt({ ...wish, search: undefined })]) {
    const body = JSON.stringify(sent);
    const { status } = await fetch(`http://127.0.0.1:${port}/door`, { method: 'POST', body });
    // Keeps the last body for each status, so a failure shows a request that led to it.
    answers.set(status, sent);
  }
  server.close();
  expect([...answers].filter(([status]) => status >= 500)).toEqual([]);
  // Even a request that gets a proper answer must leave nothing in the error log.
  expect(failed.mock.calls).toEqual([]);
});
