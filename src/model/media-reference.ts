import type { Media, MediaList, MediaLists, RoomRecord } from './room';

/** What a reference says about its entry: `id` leaves the list to whoever resolves it. */
export type MediaKind = 'id' | 'i3d' | 'i2d' | 'img' | 'model' | 'animation' | 'video' | 'texture';

/** A text that points at an entry of a room's media: in its own lists, or in one of its packs. */
export interface MediaReference {
  pack?: string;
  kind: MediaKind;
  id: string;
}

type Lists = Pick<RoomRecord, 'textures' | 'packs'>;

const OWN = /^(i3d|i2d|img|model|animation|video|texture)-(.+)$/;
const PACKED = /^pack-([^-]+)-([^-]+)-(.+)$/;
const LIST_OF: Partial<Record<MediaKind, MediaList>> = {
  i3d: 'icons',
  i2d: 'icons',
  img: 'images',
  model: 'models',
  animation: 'animation',
  video: 'videos',
};

/** Reads a reference; undefined for an address and for any other text. */
export function parseMediaReference(text: string | null | undefined): MediaReference | undefined {
  const packed = PACKED.exec(text ?? '');
  if (packed) return { pack: packed[1]!, kind: packed[2] as MediaKind, id: packed[3]! };
  const own = OWN.exec(text ?? '');
  return own ? { kind: own[1] as MediaKind, id: own[2]! } : undefined;
}

export function writeMediaReference({ pack, kind, id }: MediaReference): string {
  return pack === undefined ? `${kind}-${id}` : `pack-${pack}-${kind}-${id}`;
}

/** An action's reference to an entry that was chosen from a room's own lists, or from a pack. */
export function actionReference(entry: Media, pack?: { id: string }): string {
  const id = String(entry.id ?? entry.transaction ?? '');
  return writeMediaReference(pack ? { pack: pack.id, kind: 'id', id } : { kind: 'texture', id });
}

/**
 * The entry that a reference names. The reference's own kind decides the list where it tells one, else `list` does.
 * Entries are known by `id`, else by `transaction`; older references count the entry's position.
 */
export function findMedia(room: Lists, text: string | null | undefined, list: MediaList): Media | undefined {
  const reference = parseMediaReference(text);
  if (!reference) return undefined;
  const lists: MediaLists | undefined =
    reference.pack === undefined ? room.textures : room.packs?.[reference.pack];
  const named = LIST_OF[reference.kind] ?? list;
  return (
    pick(lists?.[named], reference.id) ??
    (reference.pack === undefined ? pick(allMedia(room, named), reference.id) : undefined)
  );
}

/** The room's own entries, and after them those of its packs: older references count on through all of them. */
const allMedia = ({ textures, packs }: Lists, list: MediaList): Media[] =>
  [textures, ...Object.values(packs ?? {})].flatMap((lists): Media[] => lists?.[list] ?? []);

const pick = (entries: Media[] | undefined, id: string): Media | undefined =>
  entries?.find((entry) => nameOf(entry) === id) ?? entries?.[Number(id)];

/** The address behind a media text: the text itself when it is one, else the entry's. */
export function mediaAddress(
  room: Lists,
  text: string | null | undefined,
  list: MediaList,
): string | undefined {
  if (!parseMediaReference(text)) return text || undefined;
  const entry = findMedia(room, text, list);
  return entry && addressOf(entry);
}

/** Of two forms of an entry the richer one counts. */
function addressOf(entry: Media): string | undefined {
  if ('url' in entry) return entry.url;
  if ('i3d' in entry || 'i2d' in entry) return entry.i3d || entry.i2d;
  return 'model' in entry || 'fbx' in entry ? entry.fbx || entry.model : undefined;
}

function nameOf({ id, transaction }: Media): string | undefined {
  const name = id ?? transaction;
  return name === undefined ? undefined : String(name);
}
