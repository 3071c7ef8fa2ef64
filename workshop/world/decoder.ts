import { readFile } from 'node:fs/promises';
import { packaged, publicFile, save } from '../kit/files';

/** Reads models that people upload in the 3D library's packed form. */
export async function copyMeshDecoder(): Promise<void> {
  for (const name of ['draco_wasm_wrapper.js', 'draco_decoder.wasm']) {
    const file = packaged('three', `examples/jsm/libs/draco/gltf/${name}`);
    await save(publicFile(`draco/${name}`), await readFile(file));
  }
}
