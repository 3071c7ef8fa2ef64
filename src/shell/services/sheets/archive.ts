import { Inflate } from 'fflate';

/** No file for people to fill in comes near this, unpacked. */
const LARGEST = 32 * 1024 * 1024;
const MOST_FILES = 2000;
/** Packed bytes that are unpacked at once: between two pieces the size is looked at. */
const PIECE = 16 * 1024;
const [FILE, LISTED, LIST_END] = [0x04034b50, 0x02014b50, 0x06054b50];
const [STORED, DEFLATED] = [0, 8];

/** Not the kind of file that it should be, or a damaged one. */
export class BadFile extends Error {}

/** The files in a zip archive, unpacked when they are asked for. All that is unpacked together has a limit. */
export class Archive {
  private readonly files = new Map<string, { at: number; size: number; method: number }>();
  private readonly view: DataView;
  private left = LARGEST;

  constructor(private readonly bytes: Uint8Array) {
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
    try {
      this.readList();
    } catch (error) {
      throw error instanceof RangeError ? new BadFile('The archive is damaged.') : error;
    }
  }

  text(name: string): string | undefined {
    const file = this.files.get(name.toLowerCase());
    if (!file) return undefined;
    const packed = this.bytes.subarray(file.at, file.at + file.size);
    if (file.method === STORED) return this.decode([packed]);
    if (file.method !== DEFLATED) throw new BadFile('The archive is packed in an unknown way.');
    const parts: Uint8Array[] = [];
    const inflate = new Inflate((part) => {
      this.left -= part.length;
      if (this.left < 0) throw new BadFile('The archive is too large.');
      parts.push(part);
    });
    try {
      for (let at = 0; at < packed.length; at += PIECE)
        inflate.push(packed.subarray(at, at + PIECE), at + PIECE >= packed.length);
    } catch (error) {
      throw error instanceof BadFile ? error : new BadFile('The archive is damaged.');
    }
    return this.decode(parts);
  }

  private decode(parts: Uint8Array[]): string {
    const decoder = new TextDecoder();
    return parts.map((part) => decoder.decode(part, { stream: true })).join('') + decoder.decode();
  }

  /** The list of files stands at the archive's end, before a comment of any length. */
  private readList(): void {
    const { view } = this;
    let end = view.byteLength - 22;
    const first = Math.max(0, end - 0xffff);
    while (end >= first && view.getUint32(end, true) !== LIST_END) end -= 1;
    if (end < first) throw new BadFile('This is no archive.');
    const count = view.getUint16(end + 10, true);
    if (count > MOST_FILES) throw new BadFile('The archive holds too many files.');
    let at = view.getUint32(end + 16, true);
    for (let i = 0; i < count; i += 1) {
      if (view.getUint32(at, true) !== LISTED) throw new BadFile('The archive is damaged.');
      const lengths = [28, 30, 32].map((place) => view.getUint16(at + place, true));
      const name = this.decode([this.bytes.subarray(at + 46, at + 46 + lengths[0]!)]);
      const local = view.getUint32(at + 42, true);
      if (view.getUint32(local, true) !== FILE) throw new BadFile('The archive is damaged.');
      this.files.set(name.toLowerCase(), {
        at: local + 30 + view.getUint16(local + 26, true) + view.getUint16(local + 28, true),
        size: view.getUint32(at + 20, true),
        method: view.getUint16(at + 10, true),
      });
      at += 46 + lengths.reduce((sum, length) => sum + length, 0);
    }
  }
}
