/*
 * Shows the cards of one list page by page and lets the user open a card outside, share it or put
 * it into the room. `change` takes the list that was handed over, clears what was there and calls
 * `load`, which fills `cards`. From there the values follow by themselves: `found` filters the
 * cards, `pages` counts their pages and `shown` cuts out the current one. `cards` is undefined
 * until an answer has come, while an empty array means that the list holds nothing. `list` also
 * tells late answers apart from current ones.
 */
import { Component, computed, inject, type OnDestroy, signal } from '@angular/core';
import { documents } from '../../catalogue';
import { call } from '../../backend/call';
import { moveCard } from '../../backend/records/outside-services';
import { openOutside } from '../../backend/records/outside-links';
import { platform } from '../../model/platform';
import { CurrentWorld } from '../host/core/current-world';
import { SwitchComponent } from '../kit/forms/switch.component';
import { IconComponent } from '../kit/icon/icon.component';
import { RowComponent } from '../kit/lists/row.component';
import { MenuComponent, type MenuAction } from '../kit/menu/menu.component';
import { SidePanelComponent } from '../kit/panel/side-panel.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { refusalText } from '../services/refusals.texts';
import { TranslateModule } from '../texts/translate.module';
import './bag.texts';
import { placeIn } from '../host/core/places';
import { share } from '../host/things/share-thing';
import { cardsFor, PAGE, thingOf, type ShownCard } from './task-cards';

/** A list of the company's task board, as a thing in the room holds it. Opened with the list's id as `objectId`. */
@Component({
  selector: 'trello-container-modal',
  imports: [
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    MenuComponent,
    RowComponent,
    SidePanelComponent,
    SwitchComponent,
    TranslateModule,
  ],
  templateUrl: './board-modal.component.html',
  styles: `
    ul {
      margin: 0;
      padding: 0;
    }

    nav {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--gap-3);
    }
  `,
})
export class BoardModalComponent implements OnDestroy {
  protected readonly heading = signal('');
  protected readonly cards = signal<readonly ShownCard[] | undefined>(undefined);
  protected readonly failed = signal(false);
  protected readonly onlyMine = signal(false);
  protected readonly page = signal(0);
  /**
   * With the switch off every card passes; with it on, just those marked `mine`.
   */
  protected readonly found = computed(() =>
    (this.cards() ?? []).filter(({ mine }) => mine || !this.onlyMine()),
  );
  /**
   * Rounded up, so that a last page that isn't full counts too: if PAGE were 10, 21 cards would
   * make 3 pages. No cards make 0 pages.
   */
  protected readonly pages = computed(() => Math.ceil(this.found().length / PAGE));
  /**
   * Pages count from 0. A page past the end gives an empty slice and no error.
   */
  protected readonly shown = computed(() => this.found().slice(this.page() * PAGE, (this.page() + 1) * PAGE));
  protected readonly verbs = computed((): MenuAction[] => [
    { id: 'share', label: this.shell.text('BAG_SHOW'), icon: 'share' },
    { id: 'pin', label: this.shell.text('TASK_PIN'), icon: 'pin' },
  ]);
  private readonly current = inject(CurrentWorld);
  private readonly shell = inject(Page);
  private readonly unregister = this.shell.open.register('containerModalTrelloClick', () => this.change());
  private list = '';

  ngOnDestroy(): void {
    this.unregister();
  }

  protected async load(): Promise<void> {
    // Held fast before the waiting starts, as `this.list` may be another one by the time the
    // answers are in.
    const { list, company } = this;
    this.failed.set(false);
    // A board that names no list holds nothing.
    if (!list) return this.cards.set([]);
    try {
      // Both are asked at the same time. The looks are an extra: if they can't be read, the cards
      // are shown without them. If the cards themselves fail, the `catch` below takes over.
      const [cards, looks] = await Promise.all([
        call('getListCards', { companyId: company, listId: list, room: this.shell.state.room!.id }),
        this.shell.backend.records.read(documents.companyBoards().at(company)).catch(() => undefined),
      ]);
      // Another list may have been opened meanwhile.
      if (list === this.list) this.cards.set(cardsFor(cards, looks?.cards ?? {}, this.member));
    } catch {
      // A late failure of an earlier list must not mark the one that is open now.
      if (list === this.list) this.failed.set(true);
    }
  }

  /**
   * Goes back to the first page because the filter can shorten the list: on the third page, with
   * only one page of own cards left, nothing would be shown.
   */
  protected filter(mine: boolean): void {
    this.onlyMine.set(mine);
    this.page.set(0);
  }

  protected see({ url }: ShownCard): void {
    openOutside(url, this.shell);
  }

  /**
   * Whatever isn't 'pin' is treated as sharing, so a new verb needs a branch of its own here.
   * Sharing without a host does nothing.
   */
  protected do(verb: string, card: ShownCard): void {
    const { host } = this.current;
    if (verb === 'pin') void this.pin(card);
    else if (host) void share({ name: card.name, objectId: card.id }, card.url, host);
  }

  /** Puts the card into the room; on the board it goes to the room's own list. */
  private async pin(card: ShownCard): Promise<void> {
    const { backend, dialogs, state, text } = this.shell;
    // Taken before the question, so the card goes into the room in which the user chose to pin it.
    const { instagramUser: user, room } = state;
    // Sent before the dialog opens, while `placeIn` is read only after it is confirmed. There may
    // still be no place then, hence the `?.` there.
    this.current.host?.world.send('getPosition');
    const { confirmed } = await dialogs.ask({
      title: text('CONTAINER_MODAL_32'),
      text: text('TASK_PIN_TEXT'),
      confirm: text('TASK_PIN'),
      cancel: text('CANCEL'),
      close: true,
    });
    if (!confirmed) return;
    const item = thingOf(card, this.list, room!, user!, placeIn(room!.id)?.facing);
    // A room without a list of its own still gets the card; just the step on the board is left
    // out.
    const own = room!.trello?.list;
    try {
      // It hangs there also when the board doesn't answer.
      await backend.items.add(documents.roomItems(room!.id), item);
      if (own) await moveCard(this.shell, item, own, 'add');
    } catch (error) {
      console.warn('The card could not be put into the room.', error);
      // Ends here without loading the list again.
      return void dialogs.fail(refusalText(error, { text }));
    }
    // The board may have changed through the move, so the list is fetched anew.
    await this.load();
  }

  /** On the platform's own boards people are members under their own id. */
  private get member(): string | undefined {
    // `trelloId` comes first, `uid` stands in when it is null or undefined, and without a user the
    // result is undefined.
    const { trelloId, uid } = this.shell.state.instagramUser ?? {};
    return trelloId ?? uid;
  }

  private get company(): string {
    return String(this.shell.state.company?.dbId ?? platform.company);
  }

  private change(): Promise<void> {
    // If nothing was handed over, the id becomes '' and `load` ends at once with no cards.
    const { objectId = '', name = '' } = this.shell.open.handed('containerModalTrelloClick').object ?? {};
    // Must be set before `load` runs, which reads it and compares its answers against it.
    this.list = objectId;
    this.heading.set(name);
    // Takes the cards of the previous list away while the new ones are on their way.
    this.cards.set(undefined);
    this.page.set(0);
    this.current.host?.world.send('getPosition', { params: '' });
    return this.load();
  }
}
