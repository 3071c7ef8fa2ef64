import { objectIds, text } from '../ranges';
import type { ActionParam } from '../types';

/** Items of a room that an action shows, takes away, puts back or takes off. */
export interface ItemListParam {
  /** Object ids, in the order they were ticked. */
  itens: string[];
  room: string;
}

export function readItemList({ itens, room }: ActionParam): ItemListParam {
  return { itens: objectIds(itens), room: text(room) };
}
