/*
 * Offers the unowned plots of the current event's map and leads from a chosen one to its purchase.
 * The list is read once, when the component is built, and stays empty without an event or after a
 * failed reading, so that nothing is drawn. A choice closes the dialogs around it and hands the
 * whole plot to `payTerrainModal`.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { documents } from '../../catalogue';
import type { MapPoint } from '../../model/map-point';
import { ThingsComponent, type Thing } from '../kit/lists/things.component';
import { Page } from '../services/page';
import { TranslateModule } from '../texts/translate.module';
import { zintels } from '../texts/zintels';
import './wallet.texts';

/** The world's plots that nobody owns yet; nothing where there are none. */
@Component({
  selector: 'plots-for-sale',
  imports: [ThingsComponent, TranslateModule],
  template: `
    @if (things().length) {
      <h3>{{ 'WALLET_PLOTS' | translate }}</h3>
      <kit-things [things]="things()" [label]="'WALLET_PLOTS' | translate" (chosen)="choose($event)" />
    }
  `,
})
export class PlotsForSaleComponent {
  private readonly plots = signal<readonly MapPoint[]>([]);
  private readonly page = inject(Page);
  protected readonly things = computed(() =>
    this.plots().map(({ id, name, icon, price }): Thing<string> => ({
      id,
      name,
      picture: icon,
      detail: zintels(price, this.page.language()),
    })),
  );

  constructor() {
    const { backend, state } = this.page;
    if (!state.event) return;
    backend.records
      .list(documents.mapPoints(String(state.event.id)))
      .then((plots) => this.plots.set(plots.filter(({ owner, price }) => !owner && price > 0)))
      .catch((error: unknown) => console.warn('The plots for sale could not be read.', error));
  }

  protected choose(id: string): void {
    // The list's entries carry just an id, while the purchase needs the full record with its
    // price.
    const terrain = this.plots().find((plot) => plot.id === id);
    if (!terrain) return;
    const { open } = this.page;
    // This component sits in both the history and the places dialog, so both are closed.
    open.close('transactionHistoryModal');
    open.close('placesModal');
    void open.open('payTerrainModal', { param: { kind: 'purchase', terrain } });
  }
}
