import { loadGltf } from '../rooms/model-loader';

/** Offers a figure's model as a file, in the open form that every 3D program reads. */
export async function saveModel(address: string): Promise<void> {
  try {
    const [{ scene }, { GLTFExporter }] = await Promise.all([
      loadGltf(address),
      import('three/examples/jsm/exporters/GLTFExporter.js'),
    ]);
    const form = { trs: true, onlyVisible: true, binary: false, maxTextureSize: 4096 };
    const model = await new GLTFExporter().parseAsync(scene, form);
    const file = URL.createObjectURL(new Blob([JSON.stringify(model)], { type: 'application/json' }));
    Object.assign(document.createElement('a'), { href: file, download: 'scene.json' }).click();
    window.setTimeout(() => URL.revokeObjectURL(file), 60_000);
  } catch (error) {
    console.error('An error happened', error);
  }
}
