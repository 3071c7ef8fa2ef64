import { signInWithEmailAndPassword } from 'firebase/auth';
import { getDoc } from 'firebase/firestore';
import { documents } from '../../src/backend/catalogue';
import { connectBackend } from '../../src/backend/connect';
import { recordOperations, type RecordOperations, type SharedState } from '../../src/backend/records';
import { documentRef } from '../../src/backend/references';
import { ItemStore } from '../../src/backend/stores/item-store';
import { RoomStore } from '../../src/backend/stores/room-store';

/** What a page of the platform holds after somebody has signed in. */
export interface Desk {
  items: ItemStore;
  rooms: RoomStore;
  documents: typeof documents;
  state: SharedState;
  service: RecordOperations;
}

async function signIn(email: string, password: string, event: string, room: string): Promise<void> {
  const backend = await connectBackend();
  const { user } = await signInWithEmailAndPassword(backend.auth, email, password);
  const read = async <T>(path: { path: string; holds?: T }) =>
    (await getDoc(documentRef(backend, path))).data()!;
  const [items, rooms] = [new ItemStore(backend), new RoomStore(backend)];
  const state: SharedState = {
    instagramUser: await read(documents.users().at(user.uid)),
    event: await read(documents.events().at(event)),
    events: null,
    company: null,
    room: await rooms.load(room),
    token: null,
    android: false,
  };
  const requests = { get: failing, post: failing };
  const service = recordOperations({ backend, state, requests, items, rooms, tell: () => undefined });
  Object.assign(globalThis, { desk: { items, rooms, documents, state, service } satisfies Desk });
}

function failing(): never {
  throw new Error('This page sends no requests.');
}

Object.assign(globalThis, { signIn });
