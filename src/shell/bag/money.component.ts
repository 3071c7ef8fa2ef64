/*
 * Lists the coins among the recipes with the amount that the user's wallet holds of each. A change
 * of the bag's things or news from the wallet starts a new count, which joins the balances with
 * the recipes by id and fills the signal that the template shows. Counts may overlap, and only the
 * latest one may write.
 */
import { Component, effect, inject, signal, untracked } from '@angular/core';
import { platform } from '../../model/platform';
import { safeUrl } from '../../model/safe-url';
import { WalletService } from '../services/wallet.service';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import { zintelWord } from '../texts/zintels';
import { BagContents } from './contents';

interface Coin {
  id: string;
  name: string;
  thumbnail: string;
  amount: number;
}

/** The currencies that the user has, by their pictures. */
@Component({
  selector: 'bag-money',
  imports: [TranslateModule],
  template: `
    @if (coins().length) {
      <ul [attr.aria-label]="'BAG_MONEY' | translate">
        @for (coin of coins(); track coin.id) {
          <li>
            <img [src]="address(coin.thumbnail)" alt="" />
            <b>{{ coin.amount.toLocaleString(texts.inUse) }}</b> {{ coin.name }}
          </li>
        }
      </ul>
    }
  `,
  styles: `
    ul {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-1) var(--gap-4);
      margin: 0;
      padding: 0;
      list-style: none;
    }

    li {
      display: flex;
      align-items: center;
      gap: var(--gap-1);
      overflow-wrap: anywhere;
    }

    img {
      width: 1.5rem;
      height: 1.5rem;
    }
  `,
})
export class MoneyComponent {
  protected readonly coins = signal<readonly Coin[]>([]);
  protected readonly address = safeUrl;
  protected readonly texts = inject(TranslationService);
  private readonly bag = inject(BagContents);
  private readonly wallets = inject(WalletService);
  /**
   * The number of the latest count; an older one recognises by it that it is out of date.
   */
  private turn = 0;

  constructor() {
    // Whatever comes or goes while the bag is open may have been paid for.
    effect(() => {
      // These two reads only subscribe the effect, their values aren't used. The count itself runs
      // untracked, so that signals read in it don't start it again.
      this.bag.things();
      this.wallets.news();
      untracked(() => void this.count());
    });
  }

  private async count(): Promise<void> {
    const turn = ++this.turn;
    const { recipesKnown, state } = this.bag;
    // A balance that can't be had is taken as an empty list, so the coins appear with 0. The user
    // must be known by now.
    const tokens = await this.wallets.getTokenBalance('user', state.instagramUser!.uid).catch(() => []);
    // This promise doesn't reject, since the bag catches the failure, but without the wait the
    // recipes might still lack the coins.
    await recipesKnown;
    // If a second count starts while the first waits, turn is 2 and the first, holding 1, leaves
    // without writing.
    if (turn !== this.turn) return;
    const coins = state.eventRecipes.filter(({ kind }) => kind === 'coin');
    this.coins.set(
      coins.map(({ id, name, thumbnail }) => {
        // The mint address of a token is the id of its recipe. A coin without a matching token
        // gets 0, and the platform's own currency takes its name from the amount.
        const amount = tokens.find(({ mint_address }) => mint_address === id)?.ui_amount ?? 0;
        return { id, name: id === platform.currency ? zintelWord(amount) : name, thumbnail, amount };
      }),
    );
  }
}
