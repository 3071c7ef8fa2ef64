/*
 * Keeps one thing of a 3D room in step with its record: pose, seat, obstacle, spin and model.
 * Everything but the model is applied at once in updateItemFromDb; the model arrives later through
 * setupModel, which then calls stand again, because only a loaded object can block the way. Seat
 * and obstacle are each registered with the ground and hold a function that withdraws them, called
 * before every new registration and on destroy.
 */
import { Box3, Sphere, type Object3D } from 'three';
import type { Entity } from '../../engine/core';
import { followEntity } from '../../engine/render/follow';
import type { ItemDocument } from '../../model/item';
import type { SpaceId } from '../../model/same-space';
import { pointOf } from '../../model/spacial';
import { spinOf } from '../../model/spin';
import { seatOf } from '../actions';
import type { Client } from '../client/client';
import type { Seat } from '../client/ground';
import type { End } from '../client/part';
import { disposeModel } from '../rooms/model-loader';
import { createObject } from './creators';
import { ItemEntity } from './item-entity';
import type { RoomModels } from './room-models';
import { turnOn } from './spin';

/** Things of a smaller radius, in metres, don't move the camera. */
const SMALL = 0.4;

/** One thing in a 3D room, made from its record. */
export class BaseItem extends ItemEntity {
  static override readonly classId: string = 'BaseItem';
  private shown = '';
  /** Models are the room's; planes and texts are made for this thing alone. */
  private made: { object: Object3D; isOwn: boolean } | undefined;
  private seat: Seat | undefined;
  private leaveSeat: End | undefined;
  private leaveGround: End | undefined;
  private spins: ReturnType<typeof spinOf> = [];
  /** The room that its model takes up, where it stands. */
  readonly around = new Box3();

  constructor(
    private readonly client: Client,
    private readonly models: RoomModels,
    record: ItemDocument,
  ) {
    super();
    // Has to follow super(): the fields, spin among them, get their values only then, and the
    // update uses them.
    this.updateItemFromDb(record);
  }

  override updateItemFromDb(record: ItemDocument): void {
    super.updateItemFromDb(record);
    const { x, y, z } = pointOf(record.position);
    const turn = pointOf(record.rotation);
    const scale = pointOf(record.scale);
    this.translateTo(x, y, z);
    this.rotateTo(turn.x, turn.y, turn.z);
    // A scale whose x is 0 counts as none given, whatever y and z say.
    if (scale.x) this.scaleTo(scale.x, scale.y, scale.z);
    else this.scaleTo(1, 1, 1);
    this.registerSeat();
    this.stand();
    // Taken off first, so a record that has lost its spins stops turning.
    this.removeBehaviour(this.spin);
    this.spins = spinOf(record);
    if (this.spins.length) this.addBehaviour(this.spin);
    void this.setupModel(record);
  }

  override rest(): void {
    const turn = pointOf(this.dbObject.rotation);
    if (this.spins.length) this.rotateTo(turn.x, turn.y, turn.z);
  }

  override posed(): void {
    // Refreshes the very object that was handed to addSeat, without registering anew.
    if (this.seat) Object.assign(this.seat, seatOf(this));
  }

  override lift(lifted: boolean, bearerIn?: () => SpaceId): void {
    // Comes first, since both calls below read isLifted: a carried thing offers no seat and blocks
    // nothing.
    super.lift(lifted, bearerIn);
    this.registerSeat();
    this.stand();
  }

  override destroy(): void {
    super.destroy();
    this.leaveSeat?.();
    this.leaveGround?.();
    this.clear();
  }

  /**
   * An arrow kept in a field, so that adding and removing name the same function.
   */
  private readonly spin = (_: Entity, delta: number) => {
    if (!this.isLifted && this.client.editing.held !== this.objectId) turnOn(this, this.spins, delta);
  };

  private registerSeat(): void {
    this.leaveSeat?.();
    this.seat = this.isLifted ? undefined : seatOf(this);
    this.leaveSeat = this.seat && this.client.ground.addSeat(this.seat);
  }

  /** Fetches the model or picture, when it is another one than before. */
  private async setupModel(record: ItemDocument): Promise<void> {
    const { model, fbx, text, thumbnail, dimension, opacity, colours, static: fixed } = record;
    const shown = JSON.stringify([model, fbx, text, thumbnail, dimension, opacity, colours, fixed]);
    if (shown === this.shown) return;
    // Set before the wait, as a ticket. If record B arrives while A's model loads, A finds B's
    // string here and is dropped.
    this.shown = shown;
    const made = await this.make(record);
    if (this.shown !== shown || this.destroyed) return;
    this.clear();
    this.made = made;
    this.model(made?.object ?? null);
    this.stand();
  }

  /** A model may have been deleted since: then the thing's picture stands there, or its name. */
  private async make(record: ItemDocument): Promise<{ object: Object3D; isOwn: boolean } | undefined> {
    // Each retry removes its own cause, so the chain ends: a failed model is retried without model
    // and fbx, then with the name as text. When that fails too, text is set and the result is
    // undefined.
    const isOwn = !record.model && !record.fbx;
    try {
      const object = await createObject(record, this.models);
      return object && { object, isOwn };
    } catch (error) {
      console.warn(`"${this.name}" (${this.objectId}) has nothing to show.`, error);
      if (!isOwn) return this.make({ ...record, model: '', fbx: '' });
      return record.text || !this.name ? undefined : this.make({ ...record, text: this.name });
    }
  }

  /** Gets in the way where it stands now. Pictures hang flat, or turn to whoever looks. */
  private stand(): void {
    this.leaveGround?.();
    const object = this.made && !this.made.isOwn ? this.made.object : undefined;
    if (!object || this.isLifted) return;
    // Must precede the measuring, because setFromObject takes the box in world space.
    followEntity(this, false);
    this.around.setFromObject(object);
    // The radius is half the box's diagonal: a cube of 0.6 has 0.52 and stops the camera, one of
    // 0.4 has 0.35 and doesn't.
    const sphere = this.around.getBoundingSphere(new Sphere());
    this.leaveGround = this.client.ground.block({
      object,
      stopsFeet: this.dbObject.collision === true,
      stopsLooks: sphere.radius > SMALL,
    });
  }

  private clear(): void {
    const { made } = this;
    this.made = undefined;
    // Disposing of a shared model would take it from other things that show it.
    if (made?.isOwn) disposeModel(made.object);
  }
}
