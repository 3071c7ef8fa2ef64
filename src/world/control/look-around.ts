import { Vector3, type Camera } from 'three';
import { viewOf, type RoomRecord } from '../../model/room';
import type { Client } from '../client/client';
import { Gyroscope } from './gyroscope';
import { lensFor } from './lens';

/** Above the soles. */
export const EYES = 1.65;
/** Markers and things in 360-degree pictures are placed for eyes at this height. */
export const PICTURE_EYES = 1;
/** How quickly the view follows a drag or a key, a second. */
const EASE = 22;
const UP = new Vector3(0, 0, 1);

/** Rooms in which one has no figure: those of pictures or of the device's camera alone, and those that say so. */
export const isForLooking = ({ ar, background3d, backgroundPhoto, menuConfig }: RoomRecord): boolean =>
  ar === true || menuConfig?.noAvatar === true || (!background3d?.length && !!backgroundPhoto?.length);

/** The user's eyes where one has no figure: they stay where they are and look about. */
export class LookAround {
  private readonly gyroscope = new Gyroscope();
  private readonly ahead = new Vector3();
  private readonly up = new Vector3();
  private yaw = 0;
  private pitch = 0;

  constructor(private readonly client: Client) {
    client.pose.on('jumped', () => (this.yaw = client.view.cameraAngleX));
    client.on('leaving', () => {
      this.gyroscope.stop();
      // A walking user's view tilts less far, and would be caught there.
      client.view.cameraAngleY = 0;
      client.display.canvas.parentElement!.style.cursor = '';
    });
  }

  /** The scene goes with the pointer: across the whole picture it is half a turn. A device held up tilts by itself. */
  drag(x: number, y: number, byFinger: boolean): void {
    const { view, display } = this.client;
    const { clientWidth, clientHeight } = display.canvas;
    view.cameraAngleX += (x / clientWidth) * Math.PI;
    if (byFinger && this.gyroscope.reads) return;
    const pitch = view.cameraAngleY + (y / clientHeight) * Math.PI;
    view.cameraAngleY = Math.min(Math.PI / 2, Math.max(-Math.PI / 2, pitch));
  }

  touched(): void {
    if (!this.client.vp1.camera.driven) void this.gyroscope.start();
  }

  step(seconds: number): void {
    const { client, gyroscope, ahead, up } = this;
    const { view, pose, vp1, display } = client;
    // One looks through the device's own camera.
    if (vp1.camera.driven) return;
    const part = 1 - Math.exp(-EASE * seconds);
    this.yaw += (view.cameraAngleX - this.yaw) * part;
    this.pitch += (view.cameraAngleY - this.pitch) * part;
    // Others see which way one looks.
    pose.yaw = view.cameraAngleX;
    view.hidesSelf = true;
    display.canvas.parentElement!.style.cursor = view.cameraMove ? 'grabbing' : 'grab';
    if (gyroscope.reads) {
      ahead.copy(gyroscope.ahead);
      up.copy(gyroscope.up);
    } else {
      const { pitch } = this;
      ahead.set(0, -Math.cos(pitch), Math.sin(pitch));
      // Straight up and down there is no telling which way is up.
      up.set(0, Math.sin(pitch), Math.cos(pitch));
    }
    ahead.applyAxisAngle(UP, this.yaw);
    const { x, y, z } = pose.at;
    const { camera } = vp1;
    (camera.model() as Camera).up.copy(up.applyAxisAngle(UP, this.yaw));
    const eyes = z + (viewOf(client.room) === 'photo' ? PICTURE_EYES : EYES);
    camera.translateTo(x, y, eyes);
    camera.looking = { x: x + ahead.x, y: y + ahead.y, z: eyes + ahead.z };
    const lens = lensFor(display.canvas) * view.globalZoom;
    camera.scaleTo(lens, lens, 1);
  }
}
