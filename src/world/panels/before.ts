import type { Object3D } from 'three';

/** What stays before a hidden world. A headset's right eye sees the second of them in the first one's place. */
const BEFORE = [1, 2] as const;

/** Still seen while a panel hides the world: its own parts, and people. */
export function keepBefore(object: Object3D): void {
  for (const layer of BEFORE) object.layers.enable(layer);
}
