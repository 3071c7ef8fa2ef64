/*
 * Looks up a character by its id and company, and answers with what withoutKey makes of it, not
 * with the stored record itself.
 */
import type { NpcDialog } from '../../../src/model/npc';
import { characterOf } from '../../quests/character';
import { withoutKey } from '../../rules/documents/quests';
import { defineFunction } from '../registry';

defineFunction('getNPC', async ({ nid, company }, { platform }) => {
  const npc = await characterOf(platform.documents, nid, company);
  return withoutKey(npc as object as Parameters<typeof withoutKey>[0]) as object as NpcDialog;
});
