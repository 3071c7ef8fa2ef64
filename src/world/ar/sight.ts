import { Matrix4 } from 'three';
import type { Sight } from './recogniser';

/** Things lie on a marker with their y away from the paper. */
const lying = new Matrix4().makeRotationX(Math.PI / 2);

/** Where a marker is before the view's own camera, which counts upwards and backwards. */
export function placeOf(sight: Sight, out = new Matrix4()): Matrix4 {
  const [a, b, c, x, d, e, f, y, g, h, i, z] = sight as unknown as number[];
  return out.set(a!, b!, c!, x!, -d!, -e!, -f!, -y!, -g!, -h!, -i!, -z!, 0, 0, 0, 1).multiply(lying);
}
