import type { LedgerEntry, Movement } from '../../../src/model/ledger';
import type { Fields } from '../../contracts';
import { hasWorth } from '../../rules/documents/wealth';
import { sources } from '../../wealth/sources';
import { labelOf } from '../told';
import type { Law } from '.';

/** Where things lie that somebody has. */
const THINGS =
  /^(?:(?:user-container|roomObjects|container|company-container)\/[^/]+\/itens|npcs\/[^/]+\/container)\/[^/]+$/;

type Sums = Map<string, number>;
const add = (sums: Sums, kind: string, number: number) => sums.set(kind, (sums.get(kind) ?? 0) + number);

/** Of all people together there is never more of anything, but for what a source has brought by the ledger. */
export const worth = (): Law => {
  const rewarded = new Set<string>();
  return ({ step, changes }) => {
    const grown: Sums = new Map();
    const brought: Sums = new Map();
    for (const { store, path, before, after } of changes) {
      if (store !== 'documents') continue;
      const [was, is] = [before as Fields | undefined, after as Fields | undefined];
      if (path.startsWith('ledger/') && !was && is) note(brought, is as unknown as LedgerEntry);
      for (const [kind, number] of heldIn(path, was)) add(grown, kind, -number);
      for (const [kind, number] of heldIn(path, is)) add(grown, kind, number);
      if (!path.startsWith('user-writs/') || was?.rewarded || !is?.rewarded) continue;
      if (rewarded.has(path)) return [[`worth: a quest pays twice by ${labelOf(step)}`, path]];
      rewarded.add(path);
    }
    for (const [kind, number] of grown) {
      const more = number - (brought.get(kind) ?? 0);
      if (more > 0) return [[`worth: ${labelOf(step)}`, `There are ${more} more of ${kind || 'a thing'}.`]];
    }
    return [];
  };
};

function note(brought: Sums, { reason, movements }: LedgerEntry): void {
  if (!(reason in sources)) return;
  for (const movement of movements) if (isNew(movement)) add(brought, movement.token, movement.quantity);
}

/** Things come from a place, unless a world makes them; money that is put into circulation, from a world or the bank. */
const isNew = ({ from, name }: Movement) =>
  name === undefined ? /^(event|bank)_/.test(from) : !from.includes('/');

function heldIn(path: string, record: Fields | undefined): [kind: string, number: number][] {
  if (!record) return [];
  if (path.startsWith('wallets/')) return Object.entries((record.held ?? {}) as Record<string, number>);
  return THINGS.test(path) && hasWorth(record)
    ? [[String(record.tokenId ?? ''), Number(record.quantity) || 1]]
    : [];
}
