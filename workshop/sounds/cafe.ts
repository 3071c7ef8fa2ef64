import { brush, hiss, pitch, score, struck, type Sound } from './tone';

const BEAT = 0.46;
const BARS = 12;

/** Two bars each: the bass note, and the chord of the guitar. Counted in half tones from the middle C. */
const CHORDS: [bass: number, notes: readonly number[]][] = [
  [-24, [-8, -1, 2, 4]],
  [-27, [-8, -5, 0, 4]],
  [-22, [-7, -3, 0, 4]],
  [-29, [-7, -1, 2, 5]],
  [-20, [-8, -5, -1, 2]],
  [-29, [-7, -3, -1, 4]],
];
/** Half beats of two bars on which the guitar plays. */
const RHYTHM = [0, 3, 6, 10, 13];
/** The vibraphone's tune: half beat, note, and so on through all bars. */
const TUNE = [
  [2, 16], [5, 14], [6, 11], [9, 12], [18, 9], [21, 12], [22, 16], [26, 14], [34, 17], [37, 16], [38, 12],
  [41, 14], [50, 11], [53, 14], [54, 17], [58, 16], [66, 16], [69, 19], [70, 14], [73, 11], [82, 12], [86, 11],
] as const; // prettier-ignore

const nylon = (note: number): Sound =>
  struck(
    [
      [pitch(note), 0.2, 5],
      [pitch(note) * 2, 0.08, 9],
      [pitch(note) * 3, 0.035, 14],
    ],
    0,
    0.005,
  );
const bass = (note: number): Sound =>
  struck(
    [
      [pitch(note), 0.5, 3.6],
      [pitch(note) * 2, 0.16, 7],
    ],
    0,
    0.012,
  );
const vibes = (note: number): Sound => {
  const bar = struck(
    [
      [pitch(note), 0.26, 2.2],
      [pitch(note) * 4, 0.05, 9],
    ],
    0,
    0.004,
  );
  return (time) => bar(time) * (0.82 + 0.18 * Math.sin(time * 33));
};
const shaker = brush(hiss(0.12, 4500, 10_500, 17), 0, 0.018, 46, 0.16);

/** A bossa for a small café. It goes on where it began. */
export function cafeMusic(): Float32Array {
  const { play, played } = score(BARS * 8, BEAT / 2);
  CHORDS.forEach(([root, notes], pair) => {
    const start = pair * 16;
    for (const half of RHYTHM) notes.forEach((note, i) => play(nylon(note), start + half + i * 0.03, 0.9));
    for (let beat = 0; beat < 8; beat += 2) {
      play(bass(root + (beat % 4 ? 7 : 0)), start + beat * 2, 1.1);
      play(bass(root + (beat % 4 ? 7 : 0)), start + beat * 2 + 3, 0.4);
    }
    for (let half = 0; half < 16; half++) play(shaker, start + half, 0.12);
  });
  for (const [half, note] of TUNE) play(vibes(note), half, 2);
  return played(0.55);
}
