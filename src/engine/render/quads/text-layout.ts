import type { TextStyle } from '../../core';

export interface Line {
  readonly text: string;
  /** Left end and baseline middle, from the box's upper left corner. */
  readonly x: number;
  readonly y: number;
  readonly width: number;
}

export interface Layout {
  readonly lines: readonly Line[];
  /** The box, as large as its text when it had no size. */
  readonly width: number;
  readonly height: number;
  readonly lineHeight: number;
}

export const DEFAULT_FONT = '20px sans-serif';
const LINE = 1.25;
const ALIGN = { left: 0, center: 0.5, right: 1 };
const VERTICAL = { top: 0, middle: 0.5, bottom: 1, spread: 0.5 };

/** Places the lines of a text in its box. `measure` tells how wide a text is in the style's font. */
export function layoutText(
  text: string,
  style: TextStyle,
  size: { readonly width: number; readonly height: number },
  measure: (text: string) => number,
): Layout {
  const { align = 'center', verticalAlign = 'middle', padding = 0 } = style;
  const lineHeight = LINE * fontSize(style);
  const room = size.width ? size.width - 2 * padding : Infinity;
  const texts = text.split('\n').flatMap((line) => (style.wrap ? wrap(line, room, measure) : [line]));
  const widths = texts.map(measure);
  const width = size.width || Math.max(0, ...widths) + 2 * padding;
  const height = size.height || texts.length * lineHeight + 2 * padding;
  const left = height - 2 * padding - texts.length * lineHeight;
  const gap = verticalAlign === 'spread' && texts.length > 1 ? Math.max(0, left / (texts.length - 1)) : 0;
  const top = padding + (gap ? 0 : left * VERTICAL[verticalAlign]);
  const lines = texts.map((line, index) => ({
    text: line,
    x: padding + (width - 2 * padding - widths[index]!) * ALIGN[align],
    y: top + (index + 0.5) * lineHeight + index * gap,
    width: widths[index]!,
  }));
  return { lines, width, height, lineHeight };
}

const fontSize = ({ font = DEFAULT_FONT }: TextStyle) => Number(/([\d.]+)px/.exec(font)?.[1] ?? 16);

/** Breaks between words, and within those that are wider than the room or written without spaces. */
function wrap(text: string, room: number, measure: (text: string) => number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(/(?<=\s)/u)) {
    if (measure((line + word).trimEnd()) <= room) {
      line += word;
      continue;
    }
    if (line) lines.push(line.trimEnd());
    line = '';
    for (const { segment } of new Intl.Segmenter().segment(word)) {
      if (line && measure((line + segment).trimEnd()) > room) {
        lines.push(line);
        line = '';
      }
      line += segment;
    }
  }
  lines.push(line.trimEnd());
  return lines;
}
