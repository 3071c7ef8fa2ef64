import { documents } from '../../../catalogue';
import type { Host } from '../../host/core/host';
import { isAdHoc } from '../../../model/ad-hoc-room';
import { agrees } from '../../services/agree';
import { goOut } from '../../services/go';
import { editsHere } from '../../services/rights';
import '../conference.texts';

/** Out of the meeting, into the room that it belongs to. The last one leaves an empty list behind. */
export async function leave(host: Host): Promise<void> {
  const { backend, presence, state, talk, text } = host;
  const room = state.room!;
  // Whoever opened the meeting on another room's address has made a meeting room of that.
  if (!isAdHoc(room.id) && !room.meeting && editsHere(state))
    backend.rooms
      .change(room, { meeting: true })
      .catch((error: unknown) => console.warn('The room was not marked as one for meetings.', error));
  const sure = await agrees(host, {
    title: text('LEAVE'),
    text: text('MEETING_LEAVE_TEXT'),
    confirm: text('LEAVE'),
    cancel: text('STAY'),
  });
  if (!sure) return;
  if (talk.admitted() && Object.keys(state.userLookup).length <= 1) {
    state.userLookup = {};
    await backend.records
      .put(documents.conference(room.id), {})
      .catch((error: unknown) => console.warn('The list of participants stays as it was.', error));
  }
  await presence?.leave().catch(() => undefined);
  goOut(host);
}
