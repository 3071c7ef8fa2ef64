/*
 * Passes what reaches the user's feed on to the phone: a new message goes to arrived unless the
 * chat with its sender is open, and both kinds of call notice go to calls.take().
 */
import { userReactions } from '../host/feeds/user-feed';
import { calls } from './calls/calls';
import { arrived } from './talks/arrived';

/** Whoever is in that conversation has seen the message there. */
userReactions.on('newCellMessage', (notice, { state }) => {
  const { toggleCellPhone, cellScreen, talkTo } = state;
  if (toggleCellPhone && cellScreen === 'chat' && talkTo?.uid === notice.senderUid) return;
  arrived.set(notice);
});

userReactions.on('newCellJitsi', (notice, host) => calls.take(notice, host));
userReactions.on('endCellJitsi', (notice, host) => calls.take(notice, host));
