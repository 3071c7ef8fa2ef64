/*
 * Takes items through reading, changing and writing back, makes them from a recipe and into a
 * token, and checks where a click finds its action.
 */
import { describe, expect, it, test } from 'vitest';
import { clickAction } from './actions';
import { ItemBean, itemOf, type ItemDocument } from './item';
import { recipeOf } from './recipe';

const npc: ItemDocument = {
  objectId: '7',
  name: 'Cida',
  kind: 'npc',
  param: { nid: 'cida' },
  reach: 4,
  opacity: 0.5,
  rows: 2,
  position: { x: 1, y: 2 },
  version: 4,
};

describe('an item', () => {
  it('takes its defaults where the document holds nothing true', () => {
    const item = itemOf({ objectId: '7', size: 0, tokenQtd: 0, quantity: 0, location: '' });
    // Zero counts as missing for `size` and `tokenQtd`, which become 1; `quantity` stays 0 because
    // that is its default.
    expect(item).toMatchObject({
      size: 1,
      tokenQtd: 1,
      quantity: 0,
      location: 'bag',
      collision: '',
      colours: [],
    });
    // Without an `id` the token falls back to a freshly made one, not to `objectId`; with an `id`,
    // both take it.
    expect(item.tokenId).not.toBe('7');
    expect(itemOf({ id: '9' })).toMatchObject({ objectId: '9', tokenId: '9' });
  });

  it('comes back whole after a change, with the fields that only the world pages know', () => {
    const item = itemOf(npc);
    item.name = 'Dona Cida';
    expect(item.storedForm()).toMatchObject({ ...npc, name: 'Dona Cida' });
    // `toMatchObject` above would let a `z` added in writing pass; `toEqual` does not.
    expect(item.storedForm().position).toEqual({ x: 1, y: 2 });
  });

  it('is made from a recipe without sharing anything that can change', () => {
    const chair = recipeOf({
      id: 'chair',
      dimension: { x: 1, y: 1, z: 1 },
      colours: [{ property: 'Seat', value: '' }],
    });
    const [one, two] = [chair.toItem(), chair.toItem()];
    // Changes go into the first chair only: a dimension or colour entry shared with the second
    // would show there.
    one.dimension.x = 5;
    one.colours[0]!.value = 'rgb(1,2,3)';
    expect(two.dimension.x).toBe(1);
    expect(two.colours[0]!.value).toBe('');
    expect(one.objectId).not.toBe(two.objectId);
  });

  it('describes its token', () => {
    expect(new ItemBean().makeNFT()).toMatchObject({
      symbol: '',
      files: [{ uri: '' }],
      properties: { maxSupply: 1 },
    });
  });
});

// The second row's `onClick` list is empty, so the action comes from the second argument.
test.each([
  ['what its own list says', { triggers: { onClick: [{ kind: 'door', param: { roomToGo: '1' } }] } }, 'door'],
  ['what its recipe says', { triggers: { onClick: [] } }, 'openLink'],
])('a thing that is used does %s', (_, thing, kind) => {
  expect(clickAction(thing, { action: 'openLink', param: { link: '/x' } })).toMatchObject({ kind });
});
