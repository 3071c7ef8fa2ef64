/*
 * Checks which figure a person wears after entering an event with avatar version 4. Each case
 * gives the person's version and picture, and the picture expected among the changes, where
 * undefined means that it is left alone.
 */
import { expect, test } from 'vitest';
import type { EventDocument } from '../../../model/event';
import type { UserRecord } from '../../../model/user';
import { changesOnEntry } from './belongings';

const file = (name: string) => `https://files.example/o/avatars%2F${name}.png?alt=media`;
const usual = { male: { default: file('h0') }, female: { default: file('m0') } };
const event = { id: '5', avatarVersion: 4 } as unknown as EventDocument;

test.each<[what: string, user: Partial<UserRecord>, avatar: string | undefined]>([
  ['a new person keeps the figure they were given', { avatarVersion: 3, avatar: file('m3') }, file('m3')],
  [
    'who wears something keeps it on',
    { avatarVersion: 3, avatar: '/o/userprofile%2Fana%2Favatar%2Fdressed-17.png?alt=media' },
    '/o/userprofile%2Fana%2Favatar%2Fdressed-17.png?alt=media',
  ],
  ['an older sheet of one’s own gives way', { avatarVersion: 3, avatar: '/ana/avatar.png' }, file('m0')],
  ['a sheet that fits stays as it is', { avatarVersion: 4, avatar: '/ana/avatar.png' }, undefined],
])('%s', (_what, user, avatar) => {
  // The sex is `F` throughout, so a replaced picture becomes the female default, `m0`.
  const changes = changesOnEntry({ uid: 'ana', sex: 'F', ...user } as UserRecord, event, '1', usual);
  expect(changes.avatar).toBe(avatar);
  // Merged over the user first, so the version may come from either of them.
  expect({ ...user, ...changes }.avatarVersion).toBe(4);
});
