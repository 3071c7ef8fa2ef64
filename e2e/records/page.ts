/*
 * Gives a bare browser page the platform's stores and services without its screens. It puts signIn
 * on the global object; a call connects the backend, signs the user in, reads the user, event and
 * room, and at the end sets the global `desk` that tests work through. Until that call has
 * finished there is no `desk`.
 */
import { signInWithEmailAndPassword } from 'firebase/auth';
import { doc, getDoc } from 'firebase/firestore';
import { documents, realtimePaths, type DocumentPath } from '../../src/catalogue';
import { connectBackend } from '../../src/backend/connect';
import { addressOf, removeFile, uploadFile } from '../../src/backend/files';
import { recordOperations, type RecordOperations, type SharedState } from '../../src/backend/records';
import { watchLine } from '../../src/backend/silent-line';
import { openStores, type Stores } from '../../src/backend/stores';
import { untilReached } from '../../src/backend/until-reached';
import type { ItemDocument } from '../../src/model/item';

/** What a page of the platform holds after somebody has signed in. */
export interface Desk extends Stores {
  documents: typeof documents;
  realtimePaths: typeof realtimePaths;
  state: SharedState;
  service: RecordOperations;
  /** What lies in the store, however old its form is. */
  stored(place: DocumentPath<unknown>): Promise<object | undefined>;
  /** Gives its address. */
  storeFile(folder: string, name: string, text: string): Promise<string>;
  removeFile(path: string): Promise<void>;
  /** What a test keeps in the page. */
  held?: ItemDocument;
}

async function signIn(email: string, password: string, event: string, room: string): Promise<void> {
  const backend = await connectBackend();
  // Not awaited: the line is watched beside everything that follows.
  void watchLine(backend);
  const { user } = await signInWithEmailAndPassword(backend.auth, email, password);
  const stores = openStores(backend);
  const { records, rooms } = stores;
  // The `!` after these reads persuades the type checker only: a user or event that isn't stored
  // would raise no error here.
  const read = <T>(place: DocumentPath<T>) => untilReached(() => records.read(place));
  const state: SharedState = {
    instagramUser: (await read(documents.users().at(user.uid)))!,
    event: (await read(documents.events().at(event)))!,
    events: null,
    company: null,
    room: await untilReached(() => rooms.load(room)),
    token: null,
    android: false,
  };
  const requests = { get: failing, post: failing };
  const service = recordOperations({ backend, state, requests, ...stores, tell: () => undefined });
  // Goes to Firestore directly, past the stores, so old forms arrive unconverted. A document that
  // doesn't exist gives undefined.
  const stored = async ({ path }: DocumentPath<unknown>) =>
    (await getDoc(doc(backend.documents, path))).data();
  const desk: Desk = {
    ...{ ...stores, documents, realtimePaths, state, service, stored },
    storeFile: async (folder, name, text) =>
      addressOf(await uploadFile(backend, { file: new Blob([text]), name, folder })),
    removeFile: (path) => removeFile(backend, path),
  };
  // Comes last, so that nobody finds a desk whose state is still being read.
  Object.assign(globalThis, { desk });
}

/**
 * Takes the place of both kinds of request, so a service operation that needs one fails at once
 * with a clear message.
 */
function failing(): never {
  throw new Error('This page sends no requests.');
}

// The script is bundled as a function that calls itself, which keeps its names private. Tests
// reach signIn through the global object.
Object.assign(globalThis, { signIn });
