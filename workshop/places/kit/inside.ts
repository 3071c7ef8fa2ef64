import type { Daylight } from '../light/daylight';
import type { Place } from './place';
import type { Room, Seat, Sit } from './room';

/** Collects the seats of a space as its furniture is put up. */
export function seating(place: Place): { seats: Seat[]; sit: Sit } {
  const seats: Seat[] = [];
  return {
    seats,
    sit(id, kind, height) {
      const [x, y, z] = place.point([0, -0.05, height]);
      seats.push({ id, kind, x, y, z, yaw: place.yaw });
    },
  };
}

/** No window: what light there is comes from lamps. */
export const lampsOnly = (exposure: number): Daylight => ({
  toSun: [0.3, 0.4, 0.87],
  sun: [0, 0, 0],
  softness: 0.03,
  zenith: [0, 0, 0],
  horizon: [0, 0, 0],
  below: [0, 0, 0],
  exposure,
});

export const eveningMood: Room['mood'] = {
  sky: '#c9c4e6',
  skyPower: 1.5,
  ground: '#a98a78',
  sun: '#ffdcae',
  sunPower: 1.2,
  fog: '#2a2c55',
  fogNear: 60,
  fogFar: 420,
};
