import type { Object3D, WebGLRenderer } from 'three';

/**
 * Draws things in the order in which they hang in the scene, so that the same models give the same picture. The
 * renderer's own order goes by numbers that loading gives out as it comes, and surfaces that touch show it.
 */
export function drawInOrder(renderer: WebGLRenderer, scene: Object3D): void {
  const places = new Map<Object3D, number>();
  scene.traverse((node) => places.set(node, places.size));
  const order = (a: Object3D, b: Object3D) => (places.get(a) ?? 0) - (places.get(b) ?? 0);
  renderer.setOpaqueSort((a, b) => order(a.object, b.object));
  renderer.setTransparentSort((a, b) => b.z - a.z || order(a.object, b.object));
}
