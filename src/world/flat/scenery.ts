/*
 * Mounts up to two pictures for each entry of the room's backgrounds, one on layer 0 and one on
 * layer 3. All loads start together, and the part resolves once every texture has reported back.
 */
import { Entity, Sprite } from '../../engine/core';
import { pointOf } from '../../model/spacial';
import type { FlatPart } from './room';

/** The room's pictures: one behind everybody, one before them. */
export const showScenery: FlatPart = async ({ engine, loads }, stage, room) => {
  const shift = pointOf(room.shift ?? { x: 0.5, y: 0.27 });
  const layers = [
    { name: 'bk', of: 'bg', layer: 0 },
    { name: 'fg', of: 'fg', layer: 3 },
  ] as const;
  const loading = (room.background2d ?? []).flatMap((space, place) =>
    layers.map(async ({ name, of, layer }) => {
      const address = space[of];
      // An entry may lack either picture. The other keeps the entry's own number, so a second
      // entry with only a front picture still registers as `fg1`.
      if (!address) return;
      const texture = engine.textures.load(address);
      stage.gameTexture.set(`${name}${place}`, texture);
      const picture = new Entity(`${name}${place}`).mount(stage.scene);
      picture.layer = layer;
      picture.paint = new Sprite(texture).origin(shift.x + (space.x ?? 0), shift.y + (space.y ?? 0));
      await loads.track(new Promise<void>((resolve) => texture.whenLoaded(resolve)));
    }),
  );
  await Promise.all(loading);
};
