import { documents } from '../../../src/catalogue';
import { Attempts } from '../../accounts/attempts';
import { checkIn, eventsOf, participantsOf, ticketedRoom } from '../../standins/ticketing';
import { HttpFault, machineOf } from '../../web/http';
import { settle } from '../../wealth';
import { defineFunction } from '../registry';
import { giveKey } from './things/keys';
import { worldOf } from '../../../src/model/rights';
import type { RoomRecord } from '../../../src/model/room';

/** Numbers that a machine may guess before it has to wait. */
const tries = new Attempts(10, 5 * 60_000);

defineFunction('makeSymplaCheckin', async (asked, { platform, read, request, signedIn }) => {
  const caller = signedIn('guests too');
  const machine = machineOf(request);
  if (tries.tooMany(machine)) throw new HttpFault(429, 'Too many tickets that were not valid.');
  tries.count(machine);
  const { token, event } = asked.room
    ? await ticketedRoom(platform.documents, asked.room)
    : { token: asked.token ?? '', event: asked.eventId };
  const { uid } = caller;
  const { name } = await settle(
    platform.documents,
    { by: uid, reason: 'gift', about: event },
    async (deal) => {
      const sold = await checkIn(deal, { token, event, number: asked.ticketId, uid });
      const room = asked.room && !caller.guest && (await deal.get(documents.rooms().at(asked.room).path));
      if (room && room.key)
        await giveKey(deal, uid, {
          id: asked.room!,
          key: String(room.key),
          event: worldOf(room),
          wording: room.wording as RoomRecord['wording'],
        });
      return sold;
    },
  );
  tries.clear(machine);
  // The ticket lets its user in; it never makes them somebody else.
  const record = caller.guest ? undefined : await read(documents.users().at(caller.uid));
  return record ?? { uid: caller.uid, full_name: name };
});

defineFunction('getSymplaEvents', async ({ token }, { platform, signedIn }) => {
  signedIn();
  return eventsOf(platform.documents, token);
});

defineFunction('getSymplaEventParticipant', async ({ token, eventId }, { platform, signedIn }) => {
  signedIn();
  return participantsOf(platform.documents, token, eventId);
});
