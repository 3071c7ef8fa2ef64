import type { Object3D } from 'three';
import type { BodyGrip, Grasp, HeldPlace } from '../../model/in-hand';
import type { Decoration } from '../../model/room';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';
import { isForLooking } from '../control/look-around';
import { yawTo } from '../control/yaw';
import { graspOf, heldAt } from './grasp';
import { showHeld } from './held-variant';
import { ownBody, putOn } from './on-body';

/** Milliseconds between two words to the others about where a thing is. */
const EVERY = 150;

/**
 * A thing that the own user moves. Everybody else sees it move, and nobody else can take it. It ends with `keep`, which
 * stores where the thing is then, or with `giveBack`, which leaves it where it was.
 */
export class Carried {
  private readonly endHold: End;
  private unfollow: End | undefined;
  private readonly endHeldLook: End;
  private toldAt = -Infinity;
  private told = '';
  private timer = 0;
  private over = false;
  private grip: BodyGrip | undefined;
  /** How it hangs before the eyes of somebody without a body. */
  private sight: Grasp | undefined;

  constructor(
    private readonly client: Client,
    readonly thing: ItemEntity,
    /** Somebody else had it first, or the room is left. */
    private readonly lost: () => void,
  ) {
    client.hands.moving.get(thing.objectId)?.();
    this.endHold = client.things.hold(thing.objectId);
    thing.lift(true, () => client.visit.mySpace);
    this.endHeldLook = showHeld(thing.model() as Object3D | null);
    client.hands.moving.set(thing.objectId, (isTaken) => this.lose(isTaken));
    this.tell();
  }

  get isOver(): boolean {
    return this.over || this.thing.destroyed;
  }

  moveTo(place: Partial<HeldPlace>): void {
    if (this.isOver) return;
    const { thing } = this;
    this.grip = undefined;
    thing.placeAt({ ...thing.placeNow, ...place });
    this.tell();
  }

  /** It goes with the user's body, step by step. Others are told once, and see it on the body that they see. */
  wear(grip: BodyGrip): void {
    if (this.isOver) return;
    const { client, thing } = this;
    if (isForLooking(client.room)) return this.goWithEyes();
    putOn(thing, ownBody(client), grip);
    this.unfollow ??= this.follow();
    // On tiles nobody has hands.
    this.grip = client.flat ? undefined : grip;
    this.tell();
  }

  /** Where one only looks about, it stays as far off as it was, and goes where one looks. */
  private goWithEyes(): void {
    const { pose, vp1 } = this.client;
    const { looking, translation, driven } = vp1.camera;
    const yaw = looking && !driven ? yawTo(translation, looking) : pose.yaw;
    this.sight ??= graspOf(pose.at, yaw, this.thing.placeNow);
    this.moveTo(heldAt(pose.at, yaw, this.sight));
  }

  private follow(): End {
    const { client, thing } = this;
    const posed = client.people.on('posed', () => {
      if (this.grip && !this.isOver) putOn(thing, ownBody(client), this.grip, true);
    });
    return () => client.people.off(posed);
  }

  /** It stays where it is now, for everybody. */
  keep(): void {
    if (this.isOver) return;
    const { client, thing } = this;
    const { x, y, z, rx, ry, rz } = thing.placeNow;
    const record = {
      ...thing.dbObject,
      position: { x, y, z },
      rotation: { x: rx, y: ry, z: rz },
      space: client.visit.mySpace,
    };
    client.postMessage('updateRoomObject', { param: record });
    this.end();
    client.things.putObject(record as Decoration);
  }

  giveBack(): void {
    if (!this.over) this.end();
  }

  private lose(isTaken = false): void {
    this.end(isTaken);
    this.lost();
  }

  private end(isTaken = false): void {
    const { client, thing } = this;
    this.over = true;
    window.clearTimeout(this.timer);
    this.unfollow?.();
    client.hands.moving.delete(thing.objectId);
    client.postMessage('holdThing', { objectId: thing.objectId, ...(isTaken && { isTaken }) });
    this.endHeldLook();
    if (!thing.destroyed) thing.lift(false);
    this.endHold();
  }

  /** Tells the first and the last of many places, and some between. */
  private tell(): void {
    const wait = this.toldAt + EVERY - performance.now();
    window.clearTimeout(this.timer);
    if (wait > 0) {
      this.timer = window.setTimeout(() => this.tell(), wait);
      return;
    }
    const { client, thing, grip } = this;
    const { mySpace: space } = client.visit;
    const place = { ...thing.placeNow, space, ...(grip && { grip }) };
    const words = JSON.stringify(grip ? [grip, space] : place);
    if (words === this.told || thing.destroyed) return;
    this.toldAt = performance.now();
    this.told = words;
    client.postMessage('holdThing', { objectId: thing.objectId, place });
  }
}
