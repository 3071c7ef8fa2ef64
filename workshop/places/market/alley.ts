/*
 * Encloses the market street with rows of houses, a closing house in the south and a gate in the
 * north. The street runs along y, and LANE, NORTH and SOUTH are its inner limits, with the fronts
 * set 0.2 outside them. alley places each house by adding up widths and derives a seed from its
 * position; night turns that seed into colours, shutters and ground floor.
 */
import { PLASTER, WOOD } from '../kit/finishes';
import { house } from '../kit/houses';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import { arc, ball, box, prism } from '../kit/shapes';
import { moved, turned } from '../kit/solid';

/** How wide the street is, and where it begins and ends. */
export const LANE = 11;
export const NORTH = 12;
export const SOUTH = -16;

const WALLS = ['#b9584a', '#3f6f86', '#c98f4a', '#6d7f5c', '#8a5a7c', '#c4745a'];
const SHUTTERS = ['#2f4a5c', '#6b2f35', '#2f5a50'];

/** Houses along both sides. People come in through an arch; at the other end a house looks up the street. */
export function alley(place: Place): void {
  const side = (
    group: string,
    x: number,
    yaw: number,
    from: number,
    way: number,
    widths: readonly number[],
  ) =>
    place.in(group, () => {
      // along is the edge reached so far and each house is centred half its width further on. In
      // the west the first is at −16.2 + 3.6 = −12.6 and the next begins at −9. The widths of each
      // side add up to 28.2, nearly the whole length, so changing one shifts all the houses after
      // it.
      let along = from;
      widths.forEach((width, i) => {
        place.at(x, along + (way * width) / 2, 0, yaw, () =>
          night(place, width, 2 + ((i + (x > 0 ? 1 : 0)) % 2), i + (x > 0 ? 3 : 0)),
        );
        along += way * width;
      });
    });
  side('HousesWest', -LANE / 2 - 0.2, Math.PI / 2, SOUTH - 0.2, 1, [7.2, 6.4, 7.4, 7.2]);
  side('HousesEast', LANE / 2 + 0.2, -Math.PI / 2, NORTH + 0.2, -1, [6.6, 7.4, 7, 7.2]);
  place.in('HousesSouth', () => place.at(0, SOUTH - 0.2, 0, Math.PI, () => night(place, LANE + 0.4, 3, 7)));
  place.in('Arch', () => place.at(0, NORTH + 0.2, 0, 0, () => gate(place)));
}

function night(place: Place, width: number, floors: number, seed: number) {
  // Seed 7, for instance, takes the second wall colour, the second shutter colour and 'doors'.
  // Seeds must be whole and not negative, or the list lookups give undefined.
  house(place, {
    width,
    floors,
    wall: WALLS[seed % WALLS.length]!,
    trim: '#e9d8bd',
    shutters: SHUTTERS[seed % 3]!,
    seed: 900 + seed,
    street: seed % 2 ? 'doors' : 'shop',
    night: true,
  });
}

/** An old town gate with the market's name in lights, read by those who leave through it. */
function gate(place: Place) {
  const [half, spring, tall] = [2.1, 2.6, 6.4];
  // One closed line that runs round the opening instead of cutting a hole. The arc has to go from
  // π to 0, left to right, to join the two feet without crossing itself.
  const outline: [number, number][] = [
    [-LANE / 2 - 0.4, 0],
    [-half, 0],
    ...arc(half, Math.PI, 0, 14).map(([x, z]): [number, number] => [x, z + spring]),
    [half, 0],
    [LANE / 2 + 0.4, 0],
    [LANE / 2 + 0.4, tall],
    [-LANE / 2 - 0.4, tall],
  ];
  // Standing the extruded outline up sends its thickness towards −y, so starting at 1.2 makes the
  // wall fill y from 0 to 1.2.
  place.at(0, 1.2, 0, 0, () =>
    place.put(turned(prism(outline, 1.2), Math.PI / 2), '#c2a184', { finish: PLASTER, fine: 0.6 }),
  );
  place.at(0, 0.6, tall, 0, () => place.put(box(LANE + 1.2, 1.6, 0.3, 0.04), '#e9d8bd', { fine: 1 }));
  for (const side of [-1, 1]) {
    // The leaves are plain rectangles as high as the arch's crown, 4.7. They stand inside the
    // wall's thickness, so their upper corners disappear in it.
    const leaf = moved(box(half - 0.02, 0.1, spring + half, 0.02), (side * half) / 2, 0.4, 0);
    place.put(leaf, '#3f8f8c', { finish: WOOD, fine: 0.5 });
    for (const z of [0.6, 2.5])
      place.put(moved(box(half - 0.2, 0.14, 0.12, 0.01), (side * half) / 2, 0.4, z), '#2b2a33');
    place.put(moved(ball(0.08, 8), side * 0.2, 0.3, 1.2), '#e0b05c');
    place.at(side * (half + 0.7), -0.25, 2.7, 0, () => {
      place.put(ball(0.2, 10, 1.3), '#ffd06b', { glow: true, casts: false });
      place.lamp([-side * 0.3, -0.5, 0], '#ffc773', 1.1, 0.15);
    });
  }
  place.at(0, -0.08, 5.15, 0, () =>
    place.put(letters('FEIRA DA NOITE', 0.5, 'sans', 0.06), '#ffcf7a', { glow: true }),
  );
}
