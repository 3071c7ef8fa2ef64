import { Sphere, Vector3, type Object3D } from 'three';
import {
  toScreen,
  vector,
  type MapSection,
  type PaintedTile,
  type Texture,
  type TextureMap,
} from '../../core';
import type { Pictures } from './pictures';
import { QuadBatch } from './quad-batch';
import { cellQuad, createQuad } from './quad';
import type { BatchRow } from './batch-row';
import type { Shown } from './survey';

/** The part of a flat world that is seen. */
export interface Window {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

const corner = vector();
const quad = createQuad();

/**
 * Draws tile maps: the sections in view, each made ready once and then drawn as a whole. In 3D worlds they lie on
 * the ground as it is, isometric or not.
 */
export class MapPainter {
  private readonly ready = new Map<MapSection, QuadBatch[]>();
  private readonly seen = new Set<MapSection>();

  constructor(
    private readonly parent: Object3D,
    private readonly pictures: Pictures,
    private readonly flat: boolean,
    private readonly flipY: boolean,
  ) {}

  begin(): void {
    this.seen.clear();
  }

  /** `shown` is the map as it is seen, `row` the batches between which it is drawn. */
  paint(map: TextureMap, shown: Shown, window: Window, row: BatchRow): void {
    const height = tallest(map);
    for (const section of map.sections.values()) {
      // In a 3D world the renderer leaves out what is not in view.
      const inView = !this.flat || sees(window, shown, map, section, height);
      if (!inView && !section.ahead) continue;
      if (section.dirty || !this.ready.has(section)) this.build(map, section);
      section.ahead = false;
      if (!inView) continue;
      this.seen.add(section);
      const order = row.pause();
      for (const { mesh } of this.ready.get(section)!) {
        // Sections nearer to the viewer are drawn over those behind them.
        mesh.renderOrder = order + (section.column + section.row) / 1e6;
        mesh.visible = true;
        mesh.material.uniforms.fade.value = shown.opacity;
        const down = this.flat || this.flipY ? -1 : 1;
        mesh.matrixWorld
          .makeScale(shown.scaleX, -down * shown.scaleY, 1)
          .setPosition(shown.x, down * shown.y, this.flat ? 0 : shown.z);
      }
    }
  }

  finish(): void {
    for (const [section, batches] of this.ready) {
      if (!this.seen.has(section)) for (const { mesh } of batches) mesh.visible = false;
    }
  }

  /** Frees everything; what is still in view is made ready again. */
  clear(): void {
    for (const batches of this.ready.values()) for (const batch of batches) batch.dispose();
    this.ready.clear();
  }

  /** Height for width. Lying tiles fill their place exactly. */
  private shapeOf({ tile }: TextureMap, { cellWidth, cellHeight }: Texture): number {
    return this.flat ? cellHeight / cellWidth : tile.height / tile.width;
  }

  private build(map: TextureMap, section: MapSection): void {
    for (const batch of this.ready.get(section) ?? []) batch.dispose();
    const batches: QuadBatch[] = [];
    const isometric = this.flat && map.isometricMounts;
    const depth = isometric ? (tile: PaintedTile) => tile.x + tile.y : (tile: PaintedTile) => tile.y;
    for (const tile of [...section.tiles.values()].sort((a, b) => depth(a) - depth(b))) {
      const texture = map.textures[tile.texture];
      const place = texture && this.pictures.place(texture);
      if (!place || !cellQuad(quad, texture, tile.cell, place)) continue;
      standOnTile(map, tile, isometric, this.shapeOf(map, texture));
      if (batches[batches.length - 1]?.push(quad)) continue;
      const batch = new QuadBatch(section.tiles.size, !this.flat);
      batch.mesh.material.uniforms.lying.value = true;
      if (!this.flat) layOnGround(batch, map, section);
      batch.push(quad);
      batches.push(batch);
      this.parent.add(batch.mesh);
    }
    for (const batch of batches) batch.finish();
    this.ready.set(section, batches);
    section.dirty = false;
  }
}

/** Slightly before the floor that it may lie on, and left out when its section isn't seen. */
function layOnGround(
  { mesh }: QuadBatch,
  { tile, sectionSize }: TextureMap,
  { column, row }: MapSection,
): void {
  const [width, height] = [sectionSize * tile.width, sectionSize * tile.height];
  mesh.geometry.boundingSphere = new Sphere(
    new Vector3((column + 0.5) * width, -(row + 0.5) * height, 0),
    Math.hypot(width, height) / 2,
  );
  mesh.frustumCulled = true;
  Object.assign(mesh.material, { polygonOffset: true, polygonOffsetFactor: -1, polygonOffsetUnits: -1 });
}

const seenWidth = ({ tile }: TextureMap, isometric: boolean) => tile.width * (isometric ? 2 : 1);

/** As wide as the tile and standing on its lower edge, however high. */
function standOnTile(map: TextureMap, { x, y }: PaintedTile, isometric: boolean, shape: number): void {
  const { width, height } = map.tile;
  corner.x = (x + (isometric ? 1 : 0.5)) * width;
  corner.y = (y + 1) * height;
  corner.z = 0;
  toScreen(corner, isometric, corner);
  quad.x = corner.x;
  quad.y = -corner.y;
  quad.width = seenWidth(map, isometric);
  quad.height = quad.width * shape;
  quad.left = -quad.width / 2;
  quad.bottom = 0;
}

const tallest = (map: TextureMap) =>
  map.textures.reduce(
    (most, { cellHeight, cellWidth }) => Math.max(most, cellWidth && cellHeight / cellWidth),
    1,
  ) * seenWidth(map, map.isometricMounts);

function sees(
  window: Window,
  shown: Shown,
  map: TextureMap,
  { column, row }: MapSection,
  height: number,
): boolean {
  const { width: w, height: h } = map.tile;
  const size = map.sectionSize;
  const [x0, x1, y0, y1] = [column * size * w, (column + 1) * size * w, row * size * h, (row + 1) * size * h];
  const isometric = map.isometricMounts;
  const left = isometric ? x0 - y1 : x0;
  const right = isometric ? x1 - y0 : x1;
  const top = (isometric ? (x0 + y0) / 2 : y0) - height;
  const bottom = isometric ? (x1 + y1) / 2 : y1;
  return (
    shown.x + right * shown.scaleX > window.left &&
    shown.x + left * shown.scaleX < window.right &&
    shown.y + bottom * shown.scaleY > window.top &&
    shown.y + top * shown.scaleY < window.bottom
  );
}
