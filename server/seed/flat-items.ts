/*
 * Fills two rooms seen from above, the board and the archive. The board's things are built as
 * plain item documents by small helpers and then put into the room; its basket comes afterwards,
 * because its contents are filed under the key that putting it returns. The archive skips those
 * helpers for placing and writes its documents straight to their paths, in several older shapes. A
 * door to the plaza stands in both rooms and takes its destination from one function.
 */
import type { ItemDocument } from '../../src/model/item';
import type { OlderThing } from '../../src/model/past';
import type { Book } from './book';
import { action, item, putInto, written } from './items';
import { npcParam } from './npcs';
import { placeFiles } from './places';
import { recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { drawnOnTiles, pictureOf, tokens } from './things';

/** What stands in the rooms that are seen from above. */
export function writeFlatItems(book: Book): void {
  boardItems().forEach(putInto(book, rooms.board, {}));
  fillBasket(book);
  archiveItems(book);
}

/** On the middle of a tile, and so many tiles large. */
function onTile(x: number, y: number, size = 1): ItemDocument {
  // The size goes into `dimension` on all three axes while `scale` stays 1, so the ball's 0.6
  // means a cube of 0.6 tiles. Callers spread this first and let later fields override it.
  return {
    position: { x, y, z: 0 },
    rotation: { x: 0, y: 0, z: 0 },
    scale: { x: 1, y: 1, z: 1 },
    dimension: { x: size, y: size, z: size },
    space: 0,
  };
}

/**
 * Id, name and portrait come from one character record, so they can't disagree. `radius` is spread
 * last and wins over one in the record: 3 for cida, 2 for nino.
 */
function somebody(id: string, x: number, y: number, radius: number): ItemDocument {
  const param = npcParam(id);
  return {
    ...onTile(x, y),
    kind: 'npc',
    name: String(param.name),
    thumbnail: String(param.avatar),
    param: { ...param, radius },
    static: true,
    triggers: { onClick: [action('npcTalk', { npcId: id })] },
  };
}

/**
 * Unlike its neighbours it isn't marked `static`. `recipeId` ties it to its recipe, and `reach` is
 * 2 for everything made here.
 */
function loose(id: string, x: number, y: number): ItemDocument {
  const { name, thumbnail, model, tokenId, where } = recipe(id);
  return { ...onTile(x, y), name, thumbnail, model, tokenId, where, recipeId: id, reach: 2 };
}

/** Fixed, with words for whoever clicks it. */
function telling(thing: string, name: string, text: string): ItemDocument {
  // This has no position of its own, so it must be spread together with `onTile`.
  return {
    name,
    thumbnail: pictureOf(thing),
    static: true,
    triggers: { onClick: [written(text)] },
  };
}

/**
 * Serves as the parameter of a door in both shapes: inside a trigger's action on the board, and as
 * a bare `param` in the archive. Changing a field here changes both.
 */
function toThePlaza() {
  const { x, y, z, yaw } = placeFiles('plaza').defaultPlace;
  const arrival = { space: 0, x, y, z, nextAngle: yaw, teleport: false };
  return { kind: 'toRoom', roomToGo: rooms.plaza, ...arrival };
}

/**
 * The order of the spreads matters, as the later one wins. `drawnOnTiles` comes after `onTile`,
 * `telling` and `loose`, so whatever it sets replaces their values, and a name written below it
 * replaces any that it brings.
 */
function boardItems(): ItemDocument[] {
  const view = placeFiles('plaza').thumbnail;
  return [
    somebody('cida', 31, 18, 3),
    somebody('nino', 10, 27, 2),
    { ...onTile(33, 23, 0.6), name: 'Bola', kind: 'ball', texture: 'bola', thumbnail: pictureOf('ball') },
    {
      ...onTile(38, 15),
      ...drawnOnTiles('door', 2),
      name: 'Descer até a praça',
      static: true,
      collision: true,
      triggers: { onClick: [action('door', toThePlaza())] },
    },
    {
      ...onTile(34, 16),
      ...telling(
        'note',
        'Recados da vizinhança',
        'Perdeu-se um guarda-chuva amarelo. Atende por “sol”.\nTroco mudas de manjericão por uma boa conversa.\nDomingo tem pelada às dez. Quem chegar por último fica no gol.',
      ),
      ...drawnOnTiles('board'),
      collision: true,
    },
    {
      ...onTile(29, 22),
      ...drawnOnTiles('easel'),
      name: 'A praça, de perto',
      static: true,
      collision: true,
      triggers: {
        onClick: [action('imageShow', { url: view, text: 'Cinco da tarde, vista do banco do Tomás' })],
      },
    },
    {
      ...onTile(27, 29),
      ...drawnOnTiles('chair'),
      name: 'Cadeira da Beatriz',
      static: true,
      orientation: 0,
      triggers: { onClick: [action('sittable')] },
    },
    {
      ...onTile(28, 31),
      ...drawnOnTiles('sunflower'),
      name: 'Girassol',
      static: true,
      triggers: {
        onClose: [written('Já tomei água!', { fontSize: 0.19, offset: { x: 0, y: 0, z: 3 } })],
      },
    },
    { ...loose(recipes.postcard, 30, 27), ...drawnOnTiles('postcard') },
    { ...loose(recipes.cup, 11, 24), ...drawnOnTiles('cup') },
    { ...loose(recipes.beans, 6, 22), ...drawnOnTiles('beans') },
  ];
}

function fillBasket(book: Book): void {
  // The returned key is kept because it forms the path of the contents. With any other key they
  // would be filed under a container that isn't this basket.
  const basket = putInto(
    book,
    rooms.board,
    {},
  )({
    ...onTile(25, 30),
    ...drawnOnTiles('basket'),
    name: 'Cesta de piquenique',
    static: true,
    collision: true,
    triggers: { onClick: [action('container', { isDB: true })] },
  });
  // `as const` keeps each pair a tuple of literal strings; without it TypeScript would see arrays
  // of plain strings.
  for (const [thing, name] of [
    ['croissant', 'Croissant de ontem, ainda bom'],
    ['cake', 'Última fatia de bolo'],
  ] as const) {
    // These are marked as lying in a bag and get no tile. The document is built first because its
    // own `objectId` is needed for the path.
    const inside = item(book, {
      name,
      thumbnail: pictureOf(thing),
      location: 'bag',
      owner: 'beatriz',
      room: rooms.board,
    });
    book.document(`container/${basket}/itens/${inside.objectId}`, inside);
  }
}

/** Documents as earlier versions of the platform wrote them. Nobody has opened these since. */
function archiveItems(book: Book): void {
  const { archive } = rooms;
  // The older shape of a talking character: `action` and `param` sit directly on the document,
  // where `somebody` wraps the action in `triggers`.
  const talks = (id: string) => ({
    kind: 'npc',
    name: String(npcParam(id).name),
    action: 'npcTalk',
    param: npcParam(id),
    static: true,
    version: 3,
  });
  // The differences are deliberate and should not be evened out: some positions lack `z`, one
  // dimension has only two axes, and one entry has `id` and `text` but neither `objectId` nor
  // `version`. The ids are fixed, so every run writes to the same paths.
  const older: OlderThing[] = [
    {
      objectId: '1583020900000',
      ...drawnOnTiles('radio'),
      name: 'Rádio de pilha',
      action: 'text',
      param: { text: 'Chiado… um cavaquinho… chiado de novo.\nEle insiste: é choro.' },
      closeAction: 'talk',
      closeParam: { muted: false },
      position: { x: 9, y: 6 },
      static: true,
      reach: 3,
      version: 3,
    },
    {
      objectId: '1583020900001',
      name: 'objeto dinamizado',
      thumbnail: pictureOf('cube'),
      recipeId: tokens.building,
      tokenId: tokens.building,
      owner: 'helena',
      location: 'ground',
      room: archive,
      position: { x: 5, y: 11, z: 0 },
      dimension: { x: 0.31, y: 0.31, z: 0 },
      opacity: 0.9,
      rows: 1,
      cols: 1,
      static: true,
      version: 2,
    },
    {
      id: '1583020900002',
      name: 'Placa sem data',
      text: 'Volto já',
      position: { x: 8, y: 3, z: 0 },
    } as ItemDocument,
    {
      objectId: '1583020900003',
      name: 'Marcador',
      kind: 'AR',
      thumbnailRow: 1,
      thumbnailColumn: 1,
      ...drawnOnTiles('sunflower'),
      position: { x: 5, y: 2, z: 0 },
      static: true,
      version: 3,
    },
    { objectId: '1583020900004', ...talks('iara'), position: { x: 9, y: 10, z: 0 } },
    { objectId: '1583020900005', ...talks('tadeu'), position: { x: 5, y: 6, z: 0 } },
    {
      objectId: '1583020900006',
      name: 'Bola da final de 2020',
      kind: 'ball',
      texture: 'bola',
      thumbnail: pictureOf('ball'),
      position: { x: 10, y: 12, z: 0 },
      dimension: { x: 0.5, y: 0.5 },
      static: true,
      version: 3,
    },
    {
      objectId: '1583020900007',
      ...drawnOnTiles('doorframe'),
      name: 'Saída para a praça',
      action: 'door',
      param: toThePlaza(),
      position: { x: 14, y: 8, z: 0 },
      static: true,
      version: 3,
    },
  ];
  for (const document of older) {
    // Falls back to `id` for the sign without a date, 1583020900002, the one entry without an
    // `objectId`. Without the fallback its path would end in "undefined".
    book.document(`roomObjects/${archive}/itens/${document.objectId ?? document.id}`, document);
  }
}
