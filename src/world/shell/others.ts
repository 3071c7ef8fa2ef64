import { earshotOf } from '../characters/hearing';
import type { Client } from '../client/client';
import { sameSpace } from '../../model/same-space';
import type { UserRecord } from '../../model/user';

/** Signs that stay until another one comes. */
const KEPT = new Set(['noword', 'sleep', 'laughclosed', 'smiling']);

/** Requests of the shell that concern the people around. */
export function takeRequestsAboutOthers({ inbox }: Client): void {
  inbox.take('emojis', ({ game, talk }, { emoji }) => {
    // "noword" also closes the mouth.
    talk?.hold(emoji === 'noword');
    game?.send('updateUserStatus', { action: emoji, keepit: KEPT.has(emoji) });
  });
  inbox.take('shareItemToUsers', (client, { item }) =>
    client.postMessage('shareItemToUsers', { users: closeToMe(client), item }),
  );
}

/** Whoever stands within talking distance in the same space, by user id. */
function closeToMe({ people, pose, visit, room }: Client): Record<string, UserRecord> {
  const reach = earshotOf(room);
  const near = [...people.all].filter(
    ({ uid, position }) =>
      uid !== people.uid &&
      position &&
      sameSpace(position.sp, visit.mySpace) &&
      Math.abs(position.x - pose.at.x) < reach &&
      Math.abs(position.y - pose.at.y) < reach,
  );
  return Object.fromEntries(near.map(({ uid, record }) => [uid, record]));
}
