import type { Page } from '../../services/page';
import { asWritten } from '../../services/names';

/** Asks everybody in the room to let the user take part. */
export async function knock({ backend, state }: Pick<Page, 'backend' | 'state'>): Promise<void> {
  const { uid, full_name = '' } = asWritten(state.instagramUser!);
  await backend.addRoomNotification(state.room!, {
    event: String(state.event?.id),
    time: Date.now(),
    senderUid: uid,
    senderName: full_name,
    senderThumbnail: '',
    subject: 'Knock Knock',
    message: `${full_name} deseja entrar na sala. Você permite ele entrar?`,
    kind: 'enterRoom',
    link: '',
    read: false,
    action: '',
    answer: '',
  });
}
