import { documents } from '../../src/catalogue';
import type { Documents, Fields, Step } from '../contracts';
import { HttpFault } from '../web/http';

/** Plays the ticketing service: events with an organiser's token, and the tickets that were sold for them. */
export const ticketedEvent = (event: string) => `ticketing/${event}`;
export const ticket = (event: string, number: string) => `ticketing/${event}/tickets/${number}`;

export interface Ticket {
  name: string;
  email: string;
  /** Who has used it. */
  usedBy?: string;
  cancelled?: boolean;
}

/** Ids of the service stand in paths. */
const isId = (text: string) => /^(?!__)[\w-]{1,60}$/.test(text);

async function organised(store: Pick<Documents, 'get'>, event: string, token: string): Promise<Fields> {
  const found = isId(event) ? await store.get(ticketedEvent(event)) : undefined;
  if (!found || !token || found.token !== token)
    throw new HttpFault(401, 'The token does not open this event.');
  return found;
}

export async function eventsOf(store: Documents, token: string) {
  const found = await store.query('ticketing', { where: [['token', '==', token]] });
  return [...found].map(([id, { name }]) => ({ id, name }));
}

export async function participantsOf(store: Documents, token: string, event: string) {
  await organised(store, event, token);
  const sold = await store.query(`${ticketedEvent(event)}/tickets`, {});
  return [...sold].map(([number, { name, email, usedBy }]) => ({
    ticket_number: number,
    name,
    email,
    checkin: usedBy !== undefined,
  }));
}

/** A ticket lets in once. Of two who use it at the same moment one gets in. */
export async function checkIn(
  step: Pick<Step, 'get' | 'set'>,
  { token, event, number, uid }: { token: string; event: string; number: string; uid: string },
): Promise<Ticket> {
  await organised(step, event, token);
  if (!isId(number)) throw new HttpFault(404, 'There is no such ticket.');
  const [path, sold] = await soldAs(step, event, number);
  if (sold.cancelled) throw new HttpFault(401, 'This ticket is not valid any more.');
  if (sold.usedBy) throw new HttpFault(sold.usedBy === uid ? 400 : 401, 'This ticket has been used.');
  step.set(path, { ...sold, usedBy: uid });
  return sold;
}

/** Tickets are printed in capitals, and phones write small letters. */
async function soldAs(step: Pick<Step, 'get'>, event: string, number: string): Promise<[string, Ticket]> {
  for (const written of new Set([number, number.toUpperCase()])) {
    const path = ticket(event, written);
    const sold = await step.get(path);
    if (sold) return [path, sold as unknown as Ticket];
  }
  throw new HttpFault(404, 'There is no such ticket.');
}

/** Where a room says which event of the ticketing service it belongs to. */
export async function ticketedRoom(store: Documents, room: string) {
  const { symplaToken, symplaEvent } = (await store.get(documents.rooms().at(room).path)) ?? {};
  return { token: String(symplaToken ?? ''), event: String(symplaEvent ?? '') };
}
