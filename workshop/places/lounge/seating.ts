/*
 * Furnishes the lounge with a sitting corner that can be set up more than once, and a fixed middle
 * part with standing tables, hanging globes and a planted wall. Both nest place.at calls, so
 * furniture, blocked ground and seats are given relative to the group they belong to. Seats are
 * announced through the sit callback from inside those groups, while the globes and the planted
 * wall take their positions from the room sizes in shell.
 */
import { WOOD } from '../kit/finishes';
import { cup, pottedPlant, roundTable, rug, sofa } from '../kit/indoor';
import { arcLamp } from '../kit/lounge-things';
import type { Place } from '../kit/place';
import type { Sit } from '../kit/room';
import { foliage } from '../kit/plants';
import { ball, box, tube } from '../kit/shapes';
import { HIGH, WIDE } from './shell';

/** Two sofas and an armchair round a low table on a carpet. */
export function corner(
  place: Place,
  sit: Sit,
  x: number,
  y: number,
  [main, accent, light]: [string, string, string],
  id: string,
) {
  place.at(x, y, 0, 0, () => {
    rug(place, 4.2, 3.3, [light, accent, light, '#f7ecd9'], false);
    place.at(0, 1.45, 0, 0, () => {
      sofa(place, 2.5, main, [accent, light]);
      place.block(2.5, 0.9);
      // k only numbers the seats, and side moves them along the sofa: id 'a' gives sofaa0, sofaa1
      // and sofaa2. Two corners with the same id would therefore repeat seat names.
      for (const [k, side] of [-0.72, 0, 0.72].entries())
        place.at(side, -0.05, 0, 0, () => sit(`sofa${id}${k}`, 'sofa', 0.5));
    });
    // A turn of −π/2 points the sofa's −y side towards −x, at the table in the middle.
    place.at(2.2, -0.3, 0, -Math.PI / 2, () => {
      sofa(place, 1.9, main, [light]);
      place.block(1.9, 0.9);
      for (const [k, side] of [-0.38, 0.38].entries())
        place.at(side, -0.05, 0, 0, () => sit(`side${id}${k}`, 'sofa', 0.5));
    });
    place.at(-1.75, -0.35, 0, Math.PI / 2 - 0.2, () => {
      sofa(place, 0.98, accent);
      place.block(0.95, 0.9);
      place.at(0, -0.05, 0, 0, () => sit(`chair${id}`, 'armchair', 0.5));
    });
    roundTable(place, 0.52, 0.38, '#e8bd8a');
    place.block(0.9, 0.9);
    // 0.38 is the height given to roundTable, so the cup and the slab beside it must follow if the
    // table changes.
    place.at(0.16, 0.1, 0.38, 0, () => cup(place, '#ffffff'));
    place.at(-0.2, -0.12, 0.38, 0.4, () => place.put(box(0.24, 0.3, 0.03, 0.004), accent));
    place.at(-1.6, 1.6, 0, 0, () => {
      arcLamp(place, light);
      place.block(0.3, 0.3);
    });
    place.at(2.35, 1.75, 0, 0, () => {
      // Only the first character counts: 'a' passes 97, and ids that begin alike pass the same
      // number.
      pottedPlant(place, 1.8, '#d9744f', '#4f8f55', id.charCodeAt(0));
      place.block(0.5, 0.5);
    });
  });
}

/** Standing tables, a carpet before the stage, globes overhead and a wall of living plants. */
export function middle(place: Place) {
  place.at(-2.5, -0.6, 0, 0, () => rug(place, 8.4, 4.4, ['#e9dcc4', '#5f8f86', '#f4ead6'], true));
  for (const [i, [x, y]] of (
    [
      [-3.4, 3.6],
      [-1.2, 4.9],
      [0.9, 3.2],
    ] as const
  ).entries()) {
    place.at(x, y, 0, 0, () => {
      roundTable(place, 0.36, 1.06, '#efc08a', '#f7f1e6');
      place.block(0.6, 0.6);
      place.at(0.1, 0.05, 1.06, 0, () => cup(place, '#ffffff'));
      place.at(-0.08, -0.06, 1.06, 0, () =>
        pottedPlant(place, 0.34, ['#e2674e', '#efb24c', '#5f8f86'][i] as string, '#6fae62', 600 + i),
      );
    });
  }
  for (const [x, y, drop, size] of [
    [-3.2, -1, 1.5, 0.42],
    [-2, 0.2, 1.1, 0.32],
    [-0.9, -1, 1.8, 0.27],
    [-2.4, -2, 0.9, 0.24],
  ] as const) {
    // The origin is the ceiling's underside and the globe hangs down from it. The first one ends
    // at 4.6 − 1.5 − 2 × 0.42 = 2.26 above the floor.
    place.in('Ceiling', () => place.at(x, y, HIGH, 0, () => globe(place, drop, size)));
  }
  place.at(-WIDE / 2, -3.4, 0.5, Math.PI / 2, () => {
    place.at(0, -0.05, 0, 0, () => place.put(box(5.2, 0.1, 3, 0.02), '#b98555', { finish: WOOD, fine: 0.4 }));
    const greens = ['#6f9f4b', '#8fbe56', '#4f8a55', '#b3cf6a'];
    for (let i = 0; i < 24; i++) {
      // Eight columns, centred on 0, by three rows: i = 10 gives u = −1.5 and v = 1. Since 8 is a
      // multiple of 4, the colours would line up in columns if v were not added to their index
      // below.
      const [u, v] = [(i % 8) - 3.5, Math.floor(i / 8)];
      foliage(
        place,
        [{ centre: [u * 0.62, -0.18, 0.55 + v * 0.93], reach: [0.45, 0.16, 0.6], sprays: 13, size: 0.5 }],
        greens[(i * 5 + v) % 4] as string,
        620 + i,
        i % 2 === 0,
      );
    }
  });
}

function globe(place: Place, drop: number, size: number) {
  place.put(
    tube(
      [
        [0, 0, 0],
        [0, 0, -drop],
      ],
      0.006,
      4,
    ),
    '#34393e',
    { casts: false },
  );
  // The centre lies one radius below the wire's end, so the ball just touches it.
  place.at(0, 0, -drop - size, 0, () =>
    place.put(ball(size, 24), '#fff3d9', {
      glow: true,
      casts: false,
      tone: ({ z }) => 0.94 + (z / size) * 0.06,
    }),
  );
}
