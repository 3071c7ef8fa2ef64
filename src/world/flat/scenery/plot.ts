import { Entity, Sprite, Texture, toScreen, vector, type Rectangle } from '../../../engine/core';
import type { RoomRecord } from '../../../model/room';
import { pointOf } from '../../../model/spacial';
import type { Client } from '../../client/client';
import type { FlatStage } from '../stage';
import { seenArea } from './extent';
import { groundOf } from '../../../model/room/plot-grounds';
import { LAWN, PATH, paintLawn } from './lawn';
import { paintSign } from './sign';

/** In tiles. Phones show little more than what stands straight behind whoever comes in. */
const SIGN = { isometric: { x: 4.2, y: 1.6 }, behind: { x: 0.5, y: -1.55 }, width: 2.8 };
/** What may change whether anything stands there. */
const NEWS = ['shown', 'added', 'removed'] as const;
/** Around the lawn, in tiles: nobody walks off into nothing. */
const REACH = 60;

/** A lawn that people come in on, and in a room where nothing stands yet a sign that invites to begin. */
export function showPlot(
  { notices, things: furniture }: Client,
  stage: FlatStage,
  room: RoomRecord,
  isEmpty: boolean,
): { area: Rectangle; clear(): void } {
  const { tile, isometric, foreground, scene } = stage;
  const entry = pointOf(room.defaultPlace);
  const isOnLawn = Math.min(entry.x, entry.y) >= 0 && entry.x < LAWN.width && entry.y < LAWN.height;
  const corner = isOnLawn ? { x: 0, y: 0 } : { x: Math.floor(entry.x) - 1, y: Math.floor(entry.y) - 1 };
  const ground = groundOf(String(room.id));

  const meadow = new Entity().mount(scene);
  const around = toScreen(vector(entry.x * tile, entry.y * tile), isometric, vector());
  // What begins further up is drawn first.
  meadow.translateTo(around.x, around.y - REACH * tile);
  meadow.paint = pictureOf(paintMeadow(ground.meadow), 2 * REACH * tile).origin(0.5, 0);

  const lawn = new Entity().mount(scene);
  const { canvas, origin, scale } = paintLawn(isometric, ground);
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
    const { x, y } = isometric
      ? SIGN.isometric
      : { x: entry.x - corner.x + SIGN.behind.x, y: entry.y - corner.y + SIGN.behind.y };
    return stands(x, y, pictureOf(board, (SIGN.width * tile) / board.width));
  };
  const invitation = isEmpty ? sign() : undefined;
  const invite = () => {
    if (furniture.areShown && !furniture.records.length) invitation?.show();
    else invitation?.hide();
  };
  invite();
  const hears = NEWS.map((event) => furniture.on(event, invite));
  const leave = () => hears.forEach((listener) => furniture.off(listener));
  stage.keep(leave);
  const things = [
    ...(invitation ? [invitation] : []),
    ...ground.grows.flatMap(([url, x, y, width]) => {
      const texture = stage.gameTexture.load({ url });
      if (!texture) return [];
      const thing = new Sprite(texture);
      texture.whenLoaded(() => {
        const { cellWidth, cellHeight } = texture;
        thing.size(width * tile, (width * tile * cellHeight) / (cellWidth || 1));
      });
      return [stands(x, y, thing)];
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
    clear() {
      leave();
      for (const thing of [meadow, lawn, ...things]) thing.destroy();
    },
  };
}

function paintMeadow(colour: string): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 1;
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = colour;
  pen.fillRect(0, 0, 1, 1);
  return canvas;
}

function pictureOf(canvas: HTMLCanvasElement, scale: number): Sprite {
  const texture = new Texture('');
  texture.settle(canvas);
  return new Sprite(texture).size(canvas.width * scale, canvas.height * scale);
}
