import type { Figure } from '../characters/crowd/figure';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/** Metres from the face, and from the neck's joint up to between the eyes. */
const AWAY = { wide: 1.2, tall: 0.95 };
const EYES = 0.09;
/** Where the face is in the picture, from its middle. */
const ASIDE = { wide: { x: -0.27, y: -0.06 }, tall: { x: 0, y: -0.28 } };

/** Looks somebody in the face, beside what they say. Headsets look for themselves. */
export function frameSpeaker({ view, pose, headset, display }: Client, { head }: Figure): End {
  if (headset) return () => undefined;
  const isTall = display.canvas.clientHeight > display.canvas.clientWidth;
  const away = isTall ? AWAY.tall : AWAY.wide;
  const x = pose.at.x - head.x;
  const y = pose.at.y - head.y;
  const far = Math.hypot(x, y) || 1;
  // They move as they breathe; the picture stands still.
  const at = { x: head.x, y: head.y, z: head.z + EYES };
  const eye = { x: at.x + (x / far) * away, y: at.y + (y / far || 1) * away, z: at.z };
  view.shot = { eye, at, aside: isTall ? ASIDE.tall : ASIDE.wide };
  return () => (view.shot = undefined);
}
