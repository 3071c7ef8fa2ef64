import { deflection, type Reach } from './deflection';

/** A thumb that is gone before so many milliseconds and moved fewer pixels was a tap. */
const TAP = { time: 200, way: 8 };

interface Held {
  id: number;
  /** The ring's middle. */
  x: number;
  y: number;
  /** Where the thumb came down. */
  from: PointerEvent;
  /** It pulls the knob. Until then it may be a tap on what lies behind. */
  pulls: boolean;
}

/** A knob in a ring, for thumbs. It follows the one that took it and no other, so both hands can be busy. */
export class Stick {
  readonly element = document.createElement('div');
  value = { x: 0, y: 0 };
  private readonly knob = document.createElement('div');
  private held: Held | undefined;

  constructor(
    id: string,
    private readonly reach: Reach,
    private readonly told: (value: { x: number; y: number }) => void,
    private readonly tapped: (event: PointerEvent) => void,
  ) {
    this.element.id = id;
    this.element.className = 'stick';
    this.element.append(this.knob);
    this.element.addEventListener('pointerdown', this.take);
    this.element.addEventListener('pointermove', this.follow);
    this.element.addEventListener('pointerup', this.drop);
    this.element.addEventListener('pointercancel', this.drop);
    document.body.append(this.element);
  }

  /** It may vanish under the thumb. */
  release(): void {
    if (!this.held) return;
    this.held = undefined;
    this.element.classList.remove('held');
    this.show(0, 0);
    this.tell({ x: 0, y: 0 });
  }

  private readonly take = (event: PointerEvent) => {
    event.preventDefault();
    this.element.setPointerCapture(event.pointerId);
    const { left, top, width, height } = this.element.getBoundingClientRect();
    const held = { id: event.pointerId, x: left + width / 2, y: top + height / 2, from: event, pulls: false };
    this.held = held;
    this.element.classList.add('held');
    setTimeout(() => {
      if (this.held !== held || held.pulls) return;
      held.pulls = true;
      this.follow(event);
    }, TAP.time);
  };

  private readonly follow = ({ pointerId, clientX, clientY }: PointerEvent) => {
    if (this.held?.id !== pointerId) return;
    const { from } = this.held;
    this.held.pulls ||= Math.hypot(clientX - from.clientX, clientY - from.clientY) > TAP.way;
    if (!this.held.pulls) return;
    const [x, y] = [clientX - this.held.x, clientY - this.held.y];
    const part = Math.min(1, this.reach.farthest / (Math.hypot(x, y) || 1));
    this.show(x * part, y * part);
    this.tell(deflection(x, y, this.reach));
  };

  private readonly drop = (event: PointerEvent) => {
    if (this.held?.id !== event.pointerId) return;
    const wasTap = !this.held.pulls && event.type === 'pointerup';
    this.release();
    if (wasTap) this.tapped(event);
  };

  private show(x: number, y: number): void {
    this.knob.style.translate = `${x}px ${y}px`;
  }

  private tell(value: { x: number; y: number }): void {
    this.value = value;
    this.told(value);
  }
}
