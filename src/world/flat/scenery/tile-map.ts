/*
 * Loads a room's tile document, sets the walls from its painted collisions and mounts its layers
 * in the stage's scene. Both the request and the wait for pictures can outlast the visit, so after
 * each the stage is compared with the client's current one. Tiles taller than the floor leave
 * their map and become sprites on the foreground. The caller gets the area covered and a way to
 * destroy maps and sprites together.
 */
import {
  Entity,
  Sprite,
  Tiled,
  type Rectangle,
  type TextureMap,
  type TiledDocument,
} from '../../../engine/core';
import { paintedCollisions } from '../../../game/ground';
import type { RoomRecord } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';
import type { Client } from '../../client/client';
import { request } from '../../entry/request';
import type { FlatStage } from '../stage';
import { seenArea } from './extent';
import { layerTint, STANDING, type LayerColours } from './layer-tint';
import { settled } from './settled';

const COLLISION = 'collision';
/** More standing tiles than this are left lying: each is a thing of its own. */
const MOST_STANDING = 2000;

export interface ShownTiles {
  /** The part of the view that they take up. */
  area: Rectangle;
  clear(): void;
}

/** The floor, furniture and walls that a room has from the map editor. */
export async function showTileMap(
  client: Client,
  stage: FlatStage,
  { tileMap, collisionMap, colors }: Pick<RoomRecord, 'tileMap' | 'collisionMap' | 'colors'>,
): Promise<ShownTiles | undefined> {
  const address = safeUrl(tileMap || collisionMap);
  if (!address) return undefined;
  const { href } = new URL(address, location.href);
  const file = await request<TiledDocument>(href, [500, 1500]);
  if (client.flat !== stage) return undefined;
  // Comes before the check for a tile map: a room with a collision map alone gets its walls and
  // draws nothing.
  stage.walls.put('tileMap', paintedCollisions(file));
  if (!tileMap) return undefined;
  const { engine } = client;
  const tiled = engine.addComponent(Tiled);
  const tint = (layer: { name: string }) => layerTint(layer, colors as LayerColours | undefined);
  tiled.tint = tint;
  // Copied into the existing object, which the pictures of people and things share. Without a
  // tint, opacity 0 switches off an earlier one.
  Object.assign(stage.light, tint({ name: STANDING }) ?? { opacity: 0 });
  const layers = tiled.loadJson(file, { address: href, tileSize: stage.tile });
  engine.removeComponent(Tiled);
  const maps = layers.flatMap(({ layer, map }) => (map && layer.name !== COLLISION ? [map] : []));
  // The set waits once for a texture that several maps use. A picture that fails or is slow
  // doesn't hold the room back for good.
  await Promise.all([...new Set(maps.flatMap(({ textures }) => textures))].map(settled));
  if (client.flat !== stage) return undefined;
  const standing = maps.flatMap((map) => {
    map.isometricMounts = stage.isometric;
    const things = standUp(map, stage);
    map.mount(stage.scene);
    return things;
  });
  const [width, height] = [file.width * stage.tile, file.height * stage.tile];
  return {
    area: seenArea({ x: 0, y: 0, width, height }, stage.isometric),
    clear: () => [...maps, ...standing].forEach((part) => part.destroy()),
  };
}

/** Tiles taller than the floor stand in the room: people walk before and behind them. */
function standUp(map: TextureMap, { foreground, tile, isometric }: FlatStage): Entity[] {
  const width = tile * (isometric ? 2 : 1);
  const flat = tile / width;
  const tall = [...map.sections.values()].flatMap(({ tiles }) =>
    [...tiles.values()].flatMap((painted) => {
      const { cellWidth, cellHeight } = map.textures[painted.texture]!;
      const shape = cellWidth ? cellHeight / cellWidth : 0;
      // An isometric floor cell of 64 by 32 has shape 0.5, which is not above 0.505, so it lies.
      // One of 64 by 96 has 1.5 and stands.
      return shape > flat * 1.01 ? [{ ...painted, shape }] : [];
    }),
  );
  // Decided before any tile is cleared, so that the map stays whole.
  if (tall.length > MOST_STANDING) return [];
  return tall.map(({ x, y, texture, cell, shape }) => {
    // Otherwise the tile would be drawn twice, lying and standing.
    map.clearTile(x, y);
    const height = width * shape;
    const thing = new Entity().mount(foreground).translateToTile(x, y);
    // With tile 32 and shape 1.5 the sprite is 64 by 96, and its origin is 1 - 16 / 96, about 0.83
    // down.
    thing.paint = new Sprite(map.textures[texture]!, cell)
      .size(width, height)
      .origin(0.5, 1 - tile / 2 / height);
    return thing;
  });
}
