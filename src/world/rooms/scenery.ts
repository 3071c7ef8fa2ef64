import { Color, type Material, type Mesh, type Object3D, type Scene, Vector3 } from 'three';
import type { DeliveredRoom } from '../../model/room';
import { sameSpace, spaceKey, type SpaceId } from '../../model/same-space';
import type { Client } from '../client/client';
import { Ambient3D } from './ambient-3d';
import { loadImage } from './boards';
import { disposeModel } from './model-loader';
import { SplatRenderer } from './splat';
import { daylight } from './daylight';
import { WalkableGround } from './walkable';

/** What a 3D room looks like: its spaces, their shared materials, the ground that joins them, and the light. */
export class RoomScenery {
  readonly ground: WalkableGround;
  readonly materials = new Map<string, Material>();
  readonly root: Scene;
  private readonly spaces = new Map<string, Ambient3D>();
  private readonly lights = daylight();
  private readonly boards: Promise<Object3D | undefined>[] = [];
  private toldBroken = false;
  /** The user has had the first step. */
  readonly settled: Promise<void>;
  /** The room's first picture is on its way to the screen. */
  readonly seen: Promise<void>;
  private splatRenderer: Promise<SplatRenderer> | undefined;

  constructor(
    readonly client: Client,
    readonly room: DeliveredRoom,
  ) {
    this.settled = new Promise((resolve) => client.once('settled', resolve));
    this.seen = new Promise((resolve) => client.once('entered', resolve));
    this.ground = new WalkableGround(this.settled);
    // While the graphics card draws the first picture.
    client.once('entered', () => window.setTimeout(() => this.ground.index()));
    this.root = client.mainScene.model() as Scene;
    this.shineFrom(new Vector3(0.5, 0.5, 0.8));
    this.root.add(...this.lights);
    this.root.background = new Color('#dcebf2');
  }

  /** A space's object, made when it is first asked for; none for a space without a record. */
  space(id: SpaceId): Ambient3D | undefined {
    const key = spaceKey(id);
    const known = this.spaces.get(key);
    if (known) return known;
    const records = this.room.background3d ?? [];
    if (!records[Number(key)] && !records.some((record) => sameSpace(record.id, id))) return undefined;
    const made = new Ambient3D(this, id).mount(this.client.mainScene);
    this.spaces.set(key, made);
    return made;
  }

  /** A space that names no neighbours may lead anywhere. The first one is where people come in. */
  fetchOthers(than: Ambient3D): void {
    this.room.background3d?.forEach((_record, place) => {
      const other = place > 0 ? this.space(place) : undefined;
      if (other !== than) void other?.fetch();
    });
  }

  /** Somebody has edited where the spaces lie. */
  renew(): void {
    for (const space of this.spaces.values()) space.renew();
  }

  splats(): Promise<SplatRenderer> {
    return (this.splatRenderer ??= SplatRenderer.create(this));
  }

  /** Resolves when the space that the user is in can be seen. */
  async enterSpace(id: SpaceId): Promise<void> {
    const entered = this.space(id);
    const seen = entered?.spaceData.transitions ?? [];
    for (const other of this.spaces.values()) {
      if (other !== entered && other.isMainSpace)
        other.userLeaves(seen.some(({ idx }) => sameSpace(idx, other.space)));
    }
    if (entered) await entered.userEnters();
    else this.ground.bare = id;
  }

  /** The user's space goes out of sight. */
  leaveSpace(): void {
    for (const space of this.spaces.values()) if (space.isMainSpace) space.hideSpace();
  }

  /** Older rooms have flat pictures on their ground. */
  layBoards(): void {
    for (const board of this.room.background ?? []) {
      const laid = loadImage(board, this.room).catch(() => undefined);
      this.boards.push(laid);
      void laid.then((mesh) => mesh && this.root.add(mesh));
    }
  }

  /** Turns the sun to where it stood when the room's light was painted on. */
  shineFrom(towards: Vector3): void {
    this.lights[0].position.copy(towards).multiplyScalar(50);
  }

  /** It gets in the way of the camera. */
  solidify(mesh: Mesh): void {
    if (/sky/i.test(mesh.name)) return;
    this.ground.addSolid(mesh);
  }

  /** Said once a room, however many of its files are broken. */
  tellBroken(): void {
    if (this.toldBroken) return;
    this.toldBroken = true;
    this.client.notices.toast('sceneryMissing');
  }

  release(): void {
    this.ground.release();
    for (const space of this.spaces.values()) space.destroy();
    for (const board of this.boards) void board.then((mesh) => mesh && disposeModel(mesh));
    this.spaces.clear();
    void this.splatRenderer?.then(
      (renderer) => renderer.dispose(),
      () => undefined,
    );
    for (const light of this.lights) light.removeFromParent();
    for (const material of this.materials.values()) material.dispose();
    this.root.background = null;
  }
}
