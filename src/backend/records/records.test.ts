/*
 * Checks small rules of the records code that need no backend: how links, members, stored users,
 * weeks and addresses are worked out. Each test calls the functions directly with fixed input.
 */
import { describe, expect, it } from 'vitest';
import { functionAddress, realtimePaths, documents } from '../../catalogue';
import { storedUser } from '../../model/user';
import { memberOf } from './membership';
import { startOfWeek } from './offered/events';
import { outsideAddress } from './outside-links';

describe('links that people type', () => {
  it.each([
    ['example.com/a', 'https://example.com/a'],
    ['http://example.com', 'http://example.com'],
    ['/gameevent/1', '/gameevent/1'],
    ['https://example.com?u={uid}&v={uid}', 'https://example.com?u=a%26b&v={uid}'],
    ['javascript:alert("https://")', 'https://javascript:alert("https://")'],
  ])('%s', (link, address) => {
    expect(outsideAddress(link, 'a&b')).toBe(address);
  });
});

it('hides the members of an incognito event, and leaves the user as they are', () => {
  const user = {
    uid: 'u',
    full_name: 'Ana',
    profile_picture: 'p',
    username: 'ana',
    token: 't',
    birthdate: 5,
  };
  const hidden = {
    full_name: '???',
    profile_picture: '',
    socialname: '',
    birthdate: 0,
    token: '',
    sex: 'M',
    room: '1',
  };
  expect(memberOf({ incognito: true }, user)).toMatchObject(hidden);
  // Fails if `memberOf` blanks the user object it was given instead of a copy.
  expect(user.full_name).toBe('Ana');
  expect(memberOf({ room: '7' }, user)).toMatchObject({
    full_name: 'Ana',
    socialname: 'ana',
    room: '7',
    birthdate: 5,
  });
});

it('stores a user without what only this page knows', () => {
  const shown = { uid: 'u', full_name: 'Ana', admin: true, kind: 2 };
  expect(storedUser(shown)).toEqual({ uid: 'u', full_name: 'Ana' });
});

it('begins the week on Sunday', () => {
  // Months count from 0, so this is 3 March 2024, a Sunday.
  const sunday = new Date(2024, 2, 3).getTime();
  // Late on Wednesday still leads back to Sunday at midnight, and the next line shows that Sunday
  // belongs to the week it opens.
  expect(startOfWeek(new Date(2024, 2, 6, 23, 59))).toBe(sunday);
  expect(startOfWeek(new Date(2024, 2, 3, 0, 0, 1))).toBe(sunday);
});

it('addresses a record by number or text, and nothing outside its collection', () => {
  expect(documents.rooms().at(12).path).toBe(documents.rooms().at('12').path);
  // A slash would add a level to the path, and '..' is no valid document name, so both must throw.
  expect(() => documents.bag('a/b')).toThrow();
  expect(() => documents.rooms().at('..')).toThrow();
  // An empty link must leave no trailing slash.
  expect(realtimePaths.roomChat('1', '').path).toBe('chatOnRoom/1');
  const config = { functions: { main: '/functions/main', wallet: '' } };
  const push = functionAddress(config, 'sendGCMNotification', {
    token: 't',
    title: 'a & b',
    message: '#1=?',
  });
  // Left unencoded, the '&' would end the title early and the '#' would cut off the message.
  expect(push).toBe('/functions/main/sendGCMNotification?token=t&title=a%20%26%20b&message=%231%3D%3F');
});
