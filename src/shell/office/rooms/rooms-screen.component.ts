/*
 * Lists the company's rooms as cards, with a search and a menu on each, and below them the
 * templates that can be copied. The office's rooms are split in two: its own pass through the
 * search and then through a list that grows as one scrolls, while the templates are all shown at
 * once. Adding and copying go through CompanyRooms, and whatever was made is opened straight away
 * by changing the query. Adding needs superCanEdit, copying canEdit.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { RoomRecord } from '../../../model/room';
import { SearchComponent } from '../../kit/forms/search.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { MenuComponent } from '../../kit/menu/menu.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { TranslateModule } from '../../texts/translate.module';
import { longList, named } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { Office } from '../office';
import { TABS, Way } from '../way';
import { CompanyRooms } from './company-rooms';
import { RoomCardComponent } from './room-card.component';

/** Fewer one sees at a glance. */
const FEW = 6;
/** Each is a picture with its buttons: a dozen fills a large screen. */
const PAGE = 12;

/** The company's rooms, and the templates from which it makes more. */
@Component({
  selector: 'rooms-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    MenuComponent,
    MoreBelowComponent,
    RoomCardComponent,
    SearchComponent,
    TranslateModule,
  ],
  template: `
    <div class="head">
      <h2>{{ 'OFFICE_ROOMS' | translate }}</h2>
      @if (office.superCanEdit) {
        <button type="button" class="button" (click)="open(rooms.addRoom())">
          <kit-icon name="add" />{{ 'ROOM_ADD' | translate }}
        </button>
      }
    </div>
    @if (office.rooms()) {
      @if (own().length > few) {
        <kit-search [label]="'ROOMS_SEARCH' | translate" [(text)]="search" />
      }
      <ul class="cards">
        @for (room of list.shown(); track room.id) {
          <li room-card [room]="room">
            <kit-menu [about]="room.roomName" [actions]="actions()" (chosen)="run($event, room)" />
          </li>
        }
      </ul>
      @if (list.hasMore()) {
        <more-below (near)="list.more()" />
      } @else if (!own().length) {
        <kit-empty
          icon="door"
          [heading]="'OFFICE_ROOMS_EMPTY' | translate"
          [text]="'OFFICE_ROOMS_HOW' | translate"
        />
      } @else if (!found().length) {
        <kit-empty icon="search" [heading]="'OFFICE_NOT_FOUND' | translate" />
      }
      @if (templates().length) {
        <section class="part">
          <h3>{{ 'ROOMS_TEMPLATES' | translate }}</h3>
          <p class="lead">{{ 'ROOMS_TEMPLATES_TEXT' | translate }}</p>
          <ul class="cards">
            @for (room of templates(); track room.id) {
              <li room-card [room]="room">
                @if (office.canEdit) {
                  <button type="button" class="button" (click)="open(rooms.copyRoom(room))">
                    <kit-icon name="copy" />{{ 'ROOM_COPY' | translate }}
                  </button>
                }
              </li>
            }
          </ul>
        </section>
      }
    } @else {
      <kit-loading />
    }
  `,
  styleUrl: '../screen.css',
  styles: `
    .cards {
      grid-template-columns: repeat(auto-fill, minmax(min(15rem, 100%), 1fr));
      gap: var(--gap-5) var(--gap-4);
    }
  `,
})
export class RoomsScreenComponent {
  protected readonly office = inject(Office);
  protected readonly rooms = inject(CompanyRooms);
  /**
   * Here for the template, which shows the search from seven rooms on. It counts all own rooms,
   * not those found: otherwise the field would vanish as soon as a search left six.
   */
  protected readonly few = FEW;
  protected readonly search = signal('');
  /**
   * A record without the template field counts as an own room, so each room is in just one of the
   * two lists. Both are empty until the rooms have come.
   */
  protected readonly own = computed(() => (this.office.rooms() ?? []).filter(({ template }) => !template));
  protected readonly templates = computed(() =>
    (this.office.rooms() ?? []).filter(({ template }) => template),
  );
  /**
   * Told apart from the own rooms for the sake of the messages: no own rooms gives the hint on how
   * to get some, own rooms of which none match gives "not found".
   */
  protected readonly found = computed(() => named(this.own(), ({ roomName }) => roomName, this.search()));
  /**
   * It gets the search as well as what was found, and PAGE as its size of twelve cards.
   */
  protected readonly list = longList(this.found, this.search, PAGE);
  private readonly way = inject(Way);

  /**
   * Built when the template asks, so that labels and rights are those of the moment. Copying is
   * left out for those who may not edit.
   */
  protected actions() {
    const { text } = this.office.page;
    // The constant types keep the ids as literals rather than plain strings, so that what the menu
    // gives back fits the parameter of run.
    return [
      { id: 'edit', label: text('ROOM_EDIT'), icon: 'edit' },
      { id: 'presence', label: text('OFFICE_PRESENCE'), icon: 'chart' },
      ...(this.office.canEdit ? [{ id: 'copy', label: text('ROOM_COPY'), icon: 'copy' } as const] : []),
    ] as const;
  }

  /** A new room first needs a name of its own. */
  protected async open(making: Promise<RoomRecord | undefined>): Promise<void> {
    // The making has already begun when it arrives here: the click calls addRoom or copyRoom and
    // passes on the promise. It yields undefined if the question was declined or storing failed,
    // and then the list stays open.
    const made = await making;
    if (made) this.way.setTab(TABS.rooms, { open: made.id });
  }

  /**
   * Editing and presence differ only in the tab, and both take the room's id as what is open. Room
   * 7 with "presence" leads to the presence tab with open set to 7. Copying makes a room first and
   * then opens the new one, not the one whose menu was used.
   */
  protected run(action: 'edit' | 'presence' | 'copy', room: RoomRecord): void {
    if (action === 'copy') void this.open(this.rooms.copyRoom(room));
    else this.way.setTab(action === 'edit' ? TABS.rooms : TABS.presence, { open: room.id });
  }
}
