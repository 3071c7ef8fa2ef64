import { MeshoptDecoder, MeshoptEncoder } from 'meshoptimizer';

/** The same packing in its first form, which all tools write, and in the newer one, which takes less. */
const FORMS = { first: 'EXT_meshopt_compression', newer: 'KHR_meshopt_compression' } as const;

/** How hard the packer tries: it takes longer, reading doesn't. */
const LEVEL = 3;

interface Packing {
  buffer: number;
  byteOffset?: number;
  byteLength: number;
  byteStride: number;
  count: number;
  mode: 'ATTRIBUTES' | 'TRIANGLES' | 'INDICES';
}

interface View {
  buffer: number;
  byteOffset?: number;
  byteLength: number;
  extensions?: Partial<Record<string, Packing>>;
}

/** A list as `KHR_meshopt_compression` has it. */
export const packedList = (list: Uint8Array, count: number, stride: number, mode: Packing['mode']) =>
  mode === 'ATTRIBUTES'
    ? MeshoptEncoder.encodeVertexBufferLevel(list, count, stride, LEVEL, 1)
    : MeshoptEncoder.encodeGltfBuffer(list, count, stride, mode);

const four = (length: number) => (length + 3) & ~3;

/** A binary glTF file whose lists are packed in the first form, with the very same lists in the newer one. */
export async function repacked(file: Uint8Array): Promise<Uint8Array> {
  await Promise.all([MeshoptEncoder.ready, MeshoptDecoder.ready]);
  const head = new DataView(file.buffer, file.byteOffset, 20).getUint32(12, true);
  const json = JSON.parse(
    new TextDecoder().decode(file.subarray(20, 20 + head)).replaceAll(FORMS.first, FORMS.newer),
  ) as { buffers: { byteLength: number }[]; bufferViews: View[] };
  const chunks: Uint8Array[] = [];
  let length = 0;
  for (const view of json.bufferViews) {
    const packing = view.extensions?.[FORMS.newer];
    const place = packing ?? view;
    if (place.buffer !== 0) continue;
    const from = 28 + head + (place.byteOffset ?? 0);
    const old = file.subarray(from, from + place.byteLength);
    const bytes = packing?.mode === 'ATTRIBUTES' ? again(old, packing) : old;
    Object.assign(place, { byteOffset: length, byteLength: bytes.length });
    chunks.push(bytes);
    length += four(bytes.length);
  }
  json.buffers[0]!.byteLength = length;
  return written(new TextEncoder().encode(JSON.stringify(json)), chunks, length);
}

function again(packed: Uint8Array, { count, byteStride }: Packing): Uint8Array {
  const plain = new Uint8Array(count * byteStride);
  // What a reader does to the numbers afterwards stays as it is.
  MeshoptDecoder.decodeGltfBuffer(plain, count, byteStride, packed, 'ATTRIBUTES', 'NONE');
  return packedList(plain, count, byteStride, 'ATTRIBUTES');
}

function written(json: Uint8Array, chunks: readonly Uint8Array[], length: number): Uint8Array {
  const text = four(json.length);
  const out = new Uint8Array(28 + text + length);
  const view = new DataView(out.buffer);
  const words = [0x46546c67, 2, out.length, text, 0x4e4f534a];
  words.forEach((word, i) => view.setUint32(i * 4, word, true));
  out.fill(0x20, 20, 20 + text).set(json, 20);
  view.setUint32(20 + text, length, true);
  view.setUint32(24 + text, 0x004e4942, true);
  let at = 28 + text;
  for (const chunk of chunks) {
    out.set(chunk, at);
    at += four(chunk.length);
  }
  return out;
}

/** The file as tools can read it that know the first form's name alone. They unpack both. */
export function readable(file: Uint8Array): Uint8Array {
  const text = Buffer.from(file).toString('latin1');
  return Buffer.from(text.replaceAll(FORMS.newer, FORMS.first), 'latin1');
}
