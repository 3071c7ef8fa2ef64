/*
 * Checks whom getEventVisitors names to whom. Past stays are written into the room log, present
 * ones begin when somebody enters, and an event gathers the rooms of those that name it as father.
 * The tests share one town and run in order, so stays begun in one are still there in the next;
 * the last relies on this when it compares the guests of the party once more.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { staysIn } from '../attendance/stays';
import { openTown, type Town } from './testing';

const HOUR = 3_600_000;
const now = Date.now();
const evening = { start: now - 5 * HOUR, end: now - 2 * HOUR };
const documents = new Map<string, Fields>([
  [`events/${DEFAULT_WORLD}`, { admins: [] }],
  ['rooms/studio', { id: 'studio', user: 'rita' }],
  ['rooms/garden', { id: 'garden', user: 'rita' }],
  ['eventOnApp/party', { id: 'party', ...evening, rooms: [{ id: 'studio' }, { id: 'a/b' }] }],
  ['eventOnApp/talk', { id: 'talk', father: 'party', ...evening, rooms: [{ id: 'garden' }] }],
  // A congress has more talks than rooms.
  ...Array.from({ length: 30 }, (_, at): [string, Fields] => [
    `eventOnApp/a${at}`,
    { id: `a${at}`, father: 'party', ...evening, rooms: [{ id: 'studio' }] },
  ]),
  ['eventOnApp/undated', { id: 'undated', father: 'party', rooms: [{ id: 'studio' }] }],
  ['rooms/vault', { id: 'vault', user: 'rita', locked: true }],
  ['rooms/stage', { id: 'stage', user: 'rita' }],
  ...['vault', 'stage'].map((id): [string, Fields] => [
    `eventOnApp/in ${id}`,
    { id: `in ${id}`, start: now - 2 * HOUR, end: now + HOUR, rooms: [{ id }] },
  ]),
  ['eventOnApp/now', { id: 'now', start: now - 2 * HOUR, end: now + HOUR, rooms: [{ id: 'studio' }] }],
]);

let town: Town;
beforeAll(async () => {
  town = await openTown(['rita', 'ana', 'ben', 'cleo', 'eva'], documents);
  // Takes the hours since leaving and the length in hours, which is stored in minutes. stay(4,
  // 0.5) lasted from 4.5 to 4 hours ago, inside the evening; ben's stay(7, 1) was over two hours
  // before it began.
  const stay = (hoursAgo: number, hours: number) => ({
    k: { logoff: now - hoursAgo * HOUR, duration: hours * 60 },
  });
  await town.realtime.set('roomLog/studio', {
    '-77': stay(4, 0.5),
    // Came before it began and left long after it was over.
    ana: stay(1, 6),
    ben: stay(7, 1),
  });
  await town.realtime.set('roomLog/garden', { eva: stay(3, 1) });
  for (const room of ['vault', 'stage']) await town.realtime.set(`roomLog/${room}`, { eva: stay(1, 0.5) });
  // Ben is still inside, with no log entry for it, which the case of those still there needs.
  await town.enter('ben', 'studio');
});
afterAll(() => town.close());

const visitors = (as: string, event: string) =>
  town.ask(`/functions/main/getEventVisitors?event=${event}`, { as });

// Eva was only in the garden, which belongs to the party through talk. Rita, whose rooms these
// are, sees her, but ana, a guest of the studio alone, does not.
test.each([
  ['who runs its rooms sees everybody who was there meanwhile', 'rita', 'party', ['ana', 'eva', '-77']],
  ['a guest of one room sees who else was in it', 'ana', 'party', ['ana', '-77']],
  ['whoever was there at another time sees nobody', 'ben', 'party', []],
  ['those who are still there count', 'ben', 'now', ['ana', 'ben']],
])('%s', async (_what, as, event, expected) => {
  expect(await visitors(as, event)).toEqual({ status: 200, body: expected });
});

test('looking into a room from outside begins no stay', async () => {
  const look = (uid: string) =>
    fetch(`${town.origin}/functions/main/getObjectById?collection=rooms&id=garden`, {
      headers: { Authorization: `Bearer ${town.tokenOf('ana')}`, referer: `${town.origin}/page?uid=${uid}` },
    });
  // The uid in the referer decides: with -1 the same request by ana leaves no stay, with her own
  // uid it begins one.
  await look('-1');
  expect(staysIn(town).of('ana', 'garden')).toBeUndefined();
  await look('ana');
  expect(staysIn(town).of('ana', 'garden')).toBeDefined();
});

/** A page says that its user leaves. */
const leave = (as: string, roomId: string, logged = Date.now()) =>
  town.ask(`/functions/main/userLoggedOff?uid=${as}&roomId=${roomId}&logged=${logged}`, { as });

test('who waits before a locked door does not hear who meets behind it', async () => {
  await town.enter('ana', 'vault');
  expect((await visitors('ana', 'in vault')).body).toEqual([]);
  expect((await visitors('rita', 'in vault')).body).toEqual(['eva']);
  await leave('ana', 'vault');
  expect((await visitors('ana', 'in vault')).body).toEqual([]);
  // Being let in is what opens the list to ana; entering and leaving before that did not.
  await town.realtime.set('letIn/vault/ana', Date.now() + HOUR);
  expect((await visitors('ana', 'in vault')).body).toEqual(['eva', 'ana']);
});

test('whoever comes now was not there before, whatever their page has said or asked for', async () => {
  const told = async (as: string) => {
    await town.enter(as, 'studio');
    return (await visitors(as, 'party')).body;
  };
  await leave('eva', 'studio', now - 4 * HOUR);
  // Eva sees herself through her logged hour in the garden. Had her claim to have left the studio
  // four hours ago counted, ana and -77 would be here too.
  expect(await told('eva')).toEqual(['eva']);
  staysIn(town).enter('cleo', 'studio', now - 4 * HOUR);
  expect(await told('cleo')).toEqual([]);
  await leave('cleo', 'studio');
  expect((await visitors('cleo', 'party')).body).toEqual([]);
});

test('a door that is locked later shuts nobody out of what they have seen', async () => {
  await town.enter('ana', 'stage');
  await leave('ana', 'stage');
  // With this entry gone, ana's view has to rest on something else that her visit left.
  await town.realtime.remove('attendance/stage/ana');
  await town.documents.update('rooms/stage', { locked: true });
  await town.enter('ben', 'stage');
  expect((await visitors('ana', 'in stage')).body).toContain('eva');
  // Ben came after the door was locked, so unlike ana he learns nothing.
  expect((await visitors('ben', 'in stage')).body).toEqual([]);
});

test('a stay that nobody saw tells its inventor nothing', async () => {
  await leave('eva', 'studio', now - 3 * HOUR);
  expect((await visitors('eva', 'party')).body).toEqual(['eva']);
  // The same list as in the first case: neither eva's claim nor cleo's later visits have added a
  // guest to the party.
  expect((await visitors('rita', 'party')).body).toEqual(['ana', 'eva', '-77']);
});
