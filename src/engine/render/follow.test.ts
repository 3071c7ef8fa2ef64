/*
 * Checks that 3D objects, cameras, the tile lookup and the picker agree with the entities behind
 * them. No renderer runs, so the tests call `followEntity` and `followCamera` and update matrices
 * themselves. The object maker is shared by the whole module and has to be set before an entity is
 * made, while `world` builds a new engine, viewport and scene at each call.
 */
import { BoxGeometry, Mesh, PerspectiveCamera, Vector3, type Object3D } from 'three';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import {
  Engine,
  Entity,
  entityOf,
  placeInWorld,
  Scene,
  setObjectMaker,
  TileMap,
  vector,
  Viewport,
} from '../core';
import { followCamera, followEntity } from './follow';
import { makeObjects } from './objects';
import { ROOM_3D, ROOM_VR } from './options';
import { Picker } from './picker';
import { tileUnder } from './quads/cover';
import './types';

/**
 * `makeObjects` reads just `near`, `far` and `lights`, so the element is never touched.
 */
const parent = null as unknown as HTMLElement;

beforeAll(() => setObjectMaker(makeObjects({ ...ROOM_3D, parent })));
afterAll(() => setObjectMaker(null));

const world = () => {
  const engine = new Engine();
  const viewport = new Viewport().mount(engine);
  // 200 by 100 makes the aspect of 2 that the camera test expects.
  viewport.width = 200;
  viewport.height = 100;
  viewport.scene = new Scene();
  return { engine, viewport, scene: viewport.scene };
};

describe('3D objects', () => {
  it('stand where their entities are, turned the other way about z', () => {
    const entity = new Entity().translateTo(1, 2, 3).rotateTo(0.1, 0.2, 0.5);
    const mesh = entity.model(new Mesh())!;
    followEntity(entity, ROOM_3D.flipY);
    expect(mesh.position.toArray()).toEqual([1, 2, 3]);
    expect(mesh.rotation.toArray().slice(0, 3)).toEqual([0.1, 0.2, -0.5]);
    // This room has y running downwards, so 2 becomes -2; the one before left it as it was.
    followEntity(entity, ROOM_VR.flipY);
    expect(mesh.position.y).toBe(-2);
  });

  it('stay in the hands of an editing tool', () => {
    const entity = new Entity();
    // With this set, `followEntity` returns before it touches the mesh, so x stays 0 and doesn't
    // become 5.
    const mesh = Object.assign(entity.model(new Mesh())!, { overridePosition: true });
    entity.translateTo(5, 5, 5);
    followEntity(entity, false);
    expect(mesh.position.x).toBe(0);
  });

  it('form the same tree as their entities, whatever came first', () => {
    const { scene } = world();
    const table = new Entity().mount(scene);
    const cup = new Entity().mount(table);
    const [tableMesh, cupMesh] = [new Mesh(), new Mesh()];
    // The child gets its object before the parent has one, so the link has to be made up for when
    // the table's mesh comes.
    cup.model(cupMesh);
    table.model(tableMesh);
    expect(cupMesh.parent).toBe(tableMesh);
    expect(tableMesh.parent).toBe(scene.model());
    // Neither mesh was given to an entity, so the walk up the parents ends without an owner.
    expect(entityOf(new Mesh().add(new Mesh()).children[0])).toBeNull();
    const handle: Object3D = new Mesh();
    // The handle has no owner of its own; `entityOf` finds the cup one step up.
    cupMesh.add(handle);
    expect(entityOf(handle)).toBe(cup);
    table.destroy();
    expect([tableMesh.parent, cupMesh.parent]).toEqual([null, null]);
  });
});

describe('the 3D camera', () => {
  it('takes the zoom from the scale without being scaled, and looks where it is told', () => {
    const { viewport } = world();
    const view = viewport.camera.model() as PerspectiveCamera;
    // The z scale of 0 would flatten the view if it were passed on, so the view's own scale must
    // stay 1.
    viewport.camera.scaleTo(0.8, 0.8, 0).translateTo(0, -10, 0);
    viewport.camera.looking = { x: 0, y: 0, z: 0 };
    followEntity(viewport.camera, false);
    followCamera(viewport, false);
    expect([view.zoom, view.aspect, view.scale.z]).toEqual([0.8, 2, 1]);
    // From y -10 towards the origin is straight along y, hence 1.
    expect(view.getWorldDirection(new Vector3()).y).toBeCloseTo(1);
  });
});

describe('the ground under the pointer', () => {
  it.each([ROOM_3D, ROOM_VR])('is the tile that is drawn there, whichever way y runs: %o', ({ flipY }) => {
    const { viewport, scene } = world();
    const map = new TileMap(2).mount(scene).translateTo(3, -1, 0.5);
    const stone = new Entity().mount(map).translateToTile(2, 4);
    const view = viewport.camera.translateTo(4, 3, 20).model() as PerspectiveCamera;
    followCamera(viewport, flipY);
    // `project` reads the camera's inverse world matrix, which nothing else refreshes here after
    // the camera has moved.
    view.updateMatrixWorld();
    const { x, y, z } = placeInWorld(stone, vector());
    const seen = new Vector3(x, flipY ? -y : y, z).project(view);
    expect(tileUnder(map, viewport, seen.x, seen.y, flipY, vector())).toEqual({ x: 2, y: 4 });
  });
});

describe('picking', () => {
  it('finds the nearest that can be hit and is seen', () => {
    const { engine, scene } = world();
    const picker = new Picker(engine);
    const [pane, near, far] = [-3, -5, -9].map((z) => {
      const entity = new Entity().mount(scene).translateTo(0, 0, z);
      entity.mesh(new BoxGeometry());
      followEntity(entity, false);
      // Nothing is drawn, so the world matrix that a ray is tested against is brought up to date
      // by hand.
      entity.model()!.updateWorldMatrix(true, false);
      return entity;
    }) as [Entity, Entity, Entity];
    // The pane is nearest but never added, so it must not be found. The far one goes in first, so
    // that order can't pass for distance.
    picker.add(far);
    picker.add(near);
    expect(picker.pick?.entity).toBe(near);
    near.hide();
    engine.step(1000);
    expect(picker.pick?.entity).toBe(far);
    far.destroy();
    engine.step(1020);
    expect(picker.pick).toBeNull();
    // The pane is still there, so the null above doesn't come from an empty scene.
    expect(pane.destroyed).toBe(false);
  });
});
