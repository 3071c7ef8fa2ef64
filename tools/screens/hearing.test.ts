import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { signInWithCustomToken } from 'firebase/auth';
import { connectDatabaseEmulator, getDatabase } from 'firebase/database';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { closeClients, newClient } from '../../server/accounts/testing/clients';
import { startPlatform, type RunningPlatform } from '../../server/platform';
import type { Backend } from '../../src/backend/connect';
import { hearNotices } from '../../src/backend/notices';
import { FeedStore } from '../../src/backend/stores/feed-store';
import { realtimePaths } from '../../src/catalogue';
import type { RoomLine } from '../../src/model/chat';

const dataDir = mkdtempSync(join(tmpdir(), 'hearing-'));
let running: RunningPlatform;
beforeAll(async () => {
  const settings = { host: '127.0.0.1', port: 0, documentPorts: 0, dataDir, demoPassword: 'segredos' };
  const documents = new Map([['rooms/1', { name: 'Praça' }]]);
  running = await startPlatform(settings, () => ({ accounts: [], documents, realtime: new Map() }));
});
afterAll(async () => {
  await closeClients();
  await running.close();
  rmSync(dataDir, { recursive: true });
});

async function enter() {
  const { port, platform } = running;
  const { app, auth } = newClient(`http://127.0.0.1:${port}`, { databaseURL: 'http://localhost?ns=p' });
  const realtime = getDatabase(app);
  connectDatabaseEmulator(realtime, '127.0.0.1', port);
  const { uid, token } = await platform.accounts.newGuest();
  await signInWithCustomToken(auth, token);
  return { uid, realtime, auth };
}

test('whoever is buried in notices hears the next call', async () => {
  const { uid, realtime } = await enter();
  const { platform } = running;
  const feed = realtimePaths.userNotifications(uid).path;
  const heavy = Array.from({ length: 450 }, (_, at) => [`-A${at}`, { message: 'x'.repeat(31_000) }]);
  await platform.realtime.update(feed, Object.fromEntries(heavy) as never);
  const heard: string[] = [];
  const end = hearNotices({ realtime }, uid, ({ kind }) => heard.push(kind), vi.fn());
  await platform.realtime.push(feed, { kind: 'newCellJitsi' });
  await vi.waitFor(() => expect(heard).toContain('newCellJitsi'), 5000);
  end();
});

test('whoever listens hears what was longer on its way than words written later, and nothing old again', async () => {
  const { realtime, auth } = await enter();
  const { platform } = running;
  const chat = realtimePaths.proximityChat('1');
  const say = (key: string) => platform.realtime.set(`${chat.path}/${key}`, { text: key } as never);
  const before = Array.from({ length: 30 }, (_, at) => `-a${String(at).padStart(2, '0')}`);
  for (const key of before) await say(key);

  const heard: string[] = [];
  const end = new FeedStore({ realtime, auth } as Backend).hear<RoomLine>(chat, ({ text }) =>
    heard.push(text),
  );
  const hears = (...texts: string[]) => vi.waitFor(() => expect(heard).toEqual(texts), 5000);
  await hears('-a29');
  await say('-c');
  await say('-b');
  await hears('-a29', '-c', '-b');
  await platform.realtime.remove(`${chat.path}/-c`);
  await say('-d');
  await hears('-a29', '-c', '-b', '-d');
  end();
});
