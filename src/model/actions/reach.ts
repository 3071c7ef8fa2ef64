import { fieldsUnder } from './editing';
import { actionKind } from './params';
import type { ItemAction } from './types';

/** Metres, or tiles, to each side of a thing that count as near where nobody has set others. */
const USUAL = 2;

type Axis = 'dx' | 'dy';

/** The action's own fields of these names. Some say there where something lies, not how near is near. */
function fieldOf({ kind }: Pick<ItemAction, 'kind'>, axis: Axis) {
  const known = actionKind(kind);
  return known && fieldsUnder(known, 'onClose')[axis];
}

/** Whether one can set how near is near. */
export function hasReach(action: Pick<ItemAction, 'kind'>): boolean {
  const field = fieldOf(action, 'dx');
  return !field || field.beside === true;
}

/** Within which distance an action for those who come near begins. */
export function reachOf(action: Pick<ItemAction, 'kind' | 'param'>): Record<Axis, number> {
  const along = (axis: Axis) => {
    const field = fieldOf(action, axis);
    if (field) return field.beside ? Number(field.read(action.param?.[axis])) : USUAL;
    return Number(action.param?.[axis]) || USUAL;
  };
  return { dx: along('dx'), dy: along('dy') };
}
