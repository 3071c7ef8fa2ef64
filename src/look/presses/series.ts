import { controlAt, isQuick } from './controls';

/** Two presses in so many milliseconds are made in one breath. */
const BREATH = 400;
/** A thumb doesn't hit the same pixel twice. */
const NEAR = 24;

export type Press = Pick<
  PointerEvent,
  'target' | 'detail' | 'pointerType' | 'timeStamp' | 'clientX' | 'clientY'
>;

/** Presses that follow each other in one breath, at one place. All of them belong to what the first one has hit. */
export class Series {
  private target: EventTarget | null = null;
  private by = '';
  private time = -Infinity;
  private at = { x: 0, y: 0 };

  /** Something else was done: the next press is meant for itself. */
  end(): void {
    this.time = -Infinity;
  }

  /** Whether the press goes on with the last one. */
  goesOn(event: Press): boolean {
    const { detail, pointerType, timeStamp, clientX, clientY } = event;
    // Browsers count the clicks of a mouse as their user has set them.
    if (detail > 1) return true;
    if (pointerType === 'mouse' || pointerType !== this.by || timeStamp > this.time + BREATH) return false;
    return !pointerType || Math.hypot(clientX - this.at.x, clientY - this.at.y) < NEAR;
  }

  /** Whether a press that goes on hits what is made for that. */
  isMeant({ target }: Press): boolean {
    const control = controlAt(target);
    if (!control) return target === this.target || isQuick(target as Element);
    return this.isSame(control) && isQuick(control);
  }

  isSame(control: Element): boolean {
    return this.target instanceof Node && control.contains(this.target);
  }

  add({ target, pointerType, timeStamp, clientX, clientY }: Press, isFirst: boolean): void {
    if (isFirst) this.target = target;
    [this.by, this.time, this.at] = [pointerType, timeStamp, { x: clientX, y: clientY }];
  }
}
