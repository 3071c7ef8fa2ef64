import { randomUUID } from 'node:crypto';
import type { LedgerEntry, Movement, Reason } from '../../src/model/ledger';
import type { Refused } from '../../src/model/refusals';
import type { Documents, Fields, Step } from '../contracts';
import { newId } from '../../src/model/ids';
import { Refusal } from './refusal';

export interface Order {
  /** Who has it done, as the session says. */
  by: string;
  reason: Reason;
  /** What it is about, for whoever reads the history: a vendor's or a plot's name. */
  about?: string;
  /** The page's own id of the request: repeated with the same one, nothing moves twice. */
  request?: string | undefined;
  /** Why it isn't done now, if so. What was done already is still answered as then. */
  refused?: Refused | undefined;
}

/**
 * Moves money and things, and changes the records that go with them, in one step: all of it happens and is written
 * down in the ledger, or nothing does. `work` may run several times, like that of `documents.step`. It may read and
 * write in any order. A repeated request is answered as the first time, without running the work.
 */
export async function settle<T>(
  documents: Documents,
  order: Order,
  work: (deal: Deal) => Promise<T>,
): Promise<T> {
  return (await settleAnew(documents, order, work)).result;
}

/** The same, where others hear of it: who asks again tells nobody a second time. */
export async function settleAnew<T>(
  documents: Documents,
  { by, reason, about = '', request, refused }: Order,
  work: (deal: Deal) => Promise<T>,
): Promise<{ result: T; isNew: boolean }> {
  const path = `ledger/${request ? `${by}_${request}` : `${newId()}_${randomUUID()}`}`;
  const ids = new Ids();
  return documents.step(async (step) => {
    const before = request && (await step.get(path));
    if (before) return { result: answered<T>(before as unknown as LedgerEntry, reason), isNew: false };
    if (refused) throw new Refusal(refused);
    const deal = new Deal(step, ids.again(), path.slice('ledger/'.length));
    const result = await work(deal);
    const entry: LedgerEntry = {
      at: Date.now(),
      by,
      reason,
      about,
      movements: deal.movements,
      parties: [...new Set([...deal.movements.flatMap(({ from, to }) => [from, to]), ...deal.owners])],
      answer: JSON.stringify(result ?? null),
    };
    deal.write();
    if (deal.movements.length || request) step.set(path, entry as unknown as Fields);
    return { result, isNew: true };
  });
}

function answered<T>(entry: LedgerEntry, reason: Reason): T {
  if (entry.reason !== reason) throw new Refusal('otherRequest');
  return JSON.parse(entry.answer) as T;
}

/** New ids that stay the same when the work runs again. */
class Ids {
  private readonly drawn: string[] = [];
  private next = 0;

  again(): this {
    this.next = 0;
    return this;
  }

  draw(): string {
    return (this.drawn[this.next++] ??= newId());
  }
}

/** The records that a deal reads and changes. It sees its own changes. */
export class Deal {
  readonly movements: Movement[] = [];
  /** The wallets of those between whom things have passed. */
  readonly owners: string[] = [];
  private readonly changes = new Map<string, Fields | undefined>();

  constructor(
    private readonly step: Step,
    private readonly ids: Ids,
    /** Of its entry in the ledger: the signature of everything that it moves. */
    readonly signature: string,
  ) {}

  async get(path: string): Promise<Fields | undefined> {
    return this.changes.has(path) ? this.changes.get(path) : this.step.get(path);
  }

  /** The documents in which a field has a value, by id. */
  async find(collection: string, field: string, value: string): Promise<Map<string, Fields>> {
    const found = await this.step.find(collection, field, value);
    for (const [path, fields] of this.changes) {
      const id = path.slice(collection.length + 1);
      if (path !== `${collection}/${id}` || id.includes('/')) continue;
      if (fields?.[field] === value) found.set(id, fields);
      else found.delete(id);
    }
    return found;
  }

  set(path: string, fields: Fields): void {
    this.changes.set(path, fields);
  }

  /** Changes some fields of a record that must be there. */
  async update(path: string, fields: Fields): Promise<void> {
    const before = await this.get(path);
    if (!before) throw new Refusal('gone');
    this.set(path, { ...before, ...fields });
  }

  remove(path: string): void {
    this.changes.set(path, undefined);
  }

  newId(): string {
    return this.ids.draw();
  }

  note(movement: Movement): void {
    this.movements.push(movement);
  }

  /** Everything is decided: hands all changes to the step. */
  write(): void {
    for (const [path, fields] of this.changes) {
      if (fields) this.step.set(path, fields);
      else this.step.remove(path);
    }
  }
}
