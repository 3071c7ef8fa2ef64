/*
 * Checks against a running platform what listeners to notices and to a room's chat get to hear,
 * and in which order. Both tests share one platform, opened before them and closed after. Each
 * enters by itself, writes through the platform and gives the listener up to five seconds to catch
 * up.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Backend } from '../../src/backend/connect';
import { hearNotices } from '../../src/backend/notices';
import { FeedStore } from '../../src/backend/stores/feed-store';
import { realtimePaths } from '../../src/catalogue';
import type { RoomLine } from '../../src/model/chat';
import { openLive } from './live';

let live: Awaited<ReturnType<typeof openLive>>;
beforeAll(async () => void (live = await openLive([['rooms/1', { name: 'Praça' }]])));
afterAll(() => live.close());

test('whoever is buried in notices hears the next call', async () => {
  const { uid, realtime } = await live.enter();
  const { platform } = live;
  const feed = realtimePaths.userNotifications(uid).path;
  // Together about 14 million characters, 450 times 31,000, and none of them has a kind.
  const heavy = Array.from({ length: 450 }, (_, at) => [`-A${at}`, { message: 'x'.repeat(31_000) }]);
  await platform.realtime.update(feed, Object.fromEntries(heavy) as never);
  const heard: string[] = [];
  const end = hearNotices({ realtime }, uid, ({ kind }) => heard.push(kind), vi.fn());
  await platform.realtime.push(feed, { kind: 'newCellJitsi' });
  await vi.waitFor(() => expect(heard).toContain('newCellJitsi'), 5000);
  end();
});

test('whoever listens hears what was longer on its way than words written later, and nothing old again', async () => {
  const { realtime, auth } = await live.enter();
  const { platform } = live;
  const chat = realtimePaths.proximityChat('1');
  const say = (key: string) => platform.realtime.set(`${chat.path}/${key}`, { text: key } as never);
  // Two digits keep the keys in order as text: -a09 comes before -a10.
  const before = Array.from({ length: 30 }, (_, at) => `-a${String(at).padStart(2, '0')}`);
  for (const key of before) await say(key);

  const heard: string[] = [];
  const end = new FeedStore({ realtime, auth } as Backend).hear<RoomLine>(chat, ({ text }) =>
    heard.push(text),
  );
  const hears = (...texts: string[]) => vi.waitFor(() => expect(heard).toEqual(texts), 5000);
  await hears('-a29');
  await say('-c');
  // This key sorts before -c, which is already there, and still has to be heard.
  await say('-b');
  await hears('-a29', '-c', '-b');
  await platform.realtime.remove(`${chat.path}/-c`);
  // Had the removal made an older line heard again, it would show in the list beside -d.
  await say('-d');
  await hears('-a29', '-c', '-b', '-d');
  end();
});
