import { MeshoptSimplifier } from 'meshoptimizer';
import { Colour } from '../../../src/model/wardrobe/colour';
import { Influences, influences, Region } from '../rig/weights';
import { Box, Field } from './field';
import { Surface, surfaceNets } from './nets';

export type Chart = (
  x: number,
  y: number,
  z: number,
  normal: readonly [number, number, number],
) => [number, number] | null;

type Vec3 = [number, number, number];

/** One solid thing a person consists of: skin, a garment, hair, a shoe. */
export interface Piece {
  readonly name: string;
  readonly field: Field;
  readonly box: Box;
  /** Edge of a grid cell in metres: the finest detail the piece can show. */
  readonly cell: number;
  readonly triangles: number;
  readonly region: Region;
  readonly colour: Colour | ((x: number, y: number, z: number) => Colour);
  /** Where the painted texture covers the piece. Painted places take their colour from the texture alone. */
  readonly chart?: Chart;
  /** The texture only shades the piece's own colour. */
  readonly tinted?: boolean;
  /** What lies deeper than a few millimetres in here is never seen and left out. */
  readonly under?: Field;
  readonly underBy?: number;
  /** Below 1 the piece is shaded less by what is around it. */
  readonly softer?: number;
  /** Normals that the surface is lit with, where they are not its own. */
  readonly lit?: (x: number, y: number, z: number, normal: Vec3) => Vec3;
  /** Build the left one only and mirror it. */
  readonly pair?: boolean;
  /** Build the right one alone, as the mirror of the left one that is described. */
  readonly right?: boolean;
}

export interface Mesh {
  positions: number[];
  normals: number[];
  colours: number[];
  uvs: number[];
  joints: number[];
  weights: number[];
  indices: number[];
}

export const emptyMesh = (): Mesh => ({
  positions: [],
  normals: [],
  colours: [],
  uvs: [],
  joints: [],
  weights: [],
  indices: [],
});

/** The middle of the texture's blank corner. */
export const BLANK_UV: readonly [number, number] = [1000 / 1024, 480 / 512];

export function normalAt(field: Field, x: number, y: number, z: number, e = 0.0012): Vec3 {
  const gx = field(x + e, y, z) - field(x - e, y, z);
  const gy = field(x, y + e, z) - field(x, y - e, z);
  const gz = field(x, y, z + e) - field(x, y, z - e);
  const length = Math.hypot(gx, gy, gz) || 1;
  return [gx / length, gy / length, gz / length];
}

/** Moves the net's vertices onto the true surface: this removes the grid's steps. */
function settle(surface: Surface, field: Field, cell: number) {
  const p = surface.positions;
  for (let pass = 0; pass < 2; pass++)
    for (let i = 0; i < p.length; i += 3) {
      const [x, y, z] = [p[i]!, p[i + 1]!, p[i + 2]!];
      const n = normalAt(field, x, y, z, cell * 0.3);
      const d = Math.max(-cell * 0.6, Math.min(cell * 0.6, field(x, y, z)));
      p[i] = x - n[0] * d;
      p[i + 1] = y - n[1] * d;
      p[i + 2] = z - n[2] * d;
    }
}

function dropHidden(surface: Surface, under: Field, by: number): Uint32Array {
  const p = surface.positions;
  const hidden = Uint8Array.from({ length: p.length / 3 }, (_, i) =>
    under(p[i * 3]!, p[i * 3 + 1]!, p[i * 3 + 2]!) < -by ? 1 : 0,
  );
  const kept: number[] = [];
  for (let t = 0; t < surface.indices.length; t += 3) {
    const [a, b, c] = [surface.indices[t]!, surface.indices[t + 1]!, surface.indices[t + 2]!];
    if (!(hidden[a] && hidden[b] && hidden[c])) kept.push(a, b, c);
  }
  return Uint32Array.from(kept);
}

const colourAt = (piece: Piece, x: number, y: number, z: number): Colour =>
  typeof piece.colour === 'function' ? piece.colour(x, y, z) : piece.colour;

/** Thins the even net where it is flat and keeps it where it bends or changes colour. */
function thin(piece: Piece, surface: Surface, triangles: number): Uint32Array {
  if (surface.indices.length <= triangles * 3) return surface.indices;
  const p = surface.positions;
  const count = p.length / 3;
  const attributes = new Float32Array(count * 6);
  for (let i = 0; i < count; i++) {
    const at = [p[i * 3]!, p[i * 3 + 1]!, p[i * 3 + 2]!] as const;
    attributes.set(normalAt(piece.field, ...at), i * 6);
    attributes.set(colourAt(piece, ...at), i * 6 + 3);
  }
  const [indices] = MeshoptSimplifier.simplifyWithAttributes(
    surface.indices,
    p,
    3,
    attributes,
    6,
    [0.35, 0.35, 0.35, 0.6, 0.6, 0.6],
    null,
    triangles * 3,
    1,
    [],
  );
  return indices;
}

/** Darkens where other surfaces are close: under the chin, in folds, where hair meets skin. */
function openness(scene: Field, x: number, y: number, z: number, n: Vec3): number {
  let covered = 0;
  let weight = 0.5;
  for (const reach of [0.008, 0.018, 0.036, 0.07]) {
    const d = scene(x + n[0] * reach, y + n[1] * reach, z + n[2] * reach);
    covered += weight * Math.max(0, Math.min(1, 1 - d / reach));
    weight *= 0.62;
  }
  return 1 - Math.min(0.62, covered * 0.62);
}

export interface Shaped {
  piece: Piece;
  surface: Surface;
}

export function shape(piece: Piece): Shaped {
  const surface = surfaceNets(piece.field, piece.box, piece.cell);
  settle(surface, piece.field, piece.cell);
  if (piece.under) surface.indices = dropHidden(surface, piece.under, piece.underBy ?? 0.006);
  return { piece, surface };
}

export interface Setting {
  /** Everything around the piece, for its shading. */
  readonly scene: Field;
  readonly shoulder: number;
  /** Share of the piece's triangles to keep; the low level asks for less. */
  readonly detail: number;
}

/** Adds a piece to a mesh, with normals, shading, weights and texture places. */
export function addPiece(mesh: Mesh, { piece, surface }: Shaped, setting: Setting) {
  const goal = Math.max(12, Math.round((piece.triangles * setting.detail) / (piece.pair ? 2 : 1)));
  const indices = thin(piece, surface, goal);
  const p = surface.positions;
  for (const side of piece.pair ? [1, -1] : [piece.right ? -1 : 1]) {
    const made = new Map<number, number>();
    const vertex = (i: number, painted: boolean) => {
      const key = i * 2 + (painted ? 1 : 0);
      let at = made.get(key);
      if (at === undefined) {
        at = mesh.positions.length / 3;
        made.set(key, at);
        addVertex(mesh, piece, setting, [p[i * 3]!, p[i * 3 + 1]!, p[i * 3 + 2]!], side, painted);
      }
      return at;
    };
    for (let t = 0; t < indices.length; t += 3) {
      const corners = [indices[t]!, indices[t + 1]!, indices[t + 2]!];
      if (side < 0) corners.reverse();
      const painted = !!piece.chart && corners.every((i) => chartAt(piece, p, i) !== null);
      mesh.indices.push(...corners.map((i) => vertex(i, painted)));
    }
  }
}

function chartAt(piece: Piece, p: Float32Array, i: number) {
  const at = [p[i * 3]!, p[i * 3 + 1]!, p[i * 3 + 2]!] as const;
  return piece.chart!(...at, normalAt(piece.field, ...at));
}

function addVertex(mesh: Mesh, piece: Piece, setting: Setting, at: Vec3, side: number, painted: boolean) {
  const n = normalAt(piece.field, ...at);
  const open = openness(setting.scene, ...at, n);
  // Faces stay bright: people are looked at there.
  const light = piece.softer ? open ** piece.softer : open;
  const uv = painted ? piece.chart!(...at, n)! : BLANK_UV;
  const colour = painted && !piece.tinted ? ([1, 1, 1] as const) : colourAt(piece, ...at);
  const x = at[0] * side;
  const { joints, weights }: Influences = influences(piece.region, x, at[1], at[2], setting.shoulder);
  mesh.positions.push(x, at[1], at[2]);
  const lit = piece.lit ? piece.lit(...at, n) : n;
  mesh.normals.push(lit[0] * side, lit[1], lit[2]);
  // Shadows on skin and cloth are warm: blue fades first.
  mesh.colours.push(colour[0] * light ** 0.8, colour[1] * light, colour[2] * light ** 1.06);
  mesh.uvs.push(...uv);
  mesh.joints.push(...joints);
  mesh.weights.push(...weights);
}
