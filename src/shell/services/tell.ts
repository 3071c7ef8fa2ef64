import { notifyPerson } from '../../backend/records/notices';
import type { UserNotification } from '../../model/notifications';
import { asWritten } from './names';
import type { Page } from './page';

interface Told extends Pick<UserNotification, 'kind' | 'subject' | 'link' | 'answer'> {
  message: string;
  /** The message says what the user does, and begins with their name. */
  byName?: boolean;
  /** The world that it is about. */
  event?: Page['state']['event'] | { id: string };
}

/** Tells somebody something, wherever they are: on their open pages, and on their devices. */
export async function tell(
  { backend, state }: Pick<Page, 'backend' | 'state'>,
  to: { uid: string },
  { event, kind, subject, message, byName, link, answer }: Told,
): Promise<void> {
  const user = asWritten(state.instagramUser!);
  const words = byName ? user.full_name + message : message;
  const world = String(event?.id ?? 'none');
  await notifyPerson(backend, to, user, { event: world, kind, subject, message: words, link, answer });
}
