import { brush, hiss, pitch, score, struck, type Sound } from './tone';

/** Seconds of a sixteenth; eight make a bar. */
const STEP = 0.145;
/** The root of each bar's chord, in half tones from the middle C. */
const ROOTS = [-5, -5, 0, 0, 2, 0, -5, -5];
/** The accordion's tune, bar by bar. A note lasts until the next; `_` holds it. */
const _ = undefined;
const TUNE = [
  [7, _, 11, 14, 17, _, 16, 14], [11, _, 14, 11, 7, _, _, _], [12, _, 16, 19, 16, _, 14, 12], [16, _, _, 14, 12, _, _, _],
  [14, _, 18, 21, 18, _, 16, 14], [16, _, 12, 16, 14, _, 12, 9], [11, _, 14, 11, 9, _, 5, 9], [7, _, _, _, _, _, _, _],
]; // prettier-ignore
const ROUNDS = 4;

/** Two reeds, a little apart, that sound for so many seconds. */
const reeds =
  (note: number, seconds: number, loud: number): Sound =>
  (time) => {
    let level = 0;
    for (const apart of [0.998, 1.003])
      for (let part = 1; part <= 6; part++)
        level += Math.sin(2 * Math.PI * pitch(note) * apart * part * time) / part ** 1.4;
    return loud * level * Math.max(0, Math.min(1, time / 0.02, (seconds - time) / 0.04));
  };

const drum = (note: number) => struck([[pitch(note), 0.55, 9], [pitch(note) * 2, 0.2, 14]], 0, 0.004); // prettier-ignore
const triangle = (fades: number) => struck([[5210, 0.03, fades], [7130, 0.02, fades]], 0, 0.001); // prettier-ignore
const stick = brush(hiss(0.08, 1200, 4200, 71), 0, 0.002, 70, 0.35);

/** A dance for accordion, drum and triangle, as it is played in streets at night. */
export function marketMusic(): Float32Array {
  const { play, played } = score(ROUNDS * ROOTS.length * 8, STEP);
  for (let round = 0; round < ROUNDS; round++)
    ROOTS.forEach((root, bar) => {
      const start = (round * ROOTS.length + bar) * 8;
      for (const at of [0, 3]) play(drum(root - 12), start + at, 0.6);
      for (const at of [2, 6]) {
        play(stick, start + at, 0.08);
        for (const note of [0, 4, 7]) play(reeds(root + note, 0.16, 0.022), start + at, 0.16);
      }
      for (let at = 0; at < 8; at++) play(triangle(at % 4 === 2 ? 9 : 60), start + at, 0.5);
      TUNE[bar]!.forEach((note, at, notes) => {
        if (note === undefined) return;
        const next = notes.findIndex((other, later) => later > at && other !== undefined);
        const seconds = ((next < 0 ? 8 : next) - at) * STEP;
        // Every second time an octave lower.
        play(reeds(note - (round % 2) * 12, seconds, 0.075), start + at, seconds);
      });
    });
  return played(0.5);
}
