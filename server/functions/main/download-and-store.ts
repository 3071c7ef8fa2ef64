import { DEFAULT_WORLD } from '../../../src/model/platform';
import { storagePath } from '../../files/names';
import { HttpFault } from '../../web/http';
import { outsideFile } from '../outside-file';
import { defineFunction } from '../registry';

/** Rooms keep such files among their icons. */
const folder = new RegExp(`^events/${DEFAULT_WORLD}/rooms/[\\w-]+/media/icons/.`);
const media = /^(image|audio|video|model)\/|^application\/octet-stream\b/;

defineFunction('downloadAndStore', async ({ externalLink, path }, { platform, signedIn }) => {
  signedIn();
  const place = storagePath(path);
  if (!folder.test(place)) throw new HttpFault(403, 'Files from outside go into a room’s icons only.');
  if (await platform.files.read(place)) throw new HttpFault(409, 'There is already a file of this name.');
  const { bytes, contentType } = await outsideFile(externalLink);
  if (!media.test(contentType))
    throw new HttpFault(415, 'Only pictures, sounds, films and models are copied.');
  return [await platform.files.put(place, bytes, contentType)];
});
