import { expect, test } from 'vitest';
import { KEY_RECIPE } from '../../../src/model/platform';
import type { Caller, Fields } from '../../contracts';
import { documentRules } from '.';

const world: Record<string, Fields> = {
  'events/1592880902713': { admins: ['helena'] },
  'events/7': { admins: ['eva'], promoter: 'paulo' },
  'companies/ACME': { workers: [{ uid: 'carla', admin: true, email: 'c@x' }, { uid: 'walter' }] },
  'rooms/1': {
    id: '1',
    event: '7',
    company: 'ACME',
    user: 'otto',
    admin: ['rita'],
    key: 'gold',
    symplaToken: 's',
  },
  'rooms/2': { id: '2', event: '7' },
  'rooms/4': { id: '4', event: '7', father: '1', noWalk: true },
  'rooms/5': { id: '5', event: '7', father: '1' },
  'rooms/3': { id: '3', event: '7', company: 'Other', user: 'otto' },
  'roomObjects/3/itens/board': {
    triggers: { onClick: [{ kind: 'container', param: { isTrello: true, trelloListId: 'todo' } }] },
  },
  'maps/7/locations/2': { owner: 'tina' },
  'maps/7/locations/3': { owner: '', price: 5 },
  'users/ana': { uid: 'ana', full_name: 'Ana', email: 'a@x', ban: true, company: 'ACME', token: 'ana:1' },
  'userPosition/1/position/ana': { uid: 'ana', x: 1, a: 0 },
  'userPosition/1/position/gone': { uid: 'gone', x: 1, a: -1 },
  'roomObjects/1/itens/loose': {
    objectId: 'loose',
    tokenId: '',
    name: 'cup',
    owner: 'otto',
    position: { x: 1, y: 1, z: 1 },
    quantity: 3,
  },
  'roomObjects/1/itens/fixed': { objectId: 'fixed', name: 'bank', owner: 'otto', static: true },
  'roomObjects/1/itens/lever': {
    objectId: 'lever',
    tokenId: '',
    owner: 'otto',
    static: true,
    triggers: { onGrab: [{ kind: 'movable', param: { staticRotate: 'Y' } }] },
  },
  'roomObjects/1/itens/plank': { objectId: 'plank', recipeId: 'wood', owner: 'otto', quantity: 2 },
  'roomObjects/1/itens/key': { objectId: 'key', name: 'gold' },
  'roomObjects/1/itens/blank': { objectId: 'blank', recipeId: KEY_RECIPE, owner: 'otto' },
  'user-container/kai/itens/key': {
    objectId: 'key',
    name: 'gold',
    recipeId: KEY_RECIPE,
    param: { room: '1' },
  },
  // A thing that is only called so.
  'user-container/ana/itens/ring': { objectId: 'ring', name: 'gold' },
  // Made for the room, and called otherwise by now; and one of another room whose key has the same name.
  'user-container/mia/itens/key': {
    objectId: 'key',
    name: 'mine',
    recipeId: KEY_RECIPE,
    param: { room: '1' },
  },
  'user-container/noa/itens/key': {
    objectId: 'key',
    name: 'gold',
    recipeId: KEY_RECIPE,
    param: { room: '9' },
  },
  'user-container/kai/itens/cup': { objectId: 'cup', name: 'cup', quantity: 2 },
  'userSkills/7/users/kai': { '2': { id: 2, value: 5 } },
  'npcs/5': { id: '5', owner: 'vera' },
  'social-rooms/1': { id: '1', views: 3, likes: 0, user: { uid: 'otto' } },
  'userRoomView/ana/room/1': { views: 2, likes: 0 },
  'userRoomView/kai/room/1': { views: 1, likes: true },
  'eventOnApp/fair': { id: 'fair', company: 'ACME' },
};

const callerOf = (uid: string): Caller | undefined =>
  uid ? { uid, guest: !Number.isNaN(Number(uid)) } : undefined;

const valueAt = (fields: Fields, path: string) =>
  path.split('.').reduce<unknown>((held, name) => (held as Fields | undefined)?.[name], fields);

function requestOf(uid: string) {
  return {
    caller: callerOf(uid),
    lookUp: (path: string) => world[path],
    find: (collection: string, field?: string, value?: string) =>
      Object.entries(world).flatMap(([path, fields]) => {
        const isWanted = field === undefined || valueAt(fields, field) === value;
        return path.startsWith(`${collection}/`) && isWanted ? [fields] : [];
      }),
  };
}

/** `change` is laid over what is stored; null deletes. */
function mayWrite(uid: string, path: string, change: Fields | null, alongside: string[] = []): boolean {
  const before = world[path];
  const after = change ? { ...before, ...change } : undefined;
  const names = Object.keys({ ...before, ...after });
  const changed = names.filter((name) => JSON.stringify(before?.[name]) !== JSON.stringify(after?.[name]));
  const others = () => alongside.map((other) => world[other]!);
  return documentRules.mayWrite({ ...requestOf(uid), path, before, after, changed, alongside: others });
}

const guest = '-170';

/** Who may, and who may not; '' is nobody signed in. */
const writes: [what: string, path: string, change: Fields | null, may: string[], mayNot: string[]][] = [
  ['own record', 'users/ana', { bio: 'hi' }, ['ana', 'helena'], ['rita', guest, '']],
  ['rise by oneself', 'users/ana', { admin: true }, ['helena'], ['ana']],
  ['end one’s own ban', 'users/ana', { ban: false }, ['helena'], ['ana']],
  ['take another id', 'users/ana', { uid: 'rita' }, [], ['ana']],
  [
    'membership as recorded',
    'loveOnEvent/7/users/ana',
    { uid: 'ana', ban: true, company: 'ACME' },
    ['ana', 'eva'],
    ['rita'],
  ],
  ['membership with a new title', 'loveOnEvent/7/users/ana', { uid: 'ana', vip: true }, ['eva'], ['ana']],
  ['event', 'events/7', { name: 'x' }, ['eva', 'paulo', 'helena'], ['ana', guest, '']],
  ['new event of one’s own', 'events/8', { admins: ['ana'] }, ['ana'], ['rita', '']],
  [
    'room',
    'rooms/1',
    { roomName: 'x' },
    ['otto', 'rita', 'eva', 'carla', 'helena'],
    ['walter', 'kai', 'ana', guest, ''],
  ],
  ['room of a plot', 'rooms/2', { roomName: 'x' }, ['tina'], ['otto']],
  ['lock with the key', 'rooms/1', { locked: true }, ['kai', 'mia'], ['ana', 'noa']],
  ['new room of one’s own', 'rooms/9', { id: '9', user: 'ana' }, ['ana'], ['rita', guest]],
  ['new room inside another', 'rooms/9', { id: '9', father: '1' }, ['rita'], ['ana']],
  ['room under a false id', 'rooms/1', { id: '2' }, [], ['otto']],
  ['own place', 'userPosition/1/position/ana', { x: 5 }, ['ana'], ['rita', 'otto', guest, '']],
  ['ask who is there', 'userPosition/1/position/ana', { a: -1 }, ['rita', guest], ['']],
  ['move while asking', 'userPosition/1/position/ana', { a: -1, x: 9 }, ['ana'], ['rita']],
  ['clear a present place', 'userPosition/1/position/ana', null, ['ana'], ['rita', guest]],
  ['clear an abandoned place', 'userPosition/1/position/gone', null, ['rita', guest], ['']],
  ['a guest’s place', `userPosition/1/position/${guest}`, { uid: guest, x: 1 }, [guest], ['ana', '']],
  [
    'push a loose item',
    'roomObjects/1/itens/loose',
    { position: { x: 2, y: 1, z: 1 } },
    ['ana', guest, 'otto'],
    [''],
  ],
  [
    'note where a loose item belongs',
    'roomObjects/1/itens/loose',
    { position: { x: 2 }, home: { position: { x: 1, y: 1, z: 1 }, rotation: { x: 0, y: 0, z: 0 } } },
    ['ana', guest],
    [''],
  ],
  [
    'say that it belongs elsewhere',
    'roomObjects/1/itens/loose',
    { home: { position: { x: 9, y: 9, z: 9 } } },
    ['otto'],
    ['ana', guest],
  ],
  ['pull a lever', 'roomObjects/1/itens/lever', { rotation: { x: 0, y: 1, z: 0 } }, ['ana', guest], ['']],
  ['collect a lever', 'roomObjects/1/itens/lever', null, ['otto'], ['ana', guest]],
  ['rename a loose item', 'roomObjects/1/itens/loose', { name: 'mug' }, ['otto', 'rita'], ['ana', guest]],
  ['multiply an item', 'roomObjects/1/itens/loose', { quantity: 9 }, ['otto'], ['ana']],
  ['collect a loose item', 'roomObjects/1/itens/loose', null, ['ana', 'otto'], [guest, '']],
  ['collect a fixed item', 'roomObjects/1/itens/fixed', null, ['otto', 'rita'], ['ana', guest]],
  [
    'put down an item',
    'roomObjects/1/itens/new',
    { objectId: 'new', owner: 'ana' },
    ['ana', 'rita'],
    ['kai', guest],
  ],
  [
    'a thing of worth on the floor',
    'roomObjects/1/itens/new',
    { objectId: 'new', recipeId: 'lamp', quantity: 50 },
    ['helena'],
    ['ana', 'rita', 'otto'],
  ],
  ['a token for a cup', 'roomObjects/1/itens/loose', { tokenId: 'LampMint' }, ['helena'], ['otto', 'rita']],
  ['a number for a cup', 'roomObjects/1/itens/loose', { tokenId: '1709' }, ['otto', 'rita'], ['ana']],
  ['tidy up a plank', 'roomObjects/1/itens/plank', { name: 'board', quantity: 1 }, ['otto'], ['ana']],
  [
    'edit a thing of before there were tokens',
    'roomObjects/1/itens/plank',
    { tokenId: '1709', name: 'board' },
    ['otto', 'rita'],
    ['ana'],
  ],
  ['more planks', 'roomObjects/1/itens/plank', { quantity: 3 }, ['helena'], ['otto', 'rita', 'ana']],
  [
    'hang the company’s tasks up for all',
    'roomObjects/1/itens/fixed',
    { triggers: { onClick: [{ kind: 'container', param: { isTrello: true, trelloListId: 'todo' } }] } },
    ['carla', 'helena'],
    ['otto', 'walter', 'ana'],
  ],
  ['bring tasks to another company', 'rooms/3', { company: 'ACME' }, ['helena'], ['otto']],
  [
    'make a key fit another room',
    'roomObjects/1/itens/blank',
    { param: { room: '2' } },
    ['helena'],
    ['otto', 'rita'],
  ],
  ['a thing out of nothing', 'user-container/kai/itens/1', { name: 'cup' }, ['helena'], ['kai', 'rita', '']],
  ['a key by its name', 'user-container/kai/itens/cup', { name: 'gold' }, ['helena'], ['kai']],
  ['more of one’s own', 'user-container/kai/itens/cup', { quantity: 9 }, ['helena'], ['kai']],
  ['use something up', 'user-container/kai/itens/cup', { quantity: 1 }, ['kai'], ['rita']],
  ['throw something away', 'user-container/kai/itens/cup', null, ['kai'], ['rita']],
  ['a container’s things', 'container/box/itens/1', null, ['helena'], ['ana', guest, '']],
  ['own worth', 'users/ana', { popularity: 99 }, ['helena'], ['ana']],
  ['own skills', 'userSkills/7/users/kai', { '2': { value: 80 } }, ['eva'], ['kai']],
  ['a skill to be learnt', 'userSkills/7/users/kai', { '3': { value: 0 } }, ['kai'], ['rita']],
  ['forget a skill', 'userSkills/7/users/kai', null, ['eva'], ['kai']],
  ['vendor’s stock', 'npcs/5/container/1', { name: 'cup' }, ['helena'], ['vera', 'ana']],
  ['character', 'npcs/5', { welcome: 'x' }, ['vera', 'helena'], ['ana', 'eva']],
  ['gifts of a character', 'npcs/5', { questions: [] }, ['helena'], ['vera', 'ana']],
  ['character of one’s own', 'npcs/6', { owner: 'ana', company: 'ACME' }, ['carla'], ['ana', 'eva']],
  ['quest points', 'user-writs/ana/writs/1', { myPoints: 9 }, [], ['ana', 'helena']],
  ['a quest taken back', 'user-writs/ana/writs/1', null, ['helena'], ['ana', 'rita']],
  ['place in a ranking', 'company-writ/1/users/ana', { points: 9 }, [], ['ana', 'helena']],
  ['time of a reward', 'lastUse/5/users/ana', { lastClick: 0 }, [], ['ana']],
  ['take a plot', 'maps/7/locations/3', { owner: 'ana', signature: 's' }, ['helena'], ['eva', 'ana', 'rita']],
  ['lay out a plot', 'maps/7/locations/9', { owner: '', price: 5 }, ['eva'], ['ana']],
  ['a plot’s icon', 'maps/7/locations/2', { icon: 'i' }, ['tina'], ['ana']],
  [
    'wall a room up',
    'roomObjects/1/itens/new',
    { objectId: 'new', collision: true, collisionData: { x: 0, y: 0, width: 800, height: 800 } },
    ['rita'],
    ['ana'],
  ],
  [
    'card in another’s contacts',
    'contactList/ana/contacts/rita',
    { uid: 'rita' },
    ['ana'],
    ['rita', 'kai', guest],
  ],
  ['company', 'companies/ACME', { name: 'x' }, ['carla', 'helena'], ['walter', 'ana', '']],
  [
    'people of a company',
    'companies/ACME',
    {
      workers: [
        { uid: 'carla', admin: true },
        { uid: 'ana', kind: 2 },
      ],
    },
    ['carla', 'helena'],
    ['walter', 'ana'],
  ],
  [
    'company without who writes it',
    'companies/ACME',
    { workers: [{ uid: 'walter' }] },
    ['helena'],
    ['carla'],
  ],
  [
    'group that no company has',
    'companies/ACME',
    { workers: [{ uid: 'carla', admin: true, kind: 99 }] },
    ['helena'],
    ['carla'],
  ],
  ['end of a company', 'companies/ACME', null, ['helena'], ['carla']],
  [
    'a table in a company’s room',
    'rooms/4',
    { roomName: 'x' },
    ['carla', 'otto', 'eva'],
    ['walter', 'ana', ''],
  ],
  ['a room beneath a company’s', 'rooms/5', { roomName: 'x' }, ['eva'], ['carla', 'otto']],
  ['agenda event of another company', 'eventOnApp/fair', { company: 'Other' }, ['helena'], ['carla']],
  ['agenda activity', 'eventOnApp/talk', { father: 'fair' }, ['carla'], ['ana']],
  ['join a company', 'company-workers/ACME/workers/ana', { uid: 'ana' }, ['ana', 'carla'], ['rita']],
  ['visit a card', 'social-rooms/1', { views: 4 }, ['ana', guest, 'otto'], ['']],
  ['many likes at once', 'social-rooms/1', { likes: 100 }, ['helena'], ['ana', 'otto']],
  ['what a card says', 'social-rooms/1', { description: 'x' }, ['otto'], ['ana', guest]],
  ['what a card opens', 'social-rooms/1', { id: '1', kind: 'link', link: '/' }, ['helena'], ['otto']],
  [
    'card of a page',
    'social-rooms/5',
    { id: '5', kind: 'link', link: 'https://a.example', views: 0, likes: 0, user: { uid: 'ana' } },
    ['ana'],
    ['otto', guest],
  ],
  [
    'card that runs a script',
    'social-rooms/5',
    { id: '5', kind: 'link', link: 'javascript:alert(1)', views: 0, likes: 0, user: { uid: 'ana' } },
    [],
    ['ana'],
  ],
  [
    'card of a room that isn’t there',
    'social-rooms/5',
    { id: '5', kind: '360tour', views: 0, likes: 0, user: { uid: 'ana' } },
    [],
    ['ana'],
  ],
  ['take a like back', 'userRoomView/kai/room/1', { likes: 0 }, [], ['kai']],
  ['forget a like', 'userRoomView/kai/room/1', null, [], ['kai']],
  ['comment as oneself', 'roomComments/1/comments/5', { user: { uid: 'ana' } }, ['ana'], ['rita', guest]],
  ['join the mailing list', 'mailMkt/a@x', { email: 'a@x', lastSend: 0 }, ['', 'ana'], []],
  ['unknown collection', 'secrets/1', { a: 1 }, [], ['helena', '']],
];

test.each(writes)('write: %s', (_what, path, change, may, mayNot) => {
  expect([...may, ...mayNot].filter((uid) => mayWrite(uid, path, change))).toEqual(may);
});

test('a like counts together with the note that it was given, and once', () => {
  const like = (uid: string) =>
    mayWrite(uid, 'social-rooms/1', { likes: 1 }, [`userRoomView/${uid}/room/1`]) &&
    mayWrite(uid, `userRoomView/${uid}/room/1`, { likes: true }, ['social-rooms/1']);
  expect([like('ana'), like('kai')]).toEqual([true, false]);
  expect(mayWrite('ana', 'social-rooms/1', { likes: 1 })).toBe(false);
  // The other half of the pair must be the note itself.
  expect(mayWrite('ana', 'userRoomView/ana/room/1', { views: 3 }, ['social-rooms/1'])).toBe(false);
});

const reads: [path: string, may: string[], mayNot: string[]][] = [
  ['events/7', ['', guest, 'ana'], []],
  ['rooms', ['', guest, 'ana'], []],
  ['userPosition/1/position', [guest, 'ana'], ['']],
  ['users', [guest, 'ana'], ['']],
  ['user-container/ana/itens', ['ana'], ['rita', guest, '']],
  ['contactList/ana/contacts', ['ana'], ['rita', '']],
  ['cards/ana', ['ana'], ['rita']],
  ['userOnEvent/7/paulo_1', ['paulo', 'eva'], ['ana', 'paul', '']],
  ['comandas/7/users', ['eva', 'helena'], ['ana']],
  ['mailMkt', ['helena'], ['ana', '']],
  ['roomIASnapshot', [], ['ana']],
  ['secrets/1', [], ['helena']],
];

test.each(reads)('read: %s', (path, may, mayNot) => {
  const allowed = (uid: string) => documentRules.mayRead({ ...requestOf(uid), path }) !== false;
  expect([...may, ...mayNot].filter(allowed)).toEqual(may);
});

test.each([
  ['users/ana', 'ana', 'rita', ['email']],
  ['rooms/1', 'rita', 'kai', ['symplaToken']],
  ['companies/ACME', 'carla', 'ana', ['workers.0.email']],
])('%s shows %s everything, others not all', (path, insider, outsider, hidden) => {
  const read = (uid: string) => documentRules.mayRead({ ...requestOf(uid), path });
  expect(read(insider)).toBe(true);
  const show = read(outsider);
  const shown = typeof show === 'function' ? show(world[path]!) : undefined;
  expect(shown).toHaveProperty(Object.keys(world[path]!)[0]!);
  for (const field of hidden) expect(shown).not.toHaveProperty(field);
});
