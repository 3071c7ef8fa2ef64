const RATE = 16_000;
/** Seconds of a letter. */
const LETTER = 0.075;

/** The two tones that make a vowel, in hertz. Consonants borrow the nearest and are quieter. */
const VOWELS: Record<string, [number, number]> = {
  a: [730, 1090],
  e: [530, 1840],
  i: [270, 2290],
  o: [570, 840],
  u: [300, 870],
};

/** One swing, which is read so often that it is worked out once. */
const SWING = Float32Array.from({ length: 4096 }, (_, at) => Math.sin((2 * Math.PI * at) / 4096));
const wave = (hertz: number, sample: number) => SWING[((hertz * sample * 4096) / RATE) & 4095]!;

/** A text in a made-up tongue: no words, but a voice with the text's length, pauses and questions. */
export function babble(text: string, height = 1): Uint8Array {
  const letters = text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase().slice(0, 400);
  const samples = new Int16Array(Math.ceil(letters.length * LETTER * RATE) || 1);
  const size = LETTER * RATE;
  for (const [at, letter] of [...letters].entries()) {
    if (!/[a-z]/.test(letter)) continue;
    const [low, high] = VOWELS[letter] ?? Object.values(VOWELS)[letter.charCodeAt(0) % 5]!;
    const loud = letter in VOWELS ? 0.5 : 0.2;
    const asks = letters.slice(at, at + 12).includes('?') ? 1.15 : 1;
    const pitch = (150 + 14 * Math.sin(at * 0.9)) * asks * height;
    for (let i = 0; i < size; i++) {
      const throat = 0.6 + 0.4 * wave(pitch, i);
      const envelope = wave(RATE / size / 2, i);
      const sound = (0.6 * wave(low, i) + 0.3 * wave(high, i)) * throat * envelope * loud;
      samples[Math.floor(at * size) + i] = sound * 0x3fff;
    }
  }
  return wav(samples);
}

function wav(samples: Int16Array): Uint8Array {
  const header = Buffer.alloc(44);
  header.write('RIFF', 0);
  header.writeUInt32LE(36 + samples.byteLength, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(RATE, 24);
  header.writeUInt32LE(RATE * 2, 28);
  header.writeUInt16LE(2, 32);
  header.writeUInt16LE(16, 34);
  header.write('data', 36);
  header.writeUInt32LE(samples.byteLength, 40);
  return Buffer.concat([header, Buffer.from(samples.buffer)]);
}
