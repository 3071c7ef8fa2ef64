/*
 * Turns a room into the values of a form and sends a filled form to everybody in that room. formOf
 * fills the gaps of a room with empty values, and changeRoom packs the form into one notice and
 * reports by its boolean whether it went out. The room in the state is only read here, so its new
 * name and lock have to come back by another way.
 */
import { notifyRoom } from '../../../backend/records/notices';
import { noticeFrom } from '../../../model/notifications';
import type { DeliveredRoom } from '../../../model/room';
import { asWritten } from '../../services/names';
import type { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import '../conference.texts';

export interface MeetingForm {
  name: string;
  objective: string;
  locked: boolean;
}

/**
 * Without a room each field still has a value: two empty strings and an unlocked door.
 */
export const formOf = ({
  meetingName,
  meetingObjective,
  locked,
}: Partial<DeliveredRoom> = {}): MeetingForm => ({
  name: meetingName ?? '',
  objective: meetingObjective ?? '',
  locked: Boolean(locked),
});

/** Tells everybody in the room what the meeting is about from now on, and whether its door is locked. */
export async function changeRoom(
  { name, objective, locked }: MeetingForm,
  { backend, dialogs, state, text }: Pick<Page, 'backend' | 'dialogs' | 'state' | 'text'>,
): Promise<boolean> {
  const notice = noticeFrom(asWritten(state.instagramUser!), {
    event: String(state.event?.id),
    kind: 'roomChange',
    senderName: name,
    senderThumbnail: '',
    subject: name,
    message: objective,
    link: locked,
    answer: '',
  });
  try {
    await notifyRoom(backend, state.room!, notice);
  } catch (error) {
    console.error('The meeting was not changed.', error);
    await dialogs.fail(refusalText(error, { text }, 'MEETING_NOT_CHANGED'));
    return false;
  }
  // Not awaited, so the caller hears of the success while this message still stands; a refusal
  // above is waited for.
  void dialogs.ask({ title: text('MEETING_CHANGED'), text: text('MEETING_CHANGED_TEXT') });
  return true;
}
