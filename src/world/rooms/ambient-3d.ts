import { Vector3, type Material, type Mesh, type Object3D } from 'three';
import { Entity } from '../../engine/core';
import { leanForm, type Background3D } from '../../model/room';
import { findSpace, sameSpace, type SpaceId } from '../../model/same-space';
import { pointOf, type StoredPoint } from '../../model/spacial';
import type { Seat } from '../client/ground';
import { afterFirstStep } from '../entry/first-step';
import { readBackground, type Background } from './background';
import { showJoined, showWhole } from './whole';
import { disposeModel, loadGltf } from './model-loader';
import type { RoomScenery } from './scenery';
import type { Splat } from './splat';
import { pause } from '../client/pause';

/** How a space stands to the user: in it, seen from it, or out of view. */
type Standing = 'main' | 'second' | 'hidden';

const TRIES = 4;

/**
 * One 3D space of a room. It shows its background while the user is in it or in a neighbouring space, and brings
 * in its neighbours when it is entered, so that walking over a border needs no waiting.
 */
export class Ambient3D extends Entity {
  static override readonly classId = 'Ambient3D';

  spaceData: Background3D;
  private standing: Standing = 'hidden';
  private background: Background | undefined;
  private loading: Promise<void> | undefined;
  private seats: Seat[] = [];
  private splat: Splat | undefined;
  private released = false;
  /** The model could not be had at once. */
  private failed = false;

  constructor(
    private readonly scenery: RoomScenery,
    readonly space: SpaceId,
  ) {
    super();
    this.spaceData = this.stored;
  }

  /** What the room's record says of it by now. */
  private get stored(): Background3D {
    const records = this.scenery.room.background3d ?? [];
    return records[Number(this.space)] ?? findSpace(records, this.space) ?? {};
  }

  /** Somebody has edited the room. Whoever stands here goes along with the ground. */
  renew(): void {
    const from = pointOf(this.spaceData);
    this.spaceData = this.stored;
    this.moveTo(this.spaceData);
    const to = pointOf(this.spaceData);
    const { pose } = this.scenery.client;
    const { x, y, z } = pose.at;
    if (this.isMainSpace && (from.x !== to.x || from.y !== to.y || from.z !== to.z))
      pose.jump(x + to.x - from.x, y + to.y - from.y, z + to.z - from.z);
  }

  /** Its ground and seats go along. */
  moveTo(place: StoredPoint): void {
    const { x, y, z } = pointOf(place);
    this.splat?.position.set(x, y, z);
    if (!this.background) return;
    const { scene, seats } = this.background;
    if (scene.position.x === x && scene.position.y === y && scene.position.z === z) return;
    scene.position.set(x, y, z);
    scene.updateMatrix();
    scene.updateMatrixWorld(true);
    this.seats.forEach((seat, at) => Object.assign(seat, seatOf(seats[at]!)));
  }

  get isMainSpace(): boolean {
    return this.standing === 'main';
  }

  /**
   * The user is here now. The neighbours load behind it, on arrival after the first step; the promise is this
   * space's own.
   */
  async userEnters(): Promise<void> {
    if (this.standing === 'main') return this.loading;
    this.standing = 'main';
    const shown = this.present();
    const neighbours = () => {
      if (this.standing !== 'main' || this.released) return;
      const { transitions } = this.spaceData;
      if (!transitions) this.scenery.fetchOthers(this);
      for (const { idx } of transitions ?? []) this.scenery.space(idx)?.showAsNeighbour();
    };
    void shown.then(() => this.scenery.settled).then(neighbours);
    for (const entry of this.spaceData.transitionsToRemove ?? []) {
      const idx = typeof entry === 'object' ? entry.idx : entry;
      if (!sameSpace(idx, this.space)) this.scenery.space(idx)?.hideSpace();
    }
    await shown;
  }

  /** The user has gone to another space, from which this one may still be seen. */
  userLeaves(isNeighbour: boolean): void {
    if (isNeighbour) this.standing = 'second';
    else this.hideSpace();
  }

  showAsNeighbour(): void {
    if (this.standing === 'main') return;
    this.standing = 'second';
    void this.present();
  }

  /** Fetches the background for later. */
  async fetch(): Promise<void> {
    if (this.background || this.failed) return;
    this.loading ??= this.scenery.client.loads.track(this.load()).finally(() => (this.loading = undefined));
    await this.loading;
  }

  hideSpace(): void {
    this.standing = 'hidden';
    this.scenery.ground.show(this.space, false);
    this.background?.scene.removeFromParent();
    this.splat?.removeFromParent();
  }

  override destroy(): void {
    this.released = true;
    this.discard();
    this.splat?.removeFromParent();
    this.splat?.dispose();
    super.destroy();
  }

  private async present(): Promise<void> {
    await this.fetch();
    this.appear();
  }

  private appear(): void {
    if (this.released || this.standing === 'hidden') return;
    this.scenery.ground.show(this.space, true);
    this.offerFloor();
    if (this.background) this.scenery.root.add(this.background.scene);
    if (this.splat) this.scenery.root.add(this.splat);
  }

  private async load(): Promise<void> {
    const { modelM, splat } = this.spaceData;
    if (splat && !this.splat) await this.loadSplat(splat);
    const lean = this.isMainSpace ? leanForm(modelM) : undefined;
    // Its pictures are smaller, and nobody else's.
    if (lean && (await this.loadModel(lean, new Map()))) {
      // Beside a splat nothing of a model is seen.
      if (!splat) void this.complete(modelM!);
      return;
    }
    if (!modelM) return;
    if (await this.loadModel(modelM)) {
      const joined = this.join();
      // Nobody waits for a neighbour.
      if (!this.isMainSpace) await joined;
      return;
    }
    // Nobody waits for a broken file: one can meet without the picture.
    this.failed = true;
    void this.tryAgain(modelM);
  }

  private async join(): Promise<void> {
    const { scenery, background } = this;
    await scenery.settled;
    if (background && !this.released)
      await showJoined(scenery.client.display, background, () => this.released);
  }

  private async loadModel(url: string, materials = this.scenery.materials): Promise<boolean> {
    try {
      const { scene } = await loadGltf(url);
      if (this.released) disposeModel(scene);
      else {
        this.take(this.read(scene, materials));
        await this.scenery.client.display.prepare(scene);
      }
      return true;
    } catch (error) {
      console.error(`There was an error loading ${url}`, error);
      return false;
    }
  }

  /** The whole of a lean form comes after the first step in it. */
  private async complete(url: string): Promise<void> {
    const { scenery } = this;
    await scenery.seen;
    await new Promise((go) => afterFirstStep(scenery.client, go));
    const { background } = this;
    for (let attempt = 1; background && !this.released && attempt <= TRIES; attempt += 1) {
      try {
        const { scene } = await loadGltf(url);
        const whole = this.read(scene, scenery.materials);
        return await showWhole(scenery.client.display, background, whole, () => this.released);
      } catch (error) {
        console.error(`There was an error loading ${url}`, error);
        await pause(700 * attempt ** 2);
      }
    }
  }

  private async tryAgain(url: string): Promise<void> {
    for (let attempt = 1; attempt < TRIES; attempt += 1) {
      await pause(700 * attempt ** 2);
      if (this.released) return;
      if (await this.loadModel(url)) {
        this.appear();
        void this.join();
        return;
      }
    }
    this.scenery.tellBroken();
  }

  /** Where the user's space has no floor, the ground is open. */
  private offerFloor(): void {
    if (this.standing === 'main')
      this.scenery.ground.bare = this.background?.ground.length ? undefined : this.space;
  }

  private async loadSplat(url: string): Promise<void> {
    try {
      const splat = await (await this.scenery.splats()).load(url);
      if (this.released) splat.dispose();
      else {
        this.splat = splat;
        this.moveTo(this.spaceData);
      }
    } catch (error) {
      console.error(`There was an error loading ${url}`, error);
      this.scenery.tellBroken();
    }
  }

  private read(scene: Object3D, materials: Map<string, Material>): Background {
    const hidden = !!this.spaceData.splat;
    return readBackground(scene, this.space, { castShadow: false, receiveShadow: false, hidden, materials });
  }

  private take(background: Background): void {
    const { scenery } = this;
    const { scene } = background;
    scene.name = `background-${this.space}`;
    this.background = background;
    this.moveTo(this.spaceData);
    scene.updateMatrixWorld(true);
    if (this.background.sun) scenery.shineFrom(this.background.sun);
    this.seats = this.background.seats.map(seatOf);
    scenery.ground.add(this.background.ground, this.seats);
    if (this.standing === 'hidden') scenery.ground.show(this.space, false);
    scene.traverse((node) => {
      node.matrixAutoUpdate = false;
      if ((node as Mesh).isMesh && node.visible) scenery.solidify(node as Mesh);
    });
  }

  private discard(): void {
    if (!this.background) return;
    const { scene, ground } = this.background;
    this.scenery.ground.remove(ground, this.seats);
    scene.traverse((node) => this.scenery.ground.removeSolid(node as Mesh));
    disposeModel(scene);
    this.background = undefined;
  }
}

/** A seat's node stands on the seat and looks the way its −y axis points. */
function seatOf(node: Object3D): Seat {
  const { x, y, z } = node.getWorldPosition(new Vector3());
  const ahead = new Vector3(0, -1, 0).transformDirection(node.matrixWorld);
  return { x, y, z, yaw: Math.atan2(ahead.x, -ahead.y) };
}
