import { guest } from './world';

const notice = (kind: string, more = {}) => ({ kind, subject: 's', ...more });
const held = (uid: string) => ({ uid, x: 1, y: 2, z: 0, rx: 0, ry: 0, rz: 0, space: 0 });
const worn = (uid: string, at: string) => ({
  ...held(uid),
  grip: { at, x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, size: 0 },
});
const done = (uid: string, n: unknown = { '.sv': { increment: 1 } }) => ({
  uid,
  n,
  t: { '.sv': 'timestamp' },
});
const message = (uid: string) => ({ text: 't', user: { _id: uid } });
const picture = { uid: 'ana', url: 'p', likes: { ben: true } };

/**
 * Whether somebody may write a value there. `alone` is what the hosted store's rules answer, where that differs and no door
 * makes up for it.
 */
export type RealtimeWrite = [who: string, path: string, value: unknown, may: boolean, alone?: boolean];

export const realtimeWrites: RealtimeWrite[] = [
  // Powerful notices come from who administers the place, under their own name.
  ['ben', 'user_notifications/ana/-K', notice('blink', { senderUid: 'ben' }), true],
  ['ben', 'user_notifications/ana/-K', notice('ban', { senderUid: 'ben', event: '7' }), false],
  ['eva', 'user_notifications/ana/-K', notice('ban', { senderUid: 'eva', event: '7' }), true],
  ['rita', 'user_notifications/ana/-K', notice('kick', { senderUid: 'rita', event: 'none' }), true],
  ['ben', 'user_notifications/ana/-K', notice('kick', { senderUid: 'ben', event: '6' }), false],
  ['kai', 'user_notifications/ana/-K', notice('kick', { senderUid: 'kai' }), true],
  ['ben', 'user_notifications/-12/-K', notice('kick', { senderUid: 'ben' }), true],
  ['ana', 'user_notifications/ana/-K', null, true],
  ['ben', 'user_notifications/ana/-K', null, false],
  ['ben', 'room_notifications/1/-N', notice('kick', { link: 'ana' }), false],
  ['ben', 'room_notifications/1/-N', notice('kick', { link: '-12' }), true],
  ['-13', 'room_notifications/1/-N', notice('kick', { link: '-12' }), false],
  ['ben', 'room_notifications/1/-N', notice('text'), false],
  ['ben', 'room_notifications/1/-N', notice('video', { video: 'https://elsewhere.example' }), false],
  ['kai', 'room_notifications/1/-N', notice('text'), true],
  ['ben', 'room_notifications/1/-N', notice('seeLink', { senderUid: 'ben' }), true],
  ['ana', 'room_notifications/1/-N', notice('avatarChange', { senderUid: 'ana', senderName: 'Ana' }), true],
  ['ana', 'room_notifications/1/-N', notice('avatarChange', { senderUid: 'ana', senderName: 'Eva' }), false],
  ['ben', 'room_notifications/1/-N', notice('avatarChange'), false],
  ['ben', 'room_notifications/1/-N', notice('talkMode'), false],
  ['ben', 'room_notifications/1/-N', notice('roomChange'), false],
  ['rita', 'room_notifications/1/-N', notice('roomChange', { senderUid: 'rita' }), true],
  ['rita', 'room_notifications/1/-N', notice('talkMode', { senderUid: 'rita' }), true],
  ['kai', 'room_notifications/1/-N', notice('talkMode', { senderUid: 'kai' }), true],
  ['kai', 'event_notifications/7/11', notice('updateRoomVideo', { room: '1' }), true],
  ['kai', 'event_notifications/7/11', notice('text', { room: '1' }), false],
  ['ben', 'event_notifications/7/11', notice('updateRoomVideo', { room: '1' }), false],
  // Who names none speaks to all: a room of one's own that is called so is none.
  ['ben', 'event_notifications/7/11', notice('text', { room: 0 }), false],
  ['ben', 'event_notifications/7/11', notice('video', { room: '0' }), false],
  ['ben', 'room_notifications/1/-N', notice('kick', { link: 0 }), false],
  // Pages hear the newest: nobody's word stands before all that will ever come.
  ['ben', 'user_notifications/ana/zzz', notice('blink', { senderUid: 'ben' }), false],
  ['ben', 'room_notifications/1/zzz', notice('seeLink', { senderUid: 'ben' }), false],
  ['ben', 'event_notifications/7/9999999999999', notice('updateUserAvatar', { subject: 'ben' }), false],
  ['ben', 'talk/room/1/zzz', message('ben'), false],
  // The first who reads a record marks it, and changes nothing else.
  ['ben', 'room_notifications/1/k/read', true, true],
  ['ben', 'room_notifications/1/k/kind', 'kick', false],
  ['ben', 'room_notifications/1/k', { kind: 'kick', subject: 'Oi', read: true }, false],
  ['-12', 'event_notifications/7/9', { kind: 'text', subject: 'Oi', date: 9, read: true, key: '9' }, true],
  ['-12', 'event_notifications/7/9', { kind: 'text', subject: 'Ha', date: 9, read: true }, false],
  ['ben', 'event_notifications/7/10', notice('updateUserAvatar', { subject: 'ben' }), true],
  ['ben', 'event_notifications/7/10', notice('updateUserAvatar', { subject: 'ana' }), false],
  ['rita', 'event_notifications/7/10', notice('updateRoomVideo', { room: '1' }), true],
  // Nobody changes what was said, or speaks in a conversation of others.
  ['-12', 'talk/room/1/-K', message('-12'), true],
  ['ben', 'talk/room/1/-K', message('ana'), false],
  ['ben', 'chatOnRoom/1/talk/-K', message('ben'), true],
  ['ana', 'chatOnRoom/1/-K', message('ana'), false],
  ['ben', 'talk/room/carvprivatechat_ben_eva/-K', message('ben'), true],
  ['ana', 'talk/room/carvprivatechat_ben_eva/-K', message('ana'), false],
  ['ana', 'leftInHand/1/ana/crate', false, true],
  ['ana', 'leftInHand/1/ana/crate', { at: 5 }, false],
  ['ben', 'leftInHand/1/ana/crate', false, false],
  // Whoever heard no answer sends the same line again.
  ['ana', 'chatOnRoom/1/-K', { text: 'Oi', user: { _id: 'ana' } }, true],
  ['ben', 'chatOnRoom/1/-K', { text: 'Oi', user: { _id: 'ana' } }, false],
  ['ana', 'eventQuestions/7/-K', message('ana'), true],
  ['ana', 'eventQuestions/7/-K', message('ben'), false],
  ['ana', 'talk/room/1/-K', { text: 't', user: { _id: 'ana', name: 'Ana' } }, true],
  ['ana', 'talk/room/1/-K', { text: 't', user: { _id: 'ana', name: 'Eva' } }, false],
  ['ben', 'userChat/eva_ben/-K', message('ben'), true],
  ['ben', 'userChat/eva_ana/-K', message('ben'), false],
  ['ben', 'readChats/ben/eva_ben', 1, true],
  ['ben', 'readChats/ben/eva_ana', 1, false],
  ['ben', 'readChats/eva/eva_ben', 1, false],
  ['ben', 'readChats/ben/eva_ben', 'now', false],
  ['ben', 'event_emojis/7/k', { thumbnail: 'e', timestamp: 1 }, true],
  ['ben', 'event_emojis/7/old', { thumbnail: 'e', timestamp: 1 }, true],
  ['ben', 'event_emojis/7/old', { thumbnail: 'e', timestamp: 2 }, false],
  ['ben', 'event_emojis/7', null, false],
  // A like is the liker's own.
  ['eva', 'eventImages/7/mural/ana/likes/eva', true, true],
  ['eva', 'eventImages/7/mural/ana/likes/ben', null, false],
  ['eva', 'eventImages/7/mural/ben/likes/eva', true, false],
  ['rui', 'eventImages/7/mural/ana', { ...picture, likes: { ben: true, rui: true } }, true],
  ['rui', 'eventImages/7/mural/ana', { ...picture, url: 'q' }, false],
  ['rui', 'eventImages/7/mural/ana', null, false],
  ['eva', 'eventImages/7/mural/ana', null, true],
  ['ben', 'eventImages/7/mural/ben', { uid: 'ben', url: 'p' }, true],
  ['ana', 'userGallery/ana/k', { url: 'p' }, true],
  ['ben', 'userGallery/ana/k', { url: 'p' }, false],
  // What a thing says about itself, its owner says once. Nobody speaks for a thing that anybody may make.
  ['kai', 'nfts/key', { name: 'key' }, true],
  ['ana', 'nfts/key', { name: 'key' }, false],
  ['kai', 'nfts/cup', { name: 'cup' }, false],
  ['kai', 'nfts/stamp', { name: 'cup' }, false],
  // Who has left is cleared away by whoever is still there.
  ['ben', 'attendance/1/ben/tab', true, true],
  // Banned from the event that the room belongs to.
  ['zeca', 'attendance/1/zeca/tab', true, false, true],
  ['zeca', 'attendance/1/zeca/tab', false, true],
  ['ben', 'attendance/1/ana/tab2', false, false],
  ['ben', 'attendance/1/ana', null, false],
  ['-12', 'attendance/1/gone', null, true],
  // Of two who reach for a thing the first has it, until they let go or leave.
  ['ana', 'inHand/1/hat', held('ana'), true],
  ['ana', 'inHand/1/hat', held('ben'), false],
  // What is fixed stays, unless it is made to be moved, and nobody carries people about or wears a crate.
  ['ana', 'inHand/1/lever', held('ana'), true],
  ['ana', 'inHand/1/fixed', held('ana'), false, true],
  ['ana', 'inHand/1/clown', held('ana'), false, true],
  ['ana', 'inHand/1/nothing', held('ana'), false, true],
  ['ana', 'inHand/1/hat', worn('ana', 'head'), true],
  ['ana', 'inHand/1/crate', worn('ana', 'head'), false, true],
  ['ana', 'inHand/1/hat', { ...held('ana'), x: 'far' }, false],
  ['ana', 'inHand/1/hat', { ...held('ana'), size: 900 }, false],
  // Nobody reaches into a room from elsewhere.
  ['ben', 'inHand/1/hat', held('ben'), false],
  ['ana', 'inHand/1/cup', held('ana'), true],
  ['ben', 'inHand/1/cup', held('ben'), false],
  ['ben', 'inHand/1/cup', null, false],
  ['rita', 'inHand/1/cup', null, true, false],
  ['ana', 'inHand/1/book', held('ana'), true, false],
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
  // What is known of who was where, only the server writes; figures are worked out from it by who runs the place.
  ['eva', 'roomLog/1/eva/k', { duration: 5 }, false],
  ['rita', 'roomReport/1', { '2026-01-01': { people: 5 } }, true],
  ['ben', 'roomReport/1', { '2026-01-01': { people: 5 } }, false],
  ['rita', 'roomUserDailyPresence/1', { '2026-01-01': 5 }, true],
  ['ben', 'eventReport/7/1/2026-01-01', { people: 5 }, false],
  // Browsers that look for each other.
  ['ana', 'topics/t/participants/ana:1', { joined: true }, true],
  ['ben', 'topics/t/participants/ana:1', null, false],
  ['ben', 'topics/t/negotiations/ana:1/k', { from: 'ben:1', call: 'c' }, true],
  ['ben', 'topics/t/negotiations/ana:1/k', { from: 'eva:1', call: 'c' }, false],
  ['ben', 'topics/t/negotiations/ana:1', null, false],
  ['ana', 'topics/t/negotiations/ana:1/k', null, true],
  ['ben', 'channels/c/k', { sender: 'ben' }, true],
  ['ben', 'channels/c/k', { sender: 'ana' }, false],
  ['ana', 'push/ana/phone/k', null, true],
  ['ben', 'push/ana/phone/k', { title: 'x' }, false],
  ['eva', 'chatOnRoom', null, false],
];

const text = 'x'.repeat(32_000);

/** More than anybody may write in one go: others would have to load it. */
export const realtimeTooHeavy: [who: string, path: string, value: unknown][] = [
  ['ben', 'room_notifications/1/-N', notice('seeLink', { senderUid: 'ben', message: text })],
  ['ben', 'event_emojis/7/k', { thumbnail: text, timestamp: 1 }],
  ['ana', 'userGallery/ana/k', { url: text }],
  ['ana', 'inHand/1/hat', { ...held('ana'), space: text }],
  ['ana', 'inHand/1/hat', { ...held('ana'), note: text }],
  ['ana', 'topics/t/participants/ana:1', { joined: true, note: text }],
  ['ben', 'topics/t/negotiations/ana:1/k', { from: 'ben:1', call: 'c', description: text }],
  ['ben', 'channels/c/k', { sender: 'ben', message: text }],
];

const pages = (count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, n) => [`ana:${n}`, { joined: true }]));

/** The same for several values that are written below a place in one go. */
export const realtimeMerges: [who: string, path: string, values: Record<string, unknown>, may: boolean][] = [
  ['ana', 'topics/t/participants', pages(10), true],
  ['ana', 'topics/t/participants', pages(11), false],
  // Nobody could say which of the two counts.
  ['ben', 'topics/t/participants', { 'ben:1': { joined: true }, 'ben:1/joined': true }, false],
  // She has the cup in one hand already.
  ['ana', 'inHand/1', { loose: held('ana') }, true],
  ['ana', 'inHand/1', { loose: held('ana'), plank: held('ana') }, false],
  ['ana', 'inHand/1', { loose: held('ana'), plank: worn('ana', 'hand') }, true],
  ['ben', '', { 'attendance/1/ben/tab': true, 'acted/1/crate/onClick-1': done('ben') }, false],
  ['ben', 'eventImages/7/mural', { ben: { uid: 'ben', url: 'p' }, 'ana/likes/ben': true }, true],
];

/** '' is nobody signed in; `alone` as above. */
export const realtimeReads: [who: string, path: string, may: boolean, alone?: boolean][] = [
  ['ana', 'user_notifications/ana', true],
  ['eva', 'user_notifications/ana', false],
  ['eva', 'user_notifications', false],
  ['ben', 'userChat/eva_ben', true],
  ['ben', 'userChat/eva_ana', false],
  ['ben', 'userChat', false],
  ['ben', 'readChats/ben', true],
  ['eva', 'readChats/ben', false],
  ['ben', 'talk/room', false],
  ['ana', 'leftInHand/1/ana', true],
  ['ben', 'leftInHand/1/ana', false],
  ['ben', 'talk/room/carvprivatechat_ben_eva', true],
  ['ana', 'talk/room/carvprivatechat_ben_eva', false],
  ['rita', 'roomLog/1', true],
  ['ben', 'roomLog/1', false],
  // Nor who runs an event that is called as the room.
  ['ben', 'roomLog/4', false],
  ['ben', 'eventReport/4', true],
  ['ana', 'push/ana/phone', true],
  ['ana', 'push/ben/local', false],
  ['ana', 'topics/t/negotiations/ana:1', true],
  ['ana', 'topics/t/negotiations/ben:1', false],
  ['ana', 'topics/t/participants', true],
  ['ana', 'topics/t', false],
  [guest, 'chatOnRoom/1', true],
  // A room that is missing is not an open one, but for those that a page makes for itself.
  [guest, 'talk/room/gone', false, true],
  [guest, 'talk/room/noroom17', true],
  [guest, 'talk/room/office-1-table', false, true],
  ['otto', 'talk/room/office-1-table', true],
  ['', 'chatOnRoom/1', false],
  ['ana', '', false],
];
