import { Field, mix, ramp } from '../solid/field';
import { BLANK_UV, emptyMesh, Mesh, normalAt } from '../solid/piece';
import { Part } from '../rig/model';
import { boneIndex } from '../rig/skeleton';
import { Colour, linear, mixHex, shade } from '../../../src/model/wardrobe/colour';
import { EYE, faceLight, toHead } from './head';
import { FaceLook, mouthUv } from './paint';

/**
 * What lets a face blink and speak: lids and an open mouth that lie folded up on the face and are spread out by
 * morph targets. Everything else of the face stays painted.
 */

type Place = readonly [x: number, y: number];

interface Sheet {
  /** Places on the face, in the measure of `toHead`, when spread out and when folded. */
  readonly open: (u: number, v: number) => Place;
  readonly folded: (u: number, v: number) => Place;
  readonly colour: (u: number, v: number) => Colour;
  readonly uv: (u: number, v: number) => readonly [number, number];
  readonly size: readonly [number, number];
  /** Height over the skin when spread out. */
  readonly lift?: number;
}

/** The point of the face at a place, a little in front of the skin. */
function onFace(head: Field, [x, y]: Place, lift: number): [number, number, number] {
  // `toHead` is linear: two probes give its scale and shift.
  const zero = toHead(0, 0, 0);
  const scale = toHead(1, 0, 0)[0] - zero[0];
  const [px, py] = [(x - zero[0]) / scale, (y - zero[1]) / scale];
  let [near, far] = [0.0, 0.2];
  for (let i = 0; i < 24; i++) {
    const middle = (near + far) / 2;
    if (head(px, py, middle) < 0) near = middle;
    else far = middle;
  }
  return [px, py, near + lift];
}

/** Adds a sheet to a mesh and returns how far its vertices move when it is spread out. */
function addSheet(mesh: Mesh, head: Field, sheet: Sheet): number[] {
  const [nu, nv] = sheet.size;
  const first = mesh.positions.length / 3;
  const moves: number[] = [];
  for (let j = 0; j <= nv; j++)
    for (let i = 0; i <= nu; i++) {
      const [u, v] = [i / nu, j / nv];
      const folded = onFace(head, sheet.folded(u, v), 0.004);
      const open = onFace(head, sheet.open(u, v), sheet.lift ?? 0.0014);
      mesh.positions.push(...folded);
      moves.push(...open.map((value, k) => value - folded[k]!));
      mesh.normals.push(...faceLight(...open, normalAt(head, ...open, 0.004)));
      mesh.colours.push(...sheet.colour(u, v));
      mesh.uvs.push(...sheet.uv(u, v));
      mesh.joints.push(boneIndex('Head'), 0, 0, 0);
      mesh.weights.push(1, 0, 0, 0);
    }
  for (let j = 0; j < nv; j++)
    for (let i = 0; i < nu; i++) {
      const a = first + j * (nu + 1) + i;
      const b = a + nu + 1;
      mesh.indices.push(a, b, a + 1, a + 1, b, b + 1);
    }
  return moves;
}

/** Heights of the upper and lower edge of an eye across its width, in metres. */
const upperLid = (u: number) =>
  0.0121 * Math.sin(Math.PI * Math.min(1, u ** 0.92)) ** 0.72 - mix(0.0038, -0.0006, u);
const lowerLid = (u: number) => -0.0112 * Math.sin(Math.PI * u) ** 0.8 - mix(0.0038, -0.0006, u);

function lid(look: FaceLook, side: number): Sheet {
  const skin = linear(mixHex(look.skin, '#b0584a', 0.12));
  const lash = linear(mixHex(look.brows, '#150c0a', 0.75));
  const across = (u: number) => {
    const t = side > 0 ? u : 1 - u;
    return { x: side * (EYE.x + mix(-0.0196, 0.021, t)), t };
  };
  return {
    size: [10, 5],
    folded: (u) => {
      const { x, t } = across(u);
      return [x, EYE.y + upperLid(t) + 0.0015];
    },
    open: (u, v) => {
      const { x, t } = across(u);
      return [x, EYE.y + mix(upperLid(t) + 0.0022, lowerLid(t) - 0.0006, v)];
    },
    colour: (_u, v) => (v > 0.7 ? lash : shade(skin, 1 - 0.1 * v)),
    uv: () => BLANK_UV,
  };
}

/** The drawing of the open mouth: its size, its middle, and metres to a unit. */
const PICTURE = { width: 320, height: 170, x: 160, y: 64, unit: 0.000212 } as const;
const MOUTH_Y = 1.5465;

/** An oval of the drawing: the skin around the lips covers the painted smile. */
const inPicture = (u: number, v: number): Place => {
  const y = mix(4, PICTURE.height - 4, v);
  const bow = Math.sqrt(1 - 0.4 * (2 * v - 1) ** 2);
  return [PICTURE.x + (2 * u - 1) * (PICTURE.x - 4) * bow, y];
};

const mouth: Sheet = {
  size: [10, 6],
  lift: 0.003,
  folded: (u) => [(2 * u - 1) * 0.028, MOUTH_Y + 0.0035 * (2 * u - 1) ** 2],
  open: (u, v) => {
    const [x, y] = inPicture(u, v);
    return [(x - PICTURE.x) * PICTURE.unit, MOUTH_Y - (y - PICTURE.y) * PICTURE.unit];
  },
  colour: () => [0.975, 0.96, 0.955],
  uv: (u, v) => mouthUv(...inPicture(u, v)),
};

/** The chin follows the open mouth. */
function chin(mesh: Mesh): Float32Array {
  const offsets = new Float32Array(mesh.positions.length);
  for (let i = 0; i < offsets.length; i += 3) {
    const [x, y, z] = toHead(mesh.positions[i]!, mesh.positions[i + 1]!, mesh.positions[i + 2]!);
    const drop =
      ramp(1.543, 1.53, y) * ramp(1.48, 1.5, y) * ramp(0.005, 0.045, z) * ramp(0.07, 0.03, Math.abs(x));
    offsets[i + 1] = -0.007 * drop;
    offsets[i + 2] = -0.002 * drop;
  }
  return offsets;
}

type Morph = NonNullable<Part['morphs']>[number];

/** Adds lids and mouth to a mesh; returns the morph targets of the whole mesh. */
function addMoving(mesh: Mesh, head: Field, look: FaceLook, lids: boolean, speech: boolean): Morph[] {
  const moves: [string, number, number[]][] = [];
  const put = (name: string, sheet: Sheet) =>
    moves.push([name, mesh.positions.length, addSheet(mesh, head, sheet)]);
  const jaw = speech ? chin(mesh) : null;
  if (lids) {
    put('eyeBlinkLeft', lid(look, 1));
    put('eyeBlinkRight', lid(look, -1));
  }
  if (speech) put('mouthOpen', mouth);
  return moves.map(([name, at, values]) => {
    const offsets = new Float32Array(mesh.positions.length);
    if (name === 'mouthOpen' && jaw) offsets.set(jaw);
    offsets.set(values, at);
    return { name, offsets };
  });
}

/** A person in one mesh whose face can blink and speak. */
export const livelyBody = (mesh: Mesh, head: Field, look: FaceLook): Part[] => [
  { name: 'Body', mesh, morphs: addMoving(mesh, head, look, true, true) },
];

/** The same with the eyes as a node of their own, by which talking heads are known. */
export function talkingBody(mesh: Mesh, head: Field, look: FaceLook): Part[] {
  const eyes = emptyMesh();
  return [
    { name: 'Body', mesh, morphs: addMoving(mesh, head, look, false, true) },
    { name: 'Eye_Mesh', mesh: eyes, morphs: addMoving(eyes, head, look, true, false) },
  ];
}
