/*
 * Opens a guest account, telling newGuest which guests the rooms' attendance lists; a guest in two
 * rooms is named twice.
 */
import { isGuest } from '../../../src/model/ids';
import { defineFunction } from '../registry';

defineFunction('guestSession', async (_, { platform }) => {
  const rooms = ((await platform.realtime.get('attendance')) ?? {}) as Record<string, object>;
  return platform.accounts.newGuest(
    Object.values(rooms).flatMap((people) => Object.keys(people).filter(isGuest)),
  );
});
