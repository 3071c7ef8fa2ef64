import type { Solid } from './solid';

/**
 * Lays a tile picture on a piece from the six sides, in the piece's own measure, so that grain follows the
 * piece however it is turned later. The picture's upright runs along z; `grain` turns it along the longer side.
 */
export function layPicture(solid: Solid, metres: number, grain = false): number[] {
  const normal = solid.normal ?? [];
  const size = [0, 1, 2].map((axis) => reach(solid, axis)) as [number, number, number];
  const uv: number[] = [];
  for (let i = 0; i < solid.position.length; i += 3) {
    const point = solid.position.slice(i, i + 3) as [number, number, number];
    const [nx, ny, nz] = normal.slice(i, i + 3).map(Math.abs) as [number, number, number];
    const [across, along] =
      Math.max(nx, ny) <= nz ? ([0, 1] as const) : nx > ny ? ([1, 2] as const) : ([0, 2] as const);
    const turn = grain && size[across] > size[along];
    uv.push(point[turn ? along : across] / metres, point[turn ? across : along] / metres);
  }
  return uv;
}

function reach(solid: Solid, axis: number): number {
  let [low, high] = [Infinity, -Infinity];
  for (let i = axis; i < solid.position.length; i += 3) {
    low = Math.min(low, solid.position[i] as number);
    high = Math.max(high, solid.position[i] as number);
  }
  return high - low;
}
