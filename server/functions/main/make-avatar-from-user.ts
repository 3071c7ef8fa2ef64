/*
 * Passes a figure's address to `takeFigure` and returns the avatar's address, once the named user
 * proves to be the caller.
 */
import { takeFigure } from '../../figures/models';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('makeAvatarFromUser', async ({ uid, url, avatarId }, { platform, signedIn }) => {
  if (uid !== signedIn().uid) throw new HttpFault(403, 'Everybody changes their own avatar only.');
  return { avatarUrl: await takeFigure(platform, uid, url, avatarId) };
});
