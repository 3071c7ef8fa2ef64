import type { Query, QuerySnapshot } from 'firebase/firestore';
import { getDocs, onSnapshot } from 'firebase/firestore';
import { Observable } from 'rxjs';
import { asRead } from '../as-read';
import { askAgain } from '../ask-again';

const tell = (error: Error) => console.error(error);

/** The documents a query finds, now and after every change, while somebody is subscribed. */
export function liveList<T>(query: Query<T>): Observable<T[]> {
  return new Observable((seen) =>
    askAgain(
      (failed) =>
        onSnapshot(
          query,
          (found) => seen.next(found.docs.map((document) => asRead(document.data()))),
          failed,
        ),
      tell,
    ),
  );
}

/** The fields of the documents that a query finds. */
export async function read<T>(query: Query<T>): Promise<T[]> {
  const found: QuerySnapshot<T> = await getDocs(query);
  return found.docs.map((document) => document.data());
}
