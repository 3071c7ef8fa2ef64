/*
 * Answers one page of a wallet's history, newest first. Ledger entries and card payments are
 * queried side by side, brought into the same line shape, merged by time and cut to a page. Only a
 * keeper's question reaches the payments. `Names` lives for one request and supplies the partner
 * for entries that don't say what they are about.
 */
import { documents as places, type WalletTransaction } from '../../../src/catalogue';
import type { CompanyDocument } from '../../../src/model/company';
import { HISTORY_PAGE, type LedgerEntry } from '../../../src/model/ledger';
import { platform as known } from '../../../src/model/platform';
import { shownName, type UserRecord } from '../../../src/model/user';
import type { Comparison, Documents, Question } from '../../contracts';
import { chargeOf } from '../../standins/card-provider';
import { HttpFault } from '../../web/http';
import { keepsWallet } from '../../wealth';
import { amountOf } from '../../wealth/amounts';
import { nameOf } from '../../wealth/money';
import { defineFunction } from '../registry';
import { transactionOf, type Payment } from './payment';

/** Of the wallets and places in an entry those whose owner has a name. */
const PARTNER = /^(user|company)_/;

/** What a company does with its money is open to everybody, as its balance is; how it pays is not. */
defineFunction('getTransactions', async ({ before, ...wallet }, { caller, platform: { documents } }) => {
  const isKeeper = caller !== undefined && (await keepsWallet(documents, caller.uid, wallet));
  if (!isKeeper && wallet.kind !== 'company') throw new HttpFault(403, "This is somebody else's wallet.");
  const account = nameOf(wallet);
  // `before` is inclusive: asking on with the time of the last line brings that line again, but
  // doesn't skip others from the same moment.
  const newest = (field: string, is: Comparison) =>
    ({
      where: [[field, is, account], ...(before === undefined ? [] : [['at', '<=', before] as const])],
      orderBy: [['at', 'desc']],
      limit: HISTORY_PAGE,
    }) as Question;
  const [entries, payments] = await Promise.all([
    documents.query('ledger', newest('parties', 'array-contains')),
    isKeeper ? documents.query('payments', newest('owner', '==')) : new Map(),
  ]);
  const names = new Names(documents);
  const moved = await Promise.all(
    [...entries].map(async ([id, stored]) => {
      const entry = stored as unknown as LedgerEntry;
      // Takes the first named party besides the wallet itself. For `user_ana`, the parties
      // `user_ana` and `company_mill` give `company_mill`; with `event_x` as the only other party,
      // nothing matches and the line stays without a partner.
      const other = entry.parties.find((party) => PARTNER.test(party) && party !== account);
      const about = entry.about || (other ? await names.of(other) : '');
      return { ...lineOf(id, entry, account), about };
    }),
  );
  // What became of a payment is told by its movement. Those refused are nobody's business any more.
  const waiting = [];
  for (const [id, payment] of payments as Map<string, unknown> as Map<string, Payment>) {
    // An `asked` payment without a charge yields undefined here and is left out, just like one
    // that was declined.
    const { state } = payment;
    // Whatever stopped the server then, without a charge there is nothing to come.
    const isCharged = state === 'asked' ? (await chargeOf(documents, id))?.approved : state === 'paid';
    if (isCharged) waiting.push(transactionOf(id, payment));
  }
  return [...waiting, ...moved].sort((a, b) => b.at - a.at).slice(0, HISTORY_PAGE);
});

/** Whom a line is about, each looked up once. */
class Names {
  private readonly known = new Map<string, Promise<string>>();
  constructor(private readonly store: Documents) {}

  of(party: string): Promise<string> {
    // The map keeps the promise, not the finished name. Lines are built concurrently, so a second
    // one asking for the same party finds the read under way; awaiting before the `set` would let
    // each start its own.
    const name = this.known.get(party) ?? this.read(party);
    this.known.set(party, name);
    return name;
  }

  private async read(party: string): Promise<string> {
    const id = party.replace(PARTNER, '');
    if (party.startsWith('company_')) {
      const company = (await this.store.get(places.companies().at(id).path)) as CompanyDocument | undefined;
      return company?.name ?? '';
    }
    const user = (await this.store.get(places.users().at(id).path)) as UserRecord | undefined;
    return user ? shownName(user) : '';
  }
}

function lineOf(id: string, entry: LedgerEntry, account: string): WalletTransaction {
  const { at, reason, about, movements } = entry;
  // The sign depends on the side the wallet is on. A movement of 5 from `user_ana` to `user_ben`
  // counts -5 for ana and +5 for ben; one between two others, or from a wallet to itself, counts
  // 0. Movements with a name are listed as things instead.
  const units = movements
    .filter(({ token, name }) => token === known.currency && name === undefined)
    .reduce(
      (sum, { from, to, quantity }) => sum + quantity * (Number(to === account) - Number(from === account)),
      0,
    );
  const things = movements.flatMap(({ name, thumbnail = '', quantity, wording }) =>
    name === undefined ? [] : [{ name, thumbnail, quantity, ...(wording && { wording }) }],
  );
  return { id, at, reason, about, amount: amountOf(units), things };
}
