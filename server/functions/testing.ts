/*
 * Starts a whole platform on this machine for one test file, fills it with the given people and
 * records, and signs the people in through its own HTTP route. Tests then act through `ask`, as a
 * client would, and look at the results in the stores directly. Each town has its own folder and
 * port, so several can run side by side; whoever opens one has to close it.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Documents, Fields, Realtime } from '../contracts';
import { chosenDocuments } from '../hosted/testing/chosen';
import { startPlatform } from '../platform';

const PASSWORD = 'segredos';

export interface Reply {
  status: number;
  /** Read as JSON where it is that. */
  body: unknown;
}

/** A running platform with a few people and records, for tests of what functions do. */
export interface Town {
  documents: Documents;
  realtime: Realtime;
  origin: string;
  /** With which somebody's requests are signed. */
  tokenOf(uid: string): string | undefined;
  /** Without a body it is a GET. */
  ask(path: string, options?: { as?: string; body?: object }): Promise<Reply>;
  /** Somebody opens a page in a room. */
  enter(uid: string, room: string): Promise<void>;
  close(): Promise<void>;
}

export async function openTown(
  people: readonly string[],
  documents = new Map<string, Fields>(),
): Promise<Town> {
  const dataDir = mkdtempSync(join(tmpdir(), 'town-'));
  const { openDocuments, settings: more } = chosenDocuments();
  // Port 0 lets the system choose a free port, which is why addresses are built from
  // `running.port`.
  const settings = {
    ...more,
    host: '127.0.0.1',
    port: 0,
    documentPorts: 0,
    dataDir,
    demoPassword: PASSWORD,
  };
  const accounts = people.map((uid) => ({ uid, name: uid, email: `${uid}@x.org` }));
  const running = await startPlatform(
    settings,
    () => ({ accounts, documents, realtime: new Map() }),
    undefined,
    openDocuments,
  );
  const sessions = new Map<string, string>();
  // `as` must be one of `people`, for nobody else has a token in `sessions`. The map is still
  // empty when the sign-in below uses this function, so those requests go unsigned.
  const ask: Town['ask'] = async (path, { as, body } = {}) => {
    const answer = await fetch(`http://127.0.0.1:${running.port}${path}`, {
      method: body ? 'POST' : 'GET',
      headers: {
        ...(as && { Authorization: `Bearer ${sessions.get(as)}` }),
        ...(body && { 'Content-Type': 'application/json' }),
      },
      ...(body && { body: JSON.stringify(body) }),
    });
    const text = await answer.text();
    const isJson = answer.headers.get('content-type')?.includes('json');
    // An empty body stays an empty string even when it is declared as JSON, because parsing it
    // would throw.
    return { status: answer.status, body: isJson && text ? JSON.parse(text) : text };
  };
  for (const uid of people) {
    const path = '/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword';
    const { body } = await ask(path, { body: { email: `${uid}@x.org`, password: PASSWORD } });
    sessions.set(uid, (body as { idToken: string }).idToken);
  }
  return {
    documents: running.platform.documents,
    realtime: running.platform.realtime,
    origin: `http://127.0.0.1:${running.port}`,
    tokenOf: (uid) => sessions.get(uid),
    ask,
    // Written straight into the realtime store, so a test can place somebody in several rooms
    // without a page.
    enter: (uid, room) => running.platform.realtime.set(`attendance/${room}/${uid}/page`, true),
    async close() {
      await running.close();
      // Only after the platform has stopped, since the folder is its data directory.
      rmSync(dataDir, { recursive: true });
    },
  };
}
