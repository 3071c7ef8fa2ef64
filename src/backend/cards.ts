import type { WalletKind, WalletTransaction } from '../catalogue';
import { call, CallRefused } from './call';
import type { PlatformConfig } from './config';

export interface Card {
  holder: string;
  number: string;
  expiration: string;
  cvv: string;
  brand: string;
}

interface Order {
  quantity: number;
  kind: WalletKind;
  id: string;
  /** Asked for again with the same one, the card is charged once: each time it comes by another token. */
  request: string;
}

/**
 * Pays for the platform's money. The card goes to the payment provider alone, who gives a token for it; our server
 * gets the token. Answers with the payment, which is still to be turned into money.
 */
export async function chargeCard(
  { cardTokens }: Pick<PlatformConfig, 'cardTokens'>,
  { holder, brand, number, expiration, cvv }: Card,
  order: Order,
): Promise<WalletTransaction> {
  if (!cardTokens) throw new Error('This platform takes no cards.');
  const body = JSON.stringify({ number: number.replace(/\D/g, ''), expiration, cvv });
  const answer = await fetch(cardTokens, { method: 'POST', body, credentials: 'omit' });
  if (!answer.ok) throw new CallRefused(answer.status, 'The provider refused the card.', 'declined');
  const { token } = (await answer.json()) as { token: string };
  const { result } = await call('buyZintels', { ...order, token, holder, brand });
  return result;
}
