/*
 * Builds a running server on the loopback address for the door's tests, with realtime and file
 * stores kept in a temporary folder and documents taken from the small world. The door and the
 * stores share that server and the same accounts, so a uid means the same person on either way in.
 * Tests come in as pages, through the Firebase SDK pointed at the server as if it were an
 * emulator, or knock at the door with a plain POST. Whoever creates the world has to close it.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { deleteApp, initializeApp, type FirebaseApp } from 'firebase/app';
import { connectDatabaseEmulator, getDatabase } from 'firebase/database';
import { connectStorageEmulator, getStorage } from 'firebase/storage';
import type { Caller, Fields, Headed, OwnAccounts } from '../contracts';
import { createFiles } from '../files';
import { createRealtime } from '../realtime';
import { callerOf, type BesideDoor } from '../rules/cases';
import { createFileRules } from '../rules/files';
import { smallWorld, unsignedToken } from '../rules/testing';
import { openStore } from '../store';
import { dispatch, listen, stop } from '../web/server';
import { serveDoor } from '.';

const HOST = '127.0.0.1';

/** Tokens are believed without a signature. */
function verify(token = ''): Caller | undefined {
  // The claims are the second of the parts between dots. "Bearer h.p.s" splits into "Bearer h",
  // "p" and "s", so the same code reads a bare token and a whole header.
  const claims = token.split('.')[1];
  return claims
    ? callerOf((JSON.parse(Buffer.from(claims, 'base64url').toString()) as { sub: string }).sub)
    : undefined;
}
const accounts = {
  verify,
  callerOf: async ({ headers }: Headed) => verify(headers.authorization),
} as OwnAccounts;

/** The small world with a door, in stores of our own that know as little of rooms and people as the hosted ones. */
export async function worldWithDoor() {
  const dataDir = await mkdtemp(join(tmpdir(), 'door-'));
  const store = openStore(dataDir);
  const world = await smallWorld();
  // Of each room and thing they believe that it is there, open and made to be taken.
  const believed: Record<string, Fields> = {
    rooms: {},
    roomObjects: { triggers: { onGrab: [{ kind: 'equipable' }] } },
  };
  const asking = (caller: Caller) => {
    // Events and companies come from the real documents. Otherwise the collection decides:
    // "rooms/1" gives the empty fields of "rooms", which count as present, while a collection not
    // listed above gives undefined, as if nothing were there.
    const lookUp = (path: string) =>
      /^(events|companies)\//.test(path)
        ? world.asking(caller).lookUp(path)
        : believed[path.slice(0, path.indexOf('/'))];
    return { caller, lookUp, find: () => [], read: () => null };
  };
  const realtime = createRealtime(store, accounts, asking, true);
  const files = createFiles({ store, dataDir, accounts, rules: createFileRules(asking), defaults: dataDir });
  const stores = { documents: world.api, realtime: realtime.api, files: files.api };
  const server = createServer(dispatch([files.handle, serveDoor(stores, accounts)]));
  // WebSocket connections arrive as upgrade events, which don't pass through the request handlers
  // above.
  server.on('upgrade', realtime.upgrade);
  // Port 0 has the system pick a free one, so worlds can run side by side.
  const port = await listen(server, 0, HOST);

  const pages = new Map<string, FirebaseApp>();
  const open = (uid: string) => {
    // The SDK keeps one app for each name, so the uid in it keeps the sign-ins of different people
    // apart.
    const app = initializeApp({ databaseURL: 'http://localhost?ns=p', storageBucket: 'b' }, `page of ${uid}`);
    // An empty uid gets no token and stands for a page where nobody is signed in.
    const signedIn = uid ? { mockUserToken: unsignedToken(uid) } : {};
    connectDatabaseEmulator(getDatabase(app), HOST, port, signedIn);
    connectStorageEmulator(getStorage(app), HOST, port, signedIn);
    pages.set(uid, app);
    return app;
  };
  const pageOf: BesideDoor['pageOf'] = async (uid) => {
    // An app is reused because its emulators have to be connected before its stores are first
    // used.
    const app = pages.get(uid) ?? open(uid);
    return { realtime: getDatabase(app), files: getStorage(app) };
  };
  return {
    ...stores,
    pageOf,
    /** The status with which the door answers. */
    async knock(uid: string, wish: unknown): Promise<number> {
      const headers = { Authorization: `Bearer ${unsignedToken(uid)}` };
      const body = JSON.stringify(wish);
      return (await fetch(`http://${HOST}:${port}/door`, { method: 'POST', headers, body })).status;
    },
    async close() {
      // Pages go first, while their server still runs, then the server, then the stores beneath
      // it. The folder goes last, when nothing has files open in it.
      await Promise.all([...pages.values()].map(deleteApp));
      await realtime.close();
      await stop(server);
      await Promise.all([world.close(), store.close()]);
      await rm(dataDir, { recursive: true });
    },
  };
}
