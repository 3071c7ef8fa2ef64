import { inject, Injectable } from '@angular/core';
import { call } from '../../../backend/call';
import { connectBackend } from '../../../backend/connect';
import { removeFile } from '../../../backend/files';
import { folders } from '../../../catalogue';
import { newId } from '../../../model/ids';
import { sameValue } from '../../../model/merge';
import {
  isGround,
  type Media,
  type MediaList,
  type RoomRecord,
  type RoomTextures,
} from '../../../model/room';
import { photograph } from '../../services/files/photograph';
import { storeFile } from '../../services/files/store-file';
import { Page } from '../../services/page';
import type { Find } from './find';
import { fileIn, idOf, LISTS, pictureField, type FileField } from './lists';

type Progress = (part: number) => void;

/** Everything that writes the present room's media: its lists, and the files that they name. */
@Injectable({ providedIn: 'root' })
export class RoomMedia {
  private readonly page = inject(Page);
  /** One change after the other: files arrive at the same time. */
  private storing: Promise<unknown> = Promise.resolve();

  get room(): RoomRecord {
    return this.page.state.room!;
  }

  entries(list: MediaList, pack = ''): readonly Media[] {
    const lists = pack ? this.room.packs?.[pack] : this.room.textures;
    return lists?.[list] ?? [];
  }

  /** Stores a file and gives its new entry. */
  async add(file: File, list: MediaList, progress?: Progress): Promise<Media> {
    const { field } = LISTS[list];
    const entry = { id: newId(), name: titleOf(file), uploaded: true } as Media;
    Object.assign(entry, { [field]: await this.upload(file, list, field, progress) });
    await this.store(list, (entries) => [...entries, entry]);
    if (list === 'models') void this.portray(entry);
    return entry;
  }

  /** Gives an entry another file. The one that it had goes once the new one is stored. */
  async replace(
    entry: Media,
    list: MediaList,
    field: FileField,
    file: File,
    progress?: Progress,
  ): Promise<Media> {
    const address = await this.upload(file, list, field, progress);
    return this.refill(entry, list, { [field]: address, uploaded: true }, field);
  }

  /** Another address, or none: the file that was stored for the entry goes. */
  readdress(entry: Media, list: MediaList, field: FileField, address: string): Promise<Media> {
    return this.refill(entry, list, { [field]: address, uploaded: undefined }, field);
  }

  async change(entry: Media, list: MediaList, fields: Record<string, unknown>): Promise<Media> {
    let changed = { ...entry, ...fields } as Media;
    // Its name or picture may have come since it was shown.
    const change = (one: Media) => (changed = { ...one, ...fields } as Media);
    await this.store(list, (entries) => entries.map((one) => (isSame(one, entry) ? change(one) : one)));
    return changed;
  }

  async remove(entry: Media, list: MediaList): Promise<void> {
    await this.store(list, (entries) => entries.filter((one) => !isSame(one, entry)));
    for (const field of ['url', 'i2d', 'model', 'img'] as const) void this.discard(fileIn(entry, field));
  }

  /** Copies what a search or a service has found into the room: into a new entry, or into one that is there. */
  async take(find: Find, list: MediaList, entry?: Media): Promise<Media> {
    const field = pictureField(list);
    const fields: Record<string, unknown> = { uploaded: true };
    if (find.file) fields[field] = await this.upload(new File([find.file], nameOf(find.file)), list, field);
    else if (find.src) fields[field] = await this.copy(find.src, field);
    // A picture chosen for a model leaves the model as it is.
    if (list === 'models' && !entry && find.model) fields['model'] = await this.copy(find.model, 'model');
    if (entry) return this.refill(entry, list, fields, field);
    const added = { id: newId(), name: find.title, ...fields } as Media;
    await this.store(list, (entries) => [...entries, added]);
    return added;
  }

  /** What stands elsewhere for everybody becomes an entry of this room; the file stays where it is. */
  async adopt(fields: Record<string, unknown>, list: MediaList): Promise<Media> {
    const entry = { id: newId(), ...fields } as Media;
    await this.store(list, (entries) => [...entries, entry]);
    return entry;
  }

  /** Takes away a picture that an older room has by name. Its file may serve other rooms. */
  async forget(name: string): Promise<void> {
    await this.write(({ [name]: _, ...others }) => others);
  }

  private async refill(
    entry: Media,
    list: MediaList,
    fields: Record<string, unknown>,
    field: FileField,
  ): Promise<Media> {
    const before = fileIn(entry, field);
    const changed = await this.change(entry, list, fields);
    if (fileIn(changed, field) !== before) void this.discard(before);
    return changed;
  }

  private async copy(externalLink: string, field: FileField): Promise<string> {
    // These lie there for everybody, and are known by their address.
    if (isGround(externalLink)) return externalLink;
    const path = folders.roomMedia(this.room.id, 'icons', field);
    const [address] = await call('downloadAndStore', { externalLink, path });
    if (!address) throw new Error('The file was not copied.');
    return address;
  }

  private upload(file: File, list: MediaList, field: FileField, progress?: Progress): Promise<string> {
    // Browsers don't know what models are: their names tell.
    const name = `${newId()}.${file.name.split('.').pop()}`;
    return storeFile(file, folders.roomMedia(this.room.id, list, field), progress, name);
  }

  /** A model that came without a picture is photographed. Without one it is as good. */
  private async portray(entry: Media): Promise<void> {
    try {
      const picture = new File([(await photograph(fileIn(entry, 'model'))).picture], 'picture.png', {
        type: 'image/png',
      });
      const img = await this.upload(picture, 'models', 'img');
      await this.change(entry, 'models', { img });
    } catch (error) {
      console.warn('The model has no picture.', error);
    }
  }

  private store(list: MediaList, change: (entries: readonly Media[]) => Media[]): Promise<void> {
    return this.write((textures) => ({ ...textures, [list]: change(textures[list] ?? []) }));
  }

  private write(change: (textures: RoomTextures) => RoomTextures): Promise<void> {
    const { room } = this;
    const step = this.storing.then(async () => {
      const textures = change(room.textures ?? {});
      await this.page.backend.rooms.change(room, { textures });
    });
    this.storing = step.catch(() => undefined);
    return step;
  }

  /** Files of other places belong to others. */
  private async discard(address: string): Promise<void> {
    const [, place = ''] = /\/o\/([^?]+)/.exec(address) ?? [];
    const path = decodeURIComponent(place);
    if (!path.startsWith(`${folders.roomMedia(this.room.id)}/`)) return;
    await removeFile(await connectBackend(), path).catch((error: unknown) =>
      console.warn('A file stays.', error),
    );
  }
}

/** Entries are known by their ids; one without is known by what it holds. */
const isSame = (one: Media, other: Media): boolean =>
  idOf(other) ? idOf(one) === idOf(other) : sameValue(one, other);

const titleOf = ({ name }: File) => name.replace(/\.\w+$/, '');
const nameOf = ({ type }: Blob) => `made.${type.includes('wav') ? 'wav' : 'mp3'}`;
