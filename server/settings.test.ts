/*
 * Hands small environments to `readSettings` and checks which are refused, in which words, and
 * what the others become. Each case passes its whole environment as an object, so no setting of
 * the shell running the tests gets in.
 */
import { homedir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { readSettings, SettingFault } from './settings';

const ADDRESS = 'https://world.example';

// The last entry is a piece of the expected message. `ADDRESS` accompanies the bad mail server
// because its absence would be refused first, with other words.
test.each([
  ['an address below somebody else’s', { ADDRESS: 'https://example.org/world' }, 'one of its own'],
  ['mails whose links lead nowhere', { SMTP: 'smtp://mail.example' }, 'SMTP needs ADDRESS'],
  ['a mail server without its protocol', { ADDRESS, SMTP: 'mail.example' }, 'begins with smtp'],
  ['a relay as an address', { RELAY: 'turn:relay.example', RELAY_SECRET: 'x' }, 'must be a name'],
  ['a relay without its secret', { RELAY: 'relay.example' }, 'RELAY_SECRET'],
  ['accounts that may keep nothing', { ACCOUNT_STORAGE: '0' }, 'from 1 to'],
  [
    'a script of meetings that browsers refuse',
    { MEETING_KEY: 'x', MEETING_SDK: 'http://meet.example/sdk.js' },
    'begins with https',
  ],
  ['a service that thinks without an address', { AI_SERVICE: 'notanaddress' }, 'begins with http'],
])('%s is refused in words that help', (_what, env, words) => {
  // Asked twice since `toThrow` takes either a class or a text.
  expect(() => readSettings(env)).toThrow(SettingFault);
  expect(() => readSettings(env)).toThrow(words);
});

test('data lie in the home folder of who says so', () => {
  expect(readSettings({ DATA_DIR: '~/world' }).dataDir).toBe(join(homedir(), 'world'));
});

test('behind a proxy with a certificate no port is opened but one', () => {
  // Only the origin is kept, so the final slash goes. An https address turns the usual 16 document
  // ports into 0.
  expect(readSettings({ ADDRESS: `${ADDRESS}/` })).toMatchObject({ address: ADDRESS, documentPorts: 0 });
  expect(readSettings({})).toMatchObject({ documentPorts: 16 });
});

test.each(['', '/', '/v1', '/v1/'])(
  'the service that thinks is asked at the same place, named with "%s"',
  (end) => {
    const address = 'https://thinks.example/api';
    // The four endings cover what is cut off: a last slash, and `v1` with or without one.
    expect(readSettings({ AI_SERVICE: address + end }).ai).toMatchObject({ address });
  },
);
