/*
 * Collects compressed lists, plain lists and images, then writes them out as one binary glTF file.
 * Adding something stores its bytes and returns an index for the JSON to refer to: an accessor's
 * for lists, a buffer view's for images. Buffer 0 is the data really in the file; buffer 1 exists
 * only as a length, the room into which a reader unpacks the compressed lists. `finish` comes
 * last, since it writes the lengths and tables as they stand.
 */
import { packedList } from '../../kit/repacked';

/** Bytes and JSON of a binary glTF file whose buffer views are all compressed. */

type Json = Record<string, unknown>;
type Filter = 'NONE' | 'OCTAHEDRAL' | 'QUATERNION' | 'EXPONENTIAL';
export type AccessorType = 'SCALAR' | 'VEC2' | 'VEC3' | 'VEC4' | 'MAT4';

export const BYTE = 5120;
export const UBYTE = 5121;
export const SHORT = 5122;
export const USHORT = 5123;
export const UINT = 5125;
export const FLOAT = 5126;

interface Layout {
  readonly type: AccessorType;
  readonly componentType: number;
  readonly normalized?: boolean;
  readonly min?: number[];
  readonly max?: number[];
}

/**
 * Rounds up to a multiple of four: 5 bytes become 8, while 8 stay 8.
 */
const pad = (bytes: Uint8Array, fill: number): Uint8Array => {
  const size = (bytes.length + 3) & ~3;
  return size === bytes.length ? bytes : Uint8Array.from({ length: size }, (_, i) => bytes[i] ?? fill);
};

/**
 * Copies just the part that the view covers, as its buffer may be larger.
 */
export const bytesOf = (array: ArrayBufferView) =>
  new Uint8Array(array.buffer, array.byteOffset, array.byteLength).slice();

export class GlbWriter {
  private readonly chunks: Uint8Array[] = [];
  private length = 0;
  /** Length of the buffer that a reader unpacks into. */
  private unpacked = 0;
  private readonly views: Json[] = [];
  private readonly accessors: Json[] = [];

  /**
   * Returns where the bytes begin. Padding each chunk keeps the next offset a multiple of four;
   * callers note the unpadded length themselves.
   */
  private store(bytes: Uint8Array): number {
    const offset = this.length;
    const padded = pad(bytes, 0);
    this.chunks.push(padded);
    this.length += padded.length;
    return offset;
  }

  /** Adds `count` elements of `stride` bytes and returns the accessor's index. */
  add(data: Uint8Array, count: number, stride: number, layout: Layout, filter: Filter = 'NONE'): number {
    return this.compress(data, count, stride, layout, 'ATTRIBUTES', filter);
  }

  addIndices(indices: Uint32Array, vertices: number): number {
    // 65535 vertices have 65534 as their highest index. The value 65535 itself is not allowed as a
    // 16-bit index in glTF, where it is kept for restarting a primitive.
    const small = vertices <= 65535;
    const data = bytesOf(small ? Uint16Array.from(indices) : indices);
    const layout: Layout = { type: 'SCALAR', componentType: small ? USHORT : UINT };
    return this.compress(data, indices.length, small ? 2 : 4, layout, 'TRIANGLES', 'NONE');
  }

  private compress(
    data: Uint8Array,
    count: number,
    stride: number,
    layout: Layout,
    mode: 'ATTRIBUTES' | 'TRIANGLES',
    filter: Filter,
  ) {
    const packed = packedList(data, count, stride, mode);
    const byteOffset = this.store(packed);
    const byteLength = count * stride;
    // The view describes the unpacked list in buffer 1, its extension the packed bytes in buffer
    // 0. Nine short indices are 18 bytes long here, but move `unpacked` on by 20.
    const view: Json = { buffer: 1, byteOffset: this.unpacked, byteLength };
    // glTF allows a stride on vertex attributes, not on indices.
    if (mode === 'ATTRIBUTES') view['byteStride'] = stride;
    view['extensions'] = {
      KHR_meshopt_compression: {
        buffer: 0,
        byteOffset,
        byteLength: packed.length,
        byteStride: stride,
        count,
        mode,
        filter,
      },
    };
    this.unpacked += (byteLength + 3) & ~3;
    this.views.push(view);
    this.accessors.push({ bufferView: this.views.length - 1, count, ...layout });
    return this.accessors.length - 1;
  }

  /** Numbers kept as they are: short lists that readers want exact. */
  addPlain(values: Float32Array, type: AccessorType, count: number, bounds: Partial<Layout> = {}): number {
    const byteOffset = this.store(bytesOf(values));
    // Points straight into buffer 0, so it can be read without unpacking.
    this.views.push({ buffer: 0, byteOffset, byteLength: values.byteLength });
    this.accessors.push({ bufferView: this.views.length - 1, count, type, componentType: FLOAT, ...bounds });
    return this.accessors.length - 1;
  }

  addImage(bytes: Uint8Array): number {
    const byteOffset = this.store(bytes);
    this.views.push({ buffer: 0, byteOffset, byteLength: bytes.length });
    return this.views.length - 1;
  }

  finish(extensions: readonly string[], json: Json): Uint8Array {
    const buffers: Json[] = [{ byteLength: this.length }];
    // Buffer 1 is named only if a compressed list refers to it. `fallback` tells readers that it
    // has no data of its own.
    if (this.unpacked)
      buffers.push({
        byteLength: this.unpacked,
        extensions: { KHR_meshopt_compression: { fallback: true } },
      });
    // Required and not merely used: a reader without the decompression would find nothing in
    // buffer 1.
    const used = ['KHR_meshopt_compression', 'KHR_mesh_quantization', ...extensions];
    const document = {
      asset: { version: '2.0' },
      extensionsUsed: used,
      extensionsRequired: used,
      ...json,
      accessors: this.accessors,
      bufferViews: this.views,
      buffers,
    };
    // JSON is filled up with spaces, which a parser skips; zeros would break it.
    const text = pad(new TextEncoder().encode(JSON.stringify(document)), 0x20);
    // A header of 12 bytes, then two chunks with 8 bytes before each. With 100 bytes of JSON, the
    // binary chunk's length is at 120, its type at 124 and its data at 128.
    const out = new Uint8Array(12 + 8 + text.length + 8 + this.length);
    const view = new DataView(out.buffer);
    const words = [0x46546c67, 2, out.length, text.length, 0x4e4f534a];
    // The format is little-endian, whatever the machine is.
    words.forEach((word, i) => view.setUint32(i * 4, word, true));
    out.set(text, 20);
    view.setUint32(20 + text.length, this.length, true);
    view.setUint32(24 + text.length, 0x004e4942, true);
    let at = 28 + text.length;
    for (const chunk of this.chunks) {
      out.set(chunk, at);
      at += chunk.length;
    }
    return out;
  }
}
