/*
 * Turns a signed field into a triangle mesh. The field is sampled on a grid, a vertex is placed
 * inside every cell whose corners differ in sign, and each inner grid edge that crosses the
 * surface joins the vertices of the four cells around it. The box must leave room around the
 * surface: crossings on the outermost grid edges make no quad, so the mesh would stay open there.
 */
import { Box, Field } from './field';

export interface Surface {
  /** x, y, z of every vertex. */
  positions: Float32Array;
  indices: Uint32Array;
}

const BLOCK = 6;
/** Blended fields are not exact distances: a block is skipped only when its centre is this much too far. */
const SAFETY = 1.7;

interface Grid {
  values: Float32Array;
  size: readonly [number, number, number];
}

function sample(field: Field, box: Box, cell: number): Grid {
  const size = [0, 1, 2].map((k) => Math.ceil((box.max[k]! - box.min[k]!) / cell) + 1);
  const [nx, ny, nz] = size as [number, number, number];
  const values = new Float32Array(nx * ny * nz);
  // From a block's centre to its corner is 3 cells times the root of 3, about 5.2 cells; with the
  // safety factor the centre must be more than 8.8 cells away for a skip.
  const reach = (BLOCK / 2) * cell * Math.sqrt(3) * SAFETY;
  const [x0, y0, z0] = box.min;
  for (let bz = 0; bz < nz; bz += BLOCK)
    for (let by = 0; by < ny; by += BLOCK)
      for (let bx = 0; bx < nx; bx += BLOCK) {
        const half = BLOCK / 2;
        const centre = field(x0 + (bx + half) * cell, y0 + (by + half) * cell, z0 + (bz + half) * cell);
        // A skipped block costs one call instead of up to 217, and its points all take the
        // centre's value. Their sign is what counts there, as no crossing is expected.
        const skip = Math.abs(centre) > reach;
        for (let k = bz; k < Math.min(nz, bz + BLOCK); k++)
          for (let j = by; j < Math.min(ny, by + BLOCK); j++)
            for (let i = bx; i < Math.min(nx, bx + BLOCK); i++)
              values[(k * ny + j) * nx + i] = skip
                ? centre
                : field(x0 + i * cell, y0 + j * cell, z0 + k * cell);
      }
  return { values, size: [nx, ny, nz] };
}

/** The zero surface of a field as a mesh of even quads (surface nets), split into triangles. */
export function surfaceNets(field: Field, box: Box, cell: number): Surface {
  const { values, size } = sample(field, box, cell);
  const [nx, ny, nz] = size;
  const positions: number[] = [];
  const vertexOf = new Int32Array(values.length).fill(-1);
  const at = (i: number, j: number, k: number) => (k * ny + j) * nx + i;

  for (let k = 0; k < nz - 1; k++)
    for (let j = 0; j < ny - 1; j++)
      for (let i = 0; i < nx - 1; i++) {
        const point = cellPoint(values, at(i, j, k), nx, nx * ny);
        if (!point) continue;
        vertexOf[at(i, j, k)] = positions.length / 3;
        positions.push(
          box.min[0] + (i + point[0]) * cell,
          box.min[1] + (j + point[1]) * cell,
          box.min[2] + (k + point[2]) * cell,
        );
      }

  const indices: number[] = [];
  const quad = (a: number, b: number, c: number, d: number, flip: boolean) => {
    // The four cells share a crossing edge, so each has corners of both signs and therefore a
    // vertex; the -1 of empty cells is not met here.
    const [va, vb, vc, vd] = [vertexOf[a]!, vertexOf[b]!, vertexOf[c]!, vertexOf[d]!];
    if (flip) indices.push(va, vc, vb, va, vd, vc);
    else indices.push(va, vb, vc, va, vc, vd);
  };
  const strides = [1, nx, nx * ny] as const;
  for (let k = 1; k < nz - 1; k++)
    for (let j = 1; j < ny - 1; j++)
      for (let i = 1; i < nx - 1; i++) {
        const here = at(i, j, k);
        const inside = values[here]! < 0;
        for (let axis = 0; axis < 3; axis++) {
          if (inside === values[here + strides[axis]!]! < 0) continue;
          const u = strides[(axis + 1) % 3]!;
          const v = strides[(axis + 2) % 3]!;
          // With the lower end inside, this order runs counterclockwise seen from outside; with
          // the lower end outside, the flip keeps it so.
          quad(here, here - u, here - u - v, here - v, !inside);
        }
      }
  return { positions: Float32Array.from(positions), indices: Uint32Array.from(indices) };
}

/** Mean of the crossings on the twelve edges of a cell, in cell units. */
function cellPoint(
  values: Float32Array,
  base: number,
  sy: number,
  sz: number,
): [number, number, number] | null {
  let mask = 0;
  for (let c = 0; c < 8; c++)
    if (values[base + (c & 1) + ((c >> 1) & 1) * sy + (c >> 2) * sz]! < 0) mask |= 1 << c;
  if (mask === 0 || mask === 255) return null;
  const sum: [number, number, number] = [0, 0, 0];
  let count = 0;
  for (let c = 0; c < 8; c++)
    for (let axis = 0; axis < 3; axis++) {
      const d = c | (1 << axis);
      // An edge is taken from its lower corner alone, so none counts twice.
      if (d === c || ((mask >> c) & 1) === ((mask >> d) & 1)) continue;
      const vc = values[base + (c & 1) + ((c >> 1) & 1) * sy + (c >> 2) * sz]!;
      const vd = values[base + (d & 1) + ((d >> 1) & 1) * sy + (d >> 2) * sz]!;
      // The signs differ, so the divisor is never 0: values -1 and 3 cross at a quarter of the
      // edge.
      const t = vc / (vc - vd);
      for (let a = 0; a < 3; a++) sum[a]! += a === axis ? t : (c >> a) & 1;
      count++;
    }
  return [sum[0] / count, sum[1] / count, sum[2] / count];
}
