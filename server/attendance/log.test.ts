/*
 * Plays minutes of attendance through `logPresent` against one town's stores and reads back the
 * stays it writes under `roomLog`. A restart is played by copying the realtime object: `staysIn`
 * keys its memory by that object, so the copy starts with no stays while the stored log remains.
 * The tests share the town, so each has its own person and room.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PresenceEntry } from '../../src/model/reports';
import type { Platform } from '../contracts';
import { openTown, type Town } from '../functions/testing';
import { logPresent } from './log';

const MINUTE = 60_000;
const now = Date.now();
let town: Town;
beforeAll(async () => {
  town = await openTown(
    ['ana', 'ben', 'eva'],
    new Map(['office', 'studio', 'vault'].map((id) => [`rooms/${id}`, { id, locked: id === 'vault' }])),
  );
});
afterAll(() => town.close());

/** The server after a restart: all that it has in mind is what is stored. */
const restarted = (): Pick<Platform, 'documents' | 'realtime'> => ({
  documents: town.documents,
  realtime: { ...town.realtime },
});

const minutesOf = async (uid: string, room: string) =>
  Object.values(
    ((await town.realtime.get(`roomLog/${room}/${uid}`)) ?? {}) as unknown as PresenceEntry[],
  ).map(({ duration }) => Math.round(duration));

/**
 * Both ends count: 0 to 50 makes 51 notes but a stay of 50 minutes.
 */
async function sit(server: ReturnType<typeof restarted>, from: number, until: number) {
  for (let minute = from; minute <= until; minute++) await logPresent(server, now + minute * MINUTE);
}

test('the hours of whoever is there count, though the server restarts and their page dies', async () => {
  await town.enter('ana', 'office');
  await sit(restarted(), 0, 50);
  const server = restarted();
  // Three minutes after the last note is less than `AWAY`, so the new server takes up the logged
  // entry, entered at minute 0.
  await sit(server, 53, 90);
  expect(await minutesOf('ana', 'office')).toEqual([90]);
  await town.realtime.set('attendance/office/ana/page', false);
  await sit(server, 91, 100);
  expect(await minutesOf('ana', 'office')).toEqual([90]);
  // Hours later: nobody was there meanwhile.
  await town.enter('ana', 'office');
  // 210 minutes after minute 90, `see` begins another stay, hence a second entry.
  await sit(server, 300, 310);
  expect(await minutesOf('ana', 'office')).toEqual([90, 10]);
});

test('a page that leaves after a restart adds to what the log has', async () => {
  await town.enter('ben', 'studio');
  // The log ends a minute before `now` with 29 minutes; leaving adds the last.
  await sit(restarted(), -30, -1);
  const leave = `/functions/main/userLoggedOff?uid=ben&roomId=studio&logged=undefined`;
  expect((await town.ask(leave, { as: 'ben' })).status).toBe(200);
  expect(await minutesOf('ben', 'studio')).toEqual([30]);
});

test('who waited before a locked door has not been inside after a restart either', async () => {
  await town.enter('eva', 'vault');
  await sit(restarted(), 0, 10);
  await town.documents.update('rooms/vault', { locked: false });
  // An entry with `inside` is never continued, so a second one begins at minute 11: 20 less 9.
  await sit(restarted(), 11, 20);
  const stays = Object.values((await town.realtime.get('roomLog/vault/eva')) as unknown as PresenceEntry[]);
  const [outside, inside] = stays;
  expect(outside!.inside!.until).toBeLessThan(outside!.inside!.from);
  expect(inside!.logoff - inside!.duration * MINUTE).toBeGreaterThan(now + 10 * MINUTE);
});
