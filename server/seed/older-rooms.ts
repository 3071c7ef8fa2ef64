/*
 * Puts two room records into the book, the archive built here and the one that firstStroll
 * returns. The archive takes its grid size, offset, tile size, background and blocked cells from
 * one floor description, so that these agree with each other. Its two objects differ in form: one
 * has a text id and a numbered action, the other a numeric id and a named action, and a reader has
 * to cope with both.
 */
import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { firstStroll } from './first-stroll';
import { floorOf } from './homes';
import { rooms } from './rooms';
import { PARTY } from './tickets';
import { drawnOnTiles, type DrawnThing, pictureOf } from './things';

/** Rooms as the platform made them in its first years. */
export function writeOlderRooms(book: Book): void {
  for (const room of [archive(), firstStroll()]) book.document(`rooms/${room.id}`, room);
}

/** The older list of backgrounds, decorations with numbered actions: all that readers must still understand. */
function archive(): Omit<RoomRecord, 'roomObjects'> & { roomObjects: object[] } {
  const floor = floorOf('archive');
  // As counts these go into spaceSpec, but the background names its last cell, hence the minus
  // one: 16 columns would run from 0 to 15. The start place and the objects' positions are fixed
  // numbers that don't follow the floor, so check them when its size changes.
  const { columns, rows } = floor;
  const picture = (thing: DrawnThing) => ({ path: drawnOnTiles(thing).thumbnail, rows: 1, cols: 1 });
  return {
    id: rooms.archive,
    roomName: 'Arquivo da praça',
    name: 'empty',
    event: DEFAULT_WORLD,
    company: 'praca',
    admin: ['helena'],
    father: rooms.plaza,
    ...PARTY,
    gamepath: platform.gameServer,
    multiplayer: 20,
    // The shelves belong to the floor's picture: whoever came in behind one would stand on it.
    defaultPlace: { x: 7, y: 10 },
    spaceSpec: { columns: 1, rows: 1, x: columns, y: rows },
    shift: { x: floor.originX / floor.width, y: floor.originY / floor.height },
    tileSize: floor.tileWidth / 2,
    template: false,
    photoBackground: '/assets/rooms/around/floorboards.svg',
    background: [{ x: 0, y: 0, x0: 0, y0: 0, x1: columns - 1, y1: rows - 1, img: floor.bg, spa: [0] }],
    textures: {
      background: floor.bg,
      bola: pictureOf('ball'),
      jornal: picture('newspaper'),
      porta: picture('doorframe'),
    },
    collisions: floor.collisions,
    transparencies: [],
    localTalks: [],
    roomObjects: [
      {
        objectId: '1583020800000',
        position: { x: 5, y: 9 },
        texture: 'jornal',
        sizeDistortion: { x: 1.06, y: 1.06 },
        name: 'Jornal do bairro',
        action: 2,
        param: { link: '/' },
        collision: true,
        collisionData: { x: 0, y: 0, width: 1, height: 1 },
      },
      {
        objectId: 1583020800001,
        position: { x: 1, y: 13, z: 0 },
        texture: 'porta',
        sizeDistortion: { x: 1.06, y: 1.06 },
        name: 'Porta dos fundos',
        action: 'eventDoor',
        param: { roomToGo: rooms.plaza, teleport: { x: 1, y: 14 } },
      },
    ],
  };
}
