import {
  CubeCamera,
  HalfFloatType,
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
import { drawInOrder } from '../../kit/draw-order';

/** Runs inside the browser that takes the pictures; `camera.ts` calls it. */
export interface Studio {
  load(models: string[]): Promise<void>;
  shoot(view: ViewOrder): string;
  panorama(at: Triple, width: number): string;
  floor(order: FloorOrder): string;
  front(order: FrontOrder): string;
}

type Triple = readonly [number, number, number];

export interface ViewOrder {
  from: Triple;
  to: Triple;
  angle: number;
  width: number;
  height: number;
}

/** A picture of the room from above at the slope of 2:1 tiles, seen from the north-east. */
export interface FloorOrder {
  /** Outline of the tile grid in the room. */
  bounds: { x0: number; y0: number; x1: number; y1: number };
  /** Pixels from one corner of a tile to the opposite one, left to right. */
  tileWidth: number;
  /** Pixels above the floor's far corner. */
  lift: number;
  /** Nothing above this height is drawn. */
  top: number;
  /** Only what stands higher than this is drawn: what may hide a person. */
  above?: number;
}

/**
 * The same over square tiles, seen from the south: what lies on the floor keeps its measure, and what stands there its
 * height.
 */
export interface FrontOrder extends Omit<FloorOrder, 'tileWidth' | 'top'> {
  /** Pixels of a metre. */
  metre: number;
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
  // Pictures load in any order; drawing always in the same one gives the same picture every time.
  const solid = scene.getObjectsByProperty('type', 'Mesh').filter((mesh) => !isClear(mesh as Mesh));
  solid.sort((a, b) => (a.name < b.name ? -1 : 1)).forEach((mesh, i) => (mesh.renderOrder = i));
  drawInOrder(renderer, scene);
}

const isClear = ({ material }: Mesh) => !Array.isArray(material) && material.transparent;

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

/** Six views onto a cube, then unrolled: a quarter from the left looks to −y, the left edge to +x. */
function panorama(at: Triple, width: number): string {
  const target = new WebGLCubeRenderTarget(width / 2, { type: HalfFloatType, minFilter: LinearFilter });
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
        float turn = at.x * 6.283185307;
        float tilt = (at.y - 0.5) * 3.141592654;
        vec3 way = vec3(cos(turn) * cos(tilt), -sin(turn) * cos(tilt), sin(tilt));
        gl_FragColor = textureCube(cube, way);
        #include <colorspace_fragment>
      }`,
  });
  const result = picture(
    new OrthographicCamera(),
    width,
    width / 2,
    new Scene().add(new Mesh(new PlaneGeometry(2, 2), unroll)),
  );
  target.dispose();
  return result;
}

/** The walls towards the viewer are cut away at the edge of the grid. */
function floor({ bounds, tileWidth, lift, top, above }: FloorOrder): string {
  const { x0, y0, x1, y1 } = bounds;
  const metre = tileWidth / Math.SQRT2;
  const width = ((x1 - x0 + y1 - y0) * tileWidth) / 2;
  const height = width / 2 + lift;
  const middle = new Vector3((x0 + x1) / 2, (y0 + y1) / 2, 0);
  const [half, high, low] = [width / 2, (height + lift) / 2, (lift - height) / 2].map(
    (pixels) => pixels / metre,
  ) as [number, number, number];
  const camera = new OrthographicCamera(-half, half, high, low, 1, 600);
  camera.up.set(0, 0, 1);
  camera.position.copy(middle).add(new Vector3(1, 1, Math.SQRT2 * Math.tan(Math.PI / 6)).multiplyScalar(150));
  camera.lookAt(middle);
  const cut = (x: number, y: number, z: number, at: number) => new Plane(new Vector3(x, y, z), at);
  renderer.clippingPlanes = [cut(-1, 0, 0, x1 + 0.02), cut(0, -1, 0, y1 + 0.02), cut(0, 0, -1, top)];
  // Walls on the far sides never stand before anybody.
  if (above !== undefined)
    renderer.clippingPlanes.push(cut(0, 0, 1, -above), cut(1, 0, 0, -x0 - 0.3), cut(0, 1, 0, -y0 - 0.3));
  const result = picture(camera, width, height);
  renderer.clippingPlanes = [];
  return result;
}

function front({ bounds, metre, lift, above }: FrontOrder): string {
  const { x0, y0, x1, y1 } = bounds;
  const middle = new Vector3((x0 + x1) / 2, (y0 + y1) / 2, 0);
  const [half, deep] = [(x1 - x0) / 2, (y1 - y0) / 2];
  // From halfway up floors and heights are foreshortened alike, which the tall picture makes good.
  const camera = new OrthographicCamera(-half, half, (deep + lift / metre) / Math.SQRT2, -deep / Math.SQRT2);
  camera.far = 600;
  camera.up.set(0, 0, 1);
  camera.position.copy(middle).add(new Vector3(0, -150, 150));
  camera.lookAt(middle);
  if (above !== undefined) renderer.clippingPlanes = [new Plane(new Vector3(0, 0, 1), -above)];
  const result = picture(camera, 2 * half * metre, 2 * deep * metre + lift);
  renderer.clippingPlanes = [];
  return result;
}

export const studio: Studio = { load, shoot, panorama, floor, front };
Object.assign(globalThis, { studio });
