import type { Json } from '../../contracts';
import { isRecord } from './family';

type Way = readonly string[];
/** What somebody wants to have at a place; null removes. */
export type Written = readonly [way: Way, value: unknown];
type Read = (way: Way) => Json;

interface Spot {
  below: Map<string, Spot>;
  written?: { value: unknown };
}

/** Values that are written in one go, laid over what is stored: what a rule finds once all of them are there. */
export class Together {
  private readonly root: Spot = { below: new Map() };

  constructor(
    writes: readonly Written[],
    private readonly stored: Read,
  ) {
    for (const [way, value] of writes) this.spotOf(way).written = { value };
  }

  /** Judges one of the values beside all others: at its own place everything is as it was. */
  beside<T>(way: Way, judge: () => T): T {
    const spot = this.spotOf(way);
    const { written } = spot;
    delete spot.written;
    try {
      return judge();
    } finally {
      spot.written = written;
    }
  }

  readonly read: Read = (way) => {
    let spot: Spot | undefined = this.root;
    for (const [depth, name] of way.entries()) {
      spot = spot.below.get(name);
      if (!spot) return this.stored(way);
      if (spot.written) return valueAt(spot.written.value, way.slice(depth + 1));
    }
    return laid(spot, this.stored(way));
  };

  private spotOf(way: Way): Spot {
    return way.reduce((spot, name) => {
      const next = spot.below.get(name) ?? { below: new Map() };
      spot.below.set(name, next);
      return next;
    }, this.root);
  }
}

function laid({ written, below }: Spot, stored: Json): Json {
  if (written) return written.value as Json;
  if (!below.size) return stored;
  const values = new Map<string, Json>(isRecord(stored) ? Object.entries(stored) : []);
  for (const [name, spot] of below) {
    const value = laid(spot, values.get(name) ?? null);
    if (value === null) values.delete(name);
    else values.set(name, value);
  }
  return values.size ? Object.fromEntries(values) : null;
}

const valueAt = (value: unknown, way: Way): Json =>
  (way.reduce((node, name) => (isRecord(node) ? node[name] : undefined), value) as Json) ?? null;

/** Whether a place is named twice, or together with another that lies in it: nobody could say which one counts. */
export function overlap(writes: readonly Written[]): boolean {
  const places = new Set(writes.map(([way]) => way.join('/')));
  const isWithin = ([way]: Written) => way.some((_, depth) => places.has(way.slice(0, depth).join('/')));
  return places.size < writes.length || writes.some(isWithin);
}
