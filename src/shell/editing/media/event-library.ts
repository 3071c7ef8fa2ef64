import { documents, folders } from '../../../catalogue';
import type { TextureSheet } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';
import { storeFile } from '../../services/files/store-file';
import type { Stores } from '../../../backend/stores';

/** A picture that everybody in this world may use: its address, or a sheet of several in rows. */
export type Texture = string | TextureSheet;

export const addressIn = (texture: Texture): string => (typeof texture === 'string' ? texture : texture.path);

/** The pictures that the people of a world share, by category. */
export class EventLibrary {
  constructor(
    private readonly event: string,
    private readonly records: Stores['records'],
  ) {}

  async categories(): Promise<string[]> {
    const found = await this.records.read(documents.textureCategories(this.event));
    return Object.keys(found ?? {}).sort((a, b) => a.localeCompare(b));
  }

  async textures(category: string): Promise<Texture[]> {
    const found = await this.records.list(documents.textures(this.event, category));
    return found
      .map(({ thumbnail }) => thumbnail)
      .filter((texture) => texture && safeUrl(addressIn(texture)));
  }

  /** Others add to the library at the same time: a new category joins those that are there. */
  async add(
    file: File,
    { category, rows, cols }: { category: string; rows: number; cols: number },
    progress: (part: number) => void,
  ): Promise<Texture> {
    const path = await storeFile(file, folders.objectImages(this.event, category), progress);
    const thumbnail = rows * cols > 1 ? { path, rows, cols } : path;
    await this.records.edit(documents.textureCategories(this.event), (known) =>
      known?.[category] ? undefined : { ...known, [category]: category },
    );
    await this.records.add(documents.textures(this.event, category), { thumbnail });
    return thumbnail;
  }
}

/** A category is a place in the store: its name is one part of a path. */
export const categoryFrom = (text: string): string =>
  text
    .replace(/[/\\.#$[\]]+/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()
    .slice(0, 60);
