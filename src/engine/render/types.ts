import type { BufferGeometry, Material, Object3D } from 'three';

/** With the renderer at hand, entities speak of the 3D library's own objects. */
declare module '../core/visual' {
  interface VisualTypes {
    object: Object3D;
    geometry: BufferGeometry;
    material: Material;
  }
}
