/*
 * Shows one container of the room in a side panel, with the bag beside it. The opener runs
 * `change`, which sets `container`; the template draws `bag-chest` only while that is set. The bag
 * is followed from the panel's opening to its closing, and the function that ends this is kept in
 * `stop`.
 */
import { Component, inject, type OnDestroy, signal } from '@angular/core';
import { call } from '../../backend/call';
import type { ItemDocument } from '../../model/item';
import { Openers } from '../kit/openers/openers.service';
import { SidePanelComponent } from '../kit/panel/side-panel.component';
import { TranslateModule } from '../texts/translate.module';
import './bag.texts';
import { ChestComponent } from './chest.component';
import { BagContents } from './contents';

/** A container that stands in the room, by its own id. Older ones bring their `itens` along. */
@Component({
  selector: 'memory-container-modal',
  imports: [ChestComponent, SidePanelComponent, TranslateModule],
  template: `
    <kit-side-panel
      id="memorycontainerModal"
      width="25rem"
      [heading]="container()?.name || ('CHEST_INSIDE' | translate)"
      (opened)="stop = bag.follow()"
      (closed)="leave()"
    >
      @if (container(); as chest) {
        <bag-chest [container]="chest" />
      }
    </kit-side-panel>
  `,
})
export class ChestModalComponent implements OnDestroy {
  protected readonly bag = inject(BagContents);
  protected readonly container = signal<ItemDocument | undefined>(undefined);
  /**
   * Set by the template when the panel opens, so it can't be private.
   */
  protected stop?: () => void;
  private readonly openers = inject(Openers);
  private readonly unregister = this.openers.register('memorycontainerModalClick', () => this.change());

  ngOnDestroy(): void {
    this.unregister();
    this.stop?.();
  }

  protected leave(): void {
    this.stop?.();
    // Takes `bag-chest` out of the template, and its `ngOnDestroy` then ends its own watch on the
    // contents.
    this.container.set(undefined);
  }

  private async change(): Promise<void> {
    const { state } = this.bag;
    const { object } = this.openers.handed('memorycontainerModalClick');
    // With nothing handed over, the container shown before stays.
    if (!object) return;
    // `itens` is split off so that it isn't passed on to `bag-chest`, which reads the contents for
    // itself.
    const { itens, ...container } = object;
    state.object = null;
    // Another one than before has other things in it.
    this.container.set(undefined);
    // Waits for the call before the container is shown. A failure is only logged, and the panel
    // shows the container all the same. An empty or missing `itens` skips the call.
    if (itens?.length)
      await call('openContainer', { room: state.room!.id, container: container.objectId! }).catch(
        (error: unknown) => console.warn('What the container holds itself stays there.', error),
      );
    this.container.set(container);
  }
}
