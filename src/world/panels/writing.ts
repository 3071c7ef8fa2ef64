import { layoutText } from '../../engine/render/quads/text-layout';

export const FONT = "'Gabarito Variable', sans-serif";

/** The panels' colours: dark glass, as the shell's own dialogs over a world. */
export const COLOURS = {
  glass: 'rgb(11 19 46 / 86%)',
  row: 'rgb(255 255 255 / 12%)',
  text: '#f5f7ff',
  muted: '#b6c1e3',
  accent: '#ffb61e',
  onAccent: '#1d1402',
  good: '#6fe0b2',
  bad: '#ff9783',
} as const;

export interface Letters {
  /** Height of the letters in the panel's pixels. */
  size: number;
  weight?: number;
  colour?: string;
  align?: 'left' | 'center';
}

const fontOf = ({ size, weight = 500 }: Letters) => `${weight} ${size}px ${FONT}`;

let measuring: CanvasRenderingContext2D | null = null;

/** The lines that a text takes in a column of this width. */
export function linesOf(text: string, width: number, letters: Letters): string[] {
  measuring ??= document.createElement('canvas').getContext('2d')!;
  measuring.font = fontOf(letters);
  const style = { font: measuring.font, wrap: true };
  const { lines } = layoutText(
    text,
    style,
    { width, height: 0 },
    (part) => measuring!.measureText(part).width,
  );
  return lines.map((line) => line.text);
}

export const lineHeight = ({ size }: Letters): number => Math.round(size * 1.35);

/** Writes lines below each other, the first one's upper edge at `y`. */
export function write(
  context: CanvasRenderingContext2D,
  lines: readonly string[],
  { x, y, width }: { x: number; y: number; width: number },
  letters: Letters,
): void {
  const { colour = COLOURS.text, align = 'left' } = letters;
  context.font = fontOf(letters);
  context.fillStyle = colour;
  context.textAlign = align;
  context.textBaseline = 'middle';
  const height = lineHeight(letters);
  lines.forEach((line, at) =>
    context.fillText(line, align === 'left' ? x : x + width / 2, y + (at + 0.5) * height),
  );
}
