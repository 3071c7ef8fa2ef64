import type { Material, RenderItem, WebGLRenderer } from 'three';
import type { End } from '../client/part';

type Item = RenderItem & { material: { id: number } };

/** A headset draws everything once for each eye: what has one shader comes together. Returns what takes that back. */
export function drawByShader(renderer: WebGLRenderer): End {
  const shaderOf = (material: Material) =>
    (renderer.properties.get(material) as { currentProgram?: { id: number } }).currentProgram?.id ?? 0;
  renderer.setOpaqueSort(
    (a: Item, b: Item) =>
      a.groupOrder - b.groupOrder ||
      a.renderOrder - b.renderOrder ||
      shaderOf(a.material) - shaderOf(b.material) ||
      a.material.id - b.material.id ||
      a.z - b.z,
  );
  return () => renderer.setOpaqueSort(null);
}
