import { LoaderUtils, type AnimationClip, type Object3D } from 'three';
import { DRACOLoader } from 'three/examples/jsm/loaders/DRACOLoader.js';
import { GLTFLoader, type GLTF } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { untilLoaded } from '../../backend/server-back';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';
import { embeddedPictures } from './embedded-pictures';

let loader: GLTFLoader | undefined;

/** The page's one loader of glTF models, whichever way their meshes are compressed. */
function gltfLoader(): GLTFLoader {
  if (!loader) {
    const draco = new DRACOLoader().setDecoderPath('/assets/draco/');
    loader = new GLTFLoader().setDRACOLoader(draco).setMeshoptDecoder(MeshoptDecoder);
    loader.register(embeddedPictures);
  }
  return loader;
}

const brought = new Map<string, Promise<ArrayBuffer | undefined>>();

/** Somebody else is fetching this file already. It serves whoever asks for it next. */
export const bringModel = (url: string, file: Promise<ArrayBuffer | undefined>): void =>
  void brought.set(url, file);

export async function loadGltf(url: string): Promise<GLTF> {
  const coming = brought.get(url);
  brought.delete(url);
  const file = await coming;
  return file
    ? gltfLoader().parseAsync(file, LoaderUtils.extractUrlBase(url))
    : untilLoaded(() => gltfLoader().loadAsync(url));
}

/** A model with its movements, from either kind of file that people bring. Only glTF has a parser to ask for more. */
export async function loadModel(
  url: string,
): Promise<{ scene: Object3D; animations: AnimationClip[]; parser?: GLTF['parser'] }> {
  if (!/\.fbx(\?|$)/i.test(url)) return loadGltf(url);
  const [{ readFbx }, answer] = await untilLoaded(() => Promise.all([import('./fbx'), fetch(url)]));
  if (!answer.ok) throw new Error(`The model could not be fetched (${answer.status}).`);
  const scene = readFbx(await answer.arrayBuffer(), url);
  return { scene, animations: scene.animations };
}

/** Gives back what a model holds on the graphics card. Materials that others share are left alone. */
export function disposeModel(model: Object3D, shared?: ReadonlySet<unknown>): void {
  model.traverse((node) => {
    const { geometry, material } = node as Partial<{ geometry: Disposable; material: Material | Material[] }>;
    geometry?.dispose();
    for (const each of [material ?? []].flat()) {
      if (shared?.has(each)) continue;
      each.map?.dispose();
      each.dispose();
    }
  });
  model.removeFromParent();
}

interface Disposable {
  dispose(): void;
}
interface Material extends Disposable {
  map?: Disposable | null;
}
