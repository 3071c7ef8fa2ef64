import type { WalletKind } from '../../catalogue';

/** Another wallet than the user's own that a card fills. */
export interface Filling {
  wallet: { kind: WalletKind; id: string };
  /** Called whenever a card was charged: also where the money is still to be fetched. */
  charged(): void;
}
