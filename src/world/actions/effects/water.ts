import {
  Box3,
  PlaneGeometry,
  RepeatWrapping,
  TextureLoader,
  Vector3,
  type Object3D,
  type Texture,
} from 'three';
import { Water } from 'three/examples/jsm/objects/Water.js';
import { fileAddress } from '../../../catalogue';
import { Entity } from '../../../engine/core';
import type { ParamOf } from '../../../model/actions';
import { mediaAddress } from '../../../model/media-reference';
import { safeUrl } from '../../../model/safe-url';
import { pointOf } from '../../../model/spacial';
import type { Client } from '../../client/client';
import { complainOf } from '../complain';
import { defineLasting } from '../lasting';

const NORMALS = 'baseTextures/waterNormals.jpg';
/** Metres over the floor on which it was put, so that no stone comes through. */
const PUDDLE = 0.05;
/** Narrower surfaces have smaller waves, in metres. */
const SMALL = 40;
/** Pixels of the mirrored picture: enough for ripples. */
const MIRROR = 512;
/** Further away, in metres, one sees no reflection change. */
const CLEAR = 18;
/** Mirrors every so many frames: nobody sees the difference on moving water. */
const EVERY = 2;

// The thing becomes a surface of water, as wide and deep as it was.
defineLasting('water', (param, client, target, shape) => {
  if (client.flat) return undefined;
  const size = sizeOf(shape, param);
  const water = makeWater(param, client, size, (address) =>
    complainOf('water', target, `${address} is no picture of waves.`),
  );
  const { scale, translation, rotation } = target;
  const surface = new Entity();
  surface.model(water);
  const show = conceal(shape);
  if (target.model()) {
    surface.scaleTo(1 / scale.x, 1 / scale.y, 1 / scale.z).mount(target);
    if (size.z < PUDDLE) surface.translateTo(0, 0, PUDDLE / scale.z);
  } else {
    surface.translateTo(translation.x, translation.y, translation.z + PUDDLE);
    surface.rotateTo(rotation.x, rotation.y, rotation.z).mount(client.mainScene);
  }
  surface.addBehaviour((_surface, delta) => {
    water.material.uniforms.time!.value += delta / 2500;
  });
  return () => {
    surface.destroy();
    water.geometry.dispose();
    water.material.dispose();
    show();
  };
});

/** As large as the thing was. Without a look, as its owner has set it. */
function sizeOf(
  shape: Object3D,
  { width, height, dx, dy }: ParamOf<'water'>,
): Record<'x' | 'y' | 'z', number> {
  const box = new Box3().setFromObject(shape).getSize(new Vector3());
  return { x: width ?? (box.x || dx), y: height ?? (box.y || dy), z: box.z };
}

/** Its own look is gone for eyes and pointers, and what hangs on it is not. */
function conceal(shape: Object3D): () => void {
  const masks = new Map<Object3D, number>();
  shape.traverse((node) => {
    masks.set(node, node.layers.mask);
    node.layers.disableAll();
  });
  return () => {
    for (const [node, mask] of masks) node.layers.mask = mask;
  };
}

function makeWater(
  param: ParamOf<'water'>,
  { page, room, display }: Client,
  { x, y }: { x: number; y: number },
  failed: (address: string) => void,
): Water {
  const own = param.waterNormals === 'custom' ? mediaAddress(room, param.url, 'images') : param.waterNormals;
  const address = safeUrl(own) ?? fileAddress(page.config, NORMALS);
  const waterNormals: Texture = new TextureLoader().load(address, undefined, undefined, () =>
    failed(address),
  );
  waterNormals.wrapS = waterNormals.wrapT = RepeatWrapping;
  const { waterColor, sunColor, distortionScale, alpha, clipBias, fog, sunDirection } = param;
  const sun = sunDirection ? pointOf(sunDirection) : { x: 0.5, y: 0.5, z: 0.8 };
  const water = new Water(new PlaneGeometry(x, y), {
    textureWidth: Math.min(2048, param.textureWidth ?? MIRROR),
    textureHeight: Math.min(2048, param.textureHeight ?? MIRROR),
    waterNormals,
    waterColor,
    sunColor: sunColor ?? 0xffffff,
    distortionScale,
    alpha: alpha ?? 1,
    clipBias: clipBias ?? 0,
    fog: fog ?? false,
    sunDirection: new Vector3(sun.x, sun.y, sun.z).normalize(),
  });
  lieDown(water);
  // In a pond the waves of a lake would be one slope.
  water.material.uniforms.size!.value = Math.min(12, Math.max(1, SMALL / Math.max(x, y)));
  spareMirror(water, display.renderer.xr);
  return water;
}

/** The library's waves run over ground whose heights are y. Here they are z. */
function lieDown({ material }: Water): void {
  material.fragmentShader = material.fragmentShader
    .replace('getNoise( worldPosition.xz * size )', 'getNoise( worldPosition.xy * size )')
    .replace('noise.xzy * vec3( 1.5, 1.0, 1.5 )', 'noise.xyz * vec3( 1.5, 1.5, 1.0 )')
    .replace('surfaceNormal.xz * (', 'surfaceNormal.xy * (');
}

/** Mirroring draws the whole room once more. */
function spareMirror(water: Water, headset: { isPresenting: boolean }): void {
  const mirror = water.onBeforeRender;
  const eye = new Vector3();
  const middle = new Vector3();
  let frame = 0;
  water.onBeforeRender = (...drawing) => {
    frame += 1;
    const isFirst = frame === 1;
    if (!isFirst && (headset.isPresenting || frame % EVERY)) return;
    const [, , camera] = drawing;
    eye.setFromMatrixPosition(camera.matrixWorld);
    if (!isFirst && eye.distanceTo(middle.setFromMatrixPosition(water.matrixWorld)) > CLEAR) return;
    mirror.apply(water, drawing);
  };
}
