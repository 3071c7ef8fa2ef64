/*
 * Halves long edges round by round, for whole meshes and for bare points. cutOnce visits each
 * triangle once, appends new points to the mesh's lists and returns a fresh index. Both callers
 * repeat it until the index stops growing or 12 rounds are done. Points are only appended, so old
 * numbers stay valid.
 */
import type { Part } from '../kit/place';

export interface Mesh {
  position: number[];
  normal: number[];
  uv: number[];
  color: number[];
  index: number[];
}

/** Cuts every edge longer than `fine` in half until none is left, so that light can change along a surface. */
export function refined(part: Part, fine: number): Mesh {
  const { position, normal, uv, index } = part.solid;
  // The lists are copied because cutOnce appends to them and the part must stay as it was. The
  // index is only ever replaced, so it can be shared.
  let mesh: Mesh = {
    position: position.slice(),
    normal: normal.slice(),
    uv: uv.slice(),
    color: part.color.slice(),
    index,
  };
  // Each round halves a long edge: 6.4 with `fine` 0.3 takes five rounds, down to 0.2. The limit
  // bounds the work when `fine` is tiny.
  for (let round = 0; round < 12; round++) {
    const next = cutOnce(mesh, fine * fine);
    // Any cut adds triangles, so an equal length means nothing was cut.
    if (next.length === mesh.index.length) break;
    mesh = { ...mesh, index: next };
  }
  return mesh;
}

function cutOnce(mesh: Mesh, longest: number): number[] {
  // Holds the middles made in this round. Without it neighbours would get separate points along
  // their common edge.
  const middles = new Map<number, number>();
  const length = (a: number, b: number) =>
    [0, 1, 2].reduce(
      (sum, k) => sum + ((mesh.position[a * 3 + k] ?? 0) - (mesh.position[b * 3 + k] ?? 0)) ** 2,
      0,
    );
  /** The middle of an edge that is too long, or −1. Both triangles at the edge get the same answer. */
  const middle = (a: number, b: number) => {
    if (length(a, b) <= longest) return -1;
    // The lower number goes first, so 3–7 and 7–3 share a key. Keys stay distinct and exact while
    // point numbers are below 67108864.
    const key = Math.min(a, b) * 67108864 + Math.max(a, b);
    const known = middles.get(key);
    if (known !== undefined) return known;
    // Must be read before the lists grow: it is the number the new point will get.
    const made = mesh.position.length / 3;
    for (const list of [mesh.position, mesh.normal, mesh.color]) halfway(list, a, b, 3);
    halfway(mesh.uv, a, b, 2);
    middles.set(key, made);
    return made;
  };
  const out: number[] = [];
  for (let i = 0; i < mesh.index.length; i += 3) {
    const [a, b, c] = mesh.index.slice(i, i + 3) as [number, number, number];
    cutTriangle(out, [a, b, c], [middle(a, b), middle(b, c), middle(c, a)], length);
  }
  return out;
}

function halfway(values: number[], a: number, b: number, width: number) {
  // Missing values count as 0, which lets refineIndex pass empty lists for what it does not need.
  for (let k = 0; k < width; k++)
    values.push(((values[a * width + k] ?? 0) + (values[b * width + k] ?? 0)) / 2);
}

type Three = [number, number, number];

function cutTriangle(
  out: number[],
  [a, b, c]: Three,
  [ab, bc, ca]: Three,
  length: (a: number, b: number) => number,
) {
  // One cut gives two triangles, two give three, three give four. The corners are turned round
  // until the cuts lie on `ab`, or on `ab` and `bc`, which keeps the winding. With two cuts the
  // remaining four-sided piece is parted along its shorter diagonal.
  const cuts = [ab, bc, ca].filter((middle) => middle >= 0).length;
  if (cuts === 0) out.push(a, b, c);
  else if (cuts === 3) out.push(a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca);
  else if (ab < 0) cutTriangle(out, [b, c, a], [bc, ca, ab], length);
  else if (cuts === 1) out.push(a, ab, c, ab, b, c);
  else if (bc < 0) cutTriangle(out, [c, a, b], [ca, ab, bc], length);
  else if (length(a, bc) < length(ab, c)) out.push(ab, b, bc, a, ab, bc, a, bc, c);
  else out.push(ab, b, bc, ab, bc, c, a, ab, c);
}

/** The same for bare points: adds new ones to `position` and gives the finer triangles. */
export function refineIndex(position: number[], index: number[], fine: number): number[] {
  // `position` grows in place, while the caller's `index` is left untouched.
  const mesh: Mesh = { position, normal: [], uv: [], color: [], index };
  for (let round = 0; round < 12; round++) {
    const next = cutOnce(mesh, fine * fine);
    if (next.length === mesh.index.length) break;
    mesh.index = next;
  }
  return mesh.index;
}
