/*
 * Seeds the beach room, all that stands on it, and a door to it on the plaza. Room colours and
 * lamps both start from the hour of `book.now`, and `keepBeachLight` later updates the same
 * records by the clock. That is why the lamps carry fixed ids that match the keys of `LAMPS`.
 */
import type { ItemDocument } from '../../src/model/item';
import type { RoomRecord } from '../../src/model/room';
import { BEACH, beachColours, lampAt } from './beach-light';
import type { Book } from './book';
import { action, putInto, saying, standing, written } from './items';
import { npcParam } from './npcs';
import { placeFiles } from './places';
import { rooms, small } from './rooms';
import { drawnOnTiles, modelOf, pictureOf, type DrawnThing } from './things';

/** On the sand, with the sea ahead. */
const ARRIVAL = { x: 26, y: 25, z: 0 };

/** A beach on layers of tiles. What the light does to it is in `beach-light.ts`. */
export function writeBeach(book: Book): void {
  book.document(`rooms/${BEACH}`, beach(book));
  // `getHours` gives local time, as in `beach` and `keepBeachLight`, so lamps and colours agree on
  // the hour.
  things(new Date(book.now).getHours()).forEach(putInto(book, BEACH));
  const to = { kind: 'toRoom', roomToGo: BEACH, space: 0, ...ARRIVAL, nextAngle: 0, teleport: false };
  putInto(
    book,
    rooms.plaza,
  )({
    ...standing({ x: -17.5, y: 11.4, z: 0, yaw: -1.7 }, 1.5, 0.9, 2.5),
    name: 'Praia do Farolete',
    model: modelOf('door-sea'),
    thumbnail: pictureOf('umbrella'),
    triggers: {
      onClick: [action('door', to)],
      onClose: [
        saying(
          {
            pt: 'Praia do Farolete\nOuve o mar?',
            es: 'Playa del Farito\n¿Oyes el mar?',
            en: 'Little Light Beach\nHear the sea?',
          },
          3.1,
          5,
        ),
      ],
    },
  });
}

function beach(book: Book): RoomRecord {
  // `small` supplies the defaults and has to come first, as the fields below override it. The key
  // `bola` in `textures` is the name the ball refers to in its `texture`.
  return {
    ...small,
    id: BEACH,
    roomName: 'Praia do Farolete',
    name: 'praia',
    company: 'praca',
    user: 'helena',
    admin: ['helena'],
    father: rooms.plaza,
    description: 'Areia de manhã, brasa às seis, e à noite só o farolete. Volte a outra hora: é outra praia.',
    keyWords: 'praia, mar, bola',
    view: '2D',
    tileMap: '/assets/tiles/beach/map.json',
    colors: beachColours(new Date(book.now).getHours()),
    tileSize: 64,
    characterScale: 1,
    nonisometric: false,
    defaultPlace: ARRIVAL,
    defaultSpace: 0,
    photo: '/assets/tiles/beach/photo.jpg',
    textures: { bola: pictureOf('ball') },
  };
}

/**
 * `drawnOnTiles` comes last here, but items spread `on` first and may still replace its fields, as
 * the ball does with its thumbnail.
 */
const on = (x: number, y: number, thing: DrawnThing, foot = 1): ItemDocument => ({
  position: { x, y, z: 0 },
  rotation: { x: 0, y: 0, z: 0 },
  scale: { x: 1, y: 1, z: 1 },
  space: 0,
  ...drawnOnTiles(thing, foot),
});

/**
 * `hour` matters only to the three lamps: at 18 `lampAt` gives them a light, at 6 an empty list.
 */
function things(hour: number): ItemDocument[] {
  const { x, y, z, yaw } = placeFiles('plaza').defaultPlace;
  const home = { kind: 'toRoom', roomToGo: rooms.plaza, space: 0, x, y, z, nextAngle: yaw, teleport: false };
  const param = npcParam('tiao');
  const waves = { url: '/assets/sounds/waves.mp3' };
  // The lighthouse and its light are two items on one spot because `lampAt` sets `onClose` anew on
  // each change of hour. In a single item that would wipe out the sound of the waves. A lamp whose
  // `objectId` differs from its key in `LAMPS` would keep its first state, since the update looks
  // it up by that path.
  return [
    {
      ...on(28.6, 19.6, 'lighthouse'),
      name: 'Farolete',
      triggers: {
        onClick: [written('Acende às seis, apaga às seis.\nNo meio, conta barcos: hoje foram dois.')],
        onClose: [action('audioShow', { ...waves, dx: 16, dy: 16 })],
      },
    },
    // Within the lighthouse: what it says and how it sounds are its own.
    {
      ...on(28.6, 19.6, 'lighthouse'),
      ...lampAt('1709350000001', hour),
      objectId: '1709350000001',
      name: 'Luz do farolete',
      thumbnail: '',
    },
    {
      ...on(27.4, 23.4, 'lantern'),
      ...lampAt('1709350000002', hour),
      objectId: '1709350000002',
      name: 'Lanterna',
    },
    {
      ...on(22, 22, 'lantern'),
      ...lampAt('1709350000003', hour),
      objectId: '1709350000003',
      name: 'Lanterna',
    },
    { ...on(23, 18, 'boat'), name: 'Canoa do Tião' },
    { ...on(31, 25, 'coconut-bar', 2), name: 'Coco gelado', collision: true },
    {
      ...on(30, 27, 'coconut-bar'),
      kind: 'npc',
      name: String(param.name),
      thumbnail: String(param.avatar),
      dimension: { x: 1, y: 1, z: 1 },
      param: { ...param, radius: 0 },
      triggers: { onClick: [action('npcTalk', { npcId: 'tiao' })] },
    },
    { ...on(21, 25, 'beach-shade'), name: 'Guarda-sol', collision: true },
    {
      ...on(25, 23, 'lantern'),
      kind: 'ball',
      name: 'Bola',
      texture: 'bola',
      thumbnail: pictureOf('ball'),
      dimension: { x: 0.6, y: 0.6, z: 0.6 },
      static: false,
    },
    {
      ...on(27, 29, 'doorframe'),
      name: 'Praça da Fonte',
      collision: true,
      triggers: { onClick: [action('door', home)] },
    },
  ];
}
