import { actionOfToday, nearActionOfToday } from './older';
import type { ActionParam, ItemAction, TriggerMap } from './types';

/** Anything that reacts to people: an item, or a decoration of an older room. */
export interface Reactive {
  triggers?: TriggerMap;
}

/** Recipes name one action for a click, and one for whoever comes near. Older things did so, too. */
export interface SingleActions {
  /** A kind, or in older decorations the number of the editor's menu entry. */
  action?: string | number;
  param?: ActionParam;
  closeAction?: string;
  closeParam?: ActionParam;
}

/** One takes hold of these, a click alone does nothing. */
const GRABBED = new Set(['movable', 'cloth', 'equipable']);

/** The same as lists. */
export function listsOf({ action, param, closeAction, closeParam }: SingleActions): TriggerMap {
  const use = action ? actionOfToday(action, param) : undefined;
  const near = closeAction ? nearActionOfToday(closeAction, closeParam) : undefined;
  return {
    ...(use && { [GRABBED.has(use.kind) ? 'onGrab' : 'onClick']: [use] }),
    ...(near && { onClose: [near] }),
  };
}

/** What using a thing does: its first click action, else its recipe's. */
export function clickAction({ triggers }: Reactive, recipe?: SingleActions): ItemAction | undefined {
  return triggers?.onClick?.[0] ?? (recipe && listsOf(recipe).onClick?.[0]);
}
