/*
 * Checks that an admin of the character's company can set its key while ben is refused, and that
 * the key is stored apart from the character, out of what getNPC answers.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Fields } from '../contracts';
import { openTown, type Town } from './testing';

let town: Town;
beforeAll(async () => {
  const records = new Map<string, Fields>([
    ['companies/inn', { workers: [{ uid: 'ana', admin: true }] }],
    ['npcs/sol', { id: 'sol', company: 'inn', welcome: 'Oi', questions: [], AIKey: 'old' }],
  ]);
  town = await openTown(['ana', 'ben'], records);
});
afterAll(() => town.close());

test('a character’s key is given by who runs it, and read by nobody', async () => {
  const give = async (as: string, key: string) =>
    (await town.ask('/functions/main/keepCharacterKey', { as, body: { npc: 'sol', key } })).status;
  // Ben tries first, so the key found next shows that only ana's was taken.
  expect([await give('ben', 'mine'), await give('ana', 'secret')]).toEqual([403, 200]);
  expect(await town.documents.get('npc-secrets/sol')).toEqual({ AIKey: 'Bearer secret' });
  // The older one would count again when this one is taken back.
  expect(await town.documents.get('npcs/sol')).not.toHaveProperty('AIKey');
  const { body } = await town.ask('/functions/main/getNPC?nid=sol', { as: 'ana' });
  expect(body).toEqual({ id: 'sol', company: 'inn', welcome: 'Oi', questions: [] });
  // The elements are awaited from left to right, so the read follows the change. The whole
  // document is gone, not just its field.
  expect([await give('ana', ''), await town.documents.get('npc-secrets/sol')]).toEqual([200, undefined]);
});
