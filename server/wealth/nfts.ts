import { newId } from '../../src/model/ids';
import type { Fields } from '../contracts';
import type { Deal } from './deal';
import { nameOf, type Account } from './money';
import { Refusal } from './refusal';

/** A token of which there is one: a plot, a building, a work. */
export interface Unique {
  mint: string;
  /** The one wallet that it is in. */
  holder: string;
  name: string;
  image: string;
  description: string;
  /** Address of its metadata document. */
  uri: string;
  attributes: { trait_type: string; value: unknown }[];
}

export const uniqueAt = (mint: string) => `nfts/${mint}`;

/** An address for a new one. Draw it before the step, which may run again. */
export const newMint = (): string =>
  `nft${newId()}${Math.random().toString(36).slice(2)}`.replace(/\W/g, '').padEnd(44, '1').slice(0, 44);

export async function handOver(deal: Deal, mint: string, from: Account, to: Account): Promise<void> {
  const found = (await deal.get(uniqueAt(mint))) as unknown as Unique | undefined;
  if (found?.holder !== nameOf(from)) throw new Refusal('taken');
  deal.set(uniqueAt(mint), { ...found, holder: nameOf(to) } as unknown as Fields);
  const { name, image: thumbnail } = found;
  deal.note({ from: nameOf(from), to: nameOf(to), token: mint, quantity: 1, name, thumbnail });
}
