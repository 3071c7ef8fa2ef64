import { expect, test } from 'vitest';
import type { Fields, Json } from '../../contracts';
import { KEY_RECIPE } from '../../../src/model/platform';
import { createRealtimeRules } from '.';

const documents: Record<string, Fields> = {
  'events/5': { admins: ['eva'], banned: ['zeca'] },
  'events/6': { admins: ['ben'] },
  'rooms/1': { admin: ['rita'], event: '5', key: 'gold' },
  'users/ana': { room: '1', event: '5' },
  'roomObjects/1/itens/crate': {
    triggers: {
      onClick: [
        { kind: 'openLink', param: {}, triggers: { onSuccess: [{ kind: 'removeItens', param: {} }] } },
        { kind: 'walkAnimation', param: {} },
      ],
    },
  },
};
const picture = { uid: 'ana', url: 'p', likes: { ben: true } };
const stored: Record<string, Json> = {
  'event_notifications/5/9': { kind: 'text', subject: 'Oi', date: 9 },
  'room_notifications/1/k': { kind: 'text', subject: 'Oi', read: false },
  'chatOnRoom/1/k': { text: 'Oi', user: { _id: 'ana' } },
  'eventImages/5/mural/ana': picture,
  'attendance/1': { ana: { tab2: true }, gone: { tab1: false } },
  'attendance/1/ana': { tab1: false, tab2: true },
  'attendance/1/gone': { tab1: false },
  'inHand/1/cup': { uid: 'ana' },
  'inHand/1/book': { uid: 'gone' },
};
const rules = createRealtimeRules(
  (way) => stored[way.join('/')] ?? null,
  (caller) => ({
    caller,
    lookUp: (path) => documents[path],
    find: (collection) =>
      collection.includes('/kim/') ? [{ recipeId: KEY_RECIPE, param: { room: '1' } }] : [],
  }),
);
const caller = (uid: string) => ({ uid, guest: !Number.isNaN(Number(uid)) });

const notice = (kind: string, more = {}) => ({ kind, subject: 's', ...more });
const held = (uid: string) => ({ uid, x: 1, y: 2, z: 0, rx: 0, ry: 0, rz: 0, space: 0 });
const done = (uid: string, n: unknown = { '.sv': { increment: 1 } }) => ({
  uid,
  n,
  t: { '.sv': 'timestamp' },
});
const message = (uid: string) => ({ text: 't', user: { _id: uid } });

test.each<[who: string, path: string, value: unknown, allowed: boolean]>([
  // Powerful notices come from who administers the place, under their own name.
  ['ben', 'user_notifications/ana/k', notice('blink', { senderUid: 'ben' }), true],
  ['ben', 'user_notifications/ana/k', notice('ban', { senderUid: 'ben', event: '5' }), false],
  ['eva', 'user_notifications/ana/k', notice('ban', { senderUid: 'eva', event: '5' }), true],
  ['rita', 'user_notifications/ana/k', notice('kick', { senderUid: 'rita', event: 'none' }), true],
  ['ben', 'user_notifications/ana/k', notice('kick', { senderUid: 'ben', event: '6' }), false],
  ['kim', 'user_notifications/ana/k', notice('kick', { senderUid: 'kim' }), true],
  ['ben', 'user_notifications/-12/k', notice('kick', { senderUid: 'ben' }), true],
  ['ben', 'room_notifications/1/n', notice('kick', { link: 'ana' }), false],
  ['ben', 'room_notifications/1/n', notice('kick', { link: '-12' }), true],
  ['-13', 'room_notifications/1/n', notice('kick', { link: '-12' }), false],
  ['ben', 'room_notifications/1/n', notice('text'), false],
  ['ben', 'room_notifications/1/n', notice('video', { video: 'https://elsewhere.example' }), false],
  ['kim', 'room_notifications/1/n', notice('text'), true],
  ['ben', 'room_notifications/1/n', notice('seeLink'), true],
  ['ben', 'room_notifications/1/n', notice('talkMode'), false],
  ['ben', 'room_notifications/1/n', notice('roomChange'), false],
  ['rita', 'room_notifications/1/n', notice('roomChange', { senderUid: 'rita' }), true],
  ['rita', 'room_notifications/1/n', notice('talkMode', { senderUid: 'rita' }), true],
  ['kim', 'room_notifications/1/n', notice('talkMode', { senderUid: 'kim' }), true],
  ['kim', 'event_notifications/5/11', notice('updateRoomVideo', { room: '1' }), true],
  ['kim', 'event_notifications/5/11', notice('text', { room: '1' }), false],
  ['ben', 'event_notifications/5/11', notice('updateRoomVideo', { room: '1' }), false],
  // The first who reads a record marks it, and changes nothing else.
  ['ben', 'room_notifications/1/k/read', true, true],
  ['ben', 'room_notifications/1/k', { kind: 'kick', subject: 'Oi', read: true }, false],
  ['-12', 'event_notifications/5/9', { kind: 'text', subject: 'Oi', date: 9, read: true, key: '9' }, true],
  ['-12', 'event_notifications/5/9', { kind: 'text', subject: 'Ha', date: 9, read: true }, false],
  ['ben', 'event_notifications/5/10', notice('updateUserAvatar', { subject: 'ben' }), true],
  ['ben', 'event_notifications/5/10', notice('updateUserAvatar', { subject: 'ana' }), false],
  ['rita', 'event_notifications/5/10', notice('updateRoomVideo', { room: '1' }), true],
  // Nobody changes what was said, or speaks in a conversation of others.
  ['-12', 'talk/room/1/k', message('-12'), true],
  ['ana', 'chatOnRoom/1/k', message('ana'), false],
  ['ben', 'userChat/eva_ben/k', message('ben'), true],
  ['ben', 'userChat/eva_ana/k', message('ben'), false],
  // A like is the liker's own.
  ['eva', 'eventImages/5/mural/ana/likes/eva', true, true],
  ['eva', 'eventImages/5/mural/ana/likes/ben', null, false],
  ['rui', 'eventImages/5/mural/ana', { ...picture, likes: { ben: true, rui: true } }, true],
  ['rui', 'eventImages/5/mural/ana', { ...picture, url: 'q' }, false],
  ['rui', 'eventImages/5/mural/ana', null, false],
  ['eva', 'eventImages/5/mural/ana', null, true],
  // Who has left is cleared away by whoever is still there.
  ['ben', 'attendance/1/ben/tab', true, true],
  // Banned from the event that the room belongs to.
  ['zeca', 'attendance/1/zeca/tab', true, false],
  ['zeca', 'attendance/1/zeca/tab', false, true],
  ['ben', 'attendance/1/ana/tab2', false, false],
  ['ben', 'attendance/1/ana', null, false],
  ['-12', 'attendance/1/gone', null, true],
  // Of two who reach for a thing the first has it, until they let go or leave.
  ['ben', 'inHand/1/hat', held('ben'), true],
  ['ben', 'inHand/1/hat', held('ana'), false],
  ['ben', 'inHand/1/hat', { ...held('ben'), x: 'far' }, false],
  ['ben', 'inHand/1/hat', { ...held('ben'), size: 900 }, false],
  ['ana', 'inHand/1/cup', held('ana'), true],
  ['ben', 'inHand/1/cup', held('ben'), false],
  ['ben', 'inHand/1/cup', null, false],
  ['ben', 'inHand/1/book', held('ben'), true],
  ['ben', 'inHand/1', null, false],
  // Who is in the room counts once more what a thing there can do to it. The last one to leave leaves it as it is.
  ['ana', 'acted/1/crate/onClick-1', done('ana'), true],
  ['ana', 'acted/1/crate/onClick-0-onSuccess-0', done('ana'), true],
  ['ana', 'acted/1/crate/onClick-0', done('ana'), false],
  ['ana', 'acted/1/crate/onClick-7', done('ana'), false],
  ['ana', 'acted/1/ghost/onClick-1', done('ana'), false],
  ['ana', 'acted/1/crate/onClick-1', done('ben'), false],
  ['ana', 'acted/1/crate/onClick-1', done('ana', 900), false],
  ['ben', 'acted/1/crate/onClick-1', done('ben'), false],
  ['ana', 'acted/1/crate/onClick-1', null, false],
  ['ana', 'acted/1', null, true],
  ['ben', 'acted/1', null, false],
  ['eva', 'roomLog/1/eva/k', { duration: 5 }, false],
  ['eva', 'chatOnRoom', null, false],
])('%s writes %s: %j is %s', (who, path, value, allowed) => {
  expect(rules.mayWrite(caller(who), path.split('/'), value)).toBe(allowed);
});

test.each<[who: string | undefined, path: string, allowed: boolean]>([
  ['ana', 'user_notifications/ana', true],
  ['eva', 'user_notifications/ana', false],
  ['eva', 'user_notifications', false],
  ['ben', 'userChat/eva_ana', false],
  ['ben', 'userChat', false],
  ['rita', 'roomLog/1', true],
  ['ben', 'roomLog/1', false],
  ['ana', 'push/ben/local', false],
  [undefined, 'chatOnRoom/1', false],
  ['ana', '', false],
])('%s reads %s: %s', (who, path, allowed) => {
  expect(rules.mayRead(who ? caller(who) : undefined, path.split('/').filter(Boolean))).toBe(allowed);
});
