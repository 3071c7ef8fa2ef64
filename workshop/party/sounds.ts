import { mallet, type Recording } from '../sounds/sounds';
import { brush, hiss, mix, struck } from '../sounds/tone';

/** A tongue of wood on the pegs of a wheel. */
const tick: Recording = {
  sound: struck(
    [
      [1480, 0.7, 190],
      [2310, 0.4, 240],
      [620, 0.5, 120],
    ],
    0,
    0.0006,
  ),
  seconds: 0.07,
  peak: 0.35,
};

/** Somebody has won: three steps up, and all of them together. */
const fanfare: Recording = {
  sound: mix(
    mallet(523.3, 0, 0.8),
    mallet(659.3, 0.11, 0.8),
    mallet(784, 0.22, 0.8),
    ...[523.3, 659.3, 784, 1046.5].map((note) => mallet(note, 0.4, 0.7)),
  ),
  seconds: 1.5,
  peak: 0.5,
};

/** A ball leaves the hand. */
const thrown: Recording = {
  sound: brush(hiss(0.4, 500, 2600, 53), 0, 0.12, 16, 1),
  seconds: 0.4,
  peak: 0.25,
};

/** It falls into a cup that is not empty. */
const splash: Recording = {
  sound: mix(
    (time) => 0.7 * Math.sin(2 * Math.PI * (320 + 2400 * time) * time) * Math.exp(-22 * time),
    brush(hiss(0.4, 1200, 6200, 59), 0.03, 0.01, 15, 0.9),
    struck([[880, 0.25, 30]], 0.12),
  ),
  seconds: 0.5,
  peak: 0.45,
};

/** It falls on the table, and again. */
const knock: Recording = {
  sound: mix(
    ...[0, 0.16, 0.26, 0.32].map((start, bounce) =>
      struck(
        [
          [940, 0.8 / (bounce + 1), 80],
          [430, 0.5 / (bounce + 1), 60],
        ],
        start,
        0.0008,
      ),
    ),
  ),
  seconds: 0.5,
  peak: 0.4,
};

export const recordings: Record<string, Recording> = { tick, fanfare, throw: thrown, splash, knock };
