/** The least that shows the plaza: the 3D library loads its models and draws them once. */
import { AmbientLight, Box3, PerspectiveCamera, Scene, Vector3, WebGLRenderer } from 'three';
import { DRACOLoader } from 'three/examples/jsm/loaders/DRACOLoader.js';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';

const MODELS = [
  '/assets/rooms/plaza/room.glb',
  '/v0/b/virtual-worlds/o/avatars%2Fguests%2F1.glb?alt=media',
  '/v0/b/virtual-worlds/o/avatars%2Fanimations%2Fclips.glb?alt=media',
];

const draco = new DRACOLoader().setDecoderPath('/assets/draco/').setDecoderConfig({ type: 'js' });
const loader = new GLTFLoader().setDRACOLoader(draco).setMeshoptDecoder(MeshoptDecoder);
const loading = Promise.all(MODELS.map((address) => loader.loadAsync(address)));

const renderer = new WebGLRenderer({ antialias: true });
renderer.setSize(innerWidth, innerHeight);
document.body.append(renderer.domElement);
const camera = new PerspectiveCamera(60, innerWidth / innerHeight, 0.1, 500);

const [room, person] = await loading;
const scene = new Scene().add(new AmbientLight(), room!.scene, person!.scene);
const middle = new Box3().setFromObject(room!.scene).getCenter(new Vector3());
person!.scene.position.copy(middle);
camera.position.copy(middle).add(new Vector3(0, 2, 6));
camera.lookAt(middle);
renderer.render(scene, camera);
// The same sign as the platform's page gives.
requestAnimationFrame(() => {
  document.body.insertAdjacentHTML('beforeend', '<i id="loader-overlay" class="done"></i>');
});
