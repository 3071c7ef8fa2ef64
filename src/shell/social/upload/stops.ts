import type { PanoramaSpace, SpaceTransition } from '../../../model/room';
import { cut } from '../../../model/texts/letters';
import type { TextKey } from '../../texts/keys';
import { followsRule, nameBefore, readNames, type NameProblem } from './file-names';

/** One picture or film of a place that is being made. */
export interface Stop {
  readonly file: File;
  /** What its room knows it by. */
  readonly id: string;
  /** The ids of those to which one gets from here. */
  readonly ways: readonly string[];
  /** How far it has been sent, from 0 to 1. */
  readonly part: number;
  readonly state: 'planned' | 'waiting' | 'sending' | 'sent' | 'failed';
  /** Why it can't take part. */
  readonly fault?: TextKey;
  /** It wasn't sent because its owner may keep no more. */
  readonly isTooMuch?: boolean;
  /** Where its pictures lie, once they are stored. */
  readonly stored?: Pick<PanoramaSpace, 'pbig' | 'pmed' | 'psma' | 'video'>;
}

/**
 * Plans files that have come together. Names that follow the rule say where each leads; without any the place is a walk
 * from the first to the last and back.
 */
export function withFiles(
  before: readonly Stop[],
  files: readonly File[],
): { stops: Stop[]; problems: NameProblem[] } {
  const names = files.map(({ name }) => name);
  const isNamed = names.some(followsRule);
  const present = before.map(({ id }) => id);
  const read = isNamed ? readNames(names, present) : { files: [], problems: [] };
  const taken = new Set([...present, ...read.files.flatMap((file) => file?.id ?? [])]);
  const added = files.map((file, place): Stop => {
    const { id = freeId(taken), ways = [] } = read.files[place] ?? {};
    taken.add(id);
    return { file, id, ways, part: 0, state: 'planned' };
  });
  let stops: Stop[] = [...before, ...added].map((stop) => ({
    ...stop,
    ways: stop.ways.filter((to) => taken.has(to)),
  }));
  if (!isNamed)
    for (let place = Math.max(before.length, 1); place < stops.length; place++)
      stops = linked(stops, stops[place - 1]!.id, stops[place]!.id);
  return { stops, problems: read.problems };
}

function freeId(taken: ReadonlySet<string>): string {
  let id = 1;
  while (taken.has(String(id))) id++;
  return String(id);
}

/** Opens the way between two, there and back, or closes it. */
export function linked(stops: readonly Stop[], from: string, to: string): Stop[] {
  const opens = !stops.find(({ id }) => id === from)?.ways.includes(to);
  return stops.map((stop) => {
    const other = stop.id === from ? to : stop.id === to ? from : undefined;
    if (other === undefined) return stop;
    const ways = stop.ways.filter((id) => id !== other);
    return { ...stop, ways: opens ? [...ways, other] : ways };
  });
}

export const without = (stops: readonly Stop[], gone: string): Stop[] =>
  stops
    .filter(({ id }) => id !== gone)
    .map((stop) => ({ ...stop, ways: stop.ways.filter((to) => to !== gone) }));

/** A way there and back is one. */
export const countWays = (stops: readonly Stop[]): number =>
  new Set(
    stops.flatMap(({ id, ways }) => ways.filter((to) => to !== id).map((to) => [id, to].sort().join(' '))),
  ).size;

/** The pictures as a room keeps them: those that are stored, with the ways among them. */
export function spacesOf(stops: readonly Stop[]): PanoramaSpace[] {
  const stored = stops.filter((stop) => stop.stored);
  const isThere = (id: string) => stored.some((stop) => stop.id === id);
  return stored.map(({ id, ways, file, stored }) => ({
    ...{ pbig: '', pmed: '', psma: '' },
    ...stored,
    // Read on the ways that lead here.
    name: followsRule(file.name) ? nameBefore(file.name) || id : titleOf(file),
    ...{ x: 0, y: 0, ra: 10, r: 0, id, transaction: 'n/a' },
    transitions: ways.filter(isThere).map(wayTo),
  }));
}

export const titleOf = ({ name }: Pick<File, 'name'>): string => cut(name.replace(/\.\w+$/, ''), 60);

/** Left and right by turns. From the third on ways lie before and behind those, not on them. */
function wayTo(idx: string, place: number): SpaceTransition {
  const row = Math.floor(place / 2);
  const y = Math.ceil(row / 2) * (row % 2 ? -4 : 4);
  return {
    idx,
    nextAngle: 0,
    ...{ rx: 0, ry: 0, rz: 0 },
    ...{ sx: 1, sy: 1, sz: 1 },
    ...{ x: place % 2 ? 5 : -5, y, z: 0 },
  };
}
