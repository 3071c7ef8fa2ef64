import { Quaternion, Vector3, type PerspectiveCamera } from 'three';
import { vector } from '../../engine/core';
import { FIELD_OF_VIEW } from '../../engine/render/objects';
import type { Hands } from '../../game/hands';
import { viewOf } from '../../model/room';
import type { Client } from '../client/client';
import type { Headset } from '../client/headset';
import { isForLooking, PICTURE_EYES } from '../control/look-around';
import type { Walk } from '../control/walk';
import { Aiming } from './aiming';
import { drawByShader } from './draw-order';
import { Gestures } from './gestures';
import { Hand } from './hand';
import { Reading } from './reading';
import { headingOf, Rig } from './rig';
import { thinSplats } from './splats';
import { Sticks } from './sticks';
import { Tracking } from './tracking';
import { restingPlatform } from './walking-platform';

/** Two hands, and with some headsets a look for each pinch beside them. */
const POINTERS = [0, 1, 2, 3];
const SITTING_EYES = 1.2;
/** Whoever leans further than this takes a step in the world. */
const LEAN = 0.3;
/** Metres. One's own shoulders are as near. */
const NEAREST = 0.04;
/** A view of so many pixels a side shows names as large as they are comfortable to read. */
const VIEW = 1100;

/** The world as one who wears a headset sees it, from when it is put on until it is taken off. */
export class WornHeadset implements Headset {
  KAT_DATA = restingPlatform();
  private readonly rig = new Rig();
  private readonly sticks = new Sticks();
  private readonly pointers: readonly Hand[];
  private readonly reading: Reading;
  private readonly gestures: Gestures;
  private readonly camera: PerspectiveCamera;
  private readonly head = new Vector3();
  readonly eyes = new Vector3();
  private readonly gaze = new Quaternion();
  private readonly leaning = vector();
  private readonly tracking = new Tracking();
  /** The first look, or the user was put somewhere. */
  private arrives = true;
  private sat = false;
  private walk: Walk | undefined;
  private readonly ends: (() => void)[] = [];

  private constructor(
    private readonly client: Client,
    private readonly session: XRSession,
  ) {
    const { display, mainScene, vp1, pose } = client;
    const { xr } = display.renderer;
    const scene = mainScene.model()!;
    this.camera = vp1.camera.model() as PerspectiveCamera;
    const reading = (this.reading = new Reading(client));
    const aiming = new Aiming(client, reading);
    this.gestures = new Gestures(client);
    this.pointers = POINTERS.map((index) => new Hand(client, aiming, this.rig.space, xr, index));
    const { near } = this.camera;
    this.camera.near = Math.min(near, NEAREST);
    const jumped = pose.on('jumped', () => (this.arrives = true));
    this.ends.push(thinSplats(scene), drawByShader(display.renderer), () => {
      reading.dispose();
      this.gestures.end();
      pose.off(jumped);
      this.camera.fov = FIELD_OF_VIEW;
      this.camera.near = near;
      this.camera.updateProjectionMatrix();
    });
    scene.add(this.rig.space);
    this.rig.space.add(this.camera);
    vp1.autoSize = false;
    vp1.width = vp1.height = VIEW;
  }

  /** Resolves when the world is in the headset. */
  static async putOn(client: Client, session: XRSession): Promise<void> {
    const { xr } = client.display.renderer;
    const headset = new WornHeadset(client, session);
    xr.enabled = true;
    xr.setReferenceSpaceType('local-floor');
    xr.addEventListener('sessionend', headset.end);
    try {
      await xr.setSession(session);
      client.headset = headset;
    } catch (error) {
      headset.end();
      session.end().catch(() => undefined);
      throw error;
    }
  }

  get hands(): Hands {
    return this.gestures.hands;
  }

  get grip(): Readonly<Vector3> | undefined {
    return this.pointers.find(({ side }) => side === 'right')?.worldPosition;
  }

  inicializeKatWalk(): void {
    this.KAT_DATA = restingPlatform();
  }

  lead(walk: Walk): void {
    const { rig, sticks, head, client, session, tracking } = this;
    this.walk = walk;
    const seen = this.look();
    if (!seen && this.arrives) return;
    tracking.step(seen, client.engine.time);
    if (tracking.isToBeTold) this.reading.tellOnce('lost');
    // Whoever the headset lost sight of goes on from where they were seen last.
    if (tracking.isBack) rig.stepUnder(head);
    const heading = headingOf(this.gaze);
    if (this.arrives) rig.begin(head, heading, client.view.cameraAngleX);
    this.arrives = false;
    // Behind the headset's own menu the hands belong to the menu.
    const turn = sticks.read(session.visibilityState === 'visible' ? session.inputSources : []);
    if (sticks.bareHands) this.reading.tellOnce('bareHands');
    if (turn) rig.turn(turn, head);
    this.stepAfterHead(walk);
    const { x, y } = this.push();
    walk.running = sticks.runs;
    walk.controls.down = false;
    walk.controls.up = x !== 0 || y !== 0;
    // One walks where the stick points, wherever one looks.
    client.view.cameraAngleX = rig.yawOf(heading) + Math.atan2(-x, y);
  }

  follow(seconds: number): void {
    const { client, rig, gaze, pointers, eyes } = this;
    const { pose, view, engine } = client;
    // Headsets take a moment to find out where they are.
    if (this.arrives) return;
    const sits = pose.clip === 'sit';
    // Whoever sits down faces the way of the seat.
    if (sits && !this.sat) rig.begin(this.head, headingOf(gaze), pose.yaw);
    this.sat = sits;
    view.cameraAngleX = rig.yawOf(headingOf(gaze));
    view.hidesSelf = true;
    // Also on a way aside or back: else the hands would be behind the figure.
    if (!sits) pose.yaw = view.cameraAngleX;
    rig.place(pose.at, viewOf(client.room) === 'photo' ? PICTURE_EYES : sits ? SITTING_EYES : undefined);
    rig.space.localToWorld(eyes.copy(this.head));
    const there = pointers.filter(({ isThere }) => isThere);
    there[engine.steps % there.length]?.look();
    for (const hand of there) hand.step(seconds, eyes);
    this.gestures.step(pointers, eyes);
  }

  takeOff(): void {
    // It may have ended by itself.
    this.session.end().catch(() => undefined);
  }

  private look(): XRViewerPose | undefined {
    const { xr } = this.client.display.renderer;
    const space = xr.getReferenceSpace();
    const seen = space && xr.getFrame()?.getViewerPose(space);
    if (!seen) return undefined;
    const { position, orientation } = seen.transform;
    this.head.set(position.x, position.y, position.z);
    this.gaze.set(orientation.x, orientation.y, orientation.z, orientation.w);
    return seen;
  }

  /** Steps that the user really takes are steps in the world, as far as there is floor. */
  private stepAfterHead(walk: Walk): void {
    const { x, y } = this.rig.lean(this.head, this.leaning);
    const { pose, room } = this.client;
    if (pose.clip === 'sit' || isForLooking(room) || Math.hypot(x, y) < LEAN) return;
    if (walk.stepBy(x, y)) this.rig.stepUnder(this.head);
  }

  private push(): { x: number; y: number } {
    const { connected, speed } = this.KAT_DATA;
    return connected ? { x: speed.x, y: speed.z } : this.sticks.push;
  }

  /** The page shows the world again, as it was before. */
  private readonly end = () => {
    const { client, camera, rig, pointers, walk } = this;
    const { xr } = client.display.renderer;
    if (walk) walk.controls.up = false;
    xr.removeEventListener('sessionend', this.end);
    xr.enabled = false;
    client.headset = undefined;
    client.display.picker.hand = null;
    client.vp1.autoSize = true;
    camera.removeFromParent();
    rig.space.removeFromParent();
    for (const hand of pointers) hand.dispose();
    for (const end of this.ends) end();
    client.display.resize();
  };
}
