import type { Input } from '../../engine/core';
import type { View } from '../client/view';
import type { Walk } from './walk';

/** Radians a tick at 60 ticks a second. */
const TURN = 0.05;
const TICK = 1 / 60;
const PITCH = 1.2;

const KEYS = {
  left: ['ArrowLeft', 'KeyA'],
  right: ['ArrowRight', 'KeyD'],
  up: ['ArrowUp', 'KeyW'],
  down: ['ArrowDown', 'KeyS'],
} as const;

type Direction = keyof typeof KEYS;
const DIRECTIONS = Object.keys(KEYS) as Direction[];

/** Arrow keys and their letters: left and right turn the view, up and down walk or, without a figure, tilt it. Shift runs. */
export class WalkKeys {
  /** While the on-screen joystick drives, released keys leave the controls alone. */
  joystick = false;
  private readonly down = new Set<Direction>();

  constructor(
    private readonly input: Input,
    private readonly walk: Walk,
    private readonly view: View,
    /** A key was pressed that moves the user. */
    private readonly moves: () => void,
  ) {
    for (const direction of DIRECTIONS) input.define(direction, ...KEYS[direction]);
    input.define('run', 'ShiftLeft', 'ShiftRight');
  }

  step(seconds: number, tilts: boolean): void {
    if (!this.joystick) this.walk.running = this.input.state('run');
    for (const direction of DIRECTIONS) this.follow(direction, tilts);
    this.turnView(seconds / TICK);
  }

  private follow(direction: Direction, tilts: boolean): void {
    const { walk, view, down } = this;
    const held = this.input.state(direction);
    if (held === down.has(direction)) return;
    if (held) {
      down.add(direction);
      this.moves();
    } else down.delete(direction);
    if (!held && this.joystick) return;
    if (tilts && (direction === 'up' || direction === 'down')) {
      view.cameraAngleYDelta = held ? (direction === 'up' ? TURN : -TURN) : 0;
      return;
    }
    walk.controls[direction] = held;
    if (direction === 'left') view.cameraAngleDelta = held ? TURN : 0;
    if (direction === 'right') view.cameraAngleDelta = held ? -TURN : 0;
  }

  private turnView(ticks: number): void {
    const { view } = this;
    view.cameraAngleX += view.cameraAngleDelta * ticks;
    const pitch = view.cameraAngleY + view.cameraAngleYDelta * ticks;
    if (Math.abs(pitch) < PITCH) view.cameraAngleY = pitch;
  }
}
