import { documents } from '../../catalogue';
import { isGuest } from '../../model/ids';
import type { AgendaPerson } from '../../model/agenda';
import { nameFor } from './names';
import type { Page } from './page';
import { guestPortrait } from './session/guest-look';

/**
 * People as others in a world know them, who may be there without their names. Guests are known by their number and face.
 */
export function knownAs(
  uids: readonly string[],
  world: string,
  { backend, text }: Pick<Page, 'backend' | 'text'>,
): Promise<AgendaPerson[]> {
  const members = documents.eventMembers(world);
  return Promise.all(
    uids.map(async (uid) => {
      if (isGuest(uid))
        return { uid, full_name: nameFor(uid, '', { text }), profile_picture: guestPortrait(uid) };
      const member = await backend.records.read(members.at(uid)).catch(() => undefined);
      return {
        uid,
        full_name: member?.full_name || text('EVENT_COMPONENT_16'),
        profile_picture: member?.profile_picture ?? '',
      };
    }),
  );
}
