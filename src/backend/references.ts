import { limitToLast, query, ref, type DatabaseReference, type Query } from 'firebase/database';
import {
  collection,
  doc,
  type CollectionReference,
  type DocumentReference,
  type FirestoreDataConverter,
} from 'firebase/firestore';
import { Origin, withOrigin } from '../model/origin';
import { ofToday, type CollectionPath, type DocumentPath, type RealtimePath } from '../catalogue';
import type { Backend } from './connect';

/**
 * Every record is read in the form of today, and knows what it was then, whichever way it was read: saving it needs that.
 */
const remembering: FirestoreDataConverter<object> = {
  toFirestore: (record) => record,
  fromFirestore: (document) => {
    const { path } = document.ref;
    const read = () => ofToday(path, document.data());
    return withOrigin(read(), new Origin(path, read));
  },
};

/** The SDK's handles on the places that the catalogue names, typed by it. */
export function documentRef<T>(backend: Pick<Backend, 'documents'>, { path }: DocumentPath<T>) {
  return doc(backend.documents, path).withConverter(remembering) as DocumentReference<T>;
}

export function collectionRef<T>(backend: Pick<Backend, 'documents'>, { path }: CollectionPath<T>) {
  return collection(backend.documents, path).withConverter(remembering) as CollectionReference<T>;
}

export function realtimeRef<T>(
  backend: Pick<Backend, 'realtime'>,
  { path }: RealtimePath<T>,
): DatabaseReference {
  return ref(backend.realtime, path);
}

/** The newest entry of a list: now, and each one that is added. */
export function newest<T>(backend: Pick<Backend, 'realtime'>, path: RealtimePath<T>): Query {
  return query(realtimeRef(backend, path), limitToLast(1));
}
