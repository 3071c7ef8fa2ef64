import { publicFile, save } from '../kit/files';
import { mp3 } from '../sounds/files';
import { brush, hiss, RATE, struck, type Sound } from '../sounds/tone';

const BEAT = 0.5;
const BARS = 8;
const LENGTH = BARS * 4 * BEAT;

/** Two bars each: the bass note, and the three notes above it. Counted in half tones from the middle C. */
const CHORDS: [bass: number, notes: readonly [number, number, number]][] = [
  [-24, [0, 4, 7]],
  [-29, [-1, 2, 7]],
  [-27, [0, 4, 9]],
  [-31, [0, 5, 9]],
];
/** Quarter notes of the tune; a blank is a rest. */
const TUNE = [
  16,
  14,
  12,
  NaN,
  7,
  12,
  14,
  NaN,
  14,
  12,
  11,
  NaN,
  7,
  11,
  14,
  NaN,
  12,
  16,
  19,
  NaN,
  16,
  12,
  9,
  NaN,
  17,
  16,
  14,
  12,
  9,
  12,
  14,
  NaN,
];

const pitch = (note: number) => 261.63 * 2 ** (note / 12);

const pluck = (note: number, loud: number): Sound =>
  struck(
    [
      [pitch(note), loud, 7],
      [pitch(note) * 2, loud * 0.35, 11],
      [pitch(note) * 3, loud * 0.16, 17],
    ],
    0,
    0.004,
  );
const bass = (note: number): Sound =>
  struck(
    [
      [pitch(note), 0.5, 5],
      [pitch(note) * 2, 0.22, 8],
      [pitch(note) * 3, 0.08, 12],
    ],
    0,
    0.006,
  );
const kick: Sound = (time) =>
  0.75 * Math.sin(2 * Math.PI * (48 * time + 5.5 * (1 - Math.exp(-time * 28)))) * Math.exp(-11 * time);
const tick = brush(hiss(0.1, 5000, 11_000, 5), 0, 0.001, 70, 0.5);
const clap = brush(hiss(0.2, 900, 4200, 8), 0, 0.003, 26, 0.5);

/** A cheerful round of eight bars that goes on where it began. */
function song(): Float32Array {
  const samples = new Float32Array(LENGTH * RATE);
  const play = (sound: Sound, beat: number, seconds: number) => {
    const first = Math.round(beat * BEAT * RATE);
    // What still sounds at the end is heard at the beginning.
    for (let i = 0; i < seconds * RATE; i++) samples[(first + i) % samples.length]! += sound(i / RATE);
  };
  for (let beat = 0; beat < BARS * 4; beat++) {
    const [root, notes] = CHORDS[Math.floor(beat / 8)]!;
    play(kick, beat, 0.4);
    if (beat % 2) play(clap, beat, 0.2);
    for (const half of [0, 0.5]) {
      play(tick, beat + half + 0.25, 0.1);
      play(bass(root + (half ? 12 : 0)), beat + half, 0.7);
    }
    for (let quarter = 0; quarter < 4; quarter++) {
      const note = notes[(beat * 4 + quarter) % 3]! + (quarter === 3 ? 12 : 0);
      play(pluck(note, 0.11), beat + quarter / 4, 0.7);
    }
    const tone = TUNE[beat]!;
    if (!Number.isNaN(tone)) play(pluck(tone, 0.34), beat, 1);
  }
  const loudest = samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  return samples.map((value) => (value * 0.8) / loudest);
}

export async function recordRaceMusic(): Promise<void> {
  await save(publicFile('race/music.mp3'), await mp3(song(), 64));
}
