/*
 * Builds an arch from boxes, tubes and lathed lanterns, with one curve that sets both beams and
 * the points where the lanterns hang, while the posts hold their own numbers for the same span.
 */
import type { Place } from '../../places/kit/place';
import { box, lathe, tube } from '../../places/kit/shapes';
import type { Point } from '../../places/kit/solid';

const WOOD = '#7a3b34';
const LIGHTS = ['#ff8f5a', '#ffd06b', '#ff6f6f', '#ffd06b', '#7fd6c9'];

/** Two posts and a bow between them, hung with paper lights: whoever comes from +y goes through below. */
export function lanternArch(place: Place): void {
  // Takes 0 to 1 across the span: 0 gives x −1.6 and z 2.7, 0.5 gives the top at 3.25.
  const bow = (part: number): Point => [(part - 0.5) * 3.2, 0, 2.7 + Math.sin(part * Math.PI) * 0.55];
  for (const x of [-1.6, 1.6]) {
    place.at(x, 0, 0, 0, () => place.put(box(0.34, 0.34, 0.3, 0.03), '#d9cdb8'));
    place.at(x, 0, 0.3, 0, () => place.put(box(0.16, 0.16, 2.45, 0.02), WOOD));
  }
  for (const lift of [0, 0.22])
    place.put(
      tube(
        Array.from({ length: 13 }, (_, i): Point => {
          const [x, y, z] = bow(i / 12);
          return [x * (1 + lift * 0.2), y, z + lift];
        }),
        0.05,
        6,
      ),
      WOOD,
    );
  LIGHTS.forEach((color, i) => {
    // Half steps keep the lanterns off the posts: five hang at 0.1, 0.3, 0.5, 0.7 and 0.9.
    const [x, y, z] = bow((i + 0.5) / LIGHTS.length);
    place.at(x, y, z - 0.56, 0, () =>
      place.put(
        lathe(
          [
            [0.06, 0],
            [0.16, 0.08],
            [0.2, 0.2],
            [0.16, 0.33],
            [0.06, 0.42],
          ],
          12,
        ),
        color,
        { glow: true, thin: true, tone: ({ z: up }) => 1.12 - 1.4 * Math.abs(up - 0.2) },
      ),
    );
  });
}
