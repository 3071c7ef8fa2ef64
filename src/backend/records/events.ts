import { query, where } from 'firebase/firestore';
import { mergeMap, type Observable } from 'rxjs';
import type { EventDocument } from '../../model/event';
import { documents } from '../../catalogue';
import { collectionRef, documentRef } from '../references';
import { type Context } from './context';
import { liveDocument, liveList } from './live';

/** Worlds and events, and what belongs to them. */
export function eventOperations(context: Context) {
  const { backend } = context;
  const events = () => collectionRef(backend, documents.events());
  const event = (id: string | number) => documentRef(backend, documents.events().at(id));

  return {
    /** The event of that id, or every event of that code. */
    getEventById(id: string | number): Observable<EventDocument | undefined> {
      if (!Number.isNaN(Number(id))) return liveDocument(event(id));
      return liveList(query(events(), where('code', '==', id))).pipe(mergeMap((found) => found));
    },
  };
}
