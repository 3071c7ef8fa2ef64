import type { Object3D } from 'three';

/** What a splat renderer takes. */
interface Splats extends Object3D {
  lodSplatCount?: number;
  maxStdDev: number;
  lodSplatScale: number;
}

/** Everything is drawn for two eyes, many times a second. */
const LESS = { lodSplatCount: 300_000, maxStdDev: Math.sqrt(5), lodSplatScale: 0.5 };

const isSplats = (object: Object3D): object is Splats => 'lodSplatScale' in object && 'maxStdDev' in object;

/** Draws fewer splats than on a screen. Returns what takes that back. */
export function thinSplats(scene: Object3D): () => void {
  const thinned = scene.children.filter(isSplats).map((splats) => {
    const { lodSplatCount, maxStdDev, lodSplatScale } = splats;
    Object.assign(splats, LESS);
    return () => Object.assign(splats, { lodSplatCount, maxStdDev, lodSplatScale });
  });
  return () => {
    for (const restore of thinned) restore();
  };
}
