/*
 * Casts rays at a flag before its cloth hangs, while it hangs and after its end, to see which
 * shape pointers meet.
 */
import { Group, Mesh, MeshBasicMaterial, PlaneGeometry, Raycaster, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { Engine, Scene } from '../../engine/core';
import { readParam } from '../../model/actions';
import type { NearTarget } from '../actions/registry';
import type { Client } from '../client/client';
import { makeCloth } from './cloth';

test('pointers find a flag where its cloth hangs, and not where its picture was', () => {
  const engine = new Engine();
  const mainScene = new Scene().mount(engine);
  mainScene.model(new Group());
  const picture = new Mesh(new PlaneGeometry(3, 3), new MeshBasicMaterial());
  // It stands across the way; the cloth hangs in its lower part, and is smaller.
  picture.rotation.x = Math.PI / 2;
  const flag = new Group().add(picture);
  // Raycasting reads world matrices, and nothing draws here to bring them up to date.
  flag.updateMatrixWorld(true);
  const hits = (x: number, z: number) =>
    new Raycaster(new Vector3(x, -5, z), new Vector3(0, 1, 0)).intersectObject(flag, true).length > 0;
  // The picture reaches 1.5 metres each way, so both rays meet it; the sheet starts within half a
  // metre of the middle, so only the first can meet that.
  expect([hits(0, -0.9), hits(1.2, 1.2)]).toEqual([true, true]);

  const end = makeCloth(
    { engine, mainScene } as unknown as Client,
    { model: () => flag, hidden: false } as unknown as NearTarget,
    readParam('cloth', {}),
  );
  // The cloth moves only on 'stepped', so 49 steps let it swing before the rays are cast.
  for (let time = 16; time < 800; time += 16) engine.step(time);
  expect([hits(0, -0.9), hits(1.2, 1.2)]).toEqual([true, false]);

  end();
  expect(hits(1.2, 1.2)).toBe(true);
});
