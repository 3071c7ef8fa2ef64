/**
 * Writes samples as a WAV file in memory, a header of 44 bytes and then two bytes for each sample,
 * low byte first.
 */
const HEADER = 44;

/** Sound of one channel, from -1 to 1, as a WAV file of 16 bits. */
export function wavFile(samples: Float32Array, rate: number): Blob {
  const bytes = new DataView(new ArrayBuffer(HEADER + samples.length * 2));
  const write = (at: number, text: string) =>
    [...text].forEach((letter, offset) => bytes.setUint8(at + offset, letter.charCodeAt(0)));
  write(0, 'RIFF');
  // This size leaves out the 8 bytes up to its own end.
  bytes.setUint32(4, bytes.byteLength - 8, true);
  write(8, 'WAVEfmt ');
  bytes.setUint32(16, 16, true);
  bytes.setUint16(20, 1, true);
  bytes.setUint16(22, 1, true);
  bytes.setUint32(24, rate, true);
  bytes.setUint32(28, rate * 2, true);
  bytes.setUint16(32, 2, true);
  bytes.setUint16(34, 16, true);
  write(36, 'data');
  bytes.setUint32(40, samples.length * 2, true);
  samples.forEach((sample, at) =>
    bytes.setInt16(HEADER + at * 2, Math.round(Math.max(-1, Math.min(1, sample)) * 0x7fff), true),
  );
  return new Blob([bytes.buffer as ArrayBuffer], { type: 'audio/wav' });
}
