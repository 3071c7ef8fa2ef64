import type { Place } from '../../places/kit/place';
import { box, cylinder, tube } from '../../places/kit/shapes';
import { turned } from '../../places/kit/solid';

const CEDAR = '#b5713f';
const PINE = '#d9a866';

/** A cedar board, lying. */
export function plank(place: Place): void {
  place.put(box(1.3, 0.2, 0.045, 0.008), CEDAR, { tone: ({ y }) => 0.88 + 0.2 * Math.abs(Math.sin(y * 34)) });
}

/** Three boards, eight pegs, no nail: a low chair for somebody facing −y. */
export function stool(place: Place): void {
  for (const side of [-0.21, 0.21])
    place.at(side, 0, 0, 0, () => place.put(box(0.035, 0.34, 0.4, 0.008), CEDAR));
  place.at(0, 0, 0.4, 0, () => place.put(box(0.52, 0.4, 0.04, 0.012), PINE));
  place.at(0, 0.18, 0.42, 0, () => place.put(turned(box(0.48, 0.03, 0.46, 0.012), -0.16), PINE));
  place.at(0, 0, 0.14, 0, () => place.put(box(0.42, 0.05, 0.06, 0.006), CEDAR));
  for (const x of [-0.21, 0.21]) {
    for (const y of [-0.12, 0.12])
      place.at(x, y, 0.44, 0, () => place.put(cylinder(0.014, 0.006, 8, 0.001), '#7d4a26'));
  }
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
  for (const [row, tint] of ['#d3a25f', '#c99552', '#dcae6e'].entries()) {
    const height = 0.03 + row * 0.15;
    for (const side of [-1, 1]) {
      place.at(0, (side * depth) / 2, height, 0, () => place.put(box(width, 0.02, 0.115, 0.005), tint));
      place.at((side * width) / 2, 0, height, 0, () => place.put(box(0.02, depth, 0.115, 0.005), tint));
    }
  }
  for (const side of [-1, 1]) {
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
