/*
 * Checks how typed card data is brought into shape and in which order a card's faults are told.
 */
import { expect, test } from 'vitest';
import { cardExpiry, cardFault, cardNumber, wholeYear } from './card-fields';

test.each([
  [cardNumber, '4111 1111-11', '4111.1111.11'],
  [cardNumber, '41111111111111119', '4111.1111.1111.1111'],
  [cardExpiry, '1', '1'],
  [cardExpiry, '122', '12/2'],
  [cardExpiry, '12/20304', '12/2030'],
  [wholeYear, '12/30', '12/2030'],
  [wholeYear, '12/2030', '12/2030'],
])('%o writes %s as %s', (write, typed, written) => expect(write(typed)).toBe(written));

test('only the first thing that is missing is told', () => {
  const card = { holder: '', number: '', expiration: '', cvv: '', brand: '' };
  const told = [];
  const repairs = [
    { holder: 'A' },
    { number: '4111.1111.1111.1111' },
    { cvv: '123' },
    { expiration: '12/2030' },
  ];
  // The repairs add up on one card, so a round gets as far as the next check; the empty one shows
  // the first fault. With 9 the quantity stays too small to the end.
  for (const repair of [{}, ...repairs]) {
    Object.assign(card, repair);
    told.push(cardFault(card, 9)?.field);
  }
  expect(told).toEqual(['holder', 'number', 'cvv', 'expiration', 'quantity']);
  expect(cardFault(card, 10)).toBeUndefined();
});
