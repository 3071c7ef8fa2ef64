/*
 * Adds a room made of street views and a sign in the plaza that leads there. Both ends take the
 * first entry of streetViews: the door names its id as the space to enter, and the room offers
 * that space as its default and its only background. The list must therefore hold at least one
 * view, or reading the id throws.
 */
import type { PanoramaSpace, RoomRecord } from '../../src/model/room';
import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import { streetViews } from '../standins/street-views';
import type { Book } from './book';
import { action, item, standing } from './items';
import { placeFiles } from './places';
import { rooms } from './rooms';
import { modelOf, pictureOf } from './things';

/** A room whose pictures are street views: one goes wherever a street was photographed. */
const STREETS = '1644803653191';

export function writeStreets(book: Book): void {
  book.document(`rooms/${STREETS}`, streets());
  const way = action('door', {
    kind: 'toRoom',
    roomToGo: STREETS,
    space: streetViews[0]!.id,
    x: 0,
    y: 0,
    z: 0,
    teleport: false,
  });
  const sign = item(book, {
    ...standing({ x: -10.9, y: 4.4, z: 0, yaw: 2.2 }, 0.5, 0.5, 0.6),
    room: rooms.plaza,
    location: 'ground',
    static: true,
    name: 'Passeio pelas ruas',
    thumbnail: pictureOf('map'),
    model: modelOf('side-table'),
    triggers: { onClick: [way], onOver: [action('tooltip')] },
  });
  // item() has to run first, as the sign is filed under the objectId found on its result.
  book.document(`roomObjects/${rooms.plaza}/itens/${sign.objectId}`, sign);
}

function streets(): RoomRecord {
  const [first] = streetViews;
  // Only the first view is written into the room, and defaultSpace below has to name this same id.
  const begin: PanoramaSpace = { id: first!.id, name: 'Rua da praça', pbig: first!.picture, ra: 20 };
  return {
    id: STREETS,
    roomName: 'Passeio pelas ruas',
    event: DEFAULT_WORLD,
    company: 'praca',
    gamepath: platform.gameServer,
    user: 'lucia',
    admin: ['lucia'],
    father: rooms.plaza,
    photo: placeFiles('plaza').thumbnail,
    multiplayer: 12,
    roomLimit: 40,
    jitsiKey: true,
    version: 1,
    defaultPlace: { x: 0, y: 0, z: 0 },
    defaultSpace: first!.id,
    backgroundMap: true,
    backgroundPhoto: [begin],
    textures: {},
  };
}
