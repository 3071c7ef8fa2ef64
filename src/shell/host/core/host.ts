import type { DeliveredRoom } from '../../../model/room';
import type { Dialogs } from '../../kit/dialogs/dialogs.service';
import type { Openers } from '../../kit/openers/openers.service';
import type { Toasts } from '../../kit/toasts/toasts.service';
import type { TextKey } from '../../texts/keys';
import type { AccountService } from '../../services/account.service';
import type { AppDataService } from '../../services/app-data.service';
import type { CompanyService } from '../../services/company.service';
import type { WalletService } from '../../services/wallet.service';
import type { Presence } from '../presence/presence';
import type { Talk } from '../talk/talk';
import type { Go } from './go';
import type { HostView } from './view';
import type { WorldPort } from './world-port';

/**
 * What everything around a world works with. Handlers and feeds reach the page through the first five alone, so that
 * each can be tried without one.
 */
export interface Host {
  world: WorldPort;
  dialogs: Pick<Dialogs, 'ask' | 'show' | 'wait' | 'fail' | 'succeed'>;
  /** Short notes that ask for nothing. */
  toasts: Pick<Toasts, 'show'>;
  /** Dialogs and hidden buttons of other screens, by id. */
  open: Pick<Openers, 'open' | 'close' | 'knows' | 'register'>;
  go: Go;
  backend: CompanyService;

  /** The page's shared state. */
  state: AppDataService;
  accounts: AccountService;
  wallets: Pick<WalletService, 'ensure' | 'skills'>;
  talk: Talk;
  view: HostView;
  text(key: TextKey): string;
  /** The open world page has gone over to another room by itself: the visit goes with it. */
  follow(room: DeliveredRoom | string): Promise<void>;
  /** Runs what comes often and changes nothing on the shell's screen, so that no view is drawn anew for it. */
  quietly<T>(task: () => T): T;
  /** The user's presence in the present room. */
  presence?: Presence;
}
