import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { item, putInto, written } from './items';
import { edgeOf, rooms, small } from './rooms';
import { modelOf } from './things';

const DESK = '1644803653180';
const TILE = 64;

/** What lies there already, from the left. */
const NOTES: [name: string, text: string, x: number, y: number][] = [
  ['Recado do Tomás', 'Guardei uma fatia\nde bolo pra você.\nTomás', 12.4, 7.2],
  ['Recado em branco', 'Aqui cabe\no seu recado', 14.9, 8.7],
  ['Recado do Caio', 'Sexta no Horizonte:\nquem canta?', 13, 10.2],
];

/** A table in the plaza whose top is a small room: people leave notes and shared documents on it. */
export function writeDesk(book: Book): void {
  book.document(`rooms/${DESK}`, top);
  const put = putInto(book, DESK, { owner: 'tomas', space: 0, scale: { x: 1, y: 1, z: 1 } });
  for (const [name, text, x, y] of NOTES)
    put({
      name,
      text,
      position: { x, y, z: 0 },
      triggers: { onClick: [written(text)] },
    });
  const table = item(book, {
    room: rooms.plaza,
    location: 'ground',
    name: 'Mesa de recados',
    model: modelOf('side-table'),
    position: { x: -5.3, y: 13, z: 0 },
    rotation: { x: 0, y: 0, z: 0 },
    scale: { x: 1, y: 1, z: 1 },
    space: 0,
    static: true,
    triggers: { onClick: [{ kind: 'roomItem', param: { room: DESK, name: 'Mesa de recados' } }] },
  });
  book.document(`roomObjects/${rooms.plaza}/itens/${table.objectId}`, table);
}

const top: RoomRecord = {
  ...small,
  id: DESK,
  roomName: 'Mesa de recados',
  name: 'desk',
  company: 'praca',
  user: 'helena',
  admin: ['helena'],
  father: rooms.plaza,
  description: 'Bilhetes e documentos de quem passa pela praça.',
  keyWords: 'recados, notas',
  view: '2D',
  background2d: [{ bg: '/assets/rooms/desk/top.svg', x: 0, y: 0 }],
  shift: { x: 0, y: 0 },
  tileSize: TILE,
  characterScale: 1,
  nonisometric: true,
  // People look at the table and don’t stand on it. A phone shows the notes whole.
  menuConfig: { noAvatar: true },
  defaultPlace: { x: 13, y: 8, z: 0 },
  photoBackground: '/assets/rooms/around/floorboards.svg',
  defaultSpace: 0,
  border: { x: 0, y: 0, w: 19, h: 14 },
  collisions: edgeOf(19, 14),
  photo: '/assets/rooms/desk/top.svg',
  textures: {},
};
