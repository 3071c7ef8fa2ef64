import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** The smaller copies of a sprite sheet, and the field of the user record that names each. */
const copies = new Map([
  ['avatar2s', 'avatar2'],
  ['avatar4s', 'avatar4'],
  ['avatar8s', 'avatar8'],
]);
const png = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);

defineFunction('main', '/uploadAvatarImages', {
  method: 'POST',
  async run({ form, platform, signedIn }) {
    const { uid, guest } = signedIn('guests too');
    const { fields, files } = await form();
    const half = fields.get('half') ?? '';
    const field = copies.get(half);
    const picture = files.get('file');
    if (fields.get('uid') !== uid) throw new HttpFault(403, 'Everybody changes their own avatar only.');
    if (!field || !picture?.bytes.subarray(0, 8).equals(png))
      throw new HttpFault(400, 'A PNG picture and its size are needed.');
    const url = await platform.files.put(`userprofile/${uid}/avatar/${half}.png`, picture.bytes, 'image/png');
    if (!guest && (await platform.documents.get(`users/${uid}`)))
      await platform.documents.update(`users/${uid}`, { [field]: url });
    return { url };
  },
});
