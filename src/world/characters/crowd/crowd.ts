import { Frustum, Matrix4, Sphere, Vector3, type Camera, type Object3D } from 'three';
import type { PlatformConfig } from '../../../backend/config';
import type { Motions } from '../body/motions';
import { Pose } from '../body/pose';
import { Standing } from '../body/standing';
import type { Detail } from './avatar';
import type { Stage } from './costume';
import { Figure } from './figure';
import { PoseTexture } from './pose-texture';
import { Shadows } from './shadows';
import { Wardrobe, type AvatarReference } from './wardrobe';

/** Nearer than this, in metres, a figure is drawn whole; the border is wide so that it doesn't flicker. */
const NEAR = 9;
const BORDER = 1.5;
/** Around the middle of a body, stretched arms included. */
const REACH = 1.3;
/** Further away than this every second picture is enough. */
const FAR = 30;

/**
 * Draws everybody. Each frame the figures in view strike their poses, the matrices of all go to the graphics card
 * in one texture, and each model is drawn once for all who wear it.
 */
export class Crowd {
  readonly figures = new Set<Figure>();
  private readonly stage: Stage = { poses: { value: null }, costumes: new Set() };
  private readonly wardrobe: Wardrobe;
  private readonly shadows: Shadows;
  private readonly poses = new PoseTexture();
  private readonly pose = new Pose();
  private readonly standing = new Standing();
  private readonly frustum = new Frustum();
  private readonly view = new Matrix4();
  private readonly eye = new Vector3();
  private readonly ball = new Sphere(new Vector3(), REACH);
  private frame = 0;

  constructor(
    private readonly world: Object3D,
    private readonly motions: Motions,
    config: Pick<PlatformConfig, 'storage'>,
  ) {
    this.wardrobe = new Wardrobe(config, this.stage);
    this.shadows = new Shadows(world, this.stage.poses);
  }

  add(): Figure {
    const figure = new Figure(this.motions);
    this.figures.add(figure);
    return figure;
  }

  remove(figure: Figure): void {
    this.figures.delete(figure);
    for (const avatar of [figure.avatar, figure.dressing]) if (avatar) this.wardrobe.giveBack(avatar);
  }

  /** The figure changes when the new avatar is there; until then it stays as it is. */
  dress(figure: Figure, reference: AvatarReference): void {
    if (figure.dressing) this.wardrobe.giveBack(figure.dressing);
    figure.dressing = this.wardrobe.take(reference);
  }

  draw(camera: Camera, seconds: number): void {
    this.frame += 1;
    this.aim(camera);
    const { poses, shadows, stage, world } = this;
    poses.begin();
    shadows.begin();
    for (const costume of stage.costumes) costume.begin();
    for (const figure of this.figures) this.drawFigure(figure, seconds);
    for (const costume of stage.costumes) costume.finish(world);
    shadows.finish();
    poses.finish();
    stage.poses.value = poses.texture;
  }

  private drawFigure(figure: Figure, seconds: number): void {
    const { x, y, z } = figure.stance;
    this.ball.center.set(x, y, z + 0.95);
    figure.distance = this.ball.center.distanceTo(this.eye);
    figure.frustum = this.frustum.intersectsSphere(this.ball);
    figure.isDrawn = false;
    figure.step(seconds);
    if (figure.hidden) return;
    figure.detail = this.detailOf(figure);
    const look = this.lookOf(figure);
    if (!look || !figure.frustum) return;
    const isDue = figure.distance < FAR || (this.frame + figure.number) % 2 === 0;
    if (isDue || !figure.wears(look)) figure.strike(look, this.pose, this.standing);
    figure.isDrawn = true;
    const place = this.poses.push(figure.skin);
    for (const costume of look.costumes) costume.push(place, figure.solidity, figure.light);
    this.shadows.push(figure, this.poses);
  }

  private lookOf(figure: Figure) {
    const next = figure.dressing;
    if (next?.failed && !this.wardrobe.isDefault(next)) this.dress(figure, null);
    else if (next?.look(figure.detail)) {
      if (figure.avatar) this.wardrobe.giveBack(figure.avatar);
      figure.avatar = next;
      figure.dressing = undefined;
    }
    return figure.avatar?.look(figure.detail);
  }

  private detailOf({ detail, distance }: Figure): Detail {
    return distance < NEAR + (detail === 'near' ? BORDER : 0) ? 'near' : 'far';
  }

  private aim(camera: Camera): void {
    camera.updateMatrixWorld();
    this.view.multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse);
    this.frustum.setFromProjectionMatrix(this.view);
    this.eye.setFromMatrixPosition(camera.matrixWorld);
  }
}
