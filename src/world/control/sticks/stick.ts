import { deflection, type Reach } from './deflection';

/** A knob in a ring, for thumbs. It follows the one that took it and no other, so both hands can be busy. */
export class Stick {
  readonly element = document.createElement('div');
  value = { x: 0, y: 0 };
  private readonly knob = document.createElement('div');
  private held: { id: number; x: number; y: number } | undefined;

  constructor(
    id: string,
    private readonly reach: Reach,
    private readonly told: (value: { x: number; y: number }) => void,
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
    this.held = { id: event.pointerId, x: left + width / 2, y: top + height / 2 };
    this.element.classList.add('held');
    this.follow(event);
  };

  private readonly follow = ({ pointerId, clientX, clientY }: PointerEvent) => {
    if (this.held?.id !== pointerId) return;
    const [x, y] = [clientX - this.held.x, clientY - this.held.y];
    const part = Math.min(1, this.reach.farthest / (Math.hypot(x, y) || 1));
    this.show(x * part, y * part);
    this.tell(deflection(x, y, this.reach));
  };

  private readonly drop = ({ pointerId }: PointerEvent) => {
    if (this.held?.id === pointerId) this.release();
  };

  private show(x: number, y: number): void {
    this.knob.style.translate = `${x}px ${y}px`;
  }

  private tell(value: { x: number; y: number }): void {
    this.value = value;
    this.told(value);
  }
}
