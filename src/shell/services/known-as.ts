import { documents } from '../../catalogue';
import { isGuest } from '../../model/ids';
import type { AgendaPerson } from '../../model/agenda';
import { nameFor } from './names';
import type { Page } from './page';
import { guestPortrait } from './session/guest-look';

/**
 * People as others in a world know them, who may be there without their names. Guests are known by their number and face.
 */
export async function knownAs(
  uids: readonly string[],
  world: string,
  { backend, text }: Pick<Page, 'backend' | 'text'>,
): Promise<AgendaPerson[]> {
  const members = await backend.records
    .named(
      documents.eventMembers(world),
      uids.filter((uid) => !isGuest(uid)),
    )
    .catch(() => undefined);
  return uids.map((uid) => {
    if (isGuest(uid))
      return { uid, full_name: nameFor(uid, '', { text }), profile_picture: guestPortrait(uid) };
    const member = members?.get(uid);
    return {
      uid,
      full_name: member?.full_name || text('EVENT_COMPONENT_16'),
      profile_picture: member?.profile_picture ?? '',
    };
  });
}
