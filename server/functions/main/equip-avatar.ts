/*
 * Puts an asset on an avatar or takes it off, once the avatar named is the one in the caller's own
 * record; without such a record the answer is 403.
 */
import { documents } from '../../../src/catalogue';
import { putOn, takeOff } from '../../standins/avatar-outfits';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('equipAvatar', async ({ avatarId, assetId, off }, { platform, read, signedIn }) => {
  const { uid } = signedIn();
  const own = (await read(documents.users().at(uid)))?.avatarId;
  if (!own || own !== avatarId) throw new HttpFault(403, 'Everybody dresses their own avatar only.');
  await (off ? takeOff : putOn)(platform.documents, avatarId, assetId);
});
