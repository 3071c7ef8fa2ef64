import { CONTROLS, promiseOf } from './controls';

/** Nobody has seen yet, and pressed on purpose, what came so many milliseconds ago. */
export const MOMENT = 300;
/** Milliseconds between two looks at a page that changes all the time. */
const APART = 100;
/** A finger is no pen: what has moved by that many pixels is still under it. */
const NEAR = 4;
/** The wheel, a finger or a key goes on moving the page for so long. */
const COASTING = 200;
const LAYERS = 'dialog, [popover], [role=dialog]';
const SHOWS = ['hidden', 'open', 'class'];

export interface Point {
  x: number;
  y: number;
}

interface Stand {
  since: number;
  box: DOMRect;
  promise: string;
}

/**
 * Remembers where each control stood a moment ago. It looks after the page has been drawn, so that nothing has to be
 * measured for it.
 */
export class Places {
  private controls = new Map<Element, Stand[]>();
  private layers = new Map<Element, DOMRect>();
  private uncovered: { since: number; box: DOMRect }[] = [];
  private changed = false;
  private frame = 0;
  /** When the newest change came to sight. A busy page looks long after that. */
  private drawn = -Infinity;
  private looked = -Infinity;
  private led = -Infinity;
  private scrolled = false;

  constructor() {
    const change = () => this.change();
    const observer = new MutationObserver(change);
    observer.observe(document, {
      childList: true,
      subtree: true,
      characterData: true,
      attributeFilter: SHOWS,
    });
    const passive = { capture: true, passive: true };
    for (const type of ['load', 'resize', 'transitionend', 'animationend'])
      addEventListener(type, change, passive);
    for (const type of ['wheel', 'touchmove', 'keydown', 'pointerdown'])
      addEventListener(type, ({ timeStamp }) => (this.led = timeStamp), passive);
    addEventListener('scroll', ({ timeStamp }) => this.scroll(timeStamp), passive);
    this.change();
  }

  /** Whether a control has come under this point only just now, or does something else than a moment ago. */
  isNew(control: Element, at: Point, time: number): boolean {
    if (this.changed) this.look();
    const stands = this.controls.get(control);
    const now = stands?.at(-1);
    if (!stands || !now) return false;
    const before = stands.findLast(({ since }) => since <= time - MOMENT);
    const hasCome = !before || before.promise !== now.promise || !holds(before.box, at);
    // What has moved without a trace has done so long ago.
    if (hasCome && holds(now.box, at)) return true;
    return this.uncovered.some(({ since, box }) => since > time - MOMENT && holds(box, at));
  }

  private change(): void {
    this.frame ||= requestAnimationFrame(() => {
      this.drawn = performance.now();
      this.frame = 0;
    });
    if (this.changed) return;
    this.changed = true;
    const wait = Math.max(0, this.looked + APART - performance.now());
    setTimeout(() => requestAnimationFrame(() => setTimeout(() => this.changed && this.look())), wait);
  }

  /** Whoever scrolls sees where things go. A page that does it by itself moves them under the finger. */
  private scroll(time: number): void {
    if (time > this.led + COASTING) return;
    this.led = time;
    this.scrolled = true;
    this.change();
  }

  private look(): void {
    this.changed = false;
    const now = performance.now();
    const seen = this.frame ? now : this.drawn;
    const since = this.scrolled || this.looked < 0 ? -Infinity : seen;
    [this.looked, this.scrolled] = [now, false];
    const controls = new Map<Element, Stand[]>();
    for (const control of document.querySelectorAll(CONTROLS)) {
      const box = control.getBoundingClientRect();
      if (!isInSight(box)) continue;
      controls.set(control, this.standsOf(control, { since, box, promise: promiseOf(control) }));
    }
    this.controls = controls;
    this.lookAtLayers(seen);
  }

  private standsOf(control: Element, now: Stand): Stand[] {
    const stands = this.controls.get(control) ?? [];
    const last = stands.at(-1);
    if (now.since < 0) return [now];
    if (last && last.promise === now.promise && isSame(last.box, now.box)) return stands;
    const old = stands.findLastIndex(({ since }) => since <= now.since - MOMENT);
    return [...stands.slice(Math.max(old, 0)), now];
  }

  /** What stood beneath a dialog appears when it goes. */
  private lookAtLayers(now: number): void {
    const layers = new Map<Element, DOMRect>();
    for (const layer of document.querySelectorAll(LAYERS)) {
      const box = layer.getBoundingClientRect();
      if (isInSight(box)) layers.set(layer, box);
    }
    this.uncovered = this.uncovered.filter(({ since }) => since > now - 2 * MOMENT);
    for (const [layer, box] of this.layers) if (!layers.has(layer)) this.uncovered.push({ since: now, box });
    this.layers = layers;
  }
}

const holds = ({ left, right, top, bottom }: DOMRect, { x, y }: Point): boolean =>
  x > left - NEAR && x < right + NEAR && y > top - NEAR && y < bottom + NEAR;

const isSame = (one: DOMRect, other: DOMRect): boolean =>
  (['x', 'y', 'width', 'height'] as const).every((side) => Math.abs(one[side] - other[side]) < 1);

const isInSight = ({ width, height, top, bottom }: DOMRect): boolean =>
  width > 0 && height > 0 && bottom > 0 && top < innerHeight;
