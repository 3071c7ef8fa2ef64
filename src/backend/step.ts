import {
  deleteDoc,
  deleteField,
  FieldPath,
  increment,
  onSnapshot,
  setDoc,
  updateDoc,
  type DocumentData,
  type DocumentReference,
  type Query,
  type Transaction,
  type WithFieldValue,
} from 'firebase/firestore';
import type { CollectionPath } from '../catalogue';
import { askAgain } from './ask-again';
import type { Backend } from './connect';
import { fromFirstAnswer } from './first-answer';
import { wholeOf } from './halves';
import { asOneStep } from './one-step';
import { underWay } from './under-way';

/** A document as it is now. */
export interface Known<T> {
  data(): T | undefined;
}

/** The same with its fields as they are stored, which may be an older form. */
export interface Stored<T> extends Known<T> {
  readonly fields: object | undefined;
}

/** What was found, and how it differs from the last time. */
export interface KnownList<T> {
  readonly docs: readonly Known<T>[];
  docChanges(): { type: 'added' | 'modified' | 'removed'; doc: Known<T> }[];
  readonly metadata: { readonly fromCache: boolean };
}

/** What is read and written together: first all reads, then all writes. */
export interface Step {
  get<T>(reference: DocumentReference<T>): Promise<Stored<T>>;
  set<T>(reference: DocumentReference<T>, record: T): void;
  /** Single fields of a document that is there; undefined takes one away. */
  update<T>(reference: DocumentReference<T>, changes: Partial<T>): void;
  /** One more of a number in a document that is there. It isn't read: nobody is in the way of others who count. */
  raise<T>(reference: DocumentReference<T>, field: keyof T & string): void;
  delete(reference: DocumentReference<unknown>): void;
}

export type Documents = Pick<Backend, 'documents' | 'door'>;

/**
 * Does something as one step; `work` runs again when others write at the same time, or when nobody knows whether it is
 * done already.
 */
export const inOneStep = <T>(
  { documents, door }: Documents,
  work: (step: Step, maybeDone: boolean) => Promise<T>,
): Promise<T> =>
  underWay(
    door
      ? door.step(work)
      : asOneStep(documents, (transaction, maybeDone) => work(stepOf(transaction), maybeDone)),
  );

/**
 * Tells what a list holds, now and after every change. `isAnew`: it was asked for again, and its changes don't tell what
 * went meanwhile.
 */
export const watchFound = <T>(
  { door }: Documents,
  { path }: CollectionPath<T>,
  records: Query<T>,
  told: (found: KnownList<T>, isAnew: boolean) => void,
  failed: (error: Error) => void = (error) => console.error('A list can’t be watched.', error),
): (() => void) =>
  fromFirstAnswer<{ found: KnownList<T>; isAnew: boolean }>(
    (told, failed) =>
      askAgain((failed) => {
        let isHeard = false;
        let isAnew = true;
        const hear = (found: KnownList<T>) => {
          const { fromCache } = found.metadata;
          // What memory has may be a part of the list: that it is the whole is news, how far a write has come isn't.
          if (isHeard && (fromCache || !isAnew) && !found.docChanges().length) return;
          isHeard = true;
          told({ found, isAnew }, fromCache && !found.docs.length);
          isAnew &&= fromCache;
        };
        const options = { includeMetadataChanges: true };
        return door?.hasHalves(path)
          ? door.watchList(records, path, options, hear, failed)
          : onSnapshot(records, options, hear, failed);
      }, failed),
    ({ found, isAnew }) => told(found, isAnew),
    failed,
  );

/*
 * Single changes. Without a door the page shows them at once, and sends them as soon as there is a connection.
 */

export const setDocument = <T>({ door }: Documents, reference: DocumentReference<T>, record: T) =>
  underWay(
    door
      ? door.step(async (step) => step.set(reference, record))
      : setDoc(reference, record as WithFieldValue<T>),
  );

/** Single fields of a document that is there. */
export const updateDocument = <T>({ door }: Documents, reference: DocumentReference<T>, fields: Partial<T>) =>
  underWay(
    door
      ? door.step(async (step) => step.update(reference, fields))
      : updateDoc<DocumentData, DocumentData>(reference as DocumentReference, fields),
  );

export const deleteDocument = ({ door }: Documents, reference: DocumentReference<unknown>) =>
  underWay(door ? door.step(async (step) => step.delete(reference)) : deleteDoc(reference));

const stepOf = (transaction: Transaction): Step => ({
  get: async (reference) => wholeOf(reference, await transaction.get(reference.withConverter(null))),
  set: (reference, record) => void transaction.set(reference, record as WithFieldValue<typeof record>),
  raise: (reference, field) => void transaction.update(reference, field, increment(1)),
  delete: (reference) => void transaction.delete(reference),
  update(reference, changes) {
    const [first, ...more] = Object.entries(changes).map(
      ([name, value]) => [new FieldPath(name), value === undefined ? deleteField() : value] as const,
    );
    if (first) transaction.update(reference, ...first, ...more.flat());
  },
});
