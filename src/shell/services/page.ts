import { inject, Injectable } from '@angular/core';
import type { Stores } from '../../backend/stores';
import type { Language } from '../../model/user';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { Openers } from '../kit/openers/openers.service';
import { Toasts } from '../kit/toasts/toasts.service';
import type { TextKey } from '../texts/keys';
import { TranslationService } from '../texts/translation.service';
import { AccountService } from './account.service';
import { AppDataService } from './app-data.service';
import { CompanyService } from './company.service';
import { type Go, goFrom } from './go';
import { WalletService } from './wallet.service';

/**
 * What every page of the shell works with, whether a world is open on it or not. Functions ask for the part that they
 * need (`Pick<Page, 'dialogs' | 'text'>`), so that each can be tried without a page. Its route needs `backendReady`.
 */
@Injectable({ providedIn: 'root' })
export class Page {
  readonly dialogs: Pick<Dialogs, 'ask' | 'show' | 'wait' | 'fail' | 'succeed'> = inject(Dialogs);
  /** Short notes that ask for nothing. */
  readonly toasts: Pick<Toasts, 'show' | 'hold' | 'remove'> = inject(Toasts);
  /** Dialogs and hidden buttons of other screens, by id. */
  readonly open: Omit<Openers, 'loaded' | 'registerModal' | 'endAsking'> = inject(Openers);
  /** Reads, watches and saves. What takes more than that has a function of its own in `src/backend/records`. */
  readonly backend: Stores = inject(CompanyService);
  /** The page's shared state. */
  readonly state: AppDataService = inject(AppDataService);
  readonly accounts: AccountService = inject(AccountService);
  readonly wallets: Pick<
    WalletService,
    'ensure' | 'getTokenBalance' | 'makePurchaseTransfer' | 'refresh' | 'skills'
  > = inject(WalletService);
  readonly go: Go = goFrom(this.state);
  /** What the platform says, in the user's language. */
  readonly text: (key: TextKey) => string;
  /** The one that the user reads by now. */
  readonly language: () => Language;

  constructor() {
    const texts = inject(TranslationService);
    this.text = (key) => texts.instant(key) ?? '';
    this.language = () => texts.inUse;
  }
}
