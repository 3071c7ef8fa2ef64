import type { Page } from '../../services/page';
import { noticeFrom } from '../../../model/notifications';
import { asWritten } from '../../services/names';

/** Asks everybody in the room to let the user take part. Who has no name gives one. */
export async function knock(
  { backend, state }: Pick<Page, 'backend' | 'state'>,
  name?: string,
): Promise<void> {
  const user = { ...asWritten(state.instagramUser!), ...(name !== undefined && { full_name: name }) };
  const message = `${user.full_name ?? ''} deseja entrar na sala. Você permite ele entrar?`;
  await backend.addRoomNotification(
    state.room!,
    noticeFrom(user, { event: String(state.event?.id), kind: 'enterRoom', subject: 'Knock Knock', message }),
  );
}
