import { notifyEvent } from '../../../backend/records/notices';
import { listFilm } from '../../../backend/records/room-films';
import { inject, Injectable } from '@angular/core';
import { documents, fileAddress, folders } from '../../../catalogue';
import type { CompanyDocument } from '../../../model/company';
import { newId } from '../../../model/ids';
import { DEFAULT_WORLD } from '../../../model/platform';
import { editsRoom } from '../../../model/rights';
import { companyRoom, tableRoom, type RoomRecord } from '../../../model/room';
import { timeNow } from '../../../model/time-now';
import { connectedBackend } from '../../services/backend';
import { storeFile } from '../../services/files/store-file';
import type { TextKey } from '../../texts/keys';
import { Office } from '../office';
import { roomCopy } from './room-copy';
import './rooms.texts';

/** The pictures that a company has uploaded for its rooms. Older records hold one address. */
export const picturesOf = ({ background = [] }: CompanyDocument): string[] =>
  [background].flat().filter(Boolean);

/** What can be done about the company's rooms. */
@Injectable()
export class CompanyRooms {
  private readonly office = inject(Office);
  private readonly page = this.office.page;

  /** A room to walk in, for the platform's administrators. */
  async addRoom(): Promise<RoomRecord | undefined> {
    const { text } = this.page;
    const made = await this.confirmed('ROOM_ADD_TITLE', 'ROOM_ADD_TEXT', () =>
      this.create(companyRoom(this.office.dbId, scenery())),
    );
    if (made) await this.page.dialogs.ask({ title: text('SUCCESS') });
    return made;
  }

  /** A place to meet at, in which nobody walks. */
  async addStaticRoom({ id }: RoomRecord): Promise<RoomRecord | undefined> {
    const { text } = this.page;
    const made = await this.confirmed('TABLE_ADD_TITLE', 'TABLE_ADD_TEXT', () =>
      this.create(tableRoom(id, scenery().table)),
    );
    if (made) await this.page.dialogs.ask({ title: text('SUCCESS'), text: text('TABLE_ADDED') });
    return made;
  }

  copyRoom(room: RoomRecord): Promise<RoomRecord | undefined> {
    return this.confirmed(
      'ROOM_COPY',
      'ROOM_COPY_TEXT',
      async () => this.create(await this.withPlace(roomCopy(room))),
      this.page.text('NO'),
    );
  }

  /** Whoever stands in the room sees what is changed at once. */
  change(room: RoomRecord, changes: Partial<RoomRecord>): Promise<boolean> {
    return this.office.attempt(() => this.page.backend.rooms.change({ ...room }, changes));
  }

  async saveRoom(room: RoomRecord, roomName: string): Promise<boolean> {
    const { dialogs, text } = this.page;
    const stored = await this.change(room, { roomName });
    if (stored) await dialogs.ask({ title: text('ROOM_SAVED'), text: text('ROOM_SAVED_TEXT') });
    return stored;
  }

  /** Sets the room's film, and shows it to everybody who is there. */
  notifyRoom(room: RoomRecord, video: string): Promise<boolean> {
    const { backend } = this.page;
    return this.office.attempt(async () => {
      await backend.rooms.change({ ...room }, { video });
      if (video) await listFilm(backend, room.id, video);
      await notifyEvent(
        backend,
        { id: DEFAULT_WORLD },
        { subject: 'mudança de video', kind: 'updateRoomVideo', video, room: room.id, date: timeNow() },
      );
    });
  }

  /** Stores a picture in the company's folder, and gives its address. */
  uploadImage(file: File, progress: (part: number) => void, room?: Pick<RoomRecord, 'id'>): Promise<string> {
    const name = `${room?.id ?? ''}_${newId()}.png`;
    return storeFile(file, folders.companyBackgrounds(this.office.dbId), progress, name);
  }

  /** Keeps an uploaded picture for all of the company's rooms, and puts it into the one that is open. */
  async finishUploadSave(picture: string, room?: RoomRecord): Promise<void> {
    const stored = await this.office.saveCompany((fresh) => ({
      ...fresh,
      background: [...picturesOf(fresh), picture],
    }));
    if (stored && room) await this.change(room, { textures: { ...room.textures, background: picture } });
  }

  /** Asks where in the room a picture goes. */
  async selectTexture(picture: string, room: RoomRecord): Promise<void> {
    const { dialogs, text } = this.page;
    if (!this.office.canEdit) {
      await dialogs.ask({ title: text('TEXTURE_REFUSED'), text: text('TEXTURE_REFUSED_TEXT') });
      return;
    }
    const { by } = await dialogs.ask({
      title: text('TEXTURE_CHOICE'),
      text: text('TEXTURE_CHOICE_TEXT'),
      picture: { src: picture },
      confirm: text('TEXTURE_ROOM'),
      cancel: text('TEXTURE_SCREEN'),
      close: true,
    });
    const place = { confirm: 'background', cancel: 'meetingBackground' }[by as string];
    if (place) await this.change(room, { textures: { ...room.textures, [place]: picture } });
  }

  /** Nobody puts a room into another one but those who run that: a copy of theirs stands by itself. */
  private async withPlace({ father, ...room }: RoomRecord): Promise<RoomRecord> {
    const { backend, state } = this.page;
    if (!father) return room;
    const isOwn = this.office.superCanEdit || this.office.rooms()?.some(({ id }) => id === father);
    const around = isOwn ? undefined : await backend.records.read(documents.rooms().at(father));
    return isOwn || editsRoom(state.instagramUser, { room: around }) ? { ...room, father } : room;
  }

  private async create(room: RoomRecord): Promise<RoomRecord> {
    await this.page.backend.rooms.save(room);
    return room;
  }

  private async confirmed(
    title: TextKey,
    question: TextKey,
    make: () => Promise<RoomRecord>,
    cancel?: string,
  ): Promise<RoomRecord | undefined> {
    const { dialogs, text } = this.page;
    const ask = { title: text(title), text: text(question), confirm: text('YES'), close: true };
    const { confirmed } = await dialogs.ask({ ...ask, ...(cancel && { cancel }) });
    let made: RoomRecord | undefined;
    if (confirmed) await this.office.attempt(async () => (made = await make()));
    return made;
  }
}

/** What new rooms look like, from the default world's own files. */
function scenery() {
  const file = (name: string) => fileAddress(connectedBackend().config, `events/${DEFAULT_WORLD}/${name}`);
  return {
    table: file('roomBackground/meeting.jpg'),
    tileMap: file('maps/office.json'),
    collisionTile: file('tilesets/collision.png'),
  };
}
