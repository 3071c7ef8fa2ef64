/*
 * Draws each model in each clip from four sides and joins the pictures into one JPEG sheet. The
 * studio takes them one after another; each is shrunk to its cell and kept as a layer until the
 * sheet is composited. The clips must have been loaded into the studio before, or the models stand
 * unposed.
 */
import sharp, { OverlayOptions } from 'sharp';
import { Clip } from '../motions/clips';
import { Studio } from './studio';

const [WIDTH, HEIGHT] = [84, 112];
const SIDES = [0, 90, 180, 270];
const PAPER = '#e4e9ef';

/** Every person in every clip from four sides, one row a person. */
export async function renderContact(
  studio: Studio,
  models: readonly string[],
  clips: readonly Clip[],
): Promise<Buffer> {
  const layers: OverlayOptions[] = [];
  for (const [row, model] of models.entries())
    for (const [column, clip] of clips.entries())
      for (const [side, turn] of SIDES.entries()) {
        // Taken at twice the cell's size, so that shrinking smooths the edges. A clip of 2 seconds
        // is caught at 0.24, 0.64, 1.04 and 1.44 seconds, another moment for each side.
        const input = await studio.shoot({
          model,
          clip: clip.name,
          time: clip.duration * (0.12 + side * 0.2),
          turn: turn + 15,
          width: WIDTH * 2,
          height: HEIGHT * 2,
          eye: [0, 1.3, 5],
          target: [0, 0.93, 0],
          angle: 24,
          background: PAPER,
          ground: true,
        });
        // Side 2 of the clip in column 1 starts at (1 * 4 + 2) * 84 = 504 pixels.
        layers.push({
          input: await sharp(input).resize(WIDTH, HEIGHT).png().toBuffer(),
          left: (column * SIDES.length + side) * WIDTH,
          top: row * HEIGHT,
        });
      }
  const size = { width: WIDTH * SIDES.length * clips.length, height: HEIGHT * models.length };
  return sharp({ create: { ...size, channels: 3, background: PAPER } })
    .composite(layers)
    .jpeg({ quality: 78, mozjpeg: true })
    .toBuffer();
}
