import {
  actionKind,
  reachOf,
  readParam,
  type ActionKind,
  type ActionParam,
  type ItemAction,
  type TriggerName,
} from '../../model/actions';
import type { Client } from '../client/client';
import { definedNear, type NearAction, type NearTarget, type Report } from './registry';
import { spokenIn } from './spoken';
import { complain } from './complain';
import { fromElsewhere } from './from-elsewhere';
import { storedList } from './stored-list';
import { runList } from './trigger';

/** One action of a list that lasts, with the part of the record that says how near is near. */
export interface Lasting {
  action: NearAction;
  dx: number;
  dy: number;
}

/** What a list does while it lasts. One action's fault spares the others. */
export function lastingActions(
  client: Client,
  target: NearTarget,
  trigger: TriggerName,
  /** Others of the list run at once, and elsewhere. */
  isMixed = false,
): Lasting[] {
  return storedList(target.triggers, trigger).flatMap((entry) => {
    const kind = actionKind(entry.kind);
    const setUp = kind && definedNear(kind);
    if (!setUp) {
      if (!isMixed) complain(`Nothing happens at "${trigger}" for the action "${entry.kind}".`);
      return [];
    }
    const action = guarded(entry, () => prepare(client, target, kind, entry, trigger));
    return action ? [{ action, ...reachOf(entry) }] : [];
  });
}

function prepare(
  client: Client,
  target: NearTarget,
  kind: ActionKind,
  entry: ItemAction,
  trigger: TriggerName,
): NearAction {
  const report: Report = (outcome) => runList(client, target, outcome, {}, entry.triggers ?? {});
  const setUp = (stored: ActionParam) => {
    const param = readParam(kind, spokenIn(client.page.lg, stored));
    return bound(definedNear(kind)!(param as never, client, target, report, trigger));
  };
  const coming = fromElsewhere(client, entry);
  const { enter, leave } = coming ? later(coming.then(setUp)) : setUp(entry.param);
  return { enter: () => void guarded(entry, enter), leave: () => void guarded(entry, leave) };
}

/** Somebody may be near before it is known what there is to show. */
function later(coming: Promise<NearAction>): NearAction {
  let action: NearAction | undefined;
  let isNear = false;
  coming.then(
    (ready) => {
      action = ready;
      if (isNear) ready.enter();
    },
    (error: unknown) => complain('What others have could not be shown.', error),
  );
  return {
    enter() {
      isNear = true;
      action?.enter();
    },
    leave() {
      isNear = false;
      action?.leave();
    },
  };
}

const bound = (action: NearAction): NearAction => ({
  enter: () => action.enter(),
  leave: () => action.leave(),
});

function guarded<T>({ kind }: ItemAction, act: () => T): T | undefined {
  try {
    return act();
  } catch (error) {
    complain(`The action "${kind}" failed.`, error);
    return undefined;
  }
}

/** Watches whether the user is near one thing. */
export class Closeness {
  private readonly watched: (Lasting & { isNear: boolean })[];

  constructor(
    private readonly client: Client,
    private readonly target: NearTarget,
  ) {
    this.watched = lastingActions(client, target, 'onClose').map((one) => ({ ...one, isNear: false }));
  }

  check(): void {
    const { at } = this.client.pose;
    const { target } = this;
    // On tiles places count in tiles, and transforms don't.
    const place = target.place ?? target.translation;
    const x = Math.abs(at.x - place.x);
    const y = Math.abs(at.y - place.y);
    for (const one of this.watched) this.tell(one, !target.hidden && x <= one.dx && y <= one.dy);
  }

  end(): void {
    for (const one of this.watched) this.tell(one, false);
  }

  private tell(one: { action: NearAction; isNear: boolean }, isNear: boolean): void {
    if (isNear === one.isNear) return;
    one.isNear = isNear;
    if (isNear) one.action.enter();
    else one.action.leave();
  }
}
