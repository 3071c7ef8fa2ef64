import type { ObjectData } from '../../game/records';
import type { Client } from '../client/client';

/** What the shell lets everybody in the room know: the game server passes it on, from those who may. */
export function takeForwards({ inbox }: Client): void {
  inbox.take('updateObjectParams', ({ game, things }, { param }) => {
    if (game?.connected)
      game.send('updateObjectParams', { param: param as { objectId: string; param: ObjectData } });
    else things.putParam(param.objectId, param.param);
  });
  inbox.take('updateObject', ({ game, things }, { object }) => {
    if (game?.connected) game.send('updateObject', { object: { ...object } as object as ObjectData });
    else things.putObject(object);
  });
  inbox.take('muteAll', ({ game }, { params }) => params && game?.send('muteAll', params as ObjectData));
  inbox.take('letIn', ({ game }, { params }) => game?.send('letIn', params));
  inbox.take('updateRoomVideo', ({ game, room }, { params }) =>
    game?.send('updateRoomVideo', { ...params, room: room.id }),
  );
}
