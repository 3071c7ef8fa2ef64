/*
 * Runs tables of cases for storing, reading and listing files against rules that look up roles in
 * the small world's documents; each row gives a path, who may and who may not.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { callerOf, fileLists, fileReads, filesThere, fileWrites } from '../cases';
import { smallWorld } from '../testing';
import { createFileRules, type FileRules } from '.';

let documents: Awaited<ReturnType<typeof smallWorld>>;
let rules: FileRules;

beforeAll(async () => {
  documents = await smallWorld();
  rules = createFileRules(documents.asking);
});
afterAll(() => documents.close());

test.each(fileWrites)('store %s', (path, may, mayNot) => {
  const allowed = (uid: string) => rules.mayWrite(callerOf(uid), path, filesThere[path]);
  // Filtering both lists together checks that everybody in `may` passes and nobody in `mayNot`
  // does.
  expect([...may, ...mayNot].filter(allowed)).toEqual(may);
});

test.each(fileReads)('read %s', (path, may, mayNot) => {
  expect([...may, ...mayNot].filter((uid) => rules.mayRead(callerOf(uid), path))).toEqual(may);
});

test.each(fileLists)('list %s', (folder, may, mayNot) => {
  expect([...may, ...mayNot].filter((uid) => rules.mayList(callerOf(uid), folder))).toEqual(may);
});
