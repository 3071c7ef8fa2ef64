/*
 * Sums up the ledger's movements for each pair of wallet and token, then takes off what the
 * wallets really hold. A pair that doesn't end at zero is reported, unless the wallet is that
 * token's issuer.
 */
import type { LedgerEntry } from '../../src/model/ledger';
import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { Documents } from '../contracts';
import { bank, held, nameOf, world } from './money';

/** Compares every wallet with what the ledger says it should hold. Answers with what differs, in words. */
export async function ledgerFaults(documents: Documents): Promise<string[]> {
  // Read in one step, as a payment between two of these readings would look like a fault.
  const { entries, wallets, tokens } = await documents.step(async (step) => ({
    entries: await step.query('ledger', {}),
    wallets: await step.query('wallets', {}),
    tokens: await step.query('tokens', {}),
  }));
  const expected = new Map<string, number>();
  const add = (wallet: string, token: string, units: number) => {
    const key = `${wallet} ${token}`;
    expected.set(key, (expected.get(key) ?? 0) + units);
  };
  for (const { movements } of entries.values() as Iterable<unknown> as Iterable<LedgerEntry>) {
    for (const { from, to, token, quantity, name } of movements) {
      if (name !== undefined) continue;
      add(from, token, -quantity);
      add(to, token, quantity);
    }
  }
  for (const [wallet, fields] of wallets) {
    // If the ledger gives a wallet 5 and it holds 3, 2 remains: a positive difference means too
    // little in the wallet, a negative one too much.
    for (const [token, units] of Object.entries(held(fields))) add(wallet, token, -units);
  }
  const issuers = new Set([...tokens].map(([token, { issuer }]) => `${issuer as string} ${token}`));
  for (const issuer of [bank, world(DEFAULT_WORLD)]) issuers.add(`${nameOf(issuer)} ${platform.currency}`);
  return [...expected]
    .filter(([key, difference]) => difference !== 0 && !issuers.has(key))
    .map(([key, difference]) => `${key} differs by ${difference}`);
}
