import { Entity, type Vector } from '../../engine/core';
import type { Crowd } from './crowd/crowd';
import type { Figure } from './crowd/figure';
import type { AvatarReference } from './crowd/wardrobe';
import { bearingOf, yawOf } from './direction';

/** Above the soles: where a body's entity stands. */
export const HIPS = 1;

/** A visible body: somebody's or an NPC's. Its entity stands at the hips, its soles a metre below. */
export class Character3D extends Entity {
  static override readonly classId: string = 'Character3D';
  readonly figure: Figure;

  constructor(private readonly crowd: Crowd) {
    super();
    this.figure = crowd.add();
  }

  /** By address, by a list whose first address counts, or the platform's own figure. The old one stays until then. */
  setAvatar(reference: AvatarReference): void {
    this.crowd.dress(this.figure, reference);
  }

  /** Plays a clip or a streamed direction and turns to a facing; what is absent stays as it is. */
  doAnimation(name?: string | null, facing?: string | number | null): void {
    const { clip, yaw } = bearingOf(name ?? '');
    const { acting, stance } = this.figure;
    if (clip && clip !== acting.oldAction) acting.play(clip);
    stance.yaw = facing == null ? (yaw ?? stance.yaw) : yawOf(facing);
  }

  setVisibility(hidden: boolean): void {
    this.figure.hidden = hidden;
  }

  /** Puts the soles somewhere. */
  updatePosition({ x, y, z }: Vector): void {
    const { stance } = this.figure;
    stance.x = x;
    stance.y = y;
    stance.z = z;
    this.translateTo(x, y, z + HIPS);
  }

  override destroy(): void {
    if (!this.destroyed) this.crowd.remove(this.figure);
    super.destroy();
  }
}
