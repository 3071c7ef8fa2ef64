/*
 * Gives tests a document store on the Firestore emulator, behind the same wrappers that the hosted
 * server uses. Opening it loads the access rules, starts a mirror of some collections and returns
 * a handler that passes pages' requests on to the emulator. `FIRESTORE_EMULATOR_HOST` has to be
 * set before that.
 */
import { initializeApp } from 'firebase-admin/app';
import { initializeFirestore, type Firestore } from 'firebase-admin/firestore';
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { request as ask, type IncomingMessage, type ServerResponse } from 'node:http';
import type { Fields, RequestHandler } from '../../contracts';
import type { createDocuments } from '../../documents';
import type { ServerSettings } from '../../settings';
import { divided } from '../divided';
import { hostedDocuments } from '../documents';
import { inTodaysForm } from '../today';
import { fromHosted } from '../values';

/** A store of its own on the emulator. */
export function emulatedStore(project = `demo-${randomUUID()}`): Firestore {
  // Without credentials the library would ask the computer's surroundings for some.
  process.env.METADATA_SERVER_DETECTION = 'none';
  // The project's ID is also the app's name, so stores of several projects can be open in one
  // process.
  return initializeFirestore(initializeApp({ projectId: project }, project));
}

/** A platform whose documents are on the emulator, and all else is our own. */
export function onEmulator(project = `demo-${randomUUID()}`): {
  openDocuments: typeof createDocuments;
  settings: Pick<ServerSettings, 'hosted'>;
} {
  return {
    settings: { hosted: { project, door: '/door' } },
    openDocuments() {
      const store = emulatedStore(project);
      const stored = divided(hostedDocuments(store));
      // Nobody waits for the rules here: the handler holds requests back until they are loaded.
      const forward = forwardOnce(setRules(project));
      const seen = mirrorOf(store);
      return {
        api: inTodaysForm(stored),
        stored,
        handle: (request, response, url) =>
          forward(request as IncomingMessage, response as unknown as ServerResponse, url),
        asking: (caller) => ({
          caller,
          // The answer has to be there at once, so it comes from the mirror. Paths outside the
          // mirrored collections give undefined.
          lookUp: (path) => seen.documents.get(path),
          find: () => [],
          read: () => null,
        }),
        close: seen.end,
      };
    },
  };
}

const host = () => process.env.FIRESTORE_EMULATOR_HOST!;
const rulesFile = 'hosted/firestore.rules';

export async function setRules(project: string, content = readFileSync(rulesFile, 'utf8')): Promise<void> {
  const files = [{ name: 'firestore.rules', content }];
  const answer = await fetch(`http://${host()}/emulator/v1/projects/${project}:securityRules`, {
    method: 'PUT',
    body: JSON.stringify({ rules: { files } }),
  });
  // `fetch` doesn't fail on an error status, so refused rules have to be noticed here.
  if (!answer.ok) throw new Error(`The access rules are refused: ${await answer.text()}`);
}

/** Pages reach the emulator through the platform's own ports: a browser opens six connections to each. */
function forwardOnce(ready: Promise<void>): RequestHandler {
  return (request, response, url) => {
    // False leaves the request to other handlers; only the two path beginnings that the Firestore
    // SDK asks for are taken.
    if (!/^\/(google\.firestore\.v1\.Firestore|v1\/projects)\//.test(url.pathname)) return false;
    const [hostname, port] = host().split(':');
    const { method, headers, url: path } = request;
    // The body stays unread until it is piped, so nothing of it is lost while the rules load.
    ready
      .then(() => {
        const asked = ask({ hostname, port, method, headers, path }, (answer) => {
          response.writeHead(answer.statusCode!, answer.headers);
          answer.pipe(response);
        });
        asked.on('error', () => response.destroy());
        // A page that leaves ends its request to the emulator too; otherwise a listening one would
        // stay open.
        response.on('close', () => asked.destroy());
        request.pipe(asked);
      })
      .catch((error) => response.destroy(error as Error));
    // Says that the request is taken, long before its answer arrives.
    return true;
  };
}

/** As much as the rules of the hosted file storage look up. Ours do it at once. */
const lookedUp = ['events', 'companies'];

function mirrorOf(store: Firestore): { documents: ReadonlyMap<string, Fields>; end(): void } {
  const documents = new Map<string, Fields>();
  const endings = lookedUp.map((name) =>
    store.collection(name).onSnapshot((found) => {
      // The first snapshot reports all documents as added, later ones only what changed, so the
      // same loop fills the map and keeps it current. Keys are whole paths such as `events/7`.
      for (const { type, doc } of found.docChanges())
        if (type === 'removed') documents.delete(doc.ref.path);
        else documents.set(doc.ref.path, fromHosted(doc.data()));
    }),
  );
  return { documents, end: () => endings.forEach((end) => end()) };
}
