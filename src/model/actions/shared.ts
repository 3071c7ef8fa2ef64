import { actionKind, type ActionKind } from './params';
import type { ItemAction, TriggerMap } from './types';

/** What these do to the room is so for everybody in it, and for those who come later. */
const CHANGE_THE_ROOM = new Set<ActionKind>([
  'addItens',
  'removeItens',
  'walkAnimation',
  'animation',
  'gravity',
]);

/** How often an action of a thing has been done since the room was last empty, by whom last, and when. */
export interface Done {
  n: number;
  uid: string;
  t: number;
}

/** By object id, then by the action's way in the thing's lists. */
export type DoneActions = Record<string, Record<string, Done>>;

export const changesRoom = ({ kind }: ItemAction): boolean => {
  const known = actionKind(kind);
  return known !== undefined && CHANGE_THE_ROOM.has(known);
};

/** Where an action stands in a thing's lists, such as `onClick-0-onSuccess-1`: a name for it that everybody has. */
export function wayTo(triggers: TriggerMap | undefined, action: ItemAction): string | undefined {
  for (const [list, actions] of Object.entries(triggers ?? {})) {
    if (!Array.isArray(actions)) continue;
    for (const [at, entry] of actions.entries()) {
      if (entry === action) return `${list}-${at}`;
      const below = wayTo(entry?.triggers, action);
      if (below) return `${list}-${at}-${below}`;
    }
  }
  return undefined;
}

/** The action that stands there, if it is one that changes the room. */
export function sharedAction(triggers: TriggerMap | undefined, way: string): ItemAction | undefined {
  const steps = way.split('-');
  let lists = triggers;
  let action: ItemAction | undefined;
  for (let i = 0; i < steps.length; i += 2) {
    const list: unknown = Object.hasOwn(lists ?? {}, steps[i]!) && lists?.[steps[i] as keyof TriggerMap];
    action = Array.isArray(list) ? (list[Number(steps[i + 1])] as ItemAction | undefined) : undefined;
    lists = action?.triggers;
  }
  return action && changesRoom(action) ? action : undefined;
}
