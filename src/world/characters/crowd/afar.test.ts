/*
 * Draws three people through `Afar` and reads the merged geometry back, so that the test sees what
 * would reach the screen and not what was asked for. Boxes of different heights stand for
 * costumes, and the height found under a person's number tells which one they wear. The calls to
 * `draw` build on each other, since the same `afar` goes through all of them.
 */
import { BoxGeometry, Group, MeshStandardMaterial } from 'three';
import { expect, it } from 'vitest';
import type { Together } from '../../../engine/render';
import { Afar } from './afar';
import { Costume, type Stage } from './costume';
import type { Figure } from './figure';

const person = () => ({}) as Figure;

it('draws those who are there now in what they wear, and nobody twice', () => {
  const world = new Group();
  const stage: Stage = { poses: { value: null }, costumes: new Set() };
  const afar = (stage.afar = new Afar(world, stage.poses));
  const costume = (height: number) =>
    new Costume(new BoxGeometry(1, height), new MeshStandardMaterial(), stage);
  const [short, tall] = [costume(1), costume(2)];
  const [ana, leo, eva] = [person(), person(), person()];
  /** How tall everybody is who is drawn. */
  const draw = (...people: [Figure, Costume][]) => {
    afar.begin();
    for (const [who, worn] of people) expect(afar.push(who, [worn], 0, 1, 1)).toBe(true);
    afar.finish();
    const { attributes, index } = (world.children[0] as Together).geometry;
    const heights = new Map<number, number>();
    for (let i = 0; i < index!.count; i += 3) {
      // Triangles whose first two corners coincide have no area and show nobody, so they don't
      // count.
      const [one, other] = [index!.getX(i), index!.getX(i + 1)];
      const who = attributes.person!.getX(one);
      // A box is centred on its origin: one of height 2 ends at 1, and doubling that gives the
      // height back.
      if (one !== other)
        heights.set(who, Math.max(heights.get(who) ?? 0, 2 * attributes.position!.getY(one)));
    }
    return [...heights.values()].sort();
  };
  expect(draw([ana, short], [leo, tall], [eva, short])).toEqual([1, 1, 2]);
  // One changes clothes, one is hidden, and comes back.
  expect(draw([ana, tall], [leo, tall])).toEqual([2, 2]);
  expect(draw([ana, tall], [leo, tall], [eva, short])).toEqual([1, 2, 2]);
  afar.remove(ana);
  tall.dispose();
  // Leo isn't passed here, and his costume is gone as well. He comes back below in a new one.
  expect(draw([eva, short])).toEqual([1]);
  expect(draw([leo, costume(3)], [eva, short])).toEqual([1, 3]);
});
