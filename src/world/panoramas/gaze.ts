import { turn } from '../control/yaw';

/** A direction from the user's eyes, in radians. */
export interface Direction {
  yaw: number;
  pitch: number;
}

/** How the user looks, and how much they see from the middle to the edges. */
export interface Sight extends Direction {
  aside: number;
  upwards: number;
}

export type Side = 'left' | 'right' | 'above' | 'below';

/** The nearest direction that the user sees: itself, or the edge of the view on the side where it lies. */
export function withinSight(wanted: Direction, { yaw, pitch, aside, upwards }: Sight) {
  const within = (value: number, most: number) => Math.min(most, Math.max(-most, value));
  const [across, up] = [turn(yaw, wanted.yaw), wanted.pitch - pitch];
  let side: Side | undefined;
  if (Math.abs(up) >= upwards) side = up > 0 ? 'above' : 'below';
  if (Math.abs(across) >= aside) side = across > 0 ? 'left' : 'right';
  return { yaw: yaw + within(across, aside), pitch: pitch + within(up, upwards), side };
}

/** Something before the user, and how far it reaches to each side of its middle. */
export interface Wide {
  yaw: number;
  half: number;
}

/**
 * How far to turn so that what the edge of the view cuts is seen whole: as little as it takes for one of them. What lies
 * beside the view has its sign at the edge.
 */
export function turnToWhole(all: readonly Wide[], { yaw, aside }: Pick<Sight, 'yaw' | 'aside'>): number {
  const turns = all.flatMap((one) => {
    const across = turn(yaw, one.yaw);
    const far = Math.abs(across);
    const isCut = far + one.half > aside && far - one.half < aside && one.half < aside;
    return isCut ? [Math.sign(across) * (far + one.half - aside)] : [];
  });
  return turns.sort((one, other) => Math.abs(one) - Math.abs(other))[0] ?? 0;
}

/** On the screen, in pixels around its middle. */
export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Moves boxes up until none lies on another. The first ones keep their places. */
export function spread(boxes: readonly Box[], gap: number): void {
  boxes.forEach((box, place) => {
    for (const other of boxes.slice(0, place).sort((a, b) => b.y - a.y)) {
      const isBeside = Math.abs(box.x - other.x) >= (box.width + other.width) / 2 + gap;
      const apart = (box.height + other.height) / 2 + gap;
      if (!isBeside && Math.abs(box.y - other.y) < apart) box.y = other.y - apart;
    }
  });
}
