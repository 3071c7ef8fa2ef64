/*
 * Joins documents whose fields are kept in two places: the one asked for, and a second one at the
 * path that the catalogue gives. Both are read without the converter, merged, and only then
 * converted, so the converter sees all the fields at once. The first half decides whether the
 * document exists and whether reading fails; a second half that is refused counts as absent. The
 * watchers tell nothing until both halves have been heard or the second was refused.
 */
import {
  collection,
  doc,
  getDoc,
  onSnapshot,
  type DocumentChange,
  type DocumentReference,
  type DocumentSnapshot,
  type Query,
  type QueryDocumentSnapshot,
  type QuerySnapshot,
  type SnapshotListenOptions,
} from 'firebase/firestore';
import { besides, restOf } from '../catalogue';
import type { KnownList, Stored } from './step';

/**
 * Both halves are asked for at once. When the path has no second half, `rest` is undefined and
 * passes through `Promise.all` as it is. An error of the first half rejects the whole.
 */
export async function readWhole<T>(reference: DocumentReference<T>, read = getDoc): Promise<Stored<T>> {
  const rest = restFor(reference);
  const [shown, hidden] = await Promise.all([
    read(reference.withConverter(null)),
    // Most people may not read it.
    rest && read(rest).catch(() => undefined),
  ]);
  return wholeOf(reference, shown, hidden);
}

/** Like the SDK's `onSnapshot`, with both halves. */
export function watchWhole<T>(
  reference: DocumentReference<T>,
  options: SnapshotListenOptions,
  told: (document: Stored<T>, half: DocumentSnapshot) => void,
  failed: (error: Error) => void,
): () => void {
  const rest = restFor(reference);
  let shown: DocumentSnapshot | undefined;
  let hidden: DocumentSnapshot | undefined;
  // Without a second half there is nothing to wait for. Otherwise this turns true with its first
  // answer, even a refusal, so nobody is told a document that still lacks fields.
  let isComplete = !rest;
  const tell = () => {
    if (shown && isComplete) told(wholeOf(reference, shown, hidden), shown);
  };
  const hear = (document?: DocumentSnapshot) => {
    [hidden, isComplete] = [document, true];
    tell();
  };
  const ends = [
    onSnapshot(
      reference.withConverter(null),
      options,
      (document) => {
        shown = document;
        tell();
      },
      failed,
    ),
    ...(rest
      ? // Most people may not read it.
        [onSnapshot(rest, hear, () => hear())]
      : []),
  ];
  return () => ends.forEach((end) => end());
}

/** Like the SDK's `onSnapshot` of a list, with both halves of its documents. `place` is the list's collection. */
export function watchWholeList<T>(
  records: Query<T>,
  place: string,
  options: SnapshotListenOptions,
  told: (found: KnownList<T>) => void,
  failed: (error: Error) => void,
): () => void {
  let shown: QuerySnapshot | undefined;
  let rests: ReadonlyMap<string, DocumentSnapshot> | undefined;
  // The list is read raw, so the query's converter is put back on each reference here for
  // `wholeOf` to use.
  const whole = (document: DocumentSnapshot): Stored<T> =>
    wholeOf(
      document.ref.withConverter(records.converter!) as DocumentReference<T>,
      document,
      rests?.get(document.id),
    );
  const tell = (
    { docs, metadata }: QuerySnapshot,
    changes: readonly Pick<DocumentChange, 'type' | 'doc'>[],
  ) =>
    told({
      metadata,
      docs: docs.map(whole),
      docChanges: () => changes.map(({ type, doc }) => ({ type, doc: whole(doc) })),
    });
  // The first call tells all shown documents as added, since earlier answers of the list were held
  // back. Later ones tell only those both changed and shown: with a and b shown, a change to b and
  // z gives one modified, b.
  const hear = (found: ReadonlyMap<string, DocumentSnapshot>, changed: ReadonlySet<string>) => {
    const isFirst = !rests;
    rests = found;
    if (!shown) return;
    const type = isFirst ? 'added' : 'modified';
    const concerned = shown.docs.filter(({ id }) => isFirst || changed.has(id));
    if (isFirst || concerned.length)
      tell(
        shown,
        concerned.map((doc) => ({ type, doc })),
      );
  };
  const ends = [
    onSnapshot(
      records.withConverter(null),
      options,
      (found) => {
        shown = found;
        if (rests) tell(found, found.docChanges());
      },
      failed,
    ),
    onSnapshot(
      collection(records.firestore, besides(place)),
      (found) =>
        hear(
          new Map(found.docs.map((document) => [document.id, document])),
          new Set(found.docChanges().map(({ doc }) => doc.id)),
        ),
      // Most people may not read them.
      () => hear(new Map(), new Set()),
    ),
  ];
  return () => ends.forEach((end) => end());
}

/** The list as it is now. */
export const readWholeList = <T>(records: Query<T>, place: string): Promise<KnownList<T>> =>
  new Promise((resolve, reject) => {
    // Metadata changes must be included: if the server merely confirms what memory held, nothing
    // else changes, and the promise would stay open.
    const stop = watchWholeList(
      records,
      place,
      { includeMetadataChanges: true },
      (found) => {
        if (found.metadata.fromCache) return;
        // Not before there is a way to stop.
        setTimeout(() => stop());
        resolve(found);
      },
      reject,
    );
  });

function restFor({ firestore, path }: DocumentReference<unknown>): DocumentReference | undefined {
  const rest = restOf(path);
  return rest === undefined ? undefined : doc(firestore, rest);
}

/**
 * Where both halves have a field, the hidden one wins: `{a: 1, b: 2}` with `{b: 3}` gives `{a: 1,
 * b: 3}`. Without a shown half the result is undefined, whatever the hidden one holds.
 */
export function wholeOf<T>(
  reference: DocumentReference<T>,
  shown: DocumentSnapshot,
  hidden?: DocumentSnapshot,
): Stored<T> {
  // Anew each time: whoever gets it may change it.
  const fields = () => ({ ...shown.data(), ...hidden?.data() });
  // All that the converter reads.
  const document = { ref: reference, data: fields } as unknown as QueryDocumentSnapshot;
  const { converter } = reference;
  return {
    fields: shown.exists() ? fields() : undefined,
    data: () => (shown.exists() ? ((converter?.fromFirestore(document) ?? fields()) as T) : undefined),
  };
}
