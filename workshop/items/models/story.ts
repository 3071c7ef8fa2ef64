import type { Place } from '../../places/kit/place';
import { ball, box, cylinder, lathe, sheet, tube } from '../../places/kit/shapes';
import type { Point } from '../../places/kit/solid';

const STEEL = '#c3c9d1';

/** Open wide enough for two, with a handle of wood: one has it in the hand, and whoever puts it down lets it stand there. */
export function umbrella(place: Place): void {
  const [ribs, reach, top] = [8, 0.86, 1.34];
  place.put(cylinder(0.02, 0.2, 12, 0.008), '#8a4b2c');
  place.at(0, 0, 0.04, 0, () => place.put(cylinder(0.014, top, 10, 0.004), STEEL));
  // Between the ribs the cloth hangs a little: the rim is a row of arches.
  const cloth = (u: number, v: number): Point => {
    const angle = u * Math.PI * 2;
    const slack = Math.abs(Math.sin((angle * ribs) / 2)) * v ** 3;
    const radius = reach * Math.sin(v * 1.35) * (1 - 0.07 * slack);
    return [Math.cos(angle) * radius, Math.sin(angle) * radius, top + 0.02 - 0.4 * v ** 2 + 0.05 * slack];
  };
  const panel = ({ x, y }: { x: number; y: number }) =>
    Math.floor(((Math.atan2(y, x) + Math.PI) / (Math.PI * 2)) * ribs) % 2 ? 1.22 : 1.13;
  place.put(sheet(ribs * 4, 8, cloth), '#ffc928', { thin: true, tone: panel });
  for (let rib = 0; rib < ribs; rib++) {
    const points = [0.15, 0.45, 0.75, 1].map((v): Point => {
      const [x, y, z] = cloth(rib / ribs, v);
      return [x, y, z - 0.012];
    });
    place.put(tube(points, 0.006, 5), STEEL);
    place.at(...points.at(-1)!, 0, () => place.put(ball(0.014, 8), '#fff6dc'));
  }
  place.at(0, 0, top + 0.02, 0, () => place.put(cylinder(0.012, 0.08, 8, 0.004, 0.004), '#c4573f'));
}

/** A bell on a stand, as high as a hand. */
export function bell(place: Place, color: string): void {
  place.put(cylinder(0.17, 0.04, 20, 0.012), '#6b4a33');
  const arch: Point[] = [
    [-0.19, 0, 0.03],
    [-0.19, 0, 0.72],
    [-0.12, 0, 0.83],
    [0, 0, 0.87],
    [0.12, 0, 0.83],
    [0.19, 0, 0.72],
    [0.19, 0, 0.03],
  ];
  place.put(tube(arch, 0.018, 8), '#6b4a33');
  place.put(box(0.46, 0.14, 0.05, 0.015), '#6b4a33');
  place.at(0, 0, 0.42, 0, () => {
    place.put(
      lathe(
        [
          [0.165, 0],
          [0.155, 0.03],
          [0.115, 0.1],
          [0.1, 0.22],
          [0.075, 0.3],
          [0, 0.33],
        ],
        28,
      ),
      color,
      { tone: ({ z }) => 0.82 + 0.6 * z },
    );
    place.at(0, 0, -0.05, 0, () => place.put(ball(0.03, 12), '#e8c15a'));
    place.at(0, 0, 0.32, 0, () => place.put(cylinder(0.014, 0.12, 8, 0.004), '#e8c15a'));
  });
}
