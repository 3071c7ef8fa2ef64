/*
 * Checks entry by ticket and what hangs on it: a ticket works for one person, leaves a key in
 * their bag, and a guest's key follows them into the account they make. The ticketing service is
 * played by records in the town's own store, so tests can read there who used a ticket. A last
 * test, on avatars, shares the same people and town.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { documents as places } from '../../src/catalogue';
import { DEFAULT_WORLD, KEY_RECIPE } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { ticket, ticketedEvent } from '../standins/ticketing';
import { openTown, type Town } from './testing';

const people = ['ana', 'ben'];
const documents = new Map<string, Fields>([
  ...people.map((uid): [string, Fields] => [
    `users/${uid}`,
    { uid, full_name: uid, avatarId: `figure-${uid}` },
  ]),
  ['rooms/hall', { symplaToken: 'secret', symplaEvent: 'party', key: 'Backstage' }],
  [places.recipes(DEFAULT_WORLD).at(KEY_RECIPE).path, { id: KEY_RECIPE, name: 'Key' }],
  ['rooms/shed', {}],
  [ticketedEvent('party'), { name: 'Party', token: 'secret' }],
  [ticket('party', 'A1'), { name: 'Dalva', email: 'd@x.org' }],
  [ticket('party', 'A3'), { name: 'Ciro', email: 'c@x.org' }],
  [ticket('party', 'A2'), { name: 'Nara', email: 'n@x.org', cancelled: true }],
]);

let town: Town;
beforeAll(async () => {
  // Eva has no user record like the others; she is the account that takes over the guest's things.
  town = await openTown([...people, 'eva'], documents);
});
afterAll(async () => {
  await town.close();
});

/**
 * The event in the question is wrong on purpose. The hall's own record names "party", and since
 * tickets of that event are accepted, it is the room that decides.
 */
const enter = (as: string, ticketId: string, room = 'hall') =>
  town.ask(`/functions/main/makeSymplaCheckin?${new URLSearchParams({ eventId: 'other', ticketId, room })}`, {
    as,
  });

test('a ticket lets one person in, once, as who they are', async () => {
  // Sent together, so that both may find the ticket unused. Just one may get through; the other is
  // told 401.
  const answers = await Promise.all([enter('ana', 'A1'), enter('ben', 'A1')]);
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 401]);
  // Answers stand in the order of `people`, so the place of the 200 tells who won. It may be
  // either.
  const [winner] = people.filter((_, at) => answers[at]!.status === 200);
  expect(answers.find(({ status }) => status === 200)!.body).toMatchObject({ uid: winner });
  expect(await town.documents.get(ticket('party', 'A1'))).toMatchObject({ usedBy: winner });
  const bags = await Promise.all(
    people.map((uid) => town.documents.query(`user-container/${uid}/itens`, {})),
  );
  const keys = bags.map((bag) => [...bag.values()].map(({ name }) => name));
  // The winner has one key, named after the hall's `key` field, and the loser's bag is empty.
  expect(keys).toEqual(people.map((uid) => (uid === winner ? ['Backstage'] : [])));
  // Coming again with one's own used ticket gives 400, which tells it apart from the 401 for a
  // ticket that somebody else used.
  expect((await enter(winner!, 'A1')).status).toBe(400);
});

// A2 is cancelled, and "a2" is refused alike, so case makes no difference; an unknown number gives
// 404 instead. A number with a path in it must not lead to another record, and the shed has no
// ticketing of its own.
test.each([
  ['A2', 'hall', 401],
  ['a2', 'hall', 401],
  ['A9', 'hall', 404],
  ['../A1', 'hall', 404],
  ['A1', 'shed', 401],
])('the ticket %s in the room %s: %i', async (number, room, status) => {
  expect((await enter('ben', number, room)).status).toBe(status);
});

test('the key that a guest’s ticket brings is in the account that they make', async () => {
  // Becoming a guest takes two steps: the function hands out a custom token, and signing in with
  // it gives the token that requests carry.
  const { body: session } = await town.ask('/functions/main/guestSession', { body: {} });
  const path = '/identitytoolkit.googleapis.com/v1/accounts:signInWithCustomToken';
  const { body } = await town.ask(path, { body: { ...(session as object), returnSecureToken: true } });
  const { idToken: guest } = body as { idToken: string };
  const question = new URLSearchParams({ eventId: 'party', ticketId: 'A3', room: 'hall' });
  // `town.ask` signs only for the people the town was opened with, so the guest's request is made
  // by hand.
  const headers = { Authorization: `Bearer ${guest}` };
  await fetch(`${town.origin}/functions/main/makeSymplaCheckin?${question}`, { headers });
  const keep = () => town.ask('/functions/main/keepGuestQuests', { as: 'eva', body: { guest } });
  // Two calls at once, as from an impatient click. The key must arrive in Eva's bag once, with
  // quantity 1, and not once for each call.
  await Promise.all([keep(), keep()]);
  const bag = await town.documents.list('user-container/eva/itens');
  expect([...bag.values()].map(({ name, quantity }) => [name, quantity])).toEqual([['Backstage', 1]]);
});

test('nobody dresses the avatar of another', async () => {
  const dress = (avatarId: string, off = false) =>
    town.ask('/functions/main/equipAvatar', { as: 'ana', body: { avatarId, assetId: 'hat', off } });
  // The avatar in the question is held against the one in the caller's user record: Ana's is
  // "figure-ana", so Ben's gives 403.
  expect((await dress('figure-ben')).status).toBe(403);
  expect((await dress('figure-ana')).status).toBe(200);
  expect(await town.documents.get('avatarOutfits/figure-ana')).toEqual({ assets: ['hat'] });
  await dress('figure-ana', true);
  // Taking the last piece off leaves the outfit in place with an empty list; the record isn't
  // removed.
  expect(await town.documents.get('avatarOutfits/figure-ana')).toEqual({ assets: [] });
});
