import type { WalletTransaction } from '../../../src/catalogue';

/** A card's payment for the platform's money. */
export interface Payment {
  /** The wallet that it is for. */
  owner: string;
  at: number;
  quantity: number;
  cents: number;
  brand: string;
  last4: string;
  /** Asked for; charged; turned into money; or refused by the provider. */
  state: 'asked' | 'paid' | 'done' | 'declined';
}

export function transactionOf(id: string, payment: Payment): WalletTransaction {
  const { at, quantity, brand, last4, cents, state } = payment;
  const waits = state !== 'done';
  return {
    id,
    at,
    reason: 'card',
    about: '',
    amount: quantity,
    things: [],
    payment: { brand, last4, cents, waits },
  };
}
