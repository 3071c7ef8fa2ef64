/*
 * Runs the container end to end against a real sign-in service and checks that one person is
 * recognised by each way in: the session cookie, a service key, the rooms link and the signalling
 * socket. A locally started platform lends its stores, while the accounts come from
 * `hostedAccounts`, so tokens go to the emulator and ended sessions to the local documents. Order
 * matters: the ID token buys the cookie, and the cookie buys the key.
 */
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { initializeApp } from 'firebase-admin/app';
import { getAuth } from 'firebase-admin/auth';
import { createUserWithEmailAndPassword } from 'firebase/auth';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { SIGNALLING_PATH } from '../../src/game/signalling';
import { newUid } from '../accounts/records';
import { closeClients, newClient } from '../accounts/testing/clients';
import { startPlatform } from '../platform';
import { ROOMS_PATH } from '../rooms/front-door';
import { connectBackend } from '../rooms/link/connect';
import { hostedAccounts } from './accounts';
import { startContainer } from './container';
import { namesOfPages } from './pages-host';

const emulator = process.env.FIREBASE_AUTH_EMULATOR_HOST;

// Without the emulator's address in the environment nobody could sign in, so the test is skipped
// instead of failing.
test.skipIf(!emulator)(
  'pages behind their own host are known in the container, and game servers',
  async () => {
    const dataDir = mkdtempSync(join(tmpdir(), 'container-'));
    // Port 0 lets the system pick a free one, which is why `origin` is built later from
    // `container.port`.
    const here = { host: '127.0.0.1', port: 0, documentPorts: 0, dataDir, demoPassword: 'segredos' };
    const empty = { accounts: [], documents: new Map(), realtime: new Map() };
    const own = await startPlatform(here, () => empty);
    const auth = getAuth(initializeApp({ projectId: process.env.GCLOUD_PROJECT ?? 'demo-accounts' }));
    const accounts = hostedAccounts(auth, own.platform.documents, undefined);
    const settings = { ...here, address: 'https://world.example.org', roomsKey: '0123456789abcdef' };
    const names = namesOfPages(settings.address, 'demo-world');
    const container = await startContainer(settings, { ...own.platform, accounts, door: () => false, names });
    const origin = `http://127.0.0.1:${container.port}`;
    const from = (site: string, more = {}) => ({ headers: { origin: site, ...more } });

    const browser = newClient(`http://${emulator}`).auth;
    const { user } = await createUserWithEmailAndPassword(browser, `${newUid()}@example.org`, 'segredos');
    const body = JSON.stringify({ idToken: await user.getIdToken() });
    // Only the origin differs between the three requests that follow, so it alone explains a 403
    // or a 200.
    const session = { method: 'POST', body };
    const refused = await fetch(`${origin}/session`, { ...session, ...from('https://evil.example') });
    expect(refused.status).toBe(403);
    const elsewhere = await fetch(`${origin}/session`, {
      ...session,
      ...from('https://demo-world.firebaseapp.com'),
    });
    expect(elsewhere.status).toBe(200);
    const opened = await fetch(`${origin}/session`, { ...session, ...from(settings.address) });
    expect(opened.headers.get('set-cookie')).toMatch(/; Secure/);
    // A request's cookie header takes just the `name=value` pair, so attributes after the first
    // semicolon are cut off.
    const cookie = opened.headers.get('set-cookie')!.split(';')[0]!;

    const askKey = (site: string) => fetch(`${origin}/functions/main/getKey`, from(site, { cookie }));
    // The cookie is valid here; a foreign origin is enough for it to count for nothing.
    expect((await askKey('https://evil.example')).status).toBe(401);
    const key = await (await askKey(settings.address)).text();
    // This must be the same `accounts` object that the container got: each call of
    // `hostedAccounts` draws its own random signing key.
    expect(accounts.api.ownerOfServiceKey(key)?.uid).toBe(user.uid);

    // With no `roomsKey` in the settings the container would draw a random one, and this link
    // couldn't know it.
    const rooms = connectBackend(origin, settings.roomsKey);
    const bearer = { authorization: `Bearer ${await user.getIdToken()}` };
    expect(await rooms.callerOf(bearer)).toMatchObject({ uid: user.uid });

    // By the game server in the container people hear each other.
    const line = new WebSocket(`${origin.replace('http', 'ws')}${ROOMS_PATH}${SIGNALLING_PATH}`);
    // Sending on a socket that is still connecting throws.
    await once(line, 'open');
    line.send(JSON.stringify({ kind: 'identify', token: await user.getIdToken() }));
    line.send(JSON.stringify({ kind: 'join', conference: 'stage' }));
    // The first message back must already answer the join, with no members since nobody else is
    // there.
    const [told] = (await once(line, 'message')) as [Buffer];
    expect(JSON.parse(String(told))).toMatchObject({ kind: 'joined', members: [] });
    line.close();

    rooms.close();
    await closeClients();
    // The container goes before the platform whose stores it uses, and the directory last.
    await container.close();
    await own.close();
    rmSync(dataDir, { recursive: true });
  },
);
