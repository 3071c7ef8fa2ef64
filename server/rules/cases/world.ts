/*
 * Sets up the one small world that the case tables and the tests ask about: documents and file
 * owners in flat maps by whole path, the realtime store as a tree that `valueThere` walks name by
 * name. A missing name gives null from there on, while a stored false stays false. `callerOf`
 * turns a case's uid into a caller: '-170' is a number and so a guest, 'ana' is not, and '' has to
 * be caught first, since Number('') is 0 and would pass for a guest. Entries lean on each other:
 * `rooms/1` names event 7, whose record bans zeca, so changing one can turn cases elsewhere.
 */
import { DEFAULT_WORLD, KEY_RECIPE } from '../../../src/model/platform';
import type { Fields, Json } from '../../contracts';

/** A guest's id. */
export const guest = '-170';

/** '' is nobody signed in. */
export const callerOf = (uid: string) => (uid ? { uid, guest: !Number.isNaN(Number(uid)) } : undefined);

/**
 * Ana's picture as it stands on the mural of event 7. The realtime cases build their writes from a
 * picture of their own with the same three fields, and the two have to be kept equal by hand. Rui
 * may write it back with likes { ben: true, rui: true }, because measured against this one his own
 * like is all that is new; with url 'q' he may not. Were the url here another, the first of these
 * would change more than a like. Ben's like is there so that eva can try to take away somebody
 * else's, which is refused.
 */
const picture = { uid: 'ana', url: 'p', likes: { ben: true } };
/**
 * Builds a key to a room out of two things that the entries below vary one at a time: the room it
 * was made for, kept in `param`, and the name it bears. `rooms/1` has the key 'gold'. Kai's key
 * agrees in both, mia's has room '1' but the name 'mine', and noa's has the name 'gold' but room
 * '9'. Ana's ring is called 'gold' without a recipe, and `blank` in room 1 has the recipe without
 * a room. A rule that looked at the name alone would thus take noa's key and ana's ring for kai's.
 */
const keyOf = (room: string, name: string): Fields => ({
  objectId: 'key',
  name,
  recipeId: KEY_RECIPE,
  param: { room },
});

/** The small world in which all cases of access play: its documents by path. */
export const documentsThere: Record<string, Fields> = {
  [`events/${DEFAULT_WORLD}`]: { admins: ['helena'] },
  'events/6': { admins: ['ben'] },
  'events/7': { admins: ['eva'], promoter: 'paulo', banned: ['zeca'] },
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
  'rooms/office-1': { id: 'office-1', event: '7', user: 'otto', locked: true },
  'rooms/3': { id: '3', event: '7', company: 'Other', user: 'otto' },
  'rooms/6': { id: '6', event: '6', user: 'ben' },
  // From before it was known that this says "none".
  'rooms/0': { id: '0', event: '7', user: 'ben' },
  // What ids have stood for.
  'maps/7/locations/10': { owner: 'tina' },
  'ids/10': { rooms: { event: '7' } },
  'ids/11': { events: { admins: ['ben'] }, npcs: { event: '6' } },
  'clearing/rooms_12': { by: 'ben', lists: [] },
  'social-rooms/13': { id: '13', kind: 'link', user: { uid: 'otto' } },
  // From before anybody asked.
  'events/4': { admins: ['ben'] },
  'rooms/16': { id: '16', event: '14', user: 'otto' },
  'rooms/npcs': { id: 'npcs', user: 'ben' },
  'roomObjects/3/itens/board': {
    triggers: { onClick: [{ kind: 'container', param: { isTrello: true, trelloListId: 'todo' } }] },
  },
  'maps/7/locations/2': { owner: 'tina' },
  'maps/7/locations/3': { owner: '', price: 5 },
  'users/ana': {
    uid: 'ana',
    full_name: 'Ana',
    email: 'a@x',
    ban: true,
    company: 'ACME',
    token: 'ana:1',
    room: '1',
    event: '7',
  },
  'loveOnEvent/7/users/kai': { uid: 'kai', phone: '5' },
  'company-workers/ACME/workers/walter': { uid: 'walter', cpf: '9' },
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
  'roomObjects/1/itens/cup': { objectId: 'cup', name: 'cup' },
  'roomObjects/1/itens/book': { objectId: 'book', name: 'book' },
  'roomObjects/1/itens/clown': { objectId: 'clown', kind: 'npc' },
  'roomObjects/1/itens/hat': {
    objectId: 'hat',
    triggers: { onGrab: [{ kind: 'equipable', param: { location: 'head' } }] },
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
  'roomObjects/1/itens/blank': { objectId: 'blank', recipeId: KEY_RECIPE, owner: 'otto' },
  'roomObjects/1/itens/door': {
    objectId: 'door',
    triggers: { onClick: [{ kind: 'changeSpace', param: { password: 'swordfish' } }] },
  },
  'roomObjects/1/itens/crate': {
    triggers: {
      onClick: [
        { kind: 'openLink', param: {}, triggers: { onSuccess: [{ kind: 'removeItens', param: {} }] } },
        { kind: 'walkAnimation', param: {} },
      ],
    },
  },
  'user-container/kai/itens/key': keyOf('1', 'gold'),
  // A thing that is only called so.
  'user-container/ana/itens/ring': { objectId: 'ring', name: 'gold' },
  // Made for the room, and called otherwise by now; and one of another room whose key has the same name.
  'user-container/mia/itens/key': keyOf('1', 'mine'),
  'user-container/noa/itens/key': keyOf('9', 'gold'),
  'user-container/kai/itens/cup': { objectId: 'cup', name: 'cup', quantity: 2 },
  'user-container/kai/itens/stamp': { objectId: 'stamp', tokenId: 'StampMint' },
  'company-container/ACME/itens/nail': { objectId: 'nail', quantity: 90 },
  'userSkills/7/users/kai': { '2': { id: 2, value: 5 } },
  'npcs/5': { id: '5', owner: 'vera', AIKey: 'k' },
  'company-npcs/ACME/npcs/0': { id: '0', AIKey: 'k' },
  'social-rooms/1': { id: '1', views: 3, likes: 0, user: { uid: 'otto' } },
  'userRoomView/ana/room/1': { views: 2, likes: 0 },
  'userRoomView/kai/room/1': { views: 1, likes: true },
  'roomComments/1/comments/4': { comment: 'nice', user: { uid: 'ana' } },
  'eventOnApp/fair': { id: 'fair', company: 'ACME' },
  'triggerRewards/1/users/ana': { prize: 'cup' },
  'textures/7/walls/brick': { thumbnail: 'b' },
  'texture-categories/7': { walls: 'Walls' },
  'remove-email/0': { email: 'z@x' },
  'contact-message/1': { text: 'Help' },
  'user-writs/ana/writs/1': { points: 3 },
  'roleta/1/jogadores/ana': { uid: 'ana', name: 'Ana', data: 1 },
  'roleta/1/jogadores/ben': { uid: 'ben', name: 'Ben', data: 2 },
  'roleta/1/resultado/result': { id: '1', result: 2, jogadorDaVez: 0, turn: 1 },
  'roleta/2/resultado/result': { id: '2', result: 2, jogadorDaVez: -1, turn: 1 },
};

/** What stands in the realtime store. */
export const realtimeThere: Record<string, Json> = {
  event_notifications: { 7: { 9: { kind: 'text', subject: 'Oi', date: 9 } } },
  room_notifications: { 1: { k: { kind: 'text', subject: 'Oi', read: false } } },
  chatOnRoom: { 1: { '-K': { text: 'Oi', user: { _id: 'ana' } } } },
  eventImages: { 7: { mural: { ana: picture } } },
  attendance: { 1: { ana: { tab1: false, tab2: true }, gone: { tab1: false } } },
  event_emojis: { 7: { old: { thumbnail: 'e', timestamp: 1 } } },
  nfts: { stamp: { name: 'stamp' } },
  inHand: { 1: { cup: { uid: 'ana' }, book: { uid: 'gone' } } },
};

/** What stands at a path of it. */
export const valueThere = (way: readonly string[]): Json =>
  way.reduce<Json>((node, name) => (node as { [name: string]: Json } | null)?.[name] ?? null, realtimeThere);

/** Whose files are there already. */
export const filesThere: Record<string, { owner: string }> = {
  'events/7/rooms/1/media/film.mp4': { owner: 'kai' },
  'events/7/rooms/npcs/face.png': { owner: 'kai' },
  'events/7/banner.png': { owner: 'kai' },
};
