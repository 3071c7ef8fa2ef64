/*
 * Bans a user from an event or lifts the ban, for those who run the event. The list is changed in
 * one step together with the checks; after a ban the user's positions in that event's rooms are
 * removed.
 */
import { documents } from '../../../src/catalogue';
import type { EventDocument } from '../../../src/model/event';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { runsEvent, worldOf } from '../../../src/model/rights';
import { roomsWith } from '../../attendance';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('banFromEvent', async ({ event: id, uid, banned }, { platform, signedIn }) => {
  const caller = signedIn();
  await platform.documents.step(async (step) => {
    const read = (of: string) =>
      step.get(documents.events().at(of).path) as Promise<EventDocument | undefined>;
    const [event, home] = [await read(id), await read(DEFAULT_WORLD)];
    if (!event) throw new HttpFault(404, 'There is no such event.');
    if (!runsEvent(caller, { event, home })) throw new HttpFault(403, 'You do not run this event.');
    // Holds for banning only, so a ban can still be lifted from somebody who runs the event by
    // now.
    if (banned && runsEvent({ uid }, { event, home })) throw new HttpFault(409, 'They run this event.');
    // Taking them out first keeps each user in once: banning 'b' in ['a', 'b'] gives ['a', 'b']
    // again.
    const others = (event.banned ?? []).filter((one) => String(one) !== uid);
    step.update(documents.events().at(id).path, { banned: banned ? [...others, uid] : others });
  });
  // They could go on moving a figure that stands, but don't get another one.
  if (banned)
    for (const room of await roomsWith(platform, uid))
      if (worldOf(await platform.documents.get(documents.rooms().at(room).path)) === id)
        await platform.documents.remove(documents.positions(room).at(uid).path);
});
