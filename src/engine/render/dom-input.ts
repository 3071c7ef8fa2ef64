/*
 * Turns page events into the engine's input state and into signals. Presses, releases and wheel
 * turns go out at once, while a move just stores the position and sets a flag that `update` later
 * works off. The listeners share one abort signal, so `destroy` takes them off together.
 */
import { Component, type Engine, type Entity } from '../core';
import { PointerSignals } from './pointer-signals';
import type { ThreeRenderComponent } from './three-component';

/** Feeds the engine's input from the page: `engine.addComponent(DomInput, three)`. */
export class DomInput extends Component {
  static override readonly componentId = 'domInput';
  private readonly signals: PointerSignals;
  private readonly listening = new AbortController();
  private moved = false;

  constructor(
    entity: Entity,
    private readonly three: ThreeRenderComponent,
  ) {
    super(entity);
    const { canvas } = three;
    const { signal } = this.listening;
    this.signals = new PointerSignals(this.engine, three);
    // Else the browser scrolls and zooms the page under the finger.
    canvas.style.touchAction = 'none';
    // The handlers are fields, set as soon as `super` returns, so they exist by now.
    canvas.addEventListener('pointerdown', this.press, { signal });
    canvas.addEventListener('pointermove', this.move, { signal });
    // `turn` calls `preventDefault`, which a passive listener may not do.
    canvas.addEventListener('wheel', this.turn, { signal, passive: false });
    // On the window, so that letting go outside the canvas still counts.
    window.addEventListener('pointerup', this.release, { signal });
    window.addEventListener('pointercancel', this.release, { signal });
    window.addEventListener('keydown', this.keyDown, { signal });
    window.addEventListener('keyup', (event) => this.input.release(event.code), { signal });
    // Without the focus no `keyup` arrives, and keys would stay held.
    window.addEventListener('blur', () => this.input.releaseAll(), { signal });
  }

  /** Moves come faster than frames; one a frame is enough. */
  override update(): void {
    if (!this.moved) return;
    this.moved = false;
    this.signals.move();
  }

  override destroy(): void {
    super.destroy();
    this.listening.abort();
    this.input.releaseAll();
  }

  private get engine(): Engine {
    // The cast checks nothing: this has to be added to the engine itself.
    return this.entity as unknown as Engine;
  }

  private get input() {
    return this.engine.input;
  }

  private readonly press = (event: PointerEvent) => {
    // Comes first, so that the signal goes out with the new position.
    this.locate(event);
    this.input.pointer.down = true;
    this.input.press(`pointer${event.button}`);
    this.signals.send('pointerdown', event.button);
  };

  private readonly release = (event: PointerEvent) => {
    this.locate(event);
    this.input.pointer.down = event.buttons !== 0;
    this.input.release(`pointer${event.button}`);
    this.signals.send('pointerup', event.button);
  };

  private readonly move = (event: PointerEvent) => {
    this.locate(event);
    this.moved = true;
  };

  private readonly turn = (event: WheelEvent) => {
    event.preventDefault();
    this.signals.send('wheel', 0, event.deltaY);
  };

  private readonly keyDown = (event: KeyboardEvent) => {
    // `keyup` isn't filtered this way, so a key still comes up after the focus has moved into a
    // field.
    if (!isTyping(event)) this.input.press(event.code);
  };

  private locate({ clientX, clientY }: MouseEvent): void {
    const { left, top, width, height } = this.three.canvas.getBoundingClientRect();
    const { pointer } = this.input;
    pointer.x = clientX - left;
    pointer.y = clientY - top;
    // From -1 to 1 with y upwards: on a canvas of 200 by 100, the point 150, 25 gives 0.5, 0.5.
    pointer.clipX = (pointer.x / width) * 2 - 1;
    pointer.clipY = 1 - (pointer.y / height) * 2;
    this.three.picker.forget();
  }
}

/** What is typed into a field is meant for the field. */
export function isTyping(event: KeyboardEvent): boolean {
  // At the window, `target` would name the host of a shadow tree, not the field inside it.
  const target = event.composedPath()[0];
  return (
    target instanceof HTMLElement &&
    (target.isContentEditable || /^(INPUT|TEXTAREA|SELECT)$/.test(target.tagName))
  );
}
