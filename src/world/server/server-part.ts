import { viewOf } from '../../model/room';
import type { WorldPart } from '../client/part';
import { tellOwnStanding } from './own-standing';
import { RoomLine } from './room-line';

/** Joins the game server of rooms that have one. In 3D rooms it tells signs and voices; the place is presence's. */
export const serverPart: WorldPart = {
  name: 'server',
  enter(client, room) {
    if (!room.gamepath) return undefined;
    const line = new RoomLine(client, room);
    const arrived = client.on('arrived', () => client.people.alone || line.open());
    client.game = line;
    const quiet = viewOf(room) === 'deep' ? tellOwnStanding(client) : undefined;
    return () => {
      client.off(arrived);
      quiet?.();
      client.game = undefined;
      line.close();
    };
  },
};
