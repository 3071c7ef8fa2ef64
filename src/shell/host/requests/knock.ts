import { notifyRoom } from '../../../backend/records/notices';
import { signal } from '@angular/core';
import type { Page } from '../../services/page';
import { noticeFrom } from '../../../model/notifications';
import { asWritten } from '../../services/names';
import { wordsOf } from '../feeds/words';

/** How often the user was refused at a bell: whoever waits there need not wait any longer. */
export const refused = signal(0);

/** Asks everybody in the room to let the user take part. Who has no name gives one. */
export async function knock(
  { backend, state }: Pick<Page, 'backend' | 'state'>,
  name?: string,
): Promise<void> {
  const user = { ...asWritten(state.instagramUser!), ...(name !== undefined && { full_name: name }) };
  const kind = 'enterRoom';
  await notifyRoom(
    backend,
    state.room!,
    noticeFrom(user, { event: String(state.event?.id), kind, ...wordsOf({ kind }, user.full_name) }),
  );
}
