/*
 * Connects editing messages from the inbox with tools on the flat stage, and reports presses and
 * new walls back. Messages switch two modes, one for the room and one for its things; each keeps
 * its own ending, which runs before the next one starts. The returned end closes whatever is still
 * open.
 */
import { newId } from '../../../model/ids';
import type { ItemDocument } from '../../../model/item';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { chooseThings, editThings } from '../items/drag';
import type { FlatPart } from '../room';
import { takeKeyedPointer, type FloorTool } from './floor-pointer';

/** While the room is edited, Shift and a press lay its pictures anew, and Alt and a press put a new thing there. */
export const editRoom: FlatPart = (client, stage, room) => {
  let leave: End = () => undefined;
  let choosing: End | undefined;
  const tool: FloorTool = {
    press({ x, y }, { altKey, shiftKey }) {
      // While the grids are being painted, these presses do nothing.
      if (stage.paints) return;
      if (shiftKey) {
        // A press on tile 3, 4 gives a shift of 0.03, 0.04. With both keys held, Shift decides.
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
            collision: false,
            room: room.id,
          },
        });
      }
    },
  };
  const endings = [
    tellWallsOfThings(client, () => stage.edits || choosing !== undefined),
    client.inbox.take('roomEdit', (_client, { object }) => {
      // Ends the tools of an earlier message first, or two sets would answer the same press.
      leave();
      stage.edits = object;
      const tools = object ? [takeKeyedPointer(client, stage, tool), editThings(client, stage)] : [];
      leave = () => tools.forEach((end) => end());
    }),
    client.inbox.take('itemEdit', (_client, { value, objectId }) => {
      // Also when choosing goes on with another object: the old choice ends before a new one
      // begins.
      choosing?.();
      client.editing.editsThings = value;
      stage.picks = Boolean(value);
      stage.picked = value ? objectId : undefined;
      choosing = value ? chooseThings(client, stage) : undefined;
    }),
    client.inbox.take('addObject', ({ things }, { object }) =>
      things.putObject({ ...object, objectId: object.objectId ?? newId() }),
    ),
  ];
  return () => {
    leave();
    choosing?.();
    client.editing.editsThings = false;
    endings.forEach((end) => end());
  };
};

/** Things that come together are told together. */
const TOGETHER = 300;

/** The game server learns at once what stands in the way now, from whoever has put it there. */
function tellWallsOfThings(client: Client, edits: () => boolean): End {
  const { inbox, things } = client;
  let timer = 0;
  const look = ({ collision }: ItemDocument) => {
    // Only things that block the way count, and only while somebody edits here.
    if (!collision || !edits()) return;
    window.clearTimeout(timer);
    // Each further thing starts the wait anew: changes at 0, 200 and 400 ms lead to one event at
    // 700.
    timer = window.setTimeout(() => inbox.processEvent(client, { kind: 'updateCollision' }), TOGETHER);
  };
  const heard = (['added', 'changed', 'removed'] as const).map((event) => things.on(event, look));
  return () => {
    // An event still waiting is dropped.
    window.clearTimeout(timer);
    for (const one of heard) things.off(one);
  };
}
