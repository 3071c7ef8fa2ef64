import { isDeepStrictEqual } from 'node:util';
import { isEventAdmin } from '../documents/roles';
import { hasWorth } from '../documents/wealth';
import { everyone, isRecord, textAt, type Family } from './family';

/** `[uid, key]`: everybody sees a gallery, its owner fills it. */
export const gallery: Family = {
  read: everyone,
  write: ({ way, caller }) => way.length > 1 && way[0] === caller.uid,
};

/** `[event, "mural", uid]`: one picture a person on the event's wall; others may only like it. */
export const mural: Family = {
  read: everyone,
  write: (access) => {
    const { way, caller, stored, value } = access;
    if (way[1] !== 'mural' || way.length < 3) return false;
    if (way.length === 5)
      return (
        way[3] === 'likes' &&
        way[4] === caller.uid &&
        access.read(['eventImages', ...way.slice(0, 3)]) !== null
      );
    if (way.length > 3) return false;
    if (way[2] === caller.uid) return value === null || textAt(value, 'uid') === caller.uid;
    return value === null ? isEventAdmin(access, way[0]!) : onlyLikes(stored, value, caller.uid);
  },
};

/** The picture as it was, but for the caller's own like. */
function onlyLikes(stored: unknown, value: unknown, uid: string): boolean {
  if (!isRecord(stored) || !isRecord(value)) return false;
  const others = (picture: object) => {
    const copy = JSON.parse(JSON.stringify(picture)) as { likes?: { [uid: string]: unknown } };
    if (isRecord(copy.likes)) delete copy.likes[uid];
    return { ...copy, likes: { ...copy.likes } };
  };
  return isDeepStrictEqual(others(stored), others(value));
}

/** `[objectId]`: what an item says about itself to the world outside. */
export const nfts: Family = {
  read: everyone,
  // Its owner says it, once. A stone may bear the id of another's crown: only what the server has made is heard.
  write: (access) => {
    const { way, caller, value, lookUp } = access;
    const thing = way.length === 1 ? lookUp(`user-container/${caller.uid}/itens/${way[0]}`) : undefined;
    return thing !== undefined && hasWorth(thing) && value !== null && access.stored === null;
  },
};
