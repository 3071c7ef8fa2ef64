import { merge } from '../merge';
import { mergeGrids } from './grid-cells';
import { GRIDS } from './grids';
import type { RoomRecord } from './record';

type Fields = Partial<RoomRecord>;

/** What one step has changed in a room: enough to take it back, and only it. */
export interface RoomEdit {
  before: Fields;
  after: Fields;
}

/** The fields of a step as they are without it. What others have changed since stays. */
export function takeBack({ before, after }: RoomEdit, stored: RoomRecord): Fields {
  const names = Object.keys(after) as (keyof RoomRecord)[];
  const fields = names.map((name) => [
    name,
    // Others may have added to a list that began with this step.
    merge<unknown>(after[name], before[name] ?? emptyLike(after[name]), stored[name], 'theirs'),
  ]);
  // Who paints beside a rectangle may cut it up: painted tiles are known by their place.
  const grids = GRIDS.filter((grid) => grid in after).map((grid) => [
    grid,
    mergeGrids(after[grid] ?? [], stored[grid] ?? [], before[grid] ?? []),
  ]);
  const back = Object.fromEntries([...fields, ...grids]) as Fields;
  for (const name of names) if (!before[name] && isEmpty(back[name])) back[name] = undefined;
  return back;
}

const emptyLike = (value: unknown) => (Array.isArray(value) ? [] : undefined);
const isEmpty = (value: unknown) => Array.isArray(value) && !value.length;
