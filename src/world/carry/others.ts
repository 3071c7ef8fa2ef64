import type { Object3D } from 'three';
import type { InHand } from '../../model/in-hand';
import { sameSpace, type SpaceId } from '../../model/same-space';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { hangWorn } from '../cloth/actions';
import type { ItemEntity } from '../items/item-entity';
import { showHeld } from './held-variant';
import { putOn } from './on-body';

/** How quickly a thing follows what is told of it, a second. */
const EASE = 12;
/** Milliseconds in which the record of what somebody has let go comes after. */
const PATIENCE = 1500;
/** The space of what is on a body that isn't seen: no user is ever in it. */
const OUT_OF_SIGHT = 'out of sight';

interface Seen {
  place: InHand;
  /** The one in which it is shown. */
  space?: SpaceId;
  end: End;
  /** Ends how it looks in somebody's hands, once there is something to see of it. */
  endLook?: End;
  /** It has been let go, and waits for the record that says where it was put. Calls that off. */
  stay?: End;
}

/** Shows the things that others carry where they have them. */
export class OthersHands {
  private readonly seen = new Map<string, Seen>();

  private readonly posed;

  constructor(private readonly client: Client) {
    this.posed = client.people.on('posed', () => {
      for (const [objectId, { place }] of this.seen) this.wear(objectId, place, true);
    });
  }

  take(objectId: string, held: InHand | undefined): void {
    const { client, seen } = this;
    if (!held) return this.letGo(objectId);
    if (held.uid === client.uid) return;
    const own = client.hands.moving.get(objectId);
    if (own) {
      this.passOn(objectId, () => own(true));
      client.notices.toast('othersHands');
    }
    const known = seen.get(objectId);
    if (known) {
      known.stay?.();
      // The first word comes before the thing is on the body: only then it looks as it is worn.
      if (Boolean(known.place.grip) !== Boolean(held.grip)) {
        known.endLook?.();
        known.endLook = undefined;
      }
      known.place = held;
      return;
    }
    const endHold = client.things.hold(objectId);
    const end = () => {
      seen.get(objectId)?.stay?.();
      seen.get(objectId)?.endLook?.();
      seen.delete(objectId);
      client.things.find(objectId)?.lift(false);
      endHold();
    };
    seen.set(objectId, { place: held, end });
  }

  /** Whether somebody else has it. */
  has(objectId: string): boolean {
    return this.seen.has(objectId);
  }

  /** The same for a user who reaches for it. Whoever edits the room takes it out of any hand. */
  keep(objectId: string): boolean {
    const known = this.seen.get(objectId);
    if (known && (known.stay || this.client.room.mayEdit)) this.passOn(objectId, known.end);
    return this.has(objectId);
  }

  /** It goes from hand to hand: between the two it stays where it is. */
  private passOn(objectId: string, end: End): void {
    const thing = this.client.things.find(objectId);
    const place = thing?.placeNow;
    end();
    if (thing && place) thing.placeAt(place);
  }

  step(seconds: number): void {
    const part = 1 - Math.exp(-EASE * seconds);
    for (const [objectId, one] of this.seen) {
      const { place } = one;
      const thing = this.client.things.find(objectId);
      if (!thing) continue;
      const isElsewhere = this.bring(thing, one);
      if (thing.model()) one.endLook ??= this.look(thing, place);
      if (this.wear(objectId, place)) continue;
      const { x, y, z, rx, ry, rz } = thing.placeNow;
      const towards = (from: number, to: number) => (isElsewhere ? to : from + (to - from) * part);
      thing.placeAt({
        x: towards(x, place.x),
        y: towards(y, place.y),
        z: towards(z, place.z),
        rx: towards(rx, place.rx),
        ry: towards(ry, place.ry),
        rz: rz + Math.atan2(Math.sin(place.rz - rz), Math.cos(place.rz - rz)) * part,
        size: place.size,
      });
    }
  }

  /** Shows it in the space of whoever has it. True when that is another one than before. */
  private bring(thing: ItemEntity, one: Seen): boolean {
    // It may have come into the room, or been made anew, since it was taken.
    if (!thing.isLifted) {
      one.space = thing.space;
      thing.lift(true, () => one.space!);
    }
    const space = this.isOutOfSight(one.place) ? OUT_OF_SIGHT : one.place.space;
    const isElsewhere = !sameSpace(space, one.space!);
    one.space = space;
    if (isElsewhere) this.client.things.emit('carried', thing);
    return isElsewhere;
  }

  /** Whoever comes in hears of things before the bodies that have them on have a place: nothing hangs in the air until then. */
  private isOutOfSight({ uid, grip }: InHand): boolean {
    const bearer = grip && this.client.people.find(uid);
    return bearer !== undefined && !bearer.seenAt;
  }

  /** As whoever has it sees it themselves. */
  private look(thing: ItemEntity, { grip }: InHand): End {
    const endHeldLook = showHeld(thing.model() as Object3D);
    const endCloth = grip && hangWorn(this.client, thing);
    return () => {
      endCloth?.();
      endHeldLook();
    };
  }

  /** What somebody wears goes with the body that one sees of them. False when there is none. */
  private wear(objectId: string, { uid, grip }: InHand, isDrawing = false): boolean {
    const { people, things } = this.client;
    const thing = things.find(objectId);
    const { figure, seenAt } = (grip && people.find(uid)) ?? {};
    if (!thing || !grip || !figure || !seenAt) return false;
    const { stance, acting } = figure;
    const body = { at: stance, yaw: stance.yaw, sits: acting.oldAction === 'sit', figure };
    putOn(thing, body, grip, isDrawing);
    return true;
  }

  clear(): void {
    this.client.people.off(this.posed);
    for (const { end } of [...this.seen.values()]) end();
  }

  /** The record that says where it was put takes a moment: until then it stays where it was last seen. */
  private letGo(objectId: string): void {
    const known = this.seen.get(objectId);
    if (!known || known.stay) return;
    const { things } = this.client;
    const timer = window.setTimeout(known.end, PATIENCE);
    const changed = things.on('changed', (record) => {
      if (record.objectId === objectId) known.end();
    });
    known.stay = () => {
      things.off(changed);
      window.clearTimeout(timer);
      known.stay = undefined;
    };
  }
}
