/*
 * Builds surfaces from plain numbers: each shape comes back as a Solid with positions and
 * triangles but no normals. Curved shapes, flat rectangles and prism walls go through sheet, which
 * lays a grid over a function of u and v and drops collapsed triangles; box goes its own way
 * through roundedBlock. The order of points decides which side is the front, so a profile or a
 * function of u and v must run the right way round.
 */
import { ShapeUtils, Vector2, Vector3 } from 'three';
import { joined, moved, type Point, type Solid } from './solid';

/** A box standing on z 0, centred in x and y, its edges cut back by `bevel`. */
export function box(width: number, depth: number, height: number, bevel = 0.015): Solid {
  // Dividing by 2.2 and not by 2 leaves some flat face between opposite edges. A slat 0.035 high
  // allows a cut of 0.0159 at most, so its bevel of 0.01 passes unchanged.
  const cut = Math.min(bevel, width / 2.2, depth / 2.2, height / 2.2);
  if (cut <= 0) return roundedBlock([width / 2, depth / 2, height / 2], 0, height / 2);
  return roundedBlock([width / 2, depth / 2, height / 2], cut, height / 2);
}

/** Six faces, twelve edge strips and eight corner triangles, built from the 24 face corners. */
function roundedBlock(half: [number, number, number], cut: number, lift: number): Solid {
  const solid: Solid = { position: [], index: [] };
  const vertexOf = new Map<string, number>();
  // Each corner of the block has three vertices, one for each face that meets there, so the key
  // holds the axis as well as the signs. Strips and corner triangles ask for the same keys and
  // reuse those numbers.
  const vertex = (axis: number, signs: [number, number, number]) => {
    const key = `${axis}${signs.join()}`;
    const known = vertexOf.get(key);
    if (known !== undefined) return known;
    const made = solid.position.length / 3;
    vertexOf.set(key, made);
    const at = half.map((size, k) => (signs[k] as number) * (k === axis ? size : size - cut));
    solid.position.push(at[0] as number, at[1] as number, (at[2] as number) + lift);
    return made;
  };
  const centre = new Vector3(0, 0, lift);
  const face = (vertices: number[]) => pushOutward(solid, vertices, centre);
  const sign = [-1, 1];
  for (let axis = 0; axis < 3; axis++) {
    const [u, v] = [(axis + 1) % 3, (axis + 2) % 3];
    const at = (a: number, b: number, c: number) => {
      const signs: [number, number, number] = [0, 0, 0];
      signs[axis] = a;
      signs[u] = b;
      signs[v] = c;
      return signs;
    };
    for (const side of sign) {
      face(
        [at(side, -1, -1), at(side, 1, -1), at(side, 1, 1), at(side, -1, 1)].map((signs) =>
          vertex(axis, signs),
        ),
      );
    }
    if (cut > 0) {
      for (const b of sign)
        for (const c of sign) {
          // The strip runs along this axis and joins the faces of the other two, so it borrows its
          // corners from them.
          const [low, high] = [at(-1, b, c), at(1, b, c)];
          face([vertex(u, low), vertex(u, high), vertex(v, high), vertex(v, low)]);
        }
    }
  }
  if (cut > 0) {
    for (const a of sign)
      for (const b of sign) for (const c of sign) face([0, 1, 2].map((axis) => vertex(axis, [a, b, c])));
  }
  return solid;
}

/**
 * Adds a ring of vertices as a fan of triangles. If the first three points make it look towards
 * the centre, the ring is reversed, so callers may go round either way as long as the points are
 * in order. This relies on the block being convex, with its centre inside.
 */
function pushOutward(solid: Solid, vertices: number[], centre: Vector3) {
  const points = vertices.map((vertex) => new Vector3().fromArray(solid.position, vertex * 3));
  const [a, b, c] = points as [Vector3, Vector3, Vector3];
  const normal = b.clone().sub(a).cross(c.clone().sub(a));
  const ring = normal.dot(a.clone().sub(centre)) < 0 ? vertices.slice().reverse() : vertices;
  for (let i = 2; i < ring.length; i++) {
    solid.index.push(ring[0] as number, ring[i - 1] as number, ring[i] as number);
  }
}

/** A surface given by a function of u and v, each from 0 to 1. The front is where u × v points. */
export function sheet(columns: number, rows: number, at: (u: number, v: number) => Point, uv = false): Solid {
  const solid: Solid = { position: [], index: [], ...(uv && { uv: [] }) };
  for (let row = 0; row <= rows; row++) {
    for (let column = 0; column <= columns; column++) {
      // Both ends are included, so a closed shape has its seam twice, at u 0 and u 1. The two can
      // then carry different picture positions.
      solid.position.push(...at(column / columns, row / rows));
      solid.uv?.push(column / columns, row / rows);
    }
  }
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      // Here a is the grid point and b the one a row further. With 4 columns, row 1 and column 2
      // give a = 7 and b = 12, so the triangles are 7, 8, 13 and 7, 13, 12.
      const a = row * (columns + 1) + column;
      const b = a + columns + 1;
      solid.index.push(a, a + 1, b + 1, a, b + 1, b);
    }
  }
  return withoutSlivers(solid);
}

/** Triangles that have shrunk to a line (at the poles of a turned shape) are dropped. */
function withoutSlivers(solid: Solid): Solid {
  const index: number[] = [];
  const at = (vertex: number) => new Vector3().fromArray(solid.position, vertex * 3);
  for (let i = 0; i < solid.index.length; i += 3) {
    const [a, b, c] = solid.index.slice(i, i + 3) as [number, number, number];
    const origin = at(a);
    if (at(b).sub(origin).cross(at(c).sub(origin)).length() > 1e-9) index.push(a, b, c);
  }
  return { ...solid, index };
}

/** A shape turned about the z axis. The profile runs from bottom to top along the outside. */
export function lathe(profile: readonly (readonly [radius: number, z: number])[], sides = 20): Solid {
  return sheet(sides, profile.length - 1, (u, v) => {
    const [radius, z] = profile[Math.round(v * (profile.length - 1))] as readonly [number, number];
    const angle = u * Math.PI * 2;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius, z];
  });
}

export function cylinder(
  radius: number,
  height: number,
  sides = 20,
  bevel = 0.01,
  topRadius = radius,
): Solid {
  // Halving the radii leaves the caps a flat middle. A topRadius of 0 brings the cut to 0 and
  // gives a pointed cone.
  const cut = Math.min(bevel, radius / 2, topRadius / 2, height / 2.2);
  return lathe(
    [
      [0, 0],
      [radius - cut, 0],
      [radius, cut],
      [topRadius, height - cut],
      [topRadius - cut, height],
      [0, height],
    ],
    sides,
  );
}

export function ball(radius: number, sides = 16, stretch = 1): Solid {
  return sheet(sides, Math.ceil(sides / 2), (u, v) => {
    const [angle, tilt] = [u * Math.PI * 2, (v - 0.5) * Math.PI];
    const ring = Math.cos(tilt) * radius;
    return [Math.cos(angle) * ring, Math.sin(angle) * ring, Math.sin(tilt) * radius * stretch];
  });
}

/** A round bar along a path. */
export function tube(path: readonly Point[], radius: number | ((along: number) => number), sides = 8): Solid {
  const points = path.map((point) => new Vector3(...point));
  const last = points.length - 1;
  const heading = (i: number) =>
    (points[Math.min(i + 1, last)] as Vector3)
      .clone()
      .sub(points[Math.max(i - 1, 0)] as Vector3)
      .normalize();
  // The first side direction is level. A path that starts almost upright gives a product near
  // zero, so x is taken instead: a bench leg that moves 0.02 while rising 0.42 yields about 0.048.
  let side = new Vector3(0, 0, 1).cross(heading(0));
  if (side.length() < 0.05) side = new Vector3(1, 0, 0);
  const frames = points.map((point, i) => {
    const along = heading(i);
    // Each frame starts from the side of the one before and removes only what points along the
    // path, which keeps the bar from twisting at bends. The clone is needed because earlier frames
    // still hold the old vector.
    side = side.clone().addScaledVector(along, -side.dot(along)).normalize();
    return { point, side, up: along.clone().cross(side) };
  });
  const width = typeof radius === 'number' ? () => radius : radius;
  // Two more rows than gaps between points: the first and last repeat the end points with reach 0
  // and close the bar. Four points give rows 0 to 5, which use points 0, 0, 1, 2, 3, 3.
  const rows = last + 2;
  return sheet(sides, rows, (u, v) => {
    const row = Math.round(v * rows);
    const i = Math.min(Math.max(row - 1, 0), last);
    const { point, side: across, up } = frames[i] as (typeof frames)[number];
    const reach = row === 0 || row === rows ? 0 : width(i / last);
    const angle = u * Math.PI * 2;
    const at = point
      .clone()
      .addScaledVector(across, Math.cos(angle) * reach)
      .addScaledVector(up, Math.sin(angle) * reach);
    return [at.x, at.y, at.z];
  });
}

/** An outline in the x-y plane (counter-clockwise), raised from z 0 to `height`. */
export function prism(outline: readonly (readonly [number, number])[], height: number): Solid {
  const contour = outline.map(([x, y]) => new Vector2(x, y));
  // A clockwise outline is turned round first, or the walls would face inward.
  if (ShapeUtils.isClockWise(contour)) contour.reverse();
  const faces = ShapeUtils.triangulateShape(contour, []);
  const lid = (z: number, up: boolean): Solid => ({
    position: contour.flatMap(({ x, y }) => [x, y, z]),
    index: faces.flatMap((face) => (up ? face : face.slice().reverse())),
  });
  // Counted after the triangulation, which takes off a last point that repeats the first.
  const count = contour.length;
  const wall = sheet(count, 1, (u, v) => {
    const { x, y } = contour[Math.round(u * count) % count] as Vector2;
    return [x, y, v * height];
  });
  return height === 0 ? lid(0, true) : joined(lid(0, false), wall, lid(height, true));
}

/** A flat rectangle facing up, centred on the origin. */
export const plane = (width: number, depth: number): Solid =>
  sheet(1, 1, (u, v) => [(u - 0.5) * width, (v - 0.5) * depth, 0]);

/** A flat rectangle standing upright and facing −y, its foot on z 0, its picture laid on whole. */
export const board = (width: number, height: number): Solid =>
  sheet(1, 1, (u, v) => [(u - 0.5) * width, 0, v * height], true);

/** Points on an arc in the x-y plane. */
export function arc(radius: number, from: number, to: number, steps: number): [number, number][] {
  return Array.from({ length: steps + 1 }, (_, i) => {
    const angle = from + ((to - from) * i) / steps;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius];
  });
}

export const roundedRectangle = (
  width: number,
  depth: number,
  radius: number,
  steps = 4,
): [number, number][] =>
  [0, 1, 2, 3].flatMap((quarter) => {
    // Centres of the corner circles, counter-clockwise from the +x +y corner. For 0.4 by 0.4 with
    // radius 0.08 they lie at ±0.12. The radius must not exceed half the shorter side, or the
    // centres change places.
    const x = (width / 2 - radius) * (quarter === 0 || quarter === 3 ? 1 : -1);
    const y = (depth / 2 - radius) * (quarter < 2 ? 1 : -1);
    return arc(radius, (quarter * Math.PI) / 2, ((quarter + 1) * Math.PI) / 2, steps).map(
      ([dx, dy]): [number, number] => [x + dx, y + dy],
    );
  });

export { moved };

/** A soft block, as pillows and seats are. `square` from 2 (an egg) to 8 (nearly a box). Centred on the origin. */
export function cushion(width: number, depth: number, height: number, square = 5, sides = 20): Solid {
  // The exponent pulls values towards 1 and fills out the corners: 0.707 stays 0.707 for square 2
  // but becomes 0.917 for 8. The sign is handled apart because a fractional power of a negative
  // number is NaN.
  const soft = (value: number) => Math.sign(value) * Math.abs(value) ** (2 / square);
  return sheet(sides, Math.ceil(sides / 2), (u, v) => {
    const [angle, tilt] = [u * Math.PI * 2, (v - 0.5) * Math.PI];
    const ring = soft(Math.cos(tilt));
    return [
      (soft(Math.cos(angle)) * ring * width) / 2,
      (soft(Math.sin(angle)) * ring * depth) / 2,
      (soft(Math.sin(tilt)) * height) / 2,
    ];
  });
}
