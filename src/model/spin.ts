import { isRecord } from './actions/fields/field';
import type { ItemDocument } from './item';

const AXES = ['x', 'y', 'z'] as const;
type Axis = (typeof AXES)[number];

/** About which axes a thing turns all the time; none for one that stands still. */
export function spinOf({ animation }: Pick<ItemDocument, 'animation'>): readonly Axis[] {
  const rotation = isRecord(animation) ? animation['rotation'] : undefined;
  return isRecord(rotation) ? AXES.filter((axis) => rotation[axis] === true) : [];
}

/** What a thing stores as its `animation` when it begins or stops to turn about an axis. */
export function spinning(animation: unknown, axis: Axis, on: boolean): object {
  const others = isRecord(animation) ? animation : {};
  const rotation = isRecord(others['rotation']) ? others['rotation'] : {};
  return { ...others, rotation: { x: false, y: false, z: false, ...rotation, [axis]: on } };
}
