import { controlAt, isQuick } from './controls';
import { Hand } from './hand';
import { MOMENT, Places } from './places';
import { Series } from './series';
import { isAtWork } from './work';

/** Whoever has used a key so many milliseconds ago is still writing. */
const WRITING = 1000;
const FIELD = 'input, select';

/**
 * Whatever is pressed twice in one breath does what one press does, and what has only just come under a finger, a pointer
 * or the focus isn't pressed by it. This holds for all controls of the page, by hand, keyboard and screen reader. Those
 * that are made for many presses in a row have `data-quick`, or stand in something that has it.
 */
export function guardPresses(): void {
  const guard = new Guard();
  const stop = (event: Event) => {
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  const capture = { capture: true };
  // Scripts press what they mean.
  addEventListener(
    'click',
    (event) => event.isTrusted && guard.refuses(event as PointerEvent) && stop(event),
    capture,
  );
  addEventListener('keydown', (event) => event.isTrusted && guard.isHeld(event) && stop(event), capture);
  // Else it would take the focus from where the first press has led: what one types then would go elsewhere.
  addEventListener(
    'mousedown',
    (event) => event.isTrusted && guard.goesAstray(event) && event.preventDefault(),
    capture,
  );
  for (const type of ['input', 'change'])
    addEventListener(type, (event) => event.isTrusted && guard.takesBack(event) && stop(event), capture);
}

class Guard {
  private readonly places = new Places();
  private readonly hand = new Hand();
  private readonly series = new Series();
  /** When something was last typed, pressed or left. */
  private acted = -Infinity;
  /** The last two keys: one of them may be what presses. */
  private keys = [-Infinity, -Infinity];
  /** When the page heard of it: a busy one hears late, and only then moves the focus. */
  private led = -Infinity;
  private by = '';
  private focused = -Infinity;
  /** One that has come under a finger in the middle of a series, and where it stood. */
  private slider?: { element: EventTarget; value: string } | undefined;

  constructor() {
    const passive = { capture: true, passive: true };
    addEventListener('input', (event) => this.type(event), passive);
    addEventListener('keydown', (event) => this.useKey(event), passive);
    addEventListener('pointerdown', (event) => this.point(event), passive);
    addEventListener('focusin', ({ timeStamp }) => this.focus(timeStamp), passive);
  }

  refuses(event: PointerEvent): boolean {
    const control = controlAt(event.target);
    // The field that it names is pressed next.
    if (!control && event.target instanceof Element && event.target.closest('label')) return false;
    const goesOn = this.series.goesOn(event);
    const isRefused = goesOn ? !this.series.isMeant(event) : !!control && this.isHasty(control, event);
    this.series.add(event, !goesOn);
    if (!isRefused) this.acted = event.timeStamp;
    return isRefused;
  }

  /** Whether a press that goes on with the last one hits something else by now. */
  goesAstray({ target, detail, timeStamp, clientX, clientY }: MouseEvent): boolean {
    const press = { target, detail, timeStamp, clientX, clientY, pointerType: this.by };
    return this.series.goesOn(press) && !this.series.isMeant(press);
  }

  /** Sliders go to where a finger touches them, before anybody could refuse the press. */
  takesBack({ target }: Event): boolean {
    if (!this.slider || target !== this.slider.element) return false;
    (target as HTMLInputElement).value = this.slider.value;
    return true;
  }

  /** A key that is held down presses once. */
  isHeld({ key, repeat, target }: KeyboardEvent): boolean {
    if (!repeat || key !== 'Enter' || !(target instanceof Element)) return false;
    return !isQuick(target) && !!(target.closest(FIELD) ?? controlAt(target));
  }

  private isHasty(control: Element, { pointerType }: PointerEvent): boolean {
    const isQuickly = isQuick(control);
    if (isQuickly && this.series.isSame(control)) return false;
    if (!isQuickly && isAtWork(control, this.acted)) return true;
    if (!pointerType) return this.isBlind();
    return this.hand.isHasty(pointerType) && this.places.isNew(control, this.hand.at, this.hand.begun);
  }

  /** Whether a key was pressed before anybody can have seen where the focus is now. */
  private isBlind(): boolean {
    const [before, last] = this.keys as [number, number];
    return this.focused > last || (this.focused > last - MOMENT && this.focused < before + WRITING);
  }

  private point(event: PointerEvent): void {
    this.led = performance.now();
    this.by = event.pointerType;
    const { target } = event;
    const isSlider = target instanceof HTMLInputElement && target.type === 'range';
    this.slider = isSlider && this.goesAstray(event) ? { element: target, value: target.value } : undefined;
  }

  private type({ timeStamp, isTrusted, target }: Event): void {
    if (!isTrusted || controlAt(target)) return;
    this.act(timeStamp);
  }

  private useKey({ key, timeStamp, repeat }: KeyboardEvent): void {
    this.slider = undefined;
    if (repeat) return;
    this.keys = [this.keys[1]!, timeStamp];
    if (key === 'Enter' || key === ' ') return;
    this.act(timeStamp);
    // Tab, arrows and Escape lead elsewhere, letters don't.
    if (key.length > 1) this.led = performance.now();
  }

  /** The next press is meant for itself. */
  private act(time: number): void {
    this.acted = time;
    this.series.end();
  }

  /** Only what the page itself puts under somebody's keys comes as a surprise, and no longer once they have led on from it. */
  private focus(time: number): void {
    this.focused = time > this.led + MOMENT ? time : -Infinity;
  }
}
