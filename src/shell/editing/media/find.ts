import type { MediaList } from '../../../model/room';

/** Something that a catalogue has, or that a service has made. */
export interface Find {
  id: string;
  title: string;
  /** Picture, sound or film, to try it before it is taken. */
  src: string;
  model?: string;
  /** What was made only for this page. */
  file?: Blob;
}

/** What services can make, by the name under which they are asked. */
export type Making = 'voiceIA' | 'avatarIA' | 'imageIA';

export const makingFor: Partial<Record<MediaList, Making>> = {
  audios: 'voiceIA',
  videos: 'avatarIA',
  images: 'imageIA',
  icons: 'imageIA',
};

const SEARCHES: Partial<Record<MediaList, string>> = {
  icons: 'iconSearch',
  models: 'iconSearch',
  images: 'imagesSearch',
  audios: 'soundSearch',
  videos: 'videoSearch',
};

export const searchKind = (list: MediaList): string => SEARCHES[list] ?? '';

interface Entry {
  id?: unknown;
  name?: string;
  title?: string;
  model?: string;
  thumbnails?: { url?: string }[];
  image?: { source?: { url?: string } };
  previews?: { url?: string }[] | Record<string, string | undefined>;
}

/** Reads what a catalogue answers. Each describes its entries in its own way; one without a file is left out. */
export function findsIn(list: MediaList, { data, results }: { data?: unknown; results?: unknown }): Find[] {
  const entries = list === 'audios' ? results : data;
  if (!Array.isArray(entries) || !searchKind(list)) return [];
  return (entries as Entry[]).flatMap((entry) => {
    const src = sourceOf(list, entry);
    if (!src && !(list === 'models' && entry.model)) return [];
    const title = (entry.thumbnails?.length ? entry.name : entry.title) || entry.name || '';
    return { id: String(entry.id), title, src: src ?? '', ...(entry.model && { model: entry.model }) };
  });
}

function sourceOf(list: MediaList, { thumbnails, image, previews }: Entry): string | undefined {
  if (list === 'videos') return Array.isArray(previews) ? previews[0]?.url : undefined;
  if (list !== 'audios') return thumbnails?.[0]?.url ?? image?.source?.url;
  if (!previews || Array.isArray(previews)) return undefined;
  return previews['preview-hq-mp3'] ?? previews['preview-lq-mp3'];
}
