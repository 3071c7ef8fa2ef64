/*
 * Draws coloured tiles on a 3D room's floor as one instanced mesh, in a square round the user.
 * Calls from outside only swap data and set `dirty`; the engine's next step then lays the whole
 * square again, as it also does once the user is far enough from its middle. A tile's colour comes
 * from the pointed box or the cells, its height from the ground, looked up once and kept. `remove`
 * must end its use, since it stops the step listener and frees the graphics memory.
 */
import {
  Color,
  DynamicDrawUsage,
  InstancedMesh,
  Matrix4,
  MeshBasicMaterial,
  PlaneGeometry,
  type Scene,
} from 'three';
import { GridCells, ZONE_COLOURS, type Box } from '../../model/room';
import type { Client } from '../client/client';
import type { FloorMarks, MarkKind } from './floor';

/** So many tiles round the user are shown. */
const REACH = 30;
const MOST = (2 * REACH + 1) ** 2;
/** Above the floor, so that neither hides the other. */
const LIFT = 0.03;
/** Milliseconds of a step that may go into finding out how high the floor is. */
const LOOKING_TIME = 4;
const WALL = '#dc2626';
const FAINT = '#0891b2';
const POINTER = '#ffffff';
/** Where floors may lie above and below the one that the user stands on. */
const STOREYS = [0, 1.5, -1.5, 3, -3];

/** Coloured tiles on the floor of a 3D room, lying where the floor is. */
export class DeepMarks implements FloorMarks {
  private readonly mesh: InstancedMesh;
  /**
   * Keyed by tile, as "x y". A stored undefined means that no floor was found, so `has` must be
   * asked: with `get` alone such tiles would be searched again at each laying.
   */
  private readonly heights = new Map<string, number | undefined>();
  private readonly colours: readonly string[];
  private cells = new GridCells();
  private pointed: Box | undefined;
  private dirty = true;
  private middle = { x: Infinity, y: Infinity };

  constructor(
    private readonly client: Client,
    private readonly tile: number,
    kind: MarkKind,
  ) {
    const isTint = kind === 'talkTransparency';
    // A tint fills its tiles so that they join into one area; the tiles of a grid leave a gap of
    // 8% and can be told apart.
    const plane = new PlaneGeometry(tile * (isTint ? 1 : 0.92), tile * (isTint ? 1 : 0.92));
    const look = new MeshBasicMaterial({
      transparent: true,
      opacity: isTint ? 0.25 : 0.55,
      depthWrite: false,
      toneMapped: false,
    });
    this.colours = kind === 'collisions' ? [WALL] : kind === 'transparencies' ? [FAINT, FAINT] : ZONE_COLOURS;
    this.mesh = new InstancedMesh(plane, look, MOST);
    this.mesh.instanceMatrix.setUsage(DynamicDrawUsage);
    this.mesh.frustumCulled = false;
    this.mesh.count = 0;
    (client.mainScene.model() as Scene).add(this.mesh);
    this.stepped = client.engine.on('stepped', () => this.step());
  }
  private readonly stepped;

  show(cells: GridCells): void {
    this.cells = cells;
    this.dirty = true;
  }

  change(): void {
    this.dirty = true;
  }

  point(box: Box | undefined): void {
    this.pointed = box;
    this.dirty = true;
  }

  remove(): void {
    this.client.engine.off(this.stepped);
    this.mesh.removeFromParent();
    this.mesh.geometry.dispose();
    (this.mesh.material as MeshBasicMaterial).dispose();
    this.mesh.dispose();
  }

  private step(): void {
    const { at } = this.client.pose;
    const [x, y] = [Math.floor(at.x / this.tile), Math.floor(at.y / this.tile)];
    const far = Math.max(Math.abs(x - this.middle.x), Math.abs(y - this.middle.y));
    // With a reach of 30 the square moves once the user is 8 tiles from its middle; at 7 there are
    // still 23 tiles ahead.
    if (far > REACH / 4) this.middle = { x, y };
    else if (!this.dirty) return;
    this.dirty = false;
    this.lay();
  }

  private lay(): void {
    const { mesh, middle, tile } = this;
    const until = performance.now() + LOOKING_TIME;
    // Grows only for tiles really laid, so the instances have no gaps and `mesh.count` cuts off
    // what a longer laying left behind.
    let count = 0;
    for (let y = middle.y - REACH; y <= middle.y + REACH; y += 1)
      for (let x = middle.x - REACH; x <= middle.x + REACH; x += 1) {
        const colour = this.colourAt(x, y);
        if (!colour) continue;
        const key = `${x} ${y}`;
        if (!this.heights.has(key)) {
          // The rest follows in the next step.
          if (performance.now() > until) {
            this.dirty = true;
            continue;
          }
          this.heights.set(key, this.heightAt(x, y));
        }
        const z = this.heights.get(key);
        if (z === undefined) continue;
        mesh.setMatrixAt(count, place.makeTranslation((x + 0.5) * tile, (y + 0.5) * tile, z + LIFT));
        mesh.setColorAt(count, paint.set(colour));
        count += 1;
      }
    mesh.count = count;
    mesh.instanceMatrix.needsUpdate = true;
    if (mesh.instanceColor) mesh.instanceColor.needsUpdate = true;
  }

  private colourAt(x: number, y: number): string | undefined {
    const { pointed } = this;
    if (pointed && x >= pointed.x && x < pointed.x + pointed.w && y >= pointed.y && y < pointed.y + pointed.h)
      return POINTER;
    const value = this.cells.at(x, y);
    // Cells count from 1, and 0 is empty: a 3 takes the third colour, or the first where the kind
    // has fewer.
    return value ? (this.colours[value - 1] ?? this.colours[0]) : undefined;
  }

  private heightAt(x: number, y: number): number | undefined {
    const { ground, pose } = this.client;
    // The first hit counts, so the order matters: for a user at height 3 the ground is asked at 3,
    // 4.5, 1.5, 6 and 0.
    for (const storey of STOREYS) {
      const floor = ground.floor?.((x + 0.5) * this.tile, (y + 0.5) * this.tile, pose.at.z + storey);
      if (floor) return floor.z;
    }
    return undefined;
  }
}

/**
 * Both are reused for each tile to spare allocations; the mesh copies their numbers into its own
 * buffers.
 */
const place = new Matrix4();
const paint = new Color();
