/**
 * Named actions on keys and buttons. The core only knows what is held down; the page tells it
 * (render/dom-input.ts), a test or a bot may do so as well.
 */
export class Input {
  /** Position on the canvas in pixels, and between -1 and 1 with y upwards, as 3D cameras take it. */
  readonly pointer = { x: 0, y: 0, clipX: 0, clipY: 0, down: false };
  /** Writes to the console what is pressed and let go, and the actions that are on. */
  debug = false;
  private readonly held = new Set<string>();
  private readonly actions = new Map<string, readonly string[]>();

  /** The action is on while any of these is held: key codes like "ArrowUp", or "pointer0". */
  define(action: string, ...codes: string[]): void {
    this.actions.set(action, codes);
  }

  state(action: string): boolean {
    const codes = this.actions.get(action);
    if (!codes) return false;
    for (const code of codes) if (this.held.has(code)) return true;
    return false;
  }

  press(code: string): void {
    const isNew = !this.held.has(code);
    this.held.add(code);
    if (this.debug && isNew) this.report(code, 'down');
  }

  release(code: string): void {
    if (this.held.delete(code) && this.debug) this.report(code, 'up');
  }

  /** Nothing is held any more, as when the page loses the keyboard. */
  releaseAll(): void {
    this.held.clear();
    this.pointer.down = false;
  }

  private report(code: string, change: 'down' | 'up'): void {
    const { x, y } = this.pointer;
    const on = [...this.actions.keys()].filter((action) => this.state(action));
    console.log(`${code} ${change} at ${Math.round(x)}, ${Math.round(y)}: ${on.join(', ') || 'no action'}`);
  }
}
