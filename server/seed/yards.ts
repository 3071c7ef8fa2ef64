import type { ItemDocument } from '../../src/model/item';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { furniture } from './furniture';
import { action, putInto, soundsAt, written } from './items';

/** A piece of furniture, and the tile that it stands on. */
type Piece = [look: string, column: number, line: number];

interface Yard {
  owner: string;
  description: string;
  pieces: Piece[];
  /** The piece that sounds for who comes near, and again at a click. */
  sounding: [piece: Piece, sound: string];
  /** The piece that tells what its owner has to say. */
  telling: [piece: Piece, text: string];
}

/** Plots whose owners live under the open sky, by their ids. Things stand clear of the middle, where people come in. */
const yards: Record<string, Yard> = {
  '1709330000004': {
    owner: 'beatriz',
    description: 'Um pomar para pintar ao ar livre. As laranjas são de quem passar.',
    pieces: [
      ['rug-round', 3.5, 4.6],
      ['coffee-table', 3.5, 4.2],
      ['pouf-clay', 2.3, 4.3],
      ['pouf-teal', 4.7, 4.4],
      ['picture-stand', 3, 2.2],
      ['bicycle', 7, 1.5],
      ['bench', 9, 4.3],
    ],
    sounding: [['flower-box', 10.9, 5], 'birds'],
    telling: [['picture-stand', 4.3, 2.4], 'Pinte a árvore que quiser.\nEla não se mexe.\nBia'],
  },
  '1709330000005': {
    owner: 'tomas',
    description: 'O bonde passa, o café fica. Mesas com vista para o morro.',
    pieces: [
      ['parasol', 3.9, 3],
      ['bistro-table', 4.1, 3.8],
      ['bistro-chair-clay', 3.2, 3.9],
      ['bistro-chair-teal', 5, 3.9],
      ['bistro-table', 9.3, 3.5],
      ['bistro-chair-teal', 8.4, 3.6],
      ['bistro-chair-clay', 10.2, 3.6],
      ['flower-box', 4.8, 1.3],
      ['flower-box', 7.2, 1.3],
      ['street-lamp', 7.6, 5.4],
    ],
    sounding: [['high-table', 1.6, 4.6], 'cafe'],
    telling: [['plant-low', 10.9, 4.8], 'O próximo bonde é sempre\no que você não vai pegar.\nTomás'],
  },
  '1709330000006': {
    owner: 'caio',
    description: 'Um palco no quintal. Quem traz o violão canta primeiro.',
    pieces: [
      ['podium', 3.2, 3.6],
      ['microphone', 3.2, 3.1],
      ['speaker', 1.4, 3.2],
      ['high-table', 8.8, 3.4],
      ['bar-stool', 8, 3.6],
      ['bar-stool', 9.6, 3.6],
      ['sofa-clay', 9, 5.3],
      ['lantern', 4.3, 1.5],
      ['lantern', 7.6, 1.5],
    ],
    sounding: [['speaker', 5, 3.2], 'strum'],
    telling: [['plant-low', 10.8, 3.2], 'Hoje tem roda às oito.\nAmanhã também.\nCaio'],
  },
  '1709330000009': {
    owner: 'kenji',
    description: 'Pedra, papel e silêncio. O resto se desenha.',
    pieces: [
      ['screen', 3.5, 1.7],
      ['rug-long', 3.4, 4.4],
      ['desk', 3.4, 3.6],
      ['chair-oak', 3.4, 4.5],
      ['bookcase', 5, 1.7],
      ['picture-stand', 8.2, 2.8],
      ['lantern', 2, 4],
    ],
    sounding: [['lantern', 7.4, 1.5], 'chimes'],
    telling: [['picture-stand', 8.9, 4.4], 'Comece pela sombra:\na coisa vem depois.\nKenji'],
  },
};

export function writeYards(book: Book): void {
  for (const [plot, { owner, pieces, sounding, telling }] of Object.entries(yards)) {
    const put = putInto(book, plot, { static: true, owner });
    for (const piece of pieces) put(standingAt(piece));
    const [speaker, sound] = sounding;
    put({
      ...standingAt(speaker),
      ...soundsAt(sound, 4),
    });
    const [note, text] = telling;
    put({ ...standingAt(note), triggers: { onClick: [written(text)] } });
  }
}

/** What the room of such a plot says of itself; nothing elsewhere. */
export function yardOn(plot: string): Partial<RoomRecord> {
  const yard = yards[plot];
  return yard ? { user: yard.owner, admin: [yard.owner], description: yard.description } : {};
}

function standingAt([look, x, y]: Piece): ItemDocument {
  const { name, thumbnail, model, dimension, collision, action: use, wording } = furniture(look);
  return {
    name,
    wording,
    thumbnail,
    model,
    collision,
    dimension,
    position: { x, y, z: 0 },
    rotation: { x: 0, y: 0, z: 0 },
    scale: { x: 1, y: 1, z: 1 },
    space: 0,
    ...(use && { triggers: { onClick: [action('sittable')] } }),
  };
}
