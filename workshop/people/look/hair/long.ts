import { Field, mix, ramp, smoothMax, smoothMin } from '../../solid/field';
import { loft, Slice } from '../../solid/loft';
import { Piece } from '../../solid/piece';
import { Colour } from '../../../../src/model/wardrobe/colour';
import { skull } from '../head';
import { hairPiece, tuft } from './hairdo';

/** Strands that fall from a parting on both sides, by depth on top and around the head below. */
export const falling: Field = (x, y, z) => {
  const around = Math.abs(Math.atan2(x, z + 0.014));
  const down = (Math.PI / 2 - around) * 0.095;
  return (mix(down, z, ramp(1.69, 1.74, y)) + 0.17) / 0.33;
};

export interface LongHair {
  readonly colour: Colour;
  /** Where the hair ends, measured on the unscaled head: the chin is at 1.495. */
  readonly end: number;
  readonly volume?: number;
  readonly waves?: number;
  /** Place of the parting beside the middle. */
  readonly part?: number;
  /** Depth in front of which the hair leaves the face free, at eye height and at its ends. */
  readonly front?: readonly [number, number];
  readonly bangs?: boolean;
  readonly triangles?: number;
}

/** Hair that covers the ears and falls to the shoulders or below. */
export function longHair(style: LongHair): Piece[] {
  const { end, volume = 1, waves = 0, part = 0.02, front = [0.03, 0.0], bangs = false } = style;
  const v = 0.012 * volume;
  const slices: Slice[] = [
    [end, 0.06 + v * 1.5, 0.034 + v, -0.07],
    [mix(end, 1.52, 0.35), 0.083 + v, 0.052 + v, -0.062],
    [mix(end, 1.52, 0.7), 0.088 + v, 0.07 + v, -0.046],
    [1.53, 0.089 + v, 0.088 + v * 0.8, -0.027],
    [1.6, 0.0875 + v * 0.9, 0.1 + v * 0.6, -0.016],
    [1.68, 0.082 + v * 0.5, 0.1, -0.014],
  ];
  const fall = loft(slices, { square: 2.2, round: 0.03 }).field;
  const field: Field = (x, y, z) => {
    const across = falling(x, y, z);
    const valley = tuft(across, 15, x > 0 ? 1 : 2);
    const swing = Math.sin(y * 62 + across * 14) * waves * ramp(1.62, 1.5, y);
    const groove = ramp(0.008, 0, Math.abs(x - part)) * ramp(-0.07, 0.0, z) * ramp(1.68, 1.71, y);
    const over = skull(x, y, z) - 0.0125 - 0.006 * volume * ramp(1.66, 1.74, y) + groove * 0.007;
    let d = smoothMin(over, fall(x, y, z), 0.022) + valley * 0.0044 - swing;
    // The face stays free: the hair opens from the parting down to the ends.
    const rise = Math.abs(x - part);
    const lowest = 1.7 - (rise / 0.085) ** 2.3 * 0.125;
    const faceLine = z - mix(front[1], front[0], ramp(end, 1.6, y)) - ramp(1.62, 1.7, y) * 0.05;
    const open = bangs
      ? Math.min(faceLine, 1.648 + valley * 0.006 - y + Math.abs(x) * 0.0)
      : Math.min(faceLine, lowest - y);
    d = smoothMax(d, open, 0.012);
    return smoothMax(d, end - y + valley * 0.012, 0.012);
  };
  const piece = hairPiece(
    field,
    { min: [-0.14, end - 0.02, -0.17], max: [0.14, 1.8, 0.14] },
    { across: falling, colour: style.colour, triangles: style.triangles ?? 2300 },
    0.0046,
  );
  return [{ ...piece, region: 'hair' }];
}
