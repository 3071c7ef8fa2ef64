/*
 * Checks that aim keeps a model's nearest and farthest points within the camera's depth.
 */
import { OrthographicCamera, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { aim, TILE_RISE } from './studio';

test.each([0.1, 2, 900])('nothing is cut off a model that is %f metres across', (span) => {
  const [camera, middle] = [new OrthographicCamera(), new Vector3(3, -2, 1)];
  aim(camera, { middle, span, angle: 1, rise: TILE_RISE });
  camera.updateMatrixWorld();
  const ahead = camera.getWorldDirection(new Vector3());
  // With a span of 900 the eye is 900 away: the ends lie at 450 and 1350, before far at 1800.
  for (const side of [-span / 2, span / 2])
    expect(Math.abs(middle.clone().addScaledVector(ahead, side).project(camera).z)).toBeLessThan(1);
});
