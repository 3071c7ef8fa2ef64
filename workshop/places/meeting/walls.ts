import { GLASS, PLASTER, WOOD } from '../kit/finishes';
import { awning } from '../kit/houses';
import { pendant } from '../kit/indoor';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import { bush, tree } from '../kit/plants';
import { box, cylinder, plane } from '../kit/shapes';
import { moved, turned } from '../kit/solid';

export const WIDE = 10;
export const DEEP = 10;
export const SCREEN = { width: 3.2, height: 1.8, foot: 0.95 } as const;
const HIGH = 3.4;
const CLAY = '#cf7656';

export function room(place: Place): void {
  const wall = { finish: PLASTER, fine: 0.2 };
  place.in('Shell', () => {
    place.at(0, 0, -0.2, 0, () =>
      place.put(box(WIDE, DEEP, 0.2, 0), '#e2b98c', { finish: WOOD, fine: 0.22 }),
    );
    place.at(0, -DEEP / 2 - 0.1, -0.2, 0, () => place.put(box(WIDE + 0.4, 0.2, HIGH + 0.2, 0), CLAY, wall));
    place.at(0, DEEP / 2 + 0.1, -0.2, 0, () =>
      place.put(box(WIDE + 0.4, 0.2, HIGH + 0.2, 0), '#fbf1e0', wall),
    );
    place.at(-WIDE / 2 - 0.1, 0, -0.2, 0, () => place.put(box(0.2, DEEP, HIGH + 0.2, 0), '#fbf1e0', wall));
  });
  place.in('Ceiling', () => {
    place.at(0, 0, HIGH, 0, () => place.put(box(WIDE + 0.4, DEEP + 0.4, 0.2, 0), '#fffaf0', { fine: 0.5 }));
    for (const x of [-1.25, 1.25])
      for (const y of [-1.3, 1.3]) place.at(x, y, HIGH, 0, () => pendant(place, 0.5, '#2f6f73', 0.27, 1.4));
  });
  place.in('Windows', () => windows(place));
  place.in('Board', () => board(place));
  place.in('Outside', () => street(place));
}

function windows(place: Place) {
  const frame = '#2f4a50';
  place.at(WIDE / 2 + 0.1, 0, 0, 0, () => {
    place.put(box(0.2, DEEP, 0.7, 0), '#fbf1e0', { finish: PLASTER, fine: 0.4 });
    for (const z of [0.7, HIGH - 0.5])
      place.at(0, 0, z, 0, () => place.put(box(0.24, DEEP, 0.12, 0.01), frame, { fine: 0.6 }));
    place.at(0, 0, HIGH - 0.4, 0, () =>
      place.put(box(0.2, DEEP, 0.45, 0), '#fbf1e0', { finish: PLASTER, fine: 0.4 }),
    );
    for (let i = 0; i <= 5; i++)
      place.at(0, -DEEP / 2 + i * (DEEP / 5), 0.7, 0, () =>
        place.put(box(0.16, 0.1, HIGH - 1.1, 0), frame, { fine: 0.7 }),
      );
    place.at(0, 0, 0.8, 0, () =>
      place.put(box(0.01, DEEP, HIGH - 1.3, 0), '#e8f5f8', {
        finish: { ...GLASS, name: 'Panes', opacity: 0.1 },
        glow: true,
        casts: false,
      }),
    );
  });
}

/** The end that everybody looks at: what is talked about, and between which cloths there is to choose. */
function board(place: Place) {
  place.at(0, -DEEP / 2, 0, Math.PI, () => {
    const { width, height, foot } = SCREEN;
    place.at(0, -0.04, foot - 0.08, 0, () =>
      place.put(box(width + 0.16, 0.08, height + 0.16, 0.015), '#f7efe0', { finish: WOOD, fine: 0.5 }),
    );
    const samples = [
      [-3.9, '#d9483b'],
      [-2.6, '#2f8f8c'],
      [2.6, '#e9ad45'],
      [3.9, '#5f6fb0'],
    ] as const;
    for (const [i, [x, color]] of samples.entries())
      place.at(x, -0.02, 0, 0, () => {
        awning(place, 1.05, 2.55, 0.6, [color, '#fffaf0']);
        place.at(0, -0.03, 1.15, 0, () => place.put(cylinderPlate(), '#fffaf0', { fine: 0.6 }));
        place.at(0, -0.07, 1.05, 0, () =>
          place.put(letters('ABCD'[i]!, 0.22, 'sans', 0.015), color, { fine: 1 }),
        );
      });
    place.at(0, -0.03, 2.94, 0, () =>
      place.put(letters('QUE COR?', 0.24, 'sans', 0.03), '#fff6e2', { fine: 1 }),
    );
  });
}

const cylinderPlate = () => moved(turned(cylinder(0.24, 0.03, 24, 0.005), Math.PI / 2), 0, 0, 0);

/** The trees that want water in August. */
function street(place: Place) {
  place.at(WIDE / 2 + 12, 0, -0.4, 0, () => place.put(plane(24, 60), '#e6dcc8', { fine: 2.5 }));
  for (let i = 0; i < 5; i++) {
    place.at(WIDE / 2 + 4.6 + (i % 2) * 2, -9 + i * 4.4, -0.4, 0, () =>
      tree(place, 5.6 + (i % 3) * 0.6, '#8fbe56', 700 + i),
    );
    place.at(WIDE / 2 + 2.2, -8 + i * 4, -0.4, 0, () => bush(place, 0.9, 1.1, '#76a94c', 720 + i));
  }
}
