import { mallet, type Recording } from '../sounds/sounds';
import { brush, hiss, mix, struck, type Sound } from '../sounds/tone';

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

/** One call of a duck: a buzz that sinks, and what a beak lets through of it. */
const call =
  (start: number, seconds: number): Sound =>
  (time) => {
    const since = time - start;
    if (since < 0 || since > seconds) return 0;
    const phase = 2 * Math.PI * (250 - 190 * since) * since;
    let level = 0;
    for (let tone = 1; tone <= 14; tone++)
      level += Math.exp(-(((tone * 250 - 1150) / 520) ** 2)) * Math.sin(tone * phase);
    return level * Math.min(1, since / 0.012, (seconds - since) / 0.05);
  };

const quack: Recording = { sound: mix(call(0, 0.17), call(0.22, 0.24)), seconds: 0.5, peak: 0.4 };

export const recordings: Record<string, Recording> = { tick, fanfare, throw: thrown, splash, knock, quack };
