import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { amountOf, unitsOf } from './amounts';
import type { Deal } from './deal';
import { Refusal } from './refusal';

export type AccountKind = 'user' | 'skills' | 'event' | 'company' | 'npc' | 'bank';

/** Whose money it is. */
export interface Account {
  kind: AccountKind;
  id: string;
}

export const person = (uid: string): Account => ({ kind: 'user', id: uid });
export const world = (event: string): Account => ({ kind: 'event', id: event });
/** What people pay for in the money outside comes from here. */
export const bank: Account = { kind: 'bank', id: 'cards' };

export const nameOf = ({ kind, id }: Account) => `${kind}_${id}`;
export const walletOf = (account: Account) => `wallets/${nameOf(account)}`;

/** What a wallet holds, in units by token. */
export function held(wallet: Fields | undefined): Record<string, number> {
  return (wallet?.held ?? {}) as Record<string, number>;
}

const unitsIn = (wallet: Fields | undefined, token: string): number =>
  Object.hasOwn(held(wallet), token) ? Number(held(wallet)[token]) : 0;

/** What an account has of a token; the platform's currency where none is named. */
export async function balanceOf(
  deal: Pick<Deal, 'get'>,
  account: Account,
  token = platform.currency,
): Promise<number> {
  return amountOf(unitsIn(await deal.get(walletOf(account)), token));
}

/**
 * Moves an amount (12.5, as people write it) of a token, of the platform's currency where none is named. Refuses
 * when the payer has less. Who issues a token (see `issues`) never runs out of it.
 */
export async function pay(
  deal: Deal,
  from: Account,
  to: Account,
  amount: number,
  token = platform.currency,
): Promise<void> {
  const units = unitsOf(amount);
  await change(deal, from, token, -units);
  await change(deal, to, token, units);
  deal.note({ from: nameOf(from), to: nameOf(to), token, quantity: units });
}

/**
 * The platform's money is put into circulation by the bank, for money from outside, and by the platform's own world.
 * Every other token belongs to the world that gave the first of it. Issuers keep no balance: what they gave is in the
 * ledger.
 */
async function issues(deal: Deal, account: Account, token: string, gives: boolean): Promise<boolean> {
  if (token === platform.currency)
    return account.kind === 'bank' || (account.kind === 'event' && account.id === DEFAULT_WORLD);
  return account.kind === 'event' && isIssuer(deal, account, token, gives);
}

/** Whether a token is that world's; whoever `gives` the first of it makes it theirs. */
export async function isIssuer(deal: Deal, world: Account, token: string, gives = true): Promise<boolean> {
  const path = `tokens/${token}`;
  const known = await deal.get(path);
  if (!known && gives) deal.set(path, { issuer: nameOf(world) });
  return known ? known.issuer === nameOf(world) : gives;
}

async function change(deal: Deal, account: Account, token: string, units: number): Promise<void> {
  if (await issues(deal, account, token, units < 0)) return;
  const path = walletOf(account);
  const wallet = await deal.get(path);
  const left = unitsIn(wallet, token) + units;
  if (left < 0) throw new Refusal('notEnough');
  if (!Number.isSafeInteger(left)) throw new Refusal('tooMuch');
  const { [token]: _, ...others } = held(wallet);
  deal.set(path, { ...wallet, ...account, held: left ? { ...others, [token]: left } : others });
}
