import { newId } from '../../../model/ids';
import type { End } from '../../client/part';
import { editThings } from '../items/drag';
import type { FlatPart } from '../room';
import { takePointer, type FloorTool } from './floor-pointer';

/** While the room is edited, Shift and a press lay its pictures anew, and Alt and a press put a new thing there. */
export const editRoom: FlatPart = (client, stage, room) => {
  let leave: End = () => undefined;
  const tool: FloorTool = {
    press({ x, y }, { altKey, shiftKey }) {
      if (stage.paints) return;
      if (shiftKey) {
        room.shift = { x: x / 100, y: y / 100 };
        stage.emit('shifted');
        void client.notices.tell({ title: 'backgroundChanged', text: `x:${x}y:${y}` });
      } else if (altKey) {
        const { tile } = stage;
        client.postMessage('addObject', {
          object: {
            position: { x, y, z: 0 },
            dimensions: { x: tile, y: tile, z: tile },
            texture: '',
            link: '',
            action: '',
            collision: false,
            room: room.id,
          },
        });
      }
    },
  };
  const endings = [
    client.inbox.take('roomEdit', (_client, { object }) => {
      leave();
      stage.edits = object;
      const tools = object ? [takePointer(client, stage, tool), editThings(client, stage)] : [];
      leave = () => tools.forEach((end) => end());
    }),
    client.inbox.take('addObject', ({ things }, { object }) =>
      things.putObject({ ...object, objectId: String(object.objectId ?? newId()) }),
    ),
  ];
  return () => {
    leave();
    endings.forEach((end) => end());
  };
};
