import { Observable } from 'rxjs';
import type { EventDocument } from '../../model/event';
import { documents } from '../../catalogue';
import type { Stores } from '../stores';

/** The event of that id, undefined when the backend knows of none; or every event of that code. Now and after changes. */
export const watchEvent = (
  { records }: Pick<Stores, 'records'>,
  id: string | number,
): Observable<EventDocument | undefined> =>
  new Observable((seen) => {
    if (!Number.isNaN(Number(id)))
      return records.watchStored(documents.events().at(id), (event) => seen.next(event));
    const tell = (found: EventDocument[]) => found.forEach((event) => seen.next(event));
    return records.watchList(documents.events(), tell, { which: { where: [['code', '==', id]] } });
  });
