/*
 * Draws one described picture in a browser page and hands it back as a PNG data address. `take`
 * builds a new scene for each call: the rooms, then the lamps, people, things and sheets, and last
 * the camera. The renderer and the loader are shared by all calls. From setting the size to
 * reading the canvas nothing is awaited, so calls that overlap cannot mix their images.
 */
import {
  AnimationMixer,
  type AnimationClip,
  CanvasTexture,
  DirectionalLight,
  Group,
  HemisphereLight,
  ImageLoader,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  PCFSoftShadowMap,
  PerspectiveCamera,
  PlaneGeometry,
  Scene,
  ShadowMaterial,
  SRGBColorSpace,
  WebGLRenderer,
} from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { MeshoptDecoder } from 'three/addons/libs/meshopt_decoder.module.js';
import { drawInOrder } from '../kit/draw-order';

type Triple = readonly [x: number, y: number, z: number];

/** Somebody in the picture. Metres, z up; `yaw` 0 looks to −y. */
export interface Figure {
  person: string;
  clip: string;
  /** Seconds into the clip. */
  time: number;
  at: Triple;
  /**
   * In radians, counted against the clock as seen from above: π/2 looks to +x, π to +y.
   */
  yaw: number;
}

/** A thing of the demo world. */
export interface Thing {
  model: string;
  at: Triple;
  yaw?: number;
  size?: number;
}

/** A printed sheet that lies flat. */
export interface Sheet {
  /**
   * The image's full address, whereas `person` and `model` are bare names that become part of one.
   */
  picture: string;
  at: Triple;
  yaw: number;
  side: number;
}

export interface Picture {
  name: string;
  /** The folder of the place it is taken in. */
  place: string;
  from: Triple;
  /**
   * The camera looks at this point, and the shadows are centred on the ground below it.
   */
  to: Triple;
  /**
   * Degrees from the picture's lower to its upper edge; the width follows from the aspect ratio.
   */
  angle: number;
  width: number;
  height: number;
  figures: Figure[];
  things?: Thing[];
  sheets?: Sheet[];
}

/** The part of a place's file that is needed here. */
export interface Place {
  spaces: { model: string }[];
  lights: {
    sun: { toSun: Triple; color: string; intensity: number };
    hemisphere: { sky: string; ground: string; intensity: number };
  };
}

const renderer = new WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
renderer.outputColorSpace = SRGBColorSpace;
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = PCFSoftShadowMap;
const loader = new GLTFLoader().setMeshoptDecoder(MeshoptDecoder);

async function stand({ person, clip, time, at, yaw }: Figure, clips: AnimationClip[]): Promise<Object3D> {
  // Loaded anew for each figure, so one person can appear twice in different poses without sharing
  // a skeleton.
  const body = (await loader.loadAsync(`/storage/avatars/people/${person}.glb`)).scene;
  const motion = clips.find(({ name }) => name === clip);
  if (!motion) throw new Error(`There is no motion "${clip}".`);
  const hips = body.getObjectByName('Hips')!;
  // Has to be read before the mixer runs, because a clip may overwrite it. A rest height of 1.05
  // gives 1.05 / 0.955 ≈ 1.1, so all three coordinates of the hips grow by a tenth.
  const rest = hips.position.y;
  const mixer = new AnimationMixer(body);
  mixer.clipAction(motion).play();
  mixer.setTime(time);
  // Clips are made for one height of hips; people differ.
  hips.position.multiplyScalar(rest / 0.955);
  body.traverse((node) => {
    node.castShadow = true;
    // Bounds need not fit the pose, and a body judged by them could vanish at the picture's edge.
    node.frustumCulled = false;
  });
  // Tips a model with y up so that its y becomes z and its front, +z, becomes −y. The yaw goes on
  // a group around it; on the body itself it would turn about the wrong axis.
  body.rotation.x = Math.PI / 2;
  const figure = new Group().add(body);
  figure.rotation.z = yaw;
  figure.position.set(...at);
  return figure;
}

async function put({ model, at, yaw = 0, size = 1 }: Thing): Promise<Object3D> {
  const thing = (await loader.loadAsync(`/assets/items/${model}.glb`)).scene;
  thing.traverse((node) => (node.castShadow = true));
  thing.position.set(...at);
  thing.rotation.z = yaw;
  thing.scale.setScalar(size);
  return thing;
}

async function lay({ picture, at, yaw, side }: Sheet): Promise<Object3D> {
  const paper = Object.assign(document.createElement('canvas'), { width: 512, height: 512 });
  // Drawings have no size of their own.
  paper.getContext('2d')!.drawImage(await new ImageLoader().loadAsync(picture), 0, 0, 512, 512);
  const map = new CanvasTexture(paper);
  map.colorSpace = SRGBColorSpace;
  // A plane already faces up in a world with z up, so it needs no tilt.
  const sheet = new Mesh(new PlaneGeometry(side, side), new MeshStandardMaterial({ map }));
  sheet.position.set(...at);
  sheet.rotation.z = yaw;
  return sheet;
}

/** Rooms carry their light in their colours. People need lamps, and a floor that takes nothing but their shadows. */
function light(scene: Scene, to: Triple, { sun: day, hemisphere }: Place['lights']): void {
  const sun = new DirectionalLight(day.color, day.intensity);
  const [x, y, z] = day.toSun;
  // Only the direction from target to lamp counts for the light; the 30 metres give the shadow
  // camera its distance. With `to` [2, 1, 5] and `toSun` [0, 0.6, 0.8] the lamp hangs at [2, 19,
  // 24] and aims at [2, 1, 0].
  sun.position.set(to[0] + x * 30, to[1] + y * 30, z * 30);
  sun.target.position.set(to[0], to[1], 0);
  sun.castShadow = true;
  sun.shadow.mapSize.set(4096, 4096);
  // Covers 32 by 32 metres around the target, 128 shadow pixels a metre. What stands outside casts
  // no shadow.
  Object.assign(sun.shadow.camera, { left: -16, right: 16, top: 16, bottom: -16, near: 1, far: 70 });
  const sky = new HemisphereLight(hemisphere.sky, hemisphere.ground, hemisphere.intensity);
  // For this lamp the position is the direction of the sky, which would otherwise be +y.
  sky.position.set(0, 0, 1);
  const floor = new Mesh(new PlaneGeometry(60, 60), new ShadowMaterial({ opacity: 0.34 }));
  floor.position.z = 0.02;
  floor.receiveShadow = true;
  // The target must be in the scene too, or its place is never worked out and the sun aims at the
  // origin.
  scene.add(sun, sun.target, sky, floor);
}

async function take(picture: Picture): Promise<string> {
  const scene = new Scene();
  const place = (await (await fetch(`/assets/rooms/${picture.place}/place.json`)).json()) as Place;
  for (const { model } of place.spaces) scene.add((await loader.loadAsync(model)).scene);
  light(scene, picture.to, place.lights);
  const clips = (await loader.loadAsync('/storage/avatars/animations/clips.glb')).animations;
  for (const figure of picture.figures) scene.add(await stand(figure, clips));
  for (const thing of picture.things ?? []) scene.add(await put(thing));
  for (const sheet of picture.sheets ?? []) scene.add(await lay(sheet));
  const camera = new PerspectiveCamera(picture.angle, picture.width / picture.height, 0.1, 1000);
  // Must come before `lookAt`, which uses it to keep the horizon level.
  camera.up.set(0, 0, 1);
  camera.position.set(...picture.from);
  camera.lookAt(...picture.to);
  // Twice the stated size each way: 960 by 540 becomes 1920 by 1080 pixels.
  renderer.setSize(picture.width * 2, picture.height * 2, false);
  drawInOrder(renderer, scene);
  renderer.render(scene, camera);
  return renderer.domElement.toDataURL('image/png');
}

// Names in a module are not global, so code run in the page could not reach `take` without this.
Object.assign(globalThis, { take });
