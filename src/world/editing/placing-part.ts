import { Vector3, type Camera } from 'three';
import type { Vector } from '../../engine/core';
import type { ItemDocument } from '../../model/item';
import { viewOf } from '../../model/room';
import { alongRay, pointedAt, restingHeight } from '../carry/surface';
import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';
import { EYES, PICTURE_EYES } from '../control/look-around';
import { BaseItem } from '../items/base-item';
import { RoomModels } from '../items/room-models';
import { placeByPointer, type Preview } from './placing';

const EIGHTH = Math.PI / 4;
/** Metres from the user to what is placed in a 360-degree picture. */
const IN_PICTURE = 5;
const ahead = new Vector3();

/** Puts things into 3D rooms and 360-degree pictures. */
export const placingPart: WorldPart = {
  name: 'placing',
  views: ['deep', 'photo'],
  enter(client, room) {
    const models = new RoomModels(room);
    const isPicture = viewOf(room) === 'photo';
    const end = placeByPointer(client, (thing) => new PreviewInSpace(client, models, thing, isPicture));
    return () => {
      end();
      models.release();
    };
  },
};

class PreviewInSpace implements Preview {
  private readonly thing: BaseItem;
  /** Pictures hang upright, also on walls. */
  private readonly hangs: boolean;
  private yaw: number;

  constructor(
    private readonly client: Client,
    models: RoomModels,
    record: ItemDocument,
    private readonly isPicture: boolean,
  ) {
    this.hangs = !record.model && !record.fbx;
    this.thing = new BaseItem(client, models, { ...record, triggers: {} }).mount(client.mainScene);
    this.thing.lift(true);
    this.yaw = towardsViewer(client);
  }

  follow() {
    const point = this.point();
    if (!point) return undefined;
    const { thing, yaw } = this;
    const rotation = this.isRaised() ? { x: Math.PI / 2, y: yaw, z: 0 } : { x: 0, y: 0, z: -yaw };
    thing.placeAt({ ...point, rx: rotation.x, ry: rotation.y, rz: rotation.z });
    return { position: point, rotation, space: this.client.visit.mySpace };
  }

  show(isSeen: boolean): void {
    if (isSeen) this.thing.show();
    else this.thing.hide();
  }

  turn(): void {
    this.yaw += EIGHTH;
  }

  remove(): void {
    this.thing.destroy();
  }

  /** A model that lies on its back is put on its feet. Older ones of its kind lie as their owners have turned them. */
  private isRaised(): boolean {
    return this.hangs || this.thing.model()?.userData['lies'] === true;
  }

  private point(): Vector | undefined {
    const { client, thing, hangs, isPicture } = this;
    if (isPicture) return pointInPicture(client);
    const point = pointedAt(client, thing);
    if (!point) return undefined;
    const floor = restingHeight(client, point, thing);
    const half = (thing.dbObject.dimension?.y || 0.5) / 2;
    return { ...point, z: hangs ? Math.max(point.z, floor + half) : floor };
  }
}

/** On the ground that the picture shows, or before the user's eyes where they look up. */
function pointInPicture(client: Client): Vector | undefined {
  const [eye, next] = [alongRay(client, 0), alongRay(client, 1)];
  if (!eye || !next) return undefined;
  const far = (PICTURE_EYES - EYES - eye.z) / (next.z - eye.z);
  return alongRay(client, far > 0 && far < 3 * IN_PICTURE ? far : IN_PICTURE);
}

/** Things look at whoever places them, in eighths, so that rows of them stand straight. */
function towardsViewer({ vp1 }: Client): number {
  const { x, y } = (vp1.camera.model() as Camera).getWorldDirection(ahead);
  return Math.round((Math.atan2(x, -y) + Math.PI) / EIGHTH) * EIGHTH;
}
