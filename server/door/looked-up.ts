import type { Caller, Fields, Json, Question, Realtime, Step } from '../contracts';
import { Access } from '../documents/access';
import type { Query } from '../documents/query';
import type { DocumentSource } from '../documents/table';
import { fromFields, toPlain } from '../documents/value';
import { Version } from '../documents/version';
import { documentRules } from '../rules/documents';

/** Something that isn't there yet, and how to get it. */
export class Missing {
  constructor(readonly fetch: () => Promise<void>) {}
}

/**
 * Access rules look documents up at once, and a store elsewhere answers later. What is missing ends the judging, is
 * fetched, and all is judged again.
 */
export class LookedUp implements DocumentSource {
  private readonly documents = new Map<string, Version | undefined>();
  private readonly lists = new Map<string, Version[]>();
  private readonly values = new Map<string, Json>();

  constructor(
    private readonly step: Pick<Step, 'get' | 'query'>,
    private readonly realtime: Pick<Realtime, 'get'>,
  ) {}

  readonly access = new Access(documentRules, this, (way) => this.read(way));

  /** Somebody with eyes on these documents, for the rules of the other stores. */
  readonly asking = (caller: Caller) => this.access.asking(caller);

  async judge<T>(judging: () => T): Promise<T> {
    for (;;) {
      try {
        return judging();
      } catch (missing) {
        if (!(missing instanceof Missing)) throw missing;
        await missing.fetch();
      }
    }
  }

  async fetch(path: string): Promise<void> {
    this.documents.set(path, versionOf(path, await this.step.get(path)));
  }

  /** What stands in the realtime store. */
  read(way: readonly string[]): Json {
    const path = way.join('/');
    if (this.values.has(path)) return this.values.get(path)!;
    throw new Missing(async () => void this.values.set(path, await this.realtime.get(path)));
  }

  get(path: string): Version | undefined {
    if (!this.documents.has(path)) throw new Missing(() => this.fetch(path));
    return this.documents.get(path);
  }

  candidates({ collection, required, after, limit }: Query): Version[] {
    // Rules ask for one value, and an id has two forms.
    const where = required.map(({ field, op, value }) => [
      field.fieldPath,
      op === 'IN' ? 'in' : '==',
      toPlain(value),
    ]) as Question['where'];
    const first: Question = { where: after ? [['__name__', '>', after]] : [], limit };
    const question = after === undefined ? { where } : first;
    const key = JSON.stringify([collection, question]);
    const found = this.lists.get(key);
    if (found) return found;
    throw new Missing(async () => {
      const documents = await this.step.query(collection, question);
      const found = [...documents].map(([id, fields]) => versionOf(`${collection}/${id}`, fields)!);
      this.lists.set(key, found);
      for (const version of found) this.documents.set(version.path, version);
    });
  }
}

const versionOf = (path: string, fields: Fields | undefined): Version | undefined =>
  fields && new Version(path, { fields: fromFields(fields), created: 0, updated: 0 });
