/**
 * Runs in every page of a journey. Without a graphics card, painting takes much of the computer, and nobody looks: so what
 * would go to a canvas in the page isn't painted, and nothing is blurred or throws a shadow. The page's own scripts go
 * through every frame, and whatever is painted elsewhere (photos, sheets, textures) is whole.
 */
export function paintNothingInPages(): void {
  const plain = new CSSStyleSheet();
  plain.replaceSync(
    '* { backdrop-filter: none !important; box-shadow: none !important; filter: none !important; }',
  );
  document.adoptedStyleSheets.push(plain);

  const card = WebGL2RenderingContext.prototype;
  const paintElsewhere = new WeakSet<object>();

  const { bindFramebuffer } = card;
  card.bindFramebuffer = function (target, buffer) {
    if (target !== this.READ_FRAMEBUFFER)
      if (buffer) paintElsewhere.add(this);
      else paintElsewhere.delete(this);
    bindFramebuffer.call(this, target, buffer);
  };

  for (const name of [
    'clear',
    'drawArrays',
    'drawElements',
    'drawArraysInstanced',
    'drawElementsInstanced',
    // Pictures to paint with.
    'texImage2D',
    'texSubImage2D',
    'compressedTexSubImage2D',
    'generateMipmap',
  ] as const) {
    const paint = card[name] as (...words: unknown[]) => void;
    card[name] = function (this: WebGL2RenderingContext, ...words: unknown[]) {
      if (paintElsewhere.has(this) || !(this.canvas as HTMLCanvasElement).isConnected)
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
  const waiting = new Map<number, FrameRequestCallback>();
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
    isDue = false;
    last = performance.now();
    for (const [handle, callback] of [...waiting]) {
      // One of those before may have called it off.
      if (!waiting.delete(handle)) continue;
      try {
        callback(time);
      } catch (error) {
        reportError(error);
      }
    }
  }
}
