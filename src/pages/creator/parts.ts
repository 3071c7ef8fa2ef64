/*
 * Loads the files that figures are put together from and gives access to their parts by name.
 * `partsFor` joins the file of a body with the one shared by both, and each file is downloaded
 * once however many callers ask. Meshes stay packed until a part is asked for, then become plain
 * arrays that are kept.
 */
import type { AnimationClip, BufferAttribute, Skeleton, SkinnedMesh } from 'three';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import type { PartMesh, Parts } from '../../model/wardrobe/compose';
import type { Recipe } from '../../model/wardrobe/recipe';

export interface BodyParts {
  parts: Parts;
  skeleton: Skeleton;
}

type File = Recipe['body'] | 'all';

const loader = new GLTFLoader().setMeshoptDecoder(MeshoptDecoder);
/**
 * Promises are kept rather than results, so callers that come during a download share it.
 */
const files = new Map<File, Promise<BodyParts>>();
const bodies = new Map<Recipe['body'], Promise<BodyParts>>();

/** Everything that fits a body, fetched when it is first chosen. */
export function partsFor(body: Recipe['body']): Promise<BodyParts> {
  let parts = bodies.get(body);
  if (!parts) {
    // The body's own part wins over a shared one of the same name. The bones are the body's too,
    // so the joint numbers in shared parts must follow the same order of bones.
    parts = Promise.all([read(body), read('all')]).then(([own, all]) => ({
      parts: { get: (name) => own.parts.get(name) ?? all.parts.get(name) },
      skeleton: own.skeleton,
    }));
    bodies.set(body, parts);
    // A failed download is forgotten so that the next call tries again; whoever asked this time
    // still gets the error.
    parts.catch(() => bodies.delete(body));
  }
  return parts;
}

export const loadClips = async (): Promise<AnimationClip[]> =>
  (await loader.loadAsync('/motions/clips.glb')).animations;

function read(file: File): Promise<BodyParts> {
  let reading = files.get(file);
  if (!reading) {
    reading = readFile(file);
    files.set(file, reading);
    reading.catch(() => files.delete(file));
  }
  return reading;
}

async function readFile(file: File): Promise<BodyParts> {
  const { scene } = await loader.loadAsync(`/assets/creator/${file}.glb`);
  const meshes: SkinnedMesh[] = [];
  scene.traverse((node) => {
    if ((node as SkinnedMesh).isSkinnedMesh) meshes.push(node as SkinnedMesh);
  });
  // A file needs at least one skinned mesh, or reading it fails here.
  return {
    parts: unpacked(meshes),
    skeleton: meshes[0]!.skeleton,
  };
}

/** Most parts are never worn: each is unpacked when it is first asked for. */
export function unpacked(meshes: readonly SkinnedMesh[]): Parts {
  // Names must differ within a file, as a later mesh would replace an earlier one.
  const packed = new Map(meshes.map((mesh) => [mesh.name, mesh]));
  const parts = new Map<string, PartMesh>();
  return {
    get(name) {
      const mesh = packed.get(name);
      // An unknown name yields undefined, which lets `partsFor` go on to the shared file.
      if (mesh && !parts.has(name)) parts.set(name, partOf(mesh));
      return parts.get(name);
    },
  };
}

function partOf({ geometry, morphTargetDictionary = {} }: SkinnedMesh): PartMesh {
  const { position, normal, color, uv, skinIndex, skinWeight } = geometry.attributes;
  const morphs = Object.entries(morphTargetDictionary).map(
    ([name, at]) => [name, numbers(geometry.morphAttributes.position![at] as BufferAttribute, 3)] as const,
  );
  return {
    positions: numbers(position as BufferAttribute, 3),
    normals: numbers(normal as BufferAttribute, 3),
    colours: numbers(color as BufferAttribute, 3),
    uvs: numbers(uv as BufferAttribute, 2),
    joints: numbers(skinIndex as BufferAttribute, 4),
    weights: numbers(skinWeight as BufferAttribute, 4),
    indices: geometry.index!.array,
    morphs: new Map(morphs),
  };
}

/** Plain numbers, however the file packed them. */
function numbers(attribute: BufferAttribute, size: number): Float32Array {
  // `size` decides how many numbers of each corner are taken: a colour with four loses its last.
  // With size 3, index 7 is corner 2, component 1. getComponent also undoes normalised packing, so
  // an unsigned byte of 255 becomes 1.
  const out = new Float32Array(attribute.count * size);
  for (let i = 0; i < out.length; i += 1) out[i] = attribute.getComponent(Math.floor(i / size), i % size);
  return out;
}
