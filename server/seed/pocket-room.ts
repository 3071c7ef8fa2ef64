/*
 * Writes a room for augmented reality, in which a duck and a cup appear on markers, and a table on
 * the plaza that leads into it. The room's record is stored first; then its two items and the
 * table go through `put`, which takes the target room with each call.
 */
import type { ItemDocument } from '../../src/model/item';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { action, putInto, standing, written } from './items';
import { rooms } from './rooms';
import { modelOf, pictureOf } from './things';

/** A room that stands on printed markers, on whatever table they lie. */
const POCKET = '1644803653178';
/**
 * Paths without an ending: `onMarker` adds it, so the duck's pattern is
 * `/assets/markers/pato.patt`.
 */
const markers = { duck: '/assets/markers/pato', cup: '/assets/markers/cafe' };

export function writePocketRoom(book: Book): void {
  book.document(`rooms/${POCKET}`, pocket());
  const put = (room: string, fields: ItemDocument) => putInto(book, room)(fields);
  // What both items share. Callers spread it first and add name, model and triggers. The position
  // stays at the origin, and `size` scales the three axes alike.
  const onMarker = (marker: string, size: number): ItemDocument => ({
    kind: 'AR',
    pattern: `${marker}.patt`,
    position: { x: 0, y: 0, z: 0 },
    // Markers lie with their own up along y.
    rotation: { x: -Math.PI / 2, y: 0, z: 0 },
    scale: { x: size, y: size, z: size },
    space: 0,
  });
  put(POCKET, {
    ...onMarker(markers.duck, 2),
    name: 'Pato de bolso',
    thumbnail: pictureOf('ball'),
    model: modelOf('duck'),
    triggers: { onClick: [action('audioShow', { url: '/assets/sounds/cafe.mp3' })] },
  });
  put(POCKET, {
    ...onMarker(markers.cup, 5),
    name: 'Cafezinho',
    thumbnail: pictureOf('coffee'),
    model: modelOf('cup'),
    triggers: { onClick: [written('Forte, sem açúcar, e cabe em qualquer mesa.')] },
  });
  // Leads to the origin of space 0, the same spot as the `defaultPlace` of the room.
  const way = action('door', {
    kind: 'toRoom',
    roomToGo: POCKET,
    space: 0,
    x: 0,
    y: 0,
    z: 0,
    nextAngle: 0,
    teleport: false,
  });
  put(rooms.plaza, {
    ...standing({ x: 5.3, y: 13, z: 0, yaw: 2.8 }, 0.5, 0.5, 0.5),
    name: 'A praça na sua mesa',
    thumbnail: pictureOf('camera'),
    model: modelOf('side-table'),
    triggers: { onClick: [way], onOver: [action('tooltip')] },
  });
}

const pocket = (): RoomRecord => ({
  id: POCKET,
  event: DEFAULT_WORLD,
  roomName: 'Praça de bolso',
  name: 'bolso',
  company: 'praca',
  user: 'helena',
  admin: ['helena'],
  father: rooms.plaza,
  ar: true,
  gamepath: '',
  multiplayer: 0,
  defaultPlace: { x: 0, y: 0, z: 0 },
  photo: '/assets/markers/table.webp',
  description: 'Os marcadores estão na entrada: aponte a câmera, e o pato aparece.',
  keyWords: 'câmera, marcador',
  textures: {},
});
