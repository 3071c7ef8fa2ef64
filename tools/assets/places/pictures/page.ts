import {
  Box3,
  CubeCamera,
  LinearFilter,
  Mesh,
  OrthographicCamera,
  PerspectiveCamera,
  Plane,
  PlaneGeometry,
  Scene,
  ShaderMaterial,
  SRGBColorSpace,
  Vector3,
  WebGLCubeRenderTarget,
  WebGLRenderer,
  type Camera,
  type Object3D,
} from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { MeshoptDecoder } from 'three/addons/libs/meshopt_decoder.module.js';

/** Runs inside the browser that takes the pictures; `camera.ts` calls it. */
export interface Studio {
  load(models: string[]): Promise<void>;
  shoot(view: ViewOrder): string;
  panorama(at: Triple, width: number): string;
  floor(order: FloorOrder): string;
}

type Triple = readonly [number, number, number];

export interface ViewOrder {
  from: Triple;
  to: Triple;
  angle: number;
  width: number;
  height: number;
}

/** A picture of the room from above at the slope of 2:1 tiles. */
export interface FloorOrder {
  /** The tile grid: its corner at the top of the picture, and its size in metres. */
  corner: readonly [x: number, y: number];
  columns: number;
  rows: number;
  /** Pixels from one corner of a tile to the opposite one, left to right. */
  tileWidth: number;
  /** Metres shown above the floor's far corner. */
  headroom: number;
  /** Only what stands higher than this is drawn, on a clear ground. */
  above?: number;
  /** Names of meshes to leave out. */
  without: string;
}

const renderer = new WebGLRenderer({ antialias: true, alpha: true, preserveDrawingBuffer: true });
renderer.outputColorSpace = SRGBColorSpace;
document.body.append(renderer.domElement);
const scene = new Scene();

async function load(models: string[]) {
  scene.clear();
  const loader = new GLTFLoader().setMeshoptDecoder(MeshoptDecoder);
  for (const model of models) {
    const bytes = Uint8Array.from(atob(model), (letter) => letter.charCodeAt(0));
    scene.add((await loader.parseAsync(bytes.buffer, '')).scene);
  }
}

function picture(camera: Camera, width: number, height: number, shown: Object3D = scene): string {
  renderer.setPixelRatio(1);
  renderer.setSize(width, height, false);
  renderer.setClearColor(0xffffff, 0);
  renderer.render(shown, camera);
  return renderer.domElement.toDataURL('image/png');
}

function shoot({ from, to, angle, width, height }: ViewOrder): string {
  const camera = new PerspectiveCamera(angle, width / height, 0.1, 1000);
  camera.up.set(0, 0, 1);
  camera.position.set(...from);
  camera.lookAt(...to);
  return picture(camera, width, height);
}

/** Six views onto a cube, then unrolled. The middle of the picture looks to −y, as people do who have not turned. */
function panorama(at: Triple, width: number): string {
  const target = new WebGLCubeRenderTarget(width / 2, { generateMipmaps: false, minFilter: LinearFilter });
  const camera = new CubeCamera(0.1, 1000, target);
  camera.position.set(...at);
  scene.add(camera);
  renderer.setClearColor(0xffffff, 1);
  camera.update(renderer, scene);
  scene.remove(camera);
  const unroll = new ShaderMaterial({
    uniforms: { cube: { value: target.texture } },
    vertexShader: 'varying vec2 at; void main() { at = uv; gl_Position = vec4(position.xy, 0.0, 1.0); }',
    fragmentShader: `
      uniform samplerCube cube;
      varying vec2 at;
      void main() {
        float turn = (at.x - 0.5) * 6.283185307;
        float tilt = (at.y - 0.5) * 3.141592654;
        vec3 way = vec3(-sin(turn) * cos(tilt), -cos(turn) * cos(tilt), sin(tilt));
        gl_FragColor = textureCube(cube, vec3(-way.x, way.y, way.z));
        #include <colorspace_fragment>
      }`,
  });
  const screen = new Mesh(new PlaneGeometry(2, 2), unroll);
  const sheet = new Scene().add(screen);
  const result = picture(new OrthographicCamera(), width, width / 2, sheet);
  target.dispose();
  return result;
}

function floor(order: FloorOrder): string {
  const { columns, rows, tileWidth, headroom, above } = order;
  const metre = tileWidth / Math.SQRT2;
  const width = ((columns + rows) * tileWidth) / 2;
  const lift = Math.round(headroom * metre * Math.cos(Math.PI / 6));
  const height = width / 2 + lift;
  const [x, y] = order.corner;
  const middle = new Vector3(x + columns / 2, y - rows / 2, 0);
  const camera = new OrthographicCamera(-width / 2, width / 2, height / 2 + lift / 2, -height / 2 + lift / 2, 1, 800);
  camera.zoom = metre;
  camera.up.set(0, 0, 1);
  // Columns run to the lower right of the picture and rows to the lower left.
  camera.position.copy(middle).add(new Vector3(1, -1, Math.SQRT2 * Math.tan(Math.PI / 6)).multiplyScalar(200));
  camera.lookAt(middle);
  camera.left += (camera.left * 0) / 1;
  camera.updateProjectionMatrix();
  renderer.clippingPlanes = above === undefined ? [] : [new Plane(new Vector3(0, 0, 1), -above)];
  const hidden = new RegExp(order.without);
  scene.traverse((node) => (node.visible = !hidden.test(node.name)));
  const result = picture(camera, width, height);
  scene.traverse((node) => (node.visible = true));
  renderer.clippingPlanes = [];
  return result;
}

export const studio: Studio = { load, shoot, panorama, floor };
Object.assign(globalThis, { studio, Box3 });
