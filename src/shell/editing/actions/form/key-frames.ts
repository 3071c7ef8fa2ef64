import type { Pose } from '../../../../model/actions/fields/field';
import type { KeyFrame } from '../../../../model/actions/kinds/walk-animation';

/** What becomes of the list, as it is by then. */
export type ChangeFrames = (frames: readonly KeyFrame[]) => readonly KeyFrame[];

export const framesIn = (value: unknown): readonly KeyFrame[] =>
  Array.isArray(value) ? (value as KeyFrame[]) : [];

export function poseFields({ position: p, rotation: r, scale: s }: Pose) {
  return { dx: p.x, dy: p.y, dz: p.z, rx: r.x, ry: r.y, rz: r.z, sx: s.x, sy: s.y, sz: s.z };
}

/** Each new frame comes a second after the last one, so that the thing moves without further work. */
export function newFrame(frames: readonly KeyFrame[], pose: Pose): KeyFrame {
  const last = Math.max(0, ...frames.map(({ time }) => Number(time) || 0));
  return { time: last + 1, ...poseFields(pose), animation: '', ease: 'linear' };
}

/** The frame takes the moment of the one before it, which takes its own. Both keep their places in the list. */
export function earlier(frames: readonly KeyFrame[], at: number): readonly KeyFrame[] {
  const [before, moved] = [frames[at - 1], frames[at]];
  if (!before || !moved) return frames;
  return frames.map((frame) => {
    if (frame === before) return { ...before, time: moved.time };
    return frame === moved ? { ...moved, time: before.time } : frame;
  });
}
