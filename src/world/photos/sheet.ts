import { Vector3 } from 'three';
import { facesAway, SHEET_POSES, type SheetPose } from './poses';
import type { StillFigure } from './still-figure';
import { scaledTo, TILE_RISE, type Studio } from './studio';

const CELL = 256;
const ROW = 8;
/** Metres that a cell shows; the hips of a standing figure are in its middle. */
const SPAN = 2;
const HIPS = new Vector3(0, 0, 0.955);
/** Seen from above, the feet of somebody who sits come forward: looked at lower down, they are in the cell too. */
const SITS = new Vector3(0, 0, 0.73);
/** From behind, the seat hides what is below this part of the cell. */
const SEAT = 0.73;

/** Lets the page do something else. Unlike timers and frames this is as quick while nobody looks at the page. */
const breath = () =>
  new Promise<void>((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(0);
  });

/** The figure in all its poses, 64 cells in one picture. `drawn` hears of each group of poses. */
export async function drawSheet(
  figure: StillFigure,
  studio: Studio,
  drawn: (group: SheetPose['clip']) => void,
): Promise<HTMLCanvasElement> {
  const sheet = scaledTo(document.createElement('canvas'), CELL * ROW);
  const context = sheet.getContext('2d')!;
  for (const [i, pose] of SHEET_POSES.entries()) {
    figure.hold(pose.clip, pose.time, pose.yaw, !facesAway(pose));
    const middle = pose.clip === 'sit' && !facesAway(pose) ? SITS : HIPS;
    studio.draw({ middle, span: SPAN, angle: 0, rise: TILE_RISE }, CELL * 2);
    const cell = scaledTo(studio.canvas, CELL);
    if (pose.clip === 'sit' && facesAway(pose)) cell.getContext('2d')!.clearRect(0, CELL * SEAT, CELL, CELL);
    for (const at of pose.cell === 0 ? Array(ROW * ROW).keys() : [pose.cell]) {
      const [x, y] = [(at % ROW) * CELL, Math.floor(at / ROW) * CELL];
      context.clearRect(x, y, CELL, CELL);
      context.drawImage(cell, x, y);
    }
    // Browsers put drawing off: at the end the page would stand still for all poses at once.
    cell.getContext('2d')!.getImageData(0, 0, 1, 1);
    if (SHEET_POSES[i + 1]?.clip !== pose.clip) drawn(pose.clip);
    await breath();
  }
  return sheet;
}

/** Head and shoulders before a soft background. */
export function drawPortrait(figure: StillFigure, studio: Studio, size: number): HTMLCanvasElement {
  figure.hold('stop', 2.6, -0.24);
  const middle = new Vector3(0, 0, figure.headHeight + 0.08);
  studio.draw({ middle, span: 0.62, angle: 0, rise: 0.05 }, size * 2);
  const portrait = scaledTo(studio.canvas, size);
  const context = portrait.getContext('2d')!;
  const light = context.createLinearGradient(0, 0, size / 2, size);
  light.addColorStop(0, '#e4ecfb');
  light.addColorStop(1, '#b9c9ee');
  context.globalCompositeOperation = 'destination-over';
  context.fillStyle = light;
  context.fillRect(0, 0, size, size);
  return portrait;
}
