import type { Asked } from './link';

/** Fainter than this nobody is listened to. */
export const AUDIBLE = 0.05;
/** Somebody who steps out of hearing and back in isn't connected anew each time. */
const LINGER = 4000;

export interface Near {
  readonly volume: number;
  readonly nearAt: number;
}

/** The most members that are heard and seen at once: every one costs a connection and a picture to decode. */
export interface Limits {
  heard: number;
  seen: number;
}

/** Whom to ask for sound and picture: the loudest, which are the nearest. */
export function chooseNearest<T extends Near>(
  members: Iterable<T>,
  now: number,
  most: Limits,
): Map<T, Asked> {
  const order = [...members].sort((a, b) => b.volume - a.volume || b.nearAt - a.nearAt);
  return new Map(
    order.map((member, place) => {
      const near = now - member.nearAt < LINGER;
      return [member, { audio: near && place < most.heard, video: near && place < most.seen }];
    }),
  );
}
