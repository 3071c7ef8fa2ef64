import type { Path } from 'opentype.js';

/** A short straight piece of a glyph's outline. */
export interface Piece {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
  /** The line it belongs to begins or ends here: beyond such an end it goes straight on. */
  starts: boolean;
  ends: boolean;
  /** Which of red, green and blue (1, 2, 4) know of it. */
  channels: number;
}

type Point = readonly [x: number, y: number];
/** The points of one line or curve, from its start to its end. */
type Stroke = Point[];

const STEPS = 10;
const same = (a: Point, b: Point) => Math.hypot(a[0] - b[0], a[1] - b[1]) < 1e-6;

const curve = (from: Point, control: Point, to: Point): Stroke =>
  Array.from({ length: STEPS + 1 }, (_, i) => {
    const t = i / STEPS;
    const at = (axis: 0 | 1) =>
      from[axis] * (1 - t) ** 2 + 2 * control[axis] * t * (1 - t) + to[axis] * t ** 2;
    return [at(0), at(1)];
  });

function contours(path: Path): Stroke[][] {
  const all: Stroke[][] = [];
  let [start, pen]: [Point, Point] = [
    [0, 0],
    [0, 0],
  ];
  const draw = (stroke: Stroke) => {
    const end = stroke.at(-1)!;
    if (!same(pen, end)) all.at(-1)!.push(stroke);
    pen = end;
  };
  for (const command of path.commands) {
    if (command.type === 'M') {
      all.push([]);
      start = pen = [command.x, command.y];
    } else if (command.type === 'L') draw([pen, [command.x, command.y]]);
    else if (command.type === 'Q') draw(curve(pen, [command.x1, command.y1], [command.x, command.y]));
    else if (command.type === 'Z') draw([pen, start]);
    else throw new Error('This outline has curves of a kind that is not read.');
  }
  return all.filter((strokes) => strokes.length > 0);
}

const heading = (a: Point, b: Point) => Math.atan2(b[1] - a[1], b[0] - a[0]);

/** Whether the pen changes its way between two strokes. */
function cornered(before: Stroke, after: Stroke): boolean {
  const turn = heading(after[0]!, after[1]!) - heading(before.at(-2)!, before.at(-1)!);
  return Math.abs(Math.sin(turn)) > 0.35 || Math.cos(turn) < 0;
}

const PAIRS = [3, 6, 5];

/** Both sides of a corner share just one channel, so that the corner stays sharp where the channels are weighed. */
function paint(strokes: Stroke[]): number[] {
  const corners = strokes.flatMap((stroke, i) => (cornered(strokes.at(i - 1)!, stroke) ? [i] : []));
  if (corners.length === 0) return strokes.map(() => 7);
  if (corners.length === 1) {
    // A drop: its two sides meet in one corner and must differ there.
    return strokes.map((_, i) => {
      const way = (i - corners[0]! + strokes.length) % strokes.length;
      return PAIRS[Math.min(2, Math.floor((way * 3) / strokes.length))]!;
    });
  }
  const colours: number[] = [];
  for (let i = 0; i < strokes.length; i++) {
    const at = (corners[0]! + i) % strokes.length;
    const side = corners.indexOf(at);
    const last = side === corners.length - 1 && corners.length % 3 === 1;
    const previous = colours[(at - 1 + strokes.length) % strokes.length];
    colours[at] = side < 0 ? previous! : last ? PAIRS[1]! : PAIRS[side % 3]!;
  }
  return colours;
}

/** The outline as many short straight pieces that know how sharp corners are kept. */
export function outline(path: Path): Piece[] {
  return contours(path).flatMap((strokes) => {
    const colours = paint(strokes);
    return strokes.flatMap((stroke, i) =>
      stroke.slice(1).map((to, k) => ({
        x0: stroke[k]![0],
        y0: stroke[k]![1],
        x1: to[0],
        y1: to[1],
        starts: k === 0,
        ends: k === stroke.length - 2,
        channels: colours[i]!,
      })),
    );
  });
}
