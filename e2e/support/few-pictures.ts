/**
 * Runs in every page of a journey. Without a graphics card, painting takes much of the computer, and nobody looks: so of a
 * canvas in the page only a picture now and then is really painted, with hard edges. The page's own scripts go through
 * every frame, and whatever is painted elsewhere (photos, sheets, textures) is whole.
 */
export function paintFewPictures(): void {
  /** Milliseconds from one picture to the next. */
  const APART = 10_000;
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

/**
 * Runs there, too. A world is drawn for as long as its page is open, sixty times a second where the computer can, and
 * whoever waits in it takes a processor from the journeys beside: fifteen times are enough to walk and to meet.
 */
export function goThroughFewFrames(): void {
  /** Milliseconds from one frame to the next. */
  const APART = 66;
  const frame = window.requestAnimationFrame.bind(window);
  let waiting = new Map<number, FrameRequestCallback>();
  let count = 0;
  let last = 0;
  let isDue = false;

  window.requestAnimationFrame = (callback) => {
    waiting.set(++count, callback);
    if (!isDue) {
      isDue = true;
      setTimeout(() => frame(go), last + APART - performance.now());
    }
    return count;
  };
  window.cancelAnimationFrame = (handle) => void waiting.delete(handle);

  function go(time: number): void {
    const all = waiting;
    waiting = new Map();
    isDue = false;
    last = performance.now();
    for (const callback of all.values())
      try {
        callback(time);
      } catch (error) {
        reportError(error);
      }
  }
}
