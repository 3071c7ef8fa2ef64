import { BufferGeometry, DoubleSide, Matrix4, Mesh, Ray, Vector3 } from 'three';
import { acceleratedRaycast, computeBoundsTree, disposeBoundsTree, type MeshBVH } from 'three-mesh-bvh';
import { PathFinder, type Tile, type TileGrid, type Vector } from '../../engine/core';
import type { Footing, Ground, Seat } from '../client/ground';
import type { SpaceId } from '../../model/same-space';
import { spaceOf } from './background';

Mesh.prototype.raycast = acceleratedRaycast;
BufferGeometry.prototype.computeBoundsTree = computeBoundsTree;
BufferGeometry.prototype.disposeBoundsTree = disposeBoundsTree;

/** A step this high is climbed, and a drop this deep taken. */
const STEP = 1;

/** Ways are searched on squares this wide, in metres. */
const TILE = 0.5;
const WALL = 1;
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
  /** What isn't shown now: spaces may lie on top of each other. */
  private readonly away = new Set<SpaceId>();
  private readonly meshes = new Set<Mesh>();
  private readonly solids = new Set<Mesh>();
  private readonly ray = new Ray();
  private readonly local = new Ray();
  private readonly inverse = new Matrix4();
  private far = 0;

  add(ground: readonly Mesh[], seats: readonly Seat[]): void {
    for (const mesh of ground) {
      mesh.updateWorldMatrix(true, false);
      mesh.geometry.computeBoundsTree();
      this.meshes.add(mesh);
    }
    this.seats.push(...seats);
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

  addSolid(mesh: Mesh): void {
    mesh.geometry.computeBoundsTree();
    this.solids.add(mesh);
  }

  removeSolid(mesh: Mesh): void {
    if (this.solids.delete(mesh)) mesh.geometry.disposeBoundsTree();
  }

  /** Shows or hides all that belongs to a space. */
  show(space: SpaceId, shown: boolean): void {
    if (shown) this.away.delete(space);
    else this.away.add(space);
  }

  under(x: number, y: number, z: number): Footing | undefined {
    this.ray.origin.set(x, y, z + STEP);
    this.ray.direction.set(0, 0, -1);
    this.far = 2 * STEP;
    const hit = this.nearest(this.meshes);
    if (hit) return { z: hit.point.z, space: spaceOf(hit.mesh) };
    return this.bare === undefined ? undefined : { z: 0, space: this.bare };
  }

  way(from: Vector, to: Vector): Vector[] {
    if (this.isOpen(from, to)) return [to];
    const grid = new FloorGrid(this, from, to);
    const tiles = finder.find(grid, tileAt(from), tileAt(to));
    return this.straighten(from, [
      ...tiles.slice(0, -1).map((tile) => grid.pointOf(tile)),
      ...(tiles.length ? [to] : []),
    ]);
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

  clear(from: Vector, direction: Vector, far: number): number {
    this.ray.origin.set(from.x, from.y, from.z);
    this.ray.direction.set(direction.x, direction.y, direction.z);
    this.far = far;
    return this.nearest(this.solids)?.distance ?? far;
  }

  /** Counts both sides of a face, whatever side its material shows. */
  private nearest(meshes: ReadonlySet<Mesh>): Nearest | undefined {
    const { ray, local, inverse } = this;
    let best: Nearest | undefined;
    for (const mesh of meshes) {
      if (this.away.has(spaceOf(mesh))) continue;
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
