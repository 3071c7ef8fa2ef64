import { afterAll, beforeAll, expect, test } from 'vitest';
import { openTown, type Town } from './testing';

let town: Town;
beforeAll(async () => void (town = await openTown(['ana', 'ben'])));
afterAll(() => town.close());

test('only the guest’s own session lets an account go on with their quests', async () => {
  const { body: session } = await town.ask('/functions/main/guestSession', { body: {} });
  const { uid, token } = session as { uid: string; token: string };
  const path = '/identitytoolkit.googleapis.com/v1/accounts:signInWithCustomToken';
  const { body } = await town.ask(path, { body: { token, returnSecureToken: true } });
  await town.documents.set(`user-writs/${uid}/writs/line`, { group: 'line', name: 'Line', jobs: [] });
  const keep = async (guest: string | undefined) =>
    town.ask('/functions/main/keepGuestQuests', { as: 'ana', body: { guest } });
  await keep(town.tokenOf('ben'));
  expect(await town.documents.get('user-writs/ana/writs/line')).toBeUndefined();
  await keep((body as { idToken: string }).idToken);
  expect(await town.documents.get('user-writs/ana/writs/line')).toMatchObject({ name: 'Line' });
});
