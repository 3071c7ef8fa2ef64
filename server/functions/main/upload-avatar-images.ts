import { documents, folders } from '../../../src/catalogue';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** The smaller copies of a sprite sheet, and the field of the user record that names each. */
const fields = { avatar2s: 'avatar2', avatar4s: 'avatar4', avatar8s: 'avatar8' } as const;
const png = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);

defineFunction('uploadAvatarImages', async ({ file, uid, half }, { platform, read, signedIn }) => {
  const caller = signedIn('guests too');
  if (uid !== caller.uid) throw new HttpFault(403, 'Everybody changes their own avatar only.');
  const bytes = Buffer.from(await file.arrayBuffer());
  if (!bytes.subarray(0, png.length).equals(png)) throw new HttpFault(400, 'A PNG picture is needed.');
  const url = await platform.files.put(`${folders.avatar(uid)}/${half}.png`, bytes, 'image/png');
  const place = documents.users().at(uid);
  if (!caller.guest && (await read(place)))
    await platform.documents.update(place.path, { [fields[half]]: url });
  return { url };
});
