/*
 * Draws the password panel on a canvas and tells which key lies at a point of it. Drawing and
 * finding both take their boxes from placed, which works them out anew from the keypad's present
 * rows, so what one sees and what one hits stay together even when capitals or signs change the
 * keys. All measures are pixels of PICTURE.
 */
import type { Key, Keypad } from './keypad';

export const PICTURE = { width: 1000, height: 860 } as const;
const EDGE = 40;
const GAP = 10;
const KEYS = { top: 268, height: 100 } as const;
const COLOURS = {
  back: '#fffaf0',
  ink: '#2b2440',
  key: '#ece3d2',
  over: '#ffd76a',
  pressed: '#efb93a',
  main: '#3f8f8c',
  fault: '#b3261e',
} as const;
const SYMBOLS: Partial<Record<string, string>> = { capitals: '⇧', erase: '⌫', signs: '#?', blank: '␣' };
/** How many ordinary keys wide. */
const WIDE: Partial<Record<string, number>> = { blank: 2, cancel: 2, enter: 2 };

export interface KeypadWords {
  title: string;
  enter: string;
  cancel: string;
}

interface Placed {
  key: Key;
  x: number;
  y: number;
  width: number;
}

function placed({ rows }: Keypad): Placed[] {
  return rows.flatMap((row, line) => {
    const widths = row.map((key) => (typeof key === 'string' && WIDE[key]) || 1);
    // What is left of the row after edges and gaps, shared out by width. Ten plain keys get (1000
    // - 80 - 90) / 10 = 83 each; the last row has 1 + 2 + 2 + 2 = 7 shares of (920 - 30) / 7 =
    // 127, so Enter is 254 wide.
    const one =
      (PICTURE.width - 2 * EDGE - GAP * (row.length - 1)) / widths.reduce((sum, wide) => sum + wide, 0);
    let x: number = EDGE;
    return row.map((key, place) => {
      const at = { key, x, y: KEYS.top + line * (KEYS.height + GAP), width: one * widths[place]! };
      x += at.width + GAP;
      return at;
    });
  });
}

/** The key at a point of the picture. */
export function keyAt(keypad: Keypad, x: number, y: number): Key | undefined {
  // A point in the gap between two keys belongs to neither and gives undefined.
  return placed(keypad).find(
    (one) => x >= one.x && x <= one.x + one.width && y >= one.y && y <= one.y + KEYS.height,
  )?.key;
}

/**
 * Compared by content, as the keypad makes new letter objects each time its rows are read. Two
 * undefined keys count as the same.
 */
export const sameKey = (one: Key | undefined, other: Key | undefined) =>
  JSON.stringify(one) === JSON.stringify(other);

export function drawKeypad(
  context: CanvasRenderingContext2D,
  keypad: Keypad,
  words: KeypadWords,
  { over, pressed }: { over?: Key; pressed: boolean },
): void {
  const { width, height } = PICTURE;
  const box = (x: number, y: number, wide: number, high: number, radius: number, colour: string) => {
    context.fillStyle = colour;
    context.beginPath();
    context.roundRect(x, y, wide, high, radius);
    context.fill();
  };
  const write = (text: string, x: number, y: number, size: number, colour: string) => {
    context.font = `600 ${size}px 'Gabarito Variable', sans-serif`;
    context.fillStyle = colour;
    // The last argument squeezes a text that is too long into 920 pixels.
    context.fillText(text, x, y, width - 2 * EDGE);
  };
  // The corners outside the rounded back stay transparent.
  context.clearRect(0, 0, width, height);
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  box(0, 0, width, height, 48, COLOURS.back);
  write(words.title, width / 2, 62, 46, COLOURS.ink);
  box(EDGE, 112, width - 2 * EDGE, 90, 20, '#ffffff');
  // One dot for each code point, so the password itself is never drawn.
  write('•'.repeat([...keypad.input].length), width / 2, 158, 60, COLOURS.ink);
  write(keypad.fault, width / 2, 234, 32, COLOURS.fault);
  for (const { key, x, y, width: wide } of placed(keypad)) {
    const isOver = sameKey(key, over);
    const isMain = key === 'enter';
    const colour = isOver ? (pressed ? COLOURS.pressed : COLOURS.over) : isMain ? COLOURS.main : COLOURS.key;
    box(x, y, wide, KEYS.height, 18, colour);
    const label =
      typeof key === 'object'
        ? key.letter
        : key === 'enter' || key === 'cancel'
          ? words[key]
          : (SYMBOLS[key] ?? '');
    write(label, x + wide / 2, y + KEYS.height / 2, 40, isMain && !isOver ? '#ffffff' : COLOURS.ink);
  }
}
