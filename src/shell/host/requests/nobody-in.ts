import { documents } from '../../../catalogue';
import { isGuest } from '../../../model/ids';
import type { Host } from '../core/host';
import '../cover/door-bell.texts';

type Needs = Pick<Host, 'backend' | 'dialogs' | 'open' | 'state' | 'text'>;

/** Whether nobody but the user is in the room. The store knows it before the user’s own page shows anybody. */
export async function isEmpty({ backend, state }: Pick<Host, 'backend' | 'state'>): Promise<boolean> {
  const present = await backend.records.list(documents.positions(state.room!.id), { limit: 2 });
  return present.every(({ uid }) => uid === state.instagramUser?.uid);
}

/** Says that nobody can hear the bell, and leads to whoever looks after the room. */
export async function writeToKeeper(host: Needs): Promise<void> {
  const { backend, dialogs, open, state, text } = host;
  const { uid } = state.instagramUser ?? {};
  const keeper = state.room?.user;
  const mayWrite = keeper && keeper !== uid && !isGuest(uid) && open.knows('cellChatReload');
  const talkTo = mayWrite
    ? await backend.records.read(documents.users().at(keeper)).catch(() => undefined)
    : undefined;
  const { confirmed } = await dialogs.ask({
    title: text('BELL_EMPTY'),
    text: text('BELL_EMPTY_TEXT'),
    ...(talkTo && { confirm: `${text('BELL_WRITE')} ${talkTo.full_name ?? ''}`.trim(), close: true }),
  });
  if (confirmed && talkTo) await open.open('cellChatReload', { talkTo });
}
