/*
 * Makes two users contacts of each other, either by accepting a notice or straight from a user's
 * id. Both ways end in `introduce`, which reads the two profiles and writes a card into each one's
 * list.
 */
import { documents, realtimePaths } from '../../../src/catalogue';
import type { UserNotification } from '../../../src/model/notifications';
import { publicProfile, type UserRecord } from '../../../src/model/user';
import type { Fields } from '../../contracts';
import { HttpFault } from '../../web/http';
import { defineFunction, type Call } from '../registry';

defineFunction('acceptContact', async ({ uid: other, notice }, call) => {
  const { uid } = call.signedIn();
  // Who wrote a notice stands in it, and is true.
  const place = `${realtimePaths.userNotifications(uid).path}/${notice}`;
  // The path is built from the caller's own id, so only a notice sent to them can count. A missing
  // one is refused below like an answered one.
  const asked = (await call.platform.realtime.get(place)) as Partial<UserNotification> | null;
  if (asked?.kind !== 'askContact' || asked.senderUid !== other || asked.answer)
    throw new HttpFault(403, 'They have not asked for this.');
  await introduce(other, call);
});

defineFunction('keepContact', ({ uid }, call) => introduce(uid, call));

/** The caller and the other are in each other's lists then, by the names that the store knows. */
async function introduce(other: string, { platform, read, signedIn }: Call): Promise<void> {
  const { uid } = signedIn();
  if (uid === other) throw new HttpFault(400, 'Nobody is their own contact.');
  const [me, them] = [await read(documents.users().at(uid)), await read(documents.users().at(other))];
  if (!me || !them) throw new HttpFault(404, 'There is nobody to be a contact.');
  // The defaults come first, so a profile's own popularity replaces them.
  const card = (of: UserRecord) =>
    ({ popularity: 0, popularityLevel: 1, ...publicProfile(of) }) as unknown as Fields;
  // Both cards are written in one step, so that neither list has the other's card alone.
  await platform.documents.step(async (step) => {
    step.set(documents.contacts(uid).at(other).path, {
      ...card(them),
      full_name: (them.full_name ?? '').toLocaleUpperCase(),
    });
    step.set(documents.contacts(other).at(uid).path, card(me));
  });
}
