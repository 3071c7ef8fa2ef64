import { everyone, isOwnNew, textAt, type Family } from './family';

/**
 * Messages of a room, of a conversation in it, of a place or to the speakers: `[room, key]`, `[room, link, key]`.
 * Everybody there reads them; nobody writes in another's name or changes what was said.
 */
export const chats: Family = {
  read: everyone,
  write: (access) => isOwnNew(access, 2, 'user._id') || isOwnNew(access, 3, 'user._id'),
};

/** The same for what is said in rooms, `["room", room, key]`. */
export const talk: Family = { ...chats, read: ({ way }) => way.length > 1 };

/** `[link, key]`: the link is the two people's ids, joined by `_`. */
export const userChat: Family = {
  read: ({ way, caller }) => isPartner(way[0], caller.uid),
  write: (access) => isPartner(access.way[0], access.caller.uid) && isOwnNew(access, 2, 'user._id'),
};

const isPartner = (link: string | undefined, uid: string) =>
  link !== undefined && (link.startsWith(`${uid}_`) || link.endsWith(`_${uid}`));

/** `[event, key]`: emojis fly without a name. */
export const emojis: Family = {
  read: everyone,
  write: ({ way, stored, value }) =>
    way.length === 2 && stored === null && textAt(value, 'thumbnail') !== undefined,
};
