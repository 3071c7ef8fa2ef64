/*
 * Places the moon and the stars on a sphere round the origin, just inside the market's sky dome.
 */
import type { Place } from '../kit/place';
import { between, randomFrom } from '../kit/random';
import { ball } from '../kit/shapes';

/**
 * Must stay below the 240 that market gives skyDome, or the dome would hide them.
 */
const FAR = 215;
const shining = { glow: true, casts: false, fine: 1e4 };

/** A full moon over the end of the street, and stars. */
export function starsAndMoon(place: Place): void {
  // turn 0 is −y, down the street, and tilt is the height above the horizon. The moon comes to
  // about (30, −189, 97).
  const up = (turn: number, tilt: number, build: () => void) =>
    place.at(
      Math.sin(turn) * Math.cos(tilt) * FAR,
      -Math.cos(turn) * Math.cos(tilt) * FAR,
      Math.sin(tilt) * FAR,
      0,
      build,
    );
  up(0.16, 0.47, () => place.put(ball(8.5, 28), '#fff3d2', shining));
  const random = randomFrom(29);
  // Drawing the sine of the tilt evenly, not the tilt itself, keeps stars from crowding overhead.
  for (let i = 0; i < 170; i++)
    up(random() * Math.PI * 2, Math.asin(between(random, 0.2, 0.98)), () =>
      place.put(ball(between(random, 0.25, 0.7), 4), i % 4 ? '#fff6e0' : '#cfdcff', shining),
    );
}
