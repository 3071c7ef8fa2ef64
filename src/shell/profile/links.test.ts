/*
 * Checks how typed names become page addresses and typed digits become phone numbers. Whatever
 * doesn't contain the network's domain is encoded as a name, so even a script's address ends up
 * behind the network's own.
 */
import { expect, test } from 'vitest';
import { pageAddress, phoneNumber } from './links';

test.each([
  ['instagram', '@ana.rosa', 'https://www.instagram.com/ana.rosa'],
  ['instagram', 'instagram.com/ana', 'instagram.com/ana'],
  ['linkedIn', ' ana ', 'https://www.linkedin.com/in/ana'],
  ['linkedIn', 'javascript:alert(1)', 'https://www.linkedin.com/in/javascript%3Aalert(1)'],
  ['linkedIn', '  ', ''],
] as const)('%s: %j leads to %j', (network, typed, address) => {
  expect(pageAddress(network, typed)).toBe(address);
});

test('phone numbers of other countries stay as they were typed', () => {
  // The last one has twelve digits and a plus; either is enough to leave it alone.
  expect(['11987654321', '(11) 98765-4321', '+44 7700 900123'].map(phoneNumber)).toEqual([
    '(11) 98765-4321',
    '(11) 98765-4321',
    '+44 7700 900123',
  ]);
});
