import { NgTemplateOutlet } from '@angular/common';
import { computed, Component, inject, type OnDestroy, signal } from '@angular/core';
import { call } from '../../backend/call';
import { dialogOf } from '../../backend/dialog-of';
import { isGuest, newId } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import { spokenIn } from '../../model/npc-dialog';
import { safeUrl } from '../../model/safe-url';
import { offerAccount } from '../services/offer-account';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { AmountComponent } from '../kit/lists/amount.component';
import { ThingsComponent } from '../kit/lists/things.component';
import { Openers } from '../kit/openers/openers.service';
import { SidePanelComponent } from '../kit/panel/side-panel.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { TabsComponent, type Tab } from '../kit/tabs/tabs.component';
import { Toasts } from '../kit/toasts/toasts.service';
import { AppDataService } from '../services/app-data.service';
import { CompanyService } from '../services/company.service';
import { refusalText } from '../services/refusals.texts';
import { WalletService } from '../services/wallet.service';
import type { TextKey } from '../texts/keys';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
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
  private readonly state = inject(AppDataService);
  private readonly backend = inject(CompanyService);
  private readonly wallets = inject(WalletService);
  private readonly openers = inject(Openers);
  private readonly dialogs = inject(Dialogs);
  private readonly toasts = inject(Toasts);
  private readonly texts = inject(TranslationService);
  private readonly unregister = this.openers.register('vendorModalClick', () => this.reload());

  protected readonly userCanEdit = computed(() => this.stall.npc()?.owner === this.state.instagramUser?.uid);
  protected readonly tabs = computed((): Tab<Part>[] => [
    { id: 'sale', label: this.texts.instant('VENDOR_SALE'), icon: 'shop' },
    { id: 'own', label: this.texts.instant('VENDOR_SELL'), icon: 'bag' },
  ]);
  /** Of the bag what this vendor deals in. */
  private readonly goods = computed(() => {
    const { sellToken } = this.stall.npc() ?? {};
    return this.stall
      .bag()
      ?.filter(
        ({ equipped, masterpiece, tokenId }) =>
          !equipped && !masterpiece && (!sellToken || tokenId === sellToken),
      );
  });
  private readonly things = computed(() => (this.part() === 'sale' ? this.stall.stock() : this.goods()));
  protected readonly list = computed(() =>
    this.things()?.map((thing) => shown(thing, this.part() === 'sale' ? this.priceOf(thing) : '')),
  );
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
    this.chosenId.update((before) => (before === id ? null : id));
  }

  protected turn(part: Part): void {
    this.part.set(part);
    this.chosenId.set(null);
  }

  /** Entry: reads the vendor that was handed over, and shows itself. */
  protected async reload(): Promise<void> {
    const { npcId, company, distance } = this.state.npc ?? {};
    if (!npcId) return;
    const npc = await dialogOf(npcId, company).catch((error: unknown) => console.warn(error));
    if (!npc) return void this.dialogs.fail(this.texts.instant('KIT_FAULT'));
    this.state.npc = { ...npc, npcId: npc.id };
    const text = (key: TextKey) => this.texts.instant(key);
    if (Number(distance) > REACH)
      return void this.dialogs.ask({ title: text('EVENT_COMPONENT_14'), text: text('EVENT_COMPONENT_15') });
    if (isGuest(this.state.instagramUser?.uid))
      return offerAccount({ dialogs: this.dialogs, open: this.openers, text });
    this.turn('sale');
    this.stall.open(spokenIn(npc, this.texts.inUse));
    await this.openers.open('vendorModal');
  }

  protected buy(thing: ItemDocument, { quantity, total }: Wish): Promise<void> {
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
    return this.deal(async () => {
      await this.wallets.makePurchaseTransfer(purchase, total);
      this.toasts.show(`${thing.name}: ${this.texts.instant('VENDOR_BOUGHT')}`, 'bag');
    });
  }

  protected putOnSale({ objectId, name }: ItemDocument, { quantity, price }: Wish): Promise<void> {
    const wish = { npc: this.stall.npc()!.id, item: objectId!, quantity, price, request: newId() };
    return this.deal(async () => {
      await call('putOnSale', wish);
      this.toasts.show(`${name}: ${this.texts.instant('VENDOR_SALE')}`, 'shop');
    });
  }

  protected recover({ objectId }: ItemDocument): Promise<void> {
    return this.deal(() =>
      call('takeOffSale', { npc: this.stall.npc()!.id, item: objectId!, request: newId() }),
    );
  }

  protected buyZintels(missing: number): void {
    void this.openers.open('cardModal', { param: { missing } });
  }

  private async deal(work: () => Promise<unknown>): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    try {
      await work();
    } catch (error) {
      void this.dialogs.fail(refusalText(error, this.texts));
    } finally {
      this.busy.set(false);
      void this.stall.count();
    }
  }

  private priceOf({ cost }: ItemDocument): string {
    return cost ? `${cost.toLocaleString(this.texts.inUse)} Z` : this.texts.instant('VENDOR_FREE_TAG');
  }
}
