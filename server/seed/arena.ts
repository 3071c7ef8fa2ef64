/*
 * Seeds a sword-fighting room and links it to the plaza in both directions. `writeArena` drives
 * everything: it stores the room record, then two dialogs, then the items of the ring, and last
 * the door and the doorkeeper that belong to the plaza. Dialogs and figures meet through ids:
 * `trainer` and `doorkeeper` take `id` and `name` from the dialog constants, so a click on them
 * names the record stored under `npcs/`. The size of the ring and the arrival point are shared
 * constants, which walls, border and doors build on.
 */
import type { ItemDocument } from '../../src/model/item';
import type { NpcDialog } from '../../src/model/npc';
import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { GridRectangle, RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { neighbourOf } from './figures';
import { action, before, nameSign, putInto, standing } from './items';
import { placeFiles } from './places';
import { rooms } from './rooms';
import { drawnOnTiles, modelOf, pictureOf } from './things';

/**
 * Fixed rather than drawn from `book.nextId()`: the room's path, the items put into it and the
 * door on the plaza all have to name the same id.
 */
export const ARENA = '1644803653170';

/** The floor's picture: its size, where the room's corner lies on it, and the length of a tile. */
const FLOOR = { src: '/assets/rooms/arena/floor.svg', width: 2048, height: 1210, x: 1024, y: 150, tile: 64 };
/**
 * Tiles along each edge of the square ring, so free tiles run from 0 to 13. Border and walls
 * follow this number, but the picture in `FLOOR` and the hand-set positions of fighters, trainer
 * and exit do not.
 */
const SIDE = 14;
/** At the edge of the sand, out of reach of whoever fights in the ring, which one sees whole. */
const ENTRY = { x: 10, y: 10, z: 0 };

/** Blunt swords, sand, and two who never say no: a room where people fight, and may. */
export function writeArena(book: Book): void {
  // `Book.document` throws on a path that is already taken, so this can run only once for each
  // book.
  book.document(`rooms/${ARENA}`, arena());
  for (const npc of [coach, porter]) book.document(`npcs/${npc.id}`, npc);
  [...fighters(), trainer(), wayOut()].forEach(putInto(book, ARENA, {}));
  // These two go to the plaza and not to the ring: they are what a visitor meets before entering.
  [wayIn(), doorkeeper()].forEach(putInto(book, rooms.plaza, {}));
}

function arena(): RoomRecord {
  // Four strips, one tile thick, lie just outside the ring. With `SIDE` 14, the first covers x
  // from -1 to 14 at y -1, the second the same at y 14. Both are `SIDE + 2` long and so fill the
  // corners, which leaves the side strips at x -1 and x 14 only y 0 to 13 to close.
  const wall = (x: number, y: number, w: number, h: number): GridRectangle => ({ x, y, w, h, v: 1 });
  // `shift` is given as a fraction of the picture, not in pixels: 1024 / 2048 is 0.5 across and
  // 150 / 1210 about 0.12 down. A new floor picture therefore needs all the numbers in `FLOOR`
  // changed together.
  return {
    id: ARENA,
    roomName: 'Roda de Espadas',
    name: 'arena',
    event: DEFAULT_WORLD,
    company: 'praca',
    user: 'helena',
    admin: ['helena'],
    father: rooms.plaza,
    description: 'Espadas de madeira, areia fofa e ninguém sai machucado.',
    keyWords: 'jogo, luta, areia',
    combat: true,
    view: '2D',
    gamepath: platform.gameServer,
    multiplayer: 20,
    roomLimit: 20,
    voiceStatus: 0,
    jitsiKey: true,
    background2d: [{ bg: FLOOR.src, x: 0, y: 0 }],
    photoBackground: '/assets/rooms/around/lawn.svg',
    shift: { x: FLOOR.x / FLOOR.width, y: FLOOR.y / FLOOR.height },
    tileSize: FLOOR.tile,
    characterScale: 1,
    nonisometric: false,
    defaultPlace: ENTRY,
    defaultSpace: 0,
    border: { x: 0, y: 0, w: SIDE, h: SIDE },
    photo: FLOOR.src,
    collisions: [
      wall(-1, -1, SIDE + 2, 1),
      wall(-1, SIDE, SIDE + 2, 1),
      wall(-1, 0, 1, SIDE),
      wall(SIDE, 0, 1, SIDE),
    ],
    transparencies: [],
    localTalks: [],
    textures: {},
  };
}

/**
 * Callers spread this first and add their own fields after it, so whatever they name again wins.
 * `size` fills all three dimensions alike.
 */
const onTile = (x: number, y: number, size = 1): ItemDocument => ({
  position: { x, y, z: 0 },
  rotation: { x: 0, y: 0, z: 0 },
  scale: { x: 1, y: 1, z: 1 },
  dimension: { x: size, y: size, z: size },
  space: 0,
  static: true,
});

/** They wander about the ring, fight whoever comes near, and run after whoever has hit them. */
function fighters(): ItemDocument[] {
  // The weapon's number goes into both `hit` and `stadmg`, while `hpdmg` stays at 20 for
  // everybody. Faísca thus gets 20, 20, 20 and Trovão 45, 20, 45. `id` and `idx` repeat the place
  // in the list.
  const skills = (weapon: number) => [
    { id: 0, idx: 0, kind: 'hit', mod: 1, value: weapon },
    { id: 1, idx: 1, kind: 'hpdmg', mod: 0.65, value: 20 },
    { id: 2, idx: 2, kind: 'stadmg', mod: 0.5, value: weapon },
  ];
  // Both start farther from `ENTRY` than their `radius` of 3. Trovão, the nearer one, is 6 tiles
  // off in x and 2 in y, about 6.3 in all. Check this distance again when moving a fighter, the
  // entry or the radius.
  return [
    { id: 'faisca', name: 'Faísca', x: 6, y: 4, hitPoints: 30, weapon: 20 },
    { id: 'trovao', name: 'Trovão', x: 4, y: 8, hitPoints: 60, weapon: 45 },
  ].map(({ id, name, x, y, hitPoints, weapon }) => {
    // Here one id serves for both the figure and the npc, unlike the trainer and the doorkeeper,
    // whose figures are filed under other names.
    const { avatar, profile_picture } = neighbourOf(id);
    const strength = { hostile: true, hitPoints, staminaPoints: 30, radius: 3, skills: skills(weapon) };
    // `triggers` stays empty, so a click starts no talk, and `writeArena` stores no dialog for the
    // fighters either.
    return {
      ...onTile(x, y),
      kind: 'npc',
      name,
      thumbnail: String(avatar),
      param: { nid: id, npcId: id, name, avatar, profile_picture, ...strength },
      triggers: {},
    };
  });
}

/**
 * Each `pt` in `wording` repeats the welcome, a question or an answer letter for letter.
 * `Book.document` leaves out glossary entries whose `pt` already occurs here, so these
 * translations take precedence. Whoever edits a text above has to edit its `pt` as well.
 */
const coach: NpcDialog & { name: string; company: string } = {
  id: 'tia-ju',
  name: 'Tia Ju',
  company: 'praca',
  event: DEFAULT_WORLD,
  thumbnail: pictureOf('medal'),
  welcome: 'Entra na roda e chega perto de alguém: a espada é de madeira e sabe o que fazer.',
  questions: [
    {
      id: 1,
      question: 'E se eu perder?',
      answer: 'Você acorda aqui do meu lado, inteirinho. O orgulho demora um pouco mais.',
    },
    {
      id: 2,
      question: 'Quem eu enfrento primeiro?',
      answer: 'O Faísca. O Trovão só depois que o Faísca pedir água.',
    },
  ],
  wording: [
    {
      pt: 'Entra na roda e chega perto de alguém: a espada é de madeira e sabe o que fazer.',
      es: 'Entra en la rueda y acércate a alguien: la espada es de madera y sabe qué hacer.',
      en: 'Step into the ring and walk up to somebody: the sword is wooden and knows what to do.',
    },
    { pt: 'E se eu perder?', es: '¿Y si pierdo?', en: 'What if I lose?' },
    {
      pt: 'Você acorda aqui do meu lado, inteirinho. O orgulho demora um pouco mais.',
      es: 'Despiertas aquí a mi lado, enterito. El orgullo tarda un poco más.',
      en: 'You wake up right here beside me, in one piece. Pride takes a little longer.',
    },
    {
      pt: 'Quem eu enfrento primeiro?',
      es: '¿A quién me enfrento primero?',
      en: 'Who do I take on first?',
    },
    {
      pt: 'O Faísca. O Trovão só depois que o Faísca pedir água.',
      es: 'A Faísca. A Trovão, solo cuando Faísca pida agua.',
      en: 'Faísca. Trovão only once Faísca has asked for water.',
    },
  ],
};

/** Answers in his own words, typed or spoken. */
const porter: NpcDialog & { name: string; company: string } = {
  id: 'bento',
  name: 'Bento',
  company: 'praca',
  event: DEFAULT_WORLD,
  thumbnail: pictureOf('key'),
  isAI: true,
  voice: 'onyx',
  welcome: 'Opa! Eu cuido da porta da Roda. Pergunta o que quiser, por escrito ou falando.',
  questions: [
    {
      id: 1,
      question: 'O que tem atrás dessa porta?',
      answer: 'Uma roda de areia, espadas de madeira e o Trovão, que finge que é bravo.',
    },
    {
      id: 2,
      question: 'Dói perder?',
      answer: 'Só no orgulho. Você volta para a entrada inteirinho.',
    },
  ],
  wording: [
    {
      pt: 'Opa! Eu cuido da porta da Roda. Pergunta o que quiser, por escrito ou falando.',
      es: '¡Buenas! Yo cuido la puerta de la Rueda. Pregunta lo que quieras, escrito o hablado.',
      en: 'Hello there! I mind the door to the Ring. Ask me anything, typed or out loud.',
    },
    {
      pt: 'O que tem atrás dessa porta?',
      es: '¿Qué hay detrás de esta puerta?',
      en: 'What is behind this door?',
    },
    {
      pt: 'Uma roda de areia, espadas de madeira e o Trovão, que finge que é bravo.',
      es: 'Una rueda de arena, espadas de madera y Trovão, que finge ser bravo.',
      en: 'A ring of sand, wooden swords, and Trovão, who pretends to be fierce.',
    },
    { pt: 'Dói perder?', es: '¿Duele perder?', en: 'Does losing hurt?' },
    {
      pt: 'Só no orgulho. Você volta para a entrada inteirinho.',
      es: 'Solo en el orgullo. Vuelves a la entrada enterito.',
      en: 'Only your pride. You are back at the entrance in one piece.',
    },
  ],
};

function doorkeeper(): ItemDocument {
  // The figure is looked up as `porter`, but the dialog's id is `bento`. `npcId` has to be the
  // latter, since the record lies at `npcs/bento`.
  const { avatar, avatarUrl, profile_picture } = neighbourOf('porter');
  const { id, name } = porter;
  const reasoning = {
    ia: 'ai',
    personality: 'Você é Bento, porteiro da Roda de Espadas, curto e bem-humorado.',
  };
  // A click passes only the npc's id. The `onClose` talk also carries the voice and the
  // `reasoning` with his personality, bounded by `dx` and `dy` of 2.2. He stands about two units
  // from the door in `wayIn`, so the two should move together.
  return {
    ...standing({ x: 10.6, y: 4.2, z: 0, yaw: -2.3 }, 1, 1, 2),
    kind: 'npc',
    name,
    thumbnail: String(avatar),
    model: String(avatarUrl),
    param: { nid: id, npcId: id, name, avatar, profile_picture, model: avatarUrl },
    static: true,
    triggers: {
      onClick: [action('npcTalk', { npcId: id })],
      onClose: [action('npcTalk', { npcId: id, dx: 2.2, dy: 2.2, voice: porter.voice, reasoning })],
    },
  };
}

function trainer(): ItemDocument {
  const { avatar, profile_picture } = neighbourOf('coach');
  const { id, name } = coach;
  // No `hostile`, hit points or skills, and a `radius` of 0, set her apart from the fighters. She
  // stands two tiles from `ENTRY`, next to where people arrive.
  return {
    ...onTile(12, 10),
    kind: 'npc',
    name,
    thumbnail: String(avatar),
    param: { nid: id, npcId: id, name, avatar, profile_picture, radius: 0 },
    triggers: { onClick: [action('npcTalk', { npcId: id })] },
  };
}

function wayOut(): ItemDocument {
  // The arrival point comes from the plaza's own place file, so this door follows when that place
  // is moved. Its `yaw` becomes `nextAngle`, the way one faces on arrival.
  const { x, y, z, yaw } = placeFiles('plaza').defaultPlace;
  const way = { kind: 'toRoom', roomToGo: rooms.plaza, space: 0, x, y, z, nextAngle: yaw, teleport: false };
  // Row 13 is the last one inside the walls, three tiles from `ENTRY` in the same column.
  return {
    ...onTile(10, 13),
    ...drawnOnTiles('doorframe'),
    name: 'Praça da Fonte',
    triggers: { onClick: [action('door', way)] },
  };
}

/** A door on the square. */
function wayIn(): ItemDocument {
  // `ENTRY` supplies x, y and z, the same point as the room's `defaultPlace`, so the door and any
  // other arrival that uses the default end up on one tile.
  const way = { kind: 'toRoom', roomToGo: ARENA, space: 0, ...ENTRY, nextAngle: 0, teleport: false };
  // The yaw of 2.15 is written twice, here and in `before` for the name sign. Turn the door and
  // both have to change, or the sign no longer fits its front.
  return {
    ...standing({ x: 12.5, y: 3.5, z: 0, yaw: 2.15 }, 1.5, 0.9, 2.5),
    name: 'Roda de Espadas',
    model: modelOf('door-red'),
    thumbnail: pictureOf('door'),
    static: true,
    triggers: {
      onClick: [action('door', way)],
      onClose: [nameSign('⚔️ Roda de Espadas', 6, 2, before(2.15, 0.7))],
    },
  };
}
