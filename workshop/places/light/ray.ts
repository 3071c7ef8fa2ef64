/*
 * Finds what a ray meets by walking the box tree with a fixed stack and testing the triangles of
 * the leaves it reaches. `cast` resets the one reused `hit`, and `meet` overwrites it with each
 * closer triangle. `hit.distance` doubles as the remaining reach, so each find shrinks the search.
 * Read `hit` before the next cast, and give each thread its own caster.
 */
import type { Tree } from './tree';

/** What a ray met: triangle −1 is the sky. */
export interface Hit {
  triangle: number;
  /**
   * Measured in lengths of the direction vector; after a miss it still holds the reach.
   */
  distance: number;
  /** Weights of the triangle's second and third corner at the point met. */
  b: number;
  c: number;
  /** The surface was met from behind. */
  behind: boolean;
}

/** Casts rays into one scene. Allocates nothing while it works: some fifty million rays make one place. */
export class RayCaster {
  readonly hit: Hit = { triangle: -1, distance: 0, b: 0, c: 0, behind: false };
  /**
   * Each branch takes one entry and puts back two, so 96 entries suffice for 95 levels below the
   * root. Writes past the end of a typed array vanish silently, which would lose parts of a deeper
   * tree.
   */
  private readonly stack = new Int32Array(96);

  constructor(
    private readonly tree: Tree,
    private readonly position: Float32Array,
    private readonly index: Int32Array,
  ) {}

  /** True when anything stands within `reach`; with `nearest` the hit tells what stands first. */
  cast(
    ox: number,
    oy: number,
    oz: number,
    dx: number,
    dy: number,
    dz: number,
    reach: number,
    nearest: boolean,
  ): boolean {
    const { bounds, links, order } = this.tree;
    const { hit, stack } = this;
    // A zero component would give an infinite inverse, and 0 times infinity is NaN, which breaks
    // the box test.
    const [ix, iy, iz] = [1 / (dx || 1e-12), 1 / (dy || 1e-12), 1 / (dz || 1e-12)];
    hit.triangle = -1;
    hit.distance = reach;
    let top = 0;
    stack[top++] = 0;
    while (top > 0) {
      const node = stack[--top] as number;
      const at = node * 6;
      const x0 = ((bounds[at] as number) - ox) * ix;
      const x1 = ((bounds[at + 3] as number) - ox) * ix;
      const y0 = ((bounds[at + 1] as number) - oy) * iy;
      const y1 = ((bounds[at + 4] as number) - oy) * iy;
      const z0 = ((bounds[at + 2] as number) - oz) * iz;
      const z1 = ((bounds[at + 5] as number) - oz) * iz;
      // The ray is in the box from its last entry to its first exit, cut off at its start and at
      // the closest hit so far. A box entered at 5 is skipped once something was met at 3.
      const enter = Math.max(Math.min(x0, x1), Math.min(y0, y1), Math.min(z0, z1), 0);
      const leave = Math.min(Math.max(x0, x1), Math.max(y0, y1), Math.max(z0, z1), hit.distance);
      if (enter > leave) continue;
      const count = links[node * 2 + 1] as number;
      const first = links[node * 2] as number;
      if (count < 0) {
        // −1, −2 and −3 name the axis x, y or z; the sign of the direction on it tells which child
        // comes first.
        const back = count === -1 ? dx < 0 : count === -2 ? dy < 0 : dz < 0;
        // The farther child goes on the stack first, so the nearer one is taken first and its hits
        // can rule out the other.
        stack[top++] = back ? node + 1 : first;
        stack[top++] = back ? first : node + 1;
        continue;
      }
      for (let i = first; i < first + count; i++) {
        // Without `nearest` the search ends here, and `hit` may hold a triangle that is not the
        // closest.
        if (this.meet(order[i] as number, ox, oy, oz, dx, dy, dz) && !nearest) return true;
      }
    }
    return hit.triangle >= 0;
  }

  /**
   * Solves origin + distance · direction = a + u · e1 + v · e2 by determinants, and leaves as soon
   * as one value is out of range.
   */
  private meet(
    triangle: number,
    ox: number,
    oy: number,
    oz: number,
    dx: number,
    dy: number,
    dz: number,
  ): boolean {
    const { position, index, hit } = this;
    const a = (index[triangle * 3] as number) * 3;
    const b = (index[triangle * 3 + 1] as number) * 3;
    const c = (index[triangle * 3 + 2] as number) * 3;
    const ax = position[a] as number;
    const ay = position[a + 1] as number;
    const az = position[a + 2] as number;
    const e1x = (position[b] as number) - ax;
    const e1y = (position[b + 1] as number) - ay;
    const e1z = (position[b + 2] as number) - az;
    const e2x = (position[c] as number) - ax;
    const e2y = (position[c + 1] as number) - ay;
    const e2z = (position[c + 2] as number) - az;
    const px = dy * e2z - dz * e2y;
    const py = dz * e2x - dx * e2z;
    const pz = dx * e2y - dy * e2x;
    const facing = e1x * px + e1y * py + e1z * pz;
    // The ray runs along the triangle's plane, or the triangle has no area; dividing would blow
    // up.
    if (facing > -1e-14 && facing < 1e-14) return false;
    const inverse = 1 / facing;
    const tx = ox - ax;
    const ty = oy - ay;
    const tz = oz - az;
    const u = (tx * px + ty * py + tz * pz) * inverse;
    if (u < 0 || u > 1) return false;
    const qx = ty * e1z - tz * e1y;
    const qy = tz * e1x - tx * e1z;
    const qz = tx * e1y - ty * e1x;
    const v = (dx * qx + dy * qy + dz * qz) * inverse;
    if (v < 0 || u + v > 1) return false;
    const distance = (e2x * qx + e2y * qy + e2z * qz) * inverse;
    // Drops surfaces at the very start of the ray, and anything beyond the reach or an earlier
    // hit. Of two equal distances the first found stays.
    if (distance <= 1e-5 || distance >= hit.distance) return false;
    hit.triangle = triangle;
    hit.distance = distance;
    hit.b = u;
    hit.c = v;
    // The value is positive when the corners run counter-clockwise as seen from the ray's start.
    hit.behind = facing < 0;
    return true;
  }
}
