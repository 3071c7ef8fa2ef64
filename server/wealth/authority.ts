/*
 * Decides by the kind of account: people answer for their own id, an npc for its `owner` field,
 * and the rest is left to the shared rights rules, fed with documents read through the deal.
 */
import { documents } from '../../src/catalogue';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { runsCompany, runsEvent, runsPlatform, type Grounds } from '../../src/model/rights';
import type { Deal } from './deal';
import type { Account } from './money';

/** Whether somebody may look into a wallet and spend what is in it. */
export async function keepsWallet(
  deal: Pick<Deal, 'get'>,
  uid: string,
  { kind, id }: Account,
): Promise<boolean> {
  const home = (await deal.get(documents.events().at(DEFAULT_WORLD).path)) as Grounds['home'];
  switch (kind) {
    case 'user':
    case 'skills':
      return uid === id;
    case 'event': {
      const event = (await deal.get(documents.events().at(id).path)) as Grounds['event'];
      return runsEvent({ uid }, { event, home });
    }
    case 'company': {
      const company = (await deal.get(documents.companies().at(id).path)) as Grounds['company'];
      return runsCompany({ uid }, { company, home });
    }
    case 'npc':
      // An npc that doesn't exist yields undefined, which equals no uid, so the answer is no.
      return (await deal.get(documents.npcs().at(id).path))?.owner === uid;
    case 'bank':
      return runsPlatform({ uid }, { home });
  }
}
