/*
 * Checks when a look has to be drawn anew, from the noted outfit, the things worn and the figure
 * itself.
 */
import { expect, test } from 'vitest';
import type { ItemDocument } from '../../../model/item';
import type { UserRecord } from '../../../model/user';
import { looksOtherwise, outfitOf } from './dressed';

const cap: ItemDocument = { objectId: 'cap', where: 'head', equipped: true };
/**
 * An unpainted cap is noted as 'cap', just what outfitOf gives for it.
 */
const dressed = { avatar: '/dressed.png', avatarConfig: { undressed: '/own.png', outfit: 'cap' } };

// Painted, the cap reads 'cap rgb(1,2,3,1)' and no longer fits the note; in the last case the
// outfits agree, but the avatar is the undressed one.
test.each<[what: string, user: Pick<UserRecord, 'avatar' | 'avatarConfig'>, things: ItemDocument[], boolean]>(
  [
    ['nothing is worn', { avatar: '/own.png' }, [{ ...cap, equipped: false }], false],
    ['somebody else has put a cap on them', { avatar: '/own.png' }, [cap], true],
    ['the cap is seen already', dressed, [cap], false],
    ['it was painted', dressed, [{ ...cap, color: 'rgb(1,2,3,1)' }], true],
    ['it was taken off', dressed, [], true],
    ['their figure is a new one', { ...dressed, avatar: '/own.png' }, [cap], true],
  ],
)('%s', (_what, user, things, otherwise) => {
  expect(looksOtherwise(user, things)).toBe(otherwise);
});

test('an outfit is the same however the bag is sorted', () => {
  const scarf = { objectId: 'scarf', where: 'chest', equipped: true } as const;
  expect(outfitOf([cap, scarf])).toBe(outfitOf([scarf, cap]));
});
