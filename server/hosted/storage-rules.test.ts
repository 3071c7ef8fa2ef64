import { readFileSync } from 'node:fs';
import { beforeAll, expect, test } from 'vitest';
import { fileReads, filesThere, fileWrites, type Played } from '../rules/cases';
import { mayRead, mayWrite } from '../rules/cases/asking';
import { setRules } from './testing/documents';
import { smallWorldOnEmulator } from './testing/small-world';

/**
 * There is no emulator here that plays the rules of files. Those of documents are in the same language and played by the
 * same program: so here each file is a document, with what is known of the file as its fields.
 */
const text = readFileSync('hosted/storage.rules', 'utf8')
  .replace('service firebase.storage', 'service cloud.firestore')
  .replace('match /b/{bucket}/o', 'match /databases/{bucket}/documents')
  .replaceAll('firestore.get(', 'get(')
  .replaceAll('resource.metadata.', 'resource.data.')
  .replaceAll('request.resource.size', 'request.resource.data.size');
/** A document's path has an even number of names, so the others begin with one more. */
const begun = text.replaceAll(/match (?=\/(userprofile|events|companies|\{any=|\{top\}))/g, 'match /more');

let stores: [even: Played, odd: Played];
beforeAll(async () => {
  stores = [await smallWorldOnEmulator(), await smallWorldOnEmulator()];
  await setRules(stores[0].project, text);
  await setRules(stores[1].project, begun);
});

const placeOf = (path: string): [store: Played, path: string] =>
  path.split('/').length % 2 ? [stores[1], `more/${path}`] : [stores[0], path];

test.each(fileWrites)('who may store %s, and no film of days', async (path, may, mayNot, alone = may) => {
  const [store, place] = placeOf(path);
  const mayStore = (who: string, size: number) => mayWrite(store, who, [[place, { owner: who, size }]]);
  for (const who of [...may, ...mayNot]) {
    await store.restore({ [place]: filesThere[path] });
    expect([who, await mayStore(who, 3e9)]).toEqual([who, false]);
    expect([who, await mayStore(who, 5)]).toEqual([who, alone.includes(who)]);
  }
});

const usual = 'avatars/guests/4.glb';

test.each([...fileReads, [usual, ['', 'ana'], []] as (typeof fileReads)[0]])(
  'who may read %s',
  async (path, may, mayNot) => {
    const [store, place] = placeOf(path);
    await store.restore({ [place]: { owner: 'otto', everybody: path === usual ? 'yes' : 'no' } });
    for (const who of [...may, ...mayNot])
      expect([who, await mayRead(store, who, place)]).toEqual([who, may.includes(who)]);
  },
);
