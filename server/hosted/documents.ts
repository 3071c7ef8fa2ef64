/*
 * Puts the `Documents` contract on top of Firestore. Values pass through `toHosted` on the way in
 * and `fromHosted` on the way out, and paths are checked before the library sees them. Single
 * reads and writes go directly to the store, while steps run as transactions through one shared
 * `Turns`, to which each read and write is announced. Refusals that the library numbers are turned
 * into named faults for updates, steps and ill-formed queries.
 */
import {
  FieldPath,
  type DocumentReference,
  type DocumentSnapshot,
  type Firestore,
  type Query,
  type QuerySnapshot,
  type Transaction,
} from 'firebase-admin/firestore';
import { formsOfId } from '../../src/model/past';
import type { Documents, Fields, Question, Step } from '../contracts';
import { codeNumbered, DocumentFault } from '../documents/errors';
import { checkPath } from '../documents/paths';
import { Turns, type Attempt } from './turns';
import { fromHosted, toHosted, valueTo } from './values';
import { bringIn, watching, type HearDocument, type HearQuery } from './watching';

/** The hosted document store, with its documents as they are stored. */
export function hostedDocuments(store: Firestore): Documents {
  // One for the whole store: steps can take turns only if they all announce themselves to the same
  // object.
  const turns = new Turns(store);
  const at = (path: string) => store.doc(checkPath(path));
  const ask = (collection: string, question: Question) => queryIn(store, collection, question);
  const stepOf = (transaction: Transaction, attempt: Attempt): Step => {
    const query: Step['query'] = async (collection, question) => {
      // A read first waits for its turn, and only then asks the transaction. A query announces its
      // whole collection, `get` just one path.
      await attempt.reading(collection);
      return byId(await transaction.get(ask(collection, question)));
    };
    // Writes announce themselves without waiting, since the transaction only collects them until
    // it commits.
    const writing = (path: string) => {
      attempt.writing(path);
      return at(path);
    };
    return {
      query,
      find: (collection, field, value) => query(collection, { where: [[field, '==', value]] }),
      // Firestore refuses a read that follows a write in the same transaction, so the work has to
      // read first.
      get: async (path) => {
        await attempt.reading(path);
        return recordIn(await transaction.get(at(path)));
      },
      set: (path, fields) => void transaction.set(writing(path), toHosted(fields)),
      update: (path, fields) => void transaction.update(writing(path), ...changesOf(fields)),
      remove: (path) => void transaction.delete(writing(path)),
    };
  };
  // Left without `rethrow`, which the public `step` below adds.
  const step: Documents['step'] = (work) =>
    turns.run((transaction, attempt) => work(stepOf(transaction, attempt)));

  return {
    get: async (path) => recordIn(await at(path).get()),
    list: async (collection) => byId(await ask(collection, {}).get()),
    set: async (path, fields) => void (await at(path).set(toHosted(fields))),
    update: async (path, fields) =>
      void (await at(path)
        .update(...changesOf(fields))
        .catch(rethrow)),
    remove: async (path) => void (await at(path).delete()),
    transact: (path, change) =>
      step(async ({ get, set, remove }) => {
        // `change` sees undefined for a missing document, and a result of nothing removes it.
        const after = change(await get(path));
        if (after) set(path, after);
        else remove(path);
      }),
    step: (work) => step(work).catch(rethrow),
    query: async (collection, question) => byId(await ask(collection, question).get().catch(refuse)),
    watch: watching(
      (path, listener) => watchDocument(at(path), listener),
      (place, listener) => watchQuery(ask(place.collection, place), listener),
    ),
  };
}

function queryIn(store: Firestore, collection: string, { where = [], orderBy = [], limit }: Question): Query {
  // The check is meant for documents, so the collection is tried with a made-up id; nothing is
  // read there.
  checkPath(`${collection}/id`);
  let query: Query = store.collection(collection);
  for (const [field, comparison, value] of where) {
    // Older records keep some ids as numbers.
    const forms = comparison === '==' && field !== '__name__' && formsOfId(value);
    // Where an id has several forms, `==` becomes `in` over all of them, so records of either kind
    // are found. Names of documents are exempt, being always text.
    query = query.where(fieldAt(field), forms ? 'in' : comparison, valueTo(forms || value));
  }
  for (const [field, direction] of orderBy) query = query.orderBy(fieldAt(field), direction);
  // Compared with undefined, so a limit of 0 is passed on and not taken for none.
  return limit === undefined ? query : query.limit(limit);
}

/**
 * Dots part the levels: `a.b` becomes the field `b` within `a`. `__name__` stands for the
 * document's own id, which is no stored field.
 */
const fieldAt = (path: string) =>
  path === '__name__' ? FieldPath.documentId() : new FieldPath(...path.split('.'));

/** Each field with its new value, as the library takes them: names may have any signs. */
function changesOf(fields: Fields): [FieldPath, unknown, ...unknown[]] {
  // {'a.b': 1, c: 2} becomes a flat list: path a/b, 1, path c, 2. The cast promises at least one
  // pair, so `fields` must not be empty.
  const changes = Object.entries(toHosted(fields)).flatMap(([path, value]) => [fieldAt(path), value]);
  return changes as [FieldPath, unknown, ...unknown[]];
}

const recordIn = (document: DocumentSnapshot): Fields | undefined =>
  document.exists ? fromHosted(document.data()!) : undefined;

/**
 * A map keeps the order of insertion, so the order that the query asked for survives.
 */
const byId = ({ docs }: QuerySnapshot) =>
  new Map(docs.map((document): [string, Fields] => [document.id, fromHosted(document.data())]));

const watchDocument = (place: DocumentReference, listener: HearDocument): (() => void) =>
  place.onSnapshot((document) => tell(() => listener(recordIn(document))), ended(place.path));

function watchQuery(query: Query, listener: HearQuery): () => void {
  // The same map serves every call of the listener and is changed in place; whoever wants to keep
  // a state must copy it.
  const found = new Map<string, Fields>();
  return query.onSnapshot((snapshot) => {
    // The first snapshot reports each document as added, so `changed` then holds all of them.
    // Undefined marks one that left the query, even if it still exists.
    const changed = new Map(
      snapshot.docChanges().map(({ type, doc }) => [doc.id, type === 'removed' ? undefined : recordIn(doc)]),
    );
    // Brought in before telling, so that `found` already includes the changes handed over beside
    // it.
    bringIn(found, changed);
    tell(() => listener(found, changed));
  }, ended('a query'));
}

/** What a listener throws would end the process. */
function tell(listener: () => void): void {
  try {
    listener();
  } catch (error) {
    console.error('A listener to documents failed:', error);
  }
}

/**
 * After an error Firestore sends this listener nothing more, so the log is the only trace of it.
 */
const ended = (what: string) => (error: Error) => console.error(`Nobody watches ${what} any more:`, error);

/** The library numbers its refusals; our own code knows them by name. */
function rethrow(error: unknown): never {
  const { code, message } = error as { code?: unknown; message: string };
  const name = codeNumbered(code);
  // An error without a known number goes on as it is, keeping its type and stack.
  throw name ? new DocumentFault(name, message) : error;
}

/** What the store can't be asked, such as for a text of many pages, is the asker's fault. A missing index is ours. */
function refuse(error: { code?: unknown }): never {
  // `rethrow` never returns, so the line below is reached only by other errors, which stay as they
  // were.
  if (codeNumbered(error.code) === 'INVALID_ARGUMENT') rethrow(error);
  throw error;
}
