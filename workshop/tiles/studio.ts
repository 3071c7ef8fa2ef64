import {
  DirectionalLight,
  HemisphereLight,
  OrthographicCamera,
  Scene,
  SRGBColorSpace,
  Vector3,
  WebGLRenderer,
  type Mesh,
  type Object3D,
} from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { drawInOrder } from '../kit/draw-order';

/** Runs inside the browser that takes the pictures; `build.ts` calls it. */
export interface TileStudio {
  /** `width` and `height` are those of the picture in metres. */
  take(model: string, detail: number): Promise<{ data: string; width: number; height: number }>;
}

/** The middle of a thing's foot lies at least so far above the picture's lower edge, in parts of its height. */
const FOOT = 0.1;

const renderer = new WebGLRenderer({ antialias: true, alpha: true, preserveDrawingBuffer: true });
renderer.outputColorSpace = SRGBColorSpace;
renderer.setClearColor(0xffffff, 0);

/** As the pictures of the floors are taken: the slope of 2:1 tiles, seen from the north-east. */
const camera = new OrthographicCamera();
camera.up.set(0, 0, 1);
camera.position.set(1, 1, Math.SQRT2 * Math.tan(Math.PI / 6)).multiplyScalar(50);
camera.lookAt(0, 0, 0);
camera.updateMatrixWorld();

async function take(model: string, detail: number) {
  const bytes = Uint8Array.from(atob(model), (letter) => letter.charCodeAt(0));
  const { scene: thing } = await new GLTFLoader().parseAsync(bytes.buffer, '');
  const scene = new Scene();
  const sun = new DirectionalLight('#fff0d6', 2.6);
  sun.position.set(0.52, 0.1, 0.95);
  scene.add(thing, sun, new HemisphereLight('#eaf1f8', '#d8c4a2', 1.9));
  const { width, height } = frame(thing);
  drawInOrder(renderer, scene);
  renderer.setSize(Math.round(width * detail), Math.round(height * detail), false);
  renderer.render(scene, camera);
  return { data: renderer.domElement.toDataURL('image/png'), width, height };
}

/** The smallest picture that holds the thing with its foot in the middle below. */
function frame(thing: Object3D): { width: number; height: number } {
  let [aside, up, down] = [0, 0, 0];
  const seen = new Vector3();
  thing.traverse((node) => {
    const points = (node as Mesh).geometry?.getAttribute('position');
    for (let i = 0; i < (points?.count ?? 0); i++) {
      seen.fromBufferAttribute(points!, i).applyMatrix4(camera.matrixWorldInverse);
      [aside, up, down] = [Math.max(aside, Math.abs(seen.x)), Math.max(up, seen.y), Math.max(down, -seen.y)];
    }
  });
  const bottom = Math.max(down, (up * FOOT) / (1 - FOOT)) + 0.01;
  const [width, height] = [2 * aside + 0.02, up + bottom + 0.01];
  Object.assign(camera, { left: -width / 2, right: width / 2, top: height - bottom, bottom: -bottom });
  camera.near = 1;
  camera.far = 200;
  camera.updateProjectionMatrix();
  return { width, height };
}

export const studio: TileStudio = { take };
Object.assign(globalThis, { studio });
