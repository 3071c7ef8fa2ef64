/*
 * Receives teleport notices from the user feed and takes one of two ways: a reply is only told in
 * words, anything else goes to askToCome, whose answer either moves the user or sends a refusal
 * back.
 */
import { said } from '../../texts/said';
import type { Host } from '../core/host';
import type { Notice } from '../feeds/reactions';
import { jump, questionOf, tell, UNASKED } from '../feeds/shared';
import { userReactions } from '../feeds/user-feed';
import { wordsOf } from '../feeds/words';
import { isReply, refuses, reply } from './reply';

userReactions.on('newCellTeleport', (notice, host) =>
  isReply(notice) ? tell(wordsOf(notice, notice.senderName), host) : askToCome(notice, host),
);

/** Somebody wants the user to come to them: to a place in this room, or to another room. */
export async function askToCome(notice: Notice, host: Host): Promise<void> {
  const { link } = notice;
  const { dialogs, go, state } = host;
  const answer = await dialogs.ask({
    ...questionOf(notice),
    ...UNASKED,
    confirm: said('IR'),
    cancel: said('RECUSAR'),
    close: true,
  });
  if (answer.confirmed) {
    // A falsy result of jump hands the link on as a room id. An answer neither confirmed nor
    // counted by refuses sends nothing.
    if (!jump(link, host)) go.room(String(link));
  } else if (refuses(answer)) reply(notice, host, { link: String(state.event?.id) });
}
