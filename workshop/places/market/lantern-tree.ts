/*
 * Builds the tree at the street's end round its own origin: a ring of masonry with earth inside,
 * the crown, its lanterns and lamps, and six seats. Everything is computed from indices, without
 * random draws.
 */
import { SETTS } from '../kit/finishes';
import type { Place } from '../kit/place';
import { tree } from '../kit/plants';
import type { Sit } from '../kit/room';
import { cylinder, lathe } from '../kit/shapes';
import { paperLight } from './paper-lights';

const COLORS = ['#ffd06b', '#ff8f5a', '#ff6f6f', '#ffe6a8', '#7fd6c9'];

/** An old tree with a round bench, hung all over with lanterns. */
export function lanternTree(place: Place, sit: Sit): void {
  place.block(3.2, 3.2);
  // The profile climbs outside, crosses the seat at 0.48 and drops inside to 0.3, just under the
  // top of the earth.
  place.put(
    lathe(
      [
        [1.5, 0],
        [1.5, 0.42],
        [1.55, 0.42],
        [1.55, 0.48],
        [1.05, 0.48],
        [1.05, 0.3],
      ],
      28,
    ),
    '#c9a98c',
    { finish: SETTS, fine: 0.4 },
  );
  place.at(0, 0, 0.26, 0, () => place.put(cylinder(1.05, 0.06, 20), '#4a3a36'));
  tree(place, 8.2, '#7f9a5c', 77);
  // 2.4 radians is close to the golden angle, so lanterns don't line up. As 7 and 11 share no
  // factor with 26, each distance and each height from 2.6 to 5.6 occurs once.
  for (let i = 0; i < 26; i++) {
    const angle = i * 2.4;
    const out = 0.9 + 1.7 * Math.sqrt(((i * 7) % 26) / 26);
    place.at(Math.cos(angle) * out, Math.sin(angle) * out, 2.6 + ((i * 11) % 26) * 0.12, 0, () =>
      paperLight(place, COLORS[i % COLORS.length]!, 0.15 + 0.04 * (i % 3)),
    );
  }
  for (const [x, y] of [
    [1.9, 1.6],
    [-1.9, 1.6],
    [0, -2],
  ] as const)
    place.lamp([x, y, 2.9], '#ffb765', 3, 0.4);
  for (let i = 0; i < 6; i++) {
    // Position and turn use the same angle, so the −y side looks outwards.
    const angle = (i / 6) * Math.PI * 2 + Math.PI / 6;
    place.at(Math.sin(angle) * 1.3, -Math.cos(angle) * 1.3, 0, angle, () => sit(`tree${i}`, 'bench', 0.5));
  }
}
