import { Emitter } from '../../engine/core';
import type { TriggerMap } from '../../model/actions';
import type { OthersHands } from '../carry/others';
import type { ItemEntity } from '../items/item-entity';
import type { End } from './part';

/** Things that a quest wants the user to take one after the other. */
export interface TakingOrder {
  items: readonly { objectId: string; completed?: boolean }[];
  /** `onFailed` runs when another one is taken first. */
  triggers: TriggerMap;
}

/** What the own user carries and wears. */
export class Hands extends Emitter<{ changed: [] }> {
  /** What the user moves at the moment, by whatever means, and how to make them let go: somebody else has taken it. */
  readonly moving = new Map<string, (isTaken?: boolean) => void>();
  order: TakingOrder | undefined;
  /** What others of the room carry. */
  others: OthersHands | undefined;
  /** Ends the user's way along a ladder or rope that they hold on to. */
  rail: End | undefined;
  private inHand: ItemEntity | undefined;
  private putDown: End | undefined;
  private readonly onBody = new Map<ItemEntity, End>();

  /** Carried about, until it is put down. */
  get held(): ItemEntity | undefined {
    return this.inHand;
  }

  /** On the body or in the hand, until it is taken off. */
  get worn(): Iterable<ItemEntity> {
    return this.onBody.keys();
  }

  /** Object ids of what is worn. */
  get equipment(): string[] {
    return [...this.worn].map(({ objectId }) => objectId);
  }

  /** A tool is used where one points: the hand grabs nothing meanwhile. */
  get tool(): ItemEntity | undefined {
    return [...this.worn].find(({ triggers }) => triggers.onHandClick?.length);
  }

  /** Without a thing the hand is empty. `putDown` puts it where the user stands. */
  hold(thing: ItemEntity | undefined, putDown?: End): void {
    this.inHand = thing;
    this.putDown = putDown;
    this.emit('changed');
  }

  drop(): void {
    this.putDown?.();
  }

  /** The user leaves: what they carried stays in the room. */
  letGo(): void {
    this.rail?.();
    this.drop();
    for (const thing of [...this.worn]) this.takeOff(thing);
    for (const end of [...this.moving.values()]) end();
    this.order = undefined;
  }

  wear(thing: ItemEntity, takeOff: End): void {
    this.onBody.set(thing, takeOff);
    this.emit('changed');
  }

  /** Whoever wears it takes it off. Returns whether it was worn. */
  takeOff(thing: ItemEntity): boolean {
    const end = this.onBody.get(thing);
    if (!end) return false;
    this.onBody.delete(thing);
    end();
    this.emit('changed');
    return true;
  }
}
