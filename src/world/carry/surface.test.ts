/*
 * Lets something go beside a sprite and expects the floor's height, 0: seen from straight above,
 * the sprite lies flat at height 0, whereas one standing upright could be hit further up and hold
 * the thing there.
 */
import { Group, Sprite } from 'three';
import { expect, it } from 'vitest';
import type { Client } from '../client/client';
import { openGround } from '../client/ground';
import type { ItemEntity } from '../items/item-entity';
import { restingHeight } from './surface';

it('lets go of things beside a picture that faces whoever looks', () => {
  const model = new Group().add(new Sprite());
  model.updateMatrixWorld(true);
  const picture = { translation: { x: 0, y: 0, z: 0 }, model: () => model };
  const client = { things: { all: [picture] }, ground: openGround, pose: { at: { x: 0, y: 0, z: 0 } } };
  const height = restingHeight(client as unknown as Client, { x: 0.1, y: 0, z: 1.2 }, {} as ItemEntity);
  expect(height).toBeCloseTo(0);
});
