import type { Client } from '../client/client';
import type { Gesture } from '../client/pointer';

/** Milliseconds between two looks at what lies under the pointer: while it moves, and while the world does. */
const EVERY = 90;
const RESTING = 500;

/** Tells what the resting pointer is on, writes its name there, and shows that a click does something. */
export class Hover {
  private readonly tag = document.createElement('div');
  /** Fingers point only while they tap. */
  private readonly hovers = matchMedia('(hover: hover)').matches;
  private lookedAt = 0;
  /** Where the pointer begins nobody has pointed yet. */
  private place = '0 0';
  private hasPointed = false;

  constructor(private readonly client: Client) {
    this.tag.className = 'thingName';
    document.body.append(this.tag);
    client.on('leaving', () => this.look(undefined));
    // Out there the pointer is on the shell's buttons.
    document.documentElement.addEventListener('pointerleave', () => {
      this.place = this.pointedAt;
      this.hasPointed = false;
      this.look(undefined);
    });
  }

  step(time: number): void {
    const { engine, pointer, view, headset } = this.client;
    if (!this.hovers || view.cameraMove || pointer.drags || headset) return;
    const { x, y } = engine.input.pointer;
    const place = this.pointedAt;
    const moved = place !== this.place;
    this.hasPointed ||= moved;
    if (!this.hasPointed || time - this.lookedAt < (moved ? EVERY : RESTING)) return;
    this.lookedAt = time;
    this.place = place;
    this.look({ id: 0, by: 'mouse', x, y, shiftKey: false, altKey: false, ctrlKey: false });
  }

  private get pointedAt(): string {
    const { x, y } = this.client.engine.input.pointer;
    return `${x} ${y}`;
  }

  private look(gesture: Gesture | undefined): void {
    const { display, pointer } = this.client;
    if (gesture) display.picker.forget();
    const found = pointer.hover(gesture);
    display.canvas.style.cursor = found ? (found.of.cursor ?? 'pointer') : '';
    this.tag.textContent = found?.of.name?.(found.one) ?? '';
    if (gesture) this.tag.style.translate = `${gesture.x}px ${gesture.y}px`;
  }
}
