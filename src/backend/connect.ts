import { initializeApp, type FirebaseApp } from 'firebase/app';
import {
  browserLocalPersistence,
  connectAuthEmulator,
  indexedDBLocalPersistence,
  initializeAuth,
  type Auth,
} from 'firebase/auth';
import { forceWebSockets, getDatabase, type Database } from 'firebase/database';
import { initializeFirestore, type Firestore } from 'firebase/firestore';
import { getStorage, type FirebaseStorage } from 'firebase/storage';
import { loadConfig, type PlatformConfig } from './config';
import { chooseDocumentPort } from './document-port';
import { Door } from './door';

/** The SDK's handles that every page and worker shares. */
export interface Backend {
  config: PlatformConfig;
  app: FirebaseApp;
  auth: Auth;
  documents: Firestore;
  /** An address that answers where the documents are. */
  documentsAt: string;
  realtime: Database;
  files: FirebaseStorage;
  /** How documents, values and files are written where pages may not do it themselves. */
  door?: Door;
}

const LISTEN = '/google.firestore.v1.Firestore/Listen/channel';

let connecting: Promise<Backend> | undefined;

/** Opens the page's one connection to the backend. */
export function connectBackend(): Promise<Backend> {
  connecting ??= loadConfig().then(connect, (fault: unknown) => {
    connecting = undefined;
    throw fault;
  });
  return connecting;
}

async function connect(config: PlatformConfig): Promise<Backend> {
  const documentPorts = config.local?.documentPorts ?? [];
  const documentPort = documentPorts.length ? await chooseDocumentPort(documentPorts) : undefined;
  const app = initializeApp(config.main);
  const { local } = config;
  const { host, hostname, origin, protocol } = self.location;
  const documents = initializeFirestore(app, {
    ...(local && {
      host: documentPort ? `${hostname}:${documentPort}` : host,
      ssl: protocol === 'https:',
    }),
    ignoreUndefinedProperties: true,
    // Some networks hold answers back until they are complete. The client finds out, and then fetches them one by
    // one; between a page and the local server's own ports there is nothing of the kind.
    experimentalAutoDetectLongPolling: !documentPorts.length,
  });
  // Without the pop-up helper, which on phones loads a script from outside before anybody is signed in.
  const auth = initializeAuth(app, { persistence: [indexedDBLocalPersistence, browserLocalPersistence] });
  // After a page that was left early the SDK would fall back to polling, which the local server doesn't speak.
  if (local) forceWebSockets();
  const realtime = getDatabase(app);
  const files = getStorage(app);
  if (local) {
    connectAuthEmulator(auth, origin, { disableWarnings: true });
    // The SDK's own switch for files, like those of documents and realtime store, speaks plain HTTP only.
    Object.assign(files, { host, _protocol: protocol.slice(0, -1) });
  }
  const documentsAt = `${protocol}//${documentPort ? `${hostname}:${documentPort}` : host}${LISTEN}`;
  const door = config.door && new Door(config.door, documents, auth);
  return { config, app, auth, documents, documentsAt, realtime, files, ...(door && { door }) };
}
