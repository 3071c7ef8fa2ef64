/*
 * Looks after one room or, if a table's id is given too, that table. Both are found in live lists,
 * and the target chosen from them feeds the address and the two typed fields. Saving goes through
 * CompanyRooms, which stores and tells of success, or gives back false or undefined; only after a
 * success does the screen move on or show its message. Where it moves is written into the query by
 * Way, from which room and table are opened.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { documents } from '../../../catalogue';
import { roomPicture, type RoomRecord } from '../../../model/room';
import { TextComponent } from '../../kit/forms/text.component';
import { Typed } from '../../kit/forms/typed';
import { UnsavedComponent } from '../../kit/forms/unsaved.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { roomAddress } from '../../services/address';
import { filmFrom } from '../../services/link-from';
import { liveList } from '../../services/live-list';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { TABS, Way } from '../way';
import { CompanyRooms } from './company-rooms';
import { RoomPicturesComponent } from './room-pictures.component';

/** One room, or one of the tables in it: its name, film and pictures. */
@Component({
  selector: 'room-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    RoomPicturesComponent,
    RouterLink,
    RowComponent,
    TextComponent,
    TranslateModule,
    UnsavedComponent,
  ],
  templateUrl: './room-screen.component.html',
  styleUrl: '../screen.css',
})
export class RoomScreenComponent {
  readonly id = input.required<string>();
  /**
   * Empty when the room itself is looked after.
   */
  readonly tableId = input('');
  protected readonly office = inject(Office);
  protected readonly rooms = inject(CompanyRooms);
  protected readonly way = inject(Way);
  protected readonly tabs = TABS;
  protected readonly pictureOf = roomPicture;
  /**
   * Undefined while the office's rooms have not come, and also when none of them has this id.
   */
  protected readonly room = computed(() => this.office.rooms()?.find(({ id }) => id === this.id()));
  /**
   * The query finds whatever has this room as its father. Rooms in which one can walk may be among
   * them, so only those marked noWalk are kept as tables.
   */
  protected readonly tables = liveList(
    () => ({ from: documents.rooms(), which: { where: [['father', '==', this.id()]] } }),
    (found) => found.filter(({ noWalk }) => noWalk),
  );
  protected readonly table = computed(() => this.tables.records()?.find(({ id }) => id === this.tableId()));
  /** What is being looked after. */
  protected readonly target = computed(() => (this.tableId() ? this.table() : this.room()));
  protected readonly address = computed(() => roomAddress(this.target()?.event, this.target()?.id ?? ''));
  /**
   * The key holds the target's id, so that a name typed for one room is told apart from that of
   * another.
   */
  protected readonly name = new Typed(
    () => `room/${this.target()?.id ?? ''}/name`,
    () => ({ text: this.target()?.roomName ?? '' }),
  );
  protected readonly embed = new Typed(
    () => `room/${this.target()?.id ?? ''}/film`,
    () => ({ text: this.target()?.video ?? '' }),
  );
  /**
   * One signal for both fields, so at most one of them is marked, and each attempt to save
   * replaces the mark of the last.
   */
  protected readonly fault = signal<'name' | 'embed' | ''>('');
  /**
   * Shared as well: while one field is being saved, saving the other does nothing.
   */
  protected readonly saving = signal<'name' | 'embed' | ''>('');

  protected async saveRoom(room: RoomRecord): Promise<void> {
    const name = this.name.form().text.trim();
    // Set before the check for a running save, so the mark is right even when nothing is stored. A
    // name of blanks alone is trimmed to nothing and counts as missing.
    this.fault.set(name ? '' : 'name');
    if (!name || this.saving()) return;
    this.saving.set('name');
    const stored = await this.name.save(() => this.rooms.saveRoom(room, name));
    this.saving.set('');
    // From a table one comes back to its room, from a room to the list of rooms.
    if (stored) this.way.setTab(TABS.rooms, this.tableId() ? { open: this.id() } : {});
  }

  protected async notifyRoom(room: RoomRecord): Promise<void> {
    const video = filmFrom(this.embed.form().text);
    // Only undefined is a fault. An empty text passes, and CompanyRooms then stores it without
    // listing a film.
    this.fault.set(video === undefined ? 'embed' : '');
    if (video === undefined || this.saving()) return;
    this.saving.set('embed');
    const { text, toasts } = this.office.page;
    if (await this.embed.save(() => this.rooms.notifyRoom(room, video)))
      toasts.show(text('ROOM_VIDEO_SHOWN'), 'video');
    this.saving.set('');
  }

  /** The copy of a table stands in the same room. */
  protected async copyRoom(room: RoomRecord): Promise<void> {
    const made = await this.rooms.copyRoom(room);
    // Nothing was made if the question was declined or storing failed; then the screen stays where
    // it is.
    if (made)
      this.way.setTab(TABS.rooms, this.tableId() ? { open: this.id(), table: made.id } : { open: made.id });
  }

  protected async addStaticRoom(room: RoomRecord): Promise<void> {
    const made = await this.rooms.addStaticRoom(room);
    // The new table is opened inside the room that was given, which is its father.
    if (made) this.way.setTab(TABS.rooms, { open: room.id, table: made.id });
  }
}
