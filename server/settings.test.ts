import { expect, test } from 'vitest';
import { readSettings, SettingFault } from './settings';

const ADDRESS = 'https://world.example';

test.each([
  ['an address below somebody else’s', { ADDRESS: 'https://example.org/world' }, 'one of its own'],
  ['mails whose links lead nowhere', { SMTP: 'smtp://mail.example' }, 'SMTP needs ADDRESS'],
  ['a mail server without its protocol', { ADDRESS, SMTP: 'mail.example' }, 'begins with smtp'],
  ['a relay as an address', { RELAY: 'turn:relay.example', RELAY_SECRET: 'x' }, 'must be a name'],
  ['a relay without its secret', { RELAY: 'relay.example' }, 'RELAY_SECRET'],
])('%s is refused in words that help', (_what, env, words) => {
  expect(() => readSettings(env)).toThrow(SettingFault);
  expect(() => readSettings(env)).toThrow(words);
});

test('behind a proxy with a certificate no port is opened but one', () => {
  expect(readSettings({ ADDRESS: `${ADDRESS}/` })).toMatchObject({ address: ADDRESS, documentPorts: 0 });
  expect(readSettings({})).toMatchObject({ documentPorts: 16 });
});
