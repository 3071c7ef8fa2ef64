import type { Packed } from './packed';

/** Longest time within a cluster that its blocks can tell, in milliseconds. */
const CLUSTER = 30_000;

/** Puts packed pictures (VP9) together to a film file. */
export function webm(
  pictures: readonly Packed[],
  { width, height, seconds }: { width: number; height: number; seconds: number },
): Buffer {
  const clusters: Buffer[] = [];
  let blocks: Buffer[] = [];
  let start = 0;
  const close = () => {
    if (blocks.length) clusters.push(part('1f43b675', part('e7', number(start)), ...blocks));
    blocks = [];
  };
  for (const { time, isWhole, bytes } of pictures) {
    if (isWhole || time - start > CLUSTER) {
      close();
      start = time;
    }
    const head = Buffer.alloc(4);
    head.writeUInt8(0x81, 0);
    head.writeInt16BE(time - start, 1);
    head.writeUInt8(isWhole ? 0x80 : 0, 3);
    blocks.push(part('a3', head, Buffer.from(bytes)));
  }
  close();
  const duration = Buffer.alloc(8);
  duration.writeDoubleBE(seconds * 1000);
  return Buffer.concat([
    part('1a45dfa3', part('4282', Buffer.from('webm')), part('4287', number(2)), part('4285', number(2))),
    part(
      '18538067',
      part('1549a966', part('2ad7b1', number(1_000_000)), part('4489', duration)),
      part(
        '1654ae6b',
        part(
          'ae',
          part('d7', number(1)),
          part('73c5', number(1)),
          part('83', number(1)),
          part('86', Buffer.from('V_VP9')),
          part('e0', part('b0', number(width)), part('ba', number(height))),
        ),
      ),
      ...clusters,
    ),
  ]);
}

/** An element of the file: its id, how long it is, and what is in it. */
function part(id: string, ...inside: Buffer[]): Buffer {
  const size = Buffer.alloc(8);
  size.writeBigUInt64BE(BigInt(inside.reduce((sum, { length }) => sum + length, 0)) | (1n << 56n));
  return Buffer.concat([Buffer.from(id, 'hex'), size, ...inside]);
}

function number(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}
