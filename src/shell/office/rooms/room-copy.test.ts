import { expect, test } from 'vitest';
import type { RoomRecord } from '../../../model/room';
import { roomCopy } from './room-copy';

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
      { objectId: 'c' },
    ],
  } as unknown as RoomRecord;
  const before = structuredClone(room);
  const copy = roomCopy(room);
  const ids = copy.roomObjects!.map(({ objectId }) => Number(objectId));
  const first = Number(copy.id);
  expect(ids).toEqual([first, first + 1, first + 2]);
  expect(copy).toMatchObject({ roomName: 'Sala', father: '9', noWalk: true, template: false });
  expect(copy.roomObjects![0]).toMatchObject({ room: copy.id, param: { objectId: copy.id, seat: 1 } });
  // A chest in it is one of its own, and empty.
  expect(copy.roomObjects![1]).toMatchObject({
    triggers: { onClick: [{ kind: 'container', param: { isDB: true } }] },
  });
  expect(JSON.stringify(copy.roomObjects![1])).not.toContain('"b"');
  copy.textures!.background = 'b.png';
  expect(room).toEqual(before);
});
