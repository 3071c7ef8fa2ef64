import type { Material } from 'three';
import type { ThreeRenderComponent } from '../../engine/render';
import type { Background } from './background';
import { disposeModel } from './model-loader';
import { exchange, joinStill, putAway, shapesIn } from './still';

/**
 * Shows the whole where its lean form was seen. The ground, the seats and what stops the camera stay those of the lean
 * form.
 */
export async function showWhole(
  display: ThreeRenderComponent,
  lean: Background,
  whole: Background,
  isOver: () => boolean,
): Promise<void> {
  const { scene, ground, seats } = whole;
  for (const known of [...ground, ...seats]) known.removeFromParent();
  const still = await joinStill(scene, isOver);
  for (const shape of still?.shapes ?? []) shape.removeFromParent();
  if (still) scene.add(still.drawings);
  await display.prepare(scene);
  if (isOver()) return disposeModel(scene);
  const before = shapesIn(lean.scene).filter((shape) => !lean.ground.includes(shape));
  if (!(await exchange(display, lean.scene, before, scene, isOver))) return;
  for (const { material } of before)
    for (const each of [material].flat()) {
      (each as Material & { map?: { dispose(): void } | null }).map?.dispose();
      each.dispose();
    }
}

/** Draws what stands still in a room in as few goes as there are looks. What nobody sees yet is just put in its place. */
export async function showJoined(
  display: ThreeRenderComponent,
  { scene }: Background,
  isOver: () => boolean,
): Promise<void> {
  const still = await joinStill(scene, isOver);
  if (!still?.shapes.length) return;
  await display.prepare(still.drawings);
  if (isOver()) return;
  if (scene.parent) {
    await exchange(display, scene, still.shapes, still.drawings, isOver);
    return;
  }
  putAway(still.shapes);
  scene.add(still.drawings);
  still.drawings.updateMatrixWorld(true);
}
