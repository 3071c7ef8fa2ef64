/*
 * Pins how grouping marks are told from decimal ones: "0.125" stays a fraction because no group
 * starts with zero.
 */
import { expect, test } from 'vitest';
import { amountFrom } from './typed-number';

test.each([
  ['1.000', 1000],
  ['12,500', 12_500],
  ['1.250.000,5', 1_250_000.5],
  ['12,5', 12.5],
  ['0.125', 0.125],
  ['1000.25', 1000.25],
  ['a thousand', NaN],
  ['', NaN],
])('somebody who types "%s" means %d Zintels', (typed, amount) => expect(amountFrom(typed)).toBe(amount));
