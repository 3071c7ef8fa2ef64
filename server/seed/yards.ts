import { FURNITURE } from '../../src/model/furniture';
import type { ItemDocument } from '../../src/model/item';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { furniture } from './furniture';
import { hostAt } from './homes';
import { action, putInto, soundsAt, written } from './items';
import { placeFiles } from './places';
import { rooms } from './rooms';

/** A piece of furniture, where its middle is in metres, and which way it looks if not to the viewer. */
type Piece = [look: string, x: number, y: number, side?: keyof typeof TURNS];

/** Things look into the corners of their tile; over square ones these are its sides. */
const TURNS = { right: -Math.PI / 4, back: (-3 * Math.PI) / 4, left: (3 * Math.PI) / 4 };
const FRONT = Math.PI / 4;

interface Yard {
  owner: string;
  description: string;
  /** Who is there when the owner is out. */
  friend: [id: string, x: number, y: number];
  pieces: Piece[];
  /** The piece that sounds for who comes near, and again at a click. */
  sounding: [piece: Piece, sound: string];
  /** The piece that tells what its owner has to say. */
  telling: [piece: Piece, text: string];
}

/** Plots whose owners have furnished the house that stood there, by their ids. */
const yards: Record<string, Yard> = {
  '1709330000004': {
    owner: 'beatriz',
    description: 'Um pomar para pintar ao ar livre. As laranjas são de quem passar.',
    friend: ['marlene', 7.5, 1.5],
    pieces: [
      ['bookcase', 2.7, 0.3],
      ['plant-tall', 5.6, 0.5],
      ['armchair-sun', 2.5, 2.5, 'right'],
      ['rug-round', 4.5, 2.5],
      ['coffee-table', 4.5, 2.3],
      ['pouf-clay', 4.5, 3.5],
      ['picture-stand', 8.6, 0.6],
      ['picture-stand', 10.1, 0.6],
      ['desk', 9.5, 2.7],
      ['chair-oak', 9.5, 3.5, 'back'],
      ['plant-low', 10.6, 4.5],
      ['bench', 3.5, 7.5],
      ['bicycle', 9.8, 7.5],
    ],
    sounding: [['flower-box', 12.3, 6.8], 'birds'],
    telling: [['picture-stand', 5.3, 7.9], 'Pinte a árvore que quiser.\nEla não se mexe.\nBia'],
  },
  '1709330000005': {
    owner: 'tomas',
    description: 'O bonde passa, o café fica. Mesas com vista para o morro.',
    friend: ['teo', 5.5, 1.5],
    pieces: [
      ['plant-tall', 2.6, 0.5],
      ['bookcase', 4.6, 0.3],
      ['bistro-table', 3.5, 3.5],
      ['bistro-chair-clay', 2.5, 3.5, 'right'],
      ['bistro-chair-teal', 4.5, 3.5, 'left'],
      ['sofa-teal', 9, 0.5],
      ['rug-long', 9, 2.2],
      ['coffee-table', 9, 2.1],
      ['bistro-table', 9.5, 4.5],
      ['bistro-chair-teal', 8.5, 4.5, 'right'],
      ['bistro-chair-clay', 10.5, 4.5, 'left'],
      ['bistro-table', 1.5, 8.5],
      ['bistro-chair-clay', 0.5, 8.5, 'right'],
      ['bistro-chair-teal', 2.5, 8.5, 'left'],
      ['parasol', 1.5, 8.1],
      ['bistro-table', 11.5, 8.5],
      ['bistro-chair-teal', 10.5, 8.5, 'right'],
      ['bistro-chair-clay', 12.5, 8.5, 'left'],
      ['parasol', 11.5, 8.1],
    ],
    sounding: [['high-table', 3.4, 0.7], 'cafe'],
    telling: [['picture-stand', 4.6, 6.6], 'O próximo bonde é sempre\no que você não vai pegar.\nTomás'],
  },
  '1709330000006': {
    owner: 'caio',
    description: 'Um palco no quintal. Quem traz o violão canta primeiro.',
    friend: ['jurema', 7.5, 1.7],
    pieces: [
      ['podium', 4.2, 1.1],
      ['microphone', 4.2, 1.3],
      ['speaker', 2.5, 1],
      ['lantern', 6.8, 0.5],
      ['sofa-clay', 9, 0.5],
      ['plant-low', 10.6, 0.5],
      ['rug-long', 9, 2.5],
      ['pouf-teal', 9.5, 2.5],
      ['pouf-clay', 8.5, 2.5],
      ['high-table', 3.5, 3.5],
      ['bar-stool', 2.5, 3.5, 'right'],
      ['bar-stool', 4.5, 3.5, 'left'],
      ['lantern', 10.5, 4.3],
      ['bicycle', 0.7, 4.6, 'left'],
      ['bench', 12.5, 4.5, 'left'],
    ],
    sounding: [['speaker', 5.9, 1], 'strum'],
    telling: [['picture-stand', 8.6, 4.3], 'Hoje tem roda às oito.\nAmanhã também.\nCaio'],
  },
  '1709330000009': {
    owner: 'kenji',
    description: 'Pedra, papel e silêncio. O resto se desenha.',
    friend: ['hana', 7.5, 2.5],
    pieces: [
      ['bookcase', 2.7, 0.3],
      ['screen', 4.4, 0.5],
      ['coffee-table', 3.5, 2.4],
      ['pouf-teal', 2.5, 2.5, 'right'],
      ['pouf-teal', 4.5, 2.5, 'left'],
      ['pouf-clay', 3.5, 3.5, 'back'],
      ['desk', 9.5, 1.7],
      ['chair-oak', 9.5, 2.5, 'back'],
      ['picture-stand', 10.4, 4.2],
      ['plant-low', 10.6, 0.4],
      ['bench', 2.5, 6.5],
    ],
    sounding: [['lantern', 8.2, 0.6], 'chimes'],
    telling: [['picture-stand', 8.5, 4.4], 'Comece pela sombra:\na coisa vem depois.\nKenji'],
  },
};

export function writeYards(book: Book): void {
  for (const [plot, { owner, pieces, sounding, telling, friend }] of Object.entries(yards)) {
    const put = putInto(book, plot, { static: true, owner });
    for (const piece of pieces) put(standingAt(piece));
    const [speaker, sound] = sounding;
    put({ ...standingAt(speaker), ...soundsAt(sound, 4) });
    const [note, text] = telling;
    put({ ...standingAt(note), triggers: { onClick: [written(text)] } });
    const [id, x, y] = friend;
    put(hostAt(id, x - 0.5, y - 0.5));
    put(wayOut());
  }
}

/** What the room of such a plot says of itself; nothing elsewhere. */
export function yardOn(plot: string): Partial<RoomRecord> {
  const yard = yards[plot];
  return yard ? { user: yard.owner, admin: [yard.owner], description: yard.description } : {};
}

/** Tiles are counted from their corner, and things stand on their middle. */
const onTiles = (x: number, y: number): ItemDocument => ({
  position: { x: x - 0.5, y: y - 0.5, z: 0 },
  rotation: { x: 0, y: 0, z: 0 },
  scale: { x: 1, y: 1, z: 1 },
  space: 0,
});

function standingAt([look, x, y, side]: Piece): ItemDocument {
  const { name, thumbnail, model, dimension, collision, action: use, wording } = furniture(look);
  const [wide, deep] = FURNITURE[look]!;
  const [width, depth] = side && side !== 'back' ? [deep, wide] : [wide, deep];
  // Who sits is on a tile's middle, before the seat or, seen from behind, within it.
  const aside = !use ? 0 : side === 'back' ? 0.01 : -0.01;
  return {
    ...onTiles(x, y + aside),
    name,
    wording,
    thumbnail,
    model,
    dimension,
    orientation: side ? TURNS[side] : FRONT,
    ...(collision && !use && blocked(x, y, width, depth)),
    ...(use && { triggers: { onClick: [action('sittable')] } }),
  };
}

/** The tiles whose middle it covers, counted from its own; the least is the one that it stands on. */
function blocked(x: number, y: number, width: number, depth: number): ItemDocument {
  const span = (middle: number, size: number) => {
    const first = Math.min(Math.floor(middle), Math.ceil(middle - size / 2 - 0.5));
    const last = Math.max(Math.floor(middle), Math.floor(middle + size / 2 - 0.5));
    return [first - middle + 0.51, last - first + 1] as const;
  };
  const [[left, columns], [top, lines]] = [span(x, width), span(y, depth)];
  const collisionData = { x: left, y: top, width: columns, height: lines };
  return { collision: true, collisionData } as ItemDocument;
}

/** A board by the gate. */
function wayOut(): ItemDocument {
  const { x, y, z, yaw } = placeFiles('plaza').defaultPlace;
  const way = { kind: 'toRoom', roomToGo: rooms.plaza, space: 0, x, y, z, nextAngle: yaw, teleport: false };
  return {
    ...onTiles(6.5, 9.6),
    name: 'Praça da Fonte',
    text: 'Praça da Fonte',
    dimension: { x: 1, y: 1, z: 1 },
    triggers: { onClick: [action('door', way)] },
  };
}
