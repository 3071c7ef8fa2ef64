import { type Camera, Vector3 } from 'three';
import { vector } from '../../engine/core';
import type { Client } from '../client/client';
import { forward } from './yaw';

/** Above the soles: what the camera looks at. */
const FOCUS = 1.5;
/** How far behind it stands at zoom 1. */
const BOOM = 3.6;
const NEAREST = 0.35;
/** Closer than this the own figure would fill the view: it is not drawn. */
const TOO_CLOSE = 0.9;
/** Looks a little down on the figure. */
const TILT = 0.16;

/** Stands behind the own figure, comes closer where a wall is in the way, and never ends in one or in a head. */
export class FollowCamera {
  private boom = BOOM;
  private readonly focus = vector();
  private readonly back = vector();
  private readonly ahead = vector();
  private readonly place = new Vector3();
  private settled = false;

  constructor(private readonly client: Client) {
    (client.vp1.camera.model() as Camera).up.set(0, 0, 1);
    client.pose.on('jumped', () => (this.settled = false));
  }

  follow(seconds: number): void {
    const { client, focus, back } = this;
    const { pose, view } = client;
    const ease = this.settled ? 1 - Math.exp(-14 * seconds) : 1;
    this.settled = true;
    const height = pose.clip === 'sit' ? FOCUS - 0.35 : FOCUS;
    focus.x += (pose.at.x + view.pan.x - focus.x) * ease;
    focus.y += (pose.at.y + view.pan.y - focus.y) * ease;
    focus.z += (pose.at.z + height - focus.z) * ease;
    this.lookBack();
    const wanted = BOOM / Math.max(0.5, view.globalZoom);
    const free = client.ground.clear(focus, back, wanted + 0.25) - 0.25;
    const boom = Math.max(NEAREST, Math.min(wanted, free));
    // In at once, so that no wall is ever seen from inside; out again gently.
    this.boom = boom < this.boom ? boom : this.boom + (boom - this.boom) * (1 - Math.exp(-4 * seconds));
    view.hidesSelf = this.boom < TOO_CLOSE;
    this.place.set(focus.x + back.x * this.boom, focus.y + back.y * this.boom, focus.z + back.z * this.boom);
    this.place.z = Math.max(this.place.z, pose.at.z + 0.25);
    const { camera } = client.vp1;
    camera.translateTo(this.place.x, this.place.y, this.place.z);
    camera.looking = focus;
    // Wide screens would show the edges stretched.
    const lens = client.display.canvas.clientWidth > client.display.canvas.clientHeight ? 1.3 : 1;
    camera.scaleTo(lens, lens, 1);
  }

  /** From the focus to the camera. In the selfie view it looks the figure in the face. */
  private lookBack(): void {
    const { view, pose } = this.client;
    const yaw = view.instagram ? pose.yaw + Math.PI : view.cameraAngleX;
    const pitch = view.cameraAngleY - TILT;
    forward(yaw, this.ahead);
    this.back.x = -this.ahead.x * Math.cos(pitch);
    this.back.y = -this.ahead.y * Math.cos(pitch);
    this.back.z = -Math.sin(pitch);
  }
}
