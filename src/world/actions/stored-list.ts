import { complain } from './complain';
import type { ItemAction, TriggerMap, TriggerName } from '../../model/actions';

/** The actions of a list that can be run. Others write these lists, so anything may stand in them. */
export function storedList(triggers: TriggerMap | undefined, trigger: TriggerName): ItemAction[] {
  const list: unknown = triggers?.[trigger];
  if (list === undefined || list === null) return [];
  const entries = Array.isArray(list) ? list : [list];
  return entries.filter((entry: Partial<ItemAction> | null | undefined): entry is ItemAction => {
    const isAction = typeof entry?.kind === 'string' && typeof (entry.param ?? {}) === 'object';
    if (!isAction) complain(`An "${trigger}" list has an entry that is no action.`, entry);
    return isAction;
  });
}
