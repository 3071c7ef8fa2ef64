import type { Daylight } from '../light/daylight';
import { GLASS, WOOD } from './finishes';
import type { Finish, Place } from './place';
import type { Room, Spot } from './room';
import { box } from './shapes';

export interface Face {
  color: string;
  finish?: Finish;
}

export interface Hall {
  wide: number;
  deep: number;
  high: number;
  floor: Face;
  ceiling: Face;
  /** By the side on which they stand: −y is what one looks at from the door. Sides that are left out are open. */
  walls: Partial<Record<'ahead' | 'behind' | 'left' | 'right', Face>>;
  /** Panes from a sill up, on that side. */
  window?: 'left' | 'right';
  beams?: string;
}

const FRAME = '#2f4a50';

/** Floor, walls and ceiling of a plain room around the origin. One comes in at +y. */
export function hall(place: Place, { wide, deep, high, floor, ceiling, walls, window, beams }: Hall): void {
  const face = ({ color, finish }: Face, width: number, depth: number, height: number, fine = 0.26) =>
    place.put(box(width, depth, height, 0), color, { ...(finish && { finish }), fine });
  place.at(0, 0, -0.2, 0, () => face(floor, wide, deep, 0.2, 0.24));
  // Walls end within it: their upper edges must not catch the light outside.
  place.at(0, 0, high, 0, () => face(ceiling, wide + 0.8, deep + 0.8, 0.3, 0.5));
  for (const [side, at] of [
    ['ahead', -1],
    ['behind', 1],
  ] as const) {
    const look = walls[side];
    if (look) place.at(0, at * (deep / 2 + 0.1), -0.2, 0, () => face(look, wide + 0.2, 0.2, high + 0.35));
  }
  for (const [side, at] of [
    ['left', 1],
    ['right', -1],
  ] as const) {
    const look = walls[side];
    place.at(at * (wide / 2 + 0.1), 0, -0.2, 0, () => {
      if (window === side) panes(place, deep, high);
      else if (look) face(look, 0.2, deep + 0.4, high + 0.35);
    });
  }
  if (beams)
    for (let y = -deep / 2 + 1; y < deep / 2; y += 2)
      place.at(0, y, high - 0.24, 0, () =>
        place.put(box(wide, 0.16, 0.24, 0), beams, { finish: WOOD, fine: 0.5 }),
      );
}

function panes(place: Place, deep: number, high: number) {
  place.put(box(0.2, deep, 0.9, 0), '#fbf1e0', { fine: 0.4 });
  for (const z of [0.9, high - 0.1])
    place.at(0, 0, z, 0, () => place.put(box(0.24, deep, 0.12, 0), FRAME, { fine: 0.7 }));
  const bays = Math.round(deep / 2);
  for (let i = 0; i <= bays; i++)
    place.at(0, -deep / 2 + (i * deep) / bays, 0.9, 0, () =>
      place.put(box(0.16, 0.1, high - 0.9, 0), FRAME, { fine: 0.8 }),
    );
  place.at(0, 0, 1, 0, () =>
    place.put(box(0.01, deep, high - 1.1, 0), '#e8f5f8', {
      finish: { ...GLASS, name: 'Panes', opacity: 0.1 },
      glow: true,
      casts: false,
    }),
  );
}

/** Through large windows. */
export const throughWindows: Daylight = {
  toSun: [0.8, 0.15, 0.6],
  sun: [1.7, 1.46, 1.12],
  softness: 0.03,
  zenith: [0.6, 0.76, 1],
  horizon: [1, 1.08, 1.16],
  below: [0.5, 0.5, 0.42],
  exposure: 2.3,
};

export const dayMood: Room['mood'] = {
  sky: '#f2f5f2',
  skyPower: 1.9,
  ground: '#d9b79c',
  sun: '#fff1d9',
  sunPower: 1.5,
  fog: '#e6eff2',
  fogNear: 80,
  fogFar: 420,
};

export const spot = (x: number, y: number, yaw: number, z = 0): Spot => ({ x, y, z, yaw });
