import type { Behaviour, Entity } from './entity';
import type { Vector } from './vector';

/** Takes the part of the time gone, 0 to 1, and gives the part of the way. */
export type Easing = (part: number) => number;

export const linear: Easing = (part) => part;
export const easeIn: Easing = (part) => part * part;
export const easeOut: Easing = (part) => part * (2 - part);
export const easeInOut: Easing = (part) => (part < 0.5 ? 2 * part * part : 1 - 2 * (1 - part) * (1 - part));

export interface TweenGoal {
  readonly translate?: Partial<Vector>;
  readonly rotate?: Partial<Vector>;
  readonly scale?: Partial<Vector>;
  readonly opacity?: number;
}

/**
 * Changes an entity over time. It ends with the entity.
 *
 * @param goal Where it is to be in the end. What isn't named stays.
 * @param duration Milliseconds.
 * @param done Called at the end, unless that comes early.
 * @returns Ends it early, as far as it is.
 * @example
 * tween(cat, { translate: { z: 2 }, opacity: 0 }, 500, easeOut, () => cat.destroy());
 */
export function tween(
  entity: Entity,
  goal: TweenGoal,
  duration: number,
  easing = linear,
  done?: () => void,
): () => void {
  const translate = way(entity.translation, goal.translate);
  const rotate = way(entity.rotation, goal.rotate);
  const scale = way(entity.scale, goal.scale);
  const { opacity } = entity;
  const change = (part: number) => {
    if (translate) entity.translateTo(translate.x(part), translate.y(part), translate.z(part));
    if (rotate) entity.rotateTo(rotate.x(part), rotate.y(part), rotate.z(part));
    if (scale) entity.scaleTo(scale.x(part), scale.y(part), scale.z(part));
    if (goal.opacity !== undefined) entity.opacity = opacity + (goal.opacity - opacity) * part;
  };
  return over(entity, duration, (part) => change(easing(part)), done);
}

/**
 * Calls back in each step for a while.
 *
 * @param duration Milliseconds.
 * @param change Gets the part of the time that has gone, the last time 1.
 * @returns Ends it early.
 */
export function over(
  entity: Entity,
  duration: number,
  change: (part: number) => void,
  done?: () => void,
): () => void {
  let elapsed = 0;
  const behaviour: Behaviour = (_, delta) => {
    elapsed += delta;
    const part = duration > 0 ? Math.min(1, elapsed / duration) : 1;
    if (part === 1) entity.removeBehaviour(behaviour);
    change(part);
    if (part === 1) done?.();
  };
  entity.addBehaviour(behaviour);
  return () => entity.removeBehaviour(behaviour);
}

/** From where a vector is now to the coordinates that the goal names. */
function way(from: Readonly<Vector>, to?: Partial<Vector>) {
  if (!to) return null;
  const along =
    (a: number, b = a) =>
    (part: number) =>
      a + (b - a) * part;
  return { x: along(from.x, to.x), y: along(from.y, to.y), z: along(from.z, to.z) };
}
