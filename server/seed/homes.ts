import { readFileSync } from 'node:fs';
import type { ItemDocument } from '../../src/model/item';
import type { FloorFile } from '../../src/model/place-file';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { furniture } from './furniture';
import { action, putInto, soundsAt } from './items';
import { npcParam } from './npcs';

/** A piece of furniture: where its middle is, in metres from the far corner, and whether it has its back to the left wall. */
type Piece = [look: string, x: number, y: number, turned?: 'turned'];

interface Home {
  /** Names the folder of its pictures. */
  folder: string;
  owner: string;
  description: string;
  /** Who is there when the owner is out. */
  friend: { id: string; x: number; y: number };
  pieces: Piece[];
  /** The piece that sounds for who comes in, and again at a click. */
  sounding: [piece: Piece, sound: string];
}

/** By the ids of their plots. */
const homes: Record<string, Home> = {
  '1709330000000': {
    folder: 'home-bia',
    owner: 'beatriz',
    description: 'Tinta no chão, sol na parede e sempre alguém posando.',
    friend: { id: 'dito', x: 6.2, y: 4.6 },
    pieces: [
      ['rug-round', 3.9, 4.2],
      ['sofa-teal', 2, 4],
      ['coffee-table', 3.9, 4.2],
      ['pouf-clay', 5.3, 3.3],
      ['arc-lamp', 2, 6],
      ['plant-tall', 1.8, 1.8],
      ['bookcase', 3.5, 1.5, 'turned'],
      ['picture-stand', 5.3, 2.1, 'turned'],
      ['picture-stand', 6.7, 2.1, 'turned'],
      ['desk', 8.1, 1.8, 'turned'],
      ['chair-oak', 8.4, 3.4],
      ['lantern', 8.3, 4.4],
      ['plant-low', 8.4, 7.3],
      ['bicycle', 10.6, 8.4],
      ['bench', 10.1, 5.1],
      ['flower-box', 7.6, 8.7, 'turned'],
    ],
    sounding: [['speaker', 8.2, 5.8], 'cafe'],
  },
  '1709330000001': {
    folder: 'home-lucia',
    owner: 'lucia',
    description:
      'Una casa medida con la sombra del mediodía. La mesa es para ocho, las sillas para quien llegue.',
    friend: { id: 'paloma', x: 5, y: 3.8 },
    pieces: [
      ['rug-long', 7.1, 4.9],
      ['dining-table', 7.3, 4.9],
      ['chair-oak', 6.4, 4.4],
      ['chair-oak', 6.4, 5.4],
      ['chair-oak', 7.4, 3.4, 'turned'],
      ['desk', 5.8, 1.8, 'turned'],
      ['bed', 2.9, 2.9],
      ['screen', 4.5, 2.2],
      ['armchair-sun', 2.2, 5.2],
      ['plant-low', 1.6, 7.4],
      ['plant-tall', 8.3, 1.8],
      ['bistro-table', 11.3, 5.3],
      ['bistro-chair-teal', 10.4, 5.4],
      ['bistro-chair-teal', 11.4, 4.4, 'turned'],
      ['street-lamp', 11.9, 6.9],
    ],
    sounding: [['lantern', 8.2, 7.1], 'chimes'],
  },
};

/** What a picture shows of a piece that reaches further than its foot: width, depth and height in metres. */
const REACH: Record<string, [number, number, number]> = {
  'arc-lamp': [0.5, 1.6, 2.1],
  'picture-stand': [0.95, 0.8, 1.6],
  'plant-tall': [1.3, 1.3, 1.5],
  'street-lamp': [1.3, 0.4, 3.3],
};

export function writeHomes(book: Book): void {
  for (const [plot, { folder, pieces, sounding, friend, owner }] of Object.entries(homes)) {
    const put = putInto(book, plot, { static: true, owner });
    const tile = floorOf(folder).tileWidth / 2;
    for (const piece of pieces) put(standingAt(piece, tile));
    const [piece, sound] = sounding;
    put({
      ...standingAt(piece, tile),
      ...soundsAt(sound, 5),
    });
    put(hostAt(friend.id, friend.y - 0.5, friend.x - 0.5));
  }
}

/** What a plot's room has where somebody has built; nothing elsewhere. */
export function houseOn(plot: string): Partial<RoomRecord> {
  const home = homes[plot];
  if (!home) return {};
  const { bg, fg, columns, rows, width, height, originX, originY, tileWidth, defaultPlace, collisions } =
    floorOf(home.folder);
  return {
    user: home.owner,
    admin: [home.owner],
    description: home.description,
    photo: bg,
    background2d: [{ bg, fg, x: 0, y: 0 }],
    // Behind the hedge the meadow goes on.
    photoBackground: '/assets/rooms/around/meadow.svg',
    shift: { x: originX / width, y: originY / height },
    tileSize: tileWidth / 2,
    nonisometric: false,
    defaultPlace,
    defaultSpace: 0,
    collisions,
    border: { x: 0, y: 0, w: columns, h: rows },
  };
}

/** The floor of a room that is only ever seen from above. */
export function floorOf(folder: string): FloorFile {
  const file = new URL(`../../assets/public/rooms/${folder}/floor.json`, import.meta.url);
  return JSON.parse(readFileSync(file, 'utf8')) as FloorFile;
}

/** Columns count along y, rows along x. A picture stands on a point a little above its lower edge. */
function standingAt([look, x, y, turned]: Piece, tile: number): ItemDocument {
  const { name, thumbnail, model, dimension, collision, action: use, wording } = furniture(look);
  const [wide, deep, high] = REACH[look] ?? [dimension!.x!, dimension!.y!, dimension!.z!];
  const across = wide + deep;
  const isFlat = high < 0.1;
  const tall = across / 2 + 1.2247 * high;
  const lower = isFlat ? 0 : across / 4 - tall / 10;
  const foot = turned ? { x: deep, y: wide } : { x: wide, y: deep };
  // Who sits is on a tile's middle, and is only seen if the seat's picture stands just behind that.
  const foothold = (metres: number) => (use ? Math.round(metres + lower - 0.5) - 0.01 : metres + lower - 0.5);
  return {
    name,
    wording,
    thumbnail,
    model,
    collision,
    position: { x: foothold(y), y: foothold(x), z: 0 },
    rotation: { x: 0, y: 0, z: 0 },
    scale: { x: 1, y: 1, z: 1 },
    dimension: isFlat ? { x: across, y: across, z: high } : { ...foot, z: Math.max(across, tall) },
    orientation: turned ? -Math.PI / 4 : Math.PI / 4,
    space: 0,
    ...(use && {
      triggers: { onClick: [action('sittable')] },
      deltas: { x: turned ? 8 : -8, y: Math.round(4 - lower * tile), z: 0 },
    }),
  };
}

/** Somebody who greets whoever comes, on a tile. */
export function hostAt(id: string, column: number, line: number): ItemDocument {
  const param = npcParam(id);
  return {
    kind: 'npc',
    name: String(param.name),
    thumbnail: String(param.avatar),
    param: { ...param, radius: 0 },
    position: { x: column, y: line, z: 0 },
    rotation: { x: 0, y: 0, z: 0 },
    scale: { x: 1, y: 1, z: 1 },
    dimension: { x: 1, y: 1, z: 1 },
    space: 0,
    triggers: { onClick: [action('npcTalk', { npcId: id })] },
  };
}
