import { newId } from '../ids';
import type { Point3 } from '../geometry';
import { DEFAULT_WORLD, platform } from '../platform';
import type { StoredPoint } from '../spacial';
import type { RoomRecord } from './record';
import type { Background3D, PanoramaSpace } from './spaces';

/** A plot's room, empty until its owner builds in it. */
function plot(roomName: string, nft: string): RoomRecord {
  return {
    id: newId(),
    roomName,
    name: 'empty',
    company: platform.company,
    event: DEFAULT_WORLD,
    nft,
    gamepath: platform.gameServer,
    jitsiServer: platform.conferenceServer,
    // In the middle, before what stands at the far edge.
    defaultPlace: { x: 6, y: 3 },
    nonisometric: true,
    roomLimit: 40,
    // Friends who come there see and hear each other.
    multiplayer: 40,
    jitsiKey: true,
    template: false,
    textures: { background: '' },
    collisions: [],
    localTalks: [],
    transparencies: [],
    roomObjects: [],
    video: '',
  };
}

/** The room of a plot on the world map. `nft` is the token that owns it. */
export function plotOnMap(address: string, nft: string, map: { lat: number; lng: number }): RoomRecord {
  return { ...plot(address, nft), map, shift: { x: 0, y: 0 }, scale: { x: 1, y: 1, z: 1 } };
}

/** The room of a plot inside another room. */
export function plotInRoom(
  roomName: string,
  nft: string,
  father: string,
  fatherLocation: StoredPoint,
): RoomRecord {
  return { ...plot(roomName, nft), father, fatherLocation };
}

/** A tour through 360-degree pictures, which begins in the first one. */
export function tourRoom(
  roomName: string,
  description: string,
  user: string,
  backgroundPhoto: PanoramaSpace[],
): RoomRecord {
  return {
    id: newId(),
    roomName,
    description,
    user,
    admin: [user],
    event: DEFAULT_WORLD,
    defaultPlace: { x: 0, y: 0, z: 0 },
    defaultSpace: backgroundPhoto[0]?.id ?? 0,
    nonisometric: false,
    textures: {},
    collisions: [],
    backgroundPhoto,
    version: '1',
  };
}

/** A place in one 3D model, in which people meet. */
export function modelRoom(
  roomName: string,
  description: string,
  user: string,
  scene: Background3D,
  { x, y, z }: Point3,
): RoomRecord {
  return {
    id: newId(),
    roomName,
    description,
    user,
    admin: [user],
    event: DEFAULT_WORLD,
    gamepath: platform.gameServer,
    multiplayer: 20,
    roomLimit: 20,
    voiceStatus: 0,
    talkDistance: 6,
    defaultPlace: { x, y, z },
    defaultSpace: scene.id ?? 0,
    tileSize: 1,
    scale: { x: 1, y: 1, z: 1 },
    photos: true,
    textures: {},
    collisions: [],
    background3d: [scene],
    version: '1',
  };
}

/** What the back office makes for people to sit together; `table` is the picture of the meeting table. */
function meetingPlace(table: string): RoomRecord {
  return {
    id: newId(),
    name: 'empty',
    event: DEFAULT_WORLD,
    shift: { x: -0.05, y: -0.05 },
    template: false,
    textures: { background: table },
  };
}

/** A table under another room, at which everybody only sits. */
export function tableRoom(father: string, table: string): RoomRecord {
  return {
    ...meetingPlace(table),
    roomName: 'Sala estática',
    wording: [{ pt: 'Sala estática', es: 'Sala estática', en: 'Static room' }],
    father,
    characterScale: 1,
    gamepath: '',
    jitsiServer: '',
    noWalk: true,
    nonisometric: true,
    tileSize: 16,
  };
}

/** A company's own room to walk in. */
export function companyRoom(
  company: string,
  { table, tileMap, collisionTile }: { table: string; tileMap: string; collisionTile: string },
): RoomRecord {
  const place = meetingPlace(table);
  return {
    ...place,
    roomName: 'Sala',
    wording: [{ pt: 'Sala', es: 'Sala', en: 'Room' }],
    company,
    characterScale: 2,
    tileMap,
    defaultPlace: { x: 15, y: 18 },
    gamepath: platform.gameServer,
    jitsiServer: platform.conferenceServer,
    scale: { x: 1, y: 1 },
    textures: { ...place.textures, collisionTile: { cols: 1, rows: 1, path: collisionTile } },
    video: '',
  };
}
