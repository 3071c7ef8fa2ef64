import type { Wording } from '../texts/wording';
import type { RecipeDocument } from '../recipe';
import type { SpaceId } from '../same-space';

interface MediaEntry {
  id?: SpaceId;
  /** Its file was stored for this entry. */
  uploaded?: boolean;
  /** Names an entry of the room's own lists that has no `id`. */
  transaction?: string;
  name?: string;
}

export interface IconMedia extends MediaEntry {
  i2d?: string;
  /** For 3D rooms; `i2d` when absent. */
  i3d?: string;
  /** An animated sheet. */
  cols?: number;
  rows?: number;
  /** Plane in scene units; 2 by 2 when absent. */
  dimensions?: { x: number; y: number };
  bigPanel?: boolean;
  smallPanel?: boolean;
}

export interface AddressMedia extends MediaEntry {
  url: string;
  /** An animated sheet. */
  cols?: number;
  rows?: number;
  thumb?: string;
}

export interface ModelMedia extends MediaEntry {
  model?: string;
  fbx?: string;
  /** "npc" for models that can serve as an avatar. */
  kind?: string;
  img?: string;
}

export interface MediaLists {
  icons?: IconMedia[];
  images?: AddressMedia[];
  videos?: AddressMedia[];
  audios?: AddressMedia[];
  models?: ModelMedia[];
  animation?: AddressMedia[];
  /** Documents to open. */
  files?: AddressMedia[];
}

export type MediaList = keyof MediaLists;
export const MEDIA_LISTS = [
  'icons',
  'images',
  'videos',
  'audios',
  'models',
  'animation',
  'files',
] as const satisfies readonly MediaList[];
export type Media = IconMedia | AddressMedia | ModelMedia;

/** A set of media that a user owns and adds to rooms. */
export interface MediaPack extends MediaLists {
  id: string;
  name?: string;
  /** The owner. Those of a world belong to its id: everybody there furnishes with them. */
  uid?: string;
  /** What one furnishes rooms with. */
  recipes?: RecipeDocument[];
  /** The texts in other languages. */
  wording?: readonly Wording[];
}

/** Cell sheet among the named pictures of an older room. */
export interface TextureSheet {
  path: string;
  rows?: number;
  cols?: number;
}

/** These lie under everything, or over it. */
const NO_THING = ['background', 'meetingBackground', 'fog'];

/** The pictures that older rooms have by name, for their things. The one that a thing wears is always among them. */
export const namedPictures = (textures: RoomTextures = {}, worn = ''): { name: string; address: string }[] =>
  Object.entries(textures).flatMap(([name, picture]) => {
    if (!picture || Array.isArray(picture) || (NO_THING.includes(name) && name !== worn)) return [];
    return [{ name, address: typeof picture === 'string' ? picture : picture.path }];
  });

/** The room's own media lists and pictures. */
export interface RoomTextures extends MediaLists {
  background?: string;
  meetingBackground?: string;
  /** Older rooms: a picture's name, and its address or sheet. */
  [texture: string]: string | TextureSheet | Media[] | undefined;
}
