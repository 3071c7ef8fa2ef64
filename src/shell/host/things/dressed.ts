import { isGuest } from '../../../model/ids';
import type { ItemDocument } from '../../../model/item';
import type { UserRecord } from '../../../model/user';
import { watchCarried } from '../../services/carried';
import { duringVisits } from '../core/visit';

/** What somebody wears, as their record notes it beside the look that was made of it. */
export const outfitOf = (things: readonly ItemDocument[]): string =>
  things
    .filter(({ equipped, where }) => equipped && where)
    .map(({ objectId, color }) => [objectId, color].filter(Boolean).join(' '))
    .sort()
    .join();

/** Whether somebody looks otherwise than they are dressed: a new figure is drawn without what is worn, too. */
export function looksOtherwise(
  { avatar, avatarConfig }: Pick<UserRecord, 'avatar' | 'avatarConfig'>,
  things: readonly ItemDocument[],
): boolean {
  const outfit = outfitOf(things);
  const isBare = Boolean(avatar) && avatar === avatarConfig?.undressed;
  return outfit !== (avatarConfig?.outfit ?? '') || (outfit !== '' && isBare);
}

/** Whoever dressed the user, by hand, as a character or through a thing: the look follows. It is drawn by the bag. */
duringVisits(({ uid }, host) => {
  if (isGuest(uid)) return;
  let end = () => {};
  const follow = () => {
    end();
    end = watchCarried(host, (things) => {
      if (looksOtherwise(host.state.instagramUser!, things)) void host.open.open('dressUp');
    });
  };
  // The room comes first.
  window.addEventListener('roomReady', follow, { once: true });
  return () => {
    window.removeEventListener('roomReady', follow);
    end();
  };
});
