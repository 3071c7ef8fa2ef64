import { documents, isId } from '../../../src/catalogue';
import { isGuest } from '../../../src/model/ids';
import type { ItemDocument } from '../../../src/model/item';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { HttpFault } from '../../web/http';
import {
  keepsWallet,
  moveItem,
  pay,
  person,
  settle,
  transfer,
  world,
  type Account,
  type Deal,
} from '../../wealth';
import { storeOf } from '../../wealth/transfer';
import { defineFunction } from '../registry';

/** Only who keeps a wallet pays from it. Skills are practised, not handed on. */
async function checkPayer(deal: Deal, uid: string, from: Account): Promise<void> {
  if (from.kind === 'skills' || from.kind === 'npc' || !(await keepsWallet(deal, uid, from)))
    throw new HttpFault(403, 'You can only give away what is yours.');
}

async function checkReceiver(deal: Deal, from: Account, to: Account): Promise<void> {
  const place = { user: documents.users(), event: documents.events(), company: documents.companies() };
  const receives = to.kind in place && !(to.kind === 'user' && isGuest(to.id));
  if (!receives || !(await deal.get(place[to.kind as keyof typeof place].at(to.id).path)))
    throw new HttpFault(404, 'There is nobody who could take this.');
  if (from.kind === to.kind && from.id === to.id) throw new HttpFault(400, 'Giver and taker are the same.');
}

defineFunction('transferToken', async (question, { signedIn, platform }) => {
  const { uid } = signedIn();
  const from = { kind: question.kindFrom, id: question.idFrom };
  const to = { kind: question.kindTo, id: question.idTo };
  const { request, token, quantity } = question;
  return settle(platform.documents, { by: uid, reason: 'transfer', request }, async (deal) => {
    await checkPayer(deal, uid, from);
    await checkReceiver(deal, from, to);
    const item = String((question.item as ItemDocument | null)?.objectId);
    const [source, target] = [storeOf(from), storeOf(to)];
    // The very thing that was chosen, where the giver has it; of the others any with this token.
    if (isId(item) && source && target && (await deal.get(`${source.path}/${item}`)))
      await moveItem(deal, source, target, item, quantity);
    else await transfer(deal, from, to, token, quantity);
    return deal.signature;
  });
});

/** Both sides in one step. The caller keeps both wallets: two people trade by `offerTrade`. */
defineFunction('tokenForTokenTransaction', async (question, { signedIn, platform }) => {
  const { uid } = signedIn();
  const from = { kind: question.kindFrom, id: question.idFrom };
  const to = { kind: question.kindTo, id: question.idTo };
  const { request } = question;
  await settle(platform.documents, { by: uid, reason: 'trade', request }, async (deal) => {
    await checkPayer(deal, uid, from);
    await checkPayer(deal, uid, to);
    await transfer(deal, from, to, question.tokenFrom, question.quantityFrom);
    await transfer(deal, to, from, question.tokenTo, question.quantityTo);
  });
});

/** Rewards come from the functions that know what they are for; by hand, only who runs the platform grants them. */
defineFunction('sendLamports', async ({ uid: receiver, quantity, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const from = world(DEFAULT_WORLD);
  await settle(platform.documents, { by: uid, reason: 'reward', request }, async (deal) => {
    await checkPayer(deal, uid, from);
    await checkReceiver(deal, from, person(receiver));
    await pay(deal, from, person(receiver), quantity / 1e9);
  });
});
