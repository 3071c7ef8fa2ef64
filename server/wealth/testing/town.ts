/*
 * Simulates a crowd that trades over the same few things, to put deals under strain. `found` hands
 * out the money and cups, `live` lets everybody take turns at once, and `sums` counts what there
 * is, which trading must not change. Found a store only once: those orders carry no request, so a
 * second call would give everything again.
 */
import { setImmediate } from 'node:timers/promises';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import type { Documents } from '../../contracts';
import { bagOf, makeItem, moveItem, pay, person, roomOf, settle, stockOf, world } from '..';
import { held } from '../money';

export const MONEY = 12.3;
export const PIECES = 60;
const home = world(DEFAULT_WORLD);
const ground = roomOf('wild');
const stalls = ['stall0', 'stall1'].map(stockOf);
const cup = { name: 'Cup', tokenId: 'cup', cost: 0.1 };

/** People who buy, drop, collect and give without pause, most of it twice. For tests. */
export class WildTown {
  readonly people: readonly string[];

  constructor(
    private readonly documents: Documents,
    people = 20,
    /** Gives the same life again. */
    private luck = 7,
  ) {
    // The names are the same in every process, so a town made later over the same data finds the
    // same bags.
    this.people = Array.from({ length: people }, (_, at) => `wild${at}`);
  }

  async found(): Promise<void> {
    const order = { by: 'test', reason: 'start' } as const;
    for (const uid of this.people)
      await settle(this.documents, order, (deal) => pay(deal, home, person(uid), MONEY));
    for (const stall of stalls)
      await settle(this.documents, order, (deal) => makeItem(deal, home, stall, cup, PIECES));
  }

  /** So many turns for everybody at once. `done` hears of each request that was carried out. */
  async live(turns: number, done?: (request: string) => void): Promise<void> {
    // The time keeps a later run on the same data from repeating request ids, which would be
    // answered from the ledger without moving anything.
    const run = `${Date.now()}`;
    const lives = this.people.map(async (uid, at) => {
      for (let turn = 0; turn < turns; turn++) {
        const request = `${run}-${at}-${turn}`;
        // Refusals wait for nothing: whoever hears only those must not hold up the others.
        await setImmediate();
        const deed = await this.plan(uid, request);
        // Both run the same plan under one request, so it may take effect only once. `allSettled`
        // lets a refused turn pass without ending that person's life.
        const [first] = await Promise.allSettled([deed(), deed()]);
        if (first.status === 'fulfilled') done?.(`${uid}_${request}`);
      }
    });
    await Promise.all(lives);
  }

  /** Everything that there is, wherever it lies. */
  async sums(): Promise<{ money: number; pieces: number }> {
    const places = [ground, ...stalls, ...this.people.map((uid) => bagOf(uid))];
    const things = await Promise.all(places.map(({ path }) => this.documents.list(path)));
    const pieces = things.flatMap((all) => [...all.values()]).map(({ quantity }) => Number(quantity));
    const wallets = [...(await this.documents.list('wallets')).values()];
    const units = wallets.flatMap((wallet) => Object.values(held(wallet)));
    // Zero counts as a fault too, since emptied balances and stacks are removed; put this way, the
    // test also catches NaN.
    if ([...units, ...pieces].some((amount) => !(amount > 0)))
      throw new Error('Somebody has less than nothing.');
    const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0);
    return { money: sum(units) / 1e9, pieces: sum(pieces) };
  }

  private async plan(uid: string, request: string): Promise<() => Promise<unknown>> {
    const stall = this.any(stalls);
    const [from, to] = this.any([
      [stall, bagOf(uid)],
      [bagOf(uid), ground],
      [ground, bagOf(uid)],
      [undefined, undefined],
    ]);
    // Read outside the deal, so others often reach for the same thing, and it may be gone by the
    // time the deal runs.
    const thing = from && ([...(await this.documents.list(from.path)).keys()][0] ?? 'none');
    const [quantity, amount] = [this.any([1, 2]), this.any([0.7, 3, 11.1])];
    const other = person(this.any(this.people));
    return () =>
      settle(this.documents, { by: uid, reason: 'trade', request }, async (deal) => {
        if (from && to) await moveItem(deal, from, to, thing!, quantity);
        // Buying two cups costs 0.2, a turn without things gives the whole amount, and dropping or
        // collecting is free. If the payer has too little, the move above is undone as well.
        if (!from || from === stall) await pay(deal, person(uid), other, from ? 0.1 * quantity : amount);
      });
  }

  private any<T>(list: readonly T[]): T {
    // From 7 comes 337897, which picks the second of two stalls. The product stays below 2^53 and
    // so exact; a `luck` of 0 would stay 0.
    this.luck = (this.luck * 48271) % 2147483647;
    return list[this.luck % list.length]!;
  }
}
