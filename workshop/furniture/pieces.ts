/*
 * Draws furniture, wall sections and things for the street into a Place that the caller hands
 * over; nothing is returned, as the shapes put into the Place are the result. A caller finds a
 * piece by its key in the table, where short entries fix sizes and colours for a drawing function
 * and the others point to functions further down. Those functions build around their own origin
 * with the floor at z = 0, so the caller settles where the piece stands. Nested place.at calls
 * shift and turn that origin for one part at a time.
 */
import { bistroChair, bistroTable, bench, parasol, streetLamp } from '../places/kit/street';
import { barStool, books, pictureFrame, pottedPlant, roundTable, rug, sofa } from '../places/kit/indoor';
import { arcLamp, lantern, microphone, pouf, speaker } from '../places/kit/lounge-things';
import type { Place } from '../places/kit/place';
import { box, cushion, cylinder, tube } from '../places/kit/shapes';
import { moved, turned } from '../places/kit/solid';
import { bicycle } from '../places/plaza/street-life';

const OAK = '#d9a766';
const DARK = '#8a6242';
const LINEN = '#f4ead9';
const TEAL = '#3f8f8c';
const CLAY = '#d9664f';
const SUN = '#e9ad45';

/** What people furnish their rooms with. Seats look to −y, and things for walls have the wall behind them at +y. */
export const pieces: Record<string, (place: Place) => void> = {
  'sofa-teal': (place) => sofa(place, 2.1, TEAL, [SUN, LINEN]),
  'sofa-clay': (place) => sofa(place, 2.1, CLAY, [LINEN, SUN]),
  'armchair-sun': (place) => sofa(place, 1.02, SUN, [LINEN]),
  'pouf-clay': (place) => pouf(place, CLAY),
  'pouf-teal': (place) => pouf(place, TEAL),
  'coffee-table': (place) => roundTable(place, 0.48, 0.4, OAK),
  'arc-lamp': (place) => arcLamp(place, SUN),
  bookcase,
  'rug-round': (place) => rug(place, 2.4, 2.4, [TEAL, LINEN, CLAY, SUN], true),
  'rug-long': (place) => rug(place, 2.8, 1.8, [CLAY, LINEN, SUN]),
  'picture-stand': pictureStand,
  'plant-tall': (place) => pottedPlant(place, 1.5, LINEN, '#4f8f57', 4),
  'plant-low': (place) => pottedPlant(place, 0.7, CLAY, '#76a55c', 9),

  bed,
  desk: (place) => table(place, 1.4, 0.7, 0.74),
  'dining-table': (place) => table(place, 1.9, 0.95, 0.75),
  'chair-oak': woodenChair,
  lantern: (place) => lantern(place, 1.15),
  screen: foldingScreen,
  wall: (place) => wall(place),
  'wall-window': (place) => wall(place, true),

  bench: (place) => bench(place),
  'bistro-table': (place) => bistroTable(place),
  'bistro-chair-clay': (place) => bistroChair(place, CLAY),
  'bistro-chair-teal': (place) => bistroChair(place, TEAL),
  parasol: (place) => parasol(place, 1.4, [CLAY, LINEN]),
  'street-lamp': streetLamp,
  bicycle: (place) => bicycle(place, TEAL),
  'flower-box': flowerBox,

  speaker,
  microphone,
  'bar-stool': (place) => barStool(place, CLAY),
  'high-table': (place) => roundTable(place, 0.36, 1.06, LINEN),
  podium,
};

/** Legs in the corners and a board on them. */
function table(place: Place, width: number, depth: number, height: number): void {
  // Each leg stands 3 cm inside the edge: at a width of 1.4 the middles are at ±0.64 and the outer
  // faces at ±0.67, against ±0.7 for the board. The legs end 1 cm inside the board, so no slit
  // shows between them.
  for (const x of [-1, 1])
    for (const y of [-1, 1])
      place.at((x * (width - 0.12)) / 2, (y * (depth - 0.12)) / 2, 0, 0, () =>
        place.put(box(0.06, 0.06, height - 0.04, 0.01), DARK),
      );
  place.at(0, 0, height - 0.14, 0, () => place.put(box(width - 0.14, depth - 0.14, 0.09, 0.01), DARK));
  // The upper face lies exactly at height: 0.74 gives a board from 0.69 to 0.74, with the dark
  // frame touching it from below.
  place.at(0, 0, height - 0.05, 0, () => place.put(box(width, depth, 0.05, 0.014), OAK));
}

function woodenChair(place: Place): void {
  for (const x of [-0.19, 0.19]) {
    place.at(x, -0.18, 0, 0, () => place.put(box(0.045, 0.045, 0.44, 0.01), DARK));
    // The back legs run on to 0.92 and carry the backrest, which is what makes the chair look to
    // −y.
    place.at(x, 0.19, 0, 0, () => place.put(box(0.045, 0.045, 0.92, 0.01), DARK));
  }
  place.at(0, 0, 0.42, 0, () => place.put(box(0.45, 0.44, 0.04, 0.014), OAK));
  // The slats are 0.36 wide between posts whose middles are 0.38 apart, so their ends sink a
  // little into the posts.
  for (const z of [0.6, 0.78]) place.at(0, 0.19, z, 0, () => place.put(box(0.36, 0.03, 0.1, 0.012), OAK));
}

function bookcase(place: Place): void {
  const [width, depth, height] = [1.1, 0.32, 1.9];
  for (const side of [-1, 1])
    place.at((side * (width - 0.04)) / 2, 0, 0, 0, () => place.put(box(0.04, depth, height, 0.008), OAK));
  place.at(0, depth / 2 - 0.01, 0, 0, () => place.put(box(width - 0.04, 0.02, height, 0.004), DARK));
  // The last board, at 1.87 and 0.03 thick, closes the case at its full height of 1.9. It is row 5
  // and gets no books.
  for (const [row, z] of [0.06, 0.44, 0.82, 1.2, 1.58, 1.87].entries()) {
    place.at(0, 0, z, 0, () => place.put(box(width - 0.06, depth, 0.03, 0.006), OAK));
    // Books stand on the upper face of the board, hence z + 0.03. Odd rows stop 0.26 earlier, at x
    // = 0.21 instead of 0.47, which leaves a gap at one end.
    if (row < 5) books(place, z + 0.03, -width / 2 + 0.06, width / 2 - 0.08 - (row % 2) * 0.26, 11 + row);
  }
}

/** A picture on an easel: it stands wherever one likes. */
function pictureStand(place: Place): void {
  for (const x of [-1, 1])
    place.put(
      tube(
        [
          [x * 0.36, -0.08, 0],
          [x * 0.08, 0.06, 1.62],
        ],
        0.018,
        6,
      ),
      DARK,
    );
  place.put(
    tube(
      [
        [0, 0.5, 0],
        [0, 0.07, 1.58],
      ],
      0.016,
      6,
    ),
    DARK,
  );
  place.at(0, -0.05, 0.62, 0, () => place.put(box(0.76, 0.08, 0.035, 0.008), OAK));
  // The frame starts at 0.66, just above the ledge, whose upper face is at 0.655; move the two
  // together.
  place.at(0, 0, 0.66, 0, () => pictureFrame(place, 0.92, 0.72, 7));
}

function bed(place: Place): void {
  const [width, long] = [1.5, 2.05];
  place.at(0, 0, 0.12, 0, () => place.put(box(width + 0.08, long, 0.16, 0.02), OAK));
  for (const x of [-1, 1])
    for (const y of [-1, 1])
      place.at((x * (width - 0.1)) / 2, (y * (long - 0.14)) / 2, 0, 0, () =>
        place.put(cylinder(0.035, 0.13, 10), DARK),
      );
  place.at(0, long / 2, 0, 0, () => place.put(box(width + 0.08, 0.07, 0.95, 0.03), OAK));
  place.put(moved(cushion(width, long - 0.1, 0.24, 9, 24), 0, 0, 0.38), LINEN);
  // The blanket reaches from about y = −1 to 0.36, which leaves the head end free for the pillows
  // at 0.72.
  place.put(moved(cushion(width + 0.06, 1.35, 0.2, 8, 24), 0, -0.32, 0.45), TEAL);
  // Each pillow is tilted before it is moved, so it turns about its own origin and not about that
  // of the bed.
  for (const x of [-0.36, 0.36])
    place.put(moved(turned(cushion(0.62, 0.4, 0.18, 3.4, 18), 0.18), x, 0.72, 0.55), x < 0 ? '#ffffff' : SUN);
}

/** Three leaves of cloth that part a room. */
function foldingScreen(place: Place): void {
  for (const [i, color] of [LINEN, SUN, LINEN].entries()) {
    // The outer leaves turn one way and the middle one the other, which makes the zigzag. A leaf
    // 0.58 wide, turned by 0.36, spans 0.58 × cos 0.36 ≈ 0.54, the same as the step between
    // leaves, so their edges meet.
    place.at((i - 1) * 0.54, 0, 0, i === 1 ? -0.36 : 0.36, () => {
      place.put(box(0.58, 0.035, 1.7, 0.01), DARK);
      for (const face of [-0.016, 0.016])
        place.at(0, face, 0.08, 0, () => place.put(box(0.5, 0.012, 1.54, 0.004), color));
    });
  }
}

/** Two metres of wall: rows of them make a house. */
function wall(place: Place, isOpen = false): void {
  const [wide, high, thick] = [2, 2.6, 0.14];
  // Here x is the middle of the part and z its lower edge; each part goes through the whole
  // thickness of the wall.
  const part = (x: number, z: number, width: number, height: number) =>
    place.at(x, 0, z, 0, () => place.put(box(width, thick, height, 0.004), '#f3e6d0'));
  place.put(box(wide, thick + 0.03, 0.12, 0.004), DARK);
  if (!isOpen) part(0, 0.12, wide, high - 0.12);
  else {
    // Four parts leave a hole 1.2 by 1.2: the lower one ends at 0.9, the upper one starts at 2.1,
    // and the sides cover 0.6 to 1 on either hand. The sill and the bars below are measured to
    // this hole, so a change to it has to reach them too.
    part(0, 0.12, wide, 0.78);
    part(0, 2.1, wide, high - 2.1);
    for (const side of [-1, 1]) part(side * 0.8, 0.9, 0.4, 1.2);
    place.at(0, 0, 0.87, 0, () => place.put(box(1.32, thick + 0.1, 0.05, 0.01), OAK));
    for (const x of [-0.59, 0, 0.59])
      place.at(x, 0, 0.9, 0, () => place.put(box(0.045, 0.06, 1.2, 0.006), TEAL));
    for (const z of [1.48, 2.06]) place.at(0, 0, z, 0, () => place.put(box(1.2, 0.06, 0.045, 0.006), TEAL));
  }
}

function flowerBox(place: Place): void {
  place.put(box(1.1, 0.34, 0.36, 0.014), OAK);
  place.at(0, 0, 0.35, 0, () => place.put(box(1.02, 0.27, 0.025, 0.004), '#5b4636'));
  // The plants start at 0.08, well under the soil at 0.35, so the box hides their lower parts. The
  // index also serves as the turn in radians, so that no two stand alike.
  for (let i = 0; i < 5; i++)
    place.at((i - 2) * 0.2, (i % 2) * 0.06 - 0.03, 0.08, i, () =>
      pottedPlant(place, 0.62 + (i % 3) * 0.08, OAK, ['#5f9a55', '#86ad5c'][i % 2]!, i + 1),
    );
  // The remainders scatter the blossoms without chance, so each run gives the same box. For i = 0
  // to 4, (i * 7) % 5 is 0, 2, 4, 1, 3, which puts y at −0.1, 0, 0.1, −0.05 and 0.05.
  for (let i = 0; i < 11; i++)
    place.put(
      moved(
        cushion(0.09, 0.09, 0.07, 2.4, 8),
        (i - 5) * 0.095,
        ((i * 7) % 5) * 0.05 - 0.1,
        0.62 + ((i * 3) % 4) * 0.05,
      ),
      [CLAY, SUN, '#f7b7a3'][i % 3]!,
    );
}

function podium(place: Place): void {
  place.put(box(2.4, 1.6, 0.28, 0.02), DARK);
  // Eight planks at steps of 0.3 fill the width of 2.4. Each is 0.29 wide, so the dark base shows
  // through as 1 cm joints, and the planks sink 1 cm into it to end at 0.3.
  for (let i = 0; i < 8; i++)
    place.at((i - 3.5) * 0.3, 0, 0.27, 0, () => place.put(box(0.29, 1.6, 0.03, 0.006), OAK));
}
