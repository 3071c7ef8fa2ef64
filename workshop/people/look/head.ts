import {
  blend,
  carve,
  ellipsoid,
  Field,
  limb,
  mirrored,
  ramp,
  smoothMax,
  smoothMin,
  sphere,
  strand,
  Vec,
} from '../solid/field';
import { Piece } from '../solid/piece';
import { EYE } from '../../../src/model/wardrobe/face';

export interface FaceShape {
  /** Relative width of the jaw and fullness of the cheeks. */
  readonly jaw: number;
  readonly cheeks: number;
  readonly nose: number;
  readonly chin: number;
}

export { EYE };

/**
 * Heads are modelled at natural size and then enlarged about the top of the neck: friendly figures have
 * large heads. Everything worn on the head goes through `onHead`.
 */
export const HEAD_SCALE = 1.2;
const PIVOT: Vec = [0, 1.505, -0.008];

/** A point of the figure in the head's own measure. */
export const toHead = (x: number, y: number, z: number): Vec => [
  (x - PIVOT[0]) / HEAD_SCALE + PIVOT[0],
  (y - PIVOT[1]) / HEAD_SCALE + PIVOT[1],
  (z - PIVOT[2]) / HEAD_SCALE + PIVOT[2],
];
const fromHead = (p: Vec): Vec =>
  [0, 1, 2].map((k) => (p[k]! - PIVOT[k]!) * HEAD_SCALE + PIVOT[k]!) as unknown as Vec;

export const enlarged =
  (field: Field): Field =>
  (x, y, z) =>
    field(...toHead(x, y, z)) * HEAD_SCALE;

/** A piece modelled around the natural head, fitted to the enlarged one. */
export function onHead(piece: Piece): Piece {
  const { colour, chart } = piece;
  return {
    ...piece,
    field: enlarged(piece.field),
    box: { min: fromHead(piece.box.min), max: fromHead(piece.box.max) },
    colour: typeof colour === 'function' ? (x, y, z) => colour(...toHead(x, y, z)) : colour,
    ...(chart ? { chart: (x, y, z, n) => chart(...toHead(x, y, z), n) } : {}),
    ...(piece.under ? { under: enlarged(piece.under) } : {}),
  };
}

/** Skull without features: what hair and hats are laid on. */
export const skull: Field = blend(
  0.03,
  ellipsoid([0, 1.645, -0.014], [0.0835, 0.098, 0.1]),
  ellipsoid([0, 1.6, 0.004], [0.078, 0.09, 0.086]),
);

function ear(): Field {
  const shell = ellipsoid([0, 0, 0], [0.009, 0.031, 0.0195]);
  const bowl = ellipsoid([0.0085, 0.004, 0.002], [0.0075, 0.02, 0.0115]);
  const shape = carve(shell, bowl, 0.004);
  const turn = 0.42;
  const [c, s] = [Math.cos(turn), Math.sin(turn)];
  return (x, y, z) => {
    const px = Math.abs(x) - 0.0855;
    const py = y - 1.6;
    const pz = z + 0.012;
    // The ear leans back and stands off the head.
    const a = px * c + pz * s;
    const b = -px * s + pz * c;
    return shape(a, py - b * 0.12, b + py * 0.16);
  };
}

/**
 * Light on faces: the lower half is lit as if it looked forward and up a little, or cheeks and chin lie in the
 * shade of every lamp above.
 */
export function faceLight(
  px: number,
  py: number,
  pz: number,
  n: readonly [number, number, number],
): [number, number, number] {
  const [, y, z] = toHead(px, py, pz);
  const share = 0.55 * ramp(0.0, 0.05, z) * ramp(1.5, 1.53, y);
  const v: [number, number, number] = [
    n[0] * (1 - share * 0.55),
    n[1] * (1 - share) + 0.28 * share,
    n[2] * (1 - share) + share,
  ];
  const length = Math.hypot(...v);
  return [v[0] / length, v[1] / length, v[2] / length];
}

export function headField(shape: FaceShape, neck: Field): Field {
  const { jaw, cheeks, nose, chin } = shape;
  const face = blend(
    0.03,
    skull,
    ellipsoid([0, 1.57, 0.016], [0.0605 * jaw, 0.074, 0.07]),
    sphere([0, 1.514 - 0.003 * chin, 0.052 + 0.006 * chin], 0.0185 * jaw),
    mirrored(sphere([0.0325, 1.575, 0.048], 0.031 * cheeks)),
    mirrored(limb([0.0475 * jaw, 1.548, -0.004], [0.02 * jaw, 1.516, 0.04], 0.02, 0.0185)),
  );
  const sockets = mirrored(ellipsoid([EYE.x, EYE.y + 0.002, 0.102], [0.026, 0.0175, 0.0215]));
  const eyes = mirrored(sphere([EYE.x - 0.001, EYE.y, 0.0512], 0.0275));
  const bridge = blend(
    0.008,
    strand([
      [0, 1.612, 0.078, 0.006],
      [0, 1.594, 0.0875, 0.0066 * nose],
      [0, 1.5815, 0.0945, 0.0085 * nose],
    ]),
    mirrored(sphere([0.0082 * nose, 1.5785, 0.087], 0.006 * nose)),
  );
  const lips = blend(
    0.005,
    ellipsoid([0, 1.5505, 0.0815], [0.019, 0.0048, 0.006]),
    ellipsoid([0, 1.5425, 0.08], [0.0155, 0.0056, 0.0065]),
  );
  const ears = ear();
  const head: Field = (x, y, z) => {
    let d = smoothMax(face(x, y, z), -sockets(x, y, z), 0.014);
    d = smoothMin(d, eyes(x, y, z), 0.006);
    d = smoothMin(d, bridge(x, y, z), 0.014);
    d = smoothMin(d, lips(x, y, z), 0.01);
    return smoothMin(d, ears(x, y, z), 0.008);
  };
  const large = enlarged(head);
  return (x, y, z) => smoothMin(large(x, y, z), neck(x, y, z), 0.02);
}
