/*
 * Shows a form for a new plot to whoever runs the event and sends it to the server. What the
 * fields start with is layered from the room's place on the map, the plot laid out before and the
 * point given from outside, and `Typed` holds what the user enters on top. After success the page
 * either moves to the map, if a point was given, or stays and tells its parent through `made`.
 */
import { Component, effect, inject, input, output, signal, untracked } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { USUAL_PRICE } from '../../../../model/map-point';
import { runsEvent } from '../../../../model/rights';
import { mapAddress } from '../../../services/address';
import { askServer } from '../../../services/ask-server';
import { NumberComponent } from '../../../kit/forms/number.component';
import { TextComponent } from '../../../kit/forms/text.component';
import { Typed } from '../../../kit/forms/typed';
import { TranslateModule } from '../../../texts/translate.module';
import { RoomDesk } from '../room-desk';
import './plots.texts';

export interface PlaceOnMap {
  latitude: number;
  longitude: number;
}

/** Lays out a plot on the world's map. Only those who run the world see it. */
@Component({
  selector: 'new-plot',
  imports: [FormsModule, NumberComponent, TextComponent, TranslateModule],
  template: `
    @if (runsWorld) {
      <details [open]="point() !== undefined">
        <summary>{{ 'PLOT_NEW' | translate }}</summary>
        <form (ngSubmit)="updateMap()">
          <kit-text
            [label]="'PLOT_NAME' | translate"
            [value]="typed.form().name"
            (valueChange)="typed.type({ name: $event })"
          />
          <div class="pair">
            <kit-number
              [label]="'PLOT_LATITUDE' | translate"
              [step]="0.0001"
              [value]="typed.form().latitude"
              (valueChange)="typed.type({ latitude: $event })"
            />
            <kit-number
              [label]="'PLOT_LONGITUDE' | translate"
              [step]="0.0001"
              [value]="typed.form().longitude"
              (valueChange)="typed.type({ longitude: $event })"
            />
          </div>
          <kit-number
            [label]="'PLOT_PRICE' | translate"
            unit="Z"
            [min]="0"
            strict
            money
            [value]="typed.form().price"
            (valueChange)="typed.type({ price: $event })"
          />
          <div class="pair">
            <kit-text
              [label]="'PLOT_NEIGHBOUR' | translate"
              [value]="typed.form().neighbour"
              (valueChange)="typed.type({ neighbour: $event })"
            />
            <kit-text
              [label]="'PLOT_CITY' | translate"
              [value]="typed.form().city"
              (valueChange)="typed.type({ city: $event })"
            />
          </div>
          <button
            type="submit"
            class="button main"
            [attr.aria-busy]="working()"
            [disabled]="working() || !typed.form().name.trim()"
          >
            {{ 'PLOT_LAY_OUT' | translate }}
          </button>
        </form>
      </details>
    }
  `,
  styles: `
    summary {
      padding: var(--gap-2) 0;
      font-weight: 600;
      cursor: pointer;
    }

    form {
      display: grid;
      gap: var(--gap-3);
    }

    .pair {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--gap-3);
    }
  `,
})
export class NewPlotComponent {
  /** Where on the map somebody has pointed. */
  readonly point = input<PlaceOnMap>();
  /**
   * Emitted only where no point was given; otherwise the page leaves for the map instead.
   */
  readonly made = output();
  protected readonly working = signal(false);
  private readonly host = inject(RoomDesk).host;
  /**
   * The first function names the form by its event, the second supplies the values it starts with.
   */
  protected readonly typed = new Typed(
    () => `plot/${String(this.host.state.event?.id)}`,
    () => {
      // The room's map says `lat` and `lng`, the form `latitude` and `longitude`. A room that lies
      // on no map starts at 0, 0.
      const { lat: latitude = 0, lng: longitude = 0 } = this.host.state.room?.map ?? {};
      const usual = { name: '', latitude, longitude, price: USUAL_PRICE, neighbour: '', city: '' };
      // Later layers win. If the last plot cost 50 and the user now points at 10, 20, the form
      // starts with the price 50, the latitude 10 and the longitude 20.
      return { ...usual, ...this.last, ...this.point() };
    },
  );
  /** Of the plot that was laid out before: the next one often lies beside it. */
  private last = {};
  /**
   * Worked out once, when the component is made; a right gained later shows only after it is made
   * again.
   */
  protected readonly runsWorld = runsEvent(this.host.state.instagramUser, {
    ...this.host.state.grounds,
    event: this.host.state.event ?? undefined,
  });

  constructor() {
    // Runs again for each new point. `untracked` keeps whatever `drop` reads from triggering it
    // too. Only the coordinates are dropped, so a name or price already typed survives.
    effect(() => {
      // Whoever points at another place means that one.
      if (this.point()) untracked(() => this.typed.drop(['latitude', 'longitude']));
    });
  }

  /** Whoever has come from the map sees the new plot in its middle; others find it in their list. */
  protected async updateMap(): Promise<void> {
    const event = String(this.host.state.event?.id);
    // Read once and kept, because `drop` clears the typed values before the name and the
    // coordinates are used for the last time.
    const form = this.typed.form();
    const { latitude, longitude } = form;
    // What is wrong with it stands beneath the field.
    if (Number.isNaN(form.price)) return;
    // Disables the button, so that a second press doesn't lay out the same plot twice.
    this.working.set(true);
    const made = await askServer(this.host, 'layOutPlot', { event, ...form });
    this.working.set(false);
    // Without a result the typed values stay, ready for another try.
    if (!made) return;
    // Set before `drop`, so that the form starts afresh from these values. The name alone is
    // emptied; price, city and neighbourhood are offered again.
    this.last = { ...form, name: '' };
    this.typed.drop();
    if (!this.point()) {
      this.host.toasts.show(form.name, 'check');
      return this.made.emit();
    }
    this.host.go.link(mapAddress(event, { lat: latitude, lng: longitude }));
  }
}
