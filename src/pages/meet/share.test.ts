import { expect, test } from 'vitest';
import { shareAddress, type Network } from './share';

const settings = {
  share: { facebook: 'https://f.example', twitter: 'https://t.example', linkedin: 'https://l.example' },
  messages: { web: 'https://w.example', api: 'https://a.example' },
  salesPhone: '5511',
};
const HELLO = 'Ol%C3%A1%2C%20Mundar%C3%A9u!%20Quero%20saber%20mais%20sobre%20o%20Metaverso';

test.each<[Network, string]>([
  ['facebook', 'https://f.example/sharer.php?u=PAGE'],
  ['twitter', 'https://t.example/intent/tweet?url=PAGE&text=TEXT'],
  ['whatsapp', `https://a.example/send?phone=5511&text=${HELLO}PAGE`],
  ['linkedin', 'https://l.example/sharing/share-offsite/?url=PAGE'],
])('%s gets the page', (network, address) => {
  expect(shareAddress(network, settings, 'PAGE', 'TEXT')).toBe(address);
});
