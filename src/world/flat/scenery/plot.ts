import { Entity, Sprite, Texture, toScreen, vector, type Rectangle } from '../../../engine/core';
import { HOUSE, type RoomRecord } from '../../../model/room';
import { pointOf } from '../../../model/spacial';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import type { FlatStage } from '../stage';
import { seenArea } from './extent';
import { LAWN, MEADOW, paintLawn, PATH } from './lawn';
import { paintSign } from './sign';

/** In tiles. Phones show little more than what stands straight behind whoever comes in. */
const SIGN = { isometric: { x: 4.2, y: 1.6 }, behind: { x: 0.5, y: -1.55 }, width: 2.8 };
/** At the far wall of a house, above what will stand there. */
const ON_WALL = { x: HOUSE.x + HOUSE.width / 2, y: HOUSE.y, up: 1, width: 2.5 };
/** Trees on a lawn, with their column, line and width in tiles. */
const TREES = [
  [1.2, 2.2, 3],
  [10, 2.6, 2.8],
] as const;
/** What may change whether anything stands there. */
const NEWS = ['shown', 'added', 'removed'] as const;
/** Around the lawn, in tiles: nobody walks off into nothing. */
const REACH = 60;

/** On the wall of a house in which nothing stands yet, a sign that invites to begin. */
export function inviteIn(client: Client, stage: FlatStage, room: RoomRecord): End {
  const { x, y, up, width } = ON_WALL;
  return invite(client, stage, room, { x, y, up, width, stands: false });
}

/** A lawn that people come in on, and in a room where nothing stands yet the same sign. */
export function showLawn(
  client: Client,
  stage: FlatStage,
  room: RoomRecord,
  isEmpty: boolean,
): { area: Rectangle; clear: End } {
  const { tile, isometric, foreground, scene } = stage;
  const entry = pointOf(room.defaultPlace);
  const isOnLawn = Math.min(entry.x, entry.y) >= 0 && entry.x < LAWN.width && entry.y < LAWN.height;
  const corner = isOnLawn ? { x: 0, y: 0 } : { x: Math.floor(entry.x) - 1, y: Math.floor(entry.y) - 1 };

  const meadow = new Entity().mount(scene);
  const around = toScreen(vector(entry.x * tile, entry.y * tile), isometric, vector());
  // What begins further up is drawn first.
  meadow.translateTo(around.x, around.y - REACH * tile);
  meadow.paint = pictureOf(paintMeadow(), 2 * REACH * tile).origin(0.5, 0);

  const lawn = new Entity().mount(scene);
  const { canvas, origin, scale } = paintLawn(isometric);
  const from = vector((corner.x - PATH) * tile, (corner.y - PATH) * tile);
  const seen = toScreen(from, isometric, vector());
  lawn.translateTo(seen.x, seen.y);
  lawn.paint = pictureOf(canvas, scale * tile).origin(origin, 0);

  const { x, y } = isometric
    ? { x: corner.x + SIGN.isometric.x, y: corner.y + SIGN.isometric.y }
    : { x: entry.x + SIGN.behind.x, y: entry.y + SIGN.behind.y };
  const sign = { x, y, up: 0, width: SIGN.width, stands: true };
  const leave = isEmpty ? invite(client, stage, room, sign) : () => undefined;
  const trees = TREES.flatMap(([column, line, width]) => {
    const texture = stage.gameTexture.load({ url: '/assets/tiles/things/mango-tree.webp' });
    if (!texture) return [];
    const tree = new Entity().mount(foreground);
    tree.translateTo((corner.x + column) * tile, (corner.y + line) * tile);
    const sprite = new Sprite(texture).origin(0.5, 1);
    tree.paint = sprite;
    texture.whenLoaded(() => {
      const { cellWidth, cellHeight } = texture;
      sprite.size(width * tile, (width * tile * cellHeight) / (cellWidth || 1));
    });
    return [tree];
  });
  const area = {
    x: from.x,
    y: from.y,
    width: (LAWN.width + 2 * PATH) * tile,
    height: (LAWN.height + 2 * PATH) * tile,
  };
  return {
    area: seenArea(area, isometric),
    clear() {
      leave();
      for (const thing of [meadow, lawn, ...trees]) thing.destroy();
    },
  };
}

interface SignPlace {
  /** In tiles, as its width and how far up it hangs. */
  x: number;
  y: number;
  up: number;
  width: number;
  stands: boolean;
}

function invite({ notices, things }: Client, stage: FlatStage, room: RoomRecord, place: SignPlace): End {
  const { tile, foreground } = stage;
  const board = paintSign(room.roomName ?? '', notices.text('emptyPlot'), place.stands);
  const sign = new Entity().mount(foreground);
  sign.translateTo(place.x * tile, place.y * tile, place.up * tile);
  sign.paint = pictureOf(board, (place.width * tile) / board.width).origin(0.5, 1);
  const show = () => {
    if (things.areShown && !things.records.length) sign.show();
    else sign.hide();
  };
  show();
  const hears = NEWS.map((event) => things.on(event, show));
  return () => {
    hears.forEach((listener) => things.off(listener));
    sign.destroy();
  };
}

function paintMeadow(): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 1;
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = MEADOW;
  pen.fillRect(0, 0, 1, 1);
  return canvas;
}

function pictureOf(canvas: HTMLCanvasElement, scale: number): Sprite {
  const texture = new Texture('');
  texture.settle(canvas);
  return new Sprite(texture).size(canvas.width * scale, canvas.height * scale);
}
