import { BoxGeometry, Group, MeshStandardMaterial, Vector4, Matrix4 } from 'three';
import { expect, it } from 'vitest';
import type { Batch } from '../../../engine/render';
import { Afar } from './afar';
import { Costume, type Stage } from './costume';
import type { Figure } from './figure';

const person = () => ({}) as Figure;

it('draws those who are there now, each in their own pose and skin, and nobody twice', () => {
  const world = new Group();
  const stage: Stage = { poses: { value: null }, costumes: new Set() };
  const afar = (stage.afar = new Afar(world, stage.poses));
  const batch = world.children[0] as Batch;
  const [short, tall] = [1, 2].map(
    (height) => new Costume(new BoxGeometry(1, height), new MeshStandardMaterial(), stage),
  );
  const [ana, leo, eva] = [person(), person(), person()];
  /** Where the poses of those begin who are drawn, and their skins. */
  const draw = (...people: [Figure, Costume, number][]) => {
    afar.begin();
    for (const [who, costume, place] of people) expect(afar.push(who, [costume], place, 1, 1)).toBe(true);
    afar.finish();
    const drawn: number[][] = [];
    for (let id = 0; drawn.length < batch.instanceCount; id += 1) {
      const { x, w } = new Vector4().fromArray(batch.getMatrixAt(id, new Matrix4()).elements);
      drawn.push([x, w]);
    }
    return drawn;
  };
  expect(draw([ana, short!, 100], [leo, tall!, 200], [eva, short!, 300])).toEqual([[100, 0], [200, 1], [300, 0]]); // prettier-ignore
  // One changes clothes, one is hidden.
  expect(draw([ana, tall!, 100], [leo, tall!, 150])).toEqual([[100, 1], [150, 1]]); // prettier-ignore
  short!.dispose();
  tall!.dispose();
  expect(batch.instanceCount).toBe(0);
  const other = new Costume(new BoxGeometry(), new MeshStandardMaterial(), stage);
  expect(draw([leo, other, 50])).toHaveLength(1);
});
