/** How far a knob goes, and how far from its middle it still means nothing, in pixels. */
export interface Reach {
  readonly farthest: number;
  readonly dead: number;
}

const round = (value: number) => Math.round(value * 10_000) / 10_000;

/** What a knob says that was pulled so many pixels from its middle: each part between -1 and 1. */
export function deflection(dx: number, dy: number, { farthest, dead }: Reach): { x: number; y: number } {
  const angle = Math.atan2(dy, dx);
  const far = Math.min(farthest, Math.hypot(dx, dy));
  const part = far < dead ? 0 : (far - dead) / (farthest - dead);
  return { x: round(Math.cos(angle) * part), y: round(Math.sin(angle) * part) };
}
