import { documents } from '../../../../src/catalogue';
import type { Crafted } from '../../../../src/catalogue';
import type { Deal } from '../../../wealth';

/** Who may work somewhere how often. */
export interface Pause {
  /** What is worked at. */
  at: string;
  limit: number;
  /** Milliseconds after the first time, when all begins anew. */
  period: number;
}

/** Counts the attempt; or says until when there is nothing more to be had. */
export async function rest(
  deal: Deal,
  uid: string,
  { at, limit, period }: Pause,
  now: number,
): Promise<Crafted['rests']> {
  const place = documents.harvests().at(uid).path;
  const all = ((await deal.get(place)) ?? {}) as Record<string, { since: number; count: number }>;
  const recent = Object.entries(all).filter(([id, { since }]) => id !== at && now - since < period);
  const before = all[at];
  const { since, count } = before && now - before.since < period ? before : { since: now, count: 0 };
  if (count >= limit) return { until: since + period, limit };
  deal.set(place, { ...Object.fromEntries(recent), [at]: { since, count: count + 1 } });
  return undefined;
}
