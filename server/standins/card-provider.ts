import { randomUUID } from 'node:crypto';
import type { Documents, RequestHandler } from '../contracts';
import { HttpFault, answer, parseObject, readBody, sendJson } from '../web/http';

/** Where pages hand in a card. In production this is the payment provider's own address. */
export const cardTokens = '/standins/card-tokens';

/** The cards that the stand-in knows. Every other one is declined. */
const approved = '4111111111111111';
const minutesValid = 10;

interface Card {
  last4: string;
  approved: boolean;
}

const cards = new Map<string, Card>();

/**
 * Plays the payment provider: a page hands it the card and gets a token, with which the platform charges the card
 * without ever seeing it. Nothing of a card is kept but its last digits.
 */
export const serveCardProvider: RequestHandler = (request, response, url) => {
  if (url.pathname !== cardTokens) return false;
  return answer(request, response, async () => {
    if (request.method !== 'POST') throw new HttpFault(405, 'Use POST.');
    const { number, expiration, cvv } = parseObject(await readBody(request, 2000));
    const digits = String(number).replace(/\D/g, '');
    if (!isCard(digits) || !isAhead(String(expiration)) || !/^\d{3}$/.test(String(cvv)))
      throw new HttpFault(400, 'There is no such card.');
    const token = `card_${randomUUID()}`;
    cards.set(token, { last4: digits.slice(-4), approved: digits === approved });
    setTimeout(() => cards.delete(token), minutesValid * 60_000).unref();
    sendJson(response, { token });
  });
};

/** Sixteen digits of which the last fits the others. */
function isCard(digits: string): boolean {
  const sum = [...digits].reverse().reduce((all, digit, at) => {
    const value = Number(digit) * (at % 2 ? 2 : 1);
    return all + (value > 9 ? value - 9 : value);
  }, 0);
  return digits.length === 16 && sum % 10 === 0;
}

/** Month and year, not yet over. */
function isAhead(expiration: string): boolean {
  const [, month = '0', year = '0'] = /^(\d{2})\/(\d{4})$/.exec(expiration) ?? [];
  const valid = Number(month) >= 1 && Number(month) <= 12;
  return valid && Date.UTC(Number(year), Number(month)) > Date.now();
}

export interface Charge {
  approved: boolean;
  last4: string;
}

/** Charges a card. The same `key` never charges twice: it answers as before. */
export async function charge(
  documents: Documents,
  key: string,
  { token, cents }: { token: string; cents: number },
): Promise<Charge> {
  return documents.step(async (step) => {
    const before = await step.get(`cardCharges/${key}`);
    if (before) return before as unknown as Charge;
    const made = cards.get(token) ?? { approved: false, last4: '' };
    step.set(`cardCharges/${key}`, { ...made, cents });
    return made;
  });
}

/** What became of a charge whose answer never arrived. */
export async function chargeOf(documents: Documents, key: string): Promise<Charge | undefined> {
  return (await documents.get(`cardCharges/${key}`)) as unknown as Charge | undefined;
}
