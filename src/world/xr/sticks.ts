/** Where a stick rests it isn't quite still. */
const STILL = 0.2;
/** The view turns in steps, once for each push: smooth turns make people sick. */
const STEP = Math.PI / 4;
const PUSHED = 0.7;
const LET_GO = 0.4;
/** Its place among a controller's buttons. */
const STICK = 3;

export type Controller = Pick<XRInputSource, 'handedness' | 'gamepad'>;

/** What the thumbs want: one walks with the left one, turns with the right one, and ahead with both. */
export class Sticks {
  /** To the right and ahead, each at most 1. */
  readonly push = { x: 0, y: 0 };
  runs = false;
  /** There are hands, and nothing in them to walk with. */
  bareHands = false;
  private turning = false;

  /** Reads all controllers, and returns how far the user turns in this step. */
  read(controllers: Iterable<Controller>): number {
    const { push } = this;
    let aside = 0;
    push.x = push.y = 0;
    this.runs = false;
    let hands = 0;
    let held = 0;
    for (const { handedness, gamepad } of controllers) {
      if (handedness !== 'none') hands += 1;
      if (gamepad?.mapping !== 'xr-standard' || !gamepad.axes.length) continue;
      held += 1;
      // Simple controllers have a touchpad only.
      const [padX = 0, padY = 0, x = padX, y = padY] = gamepad.axes;
      if (Math.abs(y) > STILL) push.y = -y;
      if (handedness !== 'left') aside = x;
      else if (Math.abs(x) > STILL) push.x = x;
      if (gamepad.buttons[STICK]?.pressed) this.runs = true;
    }
    this.bareHands = hands > 0 && held === 0;
    return this.turn(aside);
  }

  private turn(aside: number): number {
    if (this.turning) {
      this.turning = Math.abs(aside) > LET_GO;
      return 0;
    }
    this.turning = Math.abs(aside) > PUSHED;
    return this.turning ? -Math.sign(aside) * STEP : 0;
  }
}
