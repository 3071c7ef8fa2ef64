import { newId } from '../../../src/model/ids';
import { CENTS_PER_ZINTEL, LARGEST_PURCHASE, SMALLEST_PURCHASE } from '../../../src/model/money';
import type { Documents, Fields } from '../../contracts';
import { charge, chargeOf } from '../../standins/card-provider';
import { HttpFault } from '../../web/http';
import { bank, keepsWallet, pay, Refusal, settle, type Account } from '../../wealth';
import { nameOf } from '../../wealth/money';
import { defineFunction } from '../registry';
import { transactionOf, type Payment } from './payment';

/**
 * A payment is written down before the card is charged: whatever stops in between, it stays in the history, and
 * `transactionToZintel` carries on where it stopped.
 */
defineFunction('buyZintels', async (question, { signedIn, platform }) => {
  const { uid } = signedIn();
  const { token, brand, quantity, kind, id: owner, request } = question;
  if (quantity < SMALLEST_PURCHASE || quantity > LARGEST_PURCHASE) throw new Refusal('wrongAmount');
  const id = request ? `${uid}_${request}` : `${uid}_${newId()}`;
  const asked: Payment = {
    owner: nameOf({ kind, id: owner }),
    at: Date.now(),
    quantity,
    cents: quantity * CENTS_PER_ZINTEL,
    brand: brand.slice(0, 20),
    last4: '',
    state: 'asked',
  };
  const payment = await platform.documents.step(async (step) => {
    if (!(await keepsWallet(step, uid, { kind, id: owner })))
      throw new HttpFault(403, 'You can only fill a wallet of your own.');
    const before = (await step.get(place(id))) as unknown as Payment | undefined;
    // The card may be charged for it already: another amount, or another's wallet, is another payment.
    if (before && (before.quantity !== quantity || before.owner !== asked.owner))
      throw new Refusal('otherRequest');
    if (!before) step.set(place(id), asked as unknown as Fields);
    return before ?? asked;
  });
  await charge(platform.documents, id, { token, cents: payment.cents });
  return { result: transactionOf(id, await settled(platform.documents, id)) };
});

defineFunction('transactionToZintel', async ({ transaction: { id } }, { signedIn, platform }) => {
  const { uid } = signedIn();
  // First of all: how somebody else's payment went is nobody's business.
  await paidBy(platform.documents, uid, id);
  await settled(platform.documents, id);
  await settle(platform.documents, { by: uid, reason: 'card' }, async (deal) => {
    const { payment, account } = await paidBy(deal, uid, id);
    if (payment.state !== 'paid') return;
    await pay(deal, bank, account, payment.quantity);
    deal.set(place(id), { ...payment, state: 'done' });
  });
});

const place = (id: string) => `payments/${id}`;

/** A payment for a wallet that somebody keeps. Of others it isn't told whether they are there. */
async function paidBy(stored: Pick<Documents, 'get'>, uid: string, id: string) {
  const payment = (await stored.get(place(id))) as unknown as Payment | undefined;
  const [kind, ...rest] = payment?.owner.split('_') ?? [];
  const account = { kind, id: rest.join('_') } as Account;
  if (!payment || !(await keepsWallet(stored, uid, account)))
    throw new HttpFault(404, 'There is no such payment.');
  return { payment, account };
}

/** A payment with what the provider says of its charge. */
async function settled(documents: Documents, id: string): Promise<Payment> {
  const payment = (await documents.get(place(id))) as unknown as Payment | undefined;
  if (!payment) throw new HttpFault(404, 'There is no such payment.');
  const made = payment.state === 'asked' && (await chargeOf(documents, id));
  if (made) {
    const state = made.approved ? 'paid' : 'declined';
    await documents.transact(place(id), (now) =>
      now?.state === 'asked' ? { ...now, state, last4: made.last4 } : now,
    );
  }
  const now = (await documents.get(place(id))) as unknown as Payment;
  if (now.state === 'declined' || now.state === 'asked') throw new Refusal('declined');
  return now;
}
