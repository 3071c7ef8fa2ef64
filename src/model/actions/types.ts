/** When an item reacts. */
export type ItemTrigger = 'onClick' | 'onClose' | 'onGrab' | 'onHandClick' | 'onOver';
/** When a panorama space reacts. */
export type SpaceTrigger = 'onEnter' | 'onLeave';
/** When an action's own second-level lists run. */
export type ActionTrigger = 'onSuccess' | 'onFail' | 'onClose' | 'onDualWield' | 'onFailed';
export type TriggerName = ItemTrigger | SpaceTrigger | ActionTrigger;

/** Parameters that any kind may carry. */
export interface CommonParam {
  /** Seconds before the action runs. */
  delay?: number;
  /** Half the width and depth of the area in which a user counts as near. */
  dx?: number;
  dy?: number;
  /** Media time in milliseconds at which the action runs. */
  startParam?: number;
  hand?: string;
  triggerKind?: string;
  onSuccess?: { text?: string; color?: string };
  onFail?: { text?: string; color?: string };
  /** The room whose media lists the media references point into. */
  room?: string;
}

/** One entry of a trigger's list, in its stored form. Each kind's parameters stand in `params.ts`. */
export interface ItemAction<P = ActionParam> {
  /** Tells it from its like while several people edit. Older ones have none. */
  id?: string;
  kind: string;
  param: P;
  triggers?: TriggerMap;
}

/** Parameters of a kind not yet known: what the store holds. */
export type ActionParam = CommonParam & { [key: string]: unknown };

/** Ordered lists of actions by trigger name. An absent list and an empty one mean the same. */
export type TriggerMap = { [trigger in TriggerName]?: ItemAction[] };
