import {
  BufferGeometry,
  DoubleSide,
  Matrix4,
  Mesh,
  Ray,
  Sphere,
  Vector3,
  type Object3D,
  type SkinnedMesh,
} from 'three';
import { acceleratedRaycast, computeBoundsTree, disposeBoundsTree, type MeshBVH } from 'three-mesh-bvh';
import { PathFinder, type Tile, type TileGrid, type Vector } from '../../engine/core';
import type { Footing, Ground, Obstacle, Seat } from '../client/ground';
import type { End } from '../client/part';
import type { SpaceId } from '../../model/same-space';
import { spaceOf } from './background';
import { Footprints } from './footprints';

Mesh.prototype.raycast = acceleratedRaycast;
BufferGeometry.prototype.computeBoundsTree = computeBoundsTree;
BufferGeometry.prototype.disposeBoundsTree = disposeBoundsTree;

/** A step this high is climbed, and a drop this deep taken. */
const STEP = 1;

/** Ways are searched on squares this wide, in metres. */
const TILE = 0.5;
const WALL = 1;
/** Metres before a large thing within which one looks for a place to stand. */
const AROUND_THINGS = 2.5;
const finder = new PathFinder(120_000);
const tileAt = ({ x, y }: Vector): Tile => ({ x: Math.floor(x / TILE), y: Math.floor(y / TILE) });

interface Nearest {
  distance: number;
  point: Vector3;
  mesh: Mesh;
}

/** Walkable meshes of every loaded space, and what stands in the way of a look. */
export class WalkableGround implements Ground {
  readonly seats: Seat[] = [];
  /** The user's space while it has no floor of its own: there one walks on open ground. */
  bare: SpaceId | undefined;
  isWall?: (x: number, y: number) => boolean;
  /** What isn't shown now: spaces may lie on top of each other. */
  private readonly away = new Set<SpaceId | undefined>();
  private readonly meshes = new Set<Mesh>();
  private readonly solids = new Set<Mesh>();
  /** Parts of things, each with the whole thing. */
  private readonly things = new Map<Mesh, Object3D>();
  private readonly footprints = new Footprints();
  private readonly sphere = new Sphere();
  private readonly unsolid: (() => void)[] = [];
  private solidifying = 0;
  private readonly ray = new Ray();
  private readonly local = new Ray();
  private readonly inverse = new Matrix4();
  private far = 0;
  private isSeen = false;
  private isIndexed = false;

  /** What only the camera asks for is indexed when the user has had the first step. */
  constructor(settled: Promise<void> = Promise.resolve()) {
    void settled.then(() => {
      this.isSeen = true;
      this.planWork();
    });
  }

  add(ground: readonly Mesh[], seats: readonly Seat[]): void {
    for (const mesh of ground) {
      mesh.updateWorldMatrix(true, false);
      this.meshes.add(mesh);
    }
    this.seats.push(...seats);
    if (this.isIndexed) this.index();
  }

  /** The floor is made ready for feet. The first picture does without: until this, or until somebody asks for the floor. */
  index(): void {
    this.isIndexed = true;
    for (const { geometry } of this.meshes) if (!geometry.boundsTree) geometry.computeBoundsTree();
  }

  private get floors(): Iterable<Mesh> {
    if (!this.isIndexed) this.index();
    return this.meshes;
  }

  addFloor(meshes: readonly Object3D[], space: SpaceId | undefined): End {
    for (const mesh of meshes as Mesh[]) {
      mesh.userData.space = space;
      mesh.updateWorldMatrix(true, false);
      // Things of one model share their shape.
      if (!mesh.geometry.boundsTree) mesh.geometry.computeBoundsTree();
      this.meshes.add(mesh);
    }
    return () => {
      for (const mesh of meshes as Mesh[]) this.meshes.delete(mesh);
    };
  }

  addSeat(seat: Seat): () => void {
    this.seats.push(seat);
    return () => this.remove([], [seat]);
  }

  remove(ground: readonly Mesh[], seats: readonly Seat[]): void {
    for (const mesh of ground) {
      mesh.geometry.disposeBoundsTree();
      this.meshes.delete(mesh);
    }
    for (const seat of seats) this.seats.splice(this.seats.indexOf(seat), 1);
  }

  /** Gets in the way once there is time to index it; that takes a few milliseconds. */
  addSolid(mesh: Mesh): void {
    this.whenIdle(() => {
      if (!mesh.parent) return;
      mesh.geometry.computeBoundsTree();
      this.solids.add(mesh);
    });
  }

  block({ object, stopsFeet, stopsLooks }: Obstacle): End {
    const thing = object as unknown as Object3D;
    const parts: Mesh[] = [];
    let isGone = false;
    if (stopsFeet) this.footprints.put(thing);
    if (stopsLooks)
      thing.traverse((node) => {
        const mesh = node as Mesh;
        if (!mesh.isMesh || (mesh as Partial<SkinnedMesh>).isSkinnedMesh) return;
        parts.push(mesh);
        const stand = () => {
          if (isGone) return;
          // Things of one model share their shape.
          if (!mesh.geometry.boundsTree) mesh.geometry.computeBoundsTree();
          this.things.set(mesh, thing);
        };
        if (mesh.geometry.boundsTree) stand();
        else this.whenIdle(stand);
      });
    return () => {
      isGone = true;
      this.footprints.remove(thing);
      for (const part of parts) this.things.delete(part);
    };
  }

  release(): void {
    window.clearTimeout(this.solidifying);
    this.unsolid.length = 0;
  }

  private whenIdle(work: () => void): void {
    this.unsolid.push(work);
    this.planWork();
  }

  private planWork(): void {
    if (this.isSeen && this.unsolid.length) this.solidifying ||= window.setTimeout(this.solidifyNext, 300);
  }

  private readonly solidifyNext = () => {
    this.unsolid.shift()?.();
    this.solidifying = this.unsolid.length ? window.setTimeout(this.solidifyNext, 30) : 0;
  };

  removeSolid(mesh: Mesh): void {
    if (this.solids.delete(mesh)) mesh.geometry.disposeBoundsTree();
  }

  /** Shows or hides all that belongs to a space. */
  show(space: SpaceId, shown: boolean): void {
    if (shown) this.away.delete(space);
    else this.away.add(space);
  }

  under(x: number, y: number, z: number): Footing | undefined {
    const footing = this.floor(x, y, z);
    return footing && this.isTaken(x, y, footing.z) ? undefined : footing;
  }

  private isTaken(x: number, y: number, z: number): boolean {
    return this.footprints.cover(x, y, z) || this.isWall?.(x, y) === true;
  }

  meet(from: Vector, direction: Vector, far: number): Vector | undefined {
    this.ray.origin.set(from.x, from.y, from.z);
    this.ray.direction.set(direction.x, direction.y, direction.z);
    this.far = far;
    const hit = this.nearest(this.floors);
    if (hit) return hit.point;
    const fall = -from.z / direction.z;
    if (this.bare === undefined || !(fall > 0 && fall < far)) return undefined;
    return { x: from.x + direction.x * fall, y: from.y + direction.y * fall, z: 0 };
  }

  floor(x: number, y: number, z: number): Footing | undefined {
    this.ray.origin.set(x, y, z + STEP);
    this.ray.direction.set(0, 0, -1);
    this.far = 2 * STEP;
    const hit = this.nearest(this.floors);
    if (hit) return { z: hit.point.z, space: spaceOf(hit.mesh) };
    return this.bare === undefined ? undefined : { z: 0, space: this.bare };
  }

  way(from: Vector, target: Vector): Vector[] {
    const to = this.before(from, target);
    if (this.isOpen(from, to)) return [to];
    const grid = new FloorGrid(this, from, to);
    const tiles = finder.find(grid, tileAt(from), tileAt(to));
    return this.straighten(from, [
      ...tiles.slice(0, -1).map((tile) => grid.pointOf(tile)),
      ...(tiles.length ? [to] : []),
    ]);
  }

  /** As near as one can stand to a place that a thing takes up. */
  private before(from: Vector, to: Vector): Vector {
    const far = Math.hypot(to.x - from.x, to.y - from.y);
    for (let back = 0; back < Math.min(far, AROUND_THINGS); back += 0.1) {
      const part = back / far;
      const [x, y] = [to.x + (from.x - to.x) * part, to.y + (from.y - to.y) * part];
      const floor = this.floor(x, y, to.z);
      if (!floor) return to;
      if (!this.isTaken(x, y, floor.z)) return back === 0 ? to : { x, y, z: floor.z };
    }
    return to;
  }

  /** Leaves out corners that nobody would walk to: those between two points with open ground in between. */
  private straighten(from: Vector, points: Vector[]): Vector[] {
    const way: Vector[] = [];
    let at = from;
    for (let i = 0; i < points.length; i += 1) {
      let next = points.length - 1;
      while (next > i && !this.isOpen(at, points[next]!)) next -= 1;
      at = points[next]!;
      way.push(at);
      i = next;
    }
    return way;
  }

  private isOpen(from: Vector, to: Vector): boolean {
    const steps = Math.ceil(Math.hypot(to.x - from.x, to.y - from.y) / 0.2);
    let { z } = from;
    for (let i = 1; i < steps; i += 1) {
      const part = i / steps;
      const footing = this.under(from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part, z);
      if (!footing) return false;
      z = footing.z;
    }
    return true;
  }

  clear(from: Vector, direction: Vector, far: number, pastThings = false): number {
    this.ray.origin.set(from.x, from.y, from.z);
    this.ray.direction.set(direction.x, direction.y, direction.z);
    this.far = far;
    this.far = this.nearest(this.solids)?.distance ?? far;
    if (pastThings) return this.far;
    return this.nearest(this.things.keys())?.distance ?? this.far;
  }

  /** Most are far away from where one looks. */
  private isNearRay({ geometry, matrixWorld }: Mesh): boolean {
    const { sphere, ray, far } = this;
    if (!geometry.boundingSphere) geometry.computeBoundingSphere();
    sphere.copy(geometry.boundingSphere!).applyMatrix4(matrixWorld);
    const reach = far + sphere.radius;
    return ray.origin.distanceToSquared(sphere.center) <= reach * reach && ray.intersectsSphere(sphere);
  }

  /** Counts both sides of a face, whatever side its material shows. */
  private nearest(meshes: Iterable<Mesh>): Nearest | undefined {
    const { ray, local, inverse } = this;
    let best: Nearest | undefined;
    for (const mesh of meshes) {
      if (this.away.has(spaceOf(mesh)) || this.things.get(mesh)?.visible === false) continue;
      if (!this.isNearRay(mesh)) continue;
      inverse.copy(mesh.matrixWorld).invert();
      local.origin.copy(ray.origin).applyMatrix4(inverse);
      local.direction.copy(ray.direction).transformDirection(inverse);
      const hit = (mesh.geometry.boundsTree as MeshBVH | undefined)?.raycastFirst(local, DoubleSide);
      if (!hit) continue;
      const distance = hit.point.applyMatrix4(mesh.matrixWorld).distanceTo(ray.origin);
      if (distance <= (best?.distance ?? this.far)) best = { distance, point: hit.point, mesh };
    }
    return best;
  }
}

/** The floor as tiles, looked at only where a search comes by. Heights are carried on from tile to tile. */
class FloorGrid implements TileGrid {
  private readonly heights = new Map<string, number | undefined>();

  constructor(
    private readonly ground: WalkableGround,
    from: Vector,
    to: Vector,
  ) {
    for (const end of [from, to]) {
      const { x, y } = tileAt(end);
      this.heights.set(`${x} ${y}`, end.z);
    }
  }

  at(x: number, y: number): number {
    const key = `${x} ${y}`;
    if (!this.heights.has(key)) this.heights.set(key, this.look(x, y));
    return this.heights.get(key) === undefined ? WALL : 0;
  }

  pointOf({ x, y }: Tile): Vector {
    return { x: (x + 0.5) * TILE, y: (y + 0.5) * TILE, z: this.heights.get(`${x} ${y}`) ?? 0 };
  }

  private look(x: number, y: number): number | undefined {
    for (let dx = -1; dx <= 1; dx += 1)
      for (let dy = -1; dy <= 1; dy += 1) {
        const z = this.heights.get(`${x + dx} ${y + dy}`);
        if (z !== undefined) return this.ground.under((x + 0.5) * TILE, (y + 0.5) * TILE, z)?.z;
      }
    return undefined;
  }
}
