import { MathUtils, Vector3, type Scene } from 'three';
import { FIELD_OF_VIEW } from '../../engine/render/objects';
import { fileAddress } from '../../catalogue';
import {
  movedTransition,
  pictureBehind,
  pictureIn,
  picturesOf,
  type DeliveredRoom,
  type PanoramaSpace,
  type RoomPicture,
  type SpaceTransition,
} from '../../model/room';
import type { Point3 } from '../../model/geometry';
import { sameSpace, spaceKey, type SpaceId } from '../../model/same-space';
import type { Client } from '../client/client';
import { isSlow } from '../client/device';
import { pause } from '../client/pause';
import { lensFor } from '../control/lens';
import { yawTo } from '../control/yaw';
import { RoomModels } from '../items/room-models';
import { enterPicture } from '../spaces/enter';
import { turnToWhole } from './gaze';
import { MarkerKit, type Marker } from './marker';
import { PanoramaPhoto } from './panorama-photo';
import type { Signs } from './signs';
import { plainWorld } from './textures';
import { TransitionObject, type MarkerGround } from './transition-object';
import { WaySign } from './way-sign';

/** A picture that takes longer is shown when it comes. */
const PATIENCE = 4000;
/** As large as new markers are. */
const DRAFT = 0.65;
/** Of a marker of size 1, with a little room around it. */
const REACH = 1.8;
const UP = new Vector3(0, 0, 1);

/** The 360-degree pictures of a room: the one around the user, those that its markers lead to, and the ways between. */
export class Panoramas {
  current: PanoramaPhoto | undefined;
  markers: TransitionObject[] = [];
  /** Editors are asked first what a click on a marker's name is to them. */
  readonly editors = new Set<(marker: TransitionObject, event: MouseEvent) => boolean>();
  private readonly known = new Map<string, PanoramaPhoto>();
  private waySigns: WaySign[] = [];
  /** What is to be placed lies under the pointer. */
  private draft: Marker | undefined;
  private chosen: SpaceId | undefined;
  private readonly ground: MarkerGround;
  private readonly isSlow = isSlow(navigator.userAgent);
  /** Where the user goes, while they are between two pictures. */
  private way: Vector3 | undefined;
  private yaw: number;
  private turn = 0;
  private readonly plain = plainWorld();
  private toldBroken = false;

  constructor(
    private readonly client: Client,
    private readonly room: DeliveredRoom,
    private readonly signs: Signs,
  ) {
    const { page, pose, view } = client;
    this.ground = {
      feet: pose.at,
      kit: new MarkerKit(fileAddress(page.config, 'icons/direction.png')),
      models: new RoomModels(room),
    };
    this.yaw = view.cameraAngleX;
  }

  /** The marker under the pointer. */
  get pointed(): TransitionObject | undefined {
    const { pick } = this.client.display.picker;
    return this.markers.find((marker) => marker === pick?.entity);
  }

  /** The film that a space is. */
  filmOf(space: RoomPicture): HTMLVideoElement | undefined {
    return this.panorama(space).surface.media;
  }

  /** Marks the way to a space, in whatever picture the user is. */
  choose(space: SpaceId | undefined): TransitionObject | undefined {
    this.chosen = space;
    for (const marker of this.markers)
      marker.isChosen = space !== undefined && sameSpace(marker.target.id, space);
    return this.markers.find(({ isChosen }) => isChosen);
  }

  /** Shows where a new marker would lie, from the user's feet; without a place nowhere. */
  sketch(at: Point3 | undefined): void {
    if (!at) {
      this.draft?.removeFromParent();
      this.draft = undefined;
      return;
    }
    if (!this.draft) {
      this.draft = this.ground.kit.make();
      this.draft.isChosen = true;
      this.draft.scale.setScalar(DRAFT);
      (this.client.mainScene.model() as Scene).add(this.draft);
    }
    const { feet } = this.ground;
    this.draft.position.set(feet.x + at.x, feet.y + at.y, feet.z + at.z);
    this.draft.pointTo(at.x, at.y);
  }

  /** The marker whose name hangs at a point of the canvas. */
  named(x: number, y: number): TransitionObject | undefined {
    return this.waySigns.find((sign) => sign.covers(x, y))?.marker;
  }

  /** Shows the picture of a space as soon as there is something to see; until then the present one stays. */
  async enter(space: SpaceId): Promise<void> {
    const { client, way } = this;
    const next = pictureIn(this.room, space);
    if (!next) return;
    const turned = client.view.cameraAngleX - this.yaw;
    this.yaw = client.view.cameraAngleX;
    this.current?.turnWith(turned);
    this.way = undefined;
    this.clearMarkers();
    const turn = (this.turn += 1);
    const panorama = this.panorama(next);
    await Promise.race([panorama.surface.prepare(), pause(PATIENCE)]);
    if (turn !== this.turn) return;
    // Somebody has given the space another picture meanwhile.
    if (panorama.destroyed) return this.enter(space);
    const before = this.current;
    this.current = panorama;
    if (before !== panorama) before?.transitionOut(way?.applyAxisAngle(UP, turned));
    panorama.transitionIn(way);
    this.arrangeMarkers();
    this.showWay();
    this.keepNear(next);
    if (panorama.surface.isBroken) this.tellBroken();
  }

  /** Goes where a marker leads. Whoever had to turn for it arrives looking ahead. */
  follow(marker: TransitionObject, isAside = false): void {
    const { visit, view } = this.client;
    const { position, target } = marker;
    visit.lastTransition = { transition: position, space: visit.mySpace };
    if (!this.markers.includes(marker)) return;
    const { feet } = this.ground;
    const { x, y } = marker.translation;
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    this.way = isCalm ? undefined : new Vector3(x - feet.x, y - feet.y, 0).normalize();
    // Markers lie on the floor; one hasn't come to see the next floor.
    view.cameraAngleY = 0;
    enterPicture(
      this.client,
      target.id,
      position.nextAngle || (isAside ? yawTo(feet, marker.translation) : 0),
    );
  }

  /** Fetches a film before somebody is sent into it. What is on air begins when they come. */
  expect(space: SpaceId): void {
    const target = pictureIn(this.room, space);
    const { video } = target?.picture ?? {};
    if (target && video && !video.includes('m3u8')) void this.panorama(target).surface.prepare();
  }

  /** Somebody has edited the pictures. */
  renew(): void {
    const { current, client } = this;
    const pictures = picturesOf(this.room);
    if (!this.known.size) {
      // The room had no picture yet.
      void this.enter(client.visit.mySpace);
      return;
    }
    if (current && !pictures.some(({ id }) => sameSpace(id, current.idx)) && pictures[0]) {
      // The picture around the user is gone: they come to the first one.
      enterPicture(client, pictures[0].id);
      return;
    }
    for (const { id, picture } of pictures) {
      const panorama = this.known.get(spaceKey(id));
      if (!panorama || panorama.take(picture)) continue;
      this.known.delete(spaceKey(id));
      if (panorama === current) void this.enter(id).then(() => panorama.transitionOut(undefined, true));
      else panorama.destroy();
    }
    if (current === this.current) this.arrangeMarkers();
  }

  /** Changes the present picture's record. Storing it is the shell's. */
  edit(change: (record: PanoramaSpace) => PanoramaSpace): void {
    const { backgroundPhoto = [] } = this.room;
    const at = this.current ? backgroundPhoto.indexOf(this.current.record) : -1;
    if (at < 0) return;
    this.room.backgroundPhoto = backgroundPhoto.with(at, change(backgroundPhoto[at]!));
    this.renew();
  }

  editMarker(marker: TransitionObject, place: Parameters<typeof movedTransition>[1]): void {
    const moved = movedTransition(marker.position, place);
    this.edit((record) => ({
      ...record,
      transitions: record.transitions?.map((one) => (one === marker.position ? moved : one)),
    }));
  }

  step(delta: number): void {
    const { client, ground, current } = this;
    this.yaw = client.view.cameraAngleX;
    ground.models.step(delta);
    this.draft?.animate(false, delta, client.engine.time);
    const { x, y, z } = client.vp1.camera.translation;
    for (const panorama of this.known.values())
      if (panorama === current || !panorama.hidden) panorama.centre(x, y, z);
    for (const sign of this.waySigns) sign.step(client.vp1.camera.translation);
  }

  release(): void {
    this.turn += 1;
    this.sketch(undefined);
    this.clearMarkers();
    for (const panorama of this.known.values()) panorama.destroy();
    this.known.clear();
    this.plain.dispose();
    this.ground.kit.release();
    this.ground.models.release();
  }

  /** Said once a room, however many of its files are broken. */
  private tellBroken(): void {
    if (!this.toldBroken) this.client.notices.toast('sceneryMissing');
    this.toldBroken = true;
  }

  private panorama({ id, picture }: RoomPicture): PanoramaPhoto {
    const key = spaceKey(id);
    const known = this.known.get(key);
    if (known) return known;
    const made = new PanoramaPhoto(id, picture, this.isSlow, this.plain).mount(this.client.mainScene);
    this.known.set(key, made);
    return made;
  }

  /** One marker for each way out of the present picture; what an edit leaves alone stays as it is. */
  private arrangeMarkers(): void {
    const { current, room } = this;
    const ways = (current?.record.transitions ?? []).flatMap((transition) => {
      const target = pictureBehind(room, transition.idx);
      return target && target.picture !== current?.record ? [{ transition, target }] : [];
    });
    const before = [...this.markers];
    this.markers = ways.map(({ transition, target }) => {
      const at = before.findIndex((marker) => sameSpace(marker.target.id, target.id));
      if (at < 0) return this.makeMarker(transition, target);
      const [marker] = before.splice(at, 1) as [TransitionObject];
      marker.target = target;
      if (!marker.isHeld) marker.updateTransition(transition);
      return marker;
    });
    for (const marker of before) this.removeMarker(marker);
    this.choose(this.chosen);
  }

  private makeMarker(transition: SpaceTransition, target: RoomPicture): TransitionObject {
    const { client } = this;
    const marker = new TransitionObject(transition, target, this.ground).mount(client.mainScene);
    client.display.picker.add(marker);
    const sign: WaySign = new WaySign(marker, (event) => {
      if (![...this.editors].some((takes) => takes(marker, event))) this.follow(marker, sign.isAside);
    });
    this.waySigns.push(sign);
    this.signs.hang(sign);
    if (target.picture.video) this.hideUntilReady(marker);
    return marker;
  }

  private removeMarker(marker: TransitionObject): void {
    const sign = this.waySigns.find((one) => one.marker === marker);
    if (sign) this.signs.takeDown(sign);
    this.waySigns = this.waySigns.filter((one) => one !== sign);
    marker.destroy();
  }

  /** Nobody is sent into the dark: the way to a film opens when the film can begin, or turns out to be broken. */
  private hideUntilReady(marker: TransitionObject): void {
    marker.hide();
    void this.panorama(marker.target)
      .surface.prepare()
      .then(() => marker.show());
  }

  private clearMarkers(): void {
    for (const marker of this.markers) this.removeMarker(marker);
    this.markers = [];
  }

  /** Narrow screens would cut the way on in half. */
  private showWay(): void {
    const { feet } = this.ground;
    const { display, pose, view } = this.client;
    const { clientWidth, clientHeight } = display.canvas;
    const upwards = Math.tan(MathUtils.degToRad(FIELD_OF_VIEW / 2)) / lensFor(display.canvas);
    const aside = Math.atan((upwards * clientWidth) / clientHeight);
    const ways = this.markers.map(({ translation, scale }) => ({
      yaw: yawTo(feet, translation),
      half: Math.atan2(REACH * scale.x, Math.hypot(translation.x - feet.x, translation.y - feet.y)),
    }));
    view.cameraAngleX += turnToWhole(ways, { yaw: view.cameraAngleX, aside });
    pose.yaw = this.yaw = view.cameraAngleX;
  }

  /** The next pictures are fetched ahead, those further away are given back. */
  private keepNear(here: RoomPicture): void {
    const near = new Set([spaceKey(here.id), ...this.markers.map(({ target }) => spaceKey(target.id))]);
    for (const { target } of this.markers) void this.panorama(target).surface.prepare();
    for (const [key, panorama] of this.known)
      if (!near.has(key) && panorama.hidden) panorama.surface.release();
  }
}
