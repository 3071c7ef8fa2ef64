/*
 * Runs inside the browser and draws a posed model into a canvas with three.js. A shot passes
 * through loading, posing, morphs, turning and rendering, and leaves as a PNG data URL. Loaded
 * models and clips stay in two maps, so a model is one shared object that each shot changes again.
 * Clips have to be loaded before a shot names them. Shots share the canvas as well, so one must be
 * awaited before the next begins.
 */
import {
  AmbientLight,
  AnimationClip,
  AnimationMixer,
  Box3,
  Color,
  DirectionalLight,
  HemisphereLight,
  Mesh,
  NeutralToneMapping,
  Object3D,
  OrthographicCamera,
  PCFSoftShadowMap,
  PerspectiveCamera,
  PlaneGeometry,
  Scene,
  ShadowMaterial,
  SRGBColorSpace,
  Vector3,
  WebGLRenderer,
} from 'three';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';

export interface Shot {
  model: string;
  width: number;
  height: number;
  clip?: string;
  time?: number;
  /** Degrees the person is turned to the right of the picture. */
  turn?: number;
  eye: [number, number, number];
  target: [number, number, number];
  /** Vertical angle of view, or none for a parallel view of this height in metres. */
  angle?: number;
  span?: number;
  background?: string;
  ground?: boolean;
  morphs?: Record<string, number>;
  /** Degrees the head is raised on top of the clip. */
  raise?: number;
  /** Names of the root's meshes to show: all without it. */
  only?: string[];
}

/**
 * `alpha` leaves a shot without background see-through, and `preserveDrawingBuffer` keeps the
 * pixels for `toDataURL`, which reads them after rendering is over.
 */
const renderer = new WebGLRenderer({ antialias: true, alpha: true, preserveDrawingBuffer: true });
renderer.outputColorSpace = SRGBColorSpace;
renderer.toneMapping = NeutralToneMapping;
renderer.toneMappingExposure = 1;
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = PCFSoftShadowMap;
document.body.append(renderer.domElement);

const loader = new GLTFLoader().setMeshoptDecoder(MeshoptDecoder);
/**
 * Holds promises rather than finished models, so a second request during loading joins the first
 * one.
 */
const models = new Map<string, Promise<Object3D>>();
const clips = new Map<string, AnimationClip>();

async function load(url: string): Promise<Object3D> {
  const gltf = await loader.loadAsync(url);
  // The first node of the scene is taken as the whole person; `writeModel` puts everything under
  // one such root.
  const root = gltf.scene.children[0]!;
  root.traverse((node) => {
    // Culling tests bounds that do not follow the bones, so a posed mesh could vanish while it is
    // in view.
    node.frustumCulled = false;
    node.castShadow = true;
    node.receiveShadow = true;
  });
  return root;
}

export async function loadClips(url: string): Promise<string[]> {
  const gltf = await loader.loadAsync(url);
  // Clips are found by name alone: a later file replaces a clip of the same name.
  for (const clip of gltf.animations) clips.set(clip.name, clip);
  return gltf.animations.map((clip) => `${clip.name} ${clip.duration}`);
}

function lights(scene: Scene) {
  scene.add(new HemisphereLight('#ffffff', '#cbbfb8', 2.0), new AmbientLight('#ffffff', 0.35));
  const sun = new DirectionalLight('#fff6ea', 2.0);
  sun.position.set(1.6, 3.4, 2.8);
  sun.castShadow = true;
  sun.shadow.mapSize.set(2048, 2048);
  sun.shadow.radius = 5;
  sun.shadow.normalBias = 0.012;
  // Shadows fall only inside this box. The sun stands about 4.7 from the origin, so near and far
  // reach to both sides of the person.
  Object.assign(sun.shadow.camera, { left: -1.6, right: 1.6, top: 2, bottom: -1.6, near: 0.5, far: 9 });
  const rim = new DirectionalLight('#cfe0ff', 1.1);
  rim.position.set(-2.4, 2.2, -2.4);
  scene.add(sun, rim);
}

function pose(person: Object3D, shot: Shot) {
  const clip = shot.clip ? clips.get(shot.clip) : undefined;
  // Without a known clip the person keeps the pose it has, and `raise` has no effect either.
  if (!clip) return;
  const hips = person.getObjectByName('Hips')!;
  // The mixer overwrites the hips' position, so the rest position is stored at the first posing
  // and reused from then on.
  const rest = (hips.userData['rest'] ??= hips.position.clone()) as Vector3;
  const mixer = new AnimationMixer(person);
  mixer.clipAction(clip).play();
  mixer.setTime(shot.time ?? 0);
  // Fits the clip's hip movement to this body's height: hips that rest at 1.0505 give a factor of
  // 1.1. It has to follow `setTime`, which writes the position being scaled.
  hips.position.multiplyScalar(rest.y / 0.955);
  person.getObjectByName('Head')!.rotateX((-(shot.raise ?? 0) * Math.PI) / 180);
}

function setMorphs(person: Object3D, values: Record<string, number>) {
  person.traverse((node) => {
    const mesh = node as Mesh;
    // The model is shared between shots, so the morphs of the last one are cleared first. Names
    // that a mesh lacks are passed over.
    mesh.morphTargetInfluences?.fill(0);
    for (const [name, value] of Object.entries(values)) {
      const at = mesh.morphTargetDictionary?.[name];
      if (at !== undefined) mesh.morphTargetInfluences![at] = value;
    }
  });
}

export async function shoot(shot: Shot): Promise<void> {
  if (!models.has(shot.model)) models.set(shot.model, load(shot.model));
  const person = await models.get(shot.model)!;
  const scene = new Scene();
  if (shot.background) scene.background = new Color(shot.background);
  lights(scene);
  if (shot.ground) {
    // The material shows nothing but the shadow, so the background stays visible through the
    // floor. The plane is built upright and has to be laid flat.
    const floor = new Mesh(new PlaneGeometry(20, 20), new ShadowMaterial({ opacity: 0.22 }));
    floor.rotation.x = -Math.PI / 2;
    floor.receiveShadow = true;
    scene.add(floor);
  }
  pose(person, shot);
  setMorphs(person, shot.morphs ?? {});
  // The hips stay visible because hiding them would also hide what hangs on the bones.
  if (shot.only)
    for (const node of person.children) node.visible = node.name === 'Hips' || shot.only.includes(node.name);
  person.rotation.y = ((shot.turn ?? 0) * Math.PI) / 180;
  scene.add(person);
  const ratio = shot.width / shot.height;
  // Without an angle the view is parallel: a span of 2 at a ratio of 1 reaches from -1 to 1 both
  // ways.
  const half = (shot.span ?? 2) / 2;
  const camera = shot.angle
    ? new PerspectiveCamera(shot.angle, ratio, 0.05, 50)
    : new OrthographicCamera(-half * ratio, half * ratio, half, -half, 0.05, 50);
  camera.position.set(...shot.eye);
  camera.lookAt(...shot.target);
  renderer.setSize(shot.width, shot.height, false);
  renderer.render(scene, camera);
  scene.remove(person);
}

export async function picture(shot: Shot): Promise<string> {
  await shoot(shot);
  return renderer.domElement.toDataURL('image/png');
}

export async function measure(model: string): Promise<number[]> {
  models.set(model, models.get(model) ?? load(model));
  // `true` goes through the vertices themselves instead of transforming ready boxes, which could
  // come out too large.
  const box = new Box3().setFromObject(await models.get(model)!, true);
  return [...box.min.toArray(), ...box.max.toArray()];
}

// A module's exports cannot be reached from outside, so they are put on `window`; the studio waits
// for `picture` to appear there.
Object.assign(window, { picture, loadClips, measure });
