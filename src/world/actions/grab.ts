import {
  actionKind,
  readParam,
  type ActionKind,
  type ActionParam,
  type ItemAction,
  type ParamOf,
} from '../../model/actions';
import type { Client } from '../client/client';
import type { Gesture, Hold } from '../client/pointer';
import type { ItemEntity } from '../items/item-entity';
import type { ActionRun } from './registry';
import { spokenIn } from './spoken';
import { complain } from './complain';
import { fromElsewhere } from './from-elsewhere';
import { storedList } from './stored-list';
import { doAction, runList, runOf } from './trigger';

export interface GrabRun extends ActionRun {
  target: ItemEntity;
  gesture: Gesture;
}

/** A thing that is grabbed, until it is released. */
export interface Grip extends Hold {
  /** The user has only tapped it: whatever it is for happens by itself. `release` follows. */
  tap?(): void;
  /** Each frame while it is held, whether or not the pointer moves. */
  step?(seconds: number): void;
}

type Take<Kind extends ActionKind> = (param: ParamOf<Kind>, run: GrabRun) => Grip | undefined;

const kinds = new Map<ActionKind, Take<ActionKind>>();

/**
 * Says what an action does from when its thing is grabbed until it is let go. Kinds that are only defined for lists that
 * run at once (`defineAction`) do that when the thing is grabbed.
 */
export function defineGrab<Kind extends ActionKind>(kind: Kind, take: Take<Kind>): void {
  if (kinds.has(kind)) throw new Error(`How "${kind}" is grabbed is already defined.`);
  kinds.set(kind, take as Take<ActionKind>);
}

/** Loose things can be moved by anybody, whatever else they do. */
const LOOSE: ItemAction = { kind: 'movable', param: {} };

/** Grabs a thing: runs its `onGrab` list. Nothing is held when the list has nothing to hold by. */
export function doGrab(client: Client, thing: ItemEntity, gesture: Gesture): Grip | undefined {
  const list = storedList(thing.triggers, 'onGrab');
  if (!list.length && !thing.dbObject.static) list.push(LOOSE);
  if (!list.length || thing.forceInvisible || client.hands.tool || !isNext(client, thing)) return undefined;
  const grips = list.flatMap((action) => grip(client, thing, action, gesture) ?? []);
  if (!grips.length) return undefined;
  const stepped = client.engine.on('stepped', (delta) => {
    for (const one of grips) one.step?.(delta / 1000);
  });
  return {
    move: (...moved) => grips.forEach((one) => one.move?.(...moved)),
    tap: () => grips.forEach((one) => one.tap?.()),
    release(last) {
      client.engine.off(stepped);
      for (const one of grips) one.release?.(last);
    },
  };
}

function grip(client: Client, thing: ItemEntity, action: ItemAction, gesture: Gesture): Grip | undefined {
  const run = { ...runOf(client, thing, 'onGrab', action, { gesture }), target: thing, gesture };
  const kind = actionKind(action.kind);
  const take = kind && kinds.get(kind);
  if (!take) {
    doAction(run);
    return undefined;
  }
  const hold = (param: ActionParam) => {
    try {
      return take(readParam(kind, spokenIn(client.page.lg, param)) as never, run);
    } catch (error) {
      complain(`"${thing.name}" could not be grabbed for the action "${kind}".`, error);
      return undefined;
    }
  };
  const coming = fromElsewhere(client, action);
  if (!coming) return hold(action.param);
  // A knock is over before it is known what it sounds like.
  const { room } = client;
  const held = coming.then((param) => (client.room === room ? hold(param) : undefined));
  return { release: (last) => void held.then((grip) => grip?.release?.(last)) };
}

/** A quest may want things to be taken in an order. Whoever takes another one first hears of it. */
function isNext(client: Client, { objectId }: ItemEntity): boolean {
  const { order } = client.hands;
  const next = order?.items.find(({ completed }) => !completed);
  if (!order || !next || next.objectId === objectId) return true;
  runList(client, { triggers: order.triggers }, 'onFailed');
  return false;
}
