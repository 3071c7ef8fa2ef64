/** What a measuring page does: the backend's own client, as the platform's pages use it. */
import { signInWithCustomToken } from 'firebase/auth';
import { collection, doc, onSnapshot, query, setDoc, where } from 'firebase/firestore';
import { connectBackend, type Backend } from '../../../src/backend/connect';

const delays: number[] = [];
const seen = new Set<string>();
let backend: Backend;
let uid = '';

const bench = {
  async signIn(): Promise<string> {
    backend = await connectBackend();
    const answer = await fetch(`${backend.config.functions.main}/guestSession`, { method: 'POST' });
    const guest = (await answer.json()) as { uid: string; token: string };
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
            seen.add(changed.id);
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
  sees: (count: number) => seen.size >= count,

  async open(path: string): Promise<number> {
    const start = performance.now();
    return new Promise((resolve, reject) => {
      const heard = () => resolve(performance.now() - start);
      onSnapshot(collection(backend.documents, path), heard, reject);
    });
  },
};

declare global {
  var bench: Bench;
}
export type Bench = typeof bench;
Object.assign(globalThis, { bench });
