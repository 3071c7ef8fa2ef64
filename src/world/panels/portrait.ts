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
  // They move as they breathe; the picture stands still.
  const at = { x: head.x, y: head.y, z: head.z + EYES };
  const x = pose.at.x - at.x;
  const y = pose.at.y - at.y;
  const far = Math.hypot(x, y) || 1;
  const frame = () => {
    const shape = display.canvas.clientHeight > display.canvas.clientWidth ? 'tall' : 'wide';
    const away = AWAY[shape];
    const eye = { x: at.x + (x / far) * away, y: at.y + (y / far || 1) * away, z: at.z };
    view.shot = { eye, at, aside: ASIDE[shape] };
  };
  frame();
  // A phone may be turned in the middle of a talk.
  const resized = display.on('resized', frame);
  return () => {
    display.off(resized);
    view.shot = undefined;
  };
}
