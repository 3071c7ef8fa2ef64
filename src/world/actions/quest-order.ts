import type { TriggerMap } from '../../model/actions';
import type { JobDocument } from '../../model/quests/records';
import type { TakingOrder } from '../client/hands';

/** The things that a quest's job wants to be taken one after the other; nothing for jobs of other kinds. */
export function orderOf({
  kind,
  orderItens = [],
  completed,
  triggers,
}: JobDocument): TakingOrder | undefined {
  if (kind !== 'order' || completed || !orderItens.length) return undefined;
  const items = orderItens.map(({ objectId, viewed }) => ({
    objectId: String(objectId),
    completed: viewed === true,
  }));
  return { items, triggers: (triggers ?? {}) as TriggerMap };
}
