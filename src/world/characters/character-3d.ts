import { Entity, type Vector } from '../../engine/core';
import { clothesIn, type UserRecord } from '../../model/user';
import type { Crowd } from './crowd/crowd';
import type { Figure } from './crowd/figure';
import { getUrl, type AvatarReference } from './crowd/wardrobe';
import { bearingOf, yawOf } from './direction';
import { saveModel } from './save-model';

/** Above the soles: where a body's entity stands. */
export const HIPS = 1;

/** A visible body: somebody's or an NPC's. Its entity stands at the hips, its soles a metre below. */
export class Character3D extends Entity {
  static override readonly classId: string = 'Character3D';
  readonly figure: Figure;
  private avatarURL: string | undefined;

  constructor(private readonly crowd: Crowd) {
    super();
    this.figure = crowd.add();
  }

  /** By address, by a list whose first address counts, or the platform's own figure. The old one stays until then. */
  setAvatar(reference: AvatarReference): void {
    this.avatarURL = getUrl(reference);
    this.crowd.dress(this.figure, reference);
  }

  /** The record has changed, but most of the time the model hasn't. */
  updateAvatar({ avatarUrl, avatarConfig }: Pick<UserRecord, 'avatarUrl' | 'avatarConfig'>): void {
    this.figure.clothes = clothesIn(avatarConfig?.clothes);
    if (getUrl(avatarUrl) !== this.avatarURL) this.setAvatar(avatarUrl);
  }

  /** From the soles up to where the head begins, in metres. */
  getHeadHeight(): number | undefined {
    return this.figure.headHeight;
  }

  /** Offers the model as a file. */
  async updateFile(): Promise<void> {
    const { avatar } = this.figure;
    if (avatar) await saveModel(avatar.address);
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
