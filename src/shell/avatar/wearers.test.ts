/*
 * Checks what asCharacter changes in a record: seat actions leave both trigger lists, even if one
 * ends up empty, and what is already an npc gets no changes at all.
 */
import { expect, test } from 'vitest';
import { asCharacter } from './wearers';

test('an armchair that becomes somebody has a name, talks, and is no seat any more', () => {
  const [sits, talks] = ['sittable', 'npcTalk'].map((kind) => ({ kind, param: {} }));
  const armchair = { name: 'Armchair', triggers: { onClick: [sits!, talks!], onClose: [sits!] } };
  const triggers = { onClick: [talks], onClose: [] };
  expect(asCharacter(armchair, 'Rosa')).toEqual({ name: 'Rosa', static: true, triggers });
  // Who gets another figure stays who they are.
  expect(asCharacter({ ...armchair, kind: 'npc' }, 'Rosa')).toEqual({});
});
