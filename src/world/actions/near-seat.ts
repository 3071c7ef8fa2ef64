import { defineNear } from './registry';
import { seatOf } from './seat';

// Whoever comes near sits down, once: they may get up and go. On tiles the places around the thing are seats.
defineNear('sittable', (_param, { flat, walk }, target) => ({
  enter() {
    const seat = flat ? undefined : seatOf(target);
    if (seat) walk?.move(seat, seat);
  },
  leave: () => undefined,
}));
