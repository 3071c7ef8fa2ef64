import { query, where } from 'firebase/firestore';
import { mergeMap, Observable } from 'rxjs';
import type { EventDocument } from '../../model/event';
import { documents } from '../../catalogue';
import { collectionRef } from '../references';
import { type Context } from './context';
import { liveList } from './live';

/** Worlds and events, and what belongs to them. */
export function eventOperations(context: Context) {
  const { backend, records } = context;
  const events = () => collectionRef(backend, documents.events());

  return {
    /** The event of that id, undefined when the backend knows of none; or every event of that code. */
    getEventById(id: string | number): Observable<EventDocument | undefined> {
      if (!Number.isNaN(Number(id)))
        return new Observable((seen) =>
          records.watchStored(documents.events().at(id), (event) => seen.next(event)),
        );
      return liveList(query(events(), where('code', '==', id))).pipe(mergeMap((found) => found));
    },
  };
}
