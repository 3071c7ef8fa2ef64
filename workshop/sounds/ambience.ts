import { between, pick, randomFrom } from '../places/kit/random';
import type { Recording } from './sounds';
import { brush, hiss, mix, pitch, struck, type Sound } from './tone';

/** A short whistle that slides from one frequency to another. */
const slide =
  (start: number, seconds: number, from: number, to: number, loud: number): Sound =>
  (time) => {
    const part = (time - start) / seconds;
    if (part < 0 || part > 1) return 0;
    const turns = seconds * part * (from + ((to - from) * part) / 2);
    return loud * Math.sin(Math.PI * part) ** 2 * Math.sin(2 * Math.PI * turns);
  };

/** Something happens now and then, about so many seconds apart, and has time to fade before the end. */
function nowAndThen(
  apart: number,
  peak: number,
  sounds: (start: number, random: () => number) => Sound[],
): Recording {
  const seconds = 14;
  const random = randomFrom(83);
  const all: Sound[] = [];
  for (let start = 0.3; start < seconds - 2; start += between(random, 0.4, 1.6) * apart)
    all.push(...sounds(start, random));
  return { sound: mix(...all), seconds, peak };
}

const birds = nowAndThen(1.1, 0.2, (start, random) => {
  const [from, to] = [between(random, 2200, 4200), between(random, 2200, 4200)];
  const [long, loud] = [between(random, 0.06, 0.16), between(random, 0.3, 1)];
  return Array.from({ length: pick(random, [2, 3, 5]) }, (_, i) =>
    slide(start + i * long * 1.4, long, from, to, loud),
  );
});

/** Each comes back from the vault three times. */
const drips = nowAndThen(1.5, 0.22, (start, random) => {
  const note = between(random, 650, 1100);
  return [0, 1, 2, 3].map((echo) => slide(start + echo * 0.13, 0.05, note, note * 1.9, 0.35 ** echo));
});

const chimes = nowAndThen(0.6, 0.2, (start, random) => {
  const [note, loud] = [pitch(pick(random, [19, 21, 24, 26, 28])), between(random, 0.3, 1)];
  return [struck([[note, loud, 2.2], [note * 2.76, loud * 0.25, 6]], start)]; // prettier-ignore
});

const sprinkler: Recording = {
  sound: brush(hiss(4, 2500, 9000, 89), 0, 0.3, 1.1, 1),
  seconds: 4,
  peak: 0.25,
};

/** What is heard in places, below all talk. */
export const ambience: Record<string, Recording> = { birds, drips, chimes, sprinkler };
