import type { Hands } from '../../game/hands';

/** Strokes a second of hands that knead, plane or stir. */
const PACE = 1.4;
/** Between two rungs, in metres. */
const RUNG = 0.3;

/** The hands of somebody who works with them: both before the body, one after the other away from it and back. */
export function working(seconds: number): Hands {
  const way = seconds * PACE * 2 * Math.PI;
  const hand = (x: number, turn: number) => ({
    x: x + 0.03 * Math.cos(turn),
    y: -0.4 - 0.1 * Math.sin(turn),
    z: 1.04 + 0.05 * Math.cos(turn),
  });
  return { left: hand(0.13, way), right: hand(-0.13, way + Math.PI) };
}

/** The hands of somebody who is so high up a ladder: each holds on while the other reaches for the next rung. */
export function climbing(height: number): Hands {
  const way = (height / RUNG) * Math.PI;
  const hand = (x: number, turn: number) => ({ x, y: -0.36, z: 1.5 + 0.18 * Math.sin(turn) });
  return { left: hand(0.17, way), right: hand(-0.17, way + Math.PI) };
}
