import type { ThreeRenderComponent } from '../../engine/render';
import type { End } from '../client/part';

/** Milliseconds within which a graphics card that has time to spare is done with a picture. */
const QUICK = 100;
const STIRS = ['keydown', 'pointerdown', 'wheel', 'resize'];

/**
 * A slow graphics card has several pictures waiting, and a step is seen only after all of them. So the first picture
 * stays until the user does something, and from then on the card gets one at a time: until the returned function is
 * called.
 */
export function holdStill(display: ThreeRenderComponent): End {
  const holding = new AbortController();
  const { signal } = holding;
  const stirred = new Promise((resolve) => {
    for (const name of STIRS) window.addEventListener(name, resolve, { capture: true, signal });
  });
  const rest = async () => {
    display.still = true;
    const since = performance.now();
    await display.whenDone();
    if (performance.now() - since > QUICK) await stirred;
    else end();
    if (!signal.aborted) display.still = false;
  };
  const drawn = display.on('drawn', () => void rest());
  const end = () => {
    holding.abort();
    display.off(drawn);
    display.still = false;
  };
  void rest();
  return end;
}
