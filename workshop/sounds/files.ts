import { createMp3Encoder } from 'wasm-media-encoders';
import { RATE } from './tone';

/** One channel. Short sounds need no more. */
export async function mp3(samples: Float32Array, bitrate: 48 | 64 | 80): Promise<Uint8Array> {
  const encoder = await createMp3Encoder();
  encoder.configure({ sampleRate: RATE, channels: 1, bitrate });
  // The encoder gives its answers in one and the same piece of memory.
  const start = encoder.encode([samples]).slice();
  return Buffer.concat([start, encoder.finalize()]);
}

/** One channel, every second sample, with 16 bits each. */
export function wave(samples: Float32Array): Buffer {
  const values = Int16Array.from({ length: samples.length >> 1 }, (_, i) =>
    Math.round(32_767 * ((samples[i * 2]! + samples[i * 2 + 1]!) / 2)),
  );
  const header = Buffer.alloc(44);
  header.write('RIFF', 0);
  header.writeUInt32LE(36 + values.byteLength, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(RATE / 2, 24);
  header.writeUInt32LE(RATE, 28);
  header.writeUInt16LE(2, 32);
  header.writeUInt16LE(16, 34);
  header.write('data', 36);
  header.writeUInt32LE(values.byteLength, 40);
  return Buffer.concat([header, Buffer.from(values.buffer)]);
}
