/**
 * Opening the graphics card keeps the page busy for a while. This stands in a script of its own that runs before the
 * others have come, and it needs none of them.
 */

/** Without a graphics card the processor draws. Smooth edges would cost it more than half of its pictures. */
const BY_PROCESSOR = /swiftshader|llvmpipe|softpipe|software|basic render/i;
/** Whether the device had a graphics card the last time. */
const KEY = 'hasGraphicsCard';

export const canvas = openCanvas();

/** What draws a canvas shows only once it is open, and then its edges stay as they are. */
function openCanvas(): HTMLCanvasElement {
  const hadCard = ask((kept) => kept.getItem(KEY)) === 'true';
  const { canvas, gl } = open(hadCard);
  const hasCard = gl !== null && !BY_PROCESSOR.test(nameOf(gl));
  if (!gl || hasCard === hadCard) return canvas;
  gl.getExtension('WEBGL_lose_context')?.loseContext();
  ask((kept) => kept.setItem(KEY, String(hasCard)));
  return open(hasCard).canvas;
}

function open(antialias: boolean) {
  const canvas = document.createElement('canvas');
  // Another size later would cost almost as much again.
  const sharpness = Math.min(window.devicePixelRatio, 2);
  canvas.width = Math.floor(window.innerWidth * sharpness);
  canvas.height = Math.floor(window.innerHeight * sharpness);
  const gl = canvas.getContext('webgl2', { antialias, stencil: false, powerPreference: 'high-performance' });
  return { canvas, gl };
}

function nameOf(gl: WebGL2RenderingContext): string {
  const names = gl.getExtension('WEBGL_debug_renderer_info');
  return String(gl.getParameter(names ? names.UNMASKED_RENDERER_WEBGL : gl.RENDERER));
}

/** Browsers may refuse it: then the card is looked for anew each time. */
function ask<T>(work: (kept: Storage) => T): T | undefined {
  try {
    // eslint-disable-next-line no-restricted-globals
    return work(localStorage);
  } catch {
    return undefined;
  }
}
