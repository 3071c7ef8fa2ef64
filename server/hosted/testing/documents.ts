import { initializeApp } from 'firebase-admin/app';
import { initializeFirestore, type Firestore } from 'firebase-admin/firestore';
import { randomUUID } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { request as ask, type IncomingMessage, type ServerResponse } from 'node:http';
import type { Fields, RequestHandler } from '../../contracts';
import type { createDocuments } from '../../documents';
import { serveDoor } from '../../door';
import type { ServerSettings } from '../../settings';
import { divided } from '../divided';
import { hostedDocuments } from '../documents';
import { inTodaysForm } from '../today';
import { fromHosted } from '../values';

/** A store of its own on the emulator. */
export function emulatedStore(project = `demo-${randomUUID()}`): Firestore {
  // Without credentials the library would ask the computer's surroundings for some.
  process.env.METADATA_SERVER_DETECTION = 'none';
  return initializeFirestore(initializeApp({ projectId: project }, project));
}

/** A platform whose documents are on the emulator, and all else is our own. */
export function onEmulator(): {
  openDocuments: typeof createDocuments;
  settings: Pick<ServerSettings, 'hosted'>;
} {
  const project = `demo-${randomUUID()}`;
  return {
    settings: { hosted: { project, door: '/door' } },
    openDocuments({ accounts }) {
      const store = emulatedStore(project);
      const stored = divided(hostedDocuments(store));
      const door = serveDoor(stored, accounts);
      const forward = forwardOnce(setRules(project));
      const seen = mirrorOf(store);
      return {
        api: inTodaysForm(stored),
        handle: (request, response, url) =>
          [door, forward].some((handler) =>
            handler(request as IncomingMessage, response as unknown as ServerResponse, url),
          ),
        asking: (caller) => ({ caller, lookUp: (path) => seen.documents.get(path), find: () => [] }),
        close: seen.end,
      };
    },
  };
}

const host = () => process.env.FIRESTORE_EMULATOR_HOST!;
const rulesFile = 'hosted/firestore.rules';

async function setRules(project: string): Promise<void> {
  if (!existsSync(rulesFile)) return;
  const files = [{ name: 'firestore.rules', content: readFileSync(rulesFile, 'utf8') }];
  const answer = await fetch(`http://${host()}/emulator/v1/projects/${project}:securityRules`, {
    method: 'PUT',
    body: JSON.stringify({ rules: { files } }),
  });
  if (!answer.ok) throw new Error(`The access rules are refused: ${await answer.text()}`);
}

/** Pages reach the emulator through the platform's own ports: a browser opens six connections to each. */
function forwardOnce(ready: Promise<void>): RequestHandler {
  return (request, response, url) => {
    if (!/^\/(google\.firestore\.v1\.Firestore|v1\/projects)\//.test(url.pathname)) return false;
    const [hostname, port] = host().split(':');
    const { method, headers, url: path } = request;
    ready
      .then(() => {
        const asked = ask({ hostname, port, method, headers, path }, (answer) => {
          response.writeHead(answer.statusCode!, answer.headers);
          answer.pipe(response);
        });
        asked.on('error', () => response.destroy());
        response.on('close', () => asked.destroy());
        request.pipe(asked);
      })
      .catch((error) => response.destroy(error as Error));
    return true;
  };
}

/** What the access rules of the other stores look up here. They do it at once. */
const lookedUp = ['users', 'events', 'companies', 'rooms'];
const lookedUpBelow = ['itens', 'locations'];

function mirrorOf(store: Firestore): { documents: ReadonlyMap<string, Fields>; end(): void } {
  const documents = new Map<string, Fields>();
  const places = [
    ...lookedUp.map((name) => store.collection(name)),
    ...lookedUpBelow.map((name) => store.collectionGroup(name)),
  ];
  const endings = places.map((place) =>
    place.onSnapshot((found) => {
      for (const { type, doc } of found.docChanges())
        if (type === 'removed') documents.delete(doc.ref.path);
        else documents.set(doc.ref.path, fromHosted(doc.data()));
    }),
  );
  return { documents, end: () => endings.forEach((end) => end()) };
}
