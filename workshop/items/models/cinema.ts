/*
 * Builds the television, doors, dome seats and paper lantern of a cinema. Most of it is put
 * straight into the Place, but the television is split into named groups, and the marks in those
 * names keep the groups as separate meshes when thingModel writes the file. Curved faces are
 * functions from u and v to a point, which sheet samples. Small steps in y keep glass, brass and
 * wood from lying in one plane.
 */
import type { Place } from '../../places/kit/place';
import { ball, box, cylinder, lathe, sheet, tube } from '../../places/kit/shapes';
import type { Point } from '../../places/kit/solid';

const WALNUT = '#7d4a26';
const BRASS = '#d9ab4f';

/** A set on four legs, as somebody's grandmother had it. Seen from −y. From afar a plain box will do. */
export function television(place: Place): void {
  // This group and the plain one below fill the same space. Their case and front have equal
  // measures and positions, so a change to one belongs in the other too, or the set would jump
  // when they are swapped.
  place.in('set@HP', () => {
    for (const x of [-0.42, 0.42])
      for (const y of [-0.17, 0.17])
        place.put(
          tube(
            [
              [x * 1.12, y * 1.2, 0],
              [x, y, 0.52],
            ],
            0.019,
            10,
          ),
          WALNUT,
        );
    place.at(0, 0, 0.5, 0, () => place.put(box(1.16, 0.48, 0.78, 0.06), '#a5653c'));
    place.at(-0.11, -0.238, 0.56, 0, () => place.put(box(0.84, 0.02, 0.66, 0.012), '#2f2a33'));
    for (const z of [0.76, 0.94])
      place.put(
        tube(
          [
            [0.45, -0.23, z],
            [0.45, -0.28, z],
          ],
          0.045,
          20,
        ),
        BRASS,
      );
    for (let line = 0; line < 5; line += 1)
      place.at(0.45, -0.242, 0.58 + line * 0.022, 0, () => place.put(box(0.13, 0.012, 0.009, 0.002), BRASS));
    for (const side of [-1, 1])
      place.put(
        tube(
          [
            [0, 0.05, 1.27],
            [side * 0.3, 0.05, 1.72],
          ],
          0.006,
          8,
        ),
        '#c9ced3',
      );
    place.at(0, 0.05, 1.26, 0, () => place.put(ball(0.05, 14, 0.7), '#2f2a33'));
  });
  place.in('set@LP', () => {
    for (const x of [-0.45, 0.45]) place.at(x, 0, 0, 0, () => place.put(box(0.04, 0.36, 0.52, 0), WALNUT));
    place.at(0, 0, 0.5, 0, () => place.put(box(1.16, 0.48, 0.78, 0), '#a5653c'));
    place.at(-0.11, -0.238, 0.56, 0, () => place.put(box(0.84, 0.02, 0.66, 0), '#2f2a33'));
  });
  // A little hollow, as they were.
  const glass = (u: number, v: number): Point => {
    // Zero along all four edges and 0.025 in the middle, so the glass comes towards the viewer
    // from −0.25 to −0.275. The dark front ends at −0.248, just behind the edges.
    const bulge = 0.025 * (1 - (2 * u - 1) ** 2) * (1 - (2 * v - 1) ** 2);
    return [-0.11 + (u - 0.5) * 0.76, -0.25 - bulge, 0.6 + v * 0.58];
  };
  // The start of this name makes thingModel add picture coordinates. They are stretched over the
  // extent of the whole group, so anything else put in here would shift the film.
  place.in('@vid_screen', () => place.put(sheet(10, 8, glass), '#4a5560'));
}

/** An indoor door with a round window, seen from −y. */
export function cinemaDoor(place: Place, color: string): void {
  // The inner faces of the posts are at 0.52 on either side, which is half the width of the leaf.
  for (const x of [-0.58, 0.58]) place.at(x, 0, 0, 0, () => place.put(box(0.12, 0.16, 2.3, 0.02), WALNUT));
  place.at(0, 0, 2.24, 0, () => place.put(box(1.36, 0.2, 0.14, 0.025), WALNUT));
  place.at(0, 0, 0.01, 0, () => place.put(box(1.04, 0.07, 2.22, 0.01), color));
  for (const z of [0.2, 0.42]) place.at(0, -0.04, z, 0, () => place.put(box(0.8, 0.02, 0.04, 0.006), BRASS));
  // 25 points for 24 steps: the last falls on the first again and closes the ring.
  const ring = Array.from({ length: 25 }, (_, i): Point => {
    const angle = (i / 24) * 2 * Math.PI;
    return [Math.cos(angle) * 0.2, -0.045, 1.6 + Math.sin(angle) * 0.2];
  });
  place.put(tube(ring, 0.024, 8), BRASS);
  const pane = (u: number, v: number): Point => {
    const angle = u * 2 * Math.PI;
    return [Math.cos(angle) * v * 0.2, -0.042, 1.6 + Math.sin(angle) * v * 0.2];
  };
  // No hole is cut. The leaf's front is at −0.035 and the glowing disc hangs before it at −0.042,
  // with the ring covering its edge.
  place.put(sheet(24, 1, pane), '#ffe3a8', { glow: true, thin: true });
  place.put(
    tube(
      [
        [0.4, -0.09, 0.95],
        [0.4, -0.09, 1.25],
      ],
      0.02,
      10,
    ),
    BRASS,
  );
}

const VELVET = '#c8353c';
/**
 * At 2.75 metres from the middle, 16 seats are about 1.08 apart along the circle, and one is 0.85
 * wide with its arms. Changing the number also moves the gap.
 */
const SEATS = 16;
/** In their ring: whoever leaves goes through here. */
const GAP = 6;

/** Stands round whoever looks: seats that face outwards, and behind them the rim above which a film goes all around. */
export function domeSeats(place: Place): void {
  // The half step leaves the line towards −y free: with 16 seats the first two stand 11.25 degrees
  // to either side of it. The turn equals the angle, so −y in the callback points away from the
  // middle.
  const round = (count: number, far: number, build: (nth: number) => void) => {
    for (let nth = 0; nth < count; nth += 1) {
      const angle = ((nth + 0.5) / count) * 2 * Math.PI;
      place.at(Math.sin(angle) * far, -Math.cos(angle) * far, 0, angle, () => build(nth));
    }
  };
  // No corner lies right under the eyes, where some graphics cards lose it.
  place.put(
    lathe(
      [
        [3.9, 0.02],
        [1.4, 0.02],
        [0.01, 0.02],
      ],
      48,
    ),
    '#2b2140',
    { thin: true, tone: ({ x, y }) => 1.25 - Math.hypot(x, y) / 6 },
  );
  place.put(
    lathe(
      [
        [3.72, 0],
        [3.72, 0.62],
        [3.78, 0.68],
        [3.95, 0.68],
        [3.95, 0],
      ],
      48,
    ),
    '#4a2b52',
    { thin: true, tone: ({ z }) => 0.45 + z },
  );
  // Centres lie a centimetre before the inner wall at 3.72, so the little lamps stand half out of
  // it.
  round(32, 3.71, () => place.at(0, 0, 0.55, 0, () => place.put(ball(0.028, 8), '#ffd27a', { glow: true })));
  round(SEATS, 2.75, (nth) => {
    // Number 6 stays empty, at 6.5 / 16 of the circle or 146.25 degrees: about x 1.53, y 2.29. The
    // other seats keep their places.
    if (nth === GAP) return;
    // Darker at the bottom: the back, 0.7 high, goes from 0.55 to 0.9.
    const cloth = { tone: ({ z }: { z: number }) => 0.55 + z * 0.5 };
    place.at(0, -0.04, 0.31, 0, () => place.put(box(0.66, 0.5, 0.16, 0.05), VELVET, cloth));
    // The back is on +y, the side of the middle, because the sitter looks out.
    place.at(0, 0.22, 0.36, 0, () => place.put(box(0.66, 0.13, 0.7, 0.06), VELVET, cloth));
    for (const x of [-0.38, 0.38]) {
      place.at(x, 0, 0, 0, () => place.put(box(0.05, 0.42, 0.56, 0), '#2e2440'));
      place.at(x, 0, 0.56, 0, () => place.put(box(0.09, 0.46, 0.05, 0.015), '#b98552'));
    }
  });
}

/** Rises by itself, with a flame below. */
export function paperLantern(place: Place): void {
  // Closed at the top, where the radius is 0, and open below. Being thin, the paper is drawn from
  // inside as well. It is brightest near the flame: 1.13 at the bottom, 0.85 at the top.
  place.put(
    lathe(
      [
        [0.13, 0.04],
        [0.19, 0.2],
        [0.2, 0.36],
        [0.12, 0.47],
        [0, 0.5],
      ],
      18,
    ),
    '#ffb45e',
    { glow: true, thin: true, tone: ({ z }) => 1.15 - z * 0.6 },
  );
  place.at(0, 0, 0.02, 0, () => place.put(cylinder(0.03, 0.05, 10, 0.01), '#fff3c4', { glow: true }));
}
