/*
 * Lists the rooms of an event or activity and lets editors take them out or add more. The event
 * keeps its own entries for its rooms, while their current names and pictures come from the
 * office's rooms, matched by id. Where the office has no match, the name kept in the event is
 * shown, or else the id. Adding and removing go through the agenda service.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { EventOnAppBean } from '../../../model/agenda';
import { roomPicture } from '../../../model/room';
import { SelectComponent } from '../../kit/forms/select.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import '../rooms/rooms.texts';
import { Agenda } from './agenda';

/** Where an event or activity takes place. */
@Component({
  selector: 'event-rooms',
  imports: [IconComponent, RowComponent, SelectComponent, TranslateModule],
  template: `
    <h3>{{ 'OFFICE_ROOMS' | translate }}</h3>
    <ul>
      @for (room of rooms(); track room.id) {
        <li
          kit-row
          icon="door"
          [heading]="looks().get(room.id)?.roomName || room.roomName || room.id"
          [picture]="looks().get(room.id)?.picture"
          [detail]="$first ? ('EVENT_ROOM_FIRST' | translate) : undefined"
        >
          @if (office.canEdit) {
            <button
              type="button"
              class="button icon"
              [attr.aria-label]="('OFFICE_TAKE_OUT' | translate) + ' ' + room.roomName"
              (click)="agenda.removeRoom(event(), room)"
            >
              <kit-icon name="remove" />
            </button>
          }
        </li>
      }
    </ul>
    @if (office.canEdit) {
      @if (office.rooms()?.length === 0) {
        <p class="lead">{{ 'OFFICE_ROOMS_HOW' | translate }}</p>
      } @else {
        <kit-select
          [options]="options()"
          [placeholder]="'EVENT_CHOOSE_ROOM' | translate"
          [(value)]="chosen"
          (valueChange)="changeRoom($event)"
        />
      }
    }
  `,
  styleUrl: '../screen.css',
  styles: `
    :host {
      gap: var(--gap-3);
    }
  `,
})
export class EventRoomsComponent {
  readonly event = input.required<EventOnAppBean>();
  protected readonly office = inject(Office);
  protected readonly agenda = inject(Agenda);
  protected readonly chosen = signal<string | undefined>(undefined);
  /** As the rooms are called and look now. */
  protected readonly looks = computed(
    () =>
      new Map(
        (this.office.rooms() ?? []).map((room) => [
          room.id,
          { roomName: room.roomName, picture: roomPicture(room) },
        ]),
      ),
  );
  /**
   * The order counts: the first room is marked as such on the screen.
   */
  protected readonly rooms = computed(() => this.event().rooms ?? []);
  /**
   * Templates and rooms the event already has are not offered. With rooms a, b and c in the
   * office, b a template and a already chosen, c is left. Until the office's rooms are there, the
   * choice is empty.
   */
  protected readonly options = computed(() => {
    const there = new Set(this.rooms().map(({ id }) => id));
    const free = (this.office.rooms() ?? []).filter(({ id, template }) => !template && !there.has(id));
    return free.map(({ id, roomName }) => ({ value: id as string | undefined, label: roomName || id }));
  });

  /**
   * The id from the select is turned back into the office's room, since the agenda takes the room
   * itself. An id that matches none changes nothing.
   */
  protected async changeRoom(id: string | undefined): Promise<void> {
    const room = this.office.rooms()?.find((one) => one.id === id);
    if (room) await this.agenda.addRoom(this.event(), room);
    // Emptied in either case, so that the select doesn't keep showing a room that has moved to the
    // list above.
    this.chosen.set(undefined);
  }
}
