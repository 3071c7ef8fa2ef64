import { DEFAULT_WORLD } from '../model/platform';
import { join } from './paths';

type Id = string | number;

/** Folders of the file storage that users and screens upload to. */
export const folders = {
  profile: (uid: Id) => join('userprofile', uid),
  avatar: (uid: Id) => join('userprofile', uid, 'avatar'),
  chatFiles: (uid: Id) => join('userprofile', uid, 'chatFiles'),
  voiceMessages: (uid: Id) => join('userprofile', uid, 'waves'),
  gallery: (uid: Id) => join('userprofile', uid, 'gallery'),
  /** Where a file waits until the door puts it in the place of somebody else's. */
  arriving: (uid: Id) => join('userprofile', uid, 'arriving'),
  paintedItem: (uid: Id, item: Id) => join('userprofile', uid, 'customItems', item),
  objectImages: (event: Id, category: Id) => join('events', event, category),
  terrainImages: (event: Id) => join('events', event, 'maps'),
  roomTextures: (event: Id, room: Id) => join('events', event, 'rooms', room),
  npcSheets: (event: Id, item: Id) => join('events', event, 'rooms', 'npcs', item),
  panoramas: (event: Id, room: Id) => join('events', event, 'rooms', room, 'background', 'backgroundPhoto'),
  /** The models of 3D rooms. */
  scenes: (event: Id, room: Id) => join('events', event, 'rooms', room, 'background', 'background3d'),
  recolouredItems: (room: Id) => join('events', DEFAULT_WORLD, 'rooms', room, 'customItens'),
  /** Media of every event's rooms stand under the default world. */
  roomMedia: (room: Id, ...below: string[]) =>
    join('events', DEFAULT_WORLD, 'rooms', room, 'media', ...below),
  companyBackgrounds: (company: Id) => join('companies', company, 'background'),
} as const;

/** Where a stored file is downloaded. Files that came with the platform need no token. */
export function fileAddress(config: { storage: string }, path: string): string {
  return `${config.storage}${encodeURIComponent(path)}?alt=media`;
}
