import { documents, realtimePaths } from '../../../src/catalogue';
import type { UserNotification } from '../../../src/model/notifications';
import { publicProfile } from '../../../src/model/user';
import type { Fields } from '../../contracts';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('acceptContact', async ({ uid: other, notice }, { platform, read, signedIn }) => {
  const { uid } = signedIn();
  // Who wrote a notice stands in it, and is true.
  const place = `${realtimePaths.userNotifications(uid).path}/${notice}`;
  const asked = (await platform.realtime.get(place)) as Partial<UserNotification> | null;
  if (asked?.kind !== 'askContact' || asked.senderUid !== other || asked.answer)
    throw new HttpFault(403, 'They have not asked for this.');
  const [me, them] = [await read(documents.users().at(uid)), await read(documents.users().at(other))];
  if (!me || !them) throw new HttpFault(404, 'There is nobody to be a contact.');
  const card = (of: typeof me) =>
    ({ popularity: 0, popularityLevel: 1, ...publicProfile(of) }) as unknown as Fields;
  await platform.documents.step(async (step) => {
    step.set(documents.contacts(uid).at(other).path, {
      ...card(them),
      full_name: (them.full_name ?? '').toLocaleUpperCase(),
    });
    step.set(documents.contacts(other).at(uid).path, card(me));
  });
});
