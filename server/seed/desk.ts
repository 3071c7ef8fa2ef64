import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { item } from './items';
import { rooms } from './rooms';
import { modelOf } from './things';

const DESK = '1644803653180';
const TILE = 64;

/** A table in the plaza whose top is a small room: people leave notes and shared documents on it. */
export function writeDesk(book: Book): void {
  book.document(`rooms/${DESK}`, top);
  const table = item(book, {
    room: rooms.plaza,
    location: 'ground',
    name: 'Mesa de recados',
    model: modelOf('side-table'),
    position: { x: -4.2, y: 12.3, z: 0 },
    rotation: { x: 0, y: 0, z: 0 },
    scale: { x: 1, y: 1, z: 1 },
    space: 0,
    static: true,
    triggers: { onClick: [{ kind: 'roomItem', param: { room: DESK, name: 'Mesa de recados' } }] },
  });
  book.document(`roomObjects/${rooms.plaza}/itens/${table.objectId}`, table);
}

const top: RoomRecord = {
  id: DESK,
  roomName: 'Mesa de recados',
  name: 'desk',
  event: DEFAULT_WORLD,
  company: 'VANTORA',
  user: 'helena',
  admin: ['helena'],
  father: rooms.plaza,
  description: 'Bilhetes e documentos de quem passa pela praça.',
  keyWords: 'recados, notas',
  view: '2D',
  gamepath: platform.gameServer,
  background2d: [{ bg: '/assets/rooms/desk/top.svg', x: 0, y: 0 }],
  shift: { x: 0, y: 0 },
  tileSize: TILE,
  characterScale: 1,
  nonisometric: true,
  // Just above the notes, so that a phone shows them whole.
  defaultPlace: { x: 10, y: 8, z: 0 },
  defaultSpace: 0,
  border: { x: 0, y: 0, w: 19, h: 14 },
  photo: '/assets/rooms/desk/top.svg',
  collisions: [],
  transparencies: [],
  localTalks: [],
  textures: {},
};
