/**
 * Runs in every page of a journey. Without a graphics card, painting takes much of the computer, and nobody looks: so of a
 * canvas in the page only a picture now and then is really painted, with hard edges. The page's own scripts go through
 * every frame, and whatever is painted elsewhere (photos, sheets, textures) is whole.
 */
export function paintFewPictures(): void {
  /** Milliseconds from one picture to the next. */
  const APART = 2000;
  const card = WebGL2RenderingContext.prototype;
  const states = new WeakMap<object, { elsewhere: boolean; paints: boolean; next: number }>();
  const stateOf = (gl: object) =>
    states.get(gl) ?? states.set(gl, { elsewhere: false, paints: false, next: 0 }).get(gl)!;

  const getContext: (kind: string, wishes?: object) => unknown = HTMLCanvasElement.prototype.getContext;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, kind: string, wishes?: object) {
    return getContext.call(this, kind, kind === 'webgl2' ? { ...wishes, antialias: false } : wishes);
  } as HTMLCanvasElement['getContext'];

  const { bindFramebuffer } = card;
  card.bindFramebuffer = function (target, buffer) {
    if (target !== this.READ_FRAMEBUFFER) stateOf(this).elsewhere = buffer !== null;
    bindFramebuffer.call(this, target, buffer);
  };

  for (const name of [
    'clear',
    'drawArrays',
    'drawElements',
    'drawArraysInstanced',
    'drawElementsInstanced',
  ] as const) {
    const paint = card[name] as (...words: number[]) => void;
    card[name] = function (this: WebGL2RenderingContext, ...words: number[]) {
      const state = stateOf(this);
      const isShown = !state.elsewhere && (this.canvas as HTMLCanvasElement).isConnected;
      if (isShown && !state.paints) {
        if (performance.now() < state.next) return;
        state.paints = true;
        // A picture is painted in one go.
        queueMicrotask(() => Object.assign(state, { paints: false, next: performance.now() + APART }));
      }
      paint.apply(this, words);
    };
  }
}
