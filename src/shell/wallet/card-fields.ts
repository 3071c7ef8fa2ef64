import { SMALLEST_PURCHASE } from '../../model/money';
import type { Card } from '../../backend/cards';
import type { TextKey } from '../texts/keys';

export type CardField = keyof Card | 'quantity';

/** As the cards' networks call themselves. */
export const BRANDS = [
  'VISA',
  'MASTER',
  'AMEX',
  'ELO',
  'AURA',
  'DINERS',
  'JCB',
  'DISCOVER',
  'HIPERCARD',
  'HIPER',
] as const;

/** Four groups of four digits, parted by points. */
export function cardNumber(typed: string): string {
  const digits = typed.replace(/\D/g, '').slice(0, 16);
  return digits.match(/\d{1,4}/g)?.join('.') ?? '';
}

/** Month and year: 04/2031. A year of two digits, as browsers fill it in, is one of this century. */
export function cardExpiry(typed: string): string {
  const digits = typed.replace(/\D/g, '').slice(0, 6);
  return digits.length > 2 ? `${digits.slice(0, 2)}/${digits.slice(2)}` : digits;
}

export const wholeYear = (expiry: string): string => expiry.replace(/^(\d\d)\/(\d\d)$/, '$1/20$2');

export const securityCode = (typed: string): string => typed.replace(/\D/g, '').slice(0, 3);

/** The first thing that is wrong, if anything is. */
export function cardFault(card: Card, quantity: number): { field: CardField; text: TextKey } | undefined {
  if (!card.holder.trim()) return { field: 'holder', text: 'CARD_COMPONENT_6' };
  if (card.number.length < 19) return { field: 'number', text: 'CARD_COMPONENT_7' };
  if (card.cvv.length < 3) return { field: 'cvv', text: 'CARD_COMPONENT_8' };
  if (!/^(0[1-9]|1[0-2])\/2\d{3}$/.test(card.expiration))
    return { field: 'expiration', text: 'CARD_COMPONENT_9' };
  if (!(quantity >= SMALLEST_PURCHASE)) return { field: 'quantity', text: 'CARD_COMPONENT_10' };
  return undefined;
}
