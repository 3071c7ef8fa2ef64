/** The least that shows the plaza and lets one walk there: the 3D library loads its models and draws them. */
import { PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import { DRACOLoader } from 'three/examples/jsm/loaders/DRACOLoader.js';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';
import { daylight } from '../../src/world/rooms/daylight';

const MODELS = [
  '/assets/rooms/plaza/room.glb',
  '/v0/b/virtual-worlds/o/avatars%2Fguests%2F1.glb?alt=media',
  '/v0/b/virtual-worlds/o/avatars%2Fanimations%2Fclips.glb?alt=media',
];

const draco = new DRACOLoader().setDecoderPath('/assets/draco/');
const loader = new GLTFLoader().setDRACOLoader(draco).setMeshoptDecoder(MeshoptDecoder);
const loading = Promise.all(MODELS.map((address) => loader.loadAsync(address)));

const renderer = new WebGLRenderer({ antialias: true });
renderer.setPixelRatio(Math.min(devicePixelRatio, 2));
renderer.setSize(innerWidth, innerHeight);
document.body.append(renderer.domElement);
const camera = new PerspectiveCamera(75, innerWidth / innerHeight, 0.2, 50_000);

const [room, person] = await loading;
const scene = new Scene().add(...daylight(), room!.scene, person!.scene);
// Where a visitor begins, seen as on the platform's page: the picture is to be as full as theirs.
person!.scene.position.set(0, 14, 0);
person!.scene.rotation.x = Math.PI / 2;
camera.up.set(0, 0, 1);
camera.position.set(0, 17.5, 2.1);
camera.lookAt(0, 14, 1.5);
const figure = person!.scene.position;
let walks = false;
const draw = () => {
  walks = false;
  renderer.render(scene, camera);
};
draw();
addEventListener('keydown', () => {
  figure.y -= 0.05;
  camera.position.y -= 0.05;
  if (!walks) requestAnimationFrame(draw);
  walks = true;
});
// The same signs as the platform's page gives.
Object.assign(window, { worldClient: { visit: { placed: true }, pose: { at: figure } } });
requestAnimationFrame(() => {
  document.body.insertAdjacentHTML('beforeend', '<i id="loader-overlay" class="done"></i>');
});
