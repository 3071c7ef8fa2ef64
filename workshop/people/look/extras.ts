/*
 * Makes small things worn on the head, modelled around the head at its natural size. Each piece
 * goes through `onHead`, which enlarges field and box together, so all measures here have to stay
 * in the unscaled head's coordinates.
 */
import { Field, limb, mirrored, smoothMin, sphere } from '../solid/field';
import { Piece } from '../solid/piece';
import { linear } from '../../../src/model/wardrobe/colour';
import { EYE, onHead } from './head';

/** Spectacles: two frames, a bridge and the sides that reach the ears. */
export function glasses(colour: string, round = 0.5): Piece {
  const [w, h] = [0.0245, 0.0205 + round * 0.003];
  const corner = 0.008 + round * 0.0125;
  const depth = (x: number) => 0.0985 - x * x * 4.6;
  // Describes the rim at positive x only; `mirrored` supplies the other.
  const frame: Field = (x, y, z) => {
    const px = Math.max(Math.abs(x - EYE.x) - w + corner, 0);
    const py = Math.max(Math.abs(y - EYE.y + 0.001) - h + corner, 0);
    const inside = Math.min(
      Math.max(Math.abs(x - EYE.x) - w + corner, Math.abs(y - EYE.y + 0.001) - h + corner),
      0,
    );
    // The inner part is the distance to a rounded rectangle's outline; combined with the offset
    // from the curved depth it turns that outline into a wire of 2.1 mm radius.
    return Math.hypot(Math.hypot(px, py) + inside - corner, z - depth(x)) - 0.0021;
  };
  const bridge = limb([0, EYE.y + 0.006, 0.1], [0.0115, EYE.y + 0.004, 0.098], 0.002, 0.002);
  const side = limb([0.0585, EYE.y + 0.007, 0.0825], [0.0895, EYE.y + 0.006, -0.002], 0.0021, 0.0021);
  return onHead({
    name: 'glasses',
    field: mirrored((x, y, z) => smoothMin(Math.min(frame(x, y, z), side(x, y, z)), bridge(x, y, z), 0.003)),
    box: { min: [-0.1, 1.57, -0.02], max: [0.1, 1.64, 0.112] },
    cell: 0.0021,
    triangles: 900,
    region: 'head',
    colour: linear(colour),
  });
}

/**
 * The box leaves 15 mm beside the centre, so `size` has to stay below 0.015.
 */
export function earrings(colour: string, size = 0.0065): Piece {
  return onHead({
    name: 'earrings',
    field: sphere([0.093, 1.566, -0.012], size),
    box: { min: [0.078, 1.55, -0.03], max: [0.108, 1.582, 0.006] },
    cell: 0.0024,
    triangles: 96,
    region: 'head',
    colour: linear(colour),
    pair: true,
  });
}
