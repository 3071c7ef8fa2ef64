import { documentPath, fieldPath, getField, withField } from './paths';
import { DocumentFault, invalid } from './errors';
import { readTime } from './clock';
import { areWrites } from './form';
import { checkEntries } from './hosted-limits';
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

/** The changes that a client has sent, in whatever form they are. */
export function readWrites(sent: unknown = []): Write[] {
  if (!areWrites(sent)) throw invalid('The changes are not written as changes are.');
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
  if (write.delete) return { after: undefined, results: [] };
  let fields = write.updateMask ? masked(write, before?.fields ?? {}) : (write.update!.fields ?? {});
  const results: Value[] = [];
  for (const transform of write.updateTransforms ?? []) {
    const path = fieldPath(transform.fieldPath);
    const { value, result } = transformed(transform, getField(fields, path), time);
    fields = withField(fields, path, value);
    results.push(result);
  }
  fields = normalFields(fields);
  checkSize(pathOf(write), fields);
  checkEntries(pathOf(write), fields);
  return { after: unlessSame(fields, before, time), results };
}

/** The present fields with those named by the mask replaced, or removed where the client sends none. */
function masked(write: Write, fields: ValueMap): ValueMap {
  for (const text of write.updateMask!.fieldPaths ?? []) {
    const path = fieldPath(text);
    fields = withField(fields, path, getField(write.update!.fields ?? {}, path));
  }
  return fields;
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
