/*
 * Shows the contents of a container above those of the bag and moves things between the two. The
 * contents come from a watch that starts in `ngOnInit`; the bag's list is only read here and has
 * to be followed by the panel around it. `take` and `store` both go through `move`, which asks the
 * server and bars the thing from clicks meanwhile. Neither changes a list itself: what is shown
 * changes when the watched data does.
 */
import { Component, computed, inject, input, type OnDestroy, type OnInit, signal } from '@angular/core';
import { documents } from '../../catalogue';
import type { ItemDocument } from '../../model/item';
import { isTitle } from '../../model/titles';
import { Page } from '../services/page';
import { ThingsComponent } from '../kit/lists/things.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { TranslateModule } from '../texts/translate.module';
import { askServer } from '../services/ask-server';
import './bag.texts';
import { BagContents, shown } from './contents';

/** A bag and what stands open beside it: a click moves one piece from one to the other. */
@Component({
  selector: 'bag-chest',
  imports: [EmptyComponent, LoadingComponent, ThingsComponent, TranslateModule],
  template: `
    <div class="sheet-body">
      <section>
        <h3>{{ 'CHEST_INSIDE' | translate }}</h3>
        @if (!inside()) {
          <kit-loading [fault]="failed()" (retry)="ngOnInit()" />
        } @else if (!inside()!.length) {
          <kit-empty icon="boxOpen" [heading]="'CHEST_EMPTY' | translate" />
        } @else {
          <kit-things [things]="stored()" [label]="'CHEST_INSIDE' | translate" (chosen)="take($event)" />
        }
      </section>
      <section>
        <h3>{{ 'BAG' | translate }}</h3>
        <p>{{ 'CHEST_HINT' | translate }}</p>
        <kit-things [things]="carried()" [places]="4" [label]="'BAG' | translate" (chosen)="store($event)" />
      </section>
    </div>
  `,
  styles: `
    section {
      display: grid;
      gap: var(--gap-2);
    }

    p {
      color: var(--muted);
      font-size: var(--size-small);
    }

    kit-things {
      --thing-width: 4.75rem;
    }
  `,
})
export class ChestComponent implements OnInit, OnDestroy {
  readonly container = input.required<ItemDocument>();
  /**
   * Undefined until the first contents arrive; an empty array means an empty container.
   */
  protected readonly inside = signal<readonly ItemDocument[] | undefined>(undefined);
  protected readonly failed = signal(false);
  private readonly bag = inject(BagContents);
  private readonly page = inject(Page);
  /**
   * Ids of the things being moved. The array is replaced and not altered in place, as a signal
   * only tells its readers about a new value.
   */
  private readonly moving = signal<readonly string[]>([]);
  protected readonly stored = computed(() => (this.inside() ?? []).map((thing) => this.show(thing)));
  /**
   * Masterpieces and titles are left out, so they can't be chosen for storing.
   */
  protected readonly carried = computed(() =>
    (this.bag.things() ?? [])
      .filter((thing) => !thing.masterpiece && !isTitle(thing))
      .map((thing) => this.show(thing)),
  );
  /**
   * Lives as long as this component, so a chest that is built anew asks once more.
   */
  private warned = false;
  private stop?: () => void;

  /**
   * Also runs on a retry from the template, which is why it ends the earlier watch and clears the
   * failure before it starts again.
   */
  ngOnInit(): void {
    const { items } = this.page.backend;
    // The id in `param` wins if it isn't empty: 'a' there and 'b' on the thing gives 'a', while ''
    // there gives 'b'.
    const { objectId, param } = this.container();
    // Some records name the place in their parameters, where others leave it to the thing itself.
    const place = documents.container(String(param?.['objectId'] || objectId));
    this.stop?.();
    this.failed.set(false);
    // If `present` has nothing to give, the list shown before is kept and doesn't fall back to
    // loading.
    this.stop = items.watch(
      place,
      () => this.inside.update((before) => items.present(place) ?? before),
      () => this.failed.set(true),
    );
  }

  ngOnDestroy(): void {
    this.stop?.();
  }

  protected take(item: string): Promise<void> {
    return this.move(item, () => askServer(this.page, 'takeStoredItem', { item, ...this.here }));
  }

  /** Whoever puts something in for the first time hears that others can take it. */
  protected async store(item: string): Promise<void> {
    const { dialogs, text } = this.page;
    if (!this.warned) {
      const { confirmed } = await dialogs.ask({
        title: text('CONTAINER_MODAL_17'),
        text: text('CONTAINER_MODAL_18'),
        confirm: text('TRANSFER'),
        cancel: text('CANCEL'),
        close: true,
      });
      // A refusal leaves `warned` false, so the next attempt asks again.
      if (!confirmed) return;
      this.warned = true;
    }
    await this.move(item, () => askServer(this.page, 'storeItem', { item, ...this.here }));
  }

  /**
   * Worked out anew for each request. Both the room and the container's id must be there by then.
   */
  private get here() {
    return { room: this.page.state.room!.id, container: this.container().objectId! };
  }

  private async move(item: string, work: () => Promise<unknown>): Promise<void> {
    // Marked before the request goes out, so that a second click can't send the same thing twice.
    this.moving.update((all) => [...all, item]);
    await work();
    // Starts from the list as it is now, since other moves may have begun meanwhile: ['a', 'b']
    // without 'a' leaves ['b'].
    this.moving.update((all) => all.filter((id) => id !== item));
  }

  /**
   * Worn things and those on their way can't be clicked. Because this reads `moving`, `stored` and
   * `carried` are worked out again when a move starts or ends.
   */
  private show(thing: ItemDocument) {
    const { equipped, objectId = '' } = thing;
    return {
      ...shown(thing, equipped ? this.page.text('BAG_WORN') : ''),
      disabled: equipped || this.moving().includes(objectId),
    };
  }
}
