/*
 * Puts street furniture into a place, in metres around the current origin, with standing pieces on
 * z 0 and seats looking towards −y. Surfaces come from the shape helpers and go to place.put with
 * a colour and options; place.at shifts those that are easier to build at their own origin.
 * Nothing is returned: the place takes up the result.
 */
import type { Place } from './place';
import { GLASS, WOOD } from './finishes';
import { ball, box, cylinder, lathe, roundedRectangle, prism, sheet, tube } from './shapes';
import { insideOut, joined, moved, turned, type Point } from './solid';

const IRON = '#39414a';

/** A slatted bench, 1.8 m long, for people facing −y. */
export function bench(place: Place, wood = '#b9824f'): void {
  for (const x of [-0.75, 0.75]) {
    // One bar is front leg, seat support and back post; the rear leg meets it at its second bend.
    place.put(
      tube(
        [
          [x, -0.25, 0],
          [x, -0.23, 0.42],
          [x, 0.2, 0.42],
          [x, 0.3, 0.86],
        ],
        0.022,
        6,
      ),
      IRON,
      { fine: 0.3 },
    );
    place.put(
      tube(
        [
          [x, 0.24, 0],
          [x, 0.2, 0.42],
        ],
        0.022,
        6,
      ),
      IRON,
      { fine: 0.3 },
    );
  }
  // Slats 0.09 deep at steps of 0.105 leave gaps of 0.015. Their underside at 0.435 dips into the
  // bar, whose top is at 0.442, so they rest on it without a gap.
  for (let i = 0; i < 5; i++)
    place.at(0, -0.24 + i * 0.105, 0.435, 0, () =>
      place.put(box(1.8, 0.09, 0.035, 0.01), wood, { finish: WOOD, fine: 0.45 }),
    );
  for (let i = 0; i < 3; i++) {
    // Turned about its own foot before it is placed, leaning away from the sitter. The steps of
    // 0.032 back for 0.125 up follow nearly the same slope.
    const slat = turned(box(1.8, 0.03, 0.09, 0.01), -0.24);
    place.at(0, 0.235 + i * 0.032, 0.53 + i * 0.125, 0, () =>
      place.put(slat, wood, { finish: WOOD, fine: 0.45 }),
    );
  }
}

export function streetLamp(place: Place): void {
  place.put(
    lathe(
      [
        [0, 0],
        [0.17, 0],
        [0.17, 0.06],
        [0.1, 0.16],
        [0.07, 0.5],
        [0.05, 0.55],
        [0.045, 3.1],
        [0.07, 3.16],
        [0, 3.2],
      ],
      10,
    ),
    IRON,
    { fine: 0.6 },
  );
  for (const side of [-1, 1]) {
    place.put(
      tube(
        [
          [0, 0, 2.95],
          [side * 0.3, 0, 3.1],
          [side * 0.5, 0, 3.0],
        ],
        0.02,
        6,
      ),
      IRON,
    );
    place.at(side * 0.5, 0, 2.72, 0, () => {
      // The glow flag puts the globe among the shining parts when light is baked.
      place.put(ball(0.14, 12), '#fff2d2', { glow: true });
      place.at(0, 0, 0.12, 0, () => place.put(cylinder(0.1, 0.1, 10, 0.01, 0.05), IRON));
    });
  }
}

/** A round bistro table with a pedestal. */
export function bistroTable(place: Place, top = '#f4efe6'): void {
  place.put(
    lathe(
      [
        [0, 0],
        [0.22, 0],
        [0.22, 0.02],
        [0.03, 0.05],
        [0.03, 0.7],
        [0, 0.7],
      ],
      12,
    ),
    IRON,
    { fine: 0.4 },
  );
  place.at(0, 0, 0.71, 0, () => place.put(cylinder(0.36, 0.03, 24, 0.01), top, { fine: 0.2 }));
}

/** A bistro chair for somebody facing −y. */
export function bistroChair(place: Place, color: string): void {
  for (const x of [-0.18, 0.18]) {
    place.put(
      tube(
        [
          [x, -0.19, 0],
          [x * 0.95, -0.16, 0.45],
        ],
        0.013,
        5,
      ),
      color,
    );
    place.put(
      tube(
        [
          [x * 1.05, 0.22, 0],
          [x, 0.17, 0.45],
          [x * 0.95, 0.23, 0.86],
        ],
        0.013,
        5,
      ),
      color,
    );
  }
  place.at(0, 0, 0.44, 0, () =>
    place.put(prism(roundedRectangle(0.4, 0.4, 0.08, 3), 0.03), color, { fine: 0.2 }),
  );
  for (const z of [0.62, 0.74]) {
    place.put(
      sheet(6, 1, (u, v): Point => [
        (u - 0.5) * 0.36,
        0.185 + (z - 0.45) * 0.14 + 0.03 * Math.sin(u * Math.PI),
        z + v * 0.07,
      ]),
      color,
      { thin: true },
    );
  }
  // One sheet serves as the back of both slats, from 0.62 to 0.81. As built it faces −y, so it is
  // turned to be seen from behind.
  place.put(
    insideOut(
      sheet(6, 1, (u, v): Point => [
        (u - 0.5) * 0.36,
        0.2 + 0.03 * Math.sin(u * Math.PI) + 0.02,
        0.62 + v * 0.19,
      ]),
    ),
    color,
    { thin: true },
  );
}

/** A parasol with a scalloped rim, its cloth in wedges of two colours. */
export function parasol(place: Place, radius: number, colors: readonly [string, string]): void {
  place.put(cylinder(0.28, 0.08, 16), '#cfc7ba', { fine: 0.3 });
  place.put(
    tube(
      [
        [0, 0, 0],
        [0, 0, 2.62],
      ],
      0.022,
      8,
    ),
    '#e9dfce',
    { fine: 0.5 },
  );
  // An even number, so that the two colours still alternate where the last wedge meets the first.
  const wedges = 8;
  for (let i = 0; i < wedges; i++) {
    const cloth = (drop: number) =>
      sheet(4, 4, (u, v): Point => {
        const angle = ((i + u) / wedges) * Math.PI * 2;
        // Draws the cloth in between the ribs, most at the rim: a radius of 2 shrinks to 1.93 in
        // the middle of a wedge.
        const reach = radius * v * (1 - 0.035 * Math.sin(u * Math.PI) * v);
        return [Math.cos(angle) * reach, Math.sin(angle) * reach, 2.6 - 0.5 * v ** 1.25 - drop];
      });
    // Hangs from the rim, where v is 1, and is 0.1 deep at the wedge's edges but 0.18 in its
    // middle, which makes the scallops.
    const skirt = sheet(4, 1, (u, v): Point => {
      const angle = ((i + u) / wedges) * Math.PI * 2;
      const reach = radius * (1 - 0.035 * Math.sin(u * Math.PI));
      return [
        Math.cos(angle) * reach,
        Math.sin(angle) * reach,
        2.1 - (1 - v) * (0.1 + 0.08 * Math.sin(u * Math.PI)),
      ];
    });
    const color = colors[i % 2] as string;
    // With u running round and v outward, the cloth faces down. The upper side is therefore the
    // one turned inside out, and the underside lies 0.015 below it. The skirt faces outward and
    // needs a reversed copy for its inner side.
    place.put(joined(insideOut(cloth(0)), cloth(0.015), skirt, insideOut(skirt)), color, {
      fine: 0.5,
      thin: true,
    });
  }
}

/** Bulbs on a slack wire between two points. */
export function lightString(place: Place, from: Point, to: Point, bulbs: number, sag = 0.6): void {
  // The parabola is 0 at both ends and reaches the full sag at t = 0.5; with a sag of 0.6, a
  // quarter of the way gives 0.45.
  const at = (t: number): Point => [
    from[0] + (to[0] - from[0]) * t,
    from[1] + (to[1] - from[1]) * t,
    from[2] + (to[2] - from[2]) * t - sag * 4 * t * (1 - t),
  ];
  place.put(
    tube(
      Array.from({ length: 13 }, (_, i) => at(i / 12)),
      0.008,
      3,
    ),
    '#3c3a38',
    { casts: false },
  );
  for (let i = 1; i <= bulbs; i++) {
    // Dividing by one more than the count keeps bulbs off the ends: four hang at 0.2, 0.4, 0.6 and
    // 0.8.
    const [x, y, z] = at(i / (bulbs + 1));
    place.put(moved(ball(0.05, 7, 1.25), x, y, z - 0.09), '#ffe9b0', { glow: true, casts: false });
  }
}

/** Panes between posts, for low screens and shop windows. */
export function pane(place: Place, width: number, height: number): void {
  // Bevel 0 leaves six plain faces. Since it casts nothing, its triangles stay out of the light
  // job's index, though its own points still belong to the job.
  place.put(box(width, 0.012, height, 0), '#dff1f5', { finish: GLASS, casts: false, glow: true });
}
