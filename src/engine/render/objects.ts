import {
  AmbientLight, Group, Mesh, MeshBasicMaterial, OrthographicCamera, PerspectiveCamera, Scene, SpotLight,
} from 'three'; // prettier-ignore
import type { ObjectMaker } from '../core';
import type { RenderOptions } from './options';

export const FIELD_OF_VIEW = 75;
/** Flat worlds are drawn from this height. Nothing in them is nearer or further. */
const FLAT_HEIGHT = 1000;

/** The 3D objects behind entities, scenes and cameras. */
export const makeObjects = ({ near, far, lights }: RenderOptions): ObjectMaker => ({
  mesh: (geometry, material) =>
    new Mesh(geometry, material ?? new MeshBasicMaterial({ color: 0x0000ff, wireframe: true })),
  group: () => new Group(),
  scene: () => {
    const scene = new Scene();
    if (lights) scene.add(new AmbientLight(0x242424), spotLight());
    return scene;
  },
  camera: (flat) => {
    const camera = flat
      ? new OrthographicCamera(-1, 1, 1, -1, 0, FLAT_HEIGHT * 2)
      : new PerspectiveCamera(FIELD_OF_VIEW, 1, near, far);
    camera.position.z = flat ? FLAT_HEIGHT : 0;
    camera.up.set(0, 0, 1);
    // Layer 1 holds what only some cameras may see.
    camera.layers.enable(1);
    return camera;
  },
});

function spotLight(): SpotLight {
  const light = new SpotLight(0xd6e2ff, 1, 0, Math.PI / 2, 1, 0);
  light.position.set(600, 400, 1000);
  light.castShadow = true;
  light.shadow.camera.near = 200;
  light.shadow.camera.far = 1800;
  light.shadow.bias = 0.0005;
  light.shadow.mapSize.set(2048, 2048);
  return light;
}
