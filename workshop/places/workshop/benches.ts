/*
 * Furnishes the working part of the shop: the tool wall with its long bench at the back, and two
 * tables in the middle, one for wood and one for clay. The pieces are drawn in nested local
 * frames, so an object given at z = 0 inside a bench frame stands on the bench top. Benches,
 * crates and the like come from tools.ts, goods from products.ts. Only the stools register seats,
 * through the sit function that the caller passes in.
 */
import { WOOD } from '../kit/finishes';
import { barStool, cup, pendant } from '../kit/indoor';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import type { Sit } from '../kit/room';
import { box, cylinder, lathe, tube } from '../kit/shapes';
import { turned } from '../kit/solid';
import { DEEP, EAVES } from './shell';
import { OAK, products } from './products';
import { crate, ladder, timber, toolWall, vice, workbench } from './tools';

export function backWall(place: Place) {
  // Half a turn against the back wall: local -y points into the room, and local x is mirrored, so
  // x = -5.6 here is x = 5.6 in the room.
  place.at(0, -DEEP / 2, 0, Math.PI, () => {
    place.at(0.6, 0, 1.08, 0, () => toolWall(place, 6.2, 1.6, 40));
    place.at(0.6, -0.42, 0, 0, () => {
      workbench(place, 6.4, 0.8);
      // The height 0.92 is the top of a workbench, legs of 0.84 plus a slab of 0.08. It is
      // repeated wherever something stands on a bench.
      place.at(-2.2, -0.2, 0.92, 0, () => vice(place));
      place.at(-1.2, 0.05, 0.92, 0.3, () => crate(place, '#d59a5e'));
      for (let i = 0; i < 5; i++)
        place.at(0.4 + i * 0.16, 0.15, 0.92, 0, () =>
          paintPot(place, ['#e2674e', '#efb24c', '#3f8f8c', '#5f86b0', '#f4ead6'][i] as string),
        );
      place.at(2.1, 0.05, 0.92, 0, () => products(place, 0, 1.5, 41));
    });
    // This panel belongs to the 'wall' screen in workshop/index.ts. Its middle is at 1.4 + 0.08 +
    // 1.35 / 2, about 2.15, and the frame shows 0.08 on every side. Move both together.
    place.at(-5.6, -0.03, 1.4, 0, () => {
      place.put(box(2.56, 0.08, 1.51, 0.01), '#2b3236', { fine: 0.5 });
      place.at(0, -0.045, 0.08, 0, () =>
        place.put(box(2.4, 0.01, 1.35, 0), '#39778c', {
          glow: true,
          fine: 0.4,
          tone: ({ z }) => 0.6 + z * 0.3,
        }),
      );
    });
    place.at(-8, 0, 0, 0, () => timber(place, 42));
    place.at(6.4, 0, 0, 0, () => {
      ladder(place);
      place.block(0.8, 1.3);
    });
    place.at(0.6, -0.03, 2.8, 0, () =>
      place.put(letters('FEITO À MÃO', 0.32, 'serif', 0.05), '#fff6e6', { fine: 1 }),
    );
  });
}

function paintPot(place: Place, color: string) {
  place.put(cylinder(0.06, 0.12, 14), '#c3cbd0');
  // The paint reaches from 0.118 to 0.124 and so ends 4 mm above the pot, where it can be seen.
  place.at(0, 0, 0.118, 0, () => place.put(cylinder(0.053, 0.006, 14), color, { casts: false }));
  // A band 4 mm wider in radius than the pot, so it covers the metal instead of sharing its
  // surface.
  place.at(0, 0, 0.03, 0, () => place.put(cylinder(0.064, 0.06, 14, 0), color, { casts: false }));
}

/** Two long tables in the middle with half-finished work and stools around them. */
export function benches(place: Place, sit: Sit) {
  // Here side is the index 0 or 1, not a sign. It chooses the work on the table, the lamp colour
  // and the first digit of the stool ids.
  for (const [side, x] of [-2.9, 2.9].entries()) {
    place.at(x, -0.9, 0, 0, () => {
      workbench(place, 3.2, 1.3);
      place.at(0, 0, 0.92, 0, () => (side === 0 ? woodwork(place) : pottery(place)));
      for (const [k, [dx, dy]] of (
        [
          [-0.8, 1.05],
          [0.8, 1.05],
          [-0.8, -1.05],
          [0.8, -1.05],
        ] as const
      ).entries()) {
        // At yaw 0 a sitter looks towards -y, so stools on the +y side stay as they are and those
        // on the other side turn round to face the table.
        place.at(dx, dy, 0, dy > 0 ? 0 : Math.PI, () => {
          // Adding side shifts the colours by one, so the second table starts with the second
          // colour.
          barStool(place, ['#e2674e', '#efb24c', '#3f8f8c', '#f4ead6'][(k + side) % 4] as string, '#b98555');
          place.block(0.3, 0.3);
          // Must be called inside this frame, because sit reads the place's current position and
          // yaw. The ids run from stool00 to stool13.
          sit(`stool${side}${k}`, 'stool', 0.79);
        });
      }
    });
    // The lamps hang under the name 'Roof', which the floor picture in workshop/index.ts leaves
    // out.
    for (const dx of [-0.9, 0.9])
      place.at(x + dx, -0.9, EAVES - 0.1, 0, () =>
        place.in('Roof', () => pendant(place, 0.75, side ? '#3f8f8c' : '#e2674e', 0.26, 1)),
      );
  }
}

function woodwork(place: Place) {
  // The seat is tilted by 0.2 radians on level legs, so it looks laid on and not yet fixed.
  const seat = turned(box(0.34, 0.34, 0.03, 0.01), 0.2);
  place.at(-0.95, 0.1, 0, 0.4, () => {
    place.at(0, 0, 0.3, 0, () => place.put(seat, '#f2d3a4', { finish: WOOD }));
    for (const [x, y] of [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ] as const)
      place.put(
        tube(
          [
            [x * 0.16, y * 0.16, 0],
            [x * 0.12, y * 0.12, 0.32],
          ],
          0.014,
          6,
        ),
        OAK,
      );
  });
  // Measured across the turned boards, one step comes to about 0.085. With boards 0.08 wide that
  // leaves a gap of a few millimetres.
  for (let i = 0; i < 5; i++)
    place.at(0.1 + i * 0.05, -0.25 + i * 0.1, 0.005, 0.25, () =>
      place.put(box(0.9, 0.08, 0.025, 0.004), i % 2 ? '#d59a5e' : '#f2d3a4', { finish: WOOD }),
    );
  place.at(1.1, 0.3, 0, 0.5, () => crate(place, OAK));
  place.at(0.3, 0.42, 0, 0.3, () => plan(place));
  place.at(-0.25, -0.4, 0, 0, () => cup(place, '#e2674e'));
}

/**
 * A drawing sheet with three outlined rooms, built from thin layers because nothing here draws
 * lines.
 */
function plan(place: Place) {
  place.put(box(0.6, 0.42, 0.004, 0), '#3d7ea0', { casts: false });
  for (const [x, y, w, d] of [
    [-0.1, 0, 0.26, 0.2],
    [0.14, 0.06, 0.12, 0.12],
    [0.12, -0.12, 0.2, 0.05],
  ] as const) {
    place.at(x, y, 0.004, 0, () => {
      place.put(box(w, d, 0.001, 0), '#f4f9fb', { casts: false });
      place.at(0, 0, 0.001, 0, () =>
        place.put(box(w - 0.014, d - 0.014, 0.001, 0), '#3d7ea0', { casts: false }),
      );
    });
  }
}

function pottery(place: Place) {
  place.at(-1, 0, 0, 0, () => {
    place.put(cylinder(0.2, 0.07, 24), '#8d979d');
    // The points are radius and height. The outline climbs the outside from the wheel at 0.07 to
    // the rim, then goes back down the inside to 0.2, which makes the pot hollow.
    place.put(
      lathe(
        [
          [0, 0.07],
          [0.07, 0.07],
          [0.13, 0.17],
          [0.09, 0.3],
          [0.11, 0.34],
          [0.09, 0.33],
          [0.07, 0.28],
          [0, 0.2],
        ],
        24,
      ),
      '#d98a63',
      { fine: 0.3 },
    );
  });
  for (let i = 0; i < 7; i++) {
    // The height goes through 0.12, 0.17, 0.22 and 0.27 and then starts again. The colours also
    // repeat after four, so a colour keeps its height.
    const tall = 0.12 + ((i * 5) % 4) * 0.05;
    place.at(-0.35 + i * 0.24, (i % 2) * 0.3 - 0.12, 0, 0, () =>
      place.put(
        lathe(
          [
            [0, 0],
            [0.05, 0],
            [0.08, tall * 0.5],
            [0.055, tall],
            [0.045, tall],
            [0, tall * 0.4],
          ],
          16,
        ),
        ['#e9a07c', '#f4ead6', '#d98a63', '#7fb3ad'][i % 4] as string,
        { fine: 0.3 },
      ),
    );
  }
  for (let i = 0; i < 3; i++)
    place.at(0.5 + i * 0.2, -0.42, 0, 0, () =>
      paintPot(place, ['#efb24c', '#3f8f8c', '#e2674e'][i] as string),
    );
}
