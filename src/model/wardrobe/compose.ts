import { linear } from './colour';
import type { HairId, Recipe } from './recipe';

/** One mesh of a part, in metres on the reference skeleton. Colours are linear light. */
export interface PartMesh {
  positions: ArrayLike<number>;
  normals: ArrayLike<number>;
  colours: ArrayLike<number>;
  uvs: ArrayLike<number>;
  joints: ArrayLike<number>;
  weights: ArrayLike<number>;
  indices: ArrayLike<number>;
  /** How far each corner moves when the face does something. */
  morphs?: ReadonlyMap<string, ArrayLike<number>>;
}

/** A whole figure in one mesh. */
export interface Figure extends PartMesh {
  positions: Float32Array;
  normals: Float32Array;
  colours: Float32Array;
  uvs: Float32Array;
  joints: Uint8Array;
  weights: Float32Array;
  indices: Uint32Array;
  morphs: Map<string, Float32Array>;
}

/** What gives a mesh its colour; `own` keeps the one it was made with. */
export const SLOTS = ['skin', 'hair', 'glasses', 'top', 'bottom', 'shoes', 'own'] as const;
export type Slot = (typeof SLOTS)[number];

/** Meshes by `meshName`. */
export interface Parts {
  get(name: string): PartMesh | undefined;
}
export type Detail = 'near' | 'far';
export const meshName = (part: string, slot: Slot, detail: Detail) =>
  `${part}-${slot}${detail === 'far' ? '-far' : ''}`;

/** Parts to be coloured are made in this light grey, so that folds may be a little brighter than the cloth. */
export const BLANK = '#e7e7e7';
const [blank] = linear(BLANK);

/** Heights that the usual body of each sex has relative to the skeleton. */
const SIZES = { M: 1, F: 0.95 } as const;
export const sizeOf = ({ body, height }: Pick<Recipe, 'body' | 'height'>) => SIZES[body] * height;

/** Names of the parts that somebody wears. */
export const partsOf = (recipe: Recipe): string[] => [
  'head',
  ...(recipe.hair === 'none' ? [] : [recipe.hair]),
  ...(recipe.beard ? ['beard'] : []),
  ...(recipe.glasses === 'none' ? [] : [recipe.glasses]),
  recipe.top,
  recipe.bottom,
  'shoes',
];

/** Puts a figure together. The parts must be those of the recipe's body. */
export function compose(recipe: Recipe, parts: Parts, detail: Detail = 'near'): Figure {
  const colours = coloursOf(recipe);
  const chosen = partsOf(recipe).flatMap((part) =>
    SLOTS.flatMap((slot) => {
      const mesh = parts.get(meshName(part, slot, detail));
      return mesh ? [{ part, mesh, colour: colours[slot] }] : [];
    }),
  );
  const figure = emptyFigure(chosen.map(({ mesh }) => mesh));
  let corner = 0;
  let index = 0;
  for (const { part, mesh, colour } of chosen) {
    figure.positions.set(mesh.positions, corner * 3);
    if (recipe.top === 'hoodie' && part === FALLS)
      fallOverHood(figure.positions.subarray(corner * 3, corner * 3 + mesh.positions.length));
    figure.normals.set(mesh.normals, corner * 3);
    figure.uvs.set(mesh.uvs, corner * 2);
    figure.joints.set(mesh.joints, corner * 4);
    figure.weights.set(mesh.weights, corner * 4);
    tint(figure.colours, corner, mesh, colour);
    for (const [name, offsets] of mesh.morphs ?? []) figure.morphs.get(name)!.set(offsets, corner * 3);
    for (let i = 0; i < mesh.indices.length; i += 1) figure.indices[index + i] = mesh.indices[i]! + corner;
    corner += mesh.positions.length / 3;
    index += mesh.indices.length;
  }
  reshape(figure, recipe.build);
  return figure;
}

/** Hair that reaches below the shoulders. */
const FALLS: HairId = 'waves';
/** Above it a hood is out of the way; at its foot it stands out the most. */
const HOOD = { top: 1.53, foot: 1.37 };
const NECK = -0.03;

/** Hair that was made for bare shoulders goes around the hood that lies there. */
function fallOverHood(positions: Float32Array): void {
  for (let i = 0; i < positions.length; i += 3) {
    const down = Math.min(1, Math.max(0, (HOOD.top - positions[i + 1]!) / (HOOD.top - HOOD.foot)));
    positions[i] = positions[i]! * (1 + 0.45 * down);
    positions[i + 2] = NECK + (positions[i + 2]! - NECK) * (1 + 0.65 * down);
  }
}

function emptyFigure(meshes: readonly PartMesh[]): Figure {
  const corners = meshes.reduce((sum, { positions }) => sum + positions.length / 3, 0);
  const names = new Set(meshes.flatMap(({ morphs }) => [...(morphs?.keys() ?? [])]));
  return {
    positions: new Float32Array(corners * 3),
    normals: new Float32Array(corners * 3),
    colours: new Float32Array(corners * 3),
    uvs: new Float32Array(corners * 2),
    joints: new Uint8Array(corners * 4),
    weights: new Float32Array(corners * 4),
    indices: new Uint32Array(meshes.reduce((sum, { indices }) => sum + indices.length, 0)),
    morphs: new Map([...names].map((name) => [name, new Float32Array(corners * 3)])),
  };
}

type Light = readonly [number, number, number];

function coloursOf(recipe: Recipe): Record<Slot, Light> {
  const paint = (hex: string): Light => {
    const [r, g, b] = linear(hex);
    return [r / blank, g / blank, b / blank];
  };
  return {
    skin: paint(recipe.skin),
    hair: paint(recipe.hairColour),
    glasses: paint(recipe.glassesColour),
    top: paint(recipe.topColour),
    bottom: paint(recipe.bottomColour),
    shoes: paint(recipe.shoes),
    own: [1, 1, 1],
  };
}

/** The texture has the face on its left half and the print on the right one; below that are only strands of hair. */
const isPainted = (u: number, v: number) => u < 0.5 || v < 0.86;

function tint(out: Float32Array, first: number, { colours, uvs }: PartMesh, colour: Light): void {
  for (let i = 0; i < colours.length / 3; i += 1) {
    const painted = isPainted(uvs[i * 2]!, uvs[i * 2 + 1]!);
    for (let k = 0; k < 3; k += 1)
      out[(first + i) * 3 + k] = Math.min(1, colours[i * 3 + k]! * (painted ? 1 : colour[k]!));
  }
}

/** Bones by what they carry, in the order of the skeleton. */
const TRUNK = [0, 1, 2, 3];
const ARMS = [7, 8, 11, 12];
const LEGS = [14, 15, 18, 19];
const LEG_AXIS = 0.088;

/** Skin and cloth follow one rule of place and weight, so nothing comes through anything. */
function reshape({ positions, normals, joints, weights }: Figure, build: number): void {
  if (!build) return;
  for (let i = 0; i < positions.length / 3; i += 1) {
    let [trunk, arms, legs] = [0, 0, 0];
    for (let k = i * 4; k < i * 4 + 4; k += 1) {
      if (TRUNK.includes(joints[k]!)) trunk += weights[k]!;
      else if (ARMS.includes(joints[k]!)) arms += weights[k]!;
      else if (LEGS.includes(joints[k]!)) legs += weights[k]!;
    }
    const [x, y, z] = [positions[i * 3]!, positions[i * 3 + 1]!, positions[i * 3 + 2]!];
    const belly = Math.exp(-(((y - 1.04) / 0.13) ** 2));
    const side = x < 0 ? -LEG_AXIS : LEG_AXIS;
    const forward = build > 0 && z > 0 ? 0.24 : 0.08;
    positions[i * 3] =
      x +
      build * (trunk * x * (0.03 + 0.13 * belly) + legs * (x - side) * 0.12 + arms * normals[i * 3]! * 0.005);
    positions[i * 3 + 1] = y + build * arms * normals[i * 3 + 1]! * 0.005;
    positions[i * 3 + 2] =
      z +
      build * (trunk * z * (0.05 + forward * belly) + legs * z * 0.1 + arms * normals[i * 3 + 2]! * 0.005);
  }
}
