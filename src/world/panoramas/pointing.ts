/*
 * On engine steps this marks the marker that `panoramas` reports under the pointer, and on a click
 * it follows that marker. The two halves share no state: stepping keeps the last marked one in
 * `pointed`, while a click asks `panoramas` afresh. The returned end undoes both registrations and
 * the cursor.
 */
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Panoramas } from './panoramas';
import type { TransitionObject } from './transition-object';

/** A marker stirs under the pointer, and leads on when it is clicked. */
export function pointAtMarkers(client: Client, panoramas: Panoramas): End {
  const { engine, display, clickers, view } = client;
  const hovers = matchMedia('(hover: hover)').matches;
  let pointed: TransitionObject | undefined;

  const stepped = engine.on('stepped', () => {
    if (!hovers || view.cameraMove) return;
    const now = panoramas.pointed;
    // Written before the comparison below, so the cursor is set again on each step over the same
    // marker.
    if (now) display.canvas.style.cursor = 'pointer';
    if (now === pointed) return;
    if (pointed) pointed.isPointedAt = false;
    if (now) now.isPointedAt = true;
    else display.canvas.style.cursor = '';
    pointed = now;
  });
  const click = () => {
    const marker = panoramas.pointed;
    if (marker) panoramas.follow(marker);
    return marker !== undefined;
  };
  clickers.push(click);
  return () => {
    engine.off(stepped);
    clickers.splice(clickers.indexOf(click), 1);
    display.canvas.style.cursor = '';
  };
}
