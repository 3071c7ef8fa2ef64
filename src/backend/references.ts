import { limitToLast, query, ref, type DatabaseReference, type Query } from 'firebase/database';
import { collection, doc, type CollectionReference, type DocumentReference } from 'firebase/firestore';
import type { CollectionPath, DocumentPath, RealtimePath } from './catalogue';
import type { Backend } from './connect';

/** The SDK's handles on the places that the catalogue names, typed by it. */
export function documentRef<T>(backend: Pick<Backend, 'documents'>, { path }: DocumentPath<T>) {
  return doc(backend.documents, path) as DocumentReference<T>;
}

export function collectionRef<T>(backend: Pick<Backend, 'documents'>, { path }: CollectionPath<T>) {
  return collection(backend.documents, path) as CollectionReference<T>;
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
