/*
 * Keeps a personal list of rooms: the current one can be saved, and saved ones renamed, removed or
 * entered. The records are copies under the user's own path, so renaming and removing leave the
 * rooms themselves alone. Saving, renaming and removing only write to the store; the rows come
 * from the live list `rooms`, completed in `known`. Entering goes by the room's present state and
 * not by the copy, with checks for crowding and admission before the user is asked.
 */
import { Component, computed, inject } from '@angular/core';
import { documents } from '../../../catalogue';
import { roomPicture, storedRoom, type RoomRecord } from '../../../model/room';
import { getsInto, tellKeptOut } from '../../host/core/entry';
import { loadRoom } from '../../host/core/room-load';
import { agrees } from '../../services/agree';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { MenuComponent, type MenuAction } from '../../kit/menu/menu.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { PhoneListComponent, RowOfDirective } from '../list/list.component';
import { liveList } from '../../services/live-list';
import { withOriginals } from '../list/originals';
import { PhonePageComponent } from '../page.component';
import { readable } from '../people/readable';
import { Phone } from '../phone.service';

/** Nobody is led from here to a room in which so many are. */
const MOST = 65;

/** Rooms to come back to. */
@Component({
  selector: 'favorite-room-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    MenuComponent,
    PhoneListComponent,
    PhonePageComponent,
    RowComponent,
    RowOfDirective,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_ROOMS' | translate">
      <phone-list [failed]="rooms.failed()" (retry)="rooms.load()">
        <ng-template [rowOf]="known()" let-room>
          <li
            kit-row
            icon="door"
            [heading]="readable(room.roomName)"
            [detail]="room.id === here() ? ('FAVORITE_ROOM_SCREEN_8' | translate) : null"
            [picture]="pictureOf(room)"
            (chosen)="goto(room)"
          >
            <kit-menu [actions]="actions()" [about]="room.roomName" (chosen)="run($event, room)" />
          </li>
        </ng-template>
        <kit-empty
          icon="heart"
          [heading]="'ROOMS_EMPTY' | translate"
          [text]="'ROOMS_EMPTY_TEXT' | translate"
        />
      </phone-list>
      <div class="foot" foot>
        @if (!isSaved()) {
          <button type="button" class="button main wide" (click)="saveToList()">
            <kit-icon name="heart" />{{ 'ROOMS_SAVE' | translate }}
          </button>
        }
      </div>
    </phone-page>
  `,
  styleUrl: '../lists.css',
})
export class FavoriteRoomScreenComponent {
  protected readonly phone = inject(Phone);
  private readonly texts = inject(TranslationService);
  protected readonly readable = readable;
  protected readonly pictureOf = roomPicture;
  /**
   * Reads the user's id on creation, so `phone` has to be declared above it.
   */
  protected readonly rooms = liveList(documents.favouriteRooms(this.phone.uid));
  /**
   * The last function says which records need their original: those without a `roomName`, by their
   * id. Named ones answer `undefined`, so a name the user has given is not looked up.
   */
  protected readonly known = withOriginals(this.rooms.records, documents.rooms(), ({ id, roomName }) =>
    roomName ? undefined : id,
  );
  /**
   * Computed so that the labels are read when the menu needs them. The ids are what `run` gets
   * back.
   */
  protected readonly actions = computed<MenuAction<'edit' | 'delete'>[]>(() => [
    { id: 'edit', icon: 'edit', label: this.texts.instant('FAVORITE_ROOM_SCREEN_13') },
    { id: 'delete', icon: 'remove', label: this.texts.instant('ROOMS_REMOVE'), danger: true },
  ]);

  /**
   * A plain field and not a signal, as only `goto` reads it and nothing on the screen depends on
   * it.
   */
  private isAsking = false;

  protected here(): string | undefined {
    return this.phone.state.room?.id;
  }

  /**
   * Answers true while the list is still loading, so that the save button does not flash up for a
   * room that turns out to be saved. After that it compares ids with the current room.
   */
  protected isSaved(): boolean {
    return !this.rooms.records() || this.rooms.records()!.some(({ id }) => id === this.here());
  }

  /**
   * Filed under the room's own id, so a room has one place in the list. The name falls back from
   * `roomName` to `name` and then to an empty text; a record with an empty name is one for which
   * `known` asks for the original.
   */
  protected async saveToList(): Promise<void> {
    const { room } = this.phone.state;
    if (!room) return;
    // A copy: the name in capitals is the list's own.
    const record = { ...storedRoom(room), roomName: (room.roomName || room.name || '').toLocaleUpperCase() };
    // The trip through JSON drops keys whose value is `undefined`: `{ roomName: 'BAR', icon:
    // undefined }` is stored as `{ roomName: 'BAR' }`. It also makes the record independent of the
    // room object in the state.
    await this.phone.host.backend.records.put(
      this.place.at(room.id),
      JSON.parse(JSON.stringify(record)) as RoomRecord,
    );
  }

  /**
   * The menu does not wait for the outcome, hence `void`. Anything other than `edit` leads to the
   * deletion, so a third action needs a branch of its own here.
   */
  protected run(action: 'edit' | 'delete', room: RoomRecord): void {
    void (action === 'edit' ? this.edit(room) : this.delete(room));
  }

  protected async goto(room: RoomRecord): Promise<void> {
    // A second press, while the people are counted, would ask a second time.
    if (this.isAsking) return;
    // Set before the first `await` and released in `finally`, also after a failure; otherwise one
    // rejected attempt would block the rows until the screen is opened again.
    this.isAsking = true;
    await this.askToGo(room).finally(() => (this.isAsking = false));
  }

  /**
   * Goes from the cheapest check to the last question: already here, too many people, not
   * admitted, then the user's own word. Each of the first three ends the matter, so nobody is
   * asked to confirm a room they could not enter.
   */
  private async askToGo(room: RoomRecord): Promise<void> {
    const { host } = this.phone;
    const { dialogs, text, go, backend } = host;
    if (room.id === this.here()) {
      await dialogs.ask({ title: text('FAVORITE_ROOM_SCREEN_8'), text: text('FAVORITE_ROOM_SCREEN_9') });
      return;
    }
    // If the people cannot be counted, zero is taken, so a failed count does not keep anybody out.
    // The dialog below then also names zero.
    const count = await backend.records.count(documents.positions(room.id)).catch(() => 0);
    // The limit itself is already too many: with 64 people the way is open, with 65 the user is
    // told that the room is full.
    if (count >= MOST) return tellKeptOut('full', host);
    // What is kept here is a copy of before.
    if (!(await getsInto(await loadRoom(room.id, backend, false), host))) return;
    // The count stands between two texts, so these have to bring their own blanks around the
    // number. It is the number from before the admission check, not a fresh one.
    const { confirmed } = await dialogs.ask({
      title: readable(room.roomName),
      text: text('FAVORITE_ROOM_SCREEN_17') + count + text('FAVORITE_ROOM_SCREEN_18'),
      confirm: text('ENTER'),
      close: true,
    });
    if (confirmed) go.room(room.id);
  }

  /**
   * The same path that `rooms` follows; saving, renaming and removing all reach their record
   * through it by the room's id.
   */
  private get place() {
    return documents.favouriteRooms(this.phone.uid);
  }

  /**
   * Offers the name in its `readable` form but stores it in capitals, as `saveToList` does: "  my
   * bar " is stored as "MY BAR".
   */
  private async edit(room: RoomRecord): Promise<void> {
    const { dialogs, text, backend } = this.phone.host;
    const { confirmed, values } = await dialogs.ask({
      title: text('FAVORITE_ROOM_SCREEN_13'),
      text: text('FAVORITE_ROOM_SCREEN_14'),
      inputs: [{ name: 'name', label: text('ROOMS_NAME'), value: readable(room.roomName), required: true }],
      confirm: text('SAVE'),
      cancel: text('CANCEL'),
    });
    // A dialog closed without a value gives an empty text here rather than the word "undefined". A
    // name of blanks is treated like a cancelled dialog.
    const name = String(values['name'] ?? '').trim();
    if (!confirmed || !name) return;
    // Hands over only the name, and for the copy in the user's list; the room keeps its own.
    await backend.records.change(this.place.at(room.id), { roomName: name.toLocaleUpperCase() });
  }

  /**
   * Takes the copy out of the user's list after a confirmation. If the user is in that room,
   * `isSaved` turns false once the list has followed, and the save button comes back.
   */
  private async delete(room: RoomRecord): Promise<void> {
    const { text, backend } = this.phone.host;
    const confirmed = await agrees(this.phone.host, {
      title: text('FAVORITE_ROOM_SCREEN_11'),
      text: text('FAVORITE_ROOM_SCREEN_12'),
    });
    if (confirmed) await backend.records.remove(this.place.at(room.id));
  }
}
