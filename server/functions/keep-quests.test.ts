/*
 * Checks what an account takes over from a guest session, and that a quest step waits for somebody
 * who is just coming in. A guest is made by asking for a session and exchanging its custom token
 * for an ID token, which is what `keepGuestQuests` is given. The tests share one town, so what one
 * of them stores is still there for the next.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { chatLink, type ChatMessage } from '../../src/model/chat';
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
  // Ben's token is a valid one, but of an account and not of this guest, so it must bring nothing
  // over.
  await keep(town.tokenOf('ben'));
  expect(await town.documents.get('user-writs/ana/writs/line')).toBeUndefined();
  await keep((body as { idToken: string }).idToken);
  expect(await town.documents.get('user-writs/ana/writs/line')).toMatchObject({ name: 'Line' });
});

test('whoever signs up goes on with what they wrote as a guest, in their own name, and with nobody else’s', async () => {
  const { body: session } = await town.ask('/functions/main/guestSession', { body: {} });
  const { uid, token } = session as { uid: string; token: string };
  const path = '/identitytoolkit.googleapis.com/v1/accounts:signInWithCustomToken';
  const { body } = await town.ask(path, { body: { token, returnSecureToken: true } });
  const said = (_id: string, text: string) => ({
    _id: 1,
    createdAt: 1,
    text,
    user: { _id, name: _id, avatar: '' },
  });
  await town.realtime.set(`userChat/${chatLink(uid, 'ben')}`, {
    a: said(uid, 'Hi'),
    b: said('ben', 'Hello'),
  });
  // The guest had no part in this talk. Naming eva below must not bring it to ana.
  await town.realtime.set(`userChat/${chatLink('ben', 'eva')}`, { a: said('eva', 'Secret') });
  // Ana already has a talk with ben, and her line has to outlast the merging.
  await town.realtime.set(`userChat/${chatLink('ana', 'ben')}`, { c: said('ana', 'Later') });
  const guest = (body as { idToken: string }).idToken;
  // Besides ben and eva these are names to be passed over: ana and the guest themselves, and one
  // with a dot, which `keepTalks` leaves out.
  const talkedTo = ['ben', 'eva', 'ana', 'no.body', uid];
  // The second time writes the same keys again, so nothing may be doubled or fail.
  for (let often = 0; often < 2; often++) {
    const { status } = await town.ask('/functions/main/keepGuestQuests', {
      as: 'ana',
      body: { guest, talkedTo },
    });
    expect(status).toBeLessThan(300);
  }
  const talk = (await town.realtime.get(`userChat/${chatLink('ana', 'ben')}`)) as unknown as Record<
    string,
    ChatMessage
  >;
  expect(['a', 'b', 'c'].map((key) => [talk[key]!.user._id, talk[key]!.text])).toEqual([
    ['ana', 'Hi'],
    ['ben', 'Hello'],
    ['ana', 'Later'],
  ]);
  expect(await town.realtime.get(`userChat/${chatLink('ana', 'eva')}`)).toBeNull();
});

test('whoever uses a thing while they are coming in is in the room', async () => {
  await town.documents.set('writs/tour', { group: 'tour', name: 'Tour', jobs: [{ id: 0, kind: 'order' }] });
  const step = { step: 'give', quest: 'tour', job: 0, room: '1' };
  // Not awaited yet: the question has to be under way while ben is still outside. He enters about
  // 300 ms later, and the step must count all the same.
  const asked = town.ask('/functions/main/questStep', { as: 'ben', body: step });
  await new Promise((soon) => setTimeout(soon, 300));
  await town.enter('ben', '1');
  expect((await asked).body).toMatchObject({ news: [{ what: 'given' }] });
});
