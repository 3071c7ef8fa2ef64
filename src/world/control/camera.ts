import { type Camera, Vector3 } from 'three';
import { vector, type Vector } from '../../engine/core';
import type { Client } from '../client/client';
import { lensFor } from './lens';
import { aimShot } from './shot';
import { forward } from './yaw';

/** So much lower is the head of somebody who sits. */
const SITTING = 0.35;
/** How far behind it stands at zoom 1. */
const BOOM = 3.6;
const NEAREST = 0.35;
/** Closer than this the own figure would fill the view: it is not drawn. */
const TOO_CLOSE = 0.9;
/** Looks a little down on the figure. */
const TILT = 0.16;
/** Room around the camera. The corners of the picture would cut into a wall that is nearer. */
const AROUND = 0.25;
/** A second. In before a wall is reached, yet without a jolt when a lamp post passes; out again gently. */
const IN = 25;
const OUT = 4;
/** With its back to a wall it looks over the figure's head. */
const OVER = 0.4;
/** Metres that it rises to look over what hides the figure from the hips down: a fountain, a hedge. */
const RISES = [0, 0.6, 1.2, 1.8];
const HIPS = 0.8;
/** Parts of the way back at which it tries again, where something hides the figure at every height: a beam, a hedge. */
const CLOSER = [1, 0.7, 0.5];
/** Seconds between two looks at that. */
const LOOKS_EVERY = 0.12;
/** Metres. Who moves less than that sees the same. */
const STILL = 0.005;

/** Stands behind the own figure, comes closer where a wall is in the way, and never ends in one or in a head. */
export class FollowCamera {
  private boom = BOOM;
  private over = 0;
  private rise = 0;
  private part = 1;
  /** From where the figure is seen whole: so much higher, at such a part of the way back. */
  private wanted = { rise: 0, part: 1 };
  private untilLook = 0;
  private readonly focus = vector();
  private readonly back = vector();
  private readonly ahead = vector();
  private readonly edge = vector();
  /** The last look back: from where, how far to which side, and what was free. */
  private readonly looked = { from: new Vector3(), to: new Vector3(Infinity), free: 0 };
  private readonly to = new Vector3();
  private readonly place = new Vector3();
  private settled = false;

  constructor(private readonly client: Client) {
    client.pose.on('jumped', () => (this.settled = false));
  }

  follow(seconds: number): void {
    const { client, focus } = this;
    const { view, vp1, display } = client;
    aimShot(client);
    if (view.shot) {
      this.settled = false;
      return;
    }
    this.followFigure(seconds);
    this.lookBack();
    const wanted = BOOM / Math.max(0.5, view.globalZoom);
    this.untilLook -= seconds;
    const boom = Math.max(NEAREST, Math.min(wanted, this.freeNow(wanted)));
    const over = OVER * Math.max(0, 1 - boom / Math.min(wanted, BOOM));
    const part = (rate: number) => (this.settled ? 1 - Math.exp(-rate * seconds) : 1);
    this.boom += (boom - this.boom) * part(boom < this.boom ? IN : OUT);
    this.over += (over - this.over) * part(OUT);
    view.hidesSelf = this.boom < TOO_CLOSE;
    if (this.untilLook <= 0 || !this.settled) {
      this.untilLook = LOOKS_EVERY;
      this.wanted = this.seeWhole();
    }
    this.rise += (this.wanted.rise - this.rise) * part(OUT);
    this.part += (this.wanted.part - this.part) * part(OUT);
    const place = this.placeAt(this.part);
    place.z += this.rise;
    this.settled = true;
    const { camera } = vp1;
    (camera.model() as Camera).up.set(0, 0, 1);
    camera.translateTo(place.x, place.y, place.z);
    camera.looking = focus;
    const lens = lensFor(display.canvas);
    camera.scaleTo(lens, lens, 1);
  }

  private followFigure(seconds: number): void {
    const { focus, over } = this;
    const { pose, view } = this.client;
    const ease = this.settled ? 1 - Math.exp(-14 * seconds) : 1;
    const height = view.headHeight - (pose.clip === 'sit' ? SITTING : 0) + over;
    focus.x += (pose.at.x + view.pan.x - focus.x) * ease;
    focus.y += (pose.at.y + view.pan.y - focus.y) * ease;
    focus.z += (pose.at.z + height - focus.z) * ease;
  }

  /** Before somebody who stands still things seldom pass: now and then is enough to see those. */
  private freeNow(wanted: number): number {
    const { looked, focus, back, to } = this;
    to.set(back.x, back.y, back.z).multiplyScalar(wanted);
    const isSame = looked.from.distanceTo(focus as Vector3) < STILL && looked.to.distanceTo(to) < STILL;
    if (!isSame || this.untilLook <= 0 || !this.settled) {
      looked.from.set(focus.x, focus.y, focus.z);
      looked.to.copy(to);
      looked.free = this.free(wanted);
    }
    return looked.free;
  }

  /** How far back nothing is in the way of the picture's middle and of its sides. */
  private free(wanted: number): number {
    const { focus, back, ahead, edge } = this;
    const { ground } = this.client;
    let free = ground.clear(focus, back, wanted + AROUND) - AROUND;
    for (const side of [-AROUND, AROUND]) {
      edge.x = back.x * wanted - ahead.y * side;
      edge.y = back.y * wanted + ahead.x * side;
      edge.z = back.z * wanted;
      const length = toUnit(edge);
      free = Math.min(free, ground.clear(focus, edge, length));
    }
    return free;
  }

  private placeAt(part: number): Vector3 {
    const { focus, back, place } = this;
    const boom = this.boom * part;
    place.set(focus.x + back.x * boom, focus.y + back.y * boom, focus.z + back.z * boom);
    place.z = Math.max(place.z, this.client.pose.at.z + 0.25);
    return place;
  }

  private seeWhole(): { rise: number; part: number } {
    for (const part of CLOSER) {
      if (this.boom * part < TOO_CLOSE) break;
      const rise = this.riseOver(this.placeAt(part));
      if (rise !== undefined) return { rise, part };
    }
    return { rise: 0, part: 1 };
  }

  /** The least that shows the figure whole from a place. A seat may hide all but the head. */
  private riseOver(place: Vector): number | undefined {
    const { focus } = this;
    const { at, clip } = this.client.pose;
    const hips = clip === 'sit' ? focus : { x: at.x, y: at.y, z: at.z + HIPS };
    return RISES.find((rise) => this.sees(place, rise, hips) && this.sees(place, rise, focus));
  }

  private sees(place: Vector, rise: number, from: Vector): boolean {
    const { edge } = this;
    edge.x = place.x - from.x;
    edge.y = place.y - from.y;
    edge.z = place.z + rise - from.z;
    const far = toUnit(edge);
    return this.client.ground.clear(from, edge, far) >= far;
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

function toUnit(way: Vector): number {
  const length = Math.hypot(way.x, way.y, way.z);
  way.x /= length;
  way.y /= length;
  way.z /= length;
  return length;
}
