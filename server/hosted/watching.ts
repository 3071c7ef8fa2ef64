import type { Documents, Fields, Question } from '../contracts';

export type Watched = Question & { collection: string };
export type Found = ReadonlyMap<string, Fields>;
export type Changed = ReadonlyMap<string, Fields | undefined>;
export type HearDocument = (fields: Fields | undefined) => void;
export type HearQuery = (found: Found, changed: Changed) => void;

/** `Documents.watch` out of its two halves. */
export function watching(
  document: (path: string, listener: HearDocument) => () => void,
  query: (place: Watched, listener: HearQuery) => () => void,
): Documents['watch'] {
  function watch(path: string, listener: HearDocument): () => void;
  function watch(place: Watched, listener: HearQuery): () => void;
  function watch(place: string | Watched, listener: HearDocument | HearQuery): () => void {
    return typeof place === 'string'
      ? document(place, listener as HearDocument)
      : query(place, listener as HearQuery);
  }
  return watch;
}

/** Brings changes into what was found before. */
export function bringIn(found: Map<string, Fields>, changed: Changed): void {
  for (const [id, fields] of changed)
    if (fields) found.set(id, fields);
    else found.delete(id);
}
