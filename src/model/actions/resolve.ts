import { actionOfToday } from './older';
import type { ActionParam, ItemAction, TriggerMap } from './types';

/** Anything that reacts to a click: an item, its document, a recipe or a decoration of an older room. */
export interface Reactive {
  triggers?: TriggerMap;
  /** A kind, or in older decorations the number of the editor's menu entry. */
  action?: string | number;
  param?: ActionParam;
  closeAction?: string;
  closeParam?: ActionParam;
  /** Decorations: opened on click when there is no action. */
  link?: string;
}

/**
 * The trigger lists of a record in any of its versions. A single `action` replaces the `onClick` list, a single
 * `closeAction` the `onClose` list; a record without either reacts as its recipe does.
 */
export function triggersOf(record: Reactive, recipe?: Reactive): TriggerMap {
  const triggers = { ...record.triggers };
  const click = singleAction(record);
  if (click) triggers.onClick = [click];
  if (record.closeAction) triggers.onClose = [{ kind: record.closeAction, param: record.closeParam ?? {} }];
  if (!recipe) return triggers;
  const inherited = triggersOf(recipe);
  if (!triggers.onClick?.length && inherited.onClick) triggers.onClick = inherited.onClick;
  if (!triggers.onClose?.length && inherited.onClose) triggers.onClose = inherited.onClose;
  return triggers;
}

/** What using the record does: its first click action. */
export function clickAction(record: Reactive, recipe?: Reactive): ItemAction | undefined {
  return triggersOf(record, recipe).onClick?.[0];
}

function singleAction({ action, param, link }: Reactive): ItemAction | undefined {
  if (action) return actionOfToday(action, param);
  return link ? { kind: 'openLink', param: { link } } : undefined;
}
