import { FirebaseError } from 'firebase/app';
import type { Auth } from 'firebase/auth';
import { getDocFromServer, type DocumentReference, type Firestore } from 'firebase/firestore';
import { restOf } from '../catalogue';
import { readWhole, readWholeList, watchWhole, watchWholeList } from './halves';
import type { Step, Stored } from './step';
import { untilReached } from './until-reached';
import { ValuesDoor } from './values-door';
import { fieldPath, wireFields, wireValue } from './wire';

/** How often a step begins anew because others were faster. */
const TRIES = 10;
const OVERTAKEN = 409;

/**
 * Writes through the server, which judges what the hosted store's own rules can't. A step reads here and is written
 * there, if everything is still as it was read.
 */
export class Door {
  readonly values = new ValuesDoor((wish, signal) => this.ask(wish, signal));
  private readonly root: string;

  constructor(
    private readonly address: string,
    documents: Firestore,
    private readonly auth: Auth,
  ) {
    this.root = `projects/${documents.app.options.projectId}/databases/(default)/documents`;
  }

  step<T>(work: (step: Step, maybeDone: boolean) => Promise<T>): Promise<T> {
    return untilReached((maybeDone) => this.inTurns((step) => work(step, maybeDone)));
  }

  private async inTurns<T>(work: (step: Step) => Promise<T>): Promise<T> {
    for (let turn = 1; ; turn++) {
      const gathering = new Gathering(this.root);
      const result = await work(gathering);
      const { reads, writes, changed } = gathering;
      if (!writes.length) return result;
      const answer = await this.send({ reads, writes });
      if (answer.ok) {
        await Promise.all(changed.map(hear));
        return result;
      }
      if (answer.status !== OVERTAKEN || turn === TRIES) throw await faultOf(answer);
      await new Promise((again) => setTimeout(again, Math.random() * 50 * turn));
    }
  }

  /**
   * Whether a list has a neighbour with the rest of its documents that some may read as a whole. Of all people, companies
   * and rooms nobody needs that.
   */
  readonly hasHalves = (place: string) => place.includes('/') && restOf(`${place}/-`) !== undefined;
  readonly read = readWhole;
  readonly watch = watchWhole;
  readonly readList = readWholeList;
  readonly watchList = watchWholeList;

  /** The ids of the documents in which a field that others don't see has a value: for those who know it. */
  async search(collection: string, field: string, value: string): Promise<string[]> {
    return (await this.ask({ search: [collection, field, value] })) as string[];
  }

  /** Puts a file from the user's folder for arrivals in the place of another. */
  async replaceFile(path: string, from: string): Promise<void> {
    await this.ask({ file: { path, from } });
  }

  async removeFile(path: string): Promise<void> {
    await this.ask({ file: { path } });
  }

  private async ask(wish: object, signal?: AbortSignal): Promise<unknown> {
    const answer = await this.send(wish, signal);
    if (!answer.ok) throw await faultOf(answer);
    return answer.json();
  }

  private async send(wish: object, signal?: AbortSignal): Promise<Response> {
    const token = await this.auth.currentUser?.getIdToken();
    return fetch(this.address, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
      body: JSON.stringify(wish),
      signal,
    });
  }
}

/** What the page has just written it also finds: its lists would hear of it a moment later. */
const hear = (reference: DocumentReference<unknown>) =>
  getDocFromServer(reference.withConverter(null)).catch(() => undefined);

/** What a step reads and wants to write, in the store's own words. */
class Gathering implements Step {
  readonly reads: object[] = [];
  readonly writes: object[] = [];
  readonly changed: DocumentReference<unknown>[] = [];

  constructor(private readonly root: string) {}

  async get<T>(reference: DocumentReference<T>): Promise<Stored<T>> {
    const document = await readWhole(reference, getDocFromServer);
    const name = this.nameOf(reference);
    this.reads.push(
      document.fields ? { update: { name, fields: wireFields(document.fields) } } : { delete: name },
    );
    return document;
  }

  set<T>(reference: DocumentReference<T>, record: T): void {
    this.write(reference, { update: { name: this.nameOf(reference), fields: wireFields(record as object) } });
  }

  update<T>(reference: DocumentReference<T>, changes: Partial<T>): void {
    if (!Object.keys(changes).length) return;
    this.write(reference, {
      update: { name: this.nameOf(reference), fields: wireFields(changes) },
      updateMask: { fieldPaths: Object.keys(changes).map(fieldPath) },
      currentDocument: { exists: true },
    });
  }

  raise<T>(reference: DocumentReference<T>, field: keyof T & string): void {
    this.write(reference, {
      update: { name: this.nameOf(reference) },
      updateMask: {},
      updateTransforms: [{ fieldPath: fieldPath(field), increment: wireValue(1) }],
      currentDocument: { exists: true },
    });
  }

  delete(reference: DocumentReference<unknown>): void {
    this.write(reference, { delete: this.nameOf(reference) });
  }

  private write(reference: DocumentReference<unknown>, write: object): void {
    this.writes.push(write);
    this.changed.push(reference);
  }

  private readonly nameOf = ({ path }: DocumentReference<unknown>) => `${this.root}/${path}`;
}

/** As the SDK tells it. */
async function faultOf(answer: Response): Promise<FirebaseError> {
  const { error = 'The server did not write it.' } = (await answer.json().catch(() => ({}))) as {
    error?: string;
  };
  const codes: Record<number, string> = {
    401: 'unauthenticated',
    403: 'permission-denied',
    404: 'not-found',
    [OVERTAKEN]: 'aborted',
    429: 'resource-exhausted',
    500: 'internal',
  };
  const usual = answer.status > 500 ? 'unavailable' : 'invalid-argument';
  return new FirebaseError(codes[answer.status] ?? usual, error);
}
