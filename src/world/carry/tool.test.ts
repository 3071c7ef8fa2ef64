/*
 * Checks for which targets a tool in the hand takes over the click. Each row puts one thing under
 * a simulated pointer, lets `useTools` register its handlers with a real `Pointer`, and asks that
 * pointer whether anybody answers: nobody before the tool is worn or after the handlers are
 * removed.
 */
import { expect, test, vi } from 'vitest';
import type { ItemDocument } from '../../model/item';
import type { Client } from '../client/client';
import { openGround } from '../client/ground';
import { Hands } from '../client/hands';
import { Pointer, type Gesture } from '../client/pointer';
import { ItemEntity } from '../items/item-entity';
import { useTools } from './tool';

/** One walks to whatever there is. */
vi.mock('../control/target', () => ({
  // With nothing picked this gives undefined, so the way counts as leading nowhere and the tool
  // may be used.
  targetUnderPointer: ({ display }: Client) => display.picker.pick,
}));

/**
 * The handler checks `instanceof ItemEntity`, so a plain object would never count as aimed at.
 */
class Thing extends ItemEntity {
  constructor(record: ItemDocument) {
    super();
    this.updateItemFromDb(record);
  }
}

const does = (kind: string, param = {}) => [{ kind, param }];
const slingshot = new Thing({
  objectId: 'slingshot',
  triggers: { onGrab: does('equipable'), onHandClick: does('removeItens', { itens: ['balloon'] }) },
});

// The balloon has a click of its own, yet the tool is used, because the slingshot's `onHandClick`
// list names its id.
test.each([
  ['a character', { kind: 'npc' }, false],
  ['a door', { static: true, triggers: { onClick: does('door') } }, false],
  ['the rack that takes all off', { static: true, triggers: { onClick: does('unequip') } }, false],
  ['a floor', { static: true, triggers: { onClose: does('walkArea') } }, false],
  ['a wall', { static: true }, true],
  ['what is only there to be grabbed', { triggers: { onGrab: does('movable') } }, true],
  ['what it is made for', { objectId: 'balloon', triggers: { onClick: does('text') } }, true],
  ['nothing', undefined, true],
])('a tool in the hand leaves others their clicks: %s', (_what, record, isUsed) => {
  const pick = record && { entity: new Thing(record), hit: { distance: 9 } };
  const client = {
    hands: new Hands(),
    pointer: new Pointer(),
    ground: openGround,
    room: { id: '1' },
    display: { picker: { pick }, renderer: { xr: { isPresenting: false } } },
  } as unknown as Client;
  const end = useTools(client);
  const find = () => client.pointer.find({} as Gesture);
  expect(find()).toBeUndefined();
  client.hands.wear(slingshot, () => undefined);
  expect(find() !== undefined).toBe(isUsed);
  end();
  expect(find()).toBeUndefined();
});
