import { inRange, objectIds, oneOf, text } from '../ranges';
import type { ActionParam } from '../types';

export const EASES = ['linear', 'easeInOut', 'easeIn', 'easeOut'] as const;

/** Where the item is, how it is turned and scaled, `time` seconds after the frame before. */
export interface KeyFrame {
  time: number;
  dx: number;
  dy: number;
  dz: number;
  rx: number;
  ry: number;
  rz: number;
  sx: number;
  sy: number;
  sz: number;
  /** Media reference of a room animation; empty for none. */
  animation: string;
  ease: (typeof EASES)[number];
}

export interface WalkAnimationParam {
  keyFrames: KeyFrame[];
  follow: boolean;
  itens: string[];
}

/** Older entries hold one `animation` for all frames. */
export function readWalkAnimation({ keyFrames, follow, itens, animation }: ActionParam): WalkAnimationParam {
  const frames = Array.isArray(keyFrames) ? (keyFrames as Record<string, unknown>[]) : [];
  return {
    keyFrames: frames.map((frame) => readFrame(frame, text(animation))),
    follow: Boolean(follow),
    itens: typeof itens === 'string' ? [itens] : objectIds(itens),
  };
}

function readFrame(frame: Record<string, unknown>, animation: string): KeyFrame {
  return {
    time: inRange(frame.time, 1),
    dx: inRange(frame.dx, 0),
    dy: inRange(frame.dy, 0),
    dz: inRange(frame.dz, 0),
    rx: inRange(frame.rx, 0),
    ry: inRange(frame.ry, 0),
    rz: inRange(frame.rz, 0),
    sx: inRange(frame.sx, 1) || 1,
    sy: inRange(frame.sy, 1) || 1,
    sz: inRange(frame.sz, 1) || 1,
    animation: text(frame.animation) || animation,
    ease: oneOf(frame.ease, EASES, 'linear'),
  };
}
