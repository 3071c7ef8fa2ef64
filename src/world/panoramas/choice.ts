import type { Point3 } from '../../model/geometry';
import type { PanoramaSpace } from '../../model/room';
import { safeUrl } from '../../model/safe-url';

const QUARTER = Math.PI / 2;

/** The angles of a picture's sphere, whose poles lie on its own y axis while the world's up is z. */
export function turnOf({ r, rx, rotate }: Pick<PanoramaSpace, 'r' | 'rx' | 'rotate'>): Point3 {
  if (r != null || !rotate) return { x: QUARTER + (rx ?? 0), y: r ?? 0, z: 0 };
  const { x, y, z } = rotate;
  // A form that knows the angle about the upright axis alone leaves the others 0, which would lay the horizon on end.
  return x === 0 && z === 0 ? { x: QUARTER, y, z } : { x, y, z };
}

/** What is shown at once, and what takes its place when it has come. */
export interface Sizes {
  small?: string;
  full?: string;
}

/** Phones and televisions never fetch the largest picture while there is another. */
export function sizesFor(
  { psma, pmed, pbig }: Pick<PanoramaSpace, 'psma' | 'pmed' | 'pbig'>,
  isSlow: boolean,
): Sizes {
  const [small, medium, big] = [safeUrl(psma), safeUrl(pmed), safeUrl(pbig)];
  const full = isSlow ? medium || small || big : big || medium || small;
  return { small: small || full, full };
}
