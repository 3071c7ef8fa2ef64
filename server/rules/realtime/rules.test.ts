/*
 * Runs tables of shared cases through the realtime rules, one row for each person, path and
 * expected verdict. Stored values come from the cases, while questions about documents go to a
 * small world that has to be started first.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { callerOf, realtimeMerges, realtimeReads, realtimeWrites, valueThere } from '../cases';
import { smallWorld } from '../testing';
import { createRealtimeRules, type RealtimeRules } from '.';

let documents: Awaited<ReturnType<typeof smallWorld>>;
let rules: RealtimeRules;

beforeAll(async () => {
  documents = await smallWorld();
  rules = createRealtimeRules(valueThere, documents.asking);
});
afterAll(() => documents.close());

const wayOf = (path: string) => path.split('/').filter(Boolean);

test.each(realtimeWrites)('%s writes %s: %j is %s', (who, path, value, may) => {
  expect(rules.mayWrite(callerOf(who), [[wayOf(path), value]])).toBe(may);
});

test.each(realtimeMerges)('%s writes in one go below "%s": %j is %s', (who, path, values, may) => {
  // All values go into one `mayWrite` call, so each is also judged beside the others.
  const written = Object.entries(values).map(([name, value]) => [wayOf(`${path}/${name}`), value] as const);
  expect(rules.mayWrite(callerOf(who), written)).toBe(may);
});

test.each(realtimeReads)('"%s" reads %s: %s', (who, path, may) => {
  expect(rules.mayRead(callerOf(who), wayOf(path))).toBe(may);
});
