/*
 * Takes one guest through a cut line: the page marks itself present, takes two things in hand,
 * goes offline, loses the mark of one of them on the server, and comes back. Each step is waited
 * for in the platform's own store, because the client's writes and what follows a disconnect
 * arrive in their own time. The stores are the ones the pages use; the host is a stub whose send
 * records what the world is told.
 */
import { goOffline, goOnline } from 'firebase/database';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Backend } from '../../src/backend/connect';
import { FeedStore } from '../../src/backend/stores/feed-store';
import { entryOf, realtimePaths } from '../../src/catalogue';
import type { Host } from '../../src/shell/host/core/host';
import { holdOwn } from '../../src/shell/host/things/out-of-bag';
import { openLive } from './live';

let live: Awaited<ReturnType<typeof openLive>>;
beforeAll(async () => void (live = await openLive([['rooms/1', { name: 'Praça' }]])));
afterAll(() => live.close());

test('what was in hand as the line was cut is so again, but for what its owner has put down elsewhere since', async () => {
  const { platform } = live;
  const { uid, realtime, auth } = await live.enter();
  const feeds = new FeedStore({ realtime, auth } as Backend);
  const send = vi.fn();
  const state = { instagramUser: { uid }, room: { id: '1' } };
  const host = { backend: { feeds }, state, world: { send } } as unknown as Host;
  feeds.hold(entryOf(entryOf(realtimePaths.attendance('1'), uid), 'page'), true, false);
  await vi.waitFor(async () => expect(await platform.realtime.get(`attendance/1/${uid}/page`)).toBe(true));
  const place = { ...{ uid, x: 1, y: 1, z: 0, rx: 0, ry: 0, rz: 0 }, space: 0 };
  for (const objectId of ['violin', 'lamp']) {
    await platform.documents.set(`roomObjects/1/itens/${objectId}`, { objectId, owner: uid });
    holdOwn(objectId, host);
    await feeds.putWhileHere(entryOf(realtimePaths.inHand('1'), objectId), place);
  }

  // Both marks must be there before one is removed, or the removal could come before the mark it
  // is meant to take away.
  goOffline(realtime);
  const waiting = `leftInHand/1/${uid}`;
  await vi.waitFor(async () =>
    expect(await platform.realtime.get(waiting)).toEqual({ violin: false, lamp: false }),
  );
  await platform.realtime.remove(`${waiting}/lamp`);
  goOnline(realtime);
  await vi.waitFor(() => expect(send).toHaveBeenCalledWith('putDownElsewhere', { objectId: 'lamp' }));
  await vi.waitFor(async () => expect(await platform.realtime.get(waiting)).toBeNull());
  await vi.waitFor(async () =>
    expect(Object.keys((await platform.realtime.get('inHand/1')) ?? {})).toEqual(['violin']),
  );
  // Counted last, once the marks are gone and inHand has settled: a single call means that the
  // violin was not reported as well.
  expect(send).toHaveBeenCalledOnce();
});
