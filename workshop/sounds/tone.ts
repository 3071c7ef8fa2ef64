import { randomFrom } from '../places/kit/random';

export const RATE = 44_100;

/** Loudness of a sound at a moment, from −1 to 1. */
export type Sound = (time: number) => number;

/** A part of a struck thing's tone: its frequency, how loud it is, and how fast it fades. */
export type Partial = readonly [frequency: number, loud: number, fades: number];

/** Something struck at a moment. It begins within some milliseconds, never at once: that would click. */
export const struck =
  (partials: readonly Partial[], start = 0, begins = 0.002): Sound =>
  (time) => {
    const since = time - start;
    if (since < 0) return 0;
    let level = 0;
    for (const [frequency, loud, fades] of partials) {
      level += loud * Math.sin(2 * Math.PI * frequency * since) * Math.exp(-fades * since);
    }
    return level * Math.min(1, since / begins);
  };

/** Hiss between two frequencies, always the same for the same seed. */
export function hiss(seconds: number, low: number, high: number, seed: number): Float32Array {
  const random = randomFrom(seed);
  const out = new Float32Array(Math.ceil(seconds * RATE));
  const [keepLow, keepHigh] = [low, high].map((edge) => 1 - Math.exp((-2 * Math.PI * edge) / RATE)) as [
    number,
    number,
  ];
  let [soft, softer, rumble] = [0, 0, 0];
  for (let i = 0; i < out.length; i++) {
    soft += keepHigh * (random() * 2 - 1 - soft);
    softer += keepHigh * (soft - softer);
    rumble += keepLow * (softer - rumble);
    out[i] = softer - rumble;
  }
  return out;
}

/** A piece of hiss that swells and fades. */
export function brush(noise: Float32Array, start: number, rises: number, fades: number, loud: number): Sound {
  return (time) => {
    const since = time - start;
    if (since < 0) return 0;
    const shape = Math.min(1, since / rises) * Math.exp(-fades * Math.max(0, since - rises));
    return loud * shape * (noise[Math.floor(since * RATE)] ?? 0);
  };
}

export const mix =
  (...sounds: Sound[]): Sound =>
  (time) =>
    sounds.reduce((sum, sound) => sum + sound(time), 0);

/** The sound written out, as loud at its loudest as `peak`, with a soft end. */
export function recorded(sound: Sound, seconds: number, peak: number): Float32Array {
  const samples = Float32Array.from({ length: Math.round(seconds * RATE) }, (_, i) => {
    const time = i / RATE;
    return sound(time) * Math.min(1, (seconds - time) / 0.02);
  });
  return atMost(samples, peak);
}

/** Of a note, counted in half tones from the middle C. */
export const pitch = (note: number) => 261.63 * 2 ** (note / 12);

/** Music of so many steps of so many seconds. What sounds on past its end is heard at its beginning. */
export function score(steps: number, step: number) {
  const samples = new Float32Array(Math.round(steps * step * RATE));
  return {
    play: (sound: Sound, at: number, seconds: number) => {
      const first = Math.round(at * step * RATE);
      for (let i = 0; i < seconds * RATE; i++) samples[(first + i) % samples.length]! += sound(i / RATE);
    },
    played: (peak: number) => atMost(samples, peak),
  };
}

function atMost(samples: Float32Array, peak: number): Float32Array {
  const loudest = samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  return samples.map((value) => (value * peak) / loudest);
}
