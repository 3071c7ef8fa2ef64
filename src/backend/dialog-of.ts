import type { NpcDialog } from '../model/npc';
import { call } from './call';

/** What somebody says is asked for again after so many milliseconds: their record may have been edited. */
const KEPT = 120_000;

interface Kept {
  at: number;
  record: Promise<NpcDialog>;
}

const records = new Map<string, Kept>();

/** What a character says: a company's own one, else the one that everybody knows. Asked for ahead, it is there at the first word. */
export function dialogOf(npc: string, company?: unknown): Promise<NpcDialog> {
  const own = typeof company === 'string' && company ? { company } : {};
  const name = `${own.company ?? ''}/${npc}`;
  const known = records.get(name);
  if (known && performance.now() - known.at < KEPT) return known.record;
  const record = call('getNPC', { nid: npc, ...own });
  records.set(name, { at: performance.now(), record });
  // Nobody stays silent because of one fault.
  record.catch(() => records.delete(name));
  return record;
}
