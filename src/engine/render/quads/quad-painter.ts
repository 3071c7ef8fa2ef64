/*
 * Turns the engine's painted entities into quads, viewport by viewport. Each arrange surveys and
 * sorts one kept list, then pushes what belongs to its viewport into that viewport's rows and tile
 * maps. Afterwards drawScreen renders the screen part over the world, from the rows the last
 * arrange filled. The list, the atlas and a single reused quad are shared by all viewports, while
 * rows, maps and the screen scene belong to one viewport each.
 */
import { OrthographicCamera, Scene, type Camera, type Object3D, type WebGLRenderer } from 'three';
import type { Engine, Sprite, Text, Viewport } from '../../core';
import { Atlas } from './atlas';
import { BatchRow } from './batch-row';
import { MapPainter, type Window } from './map-painter';
import { Pictures } from './pictures';
import { cellQuad, createQuad } from './quad';
import { inOrder, orderByDistance, showing, survey, type Shown } from './survey';
import { TextImages } from './text-images';

/** Everything flat that a viewport shows. */
interface Layers {
  readonly world: BatchRow;
  readonly maps: MapPainter;
  /** What lies on the screen is a scene of its own, in canvas pixels. */
  readonly screen: BatchRow;
  readonly screenScene: Scene;
  readonly screenCamera: OrthographicCamera;
  /** The 3D scene in which the world's part hangs. */
  readonly scene: Object3D;
}

/**
 * Paints everything flat: pictures, sheets, texts and tile maps. In flat worlds they make up the whole view,
 * in 3D worlds they hang in the air and face whoever looks.
 */
export class QuadPainter {
  private readonly atlas: Atlas;
  private readonly pictures: Pictures;
  private readonly texts: TextImages;
  private readonly layers = new Map<Viewport, Layers>();
  private readonly shown: Shown[] = [];
  private version = -1;
  /**
   * Filled anew for each entity, so a fitting method must set or neutralise whatever the previous
   * one left in it.
   */
  private readonly quad = createQuad();
  private readonly window: Window = { left: 0, top: 0, right: 0, bottom: 0 };

  constructor(
    private readonly renderer: WebGLRenderer,
    private readonly flipY: boolean,
  ) {
    this.atlas = new Atlas(renderer);
    this.pictures = new Pictures(this.atlas);
    this.texts = new TextImages(this.atlas);
  }

  /** Puts all that a viewport shows into its scene, in the order in which it is to be drawn. */
  arrange(viewport: Viewport, scene: Object3D, camera: Camera): void {
    const engine = viewport.engine!;
    if (engine.paintedVersion !== this.version) this.refresh(engine);
    // A viewport that already has layers goes on even with nothing to show, so that its rows and
    // maps still run through begin and finish.
    if (this.shown.length === 0 && !this.layers.has(viewport)) return;
    const layers = this.layersOf(viewport, scene);
    const { flat } = viewport.camera;
    for (const one of this.shown) {
      survey(one, flat);
      // Must follow the survey of the same entity at once: it reads the place of the thing that
      // survey left in a variable of its module, which the next survey overwrites.
      if (!flat && !one.onScreen) orderByDistance(one, camera.matrixWorldInverse, this.flipY);
    }
    sortAgain(this.shown);
    this.frame(viewport);
    layers.world.begin();
    layers.screen.begin();
    layers.maps.begin();
    for (const one of this.shown) if (one.visible && one.viewport === viewport) this.place(one, layers, flat);
    layers.world.finish();
    layers.screen.finish();
    layers.maps.finish();
    // Comes after the placing, because fitting a text may still draw it into the atlas.
    this.atlas.finish();
  }

  /** Draws what lies on the screen, over the world that was drawn before. */
  drawScreen(viewport: Viewport): void {
    const layers = this.layers.get(viewport);
    if (!layers?.screen.isUsed) return;
    const { renderer } = this;
    const { screenCamera, screenScene } = layers;
    // With left and top fixed at 0, one unit is one canvas pixel and y runs from 0 down to minus
    // the height. An entity at y 20 is placed at -20, which is 20 pixels below the upper edge.
    screenCamera.right = viewport.width;
    screenCamera.bottom = -viewport.height;
    screenCamera.updateProjectionMatrix();
    const { autoClear } = renderer;
    // Clearing here would wipe out the world that was just drawn; the renderer gets its own
    // setting back afterwards.
    renderer.autoClear = false;
    renderer.render(screenScene, screenCamera);
    renderer.autoClear = autoClear;
  }

  /** All that was painted last, the foremost at the end. */
  get painted(): readonly Shown[] {
    // This is the live list, hidden entities and those of other viewports included, and the next
    // arrange reorders it in place.
    return this.shown;
  }

  /** Frees what the graphics card holds. What is still shown comes back with the next frame. */
  clear(): void {
    this.atlas.dispose();
    this.pictures.clear();
    for (const { maps } of this.layers.values()) maps.clear();
  }

  dispose(): void {
    this.clear();
    for (const { world, screen } of this.layers.values()) {
      world.dispose();
      screen.dispose();
    }
    this.layers.clear();
  }

  private place(one: Shown, layers: Layers, flat: boolean): void {
    const { paint } = one;
    const row = one.onScreen ? layers.screen : layers.world;
    if (paint.kind === 'tiles') {
      if (!one.onScreen) layers.maps.paint(paint.map, one, this.window, row);
      return;
    }
    // Fitting comes before the window test because it computes the box that the test reads.
    if (paint.kind === 'sprite' ? !this.fitSprite(one, paint) : !this.fitText(one, paint)) return;
    if (flat && !one.onScreen && !this.inWindow(one)) return;
    const { quad } = this;
    quad.x = one.x;
    // Flat worlds and the screen count y downwards, three.js upwards. Depth stays 0 there, since
    // the sorted order alone decides what covers what.
    quad.y = flat || one.onScreen || this.flipY ? -one.y : one.y;
    quad.z = flat || one.onScreen ? 0 : one.z;
    quad.opacity = one.opacity;
    row.push(quad);
  }

  private fitSprite(
    one: Shown,
    { texture, cell, turn, glow, width, height, originX, originY }: Sprite,
  ): boolean {
    const place = texture && this.pictures.place(texture);
    if (!place || !cellQuad(this.quad, texture, cell, place)) return false;
    // A width or height of 0 falls back to the size of the texture's cell.
    setBox(one, width || texture.cellWidth, height || texture.cellHeight, originX, originY);
    const { quad } = this;
    // Mirrors by reading the cell backwards: u 0.25 with uSize 0.5 becomes u 0.75 with uSize -0.5,
    // so the same part is shown from right to left.
    if (one.scaleX < 0) {
      quad.u += quad.uSize;
      quad.uSize = -quad.uSize;
    }
    quad.left = one.left;
    quad.bottom = one.bottom;
    quad.width = one.width;
    quad.height = one.height;
    quad.turn = turn;
    quad.glow = glow;
    return true;
  }

  private fitText(one: Shown, text: Text): boolean {
    const image = this.texts.get(text);
    const { quad } = this;
    const { region } = image;
    setBox(one, image.boxWidth, image.boxHeight, text.originX, text.originY);
    quad.left = one.left + image.x * one.scaleX;
    // The image counts y down from the top of the box, the quad counts up. In an unscaled box 40
    // high with its bottom at -40, an image at y 10 and 20 high gets its bottom at -30.
    quad.bottom = one.bottom + one.height - (image.y + image.height) * one.scaleY;
    quad.width = image.width * one.scaleX;
    quad.height = image.height * one.scaleY;
    quad.texture = region.texture;
    quad.u = region.u;
    quad.v = region.v;
    quad.uSize = region.uSize;
    quad.vSize = region.vSize;
    // Clears what a sprite before may have left in the shared quad. With cover at 0 its old
    // overlay colour has no effect.
    quad.cover = quad.turn = quad.glow = 0;
    return image.width > 0 && image.height > 0;
  }

  private inWindow({ x, y, left, bottom, width, height }: Shown): boolean {
    const { window } = this;
    // y grows downwards here, so the lower edge is the larger number: y 100, bottom -30 and height
    // 40 span 90 to 130.
    const [lower, upper] = [y - bottom, y - bottom - height];
    return (
      x + left + width > window.left && x + left < window.right && lower > window.top && upper < window.bottom
    );
  }

  private refresh(engine: Engine): void {
    this.version = engine.paintedVersion;
    const { shown } = this;
    let kept = 0;
    const known = new Set<unknown>();
    // Closes the gaps in place and keeps the order of the last frame, which sortAgain profits
    // from. New entities join at the end.
    for (const one of shown) {
      if (!engine.painted.has(one.entity)) continue;
      known.add(one.entity);
      shown[kept++] = one;
    }
    shown.length = kept;
    for (const [viewport, layers] of this.layers) if (!viewport.engine) this.drop(viewport, layers);
    for (const entity of engine.painted) if (!known.has(entity)) shown.push(showing(entity));
  }

  private layersOf(viewport: Viewport, scene: Object3D): Layers {
    let layers = this.layers.get(viewport);
    // Rows and maps are built for one scene, so a viewport that changes its scene needs new ones.
    if (!layers || layers.scene !== scene) {
      if (layers) this.drop(viewport, layers);
      layers = this.createLayers(viewport, scene);
      this.layers.set(viewport, layers);
    }
    return layers;
  }

  private createLayers(viewport: Viewport, scene: Object3D): Layers {
    const screenScene = new Scene();
    return {
      scene,
      world: new BatchRow(scene, !viewport.camera.flat),
      maps: new MapPainter(scene, this.pictures, viewport.camera.flat, this.flipY),
      screen: new BatchRow(screenScene, false),
      screenScene,
      screenCamera: new OrthographicCamera(0, 1, 0, -1, -1, 1),
    };
  }

  private drop(viewport: Viewport, { world, maps, screen }: Layers): void {
    world.dispose();
    maps.clear();
    screen.dispose();
    this.layers.delete(viewport);
  }

  /** What of a flat world lies within the view. */
  private frame({ camera, width, height }: Viewport): void {
    const { x, y } = camera.translation;
    // A zoom of 0 or less counts as 1, which avoids dividing by zero. At zoom 2, a view 800 wide
    // around x 100 spans -100 to 300.
    const zoom = camera.scale.x > 0 ? camera.scale.x : 1;
    this.window.left = x - width / 2 / zoom;
    this.window.right = x + width / 2 / zoom;
    this.window.top = y - height / 2 / zoom;
    this.window.bottom = y + height / 2 / zoom;
  }
}

/** A negative scale along x mirrors: the box itself stays upright. */
function setBox(one: Shown, width: number, height: number, originX: number, originY: number): void {
  one.width = width * Math.abs(one.scaleX);
  one.height = height * one.scaleY;
  // Mirroring swaps the sides of the origin: with originX 0.25 and a scaled width of 80, left is
  // -20 upright and -60 mirrored.
  one.left = -(one.scaleX < 0 ? 1 - originX : originX) * one.width;
  one.bottom = (originY - 1) * one.height;
}

/** Little changes from frame to frame, so what was in order is nearly so again. */
function sortAgain(shown: Shown[]): void {
  // An insertion sort: almost linear on a nearly ordered list, and equals keep their order because
  // only a result above 0 moves them.
  for (let i = 1; i < shown.length; i += 1) {
    const one = shown[i]!;
    let at = i;
    while (at > 0 && inOrder(shown[at - 1]!, one) > 0) {
      shown[at] = shown[at - 1]!;
      at -= 1;
    }
    shown[at] = one;
  }
}
