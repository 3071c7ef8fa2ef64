/*
 * Checks the whole address that shareAddress builds for each network, with short marker words in
 * place of encoded values.
 */
import { expect, test } from 'vitest';
import { shareAddress, type Network } from './share';

/**
 * The web and api addresses differ, so the whatsapp case shows that api is the one used.
 */
const settings = {
  share: { facebook: 'https://f.example', twitter: 'https://t.example', linkedin: 'https://l.example' },
  messages: { web: 'https://w.example', api: 'https://a.example' },
  salesPhone: '5511',
};

test.each<[Network, string]>([
  ['facebook', 'https://f.example/sharer.php?u=PAGE'],
  ['twitter', 'https://t.example/intent/tweet?url=PAGE&text=TEXT'],
  ['whatsapp', 'https://a.example/send?phone=5511&text=HELLOPAGE'],
  ['linkedin', 'https://l.example/sharing/share-offsite/?url=PAGE'],
])('%s gets the page', (network, address) => {
  expect(shareAddress(network, settings, 'PAGE', { tweet: 'TEXT', greeting: 'HELLO' })).toBe(address);
});
