import {
  AdditiveBlending,
  Box3,
  type Camera,
  CircleGeometry,
  Group,
  Mesh,
  MeshBasicMaterial,
  Sprite,
  SpriteMaterial,
  SRGBColorSpace,
  TextureLoader,
  Vector3,
  type Texture,
} from 'three';
import { Entity, Sprite as FlatPicture } from '../../../engine/core';
import type { ParamOf } from '../../../model/actions';
import { mediaAddress } from '../../../model/media-reference';
import { safeUrl } from '../../../model/safe-url';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { disposeModel } from '../../rooms/model-loader';
import { complainOf } from '../complain';
import { defineNear, type NearTarget } from '../registry';
import { softSpot } from './glow';
import { roomLight } from './room-light';

type Lamp = ParamOf<'spotLight'>;

const WARM = '#ffdf9e';
/** A thing of its usual size shines three times this for each of its sides. */
const BRIGHT = 3;
/** In metres, for a lamp of its usual size. */
const POOL = 2.2;
const HALO = 0.9;
const BEFORE = 0.3;
const ABOVE_FLOOR = 0.025;
/** How far up a thing its light hangs. */
const BULB = 0.72;
const GLOW = '/assets/particles/textures/gradient-point.webp';

// Rooms have their light painted on: the lamp brings the light that one sees on the floor along.
defineNear('spotLight', (param, client, target) => {
  // What it needs is made ready while the room is entered, not when somebody comes near.
  if (!client.flat) roomLight(client);
  let putOut: End | undefined;
  return {
    enter: () => (putOut = client.flat ? lightTiles(param, client, target) : light(param, client, target)),
    leave: () => putOut?.(),
  };
});

function light({ color, intensity, url }: Lamp, client: Client, target: NearTarget): End {
  const { translation: at, scale } = target;
  const size = (scale.x + scale.y + scale.z) / 3;
  let top = 0;
  const colour = color || WARM;
  const shines = new Group();
  const map = softSpot();
  const look = { color: colour, blending: AdditiveBlending, depthWrite: false, toneMapped: false } as const;
  const strength = Math.min(1, 0.35 + intensity * 0.2);
  const halo = new Sprite(new SpriteMaterial({ ...look, map, opacity: strength }));
  halo.scale.setScalar(HALO * size);
  const spot = new MeshBasicMaterial({ ...look, map, opacity: strength, transparent: true });
  const pool = new Mesh(new CircleGeometry(POOL * size, 40), spot);
  shines.add(halo, pool);
  const entity = new Entity();
  entity.model(shines);
  let model = target.model();
  const eye = (client.vp1.camera.model() as Camera).position;
  const lit = new Vector3(Infinity, 0, 0);
  let end: End | undefined;
  /** Somebody may carry it about. */
  const follow = () => {
    if (lit.distanceTo(at) < 0.01) return;
    lit.copy(at);
    top = bulbOf(target);
    entity.translateTo(at.x, at.y, 0);
    pool.position.z = (client.ground.under(at.x, at.y, at.z)?.z ?? at.z) + ABOVE_FLOOR;
    end?.();
    end = roomLight(client).add({
      at: new Vector3(at.x, at.y, top + 0.5),
      colour,
      intensity: BRIGHT * size * 3 * intensity,
    });
  };
  follow();
  entity.addBehaviour(() => {
    follow();
    // A lamp that one arrives beside shines before its model is there.
    if (target.model() !== model) top = bulbOf(target);
    model = target.model();
    // Around the glass, not inside it.
    halo.position.set(eye.x - at.x, eye.y - at.y, 0).setLength(BEFORE * size).z = top;
  });
  entity.mount(client.mainScene);
  const picture = url && safeUrl(mediaAddress(client.room, url, 'images'));
  if (picture) void project(picture, spot, target);
  return () => {
    end?.();
    entity.destroy();
    disposeModel(shines);
  };
}

/** How high its light hangs: near the top of what one sees. */
function bulbOf(target: NearTarget): number {
  const { z } = target.translation;
  const model = target.model();
  const around = model ? new Box3().setFromObject(model) : new Box3();
  const height = around.isEmpty() ? (target.dbObject?.dimension?.z ?? 1) : around.max.z - z;
  return z + height * 0.9;
}

/** A picture before the lamp falls on the floor. */
async function project(address: string, spot: MeshBasicMaterial, target: NearTarget): Promise<void> {
  let picture: Texture;
  try {
    picture = await new TextureLoader().loadAsync(address);
  } catch {
    return complainOf('spotLight', target, `${address} is no picture.`);
  }
  picture.colorSpace = SRGBColorSpace;
  spot.map?.dispose();
  spot.map = picture;
  spot.needsUpdate = true;
}

/** On tiles one sees its glass shine, and its light on the floor. A tall lamp reaches further. */
function lightTiles({ color, intensity }: Lamp, { engine, flat }: Client, target: NearTarget): End {
  const { tile, isometric } = flat!;
  const texture = engine.textures.load(GLOW).copy();
  const part = (at: number) => parseInt((color || WARM).slice(at, at + 2), 16);
  if (!color || color.length === 7) texture.overlay = { colour: [part(1), part(3), part(5)], opacity: 1 };
  const strength = Math.min(0.85, 0.35 + intensity * 0.15);
  const tall = Math.max(1, target.dbObject?.dimension?.z ?? 1);
  const shine = (wide: number, high: number, up: number, opacity: number) => {
    const glow = new Entity().translateTo(0, 0, up * tile);
    glow.depth = 1;
    glow.opacity = opacity;
    glow.paint = Object.assign(new FlatPicture(texture).size(wide * tile, high * tile), { glow: 1 as const });
    return glow.mount(target);
  };
  const reach = 3 + 1.5 * tall;
  const lights = [
    shine(reach, isometric ? reach / 2 : reach, 0, strength * 0.7),
    shine(1 + tall / 2, 1 + tall / 2, Math.max(0.6, BULB * tall), strength),
  ];
  return () => lights.forEach((glow) => glow.destroy());
}
