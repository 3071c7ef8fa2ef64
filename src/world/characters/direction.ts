/** What a figure shows for a direction: a clip, and the way it faces. Without one of them that stays as it was. */
export interface Bearing {
  clip?: string;
  yaw?: number;
}

/** Yaw 0 looks along −y of the world, which the map calls north-east. */
const YAWS: Record<string, number> = {
  NW: -1.57,
  N: -0.785,
  NE: 0,
  E: 0.785,
  SE: 1.57,
  S: 2.355,
  SW: 3.14,
  W: 3.925,
};

const yawNamed = (name: string): number => YAWS[name] ?? 0;

/**
 * Reads a streamed direction: "N" walks north, "PN" stands facing north, "rN" runs, "sitSE" sits, and anything
 * else is the name of a clip.
 */
export function bearingOf(direction: string): Bearing {
  const [, manner = '', point] = /^(P|r|sit)?([NS]?[EW]?)$/.exec(direction) ?? [];
  if (!point) return direction ? { clip: direction } : {};
  const clip = { P: 'stop', r: 'run', sit: 'sit' }[manner] ?? 'walk';
  return { clip, yaw: yawNamed(point) };
}

/** A facing as callers give it: the name of a direction or an angle. */
export const yawOf = (facing: string | number): number =>
  typeof facing === 'number' ? facing : yawNamed(facing);
