import type { Object3D } from 'three';
import type { End } from '../client/part';

type Side = 'right' | 'left';

/** Parts of a model with a mark in their name stand for the thing in a hand, or in both. */
const isMarked = ({ name }: Object3D, mark: string) => name.indexOf(mark) > 0;

/** Whether a part is seen while the thing is held. Models without such parts look the same in the hand. */
export function isSeenHeld(part: Pick<Object3D, 'name'>, side: Side): boolean {
  const one = part as Object3D;
  if (isMarked(one, '&hold')) return isMarked(one, side === 'right' ? '&holdRight' : '&holdLeft');
  return isMarked(one, '&2holdAvatar');
}

/** Shows a thing as it looks in the hand. Returns the end of that. */
export function showHeld(object: Object3D | null, side: Side = 'right'): End {
  const parts = object?.children ?? [];
  if (!parts.some((part) => isMarked(part, '&hold') || isMarked(part, '&2hold'))) return () => undefined;
  const before = parts.map(({ visible }) => visible);
  for (const part of parts) part.visible = isSeenHeld(part, side);
  return () => parts.forEach((part, place) => (part.visible = before[place] ?? true));
}

/** Marked parts are for later, or for the system alone. */
export function hideMarked(object: Object3D): void {
  for (const part of object.children)
    if (isMarked(part, '&') && !isMarked(part, '&cloth')) part.visible = false;
}
