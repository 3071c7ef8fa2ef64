/** What a measuring page does: the backend's own client, as the platform's pages use it. */
import { signInWithCustomToken } from 'firebase/auth';
import { collection, doc, onSnapshot, query, setDoc, where, type QuerySnapshot } from 'firebase/firestore';
import { call } from '../../../src/backend/call';
import { connectBackend, type Backend } from '../../../src/backend/connect';

const delays: number[] = [];
const seen = new Set<string>();
let backend: Backend;
let uid = '';

const bench = {
  /** A new tab of somebody who is signed in already stays that person. */
  async signIn(): Promise<string> {
    backend = await connectBackend();
    await backend.auth.authStateReady();
    if (backend.auth.currentUser) return (uid = backend.auth.currentUser.uid);
    const guest = await call('guestSession');
    await signInWithCustomToken(backend.auth, guest.token);
    return (uid = guest.uid);
  },

  /** Watches a room's people; resolves with the time that the first answer took. */
  watch(room: string): Promise<number> {
    const start = performance.now();
    const everybody = collection(backend.documents, 'userPosition', room, 'position');
    const visible = query(everybody, where('spa', 'array-contains', 0), where('ch', '==', 0));
    return new Promise((resolve, reject) => {
      const stop = (error: Error) => reject(error);
      onSnapshot(
        visible,
        (snapshot) => {
          for (const { doc: changed } of snapshot.docChanges()) {
            if (changed.id !== uid) delays.push(Date.now() - changed.data().t);
          }
          if (!snapshot.metadata.fromCache) resolve(performance.now() - start);
        },
        stop,
      );
    });
  },

  async report(room: string, step: number): Promise<void> {
    const place = doc(backend.documents, 'userPosition', room, 'position', uid);
    const t = Date.now();
    await setDoc(place, { uid, x: step, y: 0, z: 0, s: '', sp: 0, spa: [0], t, o: 0, it: {}, a: 0, ch: 0 });
  },

  walk(room: string): void {
    let step = 0;
    setInterval(() => void bench.report(room, ++step), 100);
  },

  /** The delays since the last question, in milliseconds from writing to seeing. */
  takeDelays: () => delays.splice(0),

  /** Watches a collection; resolves with the time that the first answer took. */
  open(path: string): Promise<number> {
    const start = performance.now();
    return new Promise((resolve, reject) => {
      const heard = (snapshot: QuerySnapshot) => {
        for (const { id } of snapshot.docs) seen.add(id);
        if (!snapshot.metadata.fromCache) resolve(performance.now() - start);
      };
      onSnapshot(collection(backend.documents, path), heard, reject);
    });
  },
  note: (path: string) => setDoc(doc(backend.documents, path), { at: Date.now() }),
  sees: (count: number) => seen.size >= count,
};

declare global {
  var bench: Bench;
}
export type Bench = typeof bench;
Object.assign(globalThis, { bench });
