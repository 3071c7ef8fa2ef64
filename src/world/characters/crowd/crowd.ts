import { Frustum, Matrix4, Sphere, Vector3, type Camera, type Object3D } from 'three';
import type { PlatformConfig } from '../../../backend/config';
import type { Motions } from '../body/motions';
import { Pose } from '../body/pose';
import { Samples } from '../body/samples';
import { Standing } from '../body/standing';
import type { Detail } from './avatar';
import { isSlow } from '../../client/device';
import { Skins, type Stage } from './costume';
import { Afar } from './afar';
import { Figure } from './figure';
import { PoseTexture } from './pose-texture';
import { Shadows } from './shadows';
import { faceOf } from './skin-material';
import { Sunlight, type Clearance } from './sunlight';
import { Wardrobe, type AvatarReference } from './wardrobe';

/** Nearer than this, in metres, a figure is drawn whole; the border is wide so that it doesn't flicker. */
const NEAR = 8;
const BORDER = 1.5;
/** Around the middle of a body, stretched arms and the shadow included. */
const REACH = 2;
/** So many of them at most, in so many drawings: models that people bring along may have a dozen meshes. */
const MOST_WHOLE = 20;
const MOST_DRAWINGS = 90;
/** Seconds between two looks at who is near. Whoever comes into view is looked at at once. */
const RANKED_EVERY = 0.25;
const HEIGHT = 1.8;
/** Between shade and sun. */
const SHADES = 32;
/** Further away than this every second picture is enough. */
const FAR = 30;
/** In a crowd, those behind so many others move in every second picture, and those behind so many more in every third. */
const FRONT = 50;
const MIDDLE = 110;
/** Metres a second. Of those further away who stay where they are every second picture is enough, too. */
const RESTS = 0.05;

/**
 * Draws everybody. Each frame the figures in view strike their poses, the matrices of all go to the graphics card
 * in one texture, and each model is drawn once for all who wear it.
 */
export class Crowd {
  readonly figures = new Set<Figure>();
  /** While a panel hides the world: whoever is spoken with, or nobody. */
  only: Figure | null | undefined;
  private readonly stage: Stage = { poses: { value: null }, costumes: new Set() };
  private readonly wardrobe: Wardrobe;
  /** Phones have little memory; elsewhere nobody is to wait for a picture that was there before. */
  private readonly skins = isSlow(navigator.userAgent) ? new Skins(this.stage.costumes) : undefined;
  private readonly shadows: Shadows;
  private readonly afar: Afar;
  private readonly sunlight: Sunlight;
  private readonly poses = new PoseTexture();
  private readonly pose = new Pose();
  private readonly standing = new Standing();
  private readonly samples = new Samples();
  private readonly frustum = new Frustum();
  private readonly view = new Matrix4();
  private readonly eye = new Vector3();
  private readonly ball = new Sphere(new Vector3(), REACH);
  private readonly ranks: Figure[] = [];
  private frame = 0;
  private untilRanked = 0;

  constructor(
    private readonly world: Object3D,
    private readonly motions: Motions,
    clearance: Clearance,
    config: Pick<PlatformConfig, 'storage'>,
    private readonly prepare: (drawing: Object3D) => Promise<void>,
  ) {
    this.wardrobe = new Wardrobe(config, this.stage);
    this.sunlight = new Sunlight(world, clearance);
    this.shadows = new Shadows(world, this.stage.poses);
    this.stage.afar = this.afar = new Afar(world, this.stage.poses);
  }

  add(): Figure {
    const figure = new Figure(this.motions);
    this.figures.add(figure);
    return figure;
  }

  remove(figure: Figure): void {
    this.figures.delete(figure);
    this.afar.remove(figure);
    for (const avatar of [figure.avatar, figure.dressing]) if (avatar) this.wardrobe.giveBack(avatar);
  }

  /** Fetches an avatar that somebody near is about to wear. False for what is no figure, or can't be had. */
  async fetch(reference: AvatarReference): Promise<boolean> {
    const avatar = this.wardrobe.take(reference);
    await avatar.fetch('near');
    const costumes = avatar.look('near')?.costumes ?? [];
    await Promise.all([this.shadows, ...costumes].map(({ mesh }) => this.prepare(mesh)));
    this.wardrobe.giveBack(avatar);
    return !avatar.failed;
  }

  /** The figure changes when the new avatar is there; until then it stays as it is. */
  dress(figure: Figure, reference: AvatarReference): void {
    if (figure.dressing) this.wardrobe.giveBack(figure.dressing);
    figure.dressing = this.wardrobe.take(reference);
  }

  draw(camera: Camera, seconds: number): void {
    this.frame += 1;
    this.aim(camera);
    this.sunlight.step(this.figures, seconds);
    let isNews = false;
    for (const figure of this.figures) isNews = this.locate(figure) || isNews;
    this.untilRanked -= seconds;
    if (isNews || this.untilRanked <= 0) this.adjustAnimation();
    const { afar, poses, shadows, stage, world } = this;
    poses.begin();
    afar.begin();
    shadows.begin(this.sunlight.direction);
    for (const costume of stage.costumes) costume.begin();
    for (const figure of this.figures) this.drawFigure(figure, seconds);
    for (const costume of stage.costumes) costume.finish(world);
    afar.finish();
    shadows.finish();
    poses.finish();
    stage.poses.value = poses.texture;
  }

  /** Where it is for the camera. True for whoever has just come into view. */
  private locate(figure: Figure): boolean {
    const { x, y, z } = figure.stance;
    const wasSeen = figure.frustum;
    this.ball.center.set(x, y, z + 0.95);
    figure.distance = this.ball.center.distanceTo(this.eye);
    figure.frustum = this.frustum.intersectsSphere(this.ball);
    return figure.frustum && !wasSeen;
  }

  private drawFigure(figure: Figure, seconds: number): void {
    const wasDrawn = figure.isDrawn;
    const isHidden = figure.hidden || (this.only !== undefined && this.only !== figure);
    figure.isDrawn = figure.frustum && !isHidden;
    figure.step(seconds);
    if (isHidden) return;
    figure.detail = this.detailOf(figure);
    const look = this.lookOf(figure);
    if (!look || !figure.frustum) return;
    const isDue = (this.frame + figure.number) % figure.pace === 0;
    if (isDue || !wasDrawn || !figure.wears(look)) {
      figure.strike(look, this.pose, this.standing, this.samples);
      this.shadows.lay(figure);
    }
    const place = this.poses.push(figure.skin);
    const solidity = figure.solidity * this.clearance(figure);
    // Nothing of it is to be seen: whoever appears doesn't hold up the room's first picture.
    if (!solidity) return;
    const face = faceOf(figure.face.lids, figure.face.mouth);
    // In steps that nobody sees: what stays the same needn't be sent to the graphics card again.
    const sun = Math.round(figure.sun * SHADES) / SHADES;
    const isFar = figure.detail === 'far';
    if (!(isFar && this.afar.push(figure, look.plain, place, solidity, sun)))
      for (const costume of isFar ? look.plain : look.costumes) costume.push(place, solidity, sun, face);
    for (const piece of look.garments.of(figure.clothes)) piece.push(place, solidity, sun, 0);
    if (!figure.armsOnly) this.shadows.push(figure, this.poses);
  }

  private lookOf(figure: Figure) {
    const next = figure.dressing;
    if (next?.failed && figure.avatar) {
      // Another body that can't be had leaves everybody in their own.
      this.wardrobe.giveBack(next);
      figure.dressing = undefined;
    } else if (next?.failed && !this.wardrobe.isDefault(next)) this.dress(figure, null);
    else if (next?.look(figure.detail)) {
      if (figure.avatar) this.wardrobe.giveBack(figure.avatar);
      figure.avatar = next;
      figure.dressing = undefined;
    }
    const { avatar, detail } = figure;
    const look = avatar?.look(detail);
    // Nobody appears close by in the coarse form for those far away: the fine one is on its way.
    return figure.isNew && detail === 'near' && !avatar?.has(detail) ? undefined : look;
  }

  private detailOf({ detail, distance, animated }: Figure): Detail {
    return animated && distance < NEAR + (detail === 'near' ? BORDER : 0) ? 'near' : 'far';
  }

  /** The nearest people in view are drawn whole, as long as that doesn't take too many drawings. */
  private adjustAnimation(): void {
    const { ranks } = this;
    ranks.length = 0;
    this.untilRanked = RANKED_EVERY;
    this.skins?.tidy(performance.now());
    for (const figure of this.figures) {
      figure.animated = false;
      if (figure.frustum && !figure.hidden) ranks.push(figure);
    }
    ranks.sort(byDistance);
    ranks.forEach((figure, rank) => {
      const isBehind = rank >= FRONT || figure.distance >= FAR;
      const rests = figure.detail === 'far' && figure.speed < RESTS;
      figure.pace = rank >= MIDDLE ? 3 : isBehind || rests ? 2 : 1;
    });
    let drawings = 0;
    for (let i = 0; i < ranks.length && i < MOST_WHOLE && drawings < MOST_DRAWINGS; i += 1) {
      ranks[i]!.animated = true;
      drawings += ranks[i]!.avatar?.drawings ?? 1;
    }
  }

  /** Whoever the camera comes too close to fades, so that it never looks into a head. */
  private clearance({ stance: { x, y, z }, armsOnly, distance }: Figure): number {
    const { eye } = this;
    if (armsOnly || distance > HEIGHT) return 1;
    const above = Math.max(0, eye.z - z - HEIGHT, z - eye.z);
    return Math.min(1, Math.max(0, (Math.hypot(eye.x - x, eye.y - y, above) - 0.25) / 0.4));
  }

  private aim(camera: Camera): void {
    camera.updateMatrixWorld();
    this.view.multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse);
    this.frustum.setFromProjectionMatrix(this.view);
    this.eye.setFromMatrixPosition(camera.matrixWorld);
  }
}

const byDistance = (a: Figure, b: Figure) => a.distance - b.distance;
