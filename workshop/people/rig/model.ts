/*
 * Turns meshes, a skeleton and an optional texture into one binary glTF file. Each mesh is
 * renumbered for better compression, its lists are quantized and handed to the writer, and the
 * indices that come back go into the JSON. Nodes, meshes, materials and joints refer to each other
 * by position, so the order in which they are listed is part of the format. Sizes are applied
 * here: positions, morphs, bones and bind matrices are multiplied by the same factor and must stay
 * in step.
 */
import { MeshoptEncoder } from 'meshoptimizer';
import { Matrix4, Vector3 } from 'three';
import { packedColor } from '../../kit/packed-colour';
import { Mesh } from '../solid/piece';
import { BYTE, bytesOf, FLOAT, GlbWriter, UBYTE, USHORT } from './glb';
import { Bone, boneIndex, BoneName, Skeleton } from './skeleton';

type Json = Record<string, unknown>;

/** A mesh whose lists may be of any kind. */
export type MeshData = { readonly [K in keyof Mesh]: ArrayLike<number> };

export interface Part {
  readonly name: string;
  readonly mesh: MeshData;
  /** Named displacements of every vertex, three numbers each. */
  readonly morphs?: readonly { name: string; offsets: Float32Array }[];
}

export interface Model {
  readonly parts: readonly Part[];
  readonly skeleton: Skeleton;
  /** Height of the person relative to the reference skeleton. */
  readonly size: number;
  /** WebP file of the painted texture. */
  readonly texture?: Uint8Array;
  /** A see-through picture carried by a bone. It takes the texture; the parts then have their colours only. */
  readonly decal?: { readonly name: string; readonly mesh: MeshData; readonly bone: BoneName };
  readonly roughness?: number;
}

const NORMAL_BITS = 8;
const POSITION_BITS = 15;

function reorder(mesh: MeshData): { order: Uint32Array; indices: Uint32Array } {
  // A copy, because `reorderMesh` renumbers the indices in place and the caller's mesh must stay
  // as it was.
  const indices = Uint32Array.from(mesh.indices);
  const [remap, count] = MeshoptEncoder.reorderMesh(indices, true, true);
  const order = new Uint32Array(count);
  // Turns old-to-new into new-to-old. With a count of 3, old vertices 0, 1 and 3 that move to 2, 0
  // and 1 give the order [1, 3, 0]. A vertex that no triangle uses gets a number beyond the count
  // and is left out.
  remap.forEach((to, from) => {
    if (to < count) order[to] = from;
  });
  return { order, indices };
}

const pick = (source: ArrayLike<number>, width: number, order: Uint32Array, scale = 1) =>
  Float32Array.from({ length: order.length * width }, (_, i) => {
    // For three numbers a vertex, i = 4 is the second number of new vertex 1, read from `order[1]
    // * 3 + 1`.
    const at = order[Math.floor(i / width)]! * width + (i % width);
    return source[at]! * scale;
  });

/** Four numbers for each vertex, the last one filled, so that every element is aligned. */
const four = (values: Float32Array, fill: number) =>
  Float32Array.from({ length: (values.length / 3) * 4 }, (_, i) =>
    i % 4 === 3 ? fill : values[Math.floor(i / 4) * 3 + (i % 4)]!,
  );

function byteWeights(weights: Float32Array): Uint8Array {
  const out = new Uint8Array(weights.length);
  for (let i = 0; i < weights.length; i += 4) {
    // The last three weights are rounded and the first takes what remains of 255, so rounding does
    // not change the sum: 0.7, 0.2, 0.1 and 0 become 178, 51, 26 and 0.
    let rest = 255;
    for (let k = 3; k > 0; k--) {
      out[i + k] = Math.round(weights[i + k]! * 255);
      rest -= out[i + k]!;
    }
    out[i] = rest;
  }
  return out;
}

/**
 * glTF demands these limits for positions. An empty list would leave infinities, which JSON turns
 * into null, so a mesh needs at least one vertex in use.
 */
function bounds(positions: Float32Array) {
  const min = [Infinity, Infinity, Infinity];
  const max = [-Infinity, -Infinity, -Infinity];
  positions.forEach((v, i) => {
    min[i % 3] = Math.min(min[i % 3]!, v);
    max[i % 3] = Math.max(max[i % 3]!, v);
  });
  return { min, max };
}

/** Material 1 is the decal's; it hangs on its bone and needs no weights. */
function primitive(writer: GlbWriter, part: Part, size: number, material = 0): Json {
  const { mesh } = part;
  // The indices now count in the new order, so each list below has to be picked through the same
  // `order`; one taken directly would give its values to the wrong vertices.
  const { order, indices } = reorder(mesh);
  const n = order.length;
  const positions = pick(mesh.positions, 3, order, size);
  // The three numbers of a vertex share one exponent, so its largest coordinate sets the precision
  // of the others.
  const exponent = (values: Float32Array) =>
    MeshoptEncoder.encodeFilterExp(values, n, 12, POSITION_BITS, 'SharedVector');
  // The filter works on four numbers at a time. The accessor reads three of the bytes and the
  // stride of 4 steps over the last.
  const normals = MeshoptEncoder.encodeFilterOct(four(pick(mesh.normals, 3, order), 0), n, 4, NORMAL_BITS);
  // The fourth number is the alpha, filled with 1 for opaque.
  const colours = packedColor(four(pick(mesh.colours, 3, order), 1));
  // Coordinates have to lie between 0 and 1: 0.5 is stored as 32768, and anything beyond the range
  // would wrap around.
  const uvs = Uint16Array.from(pick(mesh.uvs, 2, order), (v) => Math.round(v * 65535));
  // One byte for each joint allows bone indices up to 255.
  const joints = Uint8Array.from(pick(mesh.joints, 4, order));
  const attributes: Json = {
    POSITION: writer.add(
      exponent(positions),
      n,
      12,
      { type: 'VEC3', componentType: FLOAT, ...bounds(positions) },
      'EXPONENTIAL',
    ),
    NORMAL: writer.add(normals, n, 4, { type: 'VEC3', componentType: BYTE, normalized: true }, 'OCTAHEDRAL'),
    COLOR_0: writer.add(bytesOf(colours), n, 8, { type: 'VEC4', componentType: USHORT, normalized: true }),
    TEXCOORD_0: writer.add(bytesOf(uvs), n, 4, { type: 'VEC2', componentType: USHORT, normalized: true }),
  };
  if (material === 0) {
    const weights = byteWeights(pick(mesh.weights, 4, order));
    attributes['JOINTS_0'] = writer.add(joints, n, 4, { type: 'VEC4', componentType: UBYTE });
    attributes['WEIGHTS_0'] = writer.add(weights, n, 4, {
      type: 'VEC4',
      componentType: UBYTE,
      normalized: true,
    });
  }
  const result: Json = { attributes, indices: writer.addIndices(indices, n), material };
  if (part.morphs)
    result['targets'] = part.morphs.map(({ offsets }) => {
      // Offsets are displacements in the same space as the positions, so they take the same order
      // and size. Normals are not morphed.
      const moved = pick(offsets, 3, order, size);
      return {
        POSITION: writer.add(
          exponent(moved),
          n,
          12,
          { type: 'VEC3', componentType: FLOAT, ...bounds(moved) },
          'EXPONENTIAL',
        ),
      };
    });
  return result;
}

/** Bones as nodes, first the root's children in file order. */
export function boneNodes(skeleton: Skeleton, size: number, first: number): Json[] {
  // Heads and turns are given for the whole body, while a glTF node is placed relative to its
  // parent. Under an unturned parent with its head at 1.0, a head at 1.2 becomes 0.2, or 0.22 at
  // size 1.1.
  return skeleton.map((bone) => {
    // The root has no parent in the list and keeps its place and turn as they are.
    const parent = skeleton[bone.parent];
    const place = bone.head.clone().sub(parent?.head ?? new Vector3());
    const turn = bone.turn.clone();
    if (parent) {
      // Undoing the parent's turn brings both the offset and the turn into the parent's own axes.
      const back = parent.turn.clone().invert();
      place.applyQuaternion(back);
      turn.premultiply(back);
    }
    // Counts on each bone standing at its own `index` in the skeleton, as the nodes are written in
    // that order.
    const children = skeleton.filter((b) => b.parent === bone.index).map((b) => first + b.index);
    // Six decimals keep the JSON short.
    const round = (v: number) => Math.round(v * 1e6) / 1e6;
    return {
      name: bone.name,
      translation: place.multiplyScalar(size).toArray().map(round),
      rotation: turn.toArray().map(round),
      ...(children.length ? { children } : {}),
    };
  });
}

function inverseBinds(skeleton: Skeleton, size: number): Float32Array {
  const one = new Vector3(1, 1, 1);
  const out = new Float32Array(skeleton.length * 16);
  skeleton.forEach((bone, i) => {
    // Takes a vertex from the body's space into the bone's. Place and size must agree with
    // `boneNodes`, or the mesh would be bent even at rest. The elements are stored by columns, as
    // glTF wants them.
    const matrix = new Matrix4().compose(bone.head.clone().multiplyScalar(size), bone.turn, one).invert();
    out.set(matrix.elements, i * 16);
  });
  return out;
}

/** Decals are modelled in place; their node takes the bone's own place back out. */
const decalNode = (name: string, mesh: number, bone: Bone, size: number): Json => ({
  name,
  mesh,
  translation: bone.head.clone().multiplyScalar(-size).applyQuaternion(bone.turn.clone().invert()).toArray(),
  rotation: bone.turn.clone().invert().toArray(),
});

/** Materials, and the texture they share. */
function surfaces(writer: GlbWriter, { texture, decal, roughness = 0.78 }: Model): Json {
  const plain: Json = { metallicFactor: 0, roughnessFactor: roughness };
  // Without a texture there is only material 0, so a model with a decal has to bring one.
  if (!texture) return { materials: [{ name: 'Person', pbrMetallicRoughness: plain }] };
  const painted = { ...plain, baseColorTexture: { index: 0 } };
  // The order gives the numbers that `primitive` uses: 0 for the parts, 1 for the decal. With a
  // decal, the texture moves from the first to the second.
  const materials: Json[] = [{ name: 'Person', pbrMetallicRoughness: decal ? plain : painted }];
  if (decal) materials.push({ name: 'Face', alphaMode: 'BLEND', pbrMetallicRoughness: painted });
  return {
    materials,
    images: [{ bufferView: writer.addImage(texture), mimeType: 'image/webp' }],
    samplers: [{ magFilter: 9729, minFilter: 9987, wrapS: 33071, wrapT: 33071 }],
    textures: [{ sampler: 0, extensions: { EXT_texture_webp: { source: 0 } } }],
  };
}

/** The whole person as a binary glTF file: one root whose children are the skinned meshes and the hips. */
export function writeModel(model: Model): Uint8Array {
  const { parts, skeleton, size, texture, decal } = model;
  const writer = new GlbWriter();
  // `targetNames` is where three.js finds the names for its morph dictionary; the weights start at
  // 0, so the mesh loads unchanged.
  const meshes: Json[] = parts.map((part) => ({
    name: part.name,
    primitives: [primitive(writer, part, size)],
    ...(part.morphs
      ? { extras: { targetNames: part.morphs.map((m) => m.name) }, weights: part.morphs.map(() => 0) }
      : {}),
  }));
  // Nodes are numbered root, parts, bones, decal. Three parts and 50 bones give 0, then 1 to 3, 4
  // to 53, and 54. The root's last child is the first bone, so the skeleton must begin with its
  // topmost one.
  const firstBone = 1 + parts.length;
  const bones = boneNodes(skeleton, size, firstBone);
  if (decal) {
    const bone = skeleton[boneIndex(decal.bone)]!;
    // Pushed after the parts, so that their mesh numbers stay equal to their positions and the
    // decal's is the last.
    meshes.push({ name: decal.name, primitives: [primitive(writer, decal, size, 1)] });
    // Adds the decal's node to the children the bone already has, so that it moves with the bone
    // without being skinned.
    bones[bone.index]!['children'] = [
      ...((bones[bone.index]!['children'] as number[]) ?? []),
      firstBone + skeleton.length,
    ];
  }
  // Joints and bind matrices both follow the skeleton's order, so the joint numbers in the meshes
  // are plain bone indices.
  const skin = {
    inverseBindMatrices: writer.addPlain(inverseBinds(skeleton, size), 'MAT4', skeleton.length),
    joints: skeleton.map((_, i) => firstBone + i),
    skeleton: firstBone,
  };
  // `surfaces` stores the image while these arguments are being evaluated, before `finish` runs,
  // so its bytes are still counted.
  return writer.finish(texture ? ['EXT_texture_webp'] : [], {
    scene: 0,
    scenes: [{ nodes: [0] }],
    nodes: [
      { name: 'Avatar', children: Array.from({ length: parts.length + 1 }, (_, i) => i + 1) },
      ...parts.map((part, i) => ({ name: part.name, mesh: i, skin: 0 })),
      ...bones,
      ...(decal ? [decalNode(decal.name, meshes.length - 1, skeleton[boneIndex(decal.bone)]!, size)] : []),
    ],
    meshes,
    skins: [skin],
    ...surfaces(writer, model),
  });
}
