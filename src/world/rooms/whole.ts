import type { Mesh, Object3D } from 'three';
import type { ThreeRenderComponent } from '../../engine/render';
import type { Background } from './background';
import { disposeModel } from './model-loader';

/** So many points are sent to the graphics card within a picture without anybody noticing. */
const AT_ONCE = 25_000;

const shapesOf = (model: Object3D): Mesh[] => {
  const shapes: Mesh[] = [];
  model.traverse((node) => (node as Mesh).isMesh && shapes.push(node as Mesh));
  return shapes;
};

/**
 * Shows the whole where its lean form was seen. The ground, the seats and what stops the camera stay those of the lean
 * form. The graphics card takes a few shapes along with each picture, and nothing of them is seen before it has them all.
 */
export async function showWhole(
  display: ThreeRenderComponent,
  lean: Background,
  whole: Background,
  isOver: () => boolean,
): Promise<void> {
  const { scene, ground, seats } = whole;
  for (const known of [...ground, ...seats]) known.removeFromParent();
  await display.prepare(scene);
  if (isOver()) return disposeModel(scene);
  const before = shapesOf(lean.scene).filter((shape) => !lean.ground.includes(shape));
  const shapes = shapesOf(scene);
  for (const shape of shapes) {
    shape.visible = shape.frustumCulled = false;
    shape.geometry.setDrawRange(0, 0);
  }
  lean.scene.add(scene);
  scene.updateMatrixWorld(true);
  scene.traverse((node) => (node.matrixAutoUpdate = false));
  let taken = 0;
  for (const shape of shapes) {
    shape.visible = true;
    taken += shape.geometry.getAttribute('position').count;
    if (taken < AT_ONCE && shape !== shapes.at(-1)) continue;
    taken = 0;
    await new Promise((resolve) => display.once('drawn', resolve));
    if (isOver()) return;
  }
  for (const shape of shapes) {
    shape.frustumCulled = true;
    shape.geometry.setDrawRange(0, Infinity);
  }
  for (const shape of before) {
    shape.visible = false;
    for (const material of [shape.material].flat()) {
      (material as { map?: { dispose(): void } | null }).map?.dispose();
      material.dispose();
    }
    // Where the camera meets it is still known.
    shape.geometry.dispose();
  }
}
