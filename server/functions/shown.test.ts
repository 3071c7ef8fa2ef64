/*
 * Asks the catalogue's GET functions over real HTTP, to hold the rule that an address which is
 * merely looked at changes nothing. The functions are split by `tells`: those without it must be
 * refused as "outdated" under each set of headers in `shown` and let through with `BY_SCRIPT`,
 * while those with it must answer a picture with 200 and write nothing. `ask` builds each address
 * from the tables of field values, and its requests carry Ana's cookie from the one town that
 * `beforeAll` opens.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { BY_SCRIPT, functions, projectOf, type FunctionName } from '../../src/catalogue';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { streetViews } from '../standins/street-views';
import { ticketedEvent } from '../standins/ticketing';
import { openTown, type Town } from './testing';

const HOME = DEFAULT_WORLD;
const documents = new Map<string, Fields>([
  ...['ana', 'eva'].map((uid): [string, Fields] => [`users/${uid}`, { uid, token: `${uid}:device` }]),
  [`events/${HOME}`, { admins: ['ana'] }],
  ['rooms/1', { id: '1', user: 'ana' }],
  ['npcs/5', { id: '5', owner: 'ana' }],
  ['nfts/deed', { mint: 'deed', holder: 'user_ana', name: 'Hill', image: '', attributes: [] }],
  ['wallets/user_ana', { id: 'ana', kind: 'user', held: {} }],
  ['companies/mill', { dbId: 'mill', workers: [{ uid: 'ana', admin: true }] }],
  ['company-landing/mill', { name: 'Mill' }],
  [`userSkills/${HOME}/users/ana`, {}],
  ['eventOnApp/fair', { id: 'fair', start: 1, end: 2, rooms: [{ id: '1' }] }],
  ['task-boards/mill', { boards: [], lists: [{ id: 'todo', board: 'b' }] }],
  ['task-boards/mill/cards/1', { name: 'Grind', list: 'todo' }],
  [ticketedEvent('party'), { name: 'Party', token: 'secret' }],
]);

/** What each field may be, so that every function has something to do. */
const usual: Record<string, unknown> = {
  ...{ uid: 'ana', id: 'ana', kind: 'user', quantity: 1, email: 'eva@x.org', title: 'Hi', token: 'secret' },
  ...{ collection: 'rooms', company: 'mill', companyId: 'mill', boardId: 'b', listId: 'todo', cardId: '1' },
  ...{ event: 'fair', eventId: HOME, nid: '5', nft: 'deed', panoId: streetViews[0]!.id, collection_id: '1' },
  ...{ term: 'tree', roomId: '1', ticketId: 'A1', taskId: 'none' },
};
/**
 * Spread over the usual fields, so what stands here wins: `sendLamports` is asked with the uid
 * "eva", where other functions get "ana".
 */
const special: { [F in FunctionName]?: Record<string, unknown> } = {
  getObjectById: { id: '1' },
  getSymplaEventParticipant: { eventId: 'party' },
  sendLamports: { uid: 'eva' },
  sendUsersNotification: { kind: 'all' },
  getAdminAssets: { kind: 'icons' },
};

const names = Object.keys(functions) as FunctionName[];
const inAddress = names.filter((name) => functions[name].method === 'GET');
/**
 * A new GET function falls into one of these two lists by its `tells` alone, so it is tested
 * without being named here. Its fields may need a value in `usual` or `special`, though.
 */
const telling = inAddress.filter((name) => functions[name].tells);
const acting = inAddress.filter((name) => !functions[name].tells);

/** How browsers ask for an address that somebody typed. Some don't say what for. */
const shown: [how: string, headers: Record<string, string>][] = [
  ['picture', { 'Sec-Fetch-Dest': 'image', Accept: 'image/avif,image/webp,*/*;q=0.8' }],
  ['picture, in an older browser', { Accept: 'image/avif,image/webp,*/*;q=0.8' }],
  ['frame or a link', { 'Sec-Fetch-Dest': 'iframe', Accept: 'text/html,application/xhtml+xml,*/*;q=0.8' }],
  ['film, in an older browser', { Accept: '*/*', Range: 'bytes=0-' }],
  ['model that a script loads', { 'Sec-Fetch-Dest': 'empty', Accept: '*/*' }],
  ['picture with a name before its host', { Accept: 'image/*', Authorization: 'Basic YTpi' }],
];

let town: Town;
let cookie: string;
beforeAll(async () => {
  town = await openTown(['ana', 'eva'], documents);
  const body = JSON.stringify({ idToken: town.tokenOf('ana') });
  const session = await fetch(`${town.origin}/session`, { method: 'POST', body });
  // A Cookie header takes the bare name and value, so the attributes after the first semicolon are
  // cut off.
  cookie = session.headers.get('set-cookie')!.split(';')[0]!;
});
afterAll(() => town.close());

async function ask(name: FunctionName, headers: Record<string, string>) {
  const asked = { ...usual, ...special[name] };
  // Only fields that the function's question names and the tables know are sent. A field without a
  // value in either table is left out of the address.
  const fields = Object.keys(functions[name].question).filter((field) => field in asked);
  const query = new URLSearchParams(Object.fromEntries(fields.map((field) => [field, String(asked[field])])));
  const address = `${town.origin}/functions/${projectOf(name)}/${name}?${query}`;
  const answer = await fetch(address, { headers: { Cookie: cookie, ...headers } });
  const text = await answer.text();
  // The refusal is known by its text and not by its status, so an answer that fails for another
  // reason still counts as let through.
  return { status: answer.status, refused: text.includes('"outdated"'), text };
}

test.each(shown)('whoever looks at a %s has asked for nothing', async (_how, headers) => {
  // Names are gathered instead of expecting inside the loop, so that one failing run tells of all
  // the functions at fault.
  const done = [];
  for (const name of acting) if (!(await ask(name, headers)).refused) done.push(name);
  expect(done).toEqual([]);
});

test('scripts ask for their user', async () => {
  const refused = [];
  for (const name of acting) if ((await ask(name, BY_SCRIPT)).refused) refused.push(name);
  expect(refused).toEqual([]);
});

test('what may stand in a picture tells its user something, and changes nothing', async () => {
  const { documents, realtime } = town;
  // The spies let the calls through and only record them, so the functions work as usual. They
  // watch the very stores that the running platform writes to.
  const changing = [
    ...(['set', 'update', 'remove', 'transact', 'step'] as const).map((way) => vi.spyOn(documents, way)),
    ...(['set', 'push', 'remove'] as const).map((way) => vi.spyOn(realtime, way)),
  ];
  const odd = [];
  for (const name of telling) {
    const { status, text } = await ask(name, shown[0]![1]);
    if (status !== 200) odd.push(`${name}: ${status} ${text}`);
    for (const way of changing) if (way.mock.calls.length) odd.push(`${name} changes something`);
    // Counts start afresh for each function, or one write would be blamed on those asked after it
    // as well.
    for (const way of changing) way.mockClear();
  }
  expect(odd).toEqual([]);
});
