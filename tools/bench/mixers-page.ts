/** The plaza and its people on the bare 3D library, with a mixer for each: what the world is measured beside. */
import { AnimationMixer, Group, PerspectiveCamera, Scene, WebGLRenderer, type Object3D } from 'three';
import { DRACOLoader } from 'three/examples/jsm/loaders/DRACOLoader.js';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';
import { clone } from 'three/examples/jsm/utils/SkeletonUtils.js';
import { daylight } from '../../src/world/rooms/daylight';
import { avatarOf, drawNothing, NAMES, placeOf, walks } from './people-page';

declare global {
  interface Window {
    /** Fills a square of its own with so many people. */
    fillWithMixers(count: number, columns: number): Promise<void>;
    /** The script of so many frames. */
    drawMixers(frames: number): Promise<void>;
  }
}

const draco = new DRACOLoader().setDecoderPath('/assets/draco/');
const loader = new GLTFLoader().setDRACOLoader(draco).setMeshoptDecoder(MeshoptDecoder);

// Needs `window.worldClient` to be there already, since the address of the storage comes from it.
// `drawMixers` is set only at the end, so this promise must have resolved before anybody calls
// that.
window.fillWithMixers = async (count, columns) => {
  const { storage } = window.worldClient.page.config;
  // The slashes become `%2F`, so the path of the clips travels as one segment of the address.
  const clipsAt = `${storage}${encodeURIComponent('avatars/animations/clips.glb')}?alt=media`;
  // The results are taken apart by place: the room first, the clips second, then one look for each
  // of `NAMES`.
  const [room, { animations }, ...looks] = await Promise.all(
    ['/assets/rooms/plaza/room.glb', clipsAt, ...NAMES.map((name) => avatarOf(storage, name))].map(
      (address) => loader.loadAsync(address),
    ) as [ReturnType<typeof loader.loadAsync>, ReturnType<typeof loader.loadAsync>],
  );
  const scene = new Scene().add(...daylight(), room.scene);
  const bodies = Array.from({ length: count }, (_, i) => {
    const look = (looks as { scene: Object3D }[])[i % looks.length]!;
    // A plain `clone()` would leave skinned meshes bound to the bones of the original; this one
    // gives each body a skeleton of its own to move.
    const body = new Group().add(clone(look.scene));
    // Models stand along y and this scene along z, so a quarter turn sets them upright.
    body.rotation.x = Math.PI / 2;
    scene.add(body);
    const mixer = new AnimationMixer(body);
    const clip = walks(i) ? 'walk' : i % 7 === 1 ? 'dance' : 'stop';
    mixer.clipAction(animations.find(({ name }) => name === clip)!).play();
    // Starts person 7 at 0.7 s of the clip, so that neighbours do not move in step.
    mixer.update(i / 10);
    return { body, mixer };
  });

  const renderer = new WebGLRenderer();
  renderer.setSize(innerWidth, innerHeight);
  drawNothing(renderer.getContext());
  const camera = new PerspectiveCamera(75, innerWidth / innerHeight, 0.2, 50_000);
  // `lookAt` reads `up`, so this has to come before it.
  camera.up.set(0, 0, 1);
  camera.position.set(0, 16, 5);
  camera.lookAt(0, 4, 0.5);
  let seconds = 0;
  const draw = () => {
    // Time goes by frames and not by the clock: 60 frames are one second of movement, however long
    // they take.
    seconds += 1 / 60;
    bodies.forEach(({ body, mixer }, i) => {
      const { x, y, yaw } = placeOf(i, seconds, columns);
      body.position.set(x, y, 0);
      // Euler angles in the order XYZ turn the model about its own y before x tilts it, so this
      // stays a turn about the vertical.
      body.rotation.y = yaw;
      mixer.update(1 / 60);
    });
    renderer.render(scene, camera);
  };
  window.drawMixers = (frames) =>
    new Promise((resolve) => {
      // All frames run in one task without a pause, and `seconds` carries on from one call to the
      // next.
      setTimeout(() => {
        for (let frame = 0; frame < frames; frame += 1) draw();
        resolve();
      });
    });
};
