import { viewOf } from '../../../model/room';
import type { Client } from '../../client/client';
import type { WalkKeys } from '../keys';
import type { Walk } from '../walk';
import { Stick } from './stick';

const REACH = { farthest: 40, dead: 8 };
/** A knob pulled less far turns and tilts nothing. */
const MEANT = 0.3;
/** Radians a tick. */
const TURN = 0.02;
/** Pulled all the way one runs. */
const RUNS = 0.95;

/** One thumb walks and the other looks around, on devices without keys, in rooms that one walks through. */
export function offerSticks(client: Client, walk: Walk, keys: WalkKeys): void {
  if (!matchMedia('(pointer: coarse)').matches) return;
  const { view, panels, notices, display } = client;
  /** What lies behind a stick can be tapped all the same. */
  const passOn = (event: PointerEvent) => {
    for (const type of ['pointerdown', 'pointerup']) {
      display.canvas.dispatchEvent(new PointerEvent(type, event));
    }
  };
  // Both turn: the one that rests doesn't stop the other.
  const turn = () => {
    const x = [eyes.value.x, legs.value.x].find((pulled) => Math.abs(pulled) > MEANT) ?? 0;
    view.cameraAngleDelta = -Math.sign(x) * TURN;
  };
  const legs = new Stick(
    'joystick',
    REACH,
    ({ x, y }) => {
      const [up, down] = [y < -MEANT, y > MEANT];
      if (up || down) {
        panels.putAway();
        notices.putAway();
      }
      keys.joystick = x !== 0 || y !== 0;
      walk.controls.up = up;
      walk.controls.down = down;
      walk.running = y < -RUNS;
      turn();
    },
    passOn,
  );
  const eyes = new Stick(
    'joystick2',
    REACH,
    ({ y }) => {
      turn();
      view.cameraAngleYDelta = Math.abs(y) > MEANT ? -Math.sign(y) * TURN : 0;
    },
    passOn,
  );
  client.on('entered', () => document.body.classList.toggle('hasSticks', viewOf(client.room) === 'deep'));
  client.on('leaving', () => {
    document.body.classList.remove('hasSticks');
    legs.release();
    eyes.release();
  });
}
