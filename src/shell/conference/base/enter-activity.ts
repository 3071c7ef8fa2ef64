/*
 * Sends the user to the welcome page of a room that still has a place. It supplies roomWithPlace
 * with two lookups, one counting the positions in a room and one reading how many it takes, and
 * acts on the outcome: go there, say that all are full, or say that it could not be found out.
 */
import { documents } from '../../../catalogue';
import type { EventOnAppBean } from '../../../model/agenda';
import { placesIn } from '../../../model/room';
import type { Page } from '../../services/page';
import '../conference.texts';
import { roomWithPlace } from './free-room';

/** Into the first of the activity's rooms that has a place, past the look at camera and microphone. */
export async function enterActivity(
  { rooms = [] }: Pick<EventOnAppBean, 'rooms'>,
  world: string | number,
  { accounts, backend, dialogs, go, text }: Pick<Page, 'accounts' | 'backend' | 'dialogs' | 'go' | 'text'>,
): Promise<void> {
  // A missing list has become an empty one through the default, and either way nothing happens,
  // not even a dialog.
  if (!rooms.length) return;
  try {
    await accounts.arrive();
    const room = await roomWithPlace(
      rooms,
      (id) => backend.records.count(documents.positions(id)),
      async (id) => {
        // Asked only for rooms whose entry in the activity has no roomLimit of its own.
        const record = await backend.records.read(documents.rooms().at(id));
        // A room without a record takes 0 people, so even with nobody inside it counts as full. A
        // noted limit of 0 is kept as well, since only null and undefined fall back to placesIn.
        return record ? (record.roomLimit ?? placesIn(record)) : 0;
      },
    );
    // URLSearchParams escapes both values. An undefined room means that every one was full; faults
    // arrive as a rejection instead.
    if (room) go.link(`/welcome?${new URLSearchParams({ event: String(world), room })}`);
    else await dialogs.ask({ title: text('TALK_FULL'), text: text('TALK_FULL_TEXT') });
  } catch (error) {
    // Also catches a failed arrival, so the caller's promise still resolves once the user has been
    // told.
    console.error('The rooms could not be counted.', error);
    await dialogs.fail(text('TALK_ROOMS_FAULT'));
  }
}
