/*
 * Copies a room full of cross references and checks where each of them leads afterwards. The room
 * holds decorations that name themselves, each other and the room, also in nested triggers, so one
 * call of roomCopy passes through its renumbering and its rewriting of actions.
 */
import { expect, test } from 'vitest';
import type { RoomRecord } from '../../../model/room';
import { roomCopy } from './room-copy';

/** What it plays is in the room's own lists. What follows on it happens there too. */
const bell = {
  kind: 'audioShow',
  param: { room: '1', url: 'texture-1' },
  triggers: { onClose: [{ kind: 'addItensSecondAction', param: { room: '1', itens: ['a', 'lost'] } }] },
};

test('a copy shares nothing with its room, and what stands in it has ids of its own', () => {
  const room = {
    id: '1',
    roomName: 'Sala',
    father: '9',
    noWalk: true,
    template: true,
    textures: { background: 'a.png' },
    roomObjects: [
      { objectId: 'a', param: { objectId: 'a', seat: 1 } },
      {
        objectId: 'b',
        triggers: { onClick: [{ kind: 'container', param: { isDB: true, objectId: 'b', itens: [{}] } }] },
      },
      { objectId: 'c', triggers: { onClick: [{ kind: 'door', param: { roomToGo: '1', x: 1 } }, bell] } },
    ],
    backgroundPhoto: [
      {
        id: 1,
        transitions: [{ idx: 2, triggers: { onClick: [{ kind: 'removeItens', param: { itens: ['c'] } }] } }],
      },
    ],
  } as unknown as RoomRecord;
  // A deep snapshot, against which the last line finds any change to the room.
  const before = structuredClone(room);
  const copy = roomCopy(room);
  // Decorations count up from the copy's own id, so the first of them has the same number as the
  // room.
  const ids = copy.roomObjects!.map(({ objectId }) => Number(objectId));
  const first = Number(copy.id);
  expect(ids).toEqual([first, first + 1, first + 2]);
  expect(copy).toMatchObject({ roomName: 'Sala', father: '9', noWalk: true, template: false });
  expect(copy.roomObjects![0]).toMatchObject({ room: copy.id, param: { objectId: copy.id, seat: 1 } });
  // A chest in it is one of its own, and empty.
  expect(copy.roomObjects![1]).toMatchObject({
    triggers: { onClick: [{ kind: 'container', param: { isDB: true } }] },
  });
  // Asked of the whole text, because toMatchObject lets additional fields pass.
  expect(JSON.stringify(copy.roomObjects![1])).not.toContain('"b"');
  // Nothing in it leads back into the first room, or does something there.
  const [door, sound] = copy.roomObjects![2]!.triggers!.onClick!;
  expect(door!.param).toEqual({ roomToGo: copy.id, x: 1 });
  expect(sound!.param).toEqual({ room: copy.id, url: 'texture-1' });
  // Decoration a stands first and gets the copy's number; an id that no decoration has stays as it
  // is.
  expect(sound!.triggers!.onClose![0]!.param).toEqual({ room: copy.id, itens: [String(first), 'lost'] });
  expect(copy.backgroundPhoto![0]!.transitions![0]!.triggers!.onClick![0]!.param).toEqual({
    itens: [String(first + 2)],
  });
  // Written into a nested object: if the copy shared its textures, the room would change too.
  copy.textures!.background = 'b.png';
  expect(room).toEqual(before);
});
