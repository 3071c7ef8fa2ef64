import type { ItemAction, TriggerMap } from './types';

/** What a copy of a thing does. It holds nothing yet, and what is put into it never lies among what its original holds. */
export const actionsOfCopy = (triggers: TriggerMap): TriggerMap =>
  Object.fromEntries(
    Object.entries(triggers).map(([trigger, actions]) => [
      trigger,
      Array.isArray(actions) ? actions.map(emptied) : actions,
    ]),
  );

function emptied(action: ItemAction): ItemAction {
  if (action.kind !== 'container' || !action.param) return action;
  // Older ones name the place of their things, or the things themselves. All others keep them under their own id.
  const { objectId: _, itens: __, ...param } = action.param;
  return { ...action, param };
}
