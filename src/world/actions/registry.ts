import type { Entity, Vector } from '../../engine/core';
import type {
  ActionKind,
  ActionTrigger,
  ItemAction,
  ParamOf,
  TriggerMap,
  TriggerName,
} from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import type { RoomView } from '../../model/room';
import type { SpaceId } from '../../model/same-space';
import type { Client } from '../client/client';
import type { Gesture } from '../client/pointer';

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
  /** Plays all around, for spaces that are a film: their actions may wait for moments of it. */
  readonly film?: HTMLMediaElement;
}

/** How a list came to run. */
export interface Means {
  /** The press or click that did it. */
  gesture?: Gesture;
  /** What the user pointed at with the thing in their hand: `onHandClick` lists run on the thing in the hand. */
  aimedAt?: Triggerable;
  /** Somebody else has done it, now or before one came: then it is shown as it ended. */
  told?: 'now' | 'past';
}

export interface ActionRun extends Means {
  client: Client;
  target: Triggerable;
  action: ItemAction;
  trigger: TriggerName;
  /** Runs the list that follows on an outcome, where the action has one: `run.report('onSuccess')`. */
  report(outcome: ActionTrigger): void;
}

type Do<Kind extends ActionKind> = (param: ParamOf<Kind>, run: ActionRun) => void;

const kinds = new Map<ActionKind, Do<ActionKind>>();
const places = new Map<ActionKind, readonly RoomView[]>();

/**
 * Says what an action does when its list runs: at a click, a grab, on entering, at a moment of a film … `views` are the
 * kinds of rooms in which it makes sense; in others the user is told. Without them it works everywhere.
 */
export function defineAction<Kind extends ActionKind>(
  kind: Kind,
  act: Do<Kind>,
  views?: readonly RoomView[],
): void {
  if (kinds.has(kind)) throw new Error(`The action "${kind}" is already defined.`);
  kinds.set(kind, act as Do<ActionKind>);
  if (views) places.set(kind, views);
}

export const definedAction = (kind: ActionKind) => kinds.get(kind);

export const worksIn = (kind: ActionKind, view: RoomView): boolean =>
  places.get(kind)?.includes(view) ?? true;

/** What a thing does while the user is near it, or points at it. */
export interface NearAction {
  enter(): void;
  leave(): void;
}

export type NearTarget = Entity & Omit<Triggerable, 'rotation'>;
export type Report = (outcome: ActionTrigger) => void;
type SetUp<Kind extends ActionKind> = (
  param: ParamOf<Kind>,
  client: Client,
  target: NearTarget,
  /** Runs the list that follows on an outcome, where the action has one. */
  report: Report,
  trigger: TriggerName,
) => NearAction;

const near = new Map<ActionKind, SetUp<ActionKind>>();

/**
 * Says what an action does when it stands in a thing's list for those who are near (`onClose`), or in the one for those
 * who point at it (`onOver`): it begins with `enter` and ends with `leave`.
 */
export function defineNear<Kind extends ActionKind>(kind: Kind, setUp: SetUp<Kind>): void {
  if (near.has(kind)) throw new Error(`What "${kind}" does for those near is already defined.`);
  near.set(kind, setUp as unknown as SetUp<ActionKind>);
}

export const definedNear = (kind: ActionKind) => near.get(kind);
