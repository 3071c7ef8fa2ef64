import { viewOf } from '../../model/room';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/** Metres. */
const A_STEP = 0.3;
/** Whoever stands still for so many milliseconds and pictures looks about, and is to see everything. */
const A_LOOK = 1000;
const PICTURES = 5;
/** A page in the background draws none. */
const LONGEST = 3000;

/**
 * Whoever sees the ground can walk on it: all that would hold up the first step waits for it. Where nobody walks nothing
 * waits. Returns the end of waiting.
 */
export function afterFirstStep(client: Client, then: (hasWalked: boolean) => void): End {
  const { engine, pose, room } = client;
  if (viewOf(room) !== 'deep') {
    then(false);
    return () => undefined;
  }
  const { x, y } = pose.at;
  /** By the engine's clock, which stands while the page waits for the graphics card. */
  let looked = 0;
  let pictures = 0;
  const end = () => {
    window.clearTimeout(timer);
    engine.off(stepped);
  };
  const hasWalked = () => Math.hypot(pose.at.x - x, pose.at.y - y) > A_STEP;
  const go = () => {
    end();
    then(hasWalked());
  };
  const timer = window.setTimeout(go, LONGEST);
  const stepped = engine.on('stepped', (delta) => {
    looked += delta;
    const hasLooked = (pictures += 1) >= PICTURES && looked >= A_LOOK;
    if (hasLooked || hasWalked()) go();
  });
  return end;
}
