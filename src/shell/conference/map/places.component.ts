/*
 * Offers a search field and a choice of kinds, and shows one list beneath them. Three live lists
 * stand behind it, each with a source only while its condition holds, and list() picks the one
 * that counts; text in the search field wins over the kind. The two sorts of result lead to
 * different ends: one found by search emits a position for the map, one listed by kind emits the
 * place itself, to be entered.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { MapPoint } from '../../../model/map-point';
import { longList, named } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { RowComponent } from '../../kit/lists/row.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { liveList, type LiveList } from '../../services/live-list';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import '../conference.texts';
import type { Place } from './enter-plot';

type Kind = '' | 'tourism' | 'retail' | 'event';

/** Finds a place of the town by its name, and lists the places of one kind. */
@Component({
  selector: 'map-places',
  imports: [LoadingComponent, MoreBelowComponent, RowComponent, TranslateModule],
  template: `
    <input
      #field
      id="searchInputMap"
      type="search"
      class="input"
      autocomplete="off"
      [attr.aria-label]="'MAP_SEARCH' | translate"
      [placeholder]="'MAP_SEARCH' | translate"
      [value]="search()"
      (focus)="isSearched.set(true)"
      (input)="search.set(field.value)"
      (keydown.enter)="goto(found()[0])"
    />
    <select
      #kinds
      id="SelecaoMapa"
      class="input"
      [attr.aria-label]="'MAP_KINDS' | translate"
      (change)="filter.set(options[kinds.selectedIndex]!.value)"
    >
      @for (kind of options; track kind.value) {
        <option [value]="kind.value">{{ kind.label | translate }}</option>
      }
    </select>
    @let listed = list();
    @if (listed && !listed.records()) {
      <kit-loading [fault]="listed.failed()" (retry)="listed.load()" />
    } @else if (search().trim()) {
      <ul role="list">
        @for (place of foundList.shown(); track place.id) {
          <li kit-row icon="pin" [heading]="place.name" [detail]="detail(place)" (chosen)="goto(place)"></li>
        } @empty {
          <li class="nothing">{{ 'MAP_NOTHING' | translate }}</li>
        }
        @if (foundList.hasMore()) {
          <li><more-below (near)="foundList.more()" /></li>
        }
      </ul>
    } @else if (listed) {
      <ul role="list">
        @for (place of ofKindList.shown(); track place.room) {
          <li
            kit-row
            icon="pin"
            [heading]="place.name"
            [detail]="place.city"
            (chosen)="entered.emit(place)"
          ></li>
        } @empty {
          <li class="nothing">{{ 'MAP_NOTHING' | translate }}</li>
        }
        @if (ofKindList.hasMore()) {
          <li><more-below (near)="ofKindList.more()" /></li>
        }
      </ul>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--gap-2);
    }

    ul {
      max-height: 40cqh;
      margin: 0;
      padding: 0;
      list-style: none;
      overflow: auto;
    }

    .nothing {
      padding: var(--gap-2);
      color: var(--muted);
    }
  `,
})
export class PlacesComponent {
  readonly event = input.required<string>();
  /** Where the map is to go. */
  readonly chosen = output<{ lat: number; lng: number }>();
  /** A place of the list, into which the user wants to go. */
  readonly entered = output<Place>();
  /**
   * The select's handler looks up the chosen entry by its index in this array, so the options
   * drawn must match it one to one, in the same order.
   */
  protected readonly options: { value: Kind; label: TextKey }[] = [
    { value: '', label: 'MAP_ALL' },
    { value: 'tourism', label: 'MAP_TOURISM' },
    { value: 'retail', label: 'MAP_RETAIL' },
    { value: 'event', label: 'MAP_EVENTS' },
  ];
  /**
   * Kept as typed. Wherever the code asks whether there is a search it trims first, so blanks
   * alone count as none.
   */
  protected readonly search = signal('');
  /**
   * Stays as it is during a search, so the list of that kind is back once the field is emptied.
   */
  protected readonly filter = signal<Kind>('');
  /** The places that can be searched for are read once somebody wants to. */
  protected readonly isSearched = signal(false);
  /**
   * The first focus on the field gives this list its source. Nothing sets isSearched back, so the
   * source remains when the field loses focus.
   */
  private readonly all = liveList(() => (this.isSearched() ? documents.mapPoints(this.event()) : undefined));
  /**
   * Shops come from the rooms and not from the event's map points, so they are turned into places
   * here. The room's id becomes the room to enter, and built is true because enterPlot would
   * otherwise stop with its notice. They have no id of their own, which is why the template tracks
   * this list by room.
   */
  private readonly shops = liveList(
    () =>
      this.filter() === 'retail'
        ? { from: documents.rooms(), which: { where: [['kind', '==', 'retail']] } }
        : undefined,
    (shops) =>
      shops.map(({ id, roomName = '' }): Place => ({ name: roomName, city: '', room: id, built: true })),
  );
  /**
   * Retail is left out because the shops above serve it, so at most one of these two lists has a
   * source at a time.
   */
  private readonly ofKind = liveList(() =>
    this.filter() && this.filter() !== 'retail'
      ? { from: documents.mapPoints(this.event()), which: { where: [['filter', '==', this.filter()]] } }
      : undefined,
  );
  /**
   * The order of the tests is the rule. With retail chosen and "casa" typed, the list is that of
   * all points; with the field emptied, it is the shops. With neither text nor kind there is no
   * list, and the template draws nothing under the fields.
   */
  protected readonly list = computed((): LiveList<Place> | undefined => {
    if (this.search().trim()) return this.all;
    if (!this.filter()) return undefined;
    return this.filter() === 'retail' ? this.shops : this.ofKind;
  });
  protected readonly found = computed(() => {
    // A place can be found by any of the three. The line breaks keep them apart, so the end of a
    // name and the start of the next part don't run together into one word.
    const whatFor = ({ name, neightbour = '', city = '' }: MapPoint) => `${name}\n${neightbour}\n${city}`;
    return this.search().trim() ? named(this.all.records() ?? [], whatFor, this.search()) : [];
  });
  protected readonly foundList = longList(this.found, this.search);
  /**
   * During a search list() gives all points, so this holds those as well. The template tests for
   * search text first and shows this list only without any.
   */
  protected readonly ofKindList = longList(
    computed(() => this.list()?.records() ?? []),
    this.filter,
  );

  protected detail({ neightbour, city }: MapPoint): string {
    // Missing parts are dropped before joining, so a city alone stands without a comma in front.
    return [neightbour, city].filter(Boolean).join(', ');
  }

  protected goto(place: MapPoint | undefined): void {
    // Enter in the field passes the first match, which is undefined when there is none. The text
    // then stays, to be corrected.
    if (!place) return;
    // Emptying the field closes the results and brings back the list of the chosen kind, if there
    // is one.
    this.search.set('');
    this.chosen.emit({ lat: place.location.latitude, lng: place.location.longitude });
  }
}
