/*
 * Builds the cinema's hall: a floor that climbs, walls painted as an evening town, stars above,
 * and a stage with the screen. The hall is centred on the origin, with the screen at −y. `rise`
 * sets the height of whatever follows the floor, and the walls take their colours by height from
 * `dusk`. Each wall is drawn in a turned frame whose −y points into the hall, so the things on it
 * need no case for each side. Random parts have fixed seeds and come out alike at each build.
 */
import { SKY } from '../kit/finishes';
import { letters } from '../kit/letters';
import { curtain } from '../kit/lounge-things';
import type { Place } from '../kit/place';
import { between, randomFrom } from '../kit/random';
import { ball, board, box, lathe, sheet } from '../kit/shapes';
import { insideOut, moved, type Point } from '../kit/solid';

export const WIDE = 12;
export const DEEP = 18;
/**
 * `foot` is the height of the picture's lower edge; the stage before it is 0.5 high.
 */
export const SCREEN = { width: 8, height: 4.5, foot: 0.95 } as const;
const HIGH = 7.2;
const GOLD = '#e0b05c';

/** How high the floor is: it climbs from the first row to the last. */
export const rise = (y: number) => 1.2 * Math.min(1, Math.max(0, (y + 4) / 9));

/** The evening sky as it is painted on the walls, by height. */
const DUSK: [z: number, red: number, green: number, blue: number][] = [
  [0, 255, 150, 92],
  [1.6, 240, 112, 104],
  [3, 150, 84, 140],
  [4.8, 66, 66, 140],
  [HIGH, 30, 38, 98],
];

/**
 * Finds the first height not below `z` and mixes its colour with the one before. At 2.3 that is
 * halfway from 1.6 to 3, so rgb(195, 98, 122). On the ground the search gives 0, which is raised
 * to 1 because there must be a colour before it.
 */
function dusk(z: number): string {
  const above = Math.max(
    1,
    DUSK.findIndex(([height]) => height >= z),
  );
  const [from, to] = [DUSK[above - 1]!, DUSK[above]!];
  const share = Math.min(1, Math.max(0, (z - from[0]) / (to[0] - from[0])));
  const part = (k: 1 | 2 | 3) => Math.round(from[k] + (to[k] - from[k]) * share);
  return `rgb(${part(1)}, ${part(2)}, ${part(3)})`;
}

export function hall(place: Place): void {
  place.in('Hall', () => {
    floor(place);
    walls(place);
    stars(place);
  });
  place.in('Screen', () => proscenium(place));
  // So much light that one finds one's seat.
  for (const y of [-3.5, 1.5, 6.5]) place.lamp([0, y, 5.4], '#cdb9f2', 5.5, 1.2);
}

function floor(place: Place) {
  // `from` and `to` are shares of the depth: 0.2 starts at y = −5.4. Over the full depth, 36
  // pieces put an edge at each half metre, so the bends of `rise` at −4 and 5 are met exactly.
  const carpet = (wide: number, lift: number, from = 0, to = 1) =>
    sheet(1, 36, (u, v): Point => {
      const y = (from + (to - from) * v - 0.5) * DEEP;
      return [(u - 0.5) * wide, y, rise(y) + lift];
    });
  place.put(carpet(WIDE, 0), '#4a3560', { fine: 0.35 });
  // The way to the seats.
  place.put(carpet(1.7, 0.006, 0.2), GOLD, { fine: 0.5, casts: false });
  // Narrower than the gold by 0.1 on each side, which leaves a border, and lifted above it so the
  // two don't flicker.
  place.put(carpet(1.5, 0.012, 0.2), '#a5323a', { fine: 0.35, casts: false });
  // Six pairs of lights, from −3.5 to 4, just outside the gold at 0.85.
  for (let y = -3.5; y < 5; y += 1.5)
    for (const x of [-0.92, 0.92])
      place.at(x, y, rise(y), 0, () =>
        place.put(box(0.05, 0.22, 0.03, 0), '#ffd48a', { glow: true, casts: false }),
      );
}

function walls(place: Place) {
  const painted = { fine: 0.6, tone: ({ z }: { z: number }) => dusk(z) };
  for (const side of [-1, 1]) {
    // The opposite turns make both walls face inwards.
    place.at((side * WIDE) / 2, 0, 0, side * (-Math.PI / 2), () => {
      place.put(board(DEEP, HIGH), '#ffffff', painted);
      skyline(place, side);
      for (const along of [-6.3, -2.1, 2.1, 6.3]) place.at(along, 0, 0, 0, () => sconce(place));
    });
  }
  place.at(0, DEEP / 2, 0, 0, () => place.put(board(WIDE, HIGH), '#ffffff', painted));
  place.at(0, -DEEP / 2, 0, Math.PI, () => place.put(board(WIDE, HIGH), '#2b2350', { fine: 0.8 }));
  place.at(0, 0, HIGH, 0, () => place.put(box(WIDE, DEEP, 0.1, 0), '#1f2758', { fine: 0.8 }));
}

/** Roofs of the town before the evening sky, in two rows. */
function skyline(place: Place, seed: number) {
  // The seed differs with the side, 69 or 71, so each wall has a town of its own.
  const random = randomFrom(70 + seed);
  for (const [row, color, low] of [
    [0, '#8c4a72', 2.1],
    [1, '#4b2f62', 1.5],
  ] as const) {
    let x = -DEEP / 2;
    while (x < DEEP / 2 - 0.4) {
      // The last roof is cut to what is left: at x = 7.8 a width of 1.6 becomes 1.2. Less than 0.4
      // at the end stays open, as no house would fit there.
      const wide = Math.min(between(random, 0.9, 1.9), DEEP / 2 - x);
      const tall = low + between(random, 0, 0.9);
      // The second row stands 0.04 nearer, so its lower and darker roofs cover the feet of the
      // first.
      place.at(x + wide / 2, -0.03 - row * 0.04, 0, 0, () => {
        place.put(box(wide, 0.04, tall, 0), color, { fine: 0.9 });
        if (row === 1)
          for (let i = 0; i < 2; i++)
            place.at(between(random, -0.3, 0.3) * wide, -0.03, tall - between(random, 0.25, 0.5), 0, () =>
              place.put(board(0.1, 0.14), '#ffd27a', { glow: true, casts: false }),
            );
      });
      x += wide;
    }
  }
}

/** A brass shell on the wall that throws its light up. */
function sconce(place: Place) {
  const bowl = lathe(
    [
      [0.02, 0],
      [0.2, 0.1],
      [0.28, 0.3],
    ],
    14,
  );
  place.at(0, -0.2, 2.75, 0, () => {
    place.put(bowl, GOLD, { fine: 1 });
    // The same bowl turned inside out, 0.01 higher, gives a glowing inner face while the outside
    // stays brass.
    place.put(insideOut(moved(bowl, 0, 0, 0.01)), '#fff0c8', { glow: true, casts: false });
    place.lamp([0, -0.25, 0.55], '#ffd7b0', 1.1, 0.15);
  });
}

function stars(place: Place) {
  const random = randomFrom(12);
  for (let i = 0; i < 90; i++) {
    const size = between(random, 0.014, 0.04);
    // 0.48 of each size keeps the stars off the walls, by 0.24 at the sides and 0.36 at the ends.
    place.at(between(random, -0.48, 0.48) * WIDE, between(random, -0.48, 0.48) * DEEP, HIGH - 0.03, 0, () =>
      place.put(ball(size, 5), '#fff3d0', { glow: true, casts: false }),
    );
  }
}

/** The screen in its golden frame, between curtains. */
function proscenium(place: Place) {
  const { width, height, foot } = SCREEN;
  // After this half turn −y points to the seats: the picture at −0.28, title and frame at −0.3,
  // curtains at −0.5, the stage's edge at −1.02. The order of these depths decides what covers
  // what.
  place.at(0, -DEEP / 2, 0, Math.PI, () => {
    place.at(0, -0.5, 0, 0, () => place.put(box(WIDE, 1, 0.5, 0.03), '#7a3b34', { fine: 0.5 }));
    place.at(0, -1.02, 0.42, 0, () => place.put(box(WIDE, 0.04, 0.06, 0), GOLD, { fine: 1 }));
    place.at(0, -0.28, foot, 0, () =>
      place.put(board(width, height), '#ffd9c9', { finish: SKY, glow: true, casts: false }),
    );
    // Seen until the film has come.
    place.at(0, -0.3, foot + height / 2 - 0.3, 0, () =>
      place.put(letters('ANOITECER', 0.62, 'serif', 0.005), '#fffaf0', { glow: true, casts: false }),
    );
    for (const side of [-1, 1]) {
      // Half the post's 0.18 is added to half the picture's width, so its inner edge meets the
      // picture at 4.
      place.at(side * (width / 2 + 0.09), -0.3, foot - 0.14, 0, () =>
        place.put(box(0.18, 0.16, height + 0.28, 0.03), GOLD, { fine: 0.8 }),
      );
      // Centred at 5.05 and 1.9 wide, a curtain fills the space from the frame to the wall at 6.
      place.at(side * (width / 2 + 1.05), -0.5, 0.5, 0, () => curtain(place, 1.9, 5.6, '#b32f36'));
    }
    // The lower rail is set down by its own height of 0.18, so its top meets the picture's edge.
    for (const z of [foot - 0.18, foot + height])
      place.at(0, -0.3, z, 0, () => place.put(box(width + 0.36, 0.16, 0.18, 0.03), GOLD, { fine: 0.8 }));
    // A short curtain above, in three swags.
    for (const x of [-4, 0, 4])
      place.at(x, -0.62, 0, 0, () => {
        // Each swag is 4 wide, and three of them span the hall's 12. It hangs 1 down at its ends
        // and 1.55 in the middle, to 5.65, which just clears the frame's top at 5.63.
        const swag = sheet(10, 5, (u, v): Point => [
          (u - 0.5) * 4,
          -0.1 * Math.sin(v * Math.PI * 3) ** 2,
          HIGH - v * (1 + 0.55 * Math.sin(u * Math.PI)),
        ]);
        place.put(swag, '#c23a3d', { thin: true, fine: 0.6 });
        // The back of the cloth; the front already casts the shadow.
        place.put(insideOut(swag), '#c23a3d', { thin: true, fine: 0.6, casts: false });
      });
    // What the film throws back into the hall.
    place.lamp([0, -1.8, 3.2], '#cfd4ff', 5, 0.8);
  });
}
