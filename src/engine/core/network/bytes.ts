/** Thrown when bytes from the other side don't hold what they should. */
export class WireError extends Error {
  override name = 'WireError';
}

const encoder = new TextEncoder();
const decoder = new TextDecoder();

/** Appends numbers and texts to a buffer that grows. One writer is reused for many messages. */
export class ByteWriter {
  private bytes: Uint8Array<ArrayBuffer>;
  private view: DataView;
  length = 0;

  constructor(capacity = 1024) {
    this.bytes = new Uint8Array(capacity);
    this.view = new DataView(this.bytes.buffer);
  }

  reset(): this {
    this.length = 0;
    return this;
  }

  /** A copy of what was written, safe to keep while the writer goes on. */
  take(): Uint8Array<ArrayBuffer> {
    return this.bytes.slice(0, this.length);
  }

  byte(value: number): this {
    this.reserve(1);
    this.bytes[this.length++] = value;
    return this;
  }

  /** A whole number from 0 up, in as few bytes as it needs: 7 bits each, lowest first. */
  count(value: number): this {
    this.reserve(8);
    while (value > 0x7f) {
      this.bytes[this.length++] = (value % 0x80) | 0x80;
      value = Math.floor(value / 0x80);
    }
    this.bytes[this.length++] = value;
    return this;
  }

  /** A whole number of either sign; -64 to 63 take one byte. */
  signed(value: number): this {
    return this.count(value < 0 ? -2 * value - 1 : 2 * value);
  }

  float(value: number): this {
    this.reserve(4);
    this.view.setFloat32(this.length, value);
    this.length += 4;
    return this;
  }

  double(value: number): this {
    this.reserve(8);
    this.view.setFloat64(this.length, value);
    this.length += 8;
    return this;
  }

  text(value: string): this {
    const encoded = encoder.encode(value);
    this.count(encoded.length).reserve(encoded.length);
    this.bytes.set(encoded, this.length);
    this.length += encoded.length;
    return this;
  }

  private reserve(more: number): void {
    const needed = this.length + more;
    if (needed <= this.bytes.length) return;
    const larger = new Uint8Array(Math.max(needed, this.bytes.length * 2));
    larger.set(this.bytes);
    this.bytes = larger;
    this.view = new DataView(larger.buffer);
  }
}

/** Reads what a {@link ByteWriter} wrote. Never reads past the end: it throws a {@link WireError} instead. */
export class ByteReader {
  private readonly view: DataView;
  private at = 0;

  constructor(private readonly bytes: Uint8Array) {
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  }

  get left(): number {
    return this.bytes.length - this.at;
  }

  byte(): number {
    return this.view.getUint8(this.advance(1));
  }

  count(): number {
    let value = 0;
    for (let weight = 1; weight <= 2 ** 49; weight *= 0x80) {
      const byte = this.byte();
      value += (byte & 0x7f) * weight;
      if (byte < 0x80) {
        if (!Number.isSafeInteger(value)) break;
        return value;
      }
    }
    throw new WireError('a number is too long');
  }

  signed(): number {
    const value = this.count();
    return value % 2 ? -(value + 1) / 2 : value / 2;
  }

  float(): number {
    return this.view.getFloat32(this.advance(4));
  }

  double(): number {
    return this.view.getFloat64(this.advance(8));
  }

  text(): string {
    const length = this.count();
    const start = this.advance(length);
    return decoder.decode(this.bytes.subarray(start, start + length));
  }

  private advance(length: number): number {
    if (length > this.left) throw new WireError('a message ends too early');
    const start = this.at;
    this.at += length;
    return start;
  }
}
