/*
 * Runs a vendor's stall: buying from it, and putting things on sale there or taking them back.
 * Entry goes through reload, which fetches the vendor, turns away users who are too far off or
 * guests, and only then opens the stall and the modal. The selected part decides whether the stock
 * or the matching goods from the bag are listed, and the chosen thing is looked up in that list.
 * Each change goes through deal, which blocks a second one meanwhile and has the balances counted
 * anew.
 */
import { NgTemplateOutlet } from '@angular/common';
import { computed, Component, inject, type OnDestroy, signal } from '@angular/core';
import { call } from '../../backend/call';
import { dialogOf } from '../../backend/dialog-of';
import { isGuest } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import { spokenIn } from '../../model/npc-dialog';
import { isTitle } from '../../model/titles';
import { safeUrl } from '../../model/safe-url';
import { offerAccount } from '../services/offer-account';
import { AmountComponent } from '../kit/lists/amount.component';
import { ThingsComponent } from '../kit/lists/things.component';
import { SidePanelComponent } from '../kit/panel/side-panel.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { TabsComponent, type Tab } from '../kit/tabs/tabs.component';
import { Page } from '../services/page';
import { refusalText } from '../services/refusals.texts';
import { TranslateModule } from '../texts/translate.module';
import { LotComponent, type Wish } from './lot.component';
import { shown, Stall } from './stall';
import './trade.texts';

type Part = 'sale' | 'own';

/** Farther away nobody is served, in the pixels of 2D rooms. */
const REACH = 400;

/** A vendor: what is on sale there, and for its owner what else could be. */
@Component({
  selector: 'vendor-modal',
  imports: [
    AmountComponent,
    EmptyComponent,
    LoadingComponent,
    LotComponent,
    NgTemplateOutlet,
    SidePanelComponent,
    TabsComponent,
    ThingsComponent,
    TranslateModule,
  ],
  providers: [Stall],
  templateUrl: './vendor-modal.component.html',
  styleUrl: './vendor-modal.component.css',
})
export class VendorModalComponent implements OnDestroy {
  protected readonly stall = inject(Stall);
  protected readonly part = signal<Part>('sale');
  protected readonly busy = signal(false);
  protected readonly address = safeUrl;
  private readonly chosenId = signal<string | null>(null);
  private readonly page = inject(Page);
  /**
   * Needs page from the line above, as field initializers run in order. Calling the result in
   * ngOnDestroy takes the handler away again.
   */
  private readonly unregister = this.page.open.register('vendorModalClick', () => this.reload());

  protected readonly userCanEdit = computed(
    () => this.stall.npc()?.owner === this.page.state.instagramUser?.uid,
  );
  protected readonly tabs = computed((): Tab<Part>[] => [
    { id: 'sale', label: this.page.text('VENDOR_SALE'), icon: 'shop' },
    { id: 'own', label: this.page.text('VENDOR_SELL'), icon: 'bag' },
  ]);
  /** Of the bag what this vendor deals in. */
  private readonly goods = computed(() => {
    // A vendor without a sellToken deals in everything; otherwise the tokenId has to match.
    // Equipped things, masterpieces and titles are left out in both cases.
    const { sellToken } = this.stall.npc() ?? {};
    return this.stall
      .bag()
      ?.filter(
        (thing) =>
          !(thing.equipped || thing.masterpiece || isTitle(thing)) &&
          (!sellToken || thing.tokenId === sellToken),
      );
  });
  /** Titles that were put here in earlier years are only taken back. */
  private readonly onSale = computed(() =>
    this.stall.stock()?.filter((thing) => this.userCanEdit() || !isTitle(thing)),
  );
  private readonly things = computed(() => (this.part() === 'sale' ? this.onSale() : this.goods()));
  protected readonly list = computed(() =>
    this.things()?.map((thing) => shown(thing, this.part() === 'sale' ? this.priceOf(thing) : '')),
  );
  /**
   * Looked up by id in the live list instead of keeping the object, so a changed quantity or price
   * comes through. It turns undefined once the thing has left the list, even though chosenId still
   * holds its id.
   */
  protected readonly chosen = computed(() =>
    this.things()?.find(({ objectId }) => objectId === this.chosenId()),
  );

  ngOnDestroy(): void {
    this.unregister();
    this.stall.close();
  }

  protected get chosenOne(): string | null {
    return this.chosenId();
  }

  protected choose(id: string | null): void {
    // Choosing the same thing a second time lets go of it.
    this.chosenId.update((before) => (before === id ? null : id));
  }

  protected turn(part: Part): void {
    this.part.set(part);
    // The id belongs to the list that was just left.
    this.chosenId.set(null);
  }

  /** Entry: reads the vendor that was handed over, and shows itself. */
  protected async reload(): Promise<void> {
    const { dialogs, open, state, text } = this.page;
    // Read before state.npc is replaced below, because the distance comes with the vendor that was
    // handed over.
    const { npcId, company, distance } = state.npc ?? {};
    if (!npcId) return;
    // A failed request is logged and becomes undefined, so the next line handles it together with
    // a vendor that wasn't found.
    const npc = await dialogOf(npcId, company).catch((error: unknown) => console.warn(error));
    if (!npc) return void dialogs.fail(text('KIT_FAULT'));
    state.npc = { ...npc, npcId: npc.id };
    // Exactly 400 is still served, 401 is not. Without a distance Number gives NaN, which is never
    // greater, so the vendor opens.
    if (Number(distance) > REACH)
      return void dialogs.ask({ title: text('EVENT_COMPONENT_14'), text: text('EVENT_COMPONENT_15') });
    if (isGuest(state.instagramUser?.uid)) return offerAccount(this.page);
    // The stall is filled before the modal is shown, and it starts on the sale part with nothing
    // chosen from an earlier visit.
    this.turn('sale');
    this.stall.open(spokenIn(npc, this.page.language()));
    await open.open('vendorModal');
  }

  protected buy(thing: ItemDocument, { quantity, total }: Wish): Promise<void> {
    // Read before the work starts, so the purchase keeps its vendor and seller whatever the stall
    // shows later. Both the vendor and its owner have to be there.
    const { id, owner } = this.stall.npc()!;
    const user = { kind: 'user', id: this.stall.uid } as const;
    const purchase = {
      from: { kind: 'user', id: owner! } as const,
      to: user,
      // Older things have none; the lot itself says what is bought.
      token: thing.tokenId || thing.objectId!,
      quantity,
      item: thing,
      source: [id, 'npcs'] as [string, string],
      target: [user.id, 'user-container'] as [string, string],
    };
    // The total covers the whole quantity: 3 pieces at 2.5 each are paid with 7.5. The toast waits
    // for the transfer; if that fails, deal shows the refusal instead.
    return this.deal(async () => {
      await this.page.wallets.makePurchaseTransfer(purchase, total);
      this.page.toasts.show(`${thing.name}: ${this.page.text('VENDOR_BOUGHT')}`, 'bag');
    });
  }

  protected putOnSale({ objectId, name }: ItemDocument, { quantity, price }: Wish): Promise<void> {
    // The price is for one piece, not for the lot: 3 pieces at 2 are sent as quantity 3 and price
    // 2. Something given away has price 0.
    const wish = { npc: this.stall.npc()!.id, item: objectId!, quantity, price };
    return this.deal(async () => {
      await call('putOnSale', wish);
      this.page.toasts.show(`${name}: ${this.page.text('VENDOR_SALE')}`, 'shop');
    });
  }

  protected recover({ objectId }: ItemDocument): Promise<void> {
    // Names no quantity, just the vendor and the item.
    return this.deal(() => call('takeOffSale', { npc: this.stall.npc()!.id, item: objectId! }));
  }

  protected buyZintels(missing: number): void {
    void this.page.open.open('cardModal', { param: { missing } });
  }

  /**
   * Stock and bag are live lists, so only the balances have to be asked for afterwards, and that
   * happens after a failure too. Errors are shown here and not passed on to the caller.
   */
  private async deal(work: () => Promise<unknown>): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    try {
      await work();
    } catch (error) {
      void this.page.dialogs.fail(refusalText(error, this.page));
    } finally {
      this.busy.set(false);
      void this.stall.count();
    }
  }

  private priceOf({ cost }: ItemDocument): string {
    // A cost of 0 and a missing cost both read as free; in English 1250 becomes "1,250 Z".
    return cost ? `${cost.toLocaleString(this.page.language())} Z` : this.page.text('VENDOR_FREE_TAG');
  }
}
