import { SRGBColorSpace, TextureLoader, type Object3D, type Texture } from 'three';
import { clone } from 'three/examples/jsm/utils/SkeletonUtils.js';
import type { Vector } from '../../engine/core';
import type { ItemDocument } from '../../model/item';
import type { IconMedia, RoomRecord } from '../../model/room';
import { findMedia, mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import { pointOf } from '../../model/spacial';
import { Details } from '../rooms/details';
import { eachLeaf, marksOf } from '../rooms/markers';
import { disposeModel, loadModel } from '../rooms/model-loader';
import { SheetAnimator } from './sheet-animator';

/** A flat picture, and how it moves when it is a sheet of several. */
export interface Picture {
  texture: Texture;
  /** In scene units, where the room's media list tells it. */
  dimensions?: { x: number; y: number };
}

/** Whoever shows it may say where. */
type Placed = Pick<ItemDocument, 'position'>;

/** Models and pictures of a room's things: each is fetched once and shared by all that show it. */
export class RoomModels {
  private readonly models = new Map<string, Promise<Object3D>>();
  private readonly pictures = new Map<string, Promise<Picture>>();
  private readonly animators = new Set<SheetAnimator>();

  /** What waits until the user has settled, each with the place where it is to stand. */
  private waiting: { at: Vector; go: () => void }[] | undefined = [];

  /** Things are fetched when the user has `settled`, those next to the user first. */
  constructor(
    private readonly room: RoomRecord,
    readonly settled: Promise<unknown> = Promise.resolve(),
    private readonly user: Readonly<Vector> = { x: 0, y: 0, z: 0 },
    private readonly prepare: (model: Object3D) => Promise<void> = () => Promise.resolve(),
  ) {
    void settled.then(() => this.fetchWaiting());
  }

  /** A copy of a model, by address or media reference. */
  async model(reference: string, { position }: Placed = {}): Promise<Object3D> {
    const url = safeUrl(mediaAddress(this.room, reference, 'models'));
    if (!url) throw new Error(`There is no model "${reference}".`);
    const load = async () => {
      await this.turn(position);
      const model = await loadThing(url);
      await this.prepare(model);
      return model;
    };
    return clone(await keep(this.models, url, load));
  }

  picture(reference: string, sheet: Placed & { cols?: number; rows?: number }): Promise<Picture> {
    // Pictures and icons are lists of their own: the reference tells which.
    const icon = findMedia(this.room, reference, 'icons') as IconMedia | undefined;
    const url = safeUrl(icon?.i2d || mediaAddress(this.room, reference, 'icons'));
    if (!url) return Promise.reject(new Error(`There is no picture "${reference}".`));
    return keep(this.pictures, url, async () => {
      await this.turn(sheet.position);
      const texture = await new TextureLoader().loadAsync(url);
      texture.colorSpace = SRGBColorSpace;
      const { cols = 1, rows = 1 } = icon?.cols ? icon : sheet;
      if (cols * rows > 1) this.animators.add(new SheetAnimator(texture, cols, rows));
      else await lighten(texture, url);
      return { texture, dimensions: icon?.dimensions };
    });
  }

  private turn(position: ItemDocument['position']): Promise<void> {
    return new Promise((go) => {
      if (this.waiting) this.waiting.push({ at: pointOf(position), go });
      else go();
    });
  }

  private fetchWaiting(): void {
    const far = ({ at }: { at: Vector }) => Math.hypot(at.x - this.user.x, at.y - this.user.y);
    const waiting = this.waiting ?? [];
    this.waiting = undefined;
    for (const { go } of waiting.sort((one, other) => far(one) - far(other))) go();
  }

  /** Sheets move on; things that show the same one move alike. */
  step(milliseconds: number): void {
    for (const animator of this.animators) animator.animate(milliseconds);
  }

  release(): void {
    for (const model of this.models.values()) void model.then(disposeModel, () => undefined);
    for (const picture of this.pictures.values()) {
      void picture.then(
        ({ texture }) => texture.dispose(),
        () => undefined,
      );
    }
    this.models.clear();
    this.pictures.clear();
    this.animators.clear();
  }
}

/** Pixels to a side: nobody sees more of them on a thing. */
const SEEN = 2048;

/** A photo as cameras take them would hold up the page until the graphics card has it: it is made smaller beside that. */
async function lighten(texture: Texture<HTMLImageElement | ImageBitmap>, url: string): Promise<void> {
  const { width, height } = texture.image;
  const part = SEEN / Math.max(width, height);
  if (part >= 1) return;
  try {
    const file = await (await fetch(url)).blob();
    texture.image = await createImageBitmap(file, {
      imageOrientation: 'flipY',
      resizeWidth: Math.ceil(width * part),
      resizeHeight: Math.ceil(height * part),
      resizeQuality: 'high',
    });
    texture.flipY = false;
  } catch (error) {
    // Drawings have no size of their own, and are shown as they are.
    console.warn('A large picture stays as it is.', url, error);
  }
}

/** What failed is tried again when the next thing asks for it. */
function keep<T>(known: Map<string, Promise<T>>, key: string, load: () => Promise<T>): Promise<T> {
  let loading = known.get(key);
  if (!loading) {
    loading = load();
    known.set(key, loading);
    loading.catch(() => known.delete(key));
  }
  return loading;
}

async function loadThing(url: string): Promise<Object3D> {
  const { scene, animations, parser } = await loadModel(url);
  if (parser && !animations.length) pairDetails(scene);
  // Its copies bring their movements along.
  return Object.assign(scene, { animations });
}

/** Models that move by themselves look for their parts by name, and keep them. */
function pairDetails(scene: Object3D): void {
  const details = new Details();
  scene.updateMatrixWorld(true);
  eachLeaf(scene, (leaf, name) => {
    const { detail } = marksOf(name);
    if (detail) details.take(leaf, detail);
  });
  details.settle(scene);
}
