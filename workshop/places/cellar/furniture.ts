/*
 * Furnishes the cellar with a table for tasting, a rack and a pair of ropes. Each is drawn round
 * its own origin, and the caller decides where it stands and which way it looks. The table also
 * reports its stools through `sit`.
 */
import { WOOD } from '../kit/finishes';
import { barStool, bottle, cup } from '../kit/indoor';
import type { Place } from '../kit/place';
import type { Sit } from '../kit/room';
import { box, cylinder, lathe, prism, arc, tube } from '../kit/shapes';
import { moved } from '../kit/solid';

const GLASSES = ['#3f6b4a', '#6b2f35', '#56793f', '#8a6a2c'];

/** A barrel on its end, with what there is to taste, and three stools. */
export function tastingTable(place: Place, sit: Sit): void {
  place.block(0.8, 0.8);
  // Pairs of radius and height: 0.33 at both ends, 0.4 halfway up at 0.47.
  const belly = [0, 0.25, 0.5, 0.75, 1].map(
    (up) => [0.33 + 0.07 * Math.sin(up * Math.PI), up * 0.94] as const,
  );
  place.put(lathe(belly, 18), '#a8703f', { finish: WOOD, fine: 0.3 });
  // At these heights the belly is just under 0.382 wide from its axis, so the hoops show.
  for (const z of [0.17, 0.72])
    place.put(moved(cylinder(0.382, 0.05, 18, 0), 0, 0, z), '#5c5a5a', { fine: 0.6 });
  // The top begins at 0.94 and is 0.05 thick, hence the 0.99 of what stands on it.
  place.at(0, 0, 0.94, 0, () =>
    place.put(cylinder(0.52, 0.05, 24, 0.01), '#cd9259', { finish: WOOD, fine: 0.2 }),
  );
  place.at(-0.12, -0.28, 0.99, 0, () => bottle(place, GLASSES[0]!));
  place.at(0.16, 0.18, 0.99, 0, () =>
    place.put(prism([[0, 0], ...arc(0.15, 0.9, 6.2, 12)], 0.08), '#f2c95c'),
  );
  // Turning about the table's middle keeps each cup before its stool. `sit` is called inside that
  // turn, where the stool stands, and the index keeps the names apart.
  for (const [i, angle] of [-1.3, 0.2, 3].entries())
    place.at(0, 0, 0, -angle, () => {
      place.at(0.08, 0.38, 0.99, 0, () => cup(place, '#c4745a'));
      place.at(0, 0.9, 0, 0, () => {
        barStool(place, '#8e2f3a');
        sit(`stool${i}`, 'stool', 0.79);
      });
    });
}

/** Its back to a wall at +y. */
export function bottleRack(place: Place): void {
  const oak = { finish: WOOD, fine: 0.4 };
  place.block(2.7, 0.9);
  for (const x of [-1.3, 0, 1.3]) place.put(moved(box(0.07, 0.4, 1.95, 0.01), x, -0.2, 0), '#8a5f3a', oak);
  for (let row = 0; row < 4; row++)
    place.at(0, -0.2, 0.2 + row * 0.46, 0, () => {
      place.put(box(2.6, 0.38, 0.04, 0), '#a8703f', oak);
      // A remainder of 0 leaves a gap: places 0 and 7 in the lowest row, 5 in the next. The extra
      // 0.15 after the sixth makes way for the upright in the middle, with bottles at −0.17 and
      // 0.17.
      for (let i = 0; i < 12; i++)
        if ((i * 5 + row * 3) % 7)
          place.at(-1.12 + i * 0.19 + (i > 5 ? 0.15 : 0), -0.08, 0.04, 0, () =>
            bottle(place, GLASSES[(row + Math.floor(i / 3)) % 4]!, 0.32),
          );
    });
}

/** Two loops of rope from the vault, for a plank that lies at the origin. */
export function slings(place: Place): void {
  // Each rope dips to −0.015 to pass beneath the plank. Hung at 2.05 in the cellar, its ends reach
  // 3.45 and so go into the vault.
  for (const x of [-0.45, 0.45])
    place.put(
      tube(
        [
          [x, 0, 1.4],
          [x, -0.12, 0.04],
          [x, -0.09, -0.015],
          [x, 0.09, -0.015],
          [x, 0.12, 0.04],
          [x, 0.01, 1.4],
        ],
        0.014,
        5,
      ),
      '#d9c08a',
      { fine: 0.6, casts: false },
    );
}
