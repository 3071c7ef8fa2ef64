import { BufferAttribute, type Material, type Object3D, type SkinnedMesh } from 'three';
import type { GLTF } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { RigReader, type Rig } from '../body/rig';
import { Costume, type Stage } from './costume';
import { Garments } from './garments';
import { plainModel } from './plain';

/** A model made ready for many people to wear. */
export interface Look {
  readonly rig: Rig;
  readonly costumes: readonly Costume[];
  /** The same in one drawing, for those who stand further away. */
  readonly plain: readonly Costume[];
  readonly garments: Garments;
}

/** More would slow down everybody in the room. */
const MOST_CORNERS = 200_000;

export function readLook(scene: Object3D, stage: Stage, meshes = skinnedBelow(scene)): Look {
  const corners = meshes.reduce((sum, { geometry }) => sum + geometry.attributes.position!.count, 0);
  if (corners > MOST_CORNERS) throw new Error(`a model with ${corners} corners`);
  const reader = new RigReader();
  for (const mesh of meshes) {
    rename(mesh, reader.add(mesh));
    readFace(mesh);
  }
  const rig = reader.read(scene);
  const costumes = meshes.map(
    ({ geometry, material }) => new Costume(geometry, [material].flat()[0] as Material, stage),
  );
  const garments = new Garments({ rig, costumes }, stage);
  if (meshes.length === 1) return { rig, costumes, plain: costumes, garments };
  const { geometry, material } = plainModel(meshes);
  return { rig, costumes, plain: [new Costume(geometry, material, stage)], garments };
}

/**
 * A model may bring a light version of its one mesh along, on the same bones. It is no part of the scene: readers that
 * don't know of it never see it.
 */
export async function lightMesh({ parser }: Partial<Pick<GLTF, 'parser'>>): Promise<SkinnedMesh | undefined> {
  if (!parser) return undefined;
  const { nodes = [] } = parser.json as { nodes?: { extensions?: { MSFT_lod?: { ids?: number[] } } }[] };
  const versions = nodes.flatMap(({ extensions }) => extensions?.MSFT_lod?.ids?.at(-1) ?? []);
  if (versions.length !== 1) return undefined;
  const mesh = (await parser.getDependency('node', versions[0]!)) as SkinnedMesh;
  return mesh.isSkinnedMesh ? mesh : undefined;
}

function skinnedBelow(scene: Object3D): SkinnedMesh[] {
  const meshes: SkinnedMesh[] = [];
  scene.traverse((node) => {
    if ((node as SkinnedMesh).isSkinnedMesh) meshes.push(node as SkinnedMesh);
  });
  return meshes;
}

/** The mesh's own bone numbers become those of the common handles. */
function rename({ geometry }: SkinnedMesh, handles: readonly number[]): void {
  const { skinIndex } = geometry.attributes;
  if (!skinIndex || handles.every((handle, i) => handle === i)) return;
  const renamed = new Uint8Array(skinIndex.count * 4);
  for (let i = 0; i < renamed.length; i += 1) renamed[i] = handles[skinIndex.getComponent(i >> 2, i & 3)]!;
  geometry.setAttribute('skinIndex', new BufferAttribute(renamed, 4));
}

/** What models call the shapes of a face. */
const FACE = { blink: ['eyeBlinkLeft', 'eyeBlinkRight'], mouth: ['mouthOpen'] } as const;

/** How far each corner moves when the eyes shut, and when the mouth opens. */
function readFace({ geometry, morphTargetDictionary: shapes = {} }: SkinnedMesh): void {
  const { position: moves = [] } = geometry.morphAttributes;
  const known = Object.values(FACE).every((names) => names.some((name) => name in shapes));
  if (!known || !geometry.morphTargetsRelative) return;
  for (const [part, names] of Object.entries(FACE)) {
    const sum = new Float32Array(geometry.attributes.position!.count * 3);
    for (const name of names) {
      const move = moves[shapes[name] ?? -1];
      if (!move) continue;
      for (let corner = 0, i = 0; i < sum.length; corner += 1) {
        sum[i++]! += move.getX(corner);
        sum[i++]! += move.getY(corner);
        sum[i++]! += move.getZ(corner);
      }
    }
    geometry.setAttribute(part, new BufferAttribute(sum, 3));
  }
}
