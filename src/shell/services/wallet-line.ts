import type { WalletTransaction } from '../../catalogue';
import { saidIn } from '../../model/texts/wording';
import type { Language } from '../../model/user';
import type { TextKey } from '../texts/keys';
import { momentText } from './date-text';
import './wallet-line.texts';

/** What a line of the history says first. */
export function headingOf({ reason, amount }: Pick<WalletTransaction, 'reason' | 'amount'>): TextKey {
  return reason === 'vendor' && amount > 0 ? 'LEDGER_sold' : `LEDGER_${reason}`;
}

/** Whom and what it was about, and when. */
export function detailOf({ about, things, at, payment }: WalletTransaction, language: Language): string {
  const bought = things.map(({ name, quantity, wording }) => {
    const said = saidIn(wording, language, name);
    return quantity > 1 ? `${quantity} × ${said}` : said;
  });
  const card = payment?.last4 && `•••• ${payment.last4}`;
  // A plot is what is bought and what it is about.
  const said = new Set([bought.join(', '), about, card, momentText(at, language)].filter(Boolean));
  return [...said].join(' · ');
}
