import { RotateCcw, Sparkles, Star, Timer } from 'lucide';
import type { RouletteOption } from '../../model/roulette';
import { icon, make, type Shapes } from '../play/elements';
import { segmentsOf, type Segments } from './segments';

/** Milliseconds that a turn takes. */
export const TURN = 5000;
/** Degrees by which a turn goes past its option: four times round. */
const ROUNDS = 1440;

/** Options name their icons as icon fonts do. */
const icons: Readonly<Record<string, Shapes>> = {
  grade: Star as Shapes,
  stars: Sparkles as Shapes,
  timer: Timer as Shapes,
  replay: RotateCcw as Shapes,
};

const isStill = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** How much of its way the wheel has gone after a part of the time: fast at first, and ever slower. */
export const covered = (time: number): number => 1 - (1 - time) ** 5;
const timeOf = (way: number): number => 1 - (1 - way) ** 0.2;

/** Enough for the browser to draw the curve by itself, whatever else the page is doing. */
const FRAMES = Array.from({ length: 101 }, (_, i) => i / 100);
/** Ticks that follow each other faster than this are one noise. */
const TICK = 40;

/** From where to where the wheel turns, and when it began. */
interface Turn {
  from: number;
  to: number;
  began: number;
  drawing?: Animation;
  end: ReturnType<typeof setTimeout>;
  tick?: ReturnType<typeof setTimeout>;
}

/** The party's wheel: a ring of options that comes to rest with one of them at the pointer. */
export class RouletteWheel extends EventTarget {
  items: readonly RouletteOption[];
  /** The direction of the next turn. */
  _bis = false;
  /** Where the last turn led to, in degrees. */
  _angle = 0;
  /** The option of the last turn. */
  _index = 0;
  readonly angleOffset = -90;
  /** Hears each time that another option comes to the pointer. */
  passed?: () => void;

  private readonly spinner = make('div', 'spinner');
  private readonly button = make('button', 'button');
  private present = 0;
  private running?: Turn;

  constructor(
    readonly element: HTMLElement,
    items: readonly RouletteOption[],
    caption: string,
  ) {
    super();
    this.items = items;
    this.button.type = 'button';
    this.button.textContent = caption;
    element.append(this.spinner, this.button);
  }

  bindEvents(spin: () => void): void {
    this.button.addEventListener('click', spin);
  }

  /** Draws the options, for the width that the wheel has on the page. */
  render(): void {
    if (!this.items.length) return;
    const segments = segmentsOf(this.element.clientWidth, this.items.length, this.angleOffset);
    this.spinner.style.fontSize = `${segments.fontSize}px`;
    // Below the segments, so that nothing shines through between them; and in their place when they are few.
    const colours = this.items.map(({ color }, i) => `${color} ${segments.share(i)}`).reverse();
    this.spinner.style.background = `conic-gradient(from ${segments.first}deg, ${colours.join(', ')})`;
    this.spinner.replaceChildren(...this.items.map((option, i) => segment(option, i, segments)));
  }

  /** Comes to rest at an option without a turn. */
  rest(index: number): void {
    this.stop();
    this._index = index;
    this.standAt(index * this.step);
  }

  /**
   * Turns until the option is at the pointer, which ends with `spin:end`. `late`: so many milliseconds ago the other
   * pages of the party began.
   */
  turn(index: number, late = 0): void {
    this.stop();
    const from = this.present;
    this._angle = index * this.step + (this._bis ? ROUNDS : -ROUNDS);
    this._bis = !this._bis;
    this._index = index;
    const gone = Math.min(late, TURN);
    // Pages in the background draw nothing, and still hear the end.
    const end = setTimeout(() => this.arrive(), TURN - gone);
    this.running = { from, to: this._angle, began: performance.now() - gone, end };
    if (!isStill()) this.running.drawing = this.draw(this.running);
    this.tick(this.running);
    this.element.classList.add('busy');
    this.tell('spin:start');
  }

  private draw({ from, to, began }: Turn): Animation {
    const frames = FRAMES.map((time) => ({ transform: `rotate(${from + (to - from) * covered(time)}deg)` }));
    const drawing = this.spinner.animate(frames, { duration: TURN, fill: 'forwards' });
    // However long the first picture takes: the wheel is where it is on all pages.
    drawing.startTime = began;
    return drawing;
  }

  /** Waits for the next option that passes the pointer. */
  private tick(turn: Turn): void {
    const way = Math.abs(turn.to - turn.from);
    const gone = performance.now() - turn.began;
    const passed = covered(Math.min(1, (gone + TICK) / TURN)) * way;
    const next = (Math.floor(passed / this.step + 0.5) + 0.5) * this.step;
    if (next > way) return;
    turn.tick = setTimeout(
      () => {
        this.passed?.();
        this.tick(turn);
      },
      timeOf(next / way) * TURN - gone,
    );
  }

  private arrive(): void {
    this.stop();
    this.standAt(this._angle);
    this.element.classList.remove('busy');
    this.tell('spin:end');
  }

  /** Leaves it where it is. */
  private stop(): void {
    if (!this.running) return;
    const { from, to, began, drawing, end, tick } = this.running;
    const time = Math.min(1, (performance.now() - began) / TURN);
    this.running = undefined;
    clearTimeout(end);
    clearTimeout(tick);
    this.standAt(from + (to - from) * covered(time));
    drawing?.cancel();
  }

  private standAt(angle: number): void {
    this.present = angle;
    this.spinner.style.transform = `rotate(${angle}deg)`;
  }

  private get step(): number {
    return 360 / Math.max(1, this.items.length);
  }

  private tell(kind: 'spin:start' | 'spin:end'): void {
    this.dispatchEvent(new CustomEvent<RouletteWheel>(kind, { detail: this }));
  }
}

function segment(option: RouletteOption, index: number, segments: Segments): HTMLElement {
  const { color, text, ikon, type } = option;
  const { top, right, label, turned, isWedge } = segments;
  const writing = make('div', 'label', make('span', 'text', text));
  if (ikon) {
    const sign = make('span', 'material-icons', ...(icons[ikon] ? [icon(icons[ikon])] : []), ikon);
    sign.setAttribute('aria-hidden', 'true');
    writing.prepend(sign);
  }
  writing.style.cssText = `height:${label.height}px;line-height:${label.height}px;max-width:${label.width}px;text-indent:${label.indent}px;
    transform:translate(${label.x}px,${label.y}px) rotate(${label.turned}deg);color:${inkOn(color)}`;
  const item = make('div', 'item', writing);
  item.dataset['index'] = String(index);
  if (type) item.dataset['type'] = type;
  item.style.transform = `scale(2) rotate(${turned(index)}deg)`;
  if (isWedge) {
    item.style.borderTop = `${top}px solid ${color}`;
    item.style.borderRight = `${right}px solid transparent`;
  }
  return item;
}

/** Dark letters on light colours. */
function inkOn(color: string): string {
  const [red, green, blue] = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));
  return 0.299 * red! + 0.587 * green! + 0.114 * blue! > 150 ? '#1d1402' : '#fff';
}
