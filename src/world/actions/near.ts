import { actionKind, readParam, type ActionKind, type ItemAction, type ParamOf } from '../../model/actions';
import type { Entity } from '../../engine/core';
import type { Client } from '../client/client';
import type { Triggerable } from './registry';
import { spokenIn } from './spoken';

/** What a thing does while the user is near it. */
export interface NearAction {
  enter(): void;
  leave(): void;
}

export type NearTarget = Entity & Omit<Triggerable, 'rotation'>;
type SetUp<Kind extends ActionKind> = (
  param: ParamOf<Kind>,
  client: Client,
  target: NearTarget,
) => NearAction;

/** Metres around a thing whose own distance nobody has set. */
const USUAL = 2;
const kinds = new Map<ActionKind, SetUp<ActionKind>>();

/** Says what an action does when it stands in a thing's list for those who are near. */
export function defineNear<Kind extends ActionKind>(kind: Kind, setUp: SetUp<Kind>): void {
  if (kinds.has(kind)) throw new Error(`What "${kind}" does for those near is already defined.`);
  kinds.set(kind, setUp as unknown as SetUp<ActionKind>);
}

interface Watched {
  action: NearAction;
  dx: number;
  dy: number;
  isNear: boolean;
}

/** Watches whether the user is near one thing. */
export class Closeness {
  private readonly watched: Watched[];

  constructor(
    private readonly client: Client,
    private readonly target: NearTarget,
  ) {
    this.watched = (target.triggers.onClose ?? []).flatMap((entry) => this.watch(entry));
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

  private tell(one: Watched, isNear: boolean): void {
    if (isNear === one.isNear) return;
    one.isNear = isNear;
    if (isNear) one.action.enter();
    else one.action.leave();
  }

  private watch({ kind, param }: ItemAction): Watched[] {
    const known = actionKind(kind);
    const setUp = known && kinds.get(known);
    if (!setUp) return [];
    const action = setUp(
      readParam(known, spokenIn(this.client.page.lg, param)) as never,
      this.client,
      this.target,
    );
    return [{ action, dx: param?.dx || USUAL, dy: param?.dy || USUAL, isNear: false }];
  }
}
