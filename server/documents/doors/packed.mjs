/**
 * Packed answers that go out in pieces ("deflate", RFC 1950). Each piece is packed for itself, once for all who get
 * it, and fits into everybody's answer: only the checksum at the end is each answer's own.
 */
import { constants, deflateRawSync } from 'node:zlib';

/** Shorter pieces gain less than the work is worth. */
const WORTH_PACKING = 8_000;
/** Harder packing takes longer than it saves. */
const LEVEL = 3;
const LARGEST_BLOCK = 65_535;
const PRIME = 65_521;

export function pack(body) {
  // A copy: nobody may change what is being packed, and this memory is everybody's.
  const data = Buffer.from(body);
  const bytes =
    data.length > WORTH_PACKING
      ? deflateRawSync(data, { level: LEVEL, finishFlush: constants.Z_SYNC_FLUSH })
      : unpacked(data);
  return { bytes, length: data.length, sum: sumOf(data) };
}

export class PackedAnswer {
  #low = 1;
  #high = 0;
  #begun = false;

  /** The next bytes of the answer. */
  add({ bytes, length, sum: [low, high] }) {
    this.#high = (this.#high + high + (length % PRIME) * (this.#low + PRIME - 1)) % PRIME;
    this.#low = (this.#low + low + PRIME - 1) % PRIME;
    if (this.#begun) return bytes;
    this.#begun = true;
    return Buffer.concat([Buffer.of(0x78, 0x01), bytes]);
  }

  /** The last ones: an empty block and the checksum. */
  end() {
    const last = Buffer.of(1, 0, 0, 255, 255, 0, 0, 0, 0);
    last.writeUInt16BE(this.#high, 5);
    last.writeUInt16BE(this.#low, 7);
    return last;
  }
}

function unpacked(data) {
  const blocks = [];
  for (let at = 0; at < data.length; at += LARGEST_BLOCK) {
    const block = data.subarray(at, at + LARGEST_BLOCK);
    const head = Buffer.alloc(5);
    head.writeUInt16LE(block.length, 1);
    head.writeUInt16LE(block.length ^ 0xffff, 3);
    blocks.push(head, block);
  }
  return Buffer.concat(blocks);
}

/** Adler-32 in its two halves. */
function sumOf(data) {
  let [low, high] = [1, 0];
  for (let at = 0; at < data.length;) {
    // So many fit before the sums grow out of 32 bits.
    for (const end = Math.min(at + 3800, data.length); at < end; at++) high += low += data[at];
    low %= PRIME;
    high %= PRIME;
  }
  return [low, high];
}
