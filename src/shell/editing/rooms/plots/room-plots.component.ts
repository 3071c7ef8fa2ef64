/*
 * Lists the plots of the event's map and offers the tools for keys, rooms, gifts and titles. The
 * list is loaded on creation, filtered and sorted by whose each plot is; pressing one leads into
 * it or to its purchase. The four tools all run through `work`, which lets one of them run at a
 * time.
 */
import { Component, inject, signal } from '@angular/core';
import { documents } from '../../../../catalogue';
import type { MapPoint } from '../../../../model/map-point';
import { saidIn } from '../../../../model/npc-dialog';
import { editsHere } from '../../../services/rights';
import { pageLanguage } from '../../../host/quests/tell';
import { RowComponent } from '../../../kit/lists/row.component';
import { LoadingComponent } from '../../../kit/states/loading.component';
import { TranslateModule } from '../../../texts/translate.module';
import { zintels } from '../../../texts/zintels';
import { RoomDesk } from '../room-desk';
import { buildRoom } from './build-room';
import { transferItens } from './give-things';
import { makeKey } from '../../../services/make-key';
import { NewPlotComponent } from './new-plot.component';
import './plots.texts';
import { tokenize } from './title';

/** Land round about, a room of one's own inside this one, and what opens this one to friends. */
@Component({
  selector: 'room-plots',
  imports: [LoadingComponent, NewPlotComponent, RowComponent, TranslateModule],
  templateUrl: './room-plots.component.html',
  styles: `
    h3 {
      margin: 0;
      font-size: 1.0625rem;
    }

    ul {
      margin: 0;
      padding: 0;
    }
  `,
})
export class RoomPlotsComponent {
  protected readonly desk = inject(RoomDesk);
  protected readonly plots = signal<readonly MapPoint[] | undefined>(undefined);
  protected readonly failed = signal(false);
  protected readonly working = signal(false);
  private readonly host = this.desk.host;
  private readonly uid = this.host.state.instagramUser?.uid;
  private readonly event = String(this.host.state.event?.id);
  protected readonly isEditor = this.host.state.room !== undefined && editsHere(this.host.state);

  /** Locks know it by the stored name. */
  protected get keyName(): string {
    // The wording in the page's language comes first, with the stored key to fall back on.
    const { key = '', wording } = this.desk.room;
    return saidIn(wording, pageLanguage(), key);
  }

  constructor() {
    // Needs no catch: `load` turns a failure into the `failed` signal itself.
    void this.load();
  }

  protected async load(): Promise<void> {
    // Cleared first, so that a new try doesn't still show the old failure.
    this.failed.set(false);
    try {
      const found = await this.host.backend.records.list(documents.mapPoints(this.event));
      // The user's own plots come first, then those for sale, then those of others: owners
      // "other", none and "me" rank 2, 1, 0 and end up as "me", none, "other".
      const order = (plot: MapPoint) => (plot.owner === this.uid ? 0 : plot.owner ? 2 : 1);
      // Whoever has bought a plot and not opened it yet is alone there.
      const open = found.filter(({ owner, built }) => !owner || built || owner === this.uid);
      // Sorts the array that `filter` has just made, so the list as read isn't touched. Plots of
      // equal rank keep the order they were read in.
      this.plots.set(open.sort((a, b) => order(a) - order(b)));
    } catch (error) {
      console.warn('The plots could not be read.', error);
      this.failed.set(true);
    }
  }

  protected detail({ owner, price, neightbour = '' }: MapPoint): string {
    const { text } = this.host;
    // Only a plot without an owner shows a price. For somebody else's the state is empty and is
    // filtered out below, so no lone separator remains in front of the neighbourhood.
    const state = owner === this.uid ? text('PLOT_MINE') : owner ? '' : zintels(price, pageLanguage());
    return [state, neightbour].filter(Boolean).join(' · ');
  }

  /** Into the room of a plot that has an owner; the others are for sale. */
  protected go(terrain: MapPoint): void {
    if (terrain.owner) this.host.go.room(terrain.room);
    else void this.host.open.open('payTerrainModal', { param: { kind: 'purchase', terrain } });
  }

  protected makeKey = () => this.work(() => makeKey(this.host));
  protected makeTerrain = () => this.work(() => buildRoom(this.host));
  protected transferItens = () => this.work(() => transferItens(this.host));
  protected tokenize = () => this.work(() => tokenize(this.host));

  /**
   * A press during another task is dropped, not queued. `finally` frees the tools even when a task
   * fails, and the error still reaches the caller.
   */
  private async work(task: () => Promise<unknown>): Promise<void> {
    if (this.working()) return;
    this.working.set(true);
    await task().finally(() => this.working.set(false));
  }
}
