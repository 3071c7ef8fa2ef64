import { brush, hiss, mix, struck, type Partial, type Sound } from './tone';

export interface Recording {
  sound: Sound;
  seconds: number;
  /** Loudest level: steps lie under a talk, calls above it. */
  peak: number;
}

/** A wooden bar hit with a soft mallet. */
export const mallet = (frequency: number, start: number, loud = 1): Sound =>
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

/** A small bronze bell. Its hum lies an octave below the note that one hears. */
const bell = (note: number): Recording => ({
  sound: struck([
    [note * 0.5, 0.35, 2.2],
    [note, 1, 2.8],
    [note * 1.19, 0.45, 3.6],
    [note * 1.5, 0.22, 4.5],
    [note * 2, 0.5, 5],
    [note * 2.74, 0.18, 9],
    [note * 4.07, 0.08, 16],
  ]),
  seconds: 1.6,
  peak: 0.42,
});

/** A thumb over the six strings of a guitar: G major. */
const strum: Recording = {
  sound: mix(
    ...[98, 123.5, 146.8, 196, 246.9, 392].map((note, string) =>
      struck(
        [1, 2, 3, 4, 5, 6].map((part): Partial => [note * part, 0.8 / part ** 1.3, 1.6 + part * 0.9]),
        string * 0.028,
        0.0015,
      ),
    ),
  ),
  seconds: 1.8,
  peak: 0.4,
};

/** A balloon that has been hit. */
const pop: Recording = {
  sound: mix(
    brush(hiss(0.12, 300, 5200, 41), 0, 0.0008, 70, 1.6),
    struck(
      [
        [210, 0.8, 55],
        [420, 0.4, 80],
      ],
      0,
      0.001,
    ),
  ),
  seconds: 0.25,
  peak: 0.5,
};

/** Two waves that run up the sand and back. Each has begun before the other is gone, and the last before the first. */
const WAVES = 9;
const surf = hiss(WAVES, 90, 1500, 61);
const wave = (start: number, loud: number): Sound => {
  const roar = brush(surf, 0, 1.9, 0.75, loud);
  return (time) => roar((time - start + WAVES) % WAVES);
};
const waves: Recording = { sound: mix(wave(0.3, 1), wave(4.9, 0.8)), seconds: WAVES, peak: 0.3 };

export const recordings: Record<string, Recording> = {
  officewalk: walk,
  door,
  disconnected,
  'bell-green': bell(587.3),
  'bell-red': bell(698.5),
  'bell-yellow': bell(880),
  strum,
  pop,
  waves,
};
