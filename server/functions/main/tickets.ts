/*
 * Checks event tickets at the door and lists a seller's events and their participants. A check-in
 * goes through the guard, then through one settlement that marks the ticket and, where a room was
 * named, gives its key. People with an account get the key in their bag; for guests it is noted
 * down until they have one.
 */
import { documents, type Question } from '../../../src/catalogue';
import { SignInGuard } from '../../accounts/sign-in-guard';
import type { Caller, Platform } from '../../contracts';
import { checkIn, eventsOf, participantsOf, ticketedRoom } from '../../standins/ticketing';
import { HttpFault, machineOf } from '../../web/http';
import { settle } from '../../wealth';
import { defineFunction } from '../registry';
import { giveKeyOf, oweKey } from './things/keys';

/** Numbers are guessed as passwords are: a venue has one address for all who come to its door. */
const guard = new SignInGuard();

defineFunction('makeSymplaCheckin', async (asked, { platform, read, request, signedIn }) => {
  const caller = signedIn('guests too');
  const sold = await guard.check(caller.uid, machineOf(request), () => takeTicket(asked, caller, platform));
  if (sold === 'wait') throw new HttpFault(429, 'Too many tickets that were not valid.');
  // The ticket lets its user in; it never makes them somebody else.
  const record = caller.guest ? undefined : await read(documents.users().at(caller.uid));
  // Guests, and accounts without a record, are called by the name on the ticket.
  return record ?? { uid: caller.uid, full_name: sold.name };
});

/** Throws when it isn't valid. */
async function takeTicket(
  asked: Question<'makeSymplaCheckin'>,
  { uid, guest }: Caller,
  platform: Platform,
): Promise<{ name: string }> {
  const { request } = asked;
  // With a room, token and event come from what is kept for that room, and those in the question
  // are ignored. Otherwise the asker names them.
  const { token, event } = asked.room
    ? await ticketedRoom(platform.documents, asked.room)
    : { token: asked.token ?? '', event: asked.eventId };
  // Check-in and key share one deal, so a ticket isn't spent on a key that couldn't be given.
  return settle(platform.documents, { by: uid, reason: 'gift', about: event, request }, async (deal) => {
    const sold = await checkIn(deal, { token, event, number: asked.ticketId, uid });
    if (!asked.room) return sold;
    if (guest) await oweKey(deal, uid, asked.room);
    else await giveKeyOf(deal, uid, asked.room);
    return sold;
  });
}

defineFunction('getSymplaEvents', async ({ token }, { platform, signedIn }) => {
  signedIn();
  return eventsOf(platform.documents, token);
});

defineFunction('getSymplaEventParticipant', async ({ token, eventId }, { platform, signedIn }) => {
  signedIn();
  return participantsOf(platform.documents, token, eventId);
});
