import { Component, computed, inject, input, output, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { MapPoint } from '../../../model/map-point';
import { RowComponent } from '../../kit/lists/row.component';
import { CompanyService } from '../../services/company.service';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import '../conference.texts';
import type { Place } from './enter-plot';

type Kind = '' | 'tourism' | 'retail' | 'event';

const MOST = 8;

const plain = (text = '') => text.normalize('NFD').replace(/\p{M}/gu, '').toLocaleLowerCase();

/** Finds a place of the town by its name, and lists the places of one kind. */
@Component({
  selector: 'map-places',
  imports: [RowComponent, TranslateModule],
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
      (focus)="load()"
      (input)="search.set(field.value)"
      (keydown.enter)="goto(found()[0])"
    />
    <select
      #kinds
      id="SelecaoMapa"
      class="input"
      [attr.aria-label]="'MAP_KINDS' | translate"
      (change)="selectChange(kinds.value)"
    >
      @for (kind of options; track kind.value) {
        <option [value]="kind.value">{{ kind.label | translate }}</option>
      }
    </select>
    @if (search().trim()) {
      <ul role="list">
        @for (place of found(); track place.id) {
          <li kit-row icon="pin" [heading]="place.name" [detail]="detail(place)" (chosen)="goto(place)"></li>
        } @empty {
          <li class="nothing">{{ 'MAP_NOTHING' | translate }}</li>
        }
      </ul>
    } @else if (filter()) {
      <ul role="list">
        @for (place of loveList(); track place.room) {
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
  protected readonly options: { value: Kind; label: TextKey }[] = [
    { value: '', label: 'MAP_ALL' },
    { value: 'tourism', label: 'MAP_TOURISM' },
    { value: 'retail', label: 'MAP_RETAIL' },
    { value: 'event', label: 'MAP_EVENTS' },
  ];
  protected readonly search = signal('');
  protected readonly filter = signal<Kind>('');
  protected readonly loveList = signal<readonly Place[]>([]);
  private readonly all = signal<readonly MapPoint[]>([]);
  protected readonly found = computed(() => {
    const wanted = plain(this.search().trim());
    const isMeant = ({ name, neightbour, city }: MapPoint) =>
      [name, neightbour, city].some((text) => plain(text).includes(wanted));
    return wanted ? this.all().filter(isMeant).slice(0, MOST) : [];
  });
  private readonly records = inject(CompanyService).records;

  protected detail({ neightbour, city }: MapPoint): string {
    return [neightbour, city].filter(Boolean).join(', ');
  }

  /** The places that can be searched for are read once somebody wants to. */
  protected async load(): Promise<void> {
    if (this.all().length) return;
    this.all.set(await this.records.list(documents.mapPoints(this.event())).catch(() => []));
  }

  protected goto(place: MapPoint | undefined): void {
    if (!place) return;
    this.search.set('');
    this.chosen.emit({ lat: place.location.latitude, lng: place.location.longitude });
  }

  protected async selectChange(kind: string): Promise<void> {
    this.filter.set(kind as Kind);
    this.loveList.set([]);
    const places = await this.placesOf(kind as Kind).catch(() => []);
    // Another kind may have been chosen meanwhile.
    if (this.filter() === kind) this.loveList.set(places);
  }

  private async placesOf(kind: Kind): Promise<Place[]> {
    if (!kind) return [];
    if (kind !== 'retail')
      return this.records.list(documents.mapPoints(this.event()), { where: [['filter', '==', kind]] });
    const shops = await this.records.list(documents.rooms(), { where: [['kind', '==', 'retail']] });
    return shops.map(({ id, roomName = '' }) => ({ name: roomName, city: '', room: id, built: true }));
  }
}
