/*
 * Furnishes lounges and small stages by putting solids into a Place around its current frame, with
 * fronts towards −y where a piece has one. Curved outlines are computed as point lists and handed
 * to `tube`, `lathe` or `sheet`. Only the arc lamp and the lantern register lamps that give light;
 * other glowing parts merely look bright. Nothing here is random, so equal arguments give equal
 * pieces.
 */
import { WOOD } from './finishes';
import type { Place } from './place';
import { ball, box, cylinder, lathe, sheet, tube } from './shapes';
import { insideOut, moved, turned, type Point } from './solid';

const METAL = '#34393e';
const BRASS = '#d8ab5e';

/** A lamp that bends over a sofa; its foot is the origin and it reaches to −y. */
export function arcLamp(place: Place, shade: string): void {
  place.put(cylinder(0.2, 0.05, 24), '#efe8dc', { fine: 0.3 });
  // The sine lifts the rod to 2.15, and from t = 0.8 a linear term bends it down again, so it ends
  // at y −1.25 and z 1.93. The bell below is placed at 1.68 and is 0.27 tall, so the rod ends just
  // inside its top; move both together.
  const bow = Array.from({ length: 13 }, (_, i): Point => {
    const t = i / 12;
    return [
      0,
      -1.25 * t ** 2.2,
      2.15 * Math.sin(Math.min(1, t * 1.12) * Math.PI * 0.5) - Math.max(0, t - 0.8) * 1.1,
    ];
  });
  place.put(tube(bow, 0.014, 8), BRASS, { fine: 0.4 });
  place.at(0, -1.25, 1.68, 0, () => {
    const bell = lathe(
      [
        [0.25, 0],
        [0.235, 0.12],
        [0.16, 0.22],
        [0.03, 0.27],
      ],
      24,
    );
    place.put(bell, shade, { fine: 1 });
    place.put(insideOut(bell), '#fff0d4', { glow: true, casts: false });
    place.put(moved(ball(0.07, 12), 0, 0, 0.08), '#fffaf0', { glow: true, casts: false });
    place.lamp([0, 0, 0.05], '#ffe0b0', 0.9, 0.06);
  });
}

/** A paper lantern on three legs. */
export function lantern(place: Place, height: number): void {
  for (let i = 0; i < 3; i++) {
    const angle = (i / 3) * Math.PI * 2;
    place.put(
      tube(
        [
          [Math.cos(angle) * 0.24, Math.sin(angle) * 0.24, 0],
          [0, 0, height * 0.72],
        ],
        0.012,
        6,
      ),
      '#b98555',
    );
  }
  // Paper and lamp share this frame; the paper casts nothing, so it does not shade the room from
  // its own light.
  place.at(0, 0, height - 0.24, 0, () => {
    place.put(ball(0.25, 18, 1.05), '#ffefcf', {
      glow: true,
      casts: false,
      tone: ({ z }) => 0.93 + z * 0.25,
    });
    place.lamp([0, 0, 0.32], '#ffe3b5', 0.5, 0.1);
  });
}

export function pouf(place: Place, color: string, radius = 0.3): void {
  // The side bulges along a half turn, from 80% of the radius at the bottom to the full radius at
  // height 0.21 and back to 80% at 0.39.
  const side = Array.from({ length: 9 }, (_, i): [number, number] => {
    const tilt = ((i / 8) * 2 - 1) * (Math.PI / 2);
    return [radius * (0.8 + 0.2 * Math.cos(tilt) ** 0.7), 0.03 + 0.18 * (1 + Math.sin(tilt))];
  });
  place.put(lathe([[0, 0.02], ...side, [radius * 0.5, 0.41], [0, 0.415]], 28), color, { fine: 0.2 });
}

/** Cloth falling from a rail, in soft folds; faces −y. */
export function curtain(place: Place, width: number, height: number, color: string): void {
  // One fold takes about 0.16, so a width of 1.6 gives ten. Four steps per fold put points on
  // every crest and hollow; fewer would flatten the wave.
  const folds = Math.round(width / 0.16);
  const cloth = sheet(folds * 4, 6, (u, v): Point => [
    (u - 0.5) * width,
    Math.cos(u * folds * Math.PI * 2) * 0.045 * (1.15 - v * 0.3),
    v * height,
  ]);
  place.put(cloth, color, { thin: true, fine: 0.8 });
  // The reversed copy shows the cloth from behind and casts nothing, as the first already throws
  // the shadow.
  place.put(insideOut(cloth), color, { thin: true, fine: 0.8, casts: false });
}

/** Upright slats on a wall, facing −y. */
export function slatWall(place: Place, width: number, height: number, color: string, step = 0.16): void {
  // Rounding down keeps the row within `width`, and centring shares the rest between both ends: a
  // width of 1 takes six slats on 0.96.
  const count = Math.floor(width / step);
  for (let i = 0; i < count; i++) {
    place.at((i + 0.5 - count / 2) * step, -0.03, 0, 0, () =>
      place.put(box(step * 0.55, 0.06, height, 0), color, { finish: WOOD, fine: 0.7 }),
    );
  }
}

export function speaker(place: Place): void {
  place.put(box(0.46, 0.42, 1.15, 0.02), '#2b2f33', { fine: 0.3 });
  for (const [z, radius] of [
    [0.36, 0.17],
    [0.82, 0.12],
  ] as const) {
    // The box front lies at −0.21, so the cones start just before it. The quarter turn points the
    // lathe's axis to −y.
    place.at(0, -0.212, z, 0, () => {
      place.put(
        turned(
          lathe(
            [
              [radius, 0],
              [radius, 0.012],
              [radius * 0.86, 0.02],
              [radius * 0.3, 0.002],
              [0, 0.02],
            ],
            24,
          ),
          Math.PI / 2,
        ),
        '#4a5157',
        { fine: 1 },
      );
    });
  }
}

export function microphone(place: Place): void {
  place.put(cylinder(0.15, 0.025, 20), METAL);
  place.put(
    tube(
      [
        [0, 0, 0],
        [0, 0, 1.45],
        [0, -0.08, 1.55],
      ],
      0.011,
      8,
    ),
    METAL,
  );
  // Tilted by 1.1 radians, the 0.16 long body ends near y −0.16 and z 1.59, right behind the ball
  // that follows. A new tilt or length means moving the ball too.
  place.put(moved(turned(cylinder(0.018, 0.16, 10, 0.004, 0.024), 1.1), 0, -0.02, 1.52), METAL);
  place.put(moved(ball(0.034, 12), 0, -0.185, 1.6), '#9aa2a8');
}

/** A bar of stage lights that shine towards −y and down. */
export function spotBar(place: Place, width: number, count: number): void {
  for (const [y, z] of [
    [0, 0],
    [0, 0.2],
  ] as const)
    place.put(
      tube(
        [
          [-width / 2, y, z],
          [width / 2, y, z],
        ],
        0.022,
        6,
      ),
      METAL,
    );
  // Braces slope alternately between the two tubes, even ones down from the upper and odd ones up
  // from the lower.
  for (let i = 0; i <= 14; i++) {
    const x = (i / 14 - 0.5) * width;
    place.put(
      tube(
        [
          [x, 0, i % 2 ? 0 : 0.2],
          [x + width / 28, 0, i % 2 ? 0.2 : 0],
        ],
        0.008,
        4,
      ),
      METAL,
    );
  }
  for (let i = 0; i < count; i++) {
    // Lights sit in the middle of equal shares of the width: four on a width of 4 stand at −1.5,
    // −0.5, 0.5 and 1.5.
    place.at(((i + 0.5) / count - 0.5) * width, 0, -0.22, 0, () => {
      place.put(turned(cylinder(0.085, 0.26, 14, 0.01, 0.07), 0.75), METAL);
      // The glowing disc has the same tilt as its housing. It adds no lamp to the place.
      place.put(moved(turned(cylinder(0.07, 0.01, 14), 0.75), 0, 0.004, -0.006), '#fff2cf', { glow: true });
    });
  }
}
