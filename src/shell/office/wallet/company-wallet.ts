/*
 * Holds one company's balance, shop entries and transactions as signals, and runs the dialogs by
 * which currency and goods are bought or passed on. open() comes first: it reads the shop and then
 * the contents, and sets the state that a screen waits for. Purchases, transfers and conversions
 * run through move(), which reports the outcome and reads the contents again, so amounts come from
 * the server's answer and are not calculated here. The office can switch to another company during
 * a request, so results are checked against its current id before they are kept.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import type { WalletTransaction } from '../../../catalogue';
import type { CompanyWorker } from '../../../model/company';
import { DEFAULT_WORLD, platform } from '../../../model/platform';
import { WalletService, type Transfer } from '../../services/wallet.service';
import { whileMoving } from '../../services/while-moving';
import { TranslationService } from '../../texts/translation.service';
import type { TextKey } from '../../texts/keys';
import { Office } from '../office';
import { readShop, wholeNumber, zintel, type Goods } from './goods';
import './wallet.texts';

/** What the company owns, and what it buys and hands on. The server sets prices and moves everything. */
@Injectable()
export class CompanyWallet {
  readonly zintels = signal(0);
  readonly forSale = signal<readonly Goods[]>([]);
  /** The newest first; undefined until they have come. */
  readonly transactions = signal<readonly WalletTransaction[] | undefined>(undefined);
  readonly state = signal<'waits' | 'failed' | 'open'>('waits');
  /** The payment that is being turned into currency. */
  readonly changing = signal('');
  /**
   * The currency stands first and is there even when the shop is empty, so a list made from this
   * has at least one entry.
   */
  readonly purse = computed(() => [zintel(this.zintels()), ...this.forSale()]);
  private readonly office = inject(Office);
  private readonly wallets = inject(WalletService);
  private readonly texts = inject(TranslationService);
  private of = '';

  /** Makes sure of the company's wallet, and reads what is in it. */
  async open(): Promise<void> {
    const { dbId } = this.office;
    // Only a change of company clears the screen. Opening the same one again leaves the old
    // contents visible while they are refreshed, and after a failure the state stays 'failed'
    // until the new attempt succeeds.
    if (this.of !== dbId) {
      this.of = dbId;
      this.state.set('waits');
      this.transactions.set(undefined);
    }
    try {
      // Only those who may edit cause a wallet to be created, and only when fetching it has
      // failed. Others go straight to reading.
      if (this.office.canEdit)
        await this.wallets
          .getWallet('company', dbId)
          .catch(() => this.wallets.getCreateWallet('company', dbId));
      // The entries are the same for each company, so they are read once and kept; an empty result
      // is tried again at the next opening.
      if (!this.forSale().length) this.forSale.set(await readShop(this.office.page));
      await this.getWalletContents();
      // A late answer for the previous company must not open, or fail, the one now on screen.
      if (dbId === this.office.dbId) this.state.set('open');
    } catch (error) {
      console.warn('The company’s wallet is not known.', error);
      if (dbId === this.office.dbId) this.state.set('failed');
    }
  }

  async getWalletContents(): Promise<void> {
    const { dbId } = this.office;
    const [tokens, transactions] = await Promise.all([
      this.wallets.getTokenBalance('company', dbId),
      this.wallets.getTransactions(dbId, 'company'),
    ]);
    // Another company's office may have been opened meanwhile.
    if (dbId !== this.office.dbId) return;
    // Amounts by token. A token that the company doesn't hold is missing from the map and counts
    // as 0 below.
    const held = new Map(tokens.map(({ mint_address, ui_amount }) => [mint_address, ui_amount]));
    this.zintels.set(held.get(platform.currency) ?? 0);
    // New objects replace the old entries, so that the signal notices the change and purse is
    // worked out again.
    this.forSale.update((shop) => shop.map((entry) => ({ ...entry, quantity: held.get(entry.token) ?? 0 })));
    this.transactions.set(transactions);
  }

  async buyItem(entry: Goods): Promise<void> {
    const { text } = this;
    const spent = await this.askAmount({
      question: `${text('SHOP_HOW_MANY')}${text(entry.name)}?`,
      most: this.zintels(),
      tooMuch: 'SHOP_TOO_FEW',
      isZeroWrong: true,
    });
    if (!spent) return;
    const [from, to] = [this.world, this.own];
    // What is typed is the currency to spend, not the number of goods. At a cost of 0.1, spending
    // 3 would give 30; rounding keeps the quantity whole.
    const quantity = Math.round(spent / entry.cost);
    await this.move(
      () => this.wallets.makePurchaseTransfer({ from, to, token: entry.token, quantity }, spent),
      ['SHOP_BUSY', 'SHOP_DONE', 'SHOP_FAILED'],
    );
  }

  /** Asks what somebody of the company is to get. */
  async transferItensToWorker(worker: CompanyWorker): Promise<void> {
    // Refreshes the amounts first, as they become the upper limit in transferToken.
    await this.open();
    if (this.state() === 'failed') {
      await this.office.page.dialogs.fail(this.text('REFUSED_unknown'));
      return;
    }
    const options = this.purse().map(({ token, name }) => ({ value: token, label: this.text(name) }));
    const { confirmed, values } = await this.office.page.dialogs.ask({
      title: this.text('PASS_WHAT'),
      inputs: [
        { name: 'token', label: this.text('PASS_TOKEN'), kind: 'choice', options, value: options[0]!.value },
      ],
      confirm: this.text('PASS_NEXT'),
      cancel: this.text('CANCEL'),
    });
    if (confirmed) await this.transferToken(worker, String(values['token']));
  }

  async transferToken(worker: CompanyWorker, token: string): Promise<void> {
    const entry = this.purse().find((one) => one.token === token);
    if (!entry) return;
    const quantity = await this.askAmount({
      question: `${this.text('PASS_HOW_MANY')}${this.text(entry.name)}${this.text('PASS_TO')}${worker.full_name ?? ''}?`,
      most: entry.quantity,
      tooMuch: 'PASS_TOO_FEW',
      confirm: 'PASS_SEND',
    });
    if (!quantity) return;
    const transfer: Transfer = { from: this.own, to: { kind: 'user', id: worker.uid }, token, quantity };
    // Goods with a recipe also send the finished item and the place where it goes. The currency
    // has no recipe and moves as a bare token.
    if (entry.recipe) {
      transfer.item = entry.recipe.toItem().storedForm();
      transfer.target = [worker.uid, 'user-container'];
    }
    await this.move(
      () => this.wallets.makeTokenTransfer(transfer),
      ['PASS_BUSY', 'PASS_DONE', 'PASS_FAILED'],
    );
  }

  /** Fetches the currency that a card has paid for. */
  async tradeForZintels(transaction: WalletTransaction): Promise<void> {
    if (this.changing()) return;
    // Set before the first wait, so a second click is turned away while a conversion runs.
    this.changing.set(transaction.id);
    await this.move(
      () => this.wallets.transactionToZintel(transaction, 'company'),
      ['SHOP_BUSY', 'WALLET_CONVERTED', 'WALLET_BUSY'],
    );
    this.changing.set('');
  }

  /** Buys currency by card. */
  async makePurchase(): Promise<void> {
    const charged = () => void this.getWalletContents().catch(() => this.state.set('failed'));
    await this.office.page.open.open('cardModal', { param: { wallet: this.own, charged } });
  }

  private readonly text = (key: TextKey) => this.texts.instant(key);

  /**
   * Read anew at each use, since the office's company can change during this object's life.
   */
  private get own() {
    return { kind: 'company', id: this.office.dbId } as const;
  }

  private readonly world = { kind: 'event', id: DEFAULT_WORLD } as const;

  /** A whole number that the company can pay; undefined when nothing is to move. */
  private async askAmount(asked: {
    question: string;
    most: number;
    tooMuch: TextKey;
    confirm?: TextKey;
    isZeroWrong?: boolean;
  }): Promise<number | undefined> {
    const { question, most, tooMuch, confirm = 'SHOP_BUY', isZeroWrong } = asked;
    const { confirmed, values } = await this.office.page.dialogs.ask({
      title: question,
      inputs: [{ name: 'amount', label: this.text('SHOP_AMOUNT'), kind: 'number' }],
      cancel: this.text('CANCEL'),
      confirm: this.text(confirm),
      // Gives the text of a complaint, or undefined when there is none. A blank field passes, and
      // so does 0 unless isZeroWrong is set; both then move nothing.
      work: async ({ amount }) => {
        const count = wholeNumber(amount);
        if (String(amount).trim() === '') return undefined;
        if (!count && isZeroWrong) return this.text('SHOP_NO_NUMBER');
        if (count < 0) return this.text('SHOP_NEGATIVE');
        return count > most ? this.text(tooMuch) : undefined;
      },
    });
    // Cancelled, unreadable and 0 all become undefined, so callers need a single test. "2.9"
    // counts as 2.
    return (confirmed && wholeNumber(values['amount'])) || undefined;
  }

  private async move(work: () => Promise<unknown>, [busy, done, failed]: [TextKey, TextKey, TextKey]) {
    const { page } = this.office;
    const fault = await whileMoving(page, { title: 'SHOP_WAIT', text: busy, failed }, work);
    // Not waited for, so the contents are read again while the message still stands, after a fault
    // as well as a success.
    void (fault ? page.dialogs.fail(fault) : page.dialogs.succeed(this.text(done)));
    await this.getWalletContents().catch(() => this.state.set('failed'));
  }
}
