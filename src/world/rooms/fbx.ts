import { LoaderUtils, type Object3D } from 'three';
import { FBXLoader } from 'three/examples/jsm/loaders/FBXLoader.js';
import { yIsUp } from './up-axis';

/** The model of such a file as it is, with a note of whether it lies on its back where z is up. */
export function readFbx(file: ArrayBuffer, url: string): Object3D {
  const model = new FBXLoader().parse(file, LoaderUtils.extractUrlBase(url));
  return Object.assign(model, { userData: { ...model.userData, lies: yIsUp(file) } });
}
