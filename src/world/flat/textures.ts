import type { Texture, Textures } from '../../engine/core';
import { fileAddress } from '../../catalogue';
import type { PlatformConfig } from '../../backend/config';
import type { ItemDocument } from '../../model/item';
import { findMedia, mediaAddress } from '../../model/media-reference';
import { DEFAULT_WORLD } from '../../model/platform';
import type { Decoration, IconMedia, RoomRecord, TextureSheet } from '../../model/room';
import { safeUrl } from '../../model/safe-url';

/** A picture, cut into cells when it is a sheet. */
export interface Sheet {
  url: string;
  cols?: number;
  rows?: number;
}

const TILE_SETS = `events/${DEFAULT_WORLD}/tilesets`;

/** Pictures that every flat room knows, by their path in the file storage. */
const FIXED: Record<string, Sheet> = {
  /** Marks on painted tiles: cell v for the value v. */
  collisions: { url: `${TILE_SETS}/collision.png` },
  localTalks: { url: `${TILE_SETS}/colors.png`, cols: 16 },
  transparencies: { url: `${TILE_SETS}/transparency.png`, cols: 2 },
  /** The tints of talk zones, for whoever stands in one. */
  talkTransparency: { url: `${TILE_SETS}/colorstransp.png`, cols: 16 },
  /** A hand that taps, beside the name of what can be clicked: cells 1 to 14. */
  clickme: { url: `events/${DEFAULT_WORLD}/clickme.png`, cols: 5, rows: 6 },
  defaultAvatar: { url: 'avatars/baseAvatar/avatar2s.png', cols: 8, rows: 8 },
  healthbar: { url: 'healthbar/health.png', rows: 10 },
};

type Pictured = Partial<Pick<Decoration, 'texture'>> &
  Pick<ItemDocument, 'thumbnail' | 'thumbnailColumn' | 'thumbnailRow' | 'cols' | 'rows'>;

/**
 * A flat room's pictures by name. Each is fetched when somebody first asks for it, and shared by all who show it. The
 * room's record is looked at every time, so an entry that was changed there shows its new picture to whoever asks anew.
 */
export class GameTexture {
  private readonly loaded = new Map<string, Texture>();

  constructor(
    private readonly textures: Textures,
    private readonly room: Pick<RoomRecord, 'textures' | 'packs'>,
    private readonly config: Pick<PlatformConfig, 'storage'>,
  ) {}

  /** By the id of an image or icon of the room, by a name that older rooms gave it, or one that all rooms know. */
  get(name: string): Texture | undefined {
    const sheet = roomSheet(this.room, name) ?? this.fixed(name);
    return sheet && this.load(sheet);
  }

  /** What an item or a decoration looks like; nothing when it has no picture. */
  ofThing(thing: Pictured): Texture | undefined {
    const sheet = thingSheet(this.room, thing);
    return sheet && this.load(sheet);
  }

  /** A picture by its address. */
  load({ url, cols = 1, rows = 1 }: Sheet): Texture | undefined {
    const address = safeUrl(url);
    if (!address) return undefined;
    const [columns, lines] = [cells(cols), cells(rows)];
    const key = `${columns} ${lines} ${address}`;
    let texture = this.loaded.get(key);
    if (!texture) {
      texture = this.textures.load(address, columns, lines);
      this.loaded.set(key, texture);
    }
    return texture;
  }

  private fixed(name: string): Sheet | undefined {
    const sheet = Object.hasOwn(FIXED, name) ? FIXED[name]! : undefined;
    return sheet && { ...sheet, url: fileAddress(this.config, sheet.url) };
  }
}

const cells = (count: unknown) => Math.max(1, Math.floor(Number(count)) || 1);

/** A picture of the room's own lists: images win over icons of the same id, and both over older names. */
export function roomSheet({ textures }: Pick<RoomRecord, 'textures'>, name: string): Sheet | undefined {
  if (!textures) return undefined;
  const { images = [], icons = [] } = textures;
  const image = images.findLast(({ id, url }) => String(id ?? url) === name);
  if (image) return { url: image.url };
  const icon = icons.findLast(({ id, i2d }) => String(id ?? i2d) === name);
  if (icon) return sheetOfIcon(icon);
  const named = Object.hasOwn(textures, name) ? textures[name] : undefined;
  if (!named || Array.isArray(named)) return undefined;
  if (typeof named === 'string') return { url: named };
  const { path, cols, rows }: TextureSheet = named;
  return { url: path, cols, rows };
}

/** The picture of a thing: a name or reference among the room's media, or an address of its own. */
export function thingSheet(
  room: Pick<RoomRecord, 'textures' | 'packs'>,
  { texture, thumbnail, thumbnailColumn, thumbnailRow, cols, rows }: Pictured,
): Sheet | undefined {
  for (const name of [texture, thumbnail]) {
    const own = name && roomSheet(room, name);
    if (own) return own;
  }
  const icon = findMedia(room, thumbnail, 'icons') as IconMedia | undefined;
  const sheet = icon && sheetOfIcon(icon);
  if (sheet) return sheet;
  // The name of a picture that the room has no longer is no address.
  const address = texture?.includes('/') ? safeUrl(texture) : undefined;
  const url = mediaAddress(room, thumbnail, 'images') ?? address;
  return url ? { url, cols: thumbnailColumn ?? cols, rows: thumbnailRow ?? rows } : undefined;
}

function sheetOfIcon({ i2d, i3d, cols, rows }: IconMedia): Sheet | undefined {
  const url = i2d || i3d;
  return url ? { url, cols, rows } : undefined;
}
