/*
 * Fits out the back of the cinema, on the level ground behind the seats. Doors, sign and film
 * window are measured from the back wall, with −y towards the screen; the popcorn stand has its
 * own origin and is turned to face the hall. The heights start from `rise`, so they follow the
 * floor if its slope changes.
 */
import { WOOD } from '../kit/finishes';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import { randomFrom, between } from '../kit/random';
import { ball, box, cylinder, tube } from '../kit/shapes';
import { moved } from '../kit/solid';
import { DEEP, rise, WIDE } from './hall';

const GOLD = '#e0b05c';

/** Behind the last row: the doors, the window that the film comes from, and popcorn. */
export function foyer(place: Place): void {
  // At y = 9 the climb is over and this gives 1.2. It holds for the counter at 6.6 as well, since
  // the floor is level from 5 on.
  const floor = rise(DEEP / 2);
  place.at(0, DEEP / 2, floor, 0, () => {
    for (const side of [-1, 1]) {
      // Each leaf is 1.2 wide, so centres at 0.62 leave a slit of 0.04 between the two. The handle
      // is moved back by `side` to sit near that slit.
      place.at(side * 0.62, -0.05, 0, 0, () => {
        place.put(box(1.2, 0.1, 2.4, 0.02), '#8e2f3a', { fine: 0.5 });
        place.at(-side * 0.42, -0.1, 0.8, 0, () => place.put(box(0.04, 0.06, 0.6, 0.01), GOLD));
      });
    }
    place.at(0, -0.05, 2.5, 0, () =>
      place.put(letters('SAÍDA', 0.24, 'sans', 0.03), '#a6f0c8', { glow: true }),
    );
    place.at(0, -0.06, 3.6, 0, () => {
      place.put(box(1.2, 0.1, 0.7, 0.02), '#2b2350', { fine: 0.8 });
      place.at(0, -0.06, 0.14, 0, () => place.put(box(0.8, 0.02, 0.4, 0), '#fff4d8', { glow: true }));
    });
  });
  place.at(-WIDE / 2 + 0.7, 6.6, floor, Math.PI / 2, () => popcorn(place));
}

/** A counter with a glass box full of it. */
function popcorn(place: Place) {
  place.block(2.6, 1);
  place.put(box(2.5, 0.75, 0.98, 0.03), '#f6e9cf', { fine: 0.4 });
  // Five red stripes, half a metre apart. The counter's front is at −0.375, so at −0.385 they
  // stand out from it.
  for (let i = 0; i < 10; i += 2)
    place.at(-1.12 + i * 0.25, -0.385, 0.06, 0, () =>
      place.put(box(0.24, 0.02, 0.86, 0), '#c8353c', { fine: 0.8 }),
    );
  place.at(0, 0, 0.98, 0, () =>
    place.put(box(2.7, 0.9, 0.06, 0.015), '#c98d55', { finish: WOOD, fine: 0.4 }),
  );
  // 1.04 is the counter's 0.98 and the 0.06 of its top.
  place.at(-0.55, 0.05, 1.04, 0, () => {
    for (const x of [-0.42, 0.42])
      for (const y of [-0.28, 0.28])
        place.put(
          tube(
            [
              [x, y, 0],
              [x, y, 0.95],
            ],
            0.02,
            5,
          ),
          GOLD,
        );
    place.put(box(0.9, 0.62, 0.1, 0.02), '#c8353c', { fine: 0.6 });
    place.at(0, 0, 0.95, 0, () => place.put(box(0.98, 0.7, 0.22, 0.05), '#c8353c', { fine: 0.6 }));
    place.at(0, -0.36, 0.99, 0, () =>
      place.put(letters('POP', 0.13, 'sans', 0.015), '#fff0c4', { glow: true }),
    );
    // A fixed seed heaps the popcorn the same way at each build. One more draw in between would
    // shift those that follow. The ranges stay within the posts at 0.42 and 0.28.
    const random = randomFrom(8);
    for (let i = 0; i < 70; i++)
      place.put(
        moved(
          ball(between(random, 0.035, 0.06), 5),
          between(random, -0.36, 0.36),
          between(random, -0.23, 0.23),
          0.12 + between(random, 0, 0.34),
        ),
        i % 3 ? '#fff3c9' : '#ffe08a',
        { glow: true, casts: false },
      );
    place.lamp([0, -0.1, 0.8], '#ffdf9e', 0.7, 0.08);
  });
  // The cups start at 0.4, clear of the box, which ends at about −0.06.
  for (let i = 0; i < 4; i++)
    place.at(0.4 + i * 0.2, -0.05, 1.04, 0, () => {
      place.put(cylinder(0.06, 0.2, 10, 0.005, 0.085), i % 2 ? '#c8353c' : '#fdf5e4');
      place.put(moved(ball(0.08, 8, 0.6), 0, 0, 0.2), '#ffe9ae');
    });
}
