import { markRead } from '../../../backend/records/notices';
import { realtimePaths } from '../../../catalogue';
import { isBanned } from '../../../model/rights';
import { said } from '../../texts/said';
import type { Host } from '../core/host';
import { toldHere } from '../../services/push';
import { Thread } from '../../services/thread';
import { duringVisits } from '../core/visit';
import { type Notice, Reactions } from './reactions';
import { WhileAway } from './while-away';
import { leaveRoom, offerLink, questionOf, tell, FOR_A_MOMENT } from './shared';
import { wordsOf } from './words';

/** What records addressed to the user do. Those of a kind that nobody has named call for attention. */
export const userReactions = new Reactions('user', async (notice, host) => {
  const { message } = wordsOf(notice, notice.senderName);
  if (!(await tell({ subject: host.text('FEED_GREETED'), message }, host)).confirmed) return;
  host.world.send('emojis', { emoji: 'spook' });
  host.presence?.patch({ a: WAVE });
});

/** The emoji with which the user answers: whoever called sees it over the user's head. */
const WAVE = 13;

/** Records come by a thread of their own: the feed is read whole, and may be long. */
duringVisits(({ uid }, host) => {
  const away = new WhileAway(host, (notice) => takeUserNotice(notice, host));
  const hear = (notice: Notice) => {
    toldHere(notice.subject, notice.message);
    if (away.holds(notice)) noteRead(notice, host);
    else if (!away.queues(notice)) void takeUserNotice(notice, host);
  };
  const thread = new Thread<string, Notice>('notificationWorker', hear, 'Notifications cannot be watched.');
  thread.ask(uid);
  return () => {
    away.end();
    thread.end();
  };
});

/** Ends when the user has answered it. */
function takeUserNotice(notice: Notice, host: Host): Promise<void> {
  void new Audio('/assets/game/sounds/talkPrivate.wav').play().catch(() => undefined);
  noteRead(notice, host);
  return userReactions.take(notice, host);
}

const noteRead = (notice: Notice, { backend, state }: Host): void =>
  void markRead(backend, realtimePaths.userNotifications(state.instagramUser!.uid), notice.key).catch(
    (error: unknown) => console.warn('The notification was not marked as read.', error),
  );

// Somebody's own words, and their name before them.
userReactions.on('text', ({ senderName, message }, { dialogs }) =>
  dialogs.ask({ title: said('Mensagem para você'), text: `${senderName}: ${message}` }),
);
userReactions.on('seeLink', (notice, host) =>
  offerLink(notice, host, { confirm: said('Ver'), cancel: said('Fechar') }),
);
userReactions.on('kick', leaveRoom);
userReactions.on('openAppLink', () => undefined);

/** Counts as long as the event's own record says so: an older notice may be read after its ban was lifted. */
userReactions.on('ban', async (notice, { dialogs, go, state, talk }) => {
  if (!isBanned(state.instagramUser, { event: state.event ?? undefined })) return;
  talk.hangUp();
  await dialogs.ask({ ...questionOf(notice), ...FOR_A_MOMENT });
  go.link('/');
});
