import { Vector3 } from 'three';
import { easeInOut } from '../../engine/core';
import type { ParamOf } from '../../model/actions';
import type { HeldPlace } from '../../model/in-hand';
import type { GrabRun, Grip } from '../actions/grab';
import type { Client } from '../client/client';
import type { Gesture } from '../client/pointer';
import { Carried } from './carried';
import { pulledAlong } from './pull';

/** Radians for each metre that a hand moves, and for each pixel of a drag. */
const A_METRE = 10;
const A_PIXEL = 0.012;
/** So near to its end, in radians, it is there. */
const THERE = 0.1;
/** Where nobody has set limits, a tap turns it so far. */
const QUARTER = Math.PI / 2;
/** Seconds in which a tapped one turns. */
const SWING = 0.5;

const UP = new Vector3(0, 0, 1);

type Param = ParamOf<'movable'>;
type Axis = 'X' | 'Y' | 'Z';
/** Radians since it was grabbed. */
type Turning = (gesture: Gesture, x: number, y: number) => number;
const ANGLES = { X: 'rx', Y: 'ry', Z: 'rz' } as const satisfies Record<string, keyof HeldPlace>;
const ENDS = { X: 'rxEnd', Y: 'ryEnd', Z: 'rzEnd' } as const satisfies Record<string, keyof Param['end']>;

/** How far it is turned after so much of a turn: between its limits, where it has them. */
export function turned(
  from: number,
  by: number,
  { minRot, maxRot }: Pick<Param, 'minRot' | 'maxRot'>,
): number {
  return Math.min(maxRot ?? Infinity, Math.max(minRot ?? -Infinity, from + by));
}

/**
 * A lever, crank or wheel: it turns about one axis as whoever holds it pulls. At its end it is let go, and what follows
 * on it runs. A tap swings it to its other end.
 */
export function turnAbout(param: Param, run: GrabRun): Grip {
  const { client, target: thing, gesture } = run;
  const axis = param.staticRotate ?? 'Z';
  const angle = ANGLES[axis];
  const goal = param.end[ENDS[axis]];
  const from = thing.placeNow[angle];
  const carried = new Carried(client, thing, () => undefined);
  const pull = gesture.by === 'hand' ? pullOfHand(client, axis) : pullOfPointer(axis);
  // Whoever takes it back from its end isn't there at once.
  let wasAway = Math.abs(from - goal) > THERE;
  let swings = false;

  const turnTo = (to: number) => {
    if (carried.isOver) return;
    carried.moveTo({ [angle]: to });
    const isThere = Math.abs(to - goal) <= THERE;
    if (!isThere) wasAway = true;
    else if (wasAway) {
      carried.keep();
      run.report('onSuccess');
    }
  };
  return {
    move: (by, x, y) => turnTo(turned(from, pull(by, x, y), param)),
    tap() {
      swings = true;
      const { minRot = from, maxRot = minRot + QUARTER } = param;
      const to = from - minRot < maxRot - from ? maxRot : minRot;
      const begin = performance.now();
      const stepped = client.engine.on('stepped', () => {
        const part = Math.min(1, (performance.now() - begin) / 1000 / SWING);
        turnTo(from + (to - from) * easeInOut(part));
        if (part < 1 && !carried.isOver) return;
        client.engine.off(stepped);
        carried.keep();
      });
    },
    release: () => void (swings || carried.keep()),
  };
}

function pullOfPointer(axis: Axis): Turning {
  let way = 0;
  return (_gesture, x, y) => (way += (axis === 'X' ? -y : x) * A_PIXEL);
}

/** Hands pull it up and down, or to the side, as they see it. */
function pullOfHand({ display }: Client, axis: Axis): Turning {
  const ahead = display.picker.hand?.direction.clone() ?? new Vector3(0, 1, 0);
  const side = axis === 'X' ? UP : ahead.cross(UP).normalize();
  return ({ pull }) => (pull ? pulledAlong(pull, side) * A_METRE : 0);
}
