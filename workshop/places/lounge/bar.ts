/*
 * Builds the bar along one side of the lounge and the entrance at its end. Nested `place.at` calls
 * set up local frames, so inner offsets count from the piece around them. `bar` also reports its
 * stools through `sit`, which has to be called inside the stool's own frame because the position
 * is read from there.
 */
import { WOOD } from '../kit/finishes';
import { barStool, bottle, books, cup, pendant, pictureFrame, pottedPlant, shelves } from '../kit/indoor';
import { letters } from '../kit/letters';
import { lantern } from '../kit/lounge-things';
import type { Place } from '../kit/place';
import type { Sit } from '../kit/room';
import { box } from '../kit/shapes';
import { DEEP, HIGH, WIDE } from './shell';

export function bar(place: Place, sit: Sit) {
  // After the quarter turn local x runs along the wall, and negative y leads into the room: the
  // counter stands at −2.2, the stools 0.8 further.
  place.at(-WIDE / 2, 2.6, 0, Math.PI / 2, () => {
    place.at(0, -0.02, 0, 0, () => {
      place.put(box(6.4, 0.1, 3.2, 0.01), '#2f6664', { fine: 0.3 });
      place.at(0, -0.05, 0, 0, () => {
        shelves(place, 5.8, [1.35, 1.85, 2.35], 0.28, '#e2b17c', (z, width, row) => {
          // i / 23 − 0.5 runs from −0.5 to 0.5, so the first and last piece stand at the ends of
          // the width. In row 1 pairs of cups alternate with pairs of bottles. Colours and sizes
          // follow from `i` and `row`, so each build looks the same.
          for (let i = 0; i < 24; i++)
            place.at((i / 23 - 0.5) * width, 0, z, 0, () =>
              row === 1 && i % 4 < 2
                ? cup(place, '#ffffff')
                : bottle(
                    place,
                    ['#5d8a52', '#e0a04a', '#a8433c', '#f1e8d6', '#3c6b86'][(i * 3 + row) % 5] as string,
                    0.25 + ((i * 5) % 4) * 0.02,
                  ),
            );
        });
        // One glowing strip 0.05 below each of the shelf heights 1.35, 1.85 and 2.35.
        for (const z of [1.3, 1.8, 2.3])
          place.at(0, -0.02, z, 0, () =>
            place.put(box(5.7, 0.02, 0.02, 0), '#ffe4ae', { glow: true, casts: false }),
          );
      });
      place.at(0, -0.35, 0, 0, () =>
        place.put(box(6, 0.6, 0.9, 0.01), '#e2b17c', { finish: WOOD, fine: 0.3 }),
      );
      place.block(6.2, 1.4);
    });
    place.at(0, -2.2, 0, 0, () => {
      place.put(box(5.6, 0.6, 1.04, 0.02), '#f6efe3', { fine: 0.25 });
      // 28 slats, 0.15 wide at steps of 0.2, run from −2.7 to 2.7 and leave gaps of 0.05.
      for (let i = 0; i < 28; i++)
        place.at(-2.7 + i * 0.2, -0.31, 0.08, 0, () =>
          place.put(box(0.15, 0.05, 0.9, 0.02), '#5f8f86', { fine: 0.5 }),
        );
      place.at(0, 0, 1.04, 0, () =>
        place.put(box(5.9, 0.82, 0.06, 0.015), '#e8bd8a', { finish: WOOD, fine: 0.22 }),
      );
      place.block(5.9, 0.9);
      // Five stools 1.1 apart, centred on the counter from −2.2 to 2.2 and turned half round.
      for (let i = 0; i < 5; i++)
        place.at(-2.2 + i * 1.1, -0.8, 0, Math.PI, () => {
          barStool(place, i % 2 ? '#efb24c' : '#e2674e', '#b98555');
          place.block(0.3, 0.3);
          // The ids run from bar0 to bar4.
          sit(`bar${i}`, 'stool', 0.79);
        });
      // The same spacing as the stools, so a lamp hangs in line with each; the three colours
      // repeat.
      for (let i = 0; i < 5; i++)
        place.at(-2.2 + i * 1.1, 0, HIGH, 0, () =>
          place.in('Ceiling', () =>
            pendant(place, 2.0, ['#e2674e', '#fff4e2', '#5f8f86'][i % 3] as string, 0.2, 1),
          ),
        );
      // Height 1.1 is the counter's 1.04 plus the 0.06 of its top.
      for (let i = 0; i < 6; i++) place.at(-1.2 + i * 0.17, 0.1, 1.1, 0, () => cup(place, '#ffffff'));
      place.at(1.8, 0.05, 1.1, 0, () => pottedPlant(place, 0.6, '#ffffff', '#6fae62', 77));
    });
  });
}

export function entrance(place: Place) {
  place.at(0, DEEP / 2, 0, 0, () => {
    place.at(0, -0.03, 0, 0, () => place.put(box(2.5, 0.1, 2.7, 0.01), '#2f3a3d', { fine: 0.5 }));
    // Mirrors door wings, handles and pictures about the middle.
    for (const side of [-1, 1]) {
      place.at(side * 0.6, -0.07, 0.05, 0, () =>
        place.put(box(1.1, 0.05, 2.5, 0.01), '#e2b17c', { finish: WOOD, fine: 0.4 }),
      );
      place.at(side * 0.14, -0.13, 0.95, 0, () => place.put(box(0.03, 0.05, 0.4, 0.01), '#d8ab5e'));
      // 500 + side gives 499 and 501, so left and right get different numbers; the outer pair gets
      // 509 and 511.
      place.at(side * 4.4, -0.01, 1.2, 0, () => pictureFrame(place, 1.5, 1.9, 500 + side));
      place.at(side * 6.4, -0.01, 1.35, 0, () => pictureFrame(place, 1.1, 1.4, 510 + side));
    }
    place.at(0, -0.05, 3.05, 0, () =>
      place.put(letters('HORIZONTE', 0.36, 'sans', 0.05), '#2f6664', { fine: 1 }),
    );
    // The books of odd rows end 0.6 before the right edge, so the shelves do not look equally
    // full.
    place.at(-8.4, -0.02, 0, 0, () =>
      shelves(place, 2.4, [0.5, 0.95, 1.4, 1.85, 2.3], 0.32, '#e2b17c', (z, width, row) =>
        books(place, z, -width / 2, width / 2 - (row % 2) * 0.6, 530 + row),
      ),
    );
  });
  // Lantern and plant stand 2.1 to either side, clear of the entrance, whose frame reaches 1.25.
  place.at(2.1, DEEP / 2 - 0.5, 0, 0, () => {
    lantern(place, 1.3);
    place.block(0.4, 0.4);
  });
  place.at(-2.1, DEEP / 2 - 0.5, 0, 0, () => {
    pottedPlant(place, 2, '#efb24c', '#5c9a58', 540);
    place.block(0.5, 0.5);
  });
}
