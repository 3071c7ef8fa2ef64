import { tileKey, type Tile, type TileGrid } from './tile-map';

/** Whether a path may cross a tile: its value on the map and its place. */
export type TileTest = (value: number, x: number, y: number) => boolean;

/** Tiles with a 1 are walls; other values are marks that one can walk on. */
export const isOpen: TileTest = (value) => value !== 1;

const DIAGONAL = Math.SQRT2;
/** Straight steps first, so that equally long ways begin with them. */
const STEPS = [
  [1, 0], [0, 1], [-1, 0], [0, -1],
  [1, 1], [-1, 1], [-1, -1], [1, -1],
] as const; // prettier-ignore

interface Node extends Tile {
  /** Length of the way so far, and with the shortest way left. */
  cost: number;
  total: number;
  from: Node | null;
  closed: boolean;
}

/** Finds shortest ways over a grid. */
export class PathFinder {
  /** @param neighbourLimit A search gives up after looking at so many neighbours, as when the target can't be reached. */
  constructor(readonly neighbourLimit = 20_000) {}

  /**
   * The shortest way between two tiles.
   *
   * @param diagonal Also steps across corners, where both tiles beside are open.
   * @param test Which tiles may be crossed.
   * @returns The tiles to walk, without the first and with the last; none when there is no way.
   * @example
   * new PathFinder().find(ground, { x: 0, y: 0 }, { x: 4, y: 2 });
   */
  find(grid: TileGrid, from: Tile, to: Tile, diagonal = true, test: TileTest = isOpen): Tile[] {
    const open = (x: number, y: number) => test(grid.at(x, y), x, y);
    if ((from.x === to.x && from.y === to.y) || !open(to.x, to.y)) return [];
    const nodes = new Map<number, Node>();
    const queue = new Queue();
    const start: Node = { x: from.x, y: from.y, cost: 0, total: 0, from: null, closed: false };
    nodes.set(tileKey(from.x, from.y), start);
    queue.add(start);
    let looked = 0;
    for (let node = queue.take(); node; node = queue.take()) {
      if (node.x === to.x && node.y === to.y) return wayTo(node);
      if (node.closed) continue;
      node.closed = true;
      for (let step = 0; step < (diagonal ? 8 : 4); step += 1) {
        const [dx, dy] = STEPS[step]!;
        const x = node.x + dx;
        const y = node.y + dy;
        if ((looked += 1) > this.neighbourLimit) return [];
        // A diagonal step doesn't squeeze through between two walls or cut their corners.
        if (!open(x, y) || (dx && dy && !(open(x, node.y) && open(node.x, y)))) continue;
        const cost = node.cost + (dx && dy ? DIAGONAL : 1);
        const key = tileKey(x, y);
        const known = nodes.get(key);
        if (known && known.cost <= cost) continue;
        const total = cost + distance(Math.abs(to.x - x), Math.abs(to.y - y), diagonal);
        const next: Node = { x, y, cost, total, from: node, closed: false };
        if (known) known.closed = true;
        nodes.set(key, next);
        queue.add(next);
      }
    }
    return [];
  }
}

const distance = (dx: number, dy: number, diagonal: boolean) =>
  diagonal ? Math.max(dx, dy) + (DIAGONAL - 1) * Math.min(dx, dy) : dx + dy;

function wayTo(node: Node): Tile[] {
  const way: Tile[] = [];
  for (let at = node; at.from; at = at.from) way.push({ x: at.x, y: at.y });
  return way.reverse();
}

/** A heap with the most promising node on top; of equals the one further on its way. */
class Queue {
  private readonly nodes: Node[] = [];

  add(node: Node): void {
    const { nodes } = this;
    let at = nodes.push(node) - 1;
    while (at > 0) {
      const above = (at - 1) >> 1;
      if (!better(node, nodes[above]!)) break;
      nodes[at] = nodes[above]!;
      at = above;
    }
    nodes[at] = node;
  }

  take(): Node | undefined {
    const { nodes } = this;
    const top = nodes[0];
    const last = nodes.pop();
    if (!last || nodes.length === 0) return top;
    let at = 0;
    for (;;) {
      let below = at * 2 + 1;
      if (below >= nodes.length) break;
      if (below + 1 < nodes.length && better(nodes[below + 1]!, nodes[below]!)) below += 1;
      if (!better(nodes[below]!, last)) break;
      nodes[at] = nodes[below]!;
      at = below;
    }
    nodes[at] = last;
    return top;
  }
}

/** Sums of square roots differ in their last digits; that is no difference. */
function better(a: Node, b: Node): boolean {
  const difference = a.total - b.total;
  return Math.abs(difference) < 1e-9 ? a.cost > b.cost : difference < 0;
}
