import { checkCount, MOST } from '../fairness/many';
import { Editing } from './editing';
import { documentPath, fieldPath, getField } from './paths';
import { DocumentFault, invalid } from './errors';
import { readTime } from './clock';
import { areWrites } from './form';
import { checkEntries } from './hosted-limits';
import { indexKeys } from './indexes';
import { transformed, type Transform } from './transform';
import { checkSize } from './size';
import { isSame, normalFields, type Value, type ValueMap } from './value';
import type { Stored } from './version';

/** One change as a client sends it. */
export interface Write {
  update?: { name: string; fields?: ValueMap };
  updateMask?: { fieldPaths?: string[] };
  updateTransforms?: Transform[];
  delete?: string;
  verify?: string;
  currentDocument?: { exists?: boolean; updateTime?: string };
}

/** With more names a map is slow: each of the others takes as long as so many values. */
const [QUICK, SLOW] = [1000, 10];

/** What all records hold that are changed in one step for a client. Each of them is looked at whole. */
class Held {
  private records = 0;
  private values = 0;
  private readonly names = new Set<string>();

  /** One that is there already may always go, or become less. */
  before(fields: ValueMap): void {
    if (this.records++) this.add(fields);
  }

  after(fields: ValueMap): void {
    this.add(fields, this.names);
  }

  private add(fields: ValueMap, names?: Set<string>): void {
    let count = 0;
    for (const name in fields) {
      if (++count > QUICK) this.values += SLOW;
      if (names && !names.has(name)) checkCount('names', names.add(name).size);
      this.addValue(fields[name]!, names);
    }
  }

  private addValue({ mapValue, arrayValue }: Value, names?: Set<string>): void {
    // As in a message, where each says of what kind it is.
    checkCount('values', (this.values += 2));
    if (mapValue) this.add(mapValue.fields ?? {}, names);
    for (const value of arrayValue?.values ?? []) this.addValue(value, names);
  }
}

const heldIn = new WeakMap<Write, Held>();

/** The changes that a client has sent, in whatever form they are. */
export function readWrites(sent: unknown = []): Write[] {
  if (!areWrites(sent)) throw invalid('The changes are not written as changes are.');
  const held = new Held();
  let changed = 0;
  for (const write of sent as Write[]) {
    changed += (write.updateMask?.fieldPaths?.length ?? 0) + (write.updateTransforms?.length ?? 0);
    checkCount('changed', changed);
    heldIn.set(write, held);
  }
  return sent as Write[];
}

export interface Outcome {
  /** Undefined when the document is no more. */
  after: Stored | undefined;
  results: Value[];
}

export const nameOf = (write: Write) => write.update?.name ?? write.delete ?? write.verify;
export const pathOf = (write: Write) => documentPath(nameOf(write));

/** What a change makes of a document. Gives back `before` itself when nothing differs. */
export function applyWrite(write: Write, before: Stored | undefined, time: number): Outcome {
  if (!write.update && !write.delete && !write.verify) throw invalid('The change is of unknown kind.');
  checkCondition(write, before);
  if (write.verify) return { after: before, results: [] };
  const held = heldIn.get(write);
  held?.before(before?.fields ?? {});
  if (write.delete) return { after: undefined, results: [] };
  const { updateMask, updateTransforms = [] } = write;
  const written = normalFields(write.update!.fields);
  if (!updateMask && !updateTransforms.length)
    return { after: checked(write, written, before, time), results: [] };
  const editing = new Editing(updateMask ? (before?.fields ?? {}) : written);
  for (const text of updateMask?.fieldPaths ?? []) {
    const path = fieldPath(text);
    // Where the client sends none, the field goes.
    editing.put(path, getField(written, path));
  }
  const workedOut = new Set<string>();
  const results = updateTransforms.map((transform) => {
    const path = fieldPath(transform.fieldPath);
    // Each time looks at all of it.
    if (workedOut.size === workedOut.add(JSON.stringify(path)).size)
      throw invalid('A field is worked out once in a change.');
    const { value, result } = transformed(transform, editing.get(path), time);
    editing.put(path, value);
    return result;
  });
  const fields = editing.done();
  held?.after(fields);
  return { after: checked(write, fields, before, time), results };
}

/** Each value of a list by which a record is found has an entry of its own in the index. */
function checkFound(path: string, fields: ValueMap): void {
  for (const name in fields) {
    const { values = [] } = fields[name]!.arrayValue ?? {};
    if (values.length <= MOST.found) continue;
    const some = { [name]: { arrayValue: { values: values.slice(0, MOST.found + 1) } } };
    checkCount('found', indexKeys(path, { fields: some, created: 0, updated: 0 }).length);
  }
}

function checked(write: Write, fields: ValueMap, before: Stored | undefined, time: number): Stored {
  const path = pathOf(write);
  checkSize(path, fields);
  checkEntries(path, fields);
  if (heldIn.has(write)) checkFound(path, fields);
  return unlessSame(fields, before, time);
}

/** The document with its new fields, or `before` itself when they are no news. */
export function unlessSame(fields: ValueMap, before: Stored | undefined, time: number): Stored {
  if (before && isSame(before.fields, fields)) return before;
  return { fields, created: before?.created ?? time, updated: time };
}

function checkCondition(write: Write, before: Stored | undefined): void {
  const { exists, updateTime } = write.currentDocument ?? {};
  if (exists === true && !before)
    throw new DocumentFault('NOT_FOUND', `No document to update: ${nameOf(write)}`);
  if (exists === false && before)
    throw new DocumentFault('ALREADY_EXISTS', `Document already exists: ${nameOf(write)}`);
  if (updateTime !== undefined && !isVersion(before, readTime(updateTime))) {
    throw new DocumentFault('FAILED_PRECONDITION', 'The document changed since it was read.');
  }
}

/** Reduced forms of a document (see `version.ts`) carry a time just before its own. */
function isVersion(stored: Stored | undefined, time: number): boolean {
  return stored !== undefined && time <= stored.updated && time > stored.updated - 4;
}
