import { text } from '../ranges';
import type { ActionParam } from '../types';

/** A film, picture or sound of a room. */
export interface MediaParam {
  /** Media reference, or an address in older actions. */
  url: string;
  /** Caption of films and pictures. */
  text: string;
  room: string;
}

/** Older actions carry the address under the medium's own name. */
export function readMedia({ url, video, image, audio, text: caption, room }: ActionParam): MediaParam {
  return { url: text(url || video || image || audio), text: text(caption), room: text(room) };
}

export interface AvatarChangeParam {
  kind: 'model' | 'video' | '';
  url: string;
  model: string;
  photo: string;
  video: string;
  thumb: string;
  id: string;
  name: string;
  text: string;
  room: string;
}

export function readAvatarChange(param: ActionParam): AvatarChangeParam {
  const { kind } = param;
  return {
    kind: kind === 'model' || kind === 'video' ? kind : '',
    url: text(param.url),
    model: text(param.model),
    photo: text(param.photo),
    video: text(param.video),
    thumb: text(param.thumb),
    id: String(param.id ?? ''),
    name: text(param.name),
    text: text(param.text),
    room: text(param.room),
  };
}

/** The small and the large picture of a panorama space, shown beside an item. */
export interface PanoramaShowParam {
  url: string;
  fullUrl: string;
  dx: number;
  dy: number;
  dz: number;
  space: string | number;
  room: string;
}

export function readPanoramaShow({ url, fullUrl, space, room }: ActionParam): PanoramaShowParam {
  return {
    url: text(url),
    fullUrl: text(fullUrl),
    dx: 0.5,
    dy: 0.5,
    dz: 0.5,
    space: typeof space === 'number' ? space : text(space),
    room: text(room),
  };
}
