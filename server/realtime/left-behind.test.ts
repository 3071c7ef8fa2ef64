/*
 * Plays each permitted write from the shared rule cases through a connection that signs in, writes
 * and closes, on a store in a temporary folder. Afterwards the value must either be gone or be
 * counted by the quota under its path. The cases share that one store, while quota, database and
 * connection are made anew for each.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Grounds } from '../documents/grounds';
import { Share } from '../fairness/budget';
import { Quota } from '../fairness/quota';
import { callerOf, realtimeWrites, valueThere } from '../rules/cases';
import { createRealtimeRules, type RealtimeRules } from '../rules/realtime';
import { smallWorld } from '../rules/testing';
import { openStore } from '../store';
import { Connection } from './connection';
import { Database } from './database';
import { Farewells } from './farewells';
import { waysOf } from './names';
import { Ties } from './ties';

const folder = mkdtempSync(join(tmpdir(), 'left-behind-'));
const store = openStore(folder);
let documents: Awaited<ReturnType<typeof smallWorld>>;
let rules: RealtimeRules;

beforeAll(async () => {
  documents = await smallWorld();
  rules = createRealtimeRules(valueThere, documents.asking);
});
afterAll(async () => {
  await documents.close();
  await store.close();
  rmSync(folder, { recursive: true });
});

/**
 * Built here and not in beforeAll, since test.each needs its cases while the file loads. Writes of
 * null or false are left out.
 */
const written = realtimeWrites.filter(([, , value, may]) => may && value !== null && value !== false);

test.each(written)('what %s leaves at %s ends with them, or counts for somebody', (who, path, value) => {
  const quota = new Quota(store);
  const database = new Database(store, quota);
  const grounds = new Grounds();
  const around = {
    ...{ ...rules, database, grounds, verify: callerOf },
    ...{ farewells: new Farewells(store, database, rules), ties: new Ties(database, rules, grounds) },
  };
  const nothing = () => undefined;
  const connection = new Connection('s', around, new Share('machine'), nothing, nothing);
  connection.handle('auth', { cred: who });
  connection.handle('p', { p: path, d: value });
  // Without this, a write that was refused would leave nothing behind and pass unnoticed.
  expect(database.read(waysOf(path))).not.toBeNull();
  connection.close();
  // The quota is asked by the path's first name: for talk/room/hall that is talk.
  const counted = quota.below('values', path.slice(0, path.indexOf('/')));
  if (database.read(waysOf(path))) expect(counted).toContain(path);
});
