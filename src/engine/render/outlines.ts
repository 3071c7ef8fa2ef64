/*
 * Draws helper lines over a scene each time the renderer signals `drawing`. `draw` walks the
 * entity tree and gathers line ends and their colours in two flat lists, which then become the
 * buffers of a single `LineSegments` object. Two points in a row make one line, so points have to
 * be added in pairs, with a colour for each. Boxes, squares and grids all come down to `line`,
 * which takes points on an entity to world or screen; picture frames are added directly.
 */
import { BufferAttribute, BufferGeometry, LineBasicMaterial, LineSegments } from 'three';
import {
  Component,
  pointInWorld,
  pointOnScreen,
  TileMap,
  vector,
  type Engine,
  type Entity,
  type Listener,
  type Vector,
  type Viewport,
} from '../core';
import { tileUnder } from './quads/cover';
import type { ThreeRenderComponent } from './three-component';

/**
 * Red, green and blue from 0 to 1. `line` borrows the type for the coordinates of a point.
 */
type Colour = readonly [number, number, number];
const BOUNDS: Colour = [1, 0.8, 0];
const PICTURES: Colour = [0, 0.7, 1];
const GRID: Colour = [0.5, 0.5, 0.5];
const POINTER: Colour = [1, 0.1, 0.1];
/** Of maps without an end, so many tiles to each side of the middle of the view. */
const REACH = 20;
/**
 * In order round the square, so that a corner and the next one make an edge; `% 4` leads from the
 * last back to the first.
 */
const SQUARE = [[0, 0], [1, 0], [1, 1], [0, 1]] as const; // prettier-ignore

const from = vector();
const to = vector();
const ground = vector();

/** Shows whoever builds a room what can't be seen: `engine.addComponent(Outlines, three)`. */
export class Outlines extends Component {
  static override readonly componentId = 'outlines';
  /** Round pictures and texts, and the room that entities say they take. */
  bounds = true;
  /** Of tile maps. */
  grids = true;
  /** The tile the pointer is on. */
  pointer = true;

  /**
   * Without the depth test, lines show through what stands before them. Being transparent, they
   * are drawn after the opaque things.
   */
  private readonly lines = new LineSegments(
    new BufferGeometry(),
    new LineBasicMaterial({ vertexColors: true, depthTest: false, transparent: true, toneMapped: false }),
  );
  private points: number[] = [];
  private colours: number[] = [];
  private readonly drawing: Listener;

  constructor(
    entity: Entity,
    private readonly three: ThreeRenderComponent,
  ) {
    super(entity);
    // The geometry would keep bounds worked out from earlier lines, and culling by those could
    // drop the new ones.
    this.lines.frustumCulled = false;
    // The points are already in the world's coordinates, so the world matrix has to stay the
    // identity.
    this.lines.matrixWorldAutoUpdate = false;
    this.lines.renderOrder = Infinity;
    this.drawing = three.on('drawing', (viewport) => this.draw(viewport));
  }

  override destroy(): void {
    super.destroy();
    this.three.off(this.drawing);
    this.lines.removeFromParent();
    this.lines.geometry.dispose();
    this.lines.material.dispose();
  }

  private draw(viewport: Viewport): void {
    this.points = [];
    this.colours = [];
    // Counts on the viewport having a scene, and on that scene having a 3D object.
    this.outline(viewport.scene!, viewport);
    if (this.bounds && viewport.camera.flat) this.outlinePictures(viewport);
    const { geometry } = this.lines;
    // Lines come and go, so each frame has buffers of its own.
    geometry.dispose();
    // Set after `dispose`, which gives back the buffers of the attributes that the geometry holds
    // at that moment.
    for (const [name, values] of [
      ['position', this.points],
      ['color', this.colours],
    ] as const)
      geometry.setAttribute(name, new BufferAttribute(new Float32Array(values), 3));
    // One object serves whichever viewport is being drawn: `add` takes it out of the scene it was
    // in before.
    viewport.scene!.model()!.add(this.lines);
  }

  private outline(entity: Entity, viewport: Viewport): void {
    // Leaves out the children too.
    if (entity.hidden) return;
    const { bounds, parent, translation } = entity;
    if (this.bounds && bounds && parent) {
      const { x, y, z } = translation;
      // A translation counts from the parent, so the box is drawn on the parent. It is centred in
      // x and y but stands on z: at x 10 with a size of 4 it runs from 8 to 12.
      this.box(parent, viewport, { x: x - bounds.x / 2, y: y - bounds.y / 2, z }, bounds);
    }
    if (entity instanceof TileMap) this.outlineMap(entity, viewport);
    for (const child of entity.children) this.outline(child, viewport);
  }

  private outlineMap(map: TileMap, viewport: Viewport): void {
    const { flipY } = this.three.options;
    const { width, height } = map.tile;
    const middle = this.grids && tileUnder(map, viewport, 0, 0, flipY, ground);
    if (middle) {
      // A map with 0 columns has no end, so its grid goes round the middle tile: from -15 to 25 if
      // that is 5.
      const [left, right] = map.columns ? [0, map.columns] : [middle.x - REACH, middle.x + REACH];
      const [top, bottom] = map.columns ? [0, map.rows] : [middle.y - REACH, middle.y + REACH];
      // Up to and including the last edge, as 3 columns need 4 lines.
      for (let x = left; x <= right; x += 1)
        this.line(map, viewport, GRID, [x * width, top * height, 0], [x * width, bottom * height, 0]);
      for (let y = top; y <= bottom; y += 1)
        this.line(map, viewport, GRID, [left * width, y * height, 0], [right * width, y * height, 0]);
    }
    const { clipX, clipY } = (this.entity as unknown as Engine).input.pointer;
    const tile = this.pointer && tileUnder(map, viewport, clipX, clipY, flipY, ground);
    if (tile && map.reaches(tile.x, tile.y))
      this.square(map, viewport, POINTER, { x: tile.x * width, y: tile.y * height, z: 0 }, width, height);
  }

  private outlinePictures(viewport: Viewport): void {
    for (const one of this.three.quads.painted) {
      // Tile maps get their lines from `outlineMap`.
      if (!one.visible || one.onScreen || one.viewport !== viewport || one.paint.kind === 'tiles') continue;
      // y is negated before `bottom` is added, so `bottom` counts upwards: y 30 and bottom -10
      // give -40, and a height of 20 reaches up to -20.
      const [left, bottom] = [one.x + one.left, -one.y + one.bottom];
      SQUARE.forEach(([x, y], corner) => {
        const [nextX, nextY] = SQUARE[(corner + 1) % 4]!;
        this.points.push(left + x * one.width, bottom + y * one.height, 0);
        this.points.push(left + nextX * one.width, bottom + nextY * one.height, 0);
        this.colours.push(...PICTURES, ...PICTURES);
      });
    }
  }

  private box(on: Entity, viewport: Viewport, at: Vector, size: Readonly<Vector>): void {
    const top = { ...at, z: at.z + size.z };
    this.square(on, viewport, BOUNDS, at, size.x, size.y);
    this.square(on, viewport, BOUNDS, top, size.x, size.y);
    for (const [right, front] of SQUARE) {
      const [x, y] = [at.x + right * size.x, at.y + front * size.y];
      this.line(on, viewport, BOUNDS, [x, y, at.z], [x, y, top.z]);
    }
  }

  private square(
    on: Entity,
    viewport: Viewport,
    colour: Colour,
    { x, y, z }: Vector,
    width: number,
    height: number,
  ): void {
    const corners = SQUARE.map(([right, front]) => [x + right * width, y + front * height, z] as const);
    corners.forEach((corner, index) => this.line(on, viewport, colour, corner, corners[(index + 1) % 4]!));
  }

  /** Between two points on an entity. */
  private line(on: Entity, { camera }: Viewport, colour: Colour, start: Colour, end: Colour): void {
    // Copied, because the calls below change the point in place, and `square` uses each corner for
    // two edges.
    [from.x, from.y, from.z] = start;
    [to.x, to.y, to.z] = end;
    // A flat camera has y negated whatever the options say, just as `followCamera` places it.
    const down = camera.flat || this.three.options.flipY ? -1 : 1;
    for (const point of [from, to]) {
      if (camera.flat) pointOnScreen(on, point);
      else pointInWorld(on, point);
      this.points.push(point.x, down * point.y, point.z);
      this.colours.push(...colour);
    }
  }
}
