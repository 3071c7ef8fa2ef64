/*
 * Ties a Presence to each visit: it is built and entered at the start, and the returned function
 * takes everything back at the end. In between, hiding or showing the page tells the others that
 * the user is away or back.
 */
import { documents } from '../../../catalogue';
import { guestLook } from '../../services/session/guest-look';
import { whileInside } from '../core/visit';
import { Presence } from './presence';

/** Shows the user to the people in the room, and them to the user. */
whileInside((visit, host) =>
  host.quietly(() => {
    const { backend, talk, text, view } = host;
    const presence = new Presence(
      {
        stores: backend,
        world: host.world,
        state: host.state,
        profile: (uid) => backend.records.read(documents.users().at(uid)),
        guestName: () => text('EVENT_COMPONENT_16'),
        guestLook,
        // A function, like its neighbours, so that the value is asked for when needed and not
        // fixed at entry.
        muted: () => talk.muted,
        isLookedAt: () => !document.hidden,
        changed: (people) => view.showPeople(people),
      },
      visit,
    );
    // Set before entering has finished, so handlers can already reach it in the meantime.
    host.presence = presence;
    presence.enter().catch((error: unknown) => console.error('Nobody can be met in this room.', error));

    const seen = () => (document.hidden ? presence.tellAway() : presence.comeBack());
    document.addEventListener('visibilitychange', seen);
    return () => {
      document.removeEventListener('visibilitychange', seen);
      // Cleared without waiting for leave, so later messages find no presence.
      host.presence = undefined;
      presence.leave().catch((error: unknown) => console.warn('Others may still see the user here.', error));
    };
  }),
);
