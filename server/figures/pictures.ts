import { inSheet } from '../../src/model/figures';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { UserRecord } from '../../src/model/user';
import type { Fields, Platform } from '../contracts';
import { HttpFault } from '../web/http';

export const PICTURES = ['avatar', 'avatar2s', 'avatar4s', 'avatar8s', 'portrait'] as const;
export type PictureName = (typeof PICTURES)[number];

const png = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);

/** Keeps one of the pictures that are drawn of a figure, and names it in the user's record. */
export async function keepPicture(
  { documents, files }: Platform,
  uid: string,
  name: PictureName,
  picture: Blob,
): Promise<string> {
  const start = new Uint8Array(await picture.slice(0, png.length).arrayBuffer());
  if (!png.equals(start)) throw new HttpFault(400, 'A PNG picture is needed.');
  const url = await files.put(`userprofile/${uid}/avatar/${name}.png`, picture, 'image/png');
  const user = await documents.get(`users/${uid}`);
  if (!user) return url;
  const world = await documents.get(`events/${DEFAULT_WORLD}`);
  await documents.update(
    `users/${uid}`,
    fieldsFor(name, url, user as Partial<UserRecord>, Number(world?.avatarVersion) || 0),
  );
  return url;
}

function fieldsFor(name: PictureName, url: string, user: Partial<UserRecord>, version: number): Fields {
  switch (name) {
    // The sheet as it was drawn: nobody loads it to look at a room.
    case 'avatar':
      return {};
    case 'avatar2s':
      // Rooms of tiles show `avatar`. With another version than the world's it would be lost at the door.
      return {
        ...inSheet(user, url),
        avatar2: url,
        avatarVersion: version,
      };
    case 'avatar4s':
      return { avatar4: url };
    case 'avatar8s':
      return { avatar8: url };
    case 'portrait':
      return {
        serverThumbnail: url,
        ...(hasOwnPhoto(user) ? {} : { profile_picture: url }),
      };
  }
}

/** Pictures that came with the platform, and earlier portraits, give way; a photo that somebody chose stays. */
const hasOwnPhoto = ({ profile_picture = '' }: Partial<UserRecord>) =>
  profile_picture !== '' && !/^\.?\/assets\/|avatar(%2F|\/)portrait\.png/.test(profile_picture);
