/*
 * Checks the divided store from two sides over one emulated store: `documents` joins the halves as
 * the server sees them, while `stored` shows what really lies in each collection. Tests write
 * through the first and look through the second to see where fields ended up. The watching tests
 * delay the news of one half, to prove that listeners get whole documents whatever the order.
 */
import { randomUUID } from 'node:crypto';
import { expect, test, vi } from 'vitest';
import type { Documents, Fields } from '../contracts';
import { divided } from './divided';
import { hostedDocuments } from './documents';
import { emulatedStore } from './testing/documents';

/**
 * `email` and `cpf` are the fields that strangers must not find; `uid` and `full_name` stay in the
 * shown half.
 */
const ana = { uid: 'ana', full_name: 'Ana', email: 'ana@x.org', cpf: '1' };
/**
 * Here the secret lies deep inside a list of triggers, so dividing has to reach further than
 * top-level fields.
 */
const doorWith = (password: string) => ({
  name: 'Door',
  triggers: { onClick: [{ kind: 'door', param: { password, room: '2' } }] },
});
const stored = hostedDocuments(emulatedStore());
const documents = divided(stored);

test('strangers find nothing that is not theirs; the server reads and finds all', async () => {
  await documents.set('users/ana', ana);
  await documents.set('roomObjects/1/itens/door', doorWith('sesame'));
  // Read past the division, so these are the shown halves just as they are stored.
  const shown = [await stored.get('users/ana'), await stored.get('roomObjects/1/itens/door')];
  expect(JSON.stringify(shown)).not.toMatch(/ana@x.org|sesame/);
  expect(shown).toMatchObject([{ uid: 'ana', full_name: 'Ana' }, { name: 'Door' }]);
  expect(await documents.get('users/ana')).toEqual(ana);
  expect([...(await documents.list('roomObjects/1/itens')).values()]).toEqual([doorWith('sesame')]);
  // The email lies in one half and the name in the other, so neither half could answer this query
  // alone.
  const found = await documents.query('users', { where: [['email', '==', ana.email], ['full_name', '==', 'Ana']] }); // prettier-ignore
  expect(found).toEqual(new Map([['ana', ana]]));
});

test('a change of either half goes where it belongs, and an end leaves nothing behind', async () => {
  await documents.set('users/ben', { ...ana, uid: 'ben' });
  await documents.step(async (step) => {
    // The email comes from the hidden half, and the update then touches both; `cpf`, which it
    // doesn't name, must survive.
    const { email } = (await step.get('users/ben'))!;
    step.update('users/ben', { email: `new-${email as string}`, full_name: 'Ben' });
  });
  expect(await documents.get('users/ben')).toEqual({
    ...ana,
    uid: 'ben',
    full_name: 'Ben',
    email: 'new-ana@x.org',
  });
  await documents.remove('users/ben');
  // Reading the neighbour directly proves that it went too, which a joined read wouldn't show.
  expect(await stored.get('users-rest/ben')).toBeUndefined();
  // An update must not bring a removed document back to life.
  await expect(documents.update('users/ben', { bio: '' })).rejects.toMatchObject({ code: 'NOT_FOUND' });
});

test('who administers a company stands where rules can look it up', async () => {
  await documents.set('companies/1', { workers: [{ uid: 'ana', admin: true }, { uid: 'ben' }] });
  // Ben has no `admin` flag, so he is left out of the list.
  expect(await stored.get('company-staff/1')).toEqual({ admins: ['ana'] });
});

/** The store tells of both halves in whatever order: the news of those collections come late. */
const tellingLate = (late: RegExp): Documents => ({
  ...stored,
  watch: ((place: { collection: string }, hear: (...news: unknown[]) => void) =>
    stored.watch(place, (...news) =>
      late.test(place.collection) ? void setTimeout(hear, 200, ...news) : hear(...news),
    )) as Documents['watch'],
});

// The pattern picks whose news is held back by 200 ms; `^$` matches no collection name, so the
// last case delays nothing.
test.for([
  ['the shown half', /itens$/],
  ['the rest', /-rest$/],
  ['neither', /^$/],
] as const)('who watches hears of changes, and never of a half alone: %s comes late', async ([, late]) => {
  const documents = divided(tellingLate(late));
  // A new room for each case, so that documents of another case can't show up in the first news.
  const room = `roomObjects/${randomUUID()}/itens`;
  const heard: unknown[] = [];
  const end = documents.watch({ collection: room }, (found) => {
    const door = found.get('door') as { triggers: { onClick: { param: Fields }[] } } | undefined;
    heard.push(door?.triggers.onClick[0]!.param.password);
  });
  // An empty collection is still told of once, and that first call leaves `undefined` here.
  await vi.waitFor(() => expect(heard).toEqual([undefined]));
  for (const password of ['one', 'two']) {
    await documents.set(`${room}/door`, doorWith(password));
    // Waiting for each password before the next write keeps two changes from being told as one.
    await vi.waitFor(() => expect(heard.at(-1)).toBe(password));
  }
  await documents.remove(`${room}/door`);
  await vi.waitFor(() => expect(heard.at(-1)).toBeUndefined());
  // A door told without its other half would add another `undefined`, and news told twice would
  // repeat a password.
  expect(heard).toEqual([undefined, 'one', 'two', undefined]);
  end();
  // Somebody else still hears of it, and so would they.
  const next = new Promise((resolve) => {
    // The first news of this watch may still be empty, so it waits until there is something, then
    // hands out its own ending.
    const done = stored.watch({ collection: room }, (found) => found.size && resolve(done));
  });
  await documents.set(`${room}/door`, doorWith('three'));
  ((await next) as () => void)();
  // Still the four from before: the third password reached the other watch, but not the ended one.
  expect(heard).toHaveLength(4);
});
