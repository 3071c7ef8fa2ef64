/** For a moment a headset may lose anybody, in milliseconds. */
const MOMENT = 700;

/** Whether the headset knows where its user is. Without that it shows nothing, or guesses the place. */
export class Tracking {
  /** It has lost them for more than a moment, and shows a picture in which that can be said. */
  isToBeTold = false;
  /** It sees them again in this step, maybe somewhere else. */
  isBack = false;
  private wasSeen = false;
  private lostAt: number | undefined;

  step(pose: Pick<XRViewerPose, 'emulatedPosition'> | undefined, time: number): void {
    const isSeen = pose !== undefined && !pose.emulatedPosition;
    // Simple headsets never know more than where one looks.
    if (!isSeen && this.wasSeen) this.lostAt ??= time;
    this.isToBeTold = pose !== undefined && time - (this.lostAt ?? time) > MOMENT;
    this.isBack = isSeen && this.lostAt !== undefined;
    if (!isSeen) return;
    this.wasSeen = true;
    this.lostAt = undefined;
  }
}
