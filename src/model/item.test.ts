import { describe, expect, it } from 'vitest';
import { clickAction, triggersOf } from './actions';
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
    expect(item).toMatchObject({
      size: 1,
      tokenQtd: 1,
      quantity: 0,
      location: 'bag',
      collision: '',
      colours: [],
    });
    expect(item.tokenId).not.toBe('7');
    expect(itemOf({ id: '9' })).toMatchObject({ objectId: '9', tokenId: '9' });
  });

  it('comes back whole after a change, with the fields that only the world pages know', () => {
    const item = itemOf(npc);
    item.name = 'Dona Cida';
    expect(item.storedForm()).toMatchObject({ ...npc, name: 'Dona Cida' });
    expect(item.storedForm().position).toEqual({ x: 1, y: 2 });
  });

  it('keeps the actions of older documents as trigger lists, and only once', () => {
    const older = { ...npc, action: 'npcTalk', closeAction: 'talk', closeParam: { muted: true }, version: 3 };
    const stored = itemOf(older).storedForm();
    expect(stored.triggers).toEqual({
      onClick: [{ kind: 'npcTalk', param: { nid: 'cida' } }],
      onClose: [{ kind: 'talk', param: { muted: true } }],
    });
    expect(stored).not.toHaveProperty('action');
    expect(stored).toMatchObject({ version: 4, param: { nid: 'cida' } });
    expect(itemOf(stored).storedForm()).toEqual(stored);
  });

  it('is made from a recipe without sharing anything that can change', () => {
    const chair = recipeOf({
      id: 'chair',
      dimension: { x: 1, y: 1, z: 1 },
      colours: [{ property: 'Seat', value: '' }],
    });
    const [one, two] = [chair.toItem(), chair.toItem()];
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

describe('what a record does when it is used', () => {
  const door = { kind: 'door', param: { roomToGo: '1' } };
  const recipe = { action: 'openLink', param: { link: '/x' } };
  it.each([
    ['its own single action comes first', { action: 'door', param: { roomToGo: '1' }, triggers: {} }, door],
    ['then its click list', { triggers: { onClick: [door] } }, door],
    ['then its recipe', { triggers: {} }, { kind: 'openLink', param: { link: '/x' } }],
    [
      'decorations may number their action',
      { action: 1, param: { roomToGo: '1' } },
      { kind: 'door', param: { roomToGo: '1', kind: 'toRoom' } },
    ],
    [
      'their doors lead where they did',
      { action: 'eventDoor', param: { roomToGo: '1', teleport: { x: 4, y: 5 }, key: 'k' } },
      { kind: 'door', param: { kind: 'toRoom', roomToGo: '1', x: 4, y: 5, z: 0, key: 'k' } },
    ],
    ['or only have a link', { link: '/y' }, { kind: 'openLink', param: { link: '/y' } }],
  ])('%s', (_, record, expected) => {
    expect(clickAction(record, recipe)).toEqual(expected);
  });

  it('leaves the record alone', () => {
    const record = { action: 'door', triggers: { onClick: [] } };
    triggersOf(record);
    expect(record.triggers.onClick).toEqual([]);
  });
});
