/*
 * Holds the expected answers of access control as plain data: a path, the change where something
 * is written, the people who must get through and those who must be turned away. Nothing here
 * performs a check; whoever imports the tables runs the rows against a store filled to match them,
 * since many answers hang on what is already stored. Small tables by topic are joined into one
 * list, and a further list is derived from that one at load, so the order of declarations and of
 * rows counts. Changes made together, reads and concealed fields stand in tables of their own. A
 * person named in neither list of a row is claimed nothing about.
 */
import { SHARED_FILE_RECIPE } from '../../../src/model/platform';
import type { Fields } from '../../contracts';
import { documentRules } from '../documents';
import { guest } from './world';

/** Laid over what is stored; null deletes. */
export type Change = Fields | null;

/**
 * Who may write, and who may not; '' is nobody signed in. `door` are those who may, but not on the hosted store itself,
 * where pages write there: the server does it for them.
 */
export type WriteCase = [
  what: string,
  path: string,
  change: Change,
  may: string[],
  mayNot: string[],
  door?: string[],
];

/**
 * Read once, when the module loads, and shared by the place that kai reports and by the row in
 * which a player comes again. It grows older while a run goes on, so a row that needs the present
 * moment can't use it; the row "play" reads the clock for itself.
 */
const now = Date.now();
/**
 * Meant to be too long for a message to the platform, whoever sends it: the one row that uses it
 * lets nobody through, helena included. Length is judged per collection and not by one common
 * measure, for a membership below carries a note of 40,000 characters, nearly twice as long, and
 * is accepted from ana.
 */
const hugeText = 'x'.repeat(21_000);

/**
 * Rows often share a path and differ in one field, which pins the answer to that field: on
 * users/ana a short bio passes for ana, one of 2001 characters only for helena, and another uid
 * for neither of the two. The same goes for names: ana may stand in a list as '???' but not as
 * 'Eva', which eva may write for her. In the guest list, paul is refused under paulo_1 because his
 * name merely begins the other; a rule that compared beginnings would let him in. Keep such near
 * misses when changing rows, as they carry the point of the case.
 */
const people: WriteCase[] = [
  ['own record', 'users/ana', { bio: 'hi' }, ['ana', 'helena'], ['rita', guest, '']],
  ['own record with a novel', 'users/ana', { bio: 'x'.repeat(2001) }, ['helena'], ['ana']],
  ['rise by oneself', 'users/ana', { admin: true }, ['helena'], ['ana']],
  ['end one’s own ban', 'users/ana', { ban: false }, ['helena'], ['ana']],
  ['take another id', 'users/ana', { uid: 'rita' }, [], ['ana']],
  ['own worth', 'users/ana', { popularity: 99 }, ['helena'], ['ana']],
  ['payment card', 'cards/ana', { number: '4' }, [], ['ana', 'helena']],
  ['join the mailing list', 'mailMkt/a@x', { email: 'a@x', lastSend: 0 }, ['', 'ana'], []],
  ['put another address on it', 'mailMkt/a@x', { email: 'b@x' }, ['helena'], ['ana', '']],
  ['leave the mailing list', 'remove-email/1', { email: 'a@x' }, ['', 'ana'], []],
  ['have oneself written to again', 'remove-email/0', null, [], ['', 'ana', 'helena']],
  [
    'write to the platform',
    'contact-message/2',
    { text: 'Help', name: 'Ana', time: 5, sent: true },
    ['', 'ana'],
    [],
  ],
  ['write a book to the platform', 'contact-message/2', { text: hugeText }, [], ['', 'ana', 'helena']],
  ['change what was written', 'contact-message/1', { text: 'Never mind' }, [], ['', 'ana', 'helena']],
  [
    'card in another’s contacts',
    'contactList/ana/contacts/rita',
    { uid: 'rita' },
    ['ana'],
    ['rita', 'kai', guest],
  ],
  ['leave another’s contacts', 'contactList/ana/contacts/rita', null, ['ana', 'rita'], ['kai']],
  ['follow somebody', 'userFollows/ana/contacts/rita', { uid: 'rita' }, ['ana'], ['rita', '']],
  ['be a follower', 'userFollowing/rita/contacts/ana', { uid: 'ana' }, ['ana'], ['rita', '']],
  [
    'follow under a name of others',
    'userFollowing/rita/contacts/ana',
    { uid: 'ana', full_name: 'Eva' },
    [],
    ['ana'],
  ],
  ['a guest who follows', `userFollowing/rita/contacts/${guest}`, { uid: guest }, [], [guest]],
  ['own calendar', 'userCalendar/ana/calendar/1', { title: 'x' }, ['ana'], ['rita', 'helena', '']],
  [
    'membership as recorded',
    'loveOnEvent/7/users/ana',
    { uid: 'ana', ban: true, company: 'ACME' },
    ['ana', 'eva'],
    ['rita'],
  ],
  // Whoever has much to say stands in lists as well.
  [
    'membership of a heavy record',
    'loveOnEvent/7/users/ana',
    { note: 'x'.repeat(40_000) },
    ['ana'],
    ['rita'],
  ],
  ['membership with a new title', 'loveOnEvent/7/users/ana', { uid: 'ana', vip: true }, ['eva'], ['ana']],
  [
    'membership without a name',
    'loveOnEvent/7/users/ana',
    { uid: 'ana', full_name: '???' },
    ['ana'],
    ['rita'],
  ],
  [
    'membership under a name of others',
    'loveOnEvent/7/users/ana',
    { uid: 'ana', full_name: 'Eva' },
    ['eva'],
    ['ana'],
  ],
  ['guest list', 'userOnEvent/7/paulo_1/ana', { uid: 'ana' }, ['ana', 'paulo', 'eva'], ['rita', 'paul', '']],
];

/**
 * The three rows on kai's skills belong together. New entries with value 0 are his to add, and an
 * entry without a value, { id: 4 }, may stand among them; put { value: 9 } in that same middle
 * position and only eva gets through. A rule that looked at just the first or last entry would
 * pass the first of these rows and miss the second. Plots are likewise split by field: on
 * locations/2 tina may set the icon, eva the price, both may set built, and neither may delete it.
 * Ids matter too: ana may create events/8, yet not 2, 11 or 14.
 */
const events: WriteCase[] = [
  ['event', 'events/7', { name: 'x' }, ['eva', 'paulo', 'helena'], ['ana', guest, '']],
  ['new event of one’s own', 'events/8', { admins: ['ana'] }, ['ana', 'helena'], ['rita', '']],
  ['event that is called like none', 'events/0', { admins: ['ana'] }, [], ['ana', 'helena']],
  ['event that was somebody else’s', 'events/11', { admins: ['ana', 'ben'] }, ['ben', 'helena'], ['ana']],
  [
    'event that is gone, and its rooms are there',
    'events/14',
    { admins: ['ana', 'otto'] },
    ['otto'],
    ['ana'],
  ],
  ['event called as another’s room', 'events/2', { admins: ['ana', 'tina'] }, ['tina'], ['ana']],
  ['end of an event', 'events/7', null, ['eva', 'helena'], ['paulo', 'ana']],
  ['skills that a world counts', 'events/7', { skills: [{ id: 1, tokenId: 'Strength' }] }, ['eva'], ['ana']],
  ['bill', 'comandas/7/users/ana', { total: 5 }, ['eva', 'helena'], ['ana', '']],
  ['figures of an event', 'eventDashboard/7', { people: 9 }, [], ['eva', 'helena']],
  ['kind of activity', 'eventActivities/1', { name: 'x' }, ['helena'], ['eva', 'ana']],
  ['agenda event of another company', 'eventOnApp/fair', { company: 'Other' }, ['helena'], ['carla']],
  ['agenda activity', 'eventOnApp/talk', { father: 'fair' }, ['carla'], ['ana']],
  [
    'activity in another agenda',
    'eventOnApp/talk',
    { father: 'fair', company: 'Other' },
    ['helena'],
    ['carla'],
  ],
  ['agenda event', 'eventOnApp/fair', null, ['carla'], ['walter', '']],
  ['click on a link', 'outsideLinkClicks/7/clicks/1', { date: '1' }, ['ana', guest], ['']],
  ['own skills', 'userSkills/7/users/kai', { '2': { value: 80 } }, ['eva'], ['kai']],
  ['a skill to be learnt', 'userSkills/7/users/kai', { '3': { value: 0 } }, ['kai'], ['rita']],
  [
    'skills that a world has added',
    'userSkills/7/users/kai',
    { '3': { value: 0 }, '4': { id: 4 }, '5': { value: 0 } },
    ['kai'],
    ['rita'],
  ],
  [
    'a skill learnt between others',
    'userSkills/7/users/kai',
    { '3': { value: 0 }, '4': { value: 9 }, '5': { value: 0 } },
    ['eva'],
    ['kai'],
  ],
  ['first skills', 'userSkills/7/users/ana', { '2': { value: 0 }, '3': { value: 0 } }, ['ana'], ['rita', '']],
  ['forget a skill', 'userSkills/7/users/kai', null, ['eva'], ['kai']],
  ['recipe', 'eventRecipes/7/recipes/9', { id: '9', name: 'x' }, ['eva'], ['ana', 'ben']],
  ['quiz answer', 'user-answers/7/users/ana', { answer: 1 }, ['ana'], ['eva', '']],
  ['a reward that was seen', 'triggerRewards/1/users/ana', { seen: true }, ['ana'], ['rita']],
  ['a better reward', 'triggerRewards/1/users/ana', { prize: 'car' }, [], ['ana', 'helena']],
  ['new texture', 'textures/7/walls/wood', { thumbnail: 'w' }, ['ana', 'eva'], [guest, '']],
  ['texture of another', 'textures/7/walls/brick', { thumbnail: 'w' }, ['eva'], ['ana']],
  ['new category of textures', 'texture-categories/7', { floors: 'Floors' }, ['ana', 'eva'], [guest]],
  ['another name for a category', 'texture-categories/7', { walls: 'x' }, ['eva'], ['ana']],
  ['take a plot', 'maps/7/locations/3', { owner: 'ana', signature: 's' }, ['helena'], ['eva', 'ana', 'rita']],
  ['lay out a plot', 'maps/7/locations/14', { owner: '', price: 5 }, ['eva'], ['ana']],
  ['price of a plot', 'maps/7/locations/2', { price: 9 }, ['eva'], ['tina', 'ana']],
  ['a plot’s icon', 'maps/7/locations/2', { icon: 'i' }, ['tina'], ['ana']],
  ['open a plot to visitors', 'maps/7/locations/2', { built: true }, ['tina', 'eva'], ['ana']],
  ['clear an owned plot away', 'maps/7/locations/2', null, ['helena'], ['eva', 'tina']],
];

/**
 * Creation of rooms/9 is tried with growing claims. With user 'ana' alone she may; add father '1'
 * and the decision passes to rita, add company 'ACME' and it passes to carla, so naming oneself as
 * user doesn't outweigh the place the room is put in. A ban holds for a place and not for the
 * person everywhere: zeca is refused in userPosition/1 and accepted in userPosition/6. The row on
 * the abandoned place is the one with a sixth entry; rita and the guest stand in both `may` and
 * `door`, so a runner for the hosted store has to treat them differently there.
 */
const rooms: WriteCase[] = [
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
  ['room that is called like none', 'rooms/0', { id: '0', roomName: 'x' }, [], ['ben', 'helena']],
  ['one’s own room inside another', 'rooms/9', { id: '9', user: 'ana', father: '1' }, ['rita'], ['ana']],
  [
    'one’s own room in an office',
    'rooms/9',
    { id: '9', user: 'ana', company: 'ACME' },
    ['carla'],
    ['ana', 'walter'],
  ],
  ['take one’s room into an office', 'rooms/6', { company: 'ACME' }, ['helena'], ['ben']],
  ['room on another’s land', 'rooms/10', { id: '10', user: 'ana', event: '7' }, ['tina', 'eva'], ['ana']],
  ['another’s land, as if it were elsewhere', 'rooms/10', { id: '10', user: 'ana' }, ['helena'], ['ana']],
  ['room that is still cleared away', 'rooms/12', { id: '12', user: 'ben' }, [], ['ben', 'helena']],
  ['room called as another’s event', 'rooms/7', { id: '7', user: 'ana' }, ['helena'], ['ana']],
  ['room called as another’s card', 'rooms/13', { id: '13', user: 'ana' }, ['helena'], ['ana']],
  ['room under a false id', 'rooms/1', { id: '2' }, [], ['otto']],
  [
    'a table in a company’s room',
    'rooms/4',
    { roomName: 'x' },
    ['carla', 'otto', 'eva'],
    ['walter', 'ana', ''],
  ],
  ['a room beneath a company’s', 'rooms/5', { roomName: 'x' }, ['eva'], ['carla', 'otto']],
  ['bring tasks to another company', 'rooms/3', { company: 'ACME' }, ['helena'], ['otto']],
  ['clear the list where others take part', 'conferenceUsers/1', null, ['ana'], ['otto', guest, '']],
  ['clear the list where nobody is left', 'conferenceUsers/2', null, ['otto', guest], ['']],
  ['keep the list of who takes part', 'conferenceUsers/1', { ana: 'Ana' }, ['ana'], ['otto', guest, '']],
  [
    'a room’s video',
    'videorooms/1/videos/5',
    { video: 'v', date: 5 },
    ['otto', 'eva', 'carla', 'kai'],
    ['ana', 'noa', guest],
  ],
  ['video at a table of the room', 'videorooms/4/videos/5', { video: 'v' }, ['rita', 'carla'], ['ana']],
  ['work on media', 'roomIASnapshot/1', { state: 'done' }, [], ['ana', 'helena']],
  ['own place', 'userPosition/1/position/ana', { x: 5 }, ['ana'], ['rita', 'otto', guest, '']],
  ['ask after somebody who is there', 'userPosition/1/position/ana', { a: -1 }, ['ana'], ['rita', guest, '']],
  ['move somebody who is gone', 'userPosition/1/position/gone', { a: -1, x: 9 }, [], ['rita', guest]],
  ['clear a present place', 'userPosition/1/position/ana', null, ['ana'], ['rita', guest]],
  [
    'clear an abandoned place',
    'userPosition/1/position/gone',
    null,
    ['rita', guest],
    [''],
    // There the server does it.
    ['rita', guest],
  ],
  ['a guest’s place', `userPosition/1/position/${guest}`, { uid: guest, x: 1 }, [guest], ['ana', '']],
  [
    'a place with all that pages tell of it',
    'userPosition/1/position/kai',
    {
      ...{ uid: 'kai', x: 1.5, y: 2, z: 0, s: '', sp: '1773330971498', spa: ['1773330971498', 0], f: true },
      ...{ t: now, o: 1.2, it: { lamp: true }, a: 21, ch: 0, ck: 'lamp' },
    },
    ['kai'],
    ['ana'],
  ],
  [
    'a place with a thousand things in use',
    'userPosition/1/position/kai',
    { uid: 'kai', it: Object.fromEntries(Array.from({ length: 1000 }, (_, n) => [`thing-${n}`, true])) },
    [],
    ['kai'],
  ],
  ['come where one is banned', 'userPosition/1/position/zeca', { uid: 'zeca', x: 1 }, [], ['zeca']],
  ['come to another event', 'userPosition/6/position/zeca', { uid: 'zeca', x: 1 }, ['zeca'], ['ana']],
  [
    'a crowd made of air',
    'userPosition/1/position/AVATARTESTE1',
    { uid: 'AVATARTESTE1' },
    ['otto', 'eva'],
    ['ana'],
  ],
];

/**
 * The nine mapped rows share path and people, and each alters one thing about where or how a loose
 * item stands: otto may do it, ana may not, although she may push the same item to x 2. `as const`
 * keeps every pair a tuple; without it `where` and `place` would each be typed as text or object,
 * and the rows would no longer fit WriteCase. Quantities go one way only: otto may set the planks
 * to 1 but not to 3, which is left to helena. A mixed change is judged as a whole, as with the
 * lamp, where a quantity of 50 comes along.
 */
const roomItems: WriteCase[] = [
  [
    'push a loose item',
    'roomObjects/1/itens/loose',
    { position: { x: 2, y: 1, z: 1 } },
    ['ana', 'otto'],
    // Who isn't there moves nothing.
    [guest, 'kai', ''],
  ],
  [
    'push a loose item out of the world',
    'roomObjects/1/itens/loose',
    { position: { x: 1e6, y: 1, z: 1 } },
    ['otto'],
    ['ana'],
  ],
  ...(
    [
      ['into a space that there isn’t', { space: 'attic' }],
      ['into no space at all', { space: { x: 1 } }],
      ['under the ground', { position: { x: 1, y: 1, z: -900 } }],
      ['where no number leads', { position: { x: 'far', y: 1, z: 1 } }],
      ['so that it can’t be drawn', { rotation: { x: 0, y: 0, z: 'round' } }],
      ['into another room', { room: '3' }],
      ['into another world', { event: '6' }],
      ['out of the room', { location: 'wallet' }],
      ['until nothing is left', { scale: { x: 0.001, y: 0.001, z: 0.001 } }],
    ] as const
  ).map(([where, place]): WriteCase => [
    `push a loose item ${where}`,
    'roomObjects/1/itens/loose',
    place,
    ['otto'],
    ['ana'],
  ]),
  ['push a loose item within its space', 'roomObjects/1/itens/loose', { space: 0 }, ['ana'], [guest]],
  [
    'note where a loose item belongs',
    'roomObjects/1/itens/loose',
    { position: { x: 2 }, home: { position: { x: 1, y: 1, z: 1 }, rotation: { x: 0, y: 0, z: 0 } } },
    ['ana'],
    [guest, ''],
  ],
  [
    'say that it belongs elsewhere',
    'roomObjects/1/itens/loose',
    { home: { position: { x: 9, y: 9, z: 9 } } },
    ['otto'],
    ['ana', guest],
  ],
  ['pull a lever', 'roomObjects/1/itens/lever', { rotation: { x: 0, y: 1, z: 0 } }, ['ana'], [guest, '']],
  ['take a lever off the wall', 'roomObjects/1/itens/lever', { position: { x: 5 } }, ['otto'], ['ana']],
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
  [
    'a shared document on the floor',
    'roomObjects/1/itens/new',
    { objectId: 'new', owner: 'ana', recipeId: SHARED_FILE_RECIPE },
    ['ana', 'rita'],
    ['kai', guest],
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
  ['clear a plank away', 'roomObjects/1/itens/plank', null, ['otto', 'rita'], ['ana', guest]],
  ['fewer planks', 'roomObjects/1/itens/plank', { quantity: 1 }, ['otto', 'rita'], ['ana', guest]],
  ['more planks', 'roomObjects/1/itens/plank', { quantity: 3 }, ['helena'], ['otto', 'rita', 'ana']],
  [
    'hang the company’s tasks up for all',
    'roomObjects/1/itens/fixed',
    { triggers: { onClick: [{ kind: 'container', param: { isTrello: true, trelloListId: 'todo' } }] } },
    ['carla', 'helena'],
    ['otto', 'walter', 'ana'],
  ],
  [
    'make a key fit another room',
    'roomObjects/1/itens/blank',
    { param: { room: '2' } },
    ['helena'],
    ['otto', 'rita'],
  ],
  [
    'wall a room up',
    'roomObjects/1/itens/new',
    { objectId: 'new', collision: true, collisionData: { x: 0, y: 0, width: 800, height: 800 } },
    ['rita'],
    ['ana'],
  ],
];

/**
 * Owning a thing gives the right to have less of it, not more. Kai may set his cups to 1 or delete
 * the entry, while 9 cups, a new entry or another name for the cup take helena. The company's
 * nails follow the same pattern with other numbers: carla may write 80 but not 99. Both answers
 * rest on the stored amount lying between the two numbers, or on the lower one, so whoever changes
 * the stored quantities has to change these rows with them.
 */
const belongings: WriteCase[] = [
  ['a thing out of nothing', 'user-container/kai/itens/1', { name: 'cup' }, ['helena'], ['kai', 'rita', '']],
  ['a key by its name', 'user-container/kai/itens/cup', { name: 'gold' }, ['helena'], ['kai']],
  ['more of one’s own', 'user-container/kai/itens/cup', { quantity: 9 }, ['helena'], ['kai']],
  ['use something up', 'user-container/kai/itens/cup', { quantity: 1 }, ['kai'], ['rita']],
  ['throw something away', 'user-container/kai/itens/cup', null, ['kai'], ['rita']],
  ['harvest anew', 'harvests/ana', { tree: { count: 0 } }, ['helena'], ['ana']],
  ['a container’s things', 'container/box/itens/1', null, ['helena'], ['ana', guest, '']],
  ['use a company’s nails', 'company-container/ACME/itens/nail', { quantity: 80 }, ['carla'], ['walter']],
  ['nails out of nothing', 'company-container/ACME/itens/nail', { quantity: 99 }, ['helena'], ['carla']],
  ['a company’s dress', 'company-dresses/ACME/itens/1', { name: 'x' }, ['carla'], ['walter', 'ana', '']],
  ['dress', 'dresses/1', { name: 'x' }, ['helena'], ['ana']],
  ['vendor’s stock', 'npcs/5/container/1', { name: 'cup' }, ['helena'], ['vera', 'ana']],
  ['own pack of media', 'user-packs/1', { uid: 'ana' }, ['ana'], ['rita', guest]],
  ['wish for a recipe', 'recipeChangeRequest/1', { name: 'x' }, ['ana', 'helena'], [guest, '']],
];

/**
 * Counters are tested by the number written, not by a wish to add one: views 4 is a visit, likes
 * 100 is refused. A single like is refused here too, because it comes without its note; the same {
 * likes: 1 } is accepted from ana in `steps`, where the note is written along with it. The rows on
 * social-rooms/15 repeat one card and swap a single part: with an https link ana may create it,
 * with a javascript: link she may not, and as a '360tour' she may not either, since no room has
 * that id.
 */
const social: WriteCase[] = [
  ['visit a card', 'social-rooms/1', { views: 4 }, ['ana', guest, 'otto'], ['']],
  ['many likes at once', 'social-rooms/1', { likes: 100 }, ['helena'], ['ana', 'otto']],
  ['a like that nobody notes', 'social-rooms/1', { likes: 1 }, ['helena'], ['ana', 'kai']],
  ['what a card says', 'social-rooms/1', { description: 'x' }, ['otto'], ['ana', guest]],
  ['what a card opens', 'social-rooms/1', { id: '1', kind: 'link', link: '/' }, ['helena'], ['otto']],
  ['take a card down', 'social-rooms/1', null, ['otto', 'helena'], ['ana', '']],
  [
    'card of a page',
    'social-rooms/15',
    { id: '15', kind: 'link', link: 'https://a.example', views: 0, likes: 0, user: { uid: 'ana' } },
    ['ana'],
    ['otto', guest],
  ],
  [
    'card that runs a script',
    'social-rooms/15',
    { id: '15', kind: 'link', link: 'javascript:alert(1)', views: 0, likes: 0, user: { uid: 'ana' } },
    [],
    ['ana'],
  ],
  [
    'card of a link that is called as another’s room',
    'social-rooms/2',
    { id: '2', kind: 'link', link: 'https://a.example', views: 0, likes: 0, user: { uid: 'ana' } },
    [],
    ['ana'],
  ],
  [
    'card of a room that isn’t there',
    'social-rooms/15',
    { id: '15', kind: '360tour', views: 0, likes: 0, user: { uid: 'ana' } },
    [],
    ['ana'],
  ],
  [
    'card of one’s own room',
    'social-rooms/3',
    { id: '3', kind: '360tour', views: 0, likes: 0, user: { uid: 'otto' } },
    ['otto'],
    ['ana'],
  ],
  ['take a like back', 'userRoomView/kai/room/1', { likes: 0 }, [], ['kai']],
  ['forget a like', 'userRoomView/kai/room/1', null, [], ['kai']],
  ['count one’s visits', 'userRoomView/ana/room/1', { views: 3 }, ['ana'], ['kai', '']],
  ['visit a room', 'roomView/1/user/ana', { views: 1 }, ['ana'], ['rita', '']],
  ['comment as oneself', 'roomComments/1/comments/5', { user: { uid: 'ana' } }, ['ana'], ['rita', guest]],
  [
    'comment by another name',
    'roomComments/1/comments/5',
    { user: { uid: 'ana', name: 'Eva' } },
    [],
    ['ana'],
  ],
  [
    'a comment of many pages',
    'roomComments/1/comments/5',
    { comment: 'x'.repeat(2100), user: { uid: 'ana' } },
    [],
    ['ana'],
  ],
  ['take a comment back', 'roomComments/1/comments/4', null, ['ana', 'helena'], ['rita', '']],
  ['own list of rooms', 'userRoomList/ana/rooms/1', { id: '1' }, ['ana'], ['rita', '']],
];

/**
 * An empty `may` beside helena in `mayNot`, as for points, rankings and reports, says that even
 * she can't write there, so those rows mustn't be read as lacking a name. On npcs/5 the field
 * decides: vera may change the welcome, but the questions and AIKey take helena. Being allowed to
 * write AIKey doesn't mean seeing it, for `hidden` turns helena away from that very field. The
 * type of a value counts as well: event '7' lets eva create npcs/6, whereas the number 7 lets
 * nobody, which keeps one event from being named in two ways.
 */
const quests: WriteCase[] = [
  ['quest', 'writs/1', { name: 'x' }, ['helena'], ['ana', 'carla']],
  ['a company’s quest', 'company-writs/ACME/writs/1', { name: 'x' }, ['carla'], ['walter', 'ana']],
  ['an event’s quest', 'event-writs/7/writs/1', { name: 'x' }, ['eva'], ['ben', 'ana']],
  ['quest points', 'user-writs/ana/writs/1', { myPoints: 9 }, [], ['ana', 'helena']],
  ['a quest taken back', 'user-writs/ana/writs/1', null, ['helena'], ['ana', 'rita']],
  ['place in a ranking', 'company-writ/1/users/ana', { points: 9 }, [], ['ana', 'helena']],
  ['report on quests', 'writReport/1', { points: 9 }, [], ['helena']],
  ['quest of the journal', 'quests/1', { name: 'x' }, ['helena'], ['ana']],
  ['own journal', 'user_quests/ana/quests/1', { done: true }, ['ana'], ['rita', '']],
  ['character', 'npcs/5', { welcome: 'x' }, ['vera', 'helena'], ['ana', 'eva']],
  ['gifts of a character', 'npcs/5', { questions: [] }, ['helena'], ['vera', 'ana']],
  ['character of one’s own', 'npcs/6', { owner: 'ana', company: 'ACME' }, ['carla'], ['ana', 'eva']],
  ['character of an event', 'npcs/6', { event: '7' }, ['eva'], ['carla', 'ben']],
  ['character that was another world’s', 'npcs/11', { event: '7' }, ['helena'], ['eva']],
  ['character of two worlds', 'npcs/6', { event: 7 }, [], ['eva', 'helena']],
  ['what thinks for a character', 'npcs/5', { AIKey: 'x' }, ['helena'], ['vera']],
  ['talk with a character', 'npcs/5/users/ana', { threadId: 'x' }, [], ['ana', 'helena']],
  ['a company’s character', 'company-npcs/ACME/npcs/1', { name: 'x' }, ['carla'], ['walter', 'ana']],
  ['time of a reward', 'lastUse/5/users/ana', { lastClick: 0 }, [], ['ana']],
];

/**
 * The list of workers is written whole, so what a change leaves out is gone. Carla may add ana as
 * long as she herself stays in the list as an admin; a list with walter alone would take her own
 * rights away and is left to helena, as is a worker of kind 99. Editing doesn't include deleting:
 * carla may rename the company but not end it. When joining, 'ana ' with a blank at the end still
 * passes as her own name, while 'Eva' needs carla, who may enter a name for others.
 */
const companies: WriteCase[] = [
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
    'join a company',
    'company-workers/ACME/workers/ana',
    { uid: 'ana', full_name: 'ana ' },
    ['ana', 'carla'],
    ['rita'],
  ],
  [
    'join a company as somebody else',
    'company-workers/ACME/workers/ana',
    { uid: 'ana', full_name: 'Eva' },
    ['carla'],
    ['ana'],
  ],
  ['a company’s page', 'company-landing/ACME', { title: 'x' }, ['carla', 'helena'], ['walter', '']],
  ['a company’s site', 'company-landing/ACME/websites/1', { title: 'x' }, ['carla'], ['walter', '']],
  ['task board', 'task-boards/ACME', { lists: [] }, ['carla'], ['walter', 'ana']],
  ['task', 'task-boards/ACME/cards/1', { name: 'x' }, ['carla'], ['walter', 'ana']],
  ['how tasks look', 'company-trello/ACME', { cards: {} }, ['carla'], ['walter', 'ana']],
];

/**
 * The result document is tested by who may move the turn, and how. In roleta/1 ana may write a
 * full result and ben may not, yet ben may set jogadorDaVez to -1; kai may do neither, as he isn't
 * among the players until he has joined. In roleta/2 he and a guest may set it to 0, but 1 is
 * refused to him, so the turn can be given to the first there and not claimed for a later place.
 * These answers depend on the stored players and their order.
 */
const roulette: WriteCase[] = [
  ['dares', 'roleta/1', { options: [] }, ['helena'], ['ana']],
  [
    'play',
    'roleta/1/jogadores/kai',
    {
      uid: 'kai',
      name: 'Kai',
      // Tests that share these cases may begin minutes apart.
      get data() {
        // Evaluated anew at each access, so two reads of the same row may give different numbers.
        // The getter outlives the joining into `writes`, because spreading an array passes the
        // same row objects on; spreading the change itself, as in { ...change }, calls it once and
        // leaves a plain number behind. A runner should therefore copy the change just before it
        // sends it. The next row writes data 0 instead and is refused, which shows that the time
        // has to be a present one.
        return Date.now();
      },
    },
    ['kai'],
    ['ana', guest, ''],
  ],
  [
    'play before those who are there',
    'roleta/1/jogadores/kai',
    { uid: 'kai', name: 'Kai', data: 0 },
    [],
    ['kai'],
  ],
  ['come again', 'roleta/1/jogadores/ana', { data: now }, [], ['ana', 'ben']],
  ['send a player away', 'roleta/1/jogadores/ben', null, ['ben', 'ana'], ['kai', '']],
  [
    'turn the wheel',
    'roleta/1/resultado/result',
    { result: 3, jogadorDaVez: 1, turn: 2 },
    ['ana'],
    ['ben', 'kai'],
  ],
  ['say that somebody left', 'roleta/1/resultado/result', { jogadorDaVez: -1 }, ['ana', 'ben'], ['kai', '']],
  ['give the turn to the first', 'roleta/2/resultado/result', { jogadorDaVez: 0 }, ['kai', guest], ['']],
  ['take the turn', 'roleta/2/resultado/result', { jogadorDaVez: 1 }, [], ['kai']],
];

/**
 * The order here has an effect beyond the order of testing: `tooHeavy` takes the first fitting row
 * for each family, so moving a table or a row can change which case is made heavy and who tries
 * it. The closing row stands for a path that no rule knows, which is refused even to helena;
 * having nobody in `may`, it can't be picked for a heavy case. Neither the heavy cases nor `steps`
 * are part of this list, so a runner has to take them up separately.
 */
export const writes: WriteCase[] = [
  ...people,
  ...events,
  ...rooms,
  ...roomItems,
  ...belongings,
  ...social,
  ...quests,
  ...companies,
  ...roulette,
  ['unknown collection', 'secrets/1', { a: 1 }, [], ['helena', '']],
];

/** Where the hosted store takes no other fields, the text that can be long. */
const known: Record<string, string> = {
  userFollows: 'profile_picture',
  userFollowing: 'profile_picture',
  userPosition: 's',
};

/** The same with more text than the collection's rule lets a document have: nobody may. */
export const tooHeavy: WriteCase[] = Object.values(documentRules.families).flatMap((family) => {
  // Deletions are passed over, as null has nothing to add text to, and so are rows that let nobody
  // through: only a change that is accepted as it stands can show that the weight is what gets it
  // refused. Families are compared by identity, so familyOf has to return the same object that
  // `families` holds. A copy with equal contents would match no row, and the list would end up
  // empty without any error.
  const one = writes.find(
    ([, path, change, may]) => change && may.length && documentRules.familyOf(path) === family,
  );
  // An empty array adds nothing in flatMap, so a family without an accepted write simply has no
  // heavy case, and nothing reports it. A new family is covered once `writes` holds a change in it
  // that somebody may make.
  if (!one) return [];
  // The lists `mayNot` and `door` are left behind on purpose of the test: people who were refused
  // already would be refused again, which says nothing about weight.
  const [what, path, change, may] = one;
  // The text alone is as long as `largest`, and each x is a single byte in UTF-8, so counting
  // characters or bytes comes to the same. The name of the field and the rest of the change come
  // on top of it. With a `largest` of 1,000, for instance, the text has 1,000 characters and the
  // whole document is larger than that, which puts it just past the limit instead of on it.
  const text = 'x'.repeat(family.largest);
  // The first part of the path picks the field: 'userFollows/ana/contacts/rita' gives
  // 'userFollows' and so profile_picture, while 'users/ana' has no entry and falls back to note.
  // Were a field used that the collection doesn't take, the refusal would be owed to the field and
  // the case would prove nothing about weight. The `!` is only for the type checker, as split
  // gives at least one part for any path.
  const field = known[path.split('/')[0]!] ?? 'note';
  // Whatever a record of skills holds is one.
  const note = path.startsWith('userSkills/') ? { value: 0, description: text } : text;
  // Whoever was allowed last now stands among the refused: from ['ana', 'helena'] in "own record"
  // that leaves ['helena'], so the order of names in a row decides who tries the heavy one. The
  // text is set after the spread and therefore wins over a field of the same name, and the spread
  // makes a new object, so the row in `writes` stays as it was. The outer brackets are needed
  // because flatMap removes one level; without them the row would fall apart into its entries.
  return [[`${what}, too heavy`, path, { ...change, [field]: note }, [], may.slice(-1)]];
});

/**
 * The card that is liked and visited, and the note that kai has on it already, which the cases
 * below rely on: with the same two changes ana gets her like counted and kai doesn't.
 */
const [card, likeOfKai] = ['social-rooms/1', 'userRoomView/kai/room/1'];
/**
 * Shared by two cases as one object, so a runner mustn't alter it while applying a change. In both
 * it is put into a room before that room is written in the same step, to test whether the bush is
 * judged by where the room ends up.
 */
const bush = { triggers: { onClick: [{ kind: 'recipe', param: { recipe: 'berries' } }] } };

/** Changes that are made in one step or not at all, one after the other. */
export type StepCase = [
  what: string,
  changes: (readonly [path: string, change: Change])[],
  may: string[],
  mayNot: string[],
];

/**
 * The order within a case is part of it, as is the fact that the changes stand or fall together. A
 * later change can't lean on rights that an earlier one creates: ana may found a world, but not
 * found events/9 and write its quests in one step. Nor can a path be written twice to get round
 * its rule: kai deleting his note and setting it again doesn't earn a new like, and views 4
 * followed by 5 is refused although 4 alone is a proper visit. What does pass is a set whose parts
 * support each other, such as a like with its note.
 */
export const steps: StepCase[] = [
  [
    'a like and its note',
    [
      [card, { likes: 1 }],
      ['userRoomView/ana/room/1', { likes: true }],
    ],
    ['ana'],
    ['kai', ''],
  ],
  [
    'a second like',
    [
      [card, { likes: 1 }],
      [likeOfKai, { likes: true }],
    ],
    [],
    ['kai'],
  ],
  [
    'a like that is forgotten first',
    [
      [likeOfKai, null],
      [likeOfKai, { likes: true }],
      [card, { likes: 1 }],
    ],
    [],
    ['kai'],
  ],
  [
    'a like with a note of something else',
    [
      [card, { likes: 1 }],
      ['userRoomView/ana/room/1', { views: 3 }],
    ],
    [],
    ['ana'],
  ],
  [
    'two visits at once',
    [
      [card, { views: 4 }],
      [card, { views: 5 }],
    ],
    [],
    ['ana'],
  ],
  [
    'ask who is there and wait for no answer',
    [
      ['userPosition/1/position/ana', { a: -1 }],
      ['userPosition/1/position/ana', null],
    ],
    [],
    ['rita', guest],
  ],
  [
    'a room and what stands in it',
    [
      ['rooms/6', { roomName: 'x' }],
      ['roomObjects/6/itens/cup', { objectId: 'cup', owner: 'ben' }],
    ],
    ['ben'],
    ['ana'],
  ],
  [
    'a bush for one’s own world, and its room in another',
    [
      ['roomObjects/6/itens/bush', bush],
      ['rooms/6', null],
      ['rooms/6', { id: '6', user: 'ben' }],
    ],
    ['helena'],
    ['ben'],
  ],
  [
    'a bush for one’s own world, and its room in another with a new name',
    [
      ['roomObjects/9/itens/bush', bush],
      ['rooms/9', { id: '9', user: 'ben', event: '6' }],
    ],
    [],
    ['ben'],
  ],
  [
    'a world and rights in it',
    [
      ['events/9', { admins: ['ana'] }],
      ['event-writs/9/writs/1', { name: 'x' }],
    ],
    ['helena'],
    ['ana'],
  ],
];

/** Documents, and collections for those who ask for all of them. */
export const reads: [path: string, may: string[], mayNot: string[]][] = [
  ['users', [guest, 'ana'], ['']],
  ['cards/ana', ['ana'], ['rita', '']],
  ['mailMkt', ['helena'], ['ana', '']],
  ['remove-email', ['helena'], ['ana', '']],
  ['contact-message/1', ['helena'], ['ana', '']],
  ['contactList/ana/contacts', ['ana'], ['rita', '']],
  ['userFollows/ana/contacts', ['rita', guest], ['']],
  ['userFollowing/ana/contacts', ['rita', guest], ['']],
  ['userCalendar/ana/calendar', ['ana'], ['rita', '']],
  ['loveOnEvent/7/users', ['ana', guest], ['']],
  ['userOnEvent/7/paulo_1', ['paulo', 'eva'], ['ana', 'paul', '']],
  ['userOnEvent/7/paulo_1/ana', ['ana'], ['rita', '']],
  ['events/7', ['', guest, 'ana'], []],
  ['events', ['', 'ana'], []],
  ['comandas/7/users', ['eva', 'helena'], ['ana']],
  ['comandas/7/users/ana', ['ana'], ['rita']],
  ['eventDashboard/7', ['eva'], ['ana', '']],
  ['eventActivities', ['', 'ana'], []],
  ['eventOnApp', ['', 'ana'], []],
  ['outsideLinkClicks/7/clicks', ['eva'], ['ana', '']],
  ['userSkills/7/users/kai', ['ana', guest], ['']],
  ['eventRecipes/7/recipes', ['', 'ana'], []],
  ['user-answers/7/users', ['eva'], ['ana', '']],
  ['triggerRewards/1/users/ana', ['ana'], ['rita', 'eva']],
  ['textures/7/walls', ['ana', guest], ['']],
  ['texture-categories/7', ['ana', guest], ['']],
  ['maps/7/locations', ['', 'ana'], []],
  ['rooms', ['', guest, 'ana'], []],
  ['conferenceUsers/1', ['ana', guest], ['']],
  ['videorooms/1/videos', ['', 'ana'], []],
  ['roomIASnapshot/1', ['ana', guest], ['']],
  ['roomIASnapshot', [], ['ana']],
  ['userPosition/1/position', [guest, 'ana'], ['']],
  ['roomObjects/1/itens', ['', guest, 'ana'], []],
  ['user-container/ana/itens', ['ana'], ['rita', guest, '']],
  ['harvests/ana', ['ana'], ['rita']],
  ['container/box/itens', ['ana', guest], ['']],
  ['company-container/ACME/itens', ['ana'], ['']],
  ['company-dresses/ACME/itens', ['', 'ana'], []],
  ['dresses', ['', 'ana'], []],
  ['npcs/5/container', ['ana'], ['']],
  ['user-packs', ['ana'], ['']],
  ['recipeChangeRequest', ['helena'], ['ana', '']],
  ['social-rooms', ['', 'ana'], []],
  ['userRoomView/ana/room/1', ['ana'], ['rita', '']],
  ['roomView/1/user', ['ana'], ['']],
  ['roomComments/1/comments', ['', 'ana'], []],
  ['userRoomList/ana/rooms', ['ana'], ['rita', '']],
  ['writs', ['', 'ana'], []],
  ['company-writs/ACME/writs', ['', 'ana'], []],
  ['event-writs/7/writs', ['', 'ana'], []],
  ['user-writs/ana/writs', ['ana'], ['rita', '']],
  ['company-writ/1/users', ['ana'], ['']],
  ['writReport', ['helena'], ['ana', '']],
  ['quests', ['', 'ana'], []],
  ['user_quests/ana/quests', ['ana'], ['rita', '']],
  ['npcs', ['', 'ana'], []],
  ['npcs/5/users/ana', ['ana'], ['rita', 'vera']],
  ['company-npcs/ACME/npcs', ['', 'ana'], []],
  ['lastUse/5/users/ana', ['ana'], ['rita', '']],
  ['companies', ['', 'ana'], []],
  ['company-workers/ACME/workers', ['ana', guest], ['']],
  ['company-landing', ['', 'ana'], []],
  ['company-landing/ACME/websites', ['', 'ana'], []],
  ['task-boards/ACME', ['carla'], ['walter', 'ana', '']],
  ['task-boards/ACME/cards', ['carla'], ['walter', 'ana', '']],
  ['company-trello/ACME', ['ana'], ['']],
  ['roleta/1', ['', 'ana'], []],
  ['roleta/1/jogadores', ['', 'ana'], []],
  ['roleta/1/resultado/result', ['', 'ana'], []],
  ['secrets/1', [], ['helena', '']],
];

/** Fields that only some see, of documents that others see as well. Dots step into them. */
export const hidden: [path: string, field: string, sees: string[], seesNot: string[]][] = [
  ['users/ana', 'email', ['ana', 'helena'], ['rita', guest]],
  ['loveOnEvent/7/users/kai', 'phone', ['kai', 'eva'], ['ana', guest]],
  ['company-workers/ACME/workers/walter', 'cpf', ['walter', 'carla'], ['ana', guest]],
  ['companies/ACME', 'workers.0.email', ['carla', 'helena'], ['walter', 'ana', '']],
  ['rooms/1', 'symplaToken', ['rita', 'eva'], ['kai', '']],
  ['roomObjects/1/itens/door', 'triggers.onClick.0.param.password', ['rita', 'otto'], ['kai', guest, '']],
  ['npcs/5', 'AIKey', [], ['vera', 'helena', '']],
  ['company-npcs/ACME/npcs/0', 'AIKey', [], ['carla', '']],
];
