import { expect, test } from 'vitest';
import { renderPage } from './render';

/** What only some pages have, by the element that shows it. */
const EQUIPMENT = {
  contactForm: 'mailSend',
  shortForm: 'mailSend2',
  newsletterForm: 'subscribeEmail',
  messageWidget: 'wpp-form',
  codeLinks: 'whats3',
  events: 'EventosCarousel',
  fixedBar: 'mainNav',
  exitModal: 'exitModal',
  cookieBanner: 'cb-cookie-banner',
  backToTop: 'subir',
  newsletterModal: 'newsletter',
  menu: 'menu-icon',
} as const;
type Equipped = (keyof typeof EQUIPMENT)[];

const visited: Equipped = ['fixedBar', 'exitModal', 'cookieBanner', 'backToTop', 'newsletterModal'];
const pages: [name: string, film: string, how: string, wait: number, has: Equipped][] = [
  [
    'index-en',
    'main',
    'added',
    5000,
    ['contactForm', 'shortForm', 'newsletterForm', 'messageWidget', 'events', ...visited],
  ],
  ['index', 'main', 'emptied', 30_000, ['contactForm', 'shortForm', 'messageWidget', 'events', ...visited]],
  ['turismo', 'main', 'emptied', 30_000, ['contactForm', 'shortForm', 'messageWidget', 'events', ...visited]],
  ['tourvirtual', 'tour', 'emptied', 30_000, ['contactForm', 'shortForm', 'messageWidget', ...visited]],
  [
    'metaversotodos',
    'industry',
    'added',
    5000,
    [
      'contactForm',
      'shortForm',
      'newsletterForm',
      'events',
      'menu',
      'cookieBanner',
      'backToTop',
      'newsletterModal',
    ],
  ],
  ['industria-en', 'industry', 'added', 5000, ['shortForm', 'messageWidget', 'events', 'menu', 'exitModal']],
  [
    'industria',
    'industry',
    'swapped',
    30_000,
    ['shortForm', 'messageWidget', 'codeLinks', 'events', 'menu', 'exitModal'],
  ],
];

test.each(pages)('%s has its own film, forms and manners', (name, film, how, wait, has) => {
  const page = renderPage(name);
  const ids = [...page.matchAll(/\sid="([^"]+)"/g)].map(([, id]) => id);
  expect(ids).toEqual([...new Set(ids)]);
  const found = (Object.keys(EQUIPMENT) as Equipped).filter((each) => ids.includes(EQUIPMENT[each]));
  expect(found.sort()).toEqual([...has].sort());
  expect(page).toContain(`data-film="${film}"`);
  expect(page).toContain(`data-film-comes="${how}"`);
  expect(page).toContain(`data-wait="${wait}"`);
});
