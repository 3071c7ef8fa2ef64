import type { Area, CardLook } from './card';
import { COLOURS, lineHeight, linesOf, write, type Letters } from './writing';

const RADIUS = 16;
/** The side of a control: as large as a fingertip. */
export const CONTROL = 44;

function box(context: CanvasRenderingContext2D, { width, height }: Area, radius: number, colour: string) {
  context.beginPath();
  context.roundRect(0, 0, width, height, Math.min(radius, height / 2));
  context.fillStyle = colour;
  context.fill();
}

/** What lies under the words. */
export const glass = (area: Area): CardLook => ({
  area,
  draw: (context) => box(context, area, 22, COLOURS.glass),
});

/** Lines that were cut before, as high as they are. */
export function words(
  { x, y, width }: Omit<Area, 'height'>,
  lines: readonly string[],
  letters: Letters,
): CardLook {
  const height = Math.max(1, lines.length) * lineHeight(letters);
  return {
    area: { x, y, width, height },
    name: lines.join(' '),
    draw: (context) => write(context, lines, { x: 0, y: 0, width }, letters),
  };
}

export interface RowLook {
  text: string;
  size: number;
  act?: () => void;
  /** The one that matters most. */
  isMain?: boolean;
  /** What it stands on, in place of the usual glass. */
  colour?: string;
  align?: 'left' | 'center';
  /** Being worked on: nothing happens to a press. */
  isBusy?: boolean;
}

const rowPadding = (size: number) => Math.round(size * 0.68);

/** How high a row gets in a column of this width. */
export function rowHeight(text: string, size: number, width: number): number {
  const letters = { size, weight: 600 };
  const lines = linesOf(text, width - 4 * rowPadding(size) * 0.6, letters);
  return Math.max(44, lines.length * lineHeight(letters) + 2 * rowPadding(size));
}

/** Dark letters are read on it, and light ones aren't. */
function isPale(colour = ''): boolean {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16) || 0);
  return 0.299 * red + 0.587 * green + 0.114 * blue > 140;
}

/** Something to choose. */
export function row(
  { x, y, width }: Omit<Area, 'height'>,
  { text, size, act, isMain, colour: ground, align = 'left', isBusy }: RowLook,
): CardLook {
  const height = rowHeight(text, size, width);
  const side = rowPadding(size) * 1.2;
  const lines = linesOf(text, width - 2 * side, { size, weight: 600 });
  return {
    area: { x, y, width, height },
    name: text,
    act: isBusy ? undefined : act,
    draw(context, isHot) {
      const isLit = isHot || isMain;
      box(context, { x, y, width, height }, RADIUS, isLit ? COLOURS.accent : (ground ?? COLOURS.row));
      context.globalAlpha = isBusy ? 0.55 : 1;
      const colour = isLit || isPale(ground) ? COLOURS.onAccent : COLOURS.text;
      const top = (height - lines.length * lineHeight({ size })) / 2;
      write(
        context,
        lines,
        { x: side, y: top, width: width - 2 * side },
        { size, weight: 600, colour, align },
      );
      context.globalAlpha = 1;
    },
  };
}

export type Sign = 'close' | 'up' | 'down' | 'microphone' | 'stop';

/** Drawn in a square of 24. */
const SIGNS: Record<Sign, string> = {
  close: 'M6 6 18 18M18 6 6 18',
  up: 'M6 15 12 9 18 15',
  down: 'M6 9 12 15 18 9',
  microphone: 'M12 3a3 3 0 0 1 3 3v5a3 3 0 0 1-6 0V6a3 3 0 0 1 3-3ZM6 11a6 6 0 0 0 12 0M12 17v4M9 21h6',
  stop: 'M7 7h10v10H7Z',
};

/** A round control with a sign on it. */
export function control(area: Area, sign: Sign, name: string, act: () => void, isLit = false): CardLook {
  return {
    area,
    name,
    act,
    draw(context, isHot) {
      const lit = isHot || isLit;
      box(context, area, area.width, lit ? COLOURS.accent : COLOURS.row);
      const size = area.width * 0.56;
      context.translate((area.width - size) / 2, (area.height - size) / 2);
      context.scale(size / 24, size / 24);
      context.lineWidth = 2.4;
      context.lineCap = context.lineJoin = 'round';
      context.strokeStyle = lit ? COLOURS.onAccent : COLOURS.text;
      context.stroke(new Path2D(SIGNS[sign]));
    },
  };
}
