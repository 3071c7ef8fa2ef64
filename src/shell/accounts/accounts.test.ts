/*
 * Checks the steps around an account: where logging in or signing up leads, what the records of
 * new users and workers hold, what entering an event changes, and which reason a refusal by the
 * backend becomes. The cases pass plain values to the functions and compare what comes back,
 * without a backend.
 */
import { expect, test } from 'vitest';
import { EventBean } from '../../model/event';
import { changesOnEntry } from '../host/core/belongings';
import { faultOf } from '../services/session/account-fault';
import { newUser, newWorker } from './new-record';
import { nextStep } from './next-step';

/**
 * The two rooms differ, so that an address shows its source: 12 is the open room, 34 the user's
 * own. The dashboard's id has to arrive encoded, as d%20%26%20e.
 */
const shared = {
  page: '',
  event: { id: 7 },
  room: { id: '12' },
  dashboardEvent: { id: 'd & e' },
  latLng: { lat: 1, lng: 2 },
  instagramUser: { uid: 'ana', room: '34' },
};
const load = (address: string, replace = true) => ({ kind: 'load', address, replace });

test.each([
  ['', load('/gameevent/1592880902713?room=12&event=7'), load('/game/?event=7', false)],
  ['eventdetail', { kind: 'join' }, { kind: 'join' }],
  ['meeting', load('/meeting/7?room=12'), load('/meeting/7?room=12')],
  ['welcome', { kind: 'avatar' }, { kind: 'avatar' }],
  ['social', load('/social'), load('/gameevent/7?room=34')],
  ['speakerroom', load('/eventdashboard/7?evt=d%20%26%20e'), load('/eventdashboard/7?evt=d%20%26%20e')],
  ['map', load('/map/7?lat=1&lng=2&event=7'), load('/map/7?lat=1&lng=2&event=7')],
  ['bag', load('/gameevent/7?room=34'), load('/gameevent/7?room=34')],
])('from the page "%s" a user goes on', (page, afterLogin, afterSignUp) => {
  expect(nextStep('login', '/map', { ...shared, page })).toEqual(afterLogin);
  expect(nextStep('signup', '/map', { ...shared, page })).toEqual(afterSignUp);
  // A login at /social stays there, whichever page is set.
  expect(nextStep('login', '/social', { ...shared, page })).toEqual({ kind: 'stay' });
});

test('a guest who signs up keeps the room; without guest and event the default world is the start', () => {
  const person = { uid: 'u', name: 'Ana', email: 'a@b.c', sex: 'F', lang: 'pt' as const };
  const file = (path: string) => path;
  // The guest's room 34 wins over the open room 12, and the numeric event id 7 becomes text.
  expect(newUser(person, shared, file)).toMatchObject({ event: '7', room: '34' });
  const first = newUser(person, { event: null, instagramUser: null }, file);
  expect(first).toMatchObject({ event: '1592880902713', room: '1644803653158' });
  // For sex F the figure's number has to end in an odd digit.
  expect(first.avatar).toMatch(/^avatars\/guests\/\d*[13579]\.png$/);
  // Others have met them as that guest.
  const guest = { uid: '-27', room: '34' };
  // The avatar, its model and the picture all have to show the same figure 3.
  expect(newUser(person, { event: null, instagramUser: guest }, file)).toMatchObject({
    avatar: 'avatars/guests/3.png',
    avatarUrl: 'avatars/guests/3.glb',
    profile_picture: '/assets/people/guests/3.jpg',
  });
});

test('the people of a company are no twins, and the same in every kind of room', () => {
  // String takes the place of the function that makes file addresses, and leaves the paths as they
  // are.
  const looks = Array.from({ length: 40 }, () =>
    newWorker({ uid: 'u', name: 'Ana', email: 'a@b.c', lang: 'es' }, { event: null }, {}, String),
  );
  // Repeats are allowed among the 40, so more than four different figures are enough.
  expect(new Set(looks.map(({ avatar }) => avatar)).size).toBeGreaterThan(4);
  for (const { avatar, avatarUrl } of looks) expect(avatar).toBe(avatarUrl!.replace('.glb', '.png'));
});

test('the figure given at sign-up is kept on entering the event', () => {
  const person = { uid: 'u', name: 'Ana', email: 'a@b.c', sex: 'F', lang: 'pt' as const };
  const event = Object.assign(new EventBean(), { id: '7', avatarVersion: 4 });
  const user = newUser(person, { event, instagramUser: null }, String);
  const avatars = { male: { default: 'h' }, female: { default: 'm' } };
  // Default figures are at hand, h and m, and must not replace the one from sign-up.
  expect(changesOnEntry(user, event, '12', avatars)).not.toHaveProperty('avatar');
});

test('the backend’s refusals, old and new, become reasons a user understands', () => {
  const reason = (code: string) => faultOf({ code });
  expect(reason('auth/invalid-credential')).toBe('wrong-password');
  expect(reason('auth/user-not-found')).toBe('user-not-found');
  expect(reason('auth/too-many-requests')).toBe('too-many-requests');
  expect(reason('auth/weak-password')).toBe('weak-password');
  // An error without a code still gets a reason.
  expect(faultOf(new Error('offline'))).toBe('other');
});
