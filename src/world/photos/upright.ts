import { Group, Matrix4, type Object3D } from 'three';

const UPRIGHT = new Matrix4().makeRotationX(Math.PI / 2);

/**
 * Stands a model on its feet whose file says that it lies on its back. The photographer may turn the whole as any other. In
 * rooms such a model is turned when it is placed, and keeps the turn that is stored with it.
 */
export function upright(model: Object3D): Object3D {
  if (!model.userData.lies) return model;
  model.userData.lies = false;
  const { animations } = model;
  // Movements would turn the parts back.
  const parts = animations.length ? [model] : model.children;
  for (const part of parts) part.applyMatrix4(UPRIGHT);
  return animations.length ? Object.assign(new Group().add(model), { animations }) : model;
}
