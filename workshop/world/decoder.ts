import { readFile } from 'node:fs/promises';
import { packaged, publicFile, save } from '../kit/files';

/** Reads models that people upload in the 3D library's packed form. */
export async function copyMeshDecoder(): Promise<void> {
  const file = packaged('three', 'examples/jsm/libs/draco/gltf/draco_decoder.js');
  await save(publicFile('draco/draco_decoder.js'), await readFile(file));
}
