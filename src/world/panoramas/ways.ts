import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Panoramas } from './panoramas';
import type { TransitionObject } from './transition-object';

/** A marker stirs under the pointer, and leads on when it is clicked. */
export function openWays({ pointer }: Client, panoramas: Panoramas): End {
  let pointed: TransitionObject | undefined;
  return pointer.add<TransitionObject>('way', {
    find: () => panoramas.pointed,
    hover(marker) {
      if (pointed) pointed.isPointedAt = false;
      if (marker) marker.isPointedAt = true;
      pointed = marker;
    },
    click: (marker) => panoramas.follow(marker),
  });
}
