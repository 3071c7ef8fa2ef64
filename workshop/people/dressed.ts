import { readFile } from 'node:fs/promises';
import type { SkinnedMesh } from 'three';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { compose, sizeOf, type Detail, type Parts } from '../../src/model/wardrobe/compose';
import type { Recipe } from '../../src/model/wardrobe/recipe';
import { unpacked } from '../../src/pages/creator/parts';
import { publicFile } from '../kit/files';
import { MAN, WOMAN } from './look/body';
import { writeModel } from './rig/model';
import { makeSkeleton } from './rig/skeleton';

type Body = Recipe['body'];

const SHOULDERS = { M: MAN.shoulder, F: WOMAN.shoulder };

async function meshesIn(file: Body | 'all'): Promise<SkinnedMesh[]> {
  const loader = new GLTFLoader().setMeshoptDecoder(MeshoptDecoder);
  const bytes = await readFile(publicFile(`creator/${file}.glb`));
  const { scene } = await loader.parseAsync(Uint8Array.from(bytes).buffer, '');
  const meshes: SkinnedMesh[] = [];
  scene.traverse((node) => {
    if ((node as Partial<SkinnedMesh>).isSkinnedMesh) meshes.push(node as SkinnedMesh);
  });
  return meshes;
}

/** What people of each body can wear, from the files that the page for making figures has it from. */
export async function readWardrobe(): Promise<Record<Body, Parts>> {
  const [M, F, all] = await Promise.all((['M', 'F', 'all'] as const).map(meshesIn));
  return { M: unpacked([...M!, ...all!]), F: unpacked([...F!, ...all!]) };
}

/** Somebody dressed from the wardrobe, from near or from afar. The texture holds their face and the print on their chest. */
export function dressed(parts: Parts, recipe: Recipe, texture: Uint8Array, detail: Detail): Uint8Array {
  const { morphs, ...mesh } = compose(recipe, parts, detail);
  const part = {
    name: 'Body',
    mesh,
    ...(morphs.size && { morphs: [...morphs].map(([name, offsets]) => ({ name, offsets })) }),
  };
  const skeleton = makeSkeleton(SHOULDERS[recipe.body]);
  return writeModel({ parts: [part], skeleton, size: sizeOf(recipe), texture });
}
