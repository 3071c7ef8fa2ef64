import { notifyRoom } from '../../../backend/records/notices';
import type { RoomBroadcast } from '../../../model/notifications';
import { timeNow } from '../../../model/time-now';
import { filmFrom } from '../../services/link-from';
import { tell } from '../../services/tell';
import { said } from '../../texts/said';
import { askWords, showPanel, type Panel, type Person } from './ask-words';
import './room-control.texts';

/** What is written begins like an address: it is a film that everybody is to see. */
const FILM = 'https';

/** Has the user write something to everybody in the room. True when it was sent. */
export async function notify(page: Panel): Promise<boolean> {
  const { backend, state, text } = page;
  const question = { title: text('TELL_ROOM'), text: text('TELL_ROOM_TEXT'), confirm: text('TELL_SEND') };
  const read = (written: string) => (written.startsWith(FILM) ? filmFrom(written) : written);
  const words = await askWords(page, question, { label: text('TELL_WORDS'), kind: 'area', read });
  if (!words) return false;
  const content: Pick<RoomBroadcast, 'kind' | 'video' | 'message'> = words.startsWith(FILM)
    ? { kind: 'video', video: words }
    : { kind: 'text', message: words };
  await notifyRoom(backend, state.room!, {
    subject: said('Notificação'),
    date: timeNow(),
    ...content,
  });
  return true;
}

/** Has the user write to one person alone. True when it was sent. */
export function sendMessage(contact: Person, page: Panel): Promise<boolean> {
  const { text } = page;
  const question = { title: text('TELL_ONE'), text: text('TELL_ONE_TEXT') + contact.full_name };
  return write(contact, page, question, { subject: said('Mensagem para você'), kind: 'text', link: '' });
}

/** Asks one person into the live show that the user has set up. True when it was sent. */
export function callLive(contact: Person, page: Panel): Promise<boolean> {
  const { state, text } = page;
  const question = {
    title: text('TELL_LIVE'),
    text: text('TELL_LIVE_TEXT') + contact.full_name + text('TELL_LIVE_MORE'),
  };
  const invitation = {
    subject: said('Convite para entrar na live'),
    kind: 'callToLive',
    link: state.liveLink,
  };
  return write(contact, page, question, invitation);
}

async function write(
  contact: Person,
  page: Panel,
  question: { title: string; text: string },
  { subject, kind, link }: { subject: string; kind: string; link: string },
): Promise<boolean> {
  const message = await askWords(page, { ...question, confirm: page.text('TELL_SEND') });
  if (!message) return false;
  const { event } = page.state;
  try {
    await tell(page, contact, { event, kind, subject, message, link, answer: '' });
  } finally {
    await showPanel(page);
  }
  return true;
}
