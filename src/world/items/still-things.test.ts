/*
 * Runs the part that draws still things together on a real engine and scene, with a display that
 * only emits its event. Eight crates are gathered before each test; then one is moved, removed or
 * given another model, in sight or not. Two counts judge the outcome: where crates are seen, and
 * how many single meshes the scene holds.
 */
import { BoxGeometry, InstancedMesh, Matrix4, Mesh, MeshBasicMaterial, Vector3, type Object3D } from 'three';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { Emitter, Engine, Entity, Scene, setObjectMaker, Viewport } from '../../engine/core';
import { ROOM_3D, type RenderEvents } from '../../engine/render';
import { followEntity } from '../../engine/render/follow';
import { makeObjects } from '../../engine/render/objects';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { stillPart } from './still-things';

beforeAll(() => setObjectMaker(makeObjects({ ...ROOM_3D, parent: null as unknown as HTMLElement })));
afterAll(() => setObjectMaker(null));

/** Draws for nobody, and only while the world is in sight, as the graphics card does. */
class Display extends Emitter<RenderEvents> {
  inSight = true;

  constructor(private readonly viewport: Viewport) {
    super();
  }

  prepare = async () => undefined;

  draw({ moved }: Engine): void {
    for (const entity of moved) followEntity(entity, ROOM_3D.flipY);
    if (this.inSight) this.emit('drawing', this.viewport);
  }
}

class Thing extends Entity {
  /**
   * Without a model or fbx in the record read() turns a thing away, and it would not be gathered.
   */
  readonly dbObject = { model: '/crate.glb' };
}

const crate = new BoxGeometry();
const wood = new MeshBasicMaterial({ color: 'tan' });

let time = 0;
let engine: Engine;
let display: Display;
let scene: Scene;
let things: Thing[];
let end: End;

/**
 * Steps of 500 ms exceed the 400 between two looks, so each drawn step can look again. The await
 * lets a flock that was just prepared become ready before the next.
 */
async function pass(steps = 3): Promise<void> {
  for (let step = 0; step < steps; step += 1) {
    engine.step((time += 500));
    await Promise.resolve();
  }
}

/** Where one sees a crate, whoever draws it. */
function seen(): number[] {
  const root = scene.model() as Object3D;
  root.updateMatrixWorld();
  const found: number[] = [];
  // A matrix with determinant 0 has no extent, so its slot counts as empty.
  const place = (at: Matrix4) => at.determinant() && found.push(new Vector3().setFromMatrixPosition(at).x);
  // Meshes set aside lie in an invisible group, which this skips; otherwise a crate would count
  // twice.
  root.traverseVisible((object) => {
    if (object instanceof InstancedMesh)
      for (let i = 0; i < object.count; i += 1) {
        const at = new Matrix4();
        object.getMatrixAt(i, at);
        place(at);
      }
    else if (object instanceof Mesh) place(object.matrixWorld);
  });
  return found.sort((a, b) => a - b);
}

/** Models that lie anywhere in the scene, drawn or not. */
function models(): number {
  let count = 0;
  (scene.model() as Object3D).traverse((object) => {
    if (object instanceof Mesh && !(object instanceof InstancedMesh)) count += 1;
  });
  return count;
}

beforeEach(async () => {
  engine = new Engine();
  const viewport = new Viewport().mount(engine);
  scene = viewport.scene = new Scene();
  display = new Display(viewport);
  engine.painter = display;
  things = Array.from({ length: 8 }, (_, x) => {
    const thing = new Thing().translateTo(x, 0, 0);
    thing.model(new Mesh(crate, wood));
    return thing.mount(scene);
  });
  const client = Object.assign(new Emitter<{ settled: [] }>(), {
    ...{ engine, display, mainScene: scene, vp1: viewport, things: { all: things } },
  });
  end = stillPart.enter!(client as unknown as Client, {} as never) as End;
  client.emit('settled');
  // Gathering takes several looks: one notes the places, the next finds them unchanged and has the
  // shared drawing prepared, a later one joins the crates to it.
  await pass(6);
  return () => end();
});

/**
 * At x 20 a crate falls in cell floor(20 / 16) = 1, apart from the others in cell 0, and alone it
 * stays drawn by itself.
 */
const CHANGES: [what: string, change: () => void, places: number[]][] = [
  ['moved', () => things[7]!.translateTo(20, 0, 0), [0, 1, 2, 3, 4, 5, 6, 20]],
  ['removed', () => things.pop()!.destroy(), [0, 1, 2, 3, 4, 5, 6]],
  ['given another model', () => things[0]!.model(new Mesh(crate, wood)), [0, 1, 2, 3, 4, 5, 6, 7]],
];

test.each(
  CHANGES.flatMap(([what, change, places]) =>
    [true, false].map((inSight) => ({ what, change, places, inSight })),
  ),
)('a thing drawn with others is $what, in sight ($inSight) or not', async ({ change, places, inSight }) => {
  const drawn = (scene.model() as Object3D).children.filter((object) => object instanceof InstancedMesh);
  expect(drawn).toHaveLength(1);
  // Out of sight no 'drawing' is emitted, so a moved crate can only be freed by the 'stepped'
  // listener.
  display.inSight = inSight;
  change();
  await pass(1);
  display.inSight = true;
  await pass(1);
  expect(seen()).toEqual(places);
  await pass();
  expect(seen()).toEqual(places);
  expect(models()).toBe(things.length);
  end();
  expect([seen(), models()]).toEqual([places, things.length]);
});
