import type { Vector } from '../../engine/core';
import type { ActionKind, ItemAction, ParamOf, TriggerMap, TriggerName } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import type { SpaceId } from '../../model/same-space';
import type { Client } from '../client/client';

/** Whatever carries trigger lists: an item, an NPC, a space, an action with outcomes of its own. */
export interface Triggerable {
  objectId?: string;
  name?: string;
  space?: SpaceId;
  triggers: TriggerMap;
  /** Taken out of the scene by an action: it does nothing meanwhile. */
  forceInvisible?: boolean;
  /** Where it stands, for those that stand somewhere, and how it is turned. */
  readonly place?: Readonly<Vector>;
  readonly rotation?: Readonly<Vector>;
  /** What is stored of it, for things. */
  readonly dbObject?: ItemDocument;
}

export interface ActionRun {
  client: Client;
  target: Triggerable;
  action: ItemAction;
  trigger: TriggerName;
}

type Do<Kind extends ActionKind> = (param: ParamOf<Kind>, run: ActionRun) => void;

const kinds = new Map<ActionKind, Do<ActionKind>>();

/** Says what an action does when its list runs. Kinds that nobody has defined do nothing. */
export function defineAction<Kind extends ActionKind>(kind: Kind, act: Do<Kind>): void {
  if (kinds.has(kind)) throw new Error(`The action "${kind}" is already defined.`);
  kinds.set(kind, act as Do<ActionKind>);
}

export const definedAction = (kind: ActionKind) => kinds.get(kind);
