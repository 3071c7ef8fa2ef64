import type { ObjectData } from '../../game/records';
import type { Client } from '../client/client';

/** What the shell lets everybody in the room know: the game server passes it on, from those who may. */
export function takeForwards({ inbox }: Client): void {
  inbox.take('updateObjectParams', ({ game }, { param }) =>
    game?.send('updateObjectParams', { param: param as { objectId: string; param: ObjectData } }),
  );
  inbox.take('updateObject', ({ game }, { object }) =>
    game?.send('updateObject', { object: { ...object } as ObjectData }),
  );
  inbox.take('muteAll', ({ game }, { params }) => params && game?.send('muteAll', params as ObjectData));
  inbox.take('updateRoomVideo', ({ game, room }, { params }) =>
    game?.send('updateRoomVideo', { ...params, room: room.id }),
  );
}
