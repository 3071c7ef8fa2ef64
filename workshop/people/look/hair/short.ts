import { Field, mix, ramp } from '../../solid/field';
import { Piece } from '../../solid/piece';
import { Colour } from '../../../../src/model/wardrobe/colour';
import { shortHair } from './hairdo';

/** Where short hair ends: over the forehead, before and above the ears, at the nape. */
export const shortLine: Field = (x, y, z) => {
  const side = Math.abs(x);
  const forehead = 1.684 - (side / 0.075) ** 2 * 0.02 - y;
  // In front of the ear a sideburn comes down; behind it the line drops to the nape.
  const sideburn = z - mix(0.078, 0.022, ramp(1.685, 1.65, y)) + ramp(1.61, 1.57, y) * 0.006;
  const nape = 1.533 - y;
  return Math.max(
    Math.min(Math.max(forehead, z - 0.2), sideburn),
    nape,
    1.574 - ramp(-0.018, -0.04, z) * 0.045 - y,
  );
};

/** Parted at the side and brushed over, short at the sides. */
export function sidePart(colour: Colour, height = 1): Piece[] {
  const part = 0.036;
  return [
    shortHair({
      colour,
      line: shortLine,
      tufts: 13,
      across: (x, y, z) => {
        // Down the sides and the back, and from the parting over to the other side on top.
        const down = (Math.PI / 2 - Math.abs(Math.atan2(x, z + 0.014))) * 0.095;
        const over = z * 0.95 + x * 0.5;
        return (mix(down, over, ramp(1.665, 1.715, y)) + 0.17) / 0.33;
      },
      thick: (x, y, z) => {
        const top = ramp(1.655, 1.715, y);
        const front = ramp(-0.05, 0.07, z);
        const over = ramp(part - 0.008, part - 0.04, x);
        const groove = ramp(0.009, 0.0, Math.abs(x - part)) * ramp(-0.06, 0, z) * top;
        const tall = (0.013 + over * (0.012 + front * 0.016)) * height;
        return mix(0.008, tall, top) - groove * 0.009;
      },
    }),
  ];
}
