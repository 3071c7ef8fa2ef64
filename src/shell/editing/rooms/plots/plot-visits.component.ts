/*
 * Shows the owner's switch for letting visitors in from the map. The plot is read once, when the
 * component is made, and as long as `plot` is undefined nothing is drawn. A press changes the
 * signal first and the record after it, and a failed write turns the signal back.
 */
import { Component, inject, signal } from '@angular/core';
import { documents } from '../../../../catalogue';
import type { MapPoint } from '../../../../model/map-point';
import { SwitchComponent } from '../../../kit/forms/switch.component';
import { refusalText } from '../../../services/refusals.texts';
import { TranslateModule } from '../../../texts/translate.module';
import { RoomDesk } from '../room-desk';
import './plots.texts';

/** Whoever has bought a plot says here when others may come in from the map. Other rooms lie on no map. */
@Component({
  selector: 'plot-visits',
  imports: [SwitchComponent, TranslateModule],
  template: `
    @if (plot(); as plot) {
      <kit-switch
        [label]="'PLOT_OPEN' | translate"
        [hint]="'PLOT_OPEN_TEXT' | translate"
        [value]="plot.built === true"
        (valueChange)="open($event === true)"
      />
    }
  `,
})
export class PlotVisitsComponent {
  protected readonly plot = signal<MapPoint | undefined>(undefined);
  private readonly desk = inject(RoomDesk);

  constructor() {
    // Leaves `plot` undefined, and with it the template empty.
    if (!this.desk.room.map) return;
    this.desk.host.backend.records
      .read(this.place)
      .then((plot) => this.plot.set(plot?.owner ? plot : undefined))
      .catch((error: unknown) => console.warn('The plot on the map could not be read.', error));
  }

  protected async open(built: boolean): Promise<void> {
    const { backend, text, toasts } = this.desk.host;
    // The switch follows at once, without waiting for the server.
    this.plot.update((plot) => plot && { ...plot, built });
    try {
      // Patches this one field, so the rest of the record is not written back from an older
      // reading.
      await backend.records.patch(this.place, { built });
    } catch (error) {
      console.error('The plot stays as it was.', error);
      this.plot.update((plot) => plot && { ...plot, built: !built });
      toasts.show(refusalText(error, { text }, 'ROOM_DATA_FAILED'), 'warning');
    }
  }

  /**
   * A plot's record on the event's map bears the id of its room.
   */
  private get place() {
    const { host, room } = this.desk;
    return documents.mapPoints(String(host.state.event?.id)).at(room.id);
  }
}
