import type { OfferKind } from './fields/field';
import { actionKind, recordOf } from './params';
import type { ItemAction, TriggerMap } from './types';

/** What the ids of a copied thing, or of a copied room and what stands in it, are in the copy. */
export type IdsOfCopy = ReadonlyMap<string, string>;

/** Lists from which actions choose by those ids. */
const BY_ID = new Set<OfferKind>(['items', 'movables', 'rooms']);

/**
 * What a copy of a thing does. It does that with itself, and in its own room. It holds nothing yet, and what is put into it
 * never lies among what its original holds.
 */
export const actionsOfCopy = (triggers: TriggerMap, ids: IdsOfCopy): TriggerMap =>
  Object.fromEntries(
    Object.entries(triggers).map(([trigger, actions]) => [
      trigger,
      Array.isArray(actions) ? actions.map((action) => copied(action, ids)) : actions,
    ]),
  );

function copied(action: ItemAction, ids: IdsOfCopy): ItemAction {
  const { kind, param, triggers } = action;
  return {
    ...action,
    ...(param && { param: renamed(kind === 'container' ? emptied(param) : param, kind, ids) }),
    ...(triggers && { triggers: actionsOfCopy(triggers, ids) }),
  };
}

/** Older containers name the place of their things, or the things themselves. All others keep them under their own id. */
function emptied({ objectId: _, itens: __, ...param }: ItemAction['param']): ItemAction['param'] {
  return param;
}

function renamed(param: ItemAction['param'], kind: string, ids: IdsOfCopy): ItemAction['param'] {
  const known = actionKind(kind);
  if (!known) return param;
  const { fields, itself } = recordOf(known);
  const isId = (name: string) => {
    const control = fields[name]?.control;
    return name === 'room' || name === itself || (control?.as === 'pick' && BY_ID.has(control.from));
  };
  const idOf = (id: unknown): unknown => ids.get(String(id)) ?? id;
  return Object.fromEntries(
    Object.entries(param).map(([name, value]) => [
      name,
      isId(name) ? (Array.isArray(value) ? value.map(idOf) : idOf(value)) : value,
    ]),
  );
}
