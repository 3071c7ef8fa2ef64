/*
 * Holds surfaces as flat number arrays and changes them by returning new objects. Mirroring and
 * turning inside out also reverse the triangles, because their order tells front from back. joined
 * renumbers the triangles of its pieces into one set of vertices. shade derives normals from the
 * triangles and splits vertices at sharp edges; transformed carries normals along if they are
 * there.
 */
import { Matrix4, Vector3 } from 'three';

export type Point = readonly [x: number, y: number, z: number];

/** A piece of surface: x east, y north, z up, in metres. Triangles run counter-clockwise seen from outside. */
export interface Solid {
  position: number[];
  index: number[];
  /** Three numbers a vertex; absent until `shade` has run. */
  normal?: number[];
  /** Two numbers a vertex, in repeats of the material's picture; absent means: laid on by the direction faced. */
  uv?: number[];
}

export const emptySolid = (): Solid => ({ position: [], index: [] });

/**
 * Without a target it makes a fresh vector at each call, which faceNormals relies on. A vertex
 * that does not exist reads as 0, 0, 0.
 */
export function corner(solid: Solid, vertex: number, target = new Vector3()): Vector3 {
  const at = vertex * 3;
  return target.set(solid.position[at] ?? 0, solid.position[at + 1] ?? 0, solid.position[at + 2] ?? 0);
}

export function transformed(solid: Solid, matrix: Matrix4): Solid {
  const point = new Vector3();
  const move = (values: number[], apply: (p: Vector3) => Vector3) => {
    const out: number[] = [];
    for (let i = 0; i < values.length; i += 3) out.push(...apply(point.fromArray(values, i)).toArray());
    return out;
  };
  // A negative determinant means mirroring, as in scaled(solid, -1, 1, 1), and would leave the
  // triangles clockwise seen from outside.
  const turnsInsideOut = matrix.determinant() < 0;
  const index = turnsInsideOut ? flippedIndex(solid.index) : solid.index.slice();
  return {
    position: move(solid.position, (p) => p.applyMatrix4(matrix)),
    normal: solid.normal && move(solid.normal, (p) => p.transformDirection(matrix)),
    uv: solid.uv?.slice(),
    index,
  };
}

function flippedIndex(index: number[]): number[] {
  const out: number[] = [];
  for (let i = 0; i < index.length; i += 3)
    out.push(index[i] as number, index[i + 2] as number, index[i + 1] as number);
  return out;
}

/**
 * The result shares its position and uv arrays with the input.
 */
export const insideOut = (solid: Solid): Solid => ({
  ...solid,
  normal: solid.normal?.map((value) => -value),
  index: flippedIndex(solid.index),
});

export function joined(...solids: Solid[]): Solid {
  const out: Solid = { position: [], index: [], normal: [], uv: [] };
  for (const solid of solids) {
    // New vertices go behind those already there: after 24 of them, a piece's vertex 5 becomes 29.
    const first = out.position.length / 3;
    for (const value of solid.position) out.position.push(value);
    for (const value of solid.normal ?? []) out.normal?.push(value);
    for (const value of solid.uv ?? []) out.uv?.push(value);
    for (const vertex of solid.index) out.index.push(first + vertex);
  }
  // Normals and uv survive only if all pieces brought them; a partial list would give values to
  // the wrong vertices.
  if (out.normal?.length !== out.position.length) delete out.normal;
  if ((out.uv?.length ?? 0) / 2 !== out.position.length / 3) delete out.uv;
  return out;
}

export const moved = (solid: Solid, x: number, y: number, z: number) =>
  transformed(solid, new Matrix4().makeTranslation(x, y, z));

/** Turned about x, then y, then z, in radians. */
export const turned = (solid: Solid, x: number, y = 0, z = 0) =>
  transformed(
    solid,
    new Matrix4()
      .makeRotationZ(z)
      .multiply(new Matrix4().makeRotationY(y))
      .multiply(new Matrix4().makeRotationX(x)),
  );

export const scaled = (solid: Solid, x: number, y = x, z = x) =>
  transformed(solid, new Matrix4().makeScale(x, y, z));

/** Gives every corner its normal. Neighbouring faces share one where they meet at less than `crease` degrees. */
export function shade(solid: Solid, crease = 48): Solid {
  // Existing normals win, whatever the crease.
  if (solid.normal) return solid;
  const faces = faceNormals(solid);
  const around = facesAround(solid);
  // Angles are compared by their cosines, so larger means closer. At 48 degrees the limit is
  // 0.669: a 45-degree bevel (0.707) blends with its face, a right angle (0) stays sharp.
  const limit = Math.cos((crease * Math.PI) / 180);
  const out: Required<Solid> = { position: [], index: [], normal: [], uv: [] };
  const known = new Map<string, number>();
  const sum = new Vector3();
  solid.index.forEach((vertex, at) => {
    const own = faces[Math.floor(at / 3)] as FaceNormal;
    sum.set(0, 0, 0);
    for (const face of around.get(placeKey(solid, vertex)) ?? []) {
      const other = faces[face] as FaceNormal;
      // Weighted by area, so a narrow bevel hardly tilts the normal of a wide face.
      if (other.unit.dot(own.unit) >= limit) sum.addScaledVector(other.unit, other.area);
    }
    sum.normalize();
    // A vertex on a sharp edge splits into one for each normal, while equal ones are shared again.
    // The vertex number belongs in the key because a seam has two vertices in one place with
    // different uv.
    const key = `${vertex}:${sum.x.toFixed(3)},${sum.y.toFixed(3)},${sum.z.toFixed(3)}`;
    let made = known.get(key);
    if (made === undefined) {
      made = out.position.length / 3;
      known.set(key, made);
      out.position.push(...solid.position.slice(vertex * 3, vertex * 3 + 3));
      out.normal.push(sum.x, sum.y, sum.z);
      if (solid.uv) out.uv.push(...solid.uv.slice(vertex * 2, vertex * 2 + 2));
    }
    out.index.push(made);
  });
  return solid.uv ? out : { position: out.position, index: out.index, normal: out.normal };
}

interface FaceNormal {
  unit: Vector3;
  area: number;
}

function faceNormals(solid: Solid): FaceNormal[] {
  const faces: FaceNormal[] = [];
  for (let i = 0; i < solid.index.length; i += 3) {
    const [a, b, c] = [0, 1, 2].map((k) => corner(solid, solid.index[i + k] as number)) as [
      Vector3,
      Vector3,
      Vector3,
    ];
    // This overwrites b and c. The length of the product is twice the area, and a triangle without
    // area keeps a zero vector instead of being divided by 0.
    const cross = b.sub(a).cross(c.sub(a));
    const length = cross.length();
    faces.push({ unit: length > 0 ? cross.divideScalar(length) : cross, area: length / 2 });
  }
  return faces;
}

/**
 * Rounds to a tenth of a millimetre so that vertices made separately still meet: at a seam, the
 * sine of a full turn is not quite 0 but rounds to it.
 */
const placeKey = (solid: Solid, vertex: number) =>
  [0, 1, 2].map((k) => Math.round((solid.position[vertex * 3 + k] as number) * 1e4)).join();

function facesAround(solid: Solid): Map<string, number[]> {
  const around = new Map<string, number[]>();
  solid.index.forEach((vertex, at) => {
    const key = placeKey(solid, vertex);
    const list = around.get(key);
    if (list) list.push(Math.floor(at / 3));
    else around.set(key, [Math.floor(at / 3)]);
  });
  return around;
}
