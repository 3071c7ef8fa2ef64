/*
 * Builds a board, a low chair and a crate from boxes and tubes in shades of wood. The functions
 * share nothing but the two colours and add their parts straight to the Place they are given. Left
 * and right, front and back come from loops over −1 and 1, so one change to a measure keeps both
 * sides alike.
 */
import type { Place } from '../../places/kit/place';
import { box, tube } from '../../places/kit/shapes';
import { turned } from '../../places/kit/solid';

const CEDAR = '#b5713f';
const PINE = '#d9a866';

/** A cedar board, lying. */
export function plank(place: Place): void {
  place.put(box(1.3, 0.2, 0.045, 0.008), CEDAR, { tone: ({ y }) => 0.88 + 0.2 * Math.abs(Math.sin(y * 34)) });
}

/** Three boards of cedar and no nail: a low chair for somebody facing −y. */
export function stool(place: Place): void {
  for (const side of [-1, 1]) {
    // The back legs lean out, and go on up as the frame of the back.
    place.put(
      tube(
        [
          [side * 0.2, 0.25, 0],
          [side * 0.2, 0.18, 0.4],
          [side * 0.19, 0.29, 0.84],
        ],
        0.022,
        8,
      ),
      CEDAR,
    );
    place.put(
      tube(
        [
          [side * 0.23, -0.22, 0],
          [side * 0.2, -0.16, 0.4],
        ],
        0.022,
        8,
      ),
      CEDAR,
    );
    // The rails end at 0.395, just below the seat boards, which lie at 0.4.
    place.at(side * 0.205, 0.01, 0.34, 0, () => place.put(box(0.03, 0.36, 0.055, 0.008), CEDAR));
  }
  place.at(0, -0.165, 0.34, 0, () => place.put(box(0.4, 0.03, 0.055, 0.008), CEDAR));
  // Boards 0.1 deep stand 0.11 apart, which leaves gaps of a centimetre.
  for (const [row, y] of [-0.165, -0.055, 0.055, 0.165].entries())
    place.at(0, y, 0.4, 0, () => place.put(box(0.5, 0.1, 0.03, 0.012), row % 2 ? PINE : '#e3b678'));
  // From slat to slat y grows by 0.0275 and z by 0.11, a slope of one in four. The frame leans
  // just so between 0.4 and 0.84, so all three slats keep the same distance from it. Change one
  // and the other must follow.
  for (const [row, z] of [0.53, 0.64, 0.75].entries())
    place.at(0, 0.2 + row * 0.0275, z, 0, () =>
      place.put(turned(box(0.4, 0.022, 0.085, 0.01), -0.22), row % 2 ? PINE : '#e3b678'),
    );
}

/** An open crate of slats. */
export function crate(place: Place): void {
  const [width, depth] = [0.78, 0.54];
  place.at(0, 0, 0.02, 0, () => place.put(box(width - 0.04, depth - 0.04, 0.02, 0.004), '#8f6234'));
  for (const x of [-1, 1]) {
    for (const y of [-1, 1]) {
      place.at((x * (width - 0.07)) / 2, (y * (depth - 0.07)) / 2, 0, 0, () =>
        place.put(box(0.045, 0.045, 0.46, 0.006), '#a87440'),
      );
    }
  }
  // Rows start at 0.03, 0.18 and 0.33. With boards of 0.115 that leaves gaps of 0.035, and the
  // corner posts stand out 0.015 above the last row.
  for (const [row, tint] of ['#d3a25f', '#c99552', '#dcae6e'].entries()) {
    const height = 0.03 + row * 0.15;
    for (const side of [-1, 1]) {
      place.at(0, (side * depth) / 2, height, 0, () => place.put(box(width, 0.02, 0.115, 0.005), tint));
      place.at((side * width) / 2, 0, height, 0, () => place.put(box(0.02, depth, 0.115, 0.005), tint));
    }
  }
  for (const side of [-1, 1]) {
    // The sign is already in this value, so the rope hangs outside the crate at both ends.
    const out = side * (width / 2 + 0.025);
    place.put(
      tube(
        [
          [out, -0.09, 0.36],
          [out + side * 0.02, -0.06, 0.33],
          [out + side * 0.02, 0.06, 0.33],
          [out, 0.09, 0.36],
        ],
        0.011,
        6,
      ),
      '#e9dcc0',
    );
  }
}
