/*
 * Asks for a ticket number, has the backend check it and starts the page again as the ticket's
 * holder. A waiting dialog stands during the check and ends whether it succeeds or fails. On
 * failure, the status of the refusal picks the message.
 */
import { call, CallRefused } from '../../../backend/call';
import type { UserRecord } from '../../../model/user';
import { handle } from '../core/dispatcher';
import type { Host } from '../core/host';
import { roomAddress } from '../../services/address';
import './tickets.texts';

/** The event's visitors come from a ticketing service: a ticket's number lets its holder in. */
handle('symplaLogin', async (_message, host) => {
  const { dialogs, text } = host;
  const { confirmed, values } = await dialogs.ask({
    title: text('TICKET_TITLE'),
    text: text('TICKET_TEXT'),
    inputs: [{ name: 'ticket', label: text('TICKET_NUMBER') }],
    confirm: text('TICKET_CONFIRM'),
    cancel: text('CANCEL'),
  });
  // A missing value becomes '' and spaces are cut, so ' 12 ' is sent as '12' and a blank field
  // ends here without a call.
  const number = String(values.ticket ?? '').trim();
  if (!confirmed || !number) return;
  const waiting = dialogs.show({
    title: text('TICKET_PROCESSING'),
    text: text('TICKET_WAIT'),
    confirm: null,
  });
  try {
    await enter(number, host);
  } catch (error) {
    // Status 0 has no row in the table, so an error that is no refusal gets the general message.
    const { title, words } = faultOf(error instanceof CallRefused ? error.status : 0);
    // Not awaited, so that the waiting dialog ends at once and not only after this one is
    // answered.
    void dialogs.ask({ title: text(title), text: text(words) });
  } finally {
    waiting.end('replaced');
  }
});

async function enter(ticketId: string, { accounts, go, state }: Host): Promise<void> {
  const { event, room, instagramUser } = state;
  if (!room || !instagramUser) return;
  const record = (await call('makeSymplaCheckin', {
    eventId: room.symplaEvent ?? '',
    ticketId,
    room: room.id,
    ...(event && { vantoraEvent: String(event.id) }),
  })) as Partial<UserRecord>;
  // The uid comes last: whatever the check returns, the record stays that of the present user.
  accounts.remember({ ...instagramUser, ...record, uid: instagramUser.uid });
  // The world begins again, as the ticket's holder.
  go.link(roomAddress(event?.id, room.id), 'instead');
}

const faults = {
  400: { title: 'TICKET_USED', words: 'TICKET_USED_TEXT' },
  401: { title: 'TICKET_REFUSED', words: 'TICKET_REFUSED_TEXT' },
  404: { title: 'TICKET_REFUSED', words: 'TICKET_UNKNOWN_TEXT' },
} as const;

const faultOf = (status: number) =>
  faults[status as keyof typeof faults] ?? ({ title: 'FAIL', words: 'TICKET_FAULT_TEXT' } as const);
