/*
 * Completes an upper garment with trousers or with a skirt and legs. Both functions take a Worn
 * and return a new one: the pieces are joined, and the cover becomes the union of all parts by
 * taking the smallest distance. The lower garment gets the cover of the top as its `under`, so the
 * top has to be made first.
 */
import { Field, mirrored, ramp, smoothMax } from '../../solid/field';
import { loft } from '../../solid/loft';
import { Piece } from '../../solid/piece';
import { Body, legField, trunkSlices } from '../body';
import { linear } from '../../../../src/model/wardrobe/colour';
import { Worn } from './tops';
import { TrouserCut, trousers } from './trousers';

/** Upper wear over trousers. */
export function withTrousers(body: Body, top: Worn, colour: string, cut?: TrouserCut): Worn {
  const legs = trousers(body, linear(colour), cut);
  return {
    cover: (x, y, z) => Math.min(top.cover(x, y, z), legs.field(x, y, z)),
    pieces: [...top.pieces, { ...legs, under: top.cover, underBy: 0.003 }],
  };
}

export interface SkirtLook {
  readonly colour: string;
  readonly length: number;
  /** Half width at the hem. */
  readonly flare: number;
  /** Colour of the tights; bare legs without it. */
  readonly tights?: string;
  readonly skin: string;
  readonly waist?: number;
}

/** Upper wear over a skirt with legs below. */
export function withSkirt(body: Body, top: Worn, look: SkirtLook): Worn {
  // Leaves the slices at 0.95, 1.04 and 1.12. The two slices set by hand lie below them as long as
  // the hem is under 0.95: a hem of 0.5 puts them at 0.45 and 0.77.
  const slices = trunkSlices(body.build).filter(([y]) => y > 0.9 && y < 1.2);
  const { length: hem, flare } = look;
  const cloth = loft(
    [
      [hem - 0.05, flare, flare * 0.7, -0.002],
      [hem + (0.95 - hem) * 0.6, 0.5 * flare + 0.088, 0.35 * flare + 0.068, -0.006],
      ...slices.map(([y, w, d, c]) => [y, w + 0.013, d + 0.013, c] as const),
    ],
    { square: 2.1, round: 0.012 },
  ).field;
  const waist = look.waist ?? 1.06;
  const skirt: Field = (x, y, z) => {
    const around = Math.atan2(x, z + 0.006);
    // Whole multiples of the angle make the pleats close at the back, where it jumps from π to -π.
    // They are 6 mm deep at the hem and fade out toward 0.93.
    const pleat = Math.sin(around * 9 + Math.sin(around * 2) * 0.8) * ramp(0.93, hem, y) * 0.006;
    const d = cloth(x, y, z) + pleat;
    // Hollows out the lowest 10 cm and leaves a wall of 15 mm, so the skirt is open from below.
    const hollow = Math.max(d + 0.015, y - hem - 0.1);
    return smoothMax(smoothMax(Math.max(d, hem - y), y - waist, 0.005), -hollow, 0.004);
  };
  // Unlike the skirt this is solid, and it starts 5 cm above the hem, so the part of the legs seen
  // inside the opening isn't counted as covered.
  const shell: Field = (x, y, z) => Math.max(cloth(x, y, z), y - waist, hem + 0.05 - y);
  const colour = linear(look.colour);
  const leg = mirrored(legField(body.build, look.tights ? 0.001 : 0));
  const legs: Piece = {
    name: 'legs',
    field: leg,
    box: { min: [0.02, 0.05, -0.1], max: [0.18, 0.9, 0.1] },
    cell: 0.0055,
    triangles: 900,
    region: 'foot',
    colour: look.tights ? linear(look.tights) : linear(look.skin),
    under: shell,
    underBy: 0.02,
    pair: true,
  };
  return {
    cover: (x, y, z) => Math.min(top.cover(x, y, z), shell(x, y, z), leg(x, y, z)),
    pieces: [
      ...top.pieces,
      {
        name: 'skirt',
        field: skirt,
        box: { min: [-0.3, hem - 0.02, -0.26], max: [0.3, 1.09, 0.26] },
        cell: 0.0068,
        triangles: 1300,
        region: 'skirt',
        colour,
        under: top.cover,
        underBy: 0.003,
      },
      legs,
    ],
  };
}
