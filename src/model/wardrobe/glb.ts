import type { Figure } from './compose';
import type { Recipe } from './recipe';

export interface Joint {
  name: string;
  /** Place in the list; -1 for the first. */
  parent: number;
  place: readonly number[];
  turn: readonly number[];
  /** The way back from the pose that the skin was bound in: sixteen numbers by columns. */
  inverse: readonly number[];
}

export interface Model {
  near: Figure;
  /** The same for who stands far away; readers that don't know the extension never see it. */
  far: Figure;
  joints: readonly Joint[];
  /** Of the whole person relative to the skeleton. */
  size: number;
  texture: { bytes: Uint8Array; type: 'image/jpeg' | 'image/png' };
  /** The choices stay with the figure: whoever changes it begins with them. */
  recipe?: Recipe;
}

const BYTE = 5120;
const UBYTE = 5121;
const USHORT = 5123;
const UINT = 5125;
const FLOAT = 5126;

type Json = Record<string, unknown>;
type Numbers = Float32Array | Uint8Array | Int8Array | Uint16Array | Uint32Array;

/** The binary part of the file and the lists that describe it. */
class Store {
  readonly views: Json[] = [];
  readonly accessors: Json[] = [];
  private readonly chunks: Uint8Array[] = [];
  length = 0;

  view(data: Numbers, extra: Json = {}): number {
    const bytes = new Uint8Array(data.buffer, data.byteOffset, data.byteLength);
    this.views.push({ buffer: 0, byteOffset: this.length, byteLength: bytes.length, ...extra });
    this.chunks.push(bytes);
    this.length += (bytes.length + 3) & ~3;
    return this.views.length - 1;
  }

  accessor(description: Json): number {
    return this.accessors.push(description) - 1;
  }

  write(out: Uint8Array, from: number): void {
    let at = from;
    for (const chunk of this.chunks) {
      out.set(chunk, at);
      at += (chunk.length + 3) & ~3;
    }
  }
}

function bounds(positions: Float32Array): { min: number[]; max: number[] } {
  const min = [Infinity, Infinity, Infinity];
  const max = [-Infinity, -Infinity, -Infinity];
  for (let i = 0; i < positions.length; i += 1) {
    min[i % 3] = Math.min(min[i % 3]!, positions[i]!);
    max[i % 3] = Math.max(max[i % 3]!, positions[i]!);
  }
  return { min, max };
}

/** Three numbers a corner, rounded and filled up to four: elements begin at every fourth byte. */
function fourOf<T extends Int8Array | Uint16Array>(from: Float32Array, to: T, most: number, last: number): T {
  for (let i = 0; i < from.length / 3; i += 1) {
    for (let k = 0; k < 3; k += 1) to[i * 4 + k] = Math.round(from[i * 3 + k]! * most);
    to[i * 4 + 3] = last;
  }
  return to;
}

const scaled = (values: Float32Array, size: number) => values.map((value) => value * size);

function byteWeights(weights: Float32Array): Uint8Array {
  const out = new Uint8Array(weights.length);
  for (let i = 0; i < weights.length; i += 4) {
    let rest = 255;
    for (let k = 3; k > 0; k -= 1) rest -= out[i + k] = Math.round(weights[i + k]! * 255);
    out[i] = rest;
  }
  return out;
}

/** Most corners don't move: only the others are written. */
function morph(store: Store, offsets: Float32Array, size: number): number {
  const moved: number[] = [];
  for (let i = 0; i < offsets.length / 3; i += 1)
    if (offsets[i * 3] || offsets[i * 3 + 1] || offsets[i * 3 + 2]) moved.push(i);
  const values = Float32Array.from(moved.flatMap((i) => [0, 1, 2].map((k) => offsets[i * 3 + k]! * size)));
  return store.accessor({
    type: 'VEC3',
    componentType: FLOAT,
    count: offsets.length / 3,
    ...bounds(scaled(offsets, size)),
    sparse: {
      count: moved.length,
      indices: { bufferView: store.view(Uint16Array.from(moved)), componentType: USHORT },
      values: { bufferView: store.view(values) },
    },
  });
}

function mesh(store: Store, name: string, figure: Figure, size: number): Json {
  const count = figure.positions.length / 3;
  const positions = scaled(figure.positions, size);
  const add = (data: Numbers, type: string, componentType: number, more: Json = {}) =>
    store.accessor({
      bufferView: store.view(data, { target: 34962, byteStride: data.byteLength / count }),
      count,
      type,
      componentType,
      ...more,
    });
  const normalized = { normalized: true };
  const normals = fourOf(figure.normals, new Int8Array(count * 4), 127, 0);
  const colours = fourOf(figure.colours, new Uint16Array(count * 4), 65535, 65535);
  const attributes = {
    POSITION: add(positions, 'VEC3', FLOAT, bounds(positions)),
    NORMAL: add(normals, 'VEC3', BYTE, normalized),
    COLOR_0: add(colours, 'VEC4', USHORT, normalized),
    TEXCOORD_0: add(
      Uint16Array.from(figure.uvs, (v) => Math.round(v * 65535)),
      'VEC2',
      USHORT,
      normalized,
    ),
    JOINTS_0: add(figure.joints, 'VEC4', UBYTE),
    WEIGHTS_0: add(byteWeights(figure.weights), 'VEC4', UBYTE, normalized),
  };
  const indices = store.accessor({
    bufferView: store.view(count < 65536 ? Uint16Array.from(figure.indices) : figure.indices),
    count: figure.indices.length,
    type: 'SCALAR',
    componentType: count < 65536 ? USHORT : UINT,
  });
  const names = [...figure.morphs.keys()];
  const targets = names.map((key) => ({ POSITION: morph(store, figure.morphs.get(key)!, size) }));
  return {
    name,
    primitives: [{ attributes, indices, material: 0, ...(targets.length && { targets }) }],
    ...(targets.length && { extras: { targetNames: names }, weights: names.map(() => 0) }),
  };
}

function bones(joints: readonly Joint[], size: number, first: number): Json[] {
  return joints.map(({ name, place, turn }, i) => {
    const children = joints.flatMap(({ parent }, at) => (parent === i ? [first + at] : []));
    return {
      name,
      translation: place.map((value) => value * size),
      rotation: turn,
      ...(children.length && { children }),
    };
  });
}

/** Only the last column is a place; the rest turns. */
const inverses = (joints: readonly Joint[], size: number) =>
  Float32Array.from(
    joints.flatMap(({ inverse }) => inverse.map((v, i) => (i > 11 && i < 15 ? v * size : v))),
  );

/** A person as a binary glTF file: one root with one skinned mesh and the hips. */
export function writeGlb({ near, far, joints, size, texture, recipe }: Model): Uint8Array<ArrayBuffer> {
  const store = new Store();
  const meshes = [mesh(store, 'Body', near, size), mesh(store, 'Far', far, size)];
  const inverseBindMatrices = store.accessor({
    bufferView: store.view(inverses(joints, size)),
    count: joints.length,
    type: 'MAT4',
    componentType: FLOAT,
  });
  const image = store.view(texture.bytes);
  const document = {
    asset: { version: '2.0', ...(recipe && { extras: { recipe } }) },
    extensionsUsed: ['KHR_mesh_quantization', 'MSFT_lod'],
    extensionsRequired: ['KHR_mesh_quantization'],
    scene: 0,
    scenes: [{ nodes: [0] }],
    nodes: [
      { name: 'Avatar', children: [1, 3] },
      { name: 'Body', mesh: 0, skin: 0, extensions: { MSFT_lod: { ids: [2] } } },
      { name: 'Far', mesh: 1, skin: 0 },
      ...bones(joints, size, 3),
    ],
    meshes,
    skins: [{ inverseBindMatrices, joints: joints.map((_, i) => i + 3), skeleton: 3 }],
    materials: [
      {
        name: 'Person',
        pbrMetallicRoughness: {
          metallicFactor: 0,
          roughnessFactor: 0.78,
          baseColorTexture: { index: 0 },
        },
      },
    ],
    textures: [{ source: 0, sampler: 0 }],
    samplers: [{ magFilter: 9729, minFilter: 9987, wrapS: 33071, wrapT: 33071 }],
    images: [{ bufferView: image, mimeType: texture.type }],
    accessors: store.accessors,
    bufferViews: store.views,
    buffers: [{ byteLength: store.length }],
  };
  return pack(document, store);
}

function pack(document: Json, store: Store): Uint8Array<ArrayBuffer> {
  const json = new TextEncoder().encode(JSON.stringify(document));
  const text = new Uint8Array((json.length + 3) & ~3).fill(0x20);
  text.set(json);
  const out = new Uint8Array(28 + text.length + store.length);
  const header = new DataView(out.buffer);
  [0x46546c67, 2, out.length, text.length, 0x4e4f534a].forEach((word, i) =>
    header.setUint32(i * 4, word, true),
  );
  out.set(text, 20);
  header.setUint32(20 + text.length, store.length, true);
  header.setUint32(24 + text.length, 0x004e4942, true);
  store.write(out, 28 + text.length);
  return out;
}
