/*
 * Adds a practice yard to the demo world: its room record, a circle of sand, an opponent and a
 * pair of doors joining it to the plaza. `writeSparring` files the room and then puts the items
 * into it, with one door going into the plaza instead. The ring's position is shared by the sand
 * and the opponent, so moving `RING` moves both.
 */
import type { ItemDocument } from '../../src/model/item';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { neighbourOf } from './figures';
import { action, before, nameSign, putInto, standing } from './items';
import { placeFiles } from './places';
import { place3D, rooms, small } from './rooms';
import { modelOf, pictureOf } from './things';

const SPARRING = '1644803653190';
const SAND = '/assets/rooms/ring/sand.svg';
/** Ahead of whoever comes in, who can walk around it. */
const RING = { x: 0, y: -1, radius: 3.4 };

/** A walled yard in the early morning: a circle of sand, somebody to practise with, and room to walk around both. */
export function writeSparring(book: Book): void {
  book.document(`rooms/${SPARRING}`, yard());
  const put = (room: string, fields: ItemDocument) => putInto(book, room)(fields);
  const { x, y, radius } = RING;
  // The circle is as wide as twice the radius, 6.8 metres, and lies two centimetres above the
  // floor.
  put(SPARRING, {
    ...standing({ x, y, z: 0.02, yaw: 0 }, 2 * radius, 2 * radius, 0.01),
    name: 'Roda de areia',
    thumbnail: SAND,
  });
  put(SPARRING, partner());
  const plaza = placeFiles('plaza').defaultPlace;
  // Each door leads to the default place of the room behind it, so whoever passes arrives where
  // that room's visitors start.
  put(SPARRING, door({ x: -4.4, y: 6.9, z: 0, yaw: -0.9 }, 'Praça da Fonte', rooms.plaza, plaza));
  put(
    rooms.plaza,
    door(
      { x: 17.6, y: 6.6, z: 0, yaw: 1.8 },
      '⚔️ Treino na areia',
      SPARRING,
      placeFiles('yard').defaultPlace,
    ),
  );
}

type Spot = { x: number; y: number; z: number; yaw: number };

/**
 * The last parameter is taken apart: `yaw` becomes `nextAngle`, the direction faced on arrival,
 * and the remaining coordinates go into the action as the target.
 */
function door(spot: Spot, name: string, roomToGo: string, { yaw, ...to }: Spot): ItemDocument {
  const way = { kind: 'toRoom', roomToGo, space: 0, ...to, nextAngle: yaw, teleport: false };
  return {
    ...standing(spot, 1.5, 0.9, 2.5),
    name,
    model: modelOf('door-red'),
    thumbnail: pictureOf('door'),
    triggers: { onClick: [action('door', way)], onClose: [nameSign(name, 6, 2, before(spot.yaw, 0.7))] },
  };
}

/** Never leaves the sand, and lets everybody go who does. */
function partner(): ItemDocument {
  const { avatar, avatarUrl, profile_picture } = neighbourOf('sparring');
  // These values are spread into `param`, beside the skills. The radius of 1.9 stays well inside
  // the 3.4 of the sand; keep it smaller when changing either.
  const strength = { hostile: true, hitPoints: 40, staminaPoints: 30, radius: 1.9 };
  const skills = [
    { id: 0, idx: 0, kind: 'hit', mod: 1, value: 20 },
    { id: 1, idx: 1, kind: 'hpdmg', mod: 0.65, value: 20 },
    { id: 2, idx: 2, kind: 'stadmg', mod: 0.5, value: 25 },
  ];
  // Look and name are given twice, on the item and again in `param`, so a change to one has to be
  // made in the other.
  return {
    ...standing({ x: RING.x, y: RING.y, z: 0, yaw: 0 }, 1, 1, 2),
    kind: 'npc',
    name: 'Relâmpago',
    thumbnail: String(avatar),
    model: String(avatarUrl),
    param: {
      nid: 'relampago',
      name: 'Relâmpago',
      avatar,
      profile_picture,
      model: avatarUrl,
      ...strength,
      skills,
    },
    triggers: {},
  };
}

/**
 * `small` must follow `place3D`, whose 65 and 40 for `multiplayer` and `roomLimit` it replaces
 * with 20 and 20.
 */
const yard = (): RoomRecord => ({
  ...place3D('yard'),
  ...small,
  id: SPARRING,
  roomName: 'Treino na areia',
  name: 'treino',
  company: 'praca',
  user: 'helena',
  admin: ['helena'],
  father: rooms.plaza,
  description: 'Cedo, antes do café abrir: pise na areia e a espada de madeira já está na sua mão.',
  keyWords: 'jogo, luta, areia',
  combat: true,
  textures: {},
});
