import type { AddressMedia, IconMedia, Media, MediaList, ModelMedia } from '../../../model/room';
import type { IconName } from '../../kit/icon/icons';
import type { TextKey } from '../../texts/keys';

/** The fields of an entry that hold the address of a file. */
export type FileField = 'i2d' | 'url' | 'model' | 'img';

interface Listed {
  text: TextKey;
  icon: IconName;
  /** What an upload fills. */
  field: FileField;
  accept: string;
  /** How a file is shown or tried. */
  shows: 'picture' | 'audio' | 'video' | 'file';
}

const PICTURES = '.png,.jpg,.jpeg,.webp';

export const LISTS: Readonly<Record<MediaList, Listed>> = {
  images: { text: 'ITEM_IMAGES', icon: 'image', field: 'url', accept: PICTURES, shows: 'picture' },
  models: { text: 'ITEM_MODELS', icon: 'cube', field: 'model', accept: '.glb,.fbx', shows: 'file' },
  videos: { text: 'MEDIA_VIDEOS', icon: 'video', field: 'url', accept: '.mp4', shows: 'video' },
  audios: { text: 'MEDIA_AUDIOS', icon: 'music', field: 'url', accept: '.mp3', shows: 'audio' },
  icons: { text: 'ITEM_ICONS', icon: 'star', field: 'i2d', accept: PICTURES, shows: 'picture' },
  files: { text: 'MEDIA_FILES', icon: 'file', field: 'url', accept: '.pdf,.pptx,.ppt', shows: 'file' },
  animation: { text: 'ITEM_ANIMATIONS', icon: 'walkTo', field: 'url', accept: '.glb,.fbx', shows: 'file' },
};

export const isList = (name: unknown): name is MediaList =>
  typeof name === 'string' && Object.hasOwn(LISTS, name);

export const acceptsFor = (list: MediaList, field: FileField): string =>
  field === 'img' ? PICTURES : LISTS[list].accept;

/** Where searches and services put what they find: a model gets a picture. */
export const pictureField = (list: MediaList): FileField => (list === 'models' ? 'img' : LISTS[list].field);

export const idOf = ({ id, transaction }: Media): string => String(id ?? transaction ?? '');

export const fileIn = (entry: Media, field: FileField): string =>
  (entry as IconMedia & Partial<AddressMedia> & ModelMedia)[field] ?? '';

/** Older icons have their picture in the field for 3D rooms alone. */
export const addressIn = (entry: Media, list: MediaList): string =>
  fileIn(entry, LISTS[list].field) ||
  (entry as IconMedia).i3d ||
  (list === 'models' ? ((entry as ModelMedia).fbx ?? '') : '');

export function pictureIn(entry: Media, list: MediaList): string | undefined {
  if (list === 'images' || list === 'icons') return addressIn(entry, list) || undefined;
  return fileIn(entry, 'img') || (entry as AddressMedia).thumb || undefined;
}
