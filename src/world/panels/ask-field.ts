/*
 * Lays a real form over the canvas, so that the browser handles typing and the phone's keyboard.
 * The owner moves it with place as its layout changes, and must call end, since the form hangs on
 * the page's body and not on the panel.
 */
import type { Area } from './card';

/** A line to type into, laid over the panel: letters are the page's own business, on phones above all. */
export class AskField {
  private readonly form = document.createElement('form');
  private readonly input = document.createElement('input');

  constructor({ hint, send }: { hint: string; send: string }, ask: (question: string) => void) {
    this.form.className = 'panelAsk on-world';
    Object.assign(this.input, {
      className: 'input',
      placeholder: hint,
      maxLength: 500,
      enterKeyHint: 'send',
    });
    this.input.setAttribute('aria-label', hint);
    const button = Object.assign(document.createElement('button'), {
      className: 'button main',
      textContent: send,
    });
    this.form.append(this.input, button);
    this.form.addEventListener('submit', (event) => {
      // Without this the browser would submit the form itself and load the page anew.
      event.preventDefault();
      ask(this.input.value);
      this.input.value = '';
    });
    document.body.append(this.form);
  }

  place({ x, y, width, height }: Area): void {
    // Plain numbers would be ignored by these styles, hence the unit.
    Object.assign(this.form.style, {
      left: `${x}px`,
      top: `${y}px`,
      width: `${width}px`,
      height: `${height}px`,
    });
  }

  end(): void {
    this.form.remove();
  }
}
