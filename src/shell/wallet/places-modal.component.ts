/*
 * Lists the places that belong to the user and lets one be entered, with the plots still for sale
 * below. Opening the dialog runs `load`, as does the retry button. It reads the user's plots on
 * this event's map and the rooms kept under the user's id, and merges them into one list. The
 * template draws `mine`, which is that list with the present room marked and disabled.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { documents } from '../../catalogue';
import { isGuest } from '../../model/ids';
import { BOUGHT_PLOT } from '../../model/map-point';
import { roomPicture } from '../../model/room';
import { CurrentWorld } from '../host/core/current-world';
import { ThingsComponent, type Thing } from '../kit/lists/things.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { Openers } from '../kit/openers/openers.service';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { NeedsCompanyComponent } from '../services/needs-company.component';
import { TranslateModule } from '../texts/translate.module';
import { PlotsForSaleComponent } from './plots-for-sale.component';
import './wallet.texts';

/** The user's own places, bought or built, and those that can still be had. */
@Component({
  selector: 'places-modal',
  imports: [
    EmptyComponent,
    LoadingComponent,
    ModalComponent,
    NeedsCompanyComponent,
    PlotsForSaleComponent,
    ThingsComponent,
    TranslateModule,
  ],
  template: `
    <kit-modal id="placesModal" width="32rem" [heading]="'BAR_PLACES' | translate" (opened)="load()">
      <div class="sheet-body">
        @if (mine(); as mine) {
          @if (mine.length) {
            <kit-things
              class="places"
              [things]="mine"
              [label]="'BAR_PLACES' | translate"
              (chosen)="enter($event)"
            />
          } @else {
            <kit-empty
              icon="home"
              [heading]="'PLACES_NONE' | translate"
              [text]="'PLACES_NONE_TEXT' | translate"
            />
          }
          <plots-for-sale />
          @if (mine.length) {
            <needs-company />
          }
        } @else {
          <kit-loading [fault]="failed() ? ('REFUSED_unknown' | translate) : undefined" (retry)="load()" />
        }
      </div>
    </kit-modal>
  `,
})
export class PlacesModalComponent {
  /**
   * Shows up only while no list has been loaded yet; if a later reading fails, the earlier list
   * stays on screen.
   */
  protected readonly failed = signal(false);
  private readonly rooms = signal<readonly Thing<string>[] | undefined>(undefined);
  private readonly here = signal<string | undefined>(undefined);
  private readonly current = inject(CurrentWorld);
  private readonly openers = inject(Openers);
  protected readonly mine = computed(() =>
    this.rooms()?.map((room) =>
      room.id === this.here()
        ? { ...room, detail: this.current.host!.text('PLACES_HERE'), disabled: true }
        : room,
    ),
  );

  protected async load(): Promise<void> {
    const { backend, state } = this.current.host!;
    const { uid = '' } = state.instagramUser ?? {};
    this.failed.set(false);
    this.here.set(state.room?.id);
    // A guest gets the empty state without any reading.
    if (isGuest(uid)) return this.rooms.set([]);
    try {
      // Both lists are needed: if either reading fails, the whole load counts as failed.
      const [plots, rooms] = await Promise.all([
        backend.records.list(documents.mapPoints(String(state.event?.id)), { where: [['owner', '==', uid]] }),
        backend.records.list(documents.rooms(), { where: [['user', '==', uid]] }),
      ]);
      // A plot keeps its address on the map; its owner may have given the place a name.
      const bought = await backend.records
        .named(
          documents.rooms(),
          plots.map(({ room }) => String(room)),
        )
        .catch(() => undefined);
      // Keyed by room, so that a place found in both lists appears once. Rooms A and B with plots
      // for B and C give A, B, C.
      const places = new Map<string, Thing<string>>();
      for (const room of rooms) {
        const { id, roomName, name } = room;
        // `||` rather than `??`, so an empty `roomName` also falls back to `name`.
        places.set(id, { id, name: roomName || name, picture: roomPicture(room) ?? BOUGHT_PLOT });
      }
      for (const { room: id, name, icon } of plots) {
        // Undefined when the lookup above failed or doesn't know the room; the name and icon from
        // the map then stand in.
        const room = bought?.get(String(id));
        // Runs after the rooms, so for a place in both lists the plot's entry replaces the room's
        // but keeps its position.
        places.set(id, { id, name: room?.roomName || name, picture: (room && roomPicture(room)) ?? icon });
      }
      this.rooms.set([...places.values()]);
    } catch (error) {
      console.warn('The places could not be read.', error);
      this.failed.set(true);
    }
  }

  protected enter(room: string): void {
    this.openers.close('placesModal');
    this.current.host!.go.room(room);
  }
}
