import { Entity, Sprite, Texture, toScreen, vector, type Rectangle } from '../../../engine/core';
import type { RoomRecord } from '../../../model/room';
import { pointOf } from '../../../model/spacial';
import type { Client } from '../../client/client';
import type { FlatStage } from '../stage';
import { seenArea } from './extent';
import { LAWN, PATH, paintLawn } from './lawn';
import { paintSign } from './sign';

/** Pictures of what grows at the edge, with its column, line and width in tiles. */
const GROWS = [
  ['sunflower', 7, 0.7, 0.8],
  ['plant', 10.6, 0.8, 1],
  ['sunflower', 11.4, 1.5, 0.8],
  ['plant', 0.6, 6.9, 1],
  ['sunflower', 10.9, 7.2, 0.9],
] as const;
const SIGN = { x: 4.6, y: 1.4, width: 3 };
/** Around the lawn, in tiles: nobody walks off into nothing. */
const MEADOW = { colour: '#b5d39a', reach: 60 };

/** A lawn that people come in on, and in a room where nothing has been built yet a sign that invites to begin. */
export function showPlot(
  { notices }: Client,
  stage: FlatStage,
  room: RoomRecord,
  isEmpty: boolean,
): { area: Rectangle; clear(): void } {
  const { tile, isometric, foreground, scene } = stage;
  const entry = pointOf(room.defaultPlace);
  const corner = { x: Math.floor(entry.x) - 1, y: Math.floor(entry.y) - 1 };

  const meadow = new Entity().mount(scene);
  const around = toScreen(vector(entry.x * tile, entry.y * tile), isometric, vector());
  // What begins further up is drawn first.
  meadow.translateTo(around.x, around.y - MEADOW.reach * tile);
  meadow.paint = pictureOf(paintMeadow(), 2 * MEADOW.reach * tile).origin(0.5, 0);

  const lawn = new Entity().mount(scene);
  const { canvas, origin, scale } = paintLawn(isometric);
  const from = vector((corner.x - PATH) * tile, (corner.y - PATH) * tile);
  const seen = toScreen(from, isometric, vector());
  lawn.translateTo(seen.x, seen.y);
  lawn.paint = pictureOf(canvas, scale * tile).origin(origin, 0);

  const stands = (x: number, y: number, paint: Sprite) => {
    const thing = new Entity().mount(foreground);
    thing.translateTo((corner.x + x) * tile, (corner.y + y) * tile);
    thing.paint = paint.origin(0.5, 1);
    return thing;
  };
  const sign = () => {
    const board = paintSign(room.roomName ?? '', notices.text('emptyPlot'));
    return stands(SIGN.x, SIGN.y, pictureOf(board, (SIGN.width * tile) / board.width));
  };
  const things = [
    ...(isEmpty ? [sign()] : []),
    ...GROWS.flatMap(([name, x, y, width]) => {
      const texture = stage.gameTexture.load({ url: `/assets/items/${name}.webp` });
      return texture ? [stands(x, y, new Sprite(texture).size(width * tile, width * tile))] : [];
    }),
  ];
  const area = {
    x: from.x,
    y: from.y,
    width: (LAWN.width + 2 * PATH) * tile,
    height: (LAWN.height + 2 * PATH) * tile,
  };
  return {
    area: seenArea(area, isometric),
    clear: () => [meadow, lawn, ...things].forEach((thing) => thing.destroy()),
  };
}

function paintMeadow(): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 1;
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = MEADOW.colour;
  pen.fillRect(0, 0, 1, 1);
  return canvas;
}

function pictureOf(canvas: HTMLCanvasElement, scale: number): Sprite {
  const texture = new Texture('');
  texture.settle(canvas);
  return new Sprite(texture).size(canvas.width * scale, canvas.height * scale);
}
