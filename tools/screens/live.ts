/*
 * Starts a platform on a free local port, with the given documents and an empty realtime store,
 * and signs new guests in to it through SDK clients. The platform has to be up first, because its
 * port goes into each client. Closing goes clients, platform, data directory.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { signInWithCustomToken } from 'firebase/auth';
import { connectDatabaseEmulator, getDatabase } from 'firebase/database';
import { closeClients, newClient } from '../../server/accounts/testing/clients';
import type { Fields } from '../../server/contracts';
import { startPlatform } from '../../server/platform';

/** The platform itself, and guests of it whose pages have a line to the realtime store. */
export async function openLive(documents: Iterable<[string, Fields]>) {
  const dataDir = mkdtempSync(join(tmpdir(), 'live-'));
  const settings = { host: '127.0.0.1', port: 0, documentPorts: 0, dataDir, demoPassword: 'segredos' };
  const seed = { accounts: [], documents: new Map(documents), realtime: new Map() };
  const { port, platform, close } = await startPlatform(settings, () => seed);
  return {
    platform,
    async enter() {
      // The SDK takes the namespace from this address; the emulator call replaces host and port,
      // and must come before the database is first used.
      const { app, auth } = newClient(`http://127.0.0.1:${port}`, { databaseURL: 'http://localhost?ns=p' });
      const realtime = getDatabase(app);
      connectDatabaseEmulator(realtime, '127.0.0.1', port);
      const { uid, token } = await platform.accounts.newGuest();
      await signInWithCustomToken(auth, token);
      return { uid, realtime, auth };
    },
    async close() {
      await closeClients();
      await close();
      rmSync(dataDir, { recursive: true });
    },
  };
}
