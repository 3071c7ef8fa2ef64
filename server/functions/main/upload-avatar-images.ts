/*
 * Keeps a picture of half a figure for its owner, guests included, and answers with where it is
 * found.
 */
import { HttpFault } from '../../web/http';
import { keepPicture } from '../../figures/pictures';
import { defineFunction } from '../registry';

defineFunction('uploadAvatarImages', async ({ file, uid, half }, { platform, signedIn }) => {
  if (uid !== signedIn('guests too').uid)
    throw new HttpFault(403, 'Everybody changes their own avatar only.');
  return { url: await keepPicture(platform, uid, half, file) };
});
