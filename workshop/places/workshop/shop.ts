/*
 * Furnishes the selling side of the shop: goods along the east wall, a stepped table, the counter
 * with its shelves, and a corner to read in. Each part sets up a frame against its wall and works
 * in local coordinates, with local -y as the side that faces the room. Most goods come from
 * products with fixed seeds, so the shelves look the same at every build. What hangs from above
 * goes into the group 'Roof'.
 */
import { WOOD } from '../kit/finishes';
import { cup, pendant, pottedPlant, rug, shelves, sofa } from '../kit/indoor';
import type { Place } from '../kit/place';
import type { Sit } from '../kit/room';
import { box, cylinder, prism, tube } from '../kit/shapes';
import { moved, turned, type Point } from '../kit/solid';
import { bicycle } from '../plaza/street-life';
import { EAVES, WIDE } from './shell';
import { OAK, products } from './products';

const TEAL = '#3f7f7c';

/** Shelves of finished things along the east wall. */
export function wallOfGoods(place: Place) {
  // The turn makes local -y point west into the room, and local x runs along the wall.
  place.at(WIDE / 2, 1.2, 0, -Math.PI / 2, () => {
    for (const x of [-2.7, 0, 2.7]) {
      place.at(x, -0.2, 0, 0, () => {
        for (const side of [-1.24, 1.24])
          place.at(side, 0, 0, 0, () => place.put(box(0.05, 0.4, 2.5, 0.006), TEAL, { fine: 0.4 }));
        place.at(0, 0.18, 0, 0, () => place.put(box(2.44, 0.03, 2.5, 0), '#f6ead6', { fine: 0.3 }));
        place.block(2.6, 0.5);
        place.at(0, 0.19, 0, 0, () =>
          shelves(place, 2.42, [0.2, 0.75, 1.25, 1.75, 2.25], 0.38, OAK, (z, width, row) =>
            products(place, z, width, 60 + row * 7 + Math.round(x)),
          ),
        );
      });
    }
  });
}

/** A stepped table of new things, and a bicycle that waits for its owner. */
export function display(place: Place) {
  place.at(5.2, 3.4, 0, 0.3, () => {
    place.block(1.6, 1);
    // The lower step is 1.5 wide and the upper one 0.95, both 0.5 high, so their tops are at 0.5
    // and 1.
    for (const [i, size] of [1.5, 0.95].entries())
      place.at(0, 0, i * 0.5, 0, () =>
        place.put(box(size, size * 0.62, 0.5, 0.02), i ? OAK : '#f6ead6', { finish: WOOD, fine: 0.25 }),
      );
    products(place, 1, 0.9, 90);
    // The front ledge of the lower step lies between y = -0.465 and about -0.295. The four things
    // stand in the middle of it.
    place.at(0, -0.38, 0, 0, () => products(place, 0.5, 1.2, 91));
  });
  place.at(7.6, -4.6, 0, 1.1, () => {
    bicycle(place, '#e2674e');
    place.block(1.6, 0.5);
  });
}

export function counter(place: Place) {
  // The origin is on the west wall and local -y points into the room. The counter stands 1.9 out,
  // which leaves a lane for the seller, whose spot in workshop/index.ts depends on it.
  place.at(-WIDE / 2, 3.1, 0, Math.PI / 2, () => {
    shelves(place, 4.2, [1.35, 1.85, 2.35], 0.32, OAK, (z, width, row) =>
      products(place, z, width, 110 + row),
    );
    place.at(0, -1.9, 0, 0, () => {
      place.block(4, 0.9);
      place.put(box(3.8, 0.66, 0.98, 0.015), TEAL, { fine: 0.25 });
      for (let i = 0; i < 5; i++)
        place.at(-1.5 + i * 0.75, -0.335, 0.12, 0, () =>
          place.put(box(0.66, 0.03, 0.74, 0.012), '#4f9a94', { fine: 0.3 }),
        );
      // The top runs from 0.98 to 1.03. Everything on the counter starts from 1.03.
      place.at(0, 0, 0.98, 0, () => place.put(box(4, 0.82, 0.05, 0.012), OAK, { finish: WOOD, fine: 0.2 }));
      place.at(0.9, 0, 1.03, 0, () => till(place));
      place.at(-1.2, -0.05, 1.03, 0, () => products(place, 0, 0.9, 120));
      // A stack of three boxes: each starts where the last one ends, is a little smaller and is
      // turned 0.25 further.
      for (let i = 0; i < 3; i++)
        place.at(0.1, 0.1, 1.03 + i * 0.1, i * 0.25, () =>
          place.put(
            box(0.34 - i * 0.05, 0.26 - i * 0.03, 0.1, 0.008),
            ['#d9b17c', '#e2674e', '#f4ead6'][i] as string,
          ),
        );
      for (const x of [-1.3, 0, 1.3])
        place.at(x, 0, EAVES + 0.3, 0, () =>
          place.in('Roof', () => pendant(place, 1.35, '#efb24c', 0.2, 0.9)),
        );
    });
  });
  place.at(-WIDE / 2 + 0.7, 6.1, 0, 0, () => {
    pottedPlant(place, 2, '#e2674e', '#5c9a58', 130);
    place.block(0.5, 0.5);
  });
}

function till(place: Place) {
  place.put(box(0.34, 0.3, 0.08, 0.012), '#f4ead6');
  place.at(0, 0.04, 0.07, 0, () => place.put(turned(box(0.32, 0.02, 0.24, 0.006), -0.35), '#2b3236'));
  place.at(0, 0.02, 0.085, 0, () =>
    place.put(turned(moved(box(0.28, 0.004, 0.2, 0), 0, -0.012, 0.012), -0.35), '#8fd0d6', {
      glow: true,
      casts: false,
    }),
  );
}

export function readingCorner(place: Place, sit: Sit) {
  place.at(-6.2, -2.6, 0, 0, () => {
    rug(place, 3.4, 2.8, ['#e9a07c', '#f6ead6', '#3f8f8c', '#f6ead6'], true);
    // A quarter turn, so those on the sofa look along +x at the round table.
    place.at(-1.7, 0, 0, Math.PI / 2, () => {
      sofa(place, 2.1, TEAL, ['#efb24c', '#f4ead6']);
      place.block(2.1, 0.9);
      // The calls to sit belong inside this frame, since they take over the sofa's position and
      // yaw. They give the ids sofa0 and sofa1.
      for (const [k, x] of [-0.45, 0.45].entries()) place.at(x, 0, 0, 0, () => sit(`sofa${k}`, 'sofa', 0.5));
    });
    place.put(cylinder(0.42, 0.36, 24, 0.02), '#d59a5e', { finish: WOOD, fine: 0.2 });
    place.block(0.7, 0.7);
    place.at(0.1, 0, 0.36, 0, () => cup(place, '#ffffff'));
    place.at(-1.8, 1.75, 0, 0, () => {
      pottedPlant(place, 1.6, '#f4ead6', '#6fae62', 140);
      place.block(0.5, 0.5);
    });
  });
  // The squared sine makes four sags between x = -7 and 7. The string is at 3.05 at both ends and
  // in the middle, and 0.114 lower at i = 2.
  const bunting = Array.from({ length: 15 }, (_, i): Point => [
    -7 + i,
    0,
    EAVES - 0.35 - 0.12 * Math.sin((i / 14) * Math.PI * 4) ** 2,
  ]);
  place.in('Roof', () =>
    place.at(0, 4.9, 0, 0, () => {
      place.put(tube(bunting, 0.006, 3), '#fffaf0', { casts: false });
      // One flag at each point of the string, so they hang at its exact height. The quarter turn
      // stands the flat triangle up with its tip down.
      bunting.forEach(([x, , z], i) => {
        const flag = turned(
          prism(
            [
              [-0.14, 0],
              [0, -0.3],
              [0.14, 0],
            ],
            0.004,
          ),
          Math.PI / 2,
        );
        place.at(x, 0, z, 0, () =>
          place.put(flag, ['#e2674e', '#efb24c', '#3f8f8c', '#f4ead6'][i % 4] as string, {
            casts: false,
            fine: 1,
          }),
        );
      });
    }),
  );
}
