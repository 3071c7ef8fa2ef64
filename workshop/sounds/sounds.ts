import { brush, hiss, mix, struck, type Partial, type Sound } from './tone';

export interface Recording {
  sound: Sound;
  seconds: number;
  /** Loudest level: steps lie under a talk, calls above it. */
  peak: number;
}

/** A wooden bar hit with a soft mallet. */
const mallet = (frequency: number, start: number, loud = 1): Sound =>
  struck(
    [
      [frequency, loud, 6],
      [frequency * 3.93, loud * 0.2, 16],
      [frequency * 9.3, loud * 0.03, 40],
      [frequency * 0.5, loud * 0.12, 7],
    ],
    start,
    0.003,
  );

/** Heel, then sole, on stone. No two steps are quite alike. */
function step(start: number, weight: number, seed: number): Sound {
  const heel: Partial[] = [
    [92 * weight, 0.6, 42],
    [168 * weight, 0.34, 60],
    [415 * weight, 0.13, 95],
  ];
  return mix(
    struck(heel, start, 0.004),
    brush(hiss(0.12, 500 * weight, 2300 * weight, seed), start, 0.0025, 75, 1.5),
    brush(hiss(0.2, 900, 3400 * weight, seed + 1), start + 0.075, 0.022, 42, 0.5),
  );
}

/** Wood that falls into its frame. */
const WOOD: Partial[] = [
  [74, 1, 15],
  [121, 0.75, 19],
  [203, 0.45, 26],
  [338, 0.22, 38],
  [560, 0.1, 55],
];
const LATCH: Partial[] = [
  [1310, 0.16, 90],
  [2240, 0.1, 120],
  [3460, 0.05, 160],
];

/** Four steps of somebody who walks as our people do; it is played again and again. */
const walk: Recording = {
  sound: mix(step(0.02, 1, 3), step(0.56, 0.93, 7), step(1.1, 1.04, 11), step(1.64, 0.9, 19)),
  // A little short of four steps: players add a moment when they begin anew.
  seconds: 2.1,
  peak: 0.32,
};

const door: Recording = {
  sound: mix(
    struck(LATCH, 0),
    brush(hiss(0.5, 200, 900, 23), 0.06, 0.16, 9, 0.35),
    struck(WOOD, 0.34, 0.004),
    brush(hiss(0.1, 300, 1600, 29), 0.34, 0.003, 60, 1.1),
    struck(LATCH, 0.395),
  ),
  seconds: 0.85,
  peak: 0.5,
};

/** Two notes that go down: something has ended. */
const disconnected: Recording = {
  sound: mix(mallet(659.3, 0), mallet(440, 0.17), mallet(220, 0.17, 0.35)),
  seconds: 1.1,
  peak: 0.5,
};

/** Two notes that go up: somebody calls. */
export const call: Recording = {
  sound: mix(mallet(659.3, 0, 0.85), mallet(987.8, 0.13)),
  seconds: 0.9,
  peak: 0.42,
};

export const recordings: Record<string, Recording> = { officewalk: walk, door, disconnected };
