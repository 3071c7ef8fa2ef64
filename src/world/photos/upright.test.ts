/*
 * Checks that a lying model is turned once, with its clips kept.
 */
import { AnimationClip, Group, Object3D, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { upright } from './upright';

test.each([
  ['stands still', []],
  ['moves by itself', [new AnimationClip('open', 1, [])]],
])('a model that lies on its back stands up, also one that %s', (_, animations) => {
  const head = new Object3D();
  head.position.set(0, 2, 0);
  const model = Object.assign(new Group().add(head), { userData: { lies: true }, animations });
  const shown = upright(model);
  // Whoever shows it turns the whole.
  shown.rotation.set(0, 0, 1);
  shown.updateMatrixWorld(true);
  // The quarter turn about x takes (0, 2, 0) to (0, 0, 2), and turning the whole about z leaves
  // that height.
  expect(head.getWorldPosition(new Vector3()).z).toBeCloseTo(2);
  expect(shown.animations).toBe(animations);
  expect(upright(shown)).toBe(shown);
});
