/*
 * Lets the user put together an offer from their own bag and answer or follow the open offers
 * between them and one other person. Opening it runs reload, which takes the person from the page
 * state, empties the earlier choice, opens the stall without a vendor and calls look. Sending and
 * answering both go through deal, which lets one action run at a time and calls look again
 * afterwards. The bag stays live through the stall, whereas offers change only when look fetches
 * them.
 */
import { computed, Component, inject, type OnDestroy, signal } from '@angular/core';
import { asRead } from '../../backend/as-read';
import { call } from '../../backend/call';
import { isTitle } from '../../model/titles';
import { MOST_THINGS, type TradeOffer } from '../../model/trade';
import { NumberComponent } from '../kit/forms/number.component';
import { AmountComponent } from '../kit/lists/amount.component';
import { ThingsComponent } from '../kit/lists/things.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { refusalText } from '../services/refusals.texts';
import { TranslateModule } from '../texts/translate.module';
import { OfferComponent } from './offer.component';
import { piecesOf, shown, Stall } from './stall';
import { tables } from './tables';
import './trade.texts';

/** What the user wants for what they offer. */
type Return = 'gift' | 'get' | 'pay';

/** Faces somebody else with what the user could give them, and shows what lies open between the two. */
@Component({
  selector: 'trade-modal',
  imports: [
    AmountComponent,
    EmptyComponent,
    LoadingComponent,
    ModalComponent,
    NumberComponent,
    OfferComponent,
    ThingsComponent,
    TranslateModule,
  ],
  providers: [Stall],
  templateUrl: './trade-modal.component.html',
  styleUrl: './trade-modal.component.css',
})
export class TradeModalComponent implements OnDestroy {
  protected readonly stall = inject(Stall);
  protected readonly trader = signal<{ uid: string; full_name?: string } | undefined>(undefined);
  protected readonly offers = signal<readonly TradeOffer[]>([]);
  /** How many of each thing are offered. */
  protected readonly mychosen = signal<Readonly<Record<string, number>>>({});
  protected readonly way = signal<Return>('gift');
  protected readonly amount = signal(5);
  protected readonly busy = signal('');
  protected readonly ways = [
    { id: 'gift', text: 'TRADE_GIFT' },
    { id: 'get', text: 'TRADE_ASK' },
    { id: 'pay', text: 'TRADE_ADD' },
  ] as const;
  private readonly page = inject(Page);
  /**
   * Field initializers run in order, so page has to be injected above this line. The returned
   * function is kept for ngOnDestroy.
   */
  private readonly unregister = this.page.open.register('tradeModalClick', () => this.reload());

  /**
   * Undefined as long as the bag has no records yet, which is different from an empty bag.
   * Equipped things and titles are left out and so can't be chosen here.
   */
  protected readonly list = computed(() =>
    this.stall
      .bag()
      ?.filter((thing) => !thing.equipped && !isTitle(thing))
      .map((thing) => {
        const chosen = this.mychosen()[thing.objectId!];
        return shown(thing, chosen ? `✓ ${chosen}/${piecesOf(thing)}` : '');
      }),
  );
  protected readonly received = computed(() => this.offers().filter(({ from }) => from !== this.stall.uid));
  protected readonly made = computed(() => this.offers().filter(({ from }) => from === this.stall.uid));
  /** Of what was chosen, so much as there still is. */
  protected readonly things = computed(() =>
    (this.stall.bag() ?? []).flatMap((thing) => {
      // The bag may shrink after the choice: with 3 chosen and 2 left, 2 are offered, and a thing
      // that is gone drops out altogether.
      const chosen = this.mychosen()[thing.objectId!];
      return chosen ? [{ item: thing.objectId!, quantity: Math.min(chosen, piecesOf(thing)) }] : [];
    }),
  );
  /**
   * Money alone is enough for an offer when the user pays; a gift or a request needs at least one
   * thing.
   */
  protected readonly complete = computed(() => this.things().length > 0 || this.way() === 'pay');
  /** What the user would have to pay beyond what they have. */
  protected readonly missing = computed(() =>
    this.way() === 'pay' ? this.amount() - this.stall.money() : 0,
  );

  ngOnDestroy(): void {
    this.unregister();
    this.leave();
  }

  /** Entry: takes the other person. */
  protected reload(): void {
    // Taken once and cleared, so that a later entry doesn't pick up the same person again.
    const friend = this.page.state.friendOnEvent;
    this.page.state.friendOnEvent = null;
    if (friend) this.trader.set({ ...friend, uid: String(friend.uid) });
    tables.clear();
    // Registered under the uid as a string, the form in which trader holds it, so that other code
    // can have the offers read again while this dialog is up. The clear before it keeps the map to
    // one person.
    if (friend) tables.set(String(friend.uid), () => void this.look());
    this.clear();
    // Offers of the person before must not stand there while look is still waiting for the new
    // ones.
    this.offers.set([]);
    this.stall.open();
    void this.look();
  }

  protected leave(): void {
    tables.clear();
    this.stall.close();
  }

  /** One more of a thing; after the last one none. */
  protected choose(id: string): void {
    const thing = this.stall.bag()?.find(({ objectId }) => objectId === id);
    if (!thing) return;
    // Counts up with each click and starts over after the last piece: with 2 pieces the count goes
    // 1, 2, then the entry is removed. MOST_THINGS limits different things, not pieces, so one
    // already chosen can still grow when the limit is reached.
    this.mychosen.update(({ [id]: chosen = 0, ...others }) => {
      const isFull = chosen === 0 && Object.keys(others).length >= MOST_THINGS;
      return chosen >= piecesOf(thing) || isFull ? others : { ...others, [id]: chosen + 1 };
    });
  }

  /**
   * The amount is left as it was; only the things and the kind of return start over.
   */
  protected clear(): void {
    this.mychosen.set({});
    this.way.set('gift');
  }

  protected send(): Promise<void> {
    // Positive when the other person pays, negative when the user does: an amount of 5 becomes 5
    // for "get" and -5 for "pay". A gift stays 0 even if the amount field holds NaN.
    const price = { gift: 0, get: this.amount(), pay: -this.amount() }[this.way()];
    // What is wrong with it stands beneath the field.
    if (Number.isNaN(price)) return Promise.resolve();
    const to = this.trader()!.uid;
    return this.deal('send', async () => {
      await call('offerTrade', { to, things: this.things(), price });
      this.clear();
      this.page.toasts.show(this.page.text('TRADE_SENT'), 'exchange');
    });
  }

  protected answer({ id }: TradeOffer, accept: boolean): Promise<void> {
    return this.deal(id, async () => {
      await call('answerTrade', { trade: id, accept });
      if (accept) this.page.toasts.show(this.page.text('TRADE_DONE'), 'check');
    });
  }

  protected topUp(missing: number): void {
    void this.page.open.open('cardModal', { param: { missing } });
  }

  /**
   * Errors end in a dialog here, so callers get a promise that resolves either way. The value in
   * busy names the action under way, "send" or the id of an offer; it is released before look,
   * which isn't waited for.
   */
  private async deal(what: string, work: () => Promise<void>): Promise<void> {
    if (this.busy()) return;
    this.busy.set(what);
    try {
      await work();
    } catch (error) {
      void this.page.dialogs.fail(refusalText(error, this.page));
    } finally {
      this.busy.set('');
      void this.look();
    }
  }

  /** What lies open between the two, and what there is to pay with. */
  private async look(): Promise<void> {
    // Remembered across the wait: if the trader has changed by the time the answer arrives, the
    // answer belongs to somebody else and is dropped.
    const { uid } = this.trader() ?? {};
    const [offers] = await Promise.all([
      uid ? call('tradesWith', { uid }).catch(() => undefined) : [],
      this.stall.count(),
    ]);
    // What couldn't be asked stays as it was known.
    if (!offers || this.trader()?.uid !== uid) return;
    this.offers.set(offers.map((offer) => ({ ...offer, things: offer.things.map(asRead) })));
  }
}
