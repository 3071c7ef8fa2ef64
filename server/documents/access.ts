import type { Caller, Fields, Json } from '../contracts';
import type { DocumentRules, Request, Show, WriteRequest } from '../rules/documents/types';
import type { Change, Guard } from './drafts';
import { Aftermath } from './aftermath';
import { LEAST } from './clock';
import type { Grounds } from './grounds';
import { denied } from './errors';
import { selectResults, type Query } from './query';
import { queryOf } from './question';
import { Latest } from './latest';
import { inOnePiece } from './scan';
import type { DocumentSource } from './table';
import { fromFields, isSame, normalFields, toFields, type Value, type ValueMap } from './value';
import { Version, type Stored } from './version';
import { unlessSame, type Write } from './write';

/** How a document looks to a reader; `found` when it is a result of what they asked for. */
export type View = (version: Version, found: boolean) => Version;

/** How most readers see most documents. */
export const whole: View = (version) => version;

const nothing = (): Json => null;

/** The access rules, with eyes on the stored documents. */
export class Access {
  constructor(
    private readonly rules: DocumentRules,
    private readonly table: DocumentSource,
    /** What stands in the realtime store: who is in a room, say. */
    private readonly read: Request['read'] = nothing,
    private readonly grounds?: Grounds,
  ) {}

  /** Throws when the caller may not read the document, or the collection that a query asks. */
  viewOf(caller: Caller | undefined, path: string, query?: Query): View {
    const allowed = this.rules.mayRead({ path, ...this.asking(caller) });
    if (!allowed) throw denied();
    if (allowed === true) return whole;
    // Filtering or sorting by a hidden field would tell its value bit by bit.
    const isHidden = (name: string) => name !== '__name__' && !(name in allowed({ [name]: '' }));
    const known = query?.known ?? [];
    if (query?.revealed.some(isHidden)) throw denied();
    if (known.some((name) => isHidden(name) && !allowed.findable?.includes(name))) throw denied();
    return (version, found) =>
      found && known.length ? reduced(version, allowed, known) : reducedOnce(version, allowed);
  }

  /** `present` are the documents as the changes will find them, until all are judged. */
  guard(caller: Caller | undefined, present: DocumentSource): Guard {
    const latest = lookedUpOnce(present);
    const request = this.asking(caller, latest);
    return {
      sees: (path) => this.rules.mayRead({ path, ...request }) !== false,
      complete: (path, before, written) =>
        before && written ? this.withUnseen(request, path, before, written) : written,
      judge: (changes) => {
        const [only, ...others] = changes;
        if (only && !others.length) return this.judge(only, request);
        const left = new Latest(latest);
        left.add(changes);
        for (const change of changes) {
          // Whether it may change hangs on what it was.
          left.add([{ ...change, after: change.before }]);
          this.judge(change, request, this.asking(caller, left));
          left.add([change]);
        }
      },
    };
  }

  /**
   * What is written together with other documents must be allowed beside those as they were, and as they will be: nobody
   * gives themselves a right, or takes a hindrance away, in the same breath in which they use it. What goes leaves
   * nothing behind that could be wrong.
   */
  private judge({ path, before, after }: Change, now: Request, then = now): void {
    const request: WriteRequest = {
      path,
      before: before?.record,
      after: after?.record,
      changed: changedNames(before?.fields ?? {}, after?.fields ?? {}),
      written: after && (() => toFields(after.fields)),
      now: now.lookUp,
      then: then.lookUp,
      // Last: spread first it takes fifty times as long, and whoever moves asks ten times a second.
      ...now,
    };
    const isAllowed =
      this.rules.mayWrite(request) &&
      (!after || then === now || this.rules.mayWrite({ ...request, ...then }));
    if (!isAllowed) throw denied();
  }

  /** Whether somebody comes first in a list to which others add as well. */
  isHost(caller: Caller | undefined, list: string): boolean {
    return caller !== undefined && (this.rules.isHost?.(this.asking(caller), list) ?? false);
  }

  /** What the server writes along with a caller's changes. */
  following(
    changes: readonly Change[],
    latest: DocumentSource,
    caller: Caller | undefined,
    most?: number,
  ): Write[] {
    const { follow, leave } = this.rules;
    const aftermath = new Aftermath(latest, most);
    aftermath.see(changes.filter(({ after }) => after));
    for (const { path, after } of changes) {
      const more = (after && follow?.(path, () => toFields(after.fields), aftermath.lookUp)) ?? [];
      for (const [place, fields] of more) aftermath.put(place, fields);
    }
    // What falls out of a chest lies in the room, and goes with it where both are deleted.
    const gone = changes.filter(({ after }) => !after).sort((one, other) => depthOf(other) - depthOf(one));
    for (const change of gone) {
      if (change.before) leave?.(change.path, change.before.record, aftermath, caller?.uid ?? '');
      aftermath.see([change]);
    }
    return aftermath.writes;
  }

  /** Who writes back a document without seeing all of it leaves the rest as it is. */
  private withUnseen(request: Request, path: string, before: Stored, written: Stored): Stored {
    const show = this.rules.mayRead({ path, ...request });
    if (typeof show !== 'function') return written;
    const seen = show(toFields(before.fields));
    const shown = fromFields(seen);
    const fields: ValueMap = { ...written.fields };
    for (const [name, value] of Object.entries(before.fields)) {
      if (!(name in shown)) fields[name] ??= value;
      else if (name in fields) fields[name] = withHidden(value, shown[name], fields[name]) as Value;
    }
    return unlessSame(normalFields(fields), before, written.updated);
  }

  /** Somebody with eyes on the stored documents, for the rules of this store and of the others. */
  asking(caller: Caller | undefined, documents: DocumentSource = this.table): Request {
    return {
      caller,
      lookUp: (path) => {
        this.grounds?.note(path);
        return documents.get(path)?.record;
      },
      find: (collection, field, value) => {
        this.grounds?.note(collection);
        return findIn(documents, collection, field, value);
      },
      read: this.read,
    };
  }
}

const depthOf = ({ path }: Change) => path.split('/').length;

/** Longer lists aren't kept in mind. */
const SHORT_LIST = 50;

/** What is written together is judged beside the same few documents, again and again. */
function lookedUpOnce(documents: DocumentSource): DocumentSource {
  const known = new Map<string, Version | undefined>();
  const lists = new Map<string, Version[]>();
  return {
    *candidates(query) {
      const { collection, required, after } = query;
      const isWhole = !required.length && after === undefined;
      const list = isWhole && lists.get(collection);
      if (list) return yield* list;
      const read: Version[] = [];
      for (const version of documents.candidates(query)) {
        if (read.length <= SHORT_LIST) read.push(version);
        yield version;
      }
      if (isWhole && read.length <= SHORT_LIST) lists.set(collection, read);
    },
    get(path) {
      if (!known.has(path)) known.set(path, documents.get(path));
      return known.get(path);
    },
  };
}

function findIn(documents: DocumentSource, collection: string, field?: string, value = ''): Fields[] {
  const query = queryOf(collection, field === undefined ? {} : { where: [[field, '==', value]] });
  const among = documents.candidates(query);
  const found = selectResults(query, field === undefined ? inOnePiece(among) : among);
  return found.map(({ record }) => record);
}

/** A written value in which what was hidden from its writer is as it was stored, wherever it lies. */
function withHidden(stored: unknown, shown: unknown, written: unknown): unknown {
  const [was, seen, is] = [stored, shown, written].map((value) => JSON.stringify(value));
  if (was === seen || is === was) return written;
  if (is === seen) return stored;
  if (![stored, shown, written].every((value) => typeof value === 'object' && value !== null)) return written;
  const [old, visible] = [stored, shown] as { [name: string]: unknown }[];
  const inner = Object.entries(written as object).map(([name, value]): [string, unknown] => [
    name,
    withHidden(old![name], visible![name], value),
  ]);
  return Array.isArray(written) ? inner.map(([, value]) => value) : Object.fromEntries(inner);
}

/**
 * A document without what its reader must not see. Its version lies just before the whole one's, so that a
 * client that comes to see more (after signing in, say) takes the fuller form for news.
 */
function reduced(version: Version, show: Show, known: readonly string[] = []): Version {
  const { fields, created, updated } = version.stored;
  const shown: ValueMap = fromFields(show(toFields(fields)));
  // What the asker named is no secret to them, and their client drops results that lack it.
  for (const name of known) if (fields[name]) shown[name] = fields[name];
  return new Version(version.path, { fields: shown, created, updated: updated - (known.length ? 1 : LEAST) });
}

const reducedForms = new WeakMap<Version, Version>();

/** The usual form of a watched document, made once for all who see it so: a collection has one such form. */
function reducedOnce(version: Version, show: Show): Version {
  let form = reducedForms.get(version);
  if (!form) reducedForms.set(version, (form = reduced(version, show)));
  return form;
}

function changedNames(before: ValueMap, after: ValueMap): string[] {
  const changed = Object.keys(after).filter((name) => !isSame(before[name], after[name]));
  for (const name in before) if (!Object.hasOwn(after, name)) changed.push(name);
  return changed;
}
