import { Refusal } from './refusal';

/** Wallets count in whole billionths, so that no sum is ever rounded. */
const UNITS = 1e9;

/** An amount as people write it, in units. Refuses what nobody can hand over: nothing, less than nothing, part of a unit. */
export function unitsOf(amount: number): number {
  const units = Math.round(amount * UNITS);
  const exact = Math.abs(units / UNITS - amount) <= Math.abs(amount) * 1e-15;
  if (!(units > 0) || !Number.isSafeInteger(units) || !exact) throw new Refusal('wrongAmount');
  return units;
}

export const amountOf = (units: number): number => units / UNITS;

/** How many things: a whole number from 1 on. */
export function piecesOf(quantity: number): number {
  if (!Number.isSafeInteger(quantity) || quantity < 1) throw new Refusal('wrongAmount');
  return quantity;
}
