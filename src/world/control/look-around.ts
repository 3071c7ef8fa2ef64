import { Vector3, type Camera } from 'three';
import type { RoomRecord } from '../../model/room';
import type { Client } from '../client/client';
import { Gyroscope } from './gyroscope';
import { lensFor } from './lens';

const EYES = 1.65;
const UP = new Vector3(0, 0, 1);

/** Rooms in which one has no figure: those of pictures alone, and those that say so. */
export const isForLooking = ({ background3d, backgroundPhoto, menuConfig }: RoomRecord): boolean =>
  menuConfig?.noAvatar === true || (!background3d?.length && !!backgroundPhoto?.length);

/** The user's eyes where one has no figure: they stay where they are and look about. */
export class LookAround {
  private readonly gyroscope = new Gyroscope();
  private readonly ahead = new Vector3();
  private readonly up = new Vector3();

  constructor(private readonly client: Client) {
    client.on('leaving', () => {
      this.gyroscope.stop();
      // A walking user's view tilts less far, and would be caught there.
      client.view.cameraAngleY = 0;
      client.display.canvas.parentElement!.style.cursor = '';
    });
  }

  /** The scene goes with the pointer: across the whole picture it is half a turn. Fingers leave the tilt alone. */
  drag(x: number, y: number, byFinger: boolean): void {
    const { view, display } = this.client;
    const { clientWidth, clientHeight } = display.canvas;
    view.cameraAngleX += (x / clientWidth) * Math.PI;
    if (byFinger) return;
    const pitch = view.cameraAngleY + (y / clientHeight) * Math.PI;
    view.cameraAngleY = Math.min(Math.PI / 2, Math.max(-Math.PI / 2, pitch));
  }

  touched(): void {
    void this.gyroscope.start();
  }

  step(): void {
    const { client, gyroscope, ahead, up } = this;
    const { view, pose, vp1, display } = client;
    view.hidesSelf = true;
    display.canvas.parentElement!.style.cursor = view.cameraMove ? 'grabbing' : 'grab';
    if (gyroscope.reads) {
      ahead.copy(gyroscope.ahead);
      up.copy(gyroscope.up);
    } else {
      const { cameraAngleY: pitch } = view;
      ahead.set(0, -Math.cos(pitch), Math.sin(pitch));
      // Straight up and down there is no telling which way is up.
      up.set(0, Math.sin(pitch), Math.cos(pitch));
    }
    ahead.applyAxisAngle(UP, view.cameraAngleX);
    const { x, y, z } = pose.at;
    const { camera } = vp1;
    (camera.model() as Camera).up.copy(up.applyAxisAngle(UP, view.cameraAngleX));
    camera.translateTo(x, y, z + EYES);
    camera.looking = { x: x + ahead.x, y: y + ahead.y, z: z + EYES + ahead.z };
    const lens = lensFor(display.canvas) * view.globalZoom;
    camera.scaleTo(lens, lens, 1);
  }
}
