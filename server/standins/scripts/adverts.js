/** Plays an advertising network: every place that a page asks to fill gets one of the house's own adverts. */

const adverts = [
  {
    picture: '/assets/feed/aurora.webp',
    link: '/game',
    pt: 'Café Aurora. A primeira xícara é por conta da conversa.',
    es: 'Café Aurora. La primera taza la paga la charla.',
    en: 'Café Aurora. The first cup is on the conversation.',
  },
  {
    picture: '/assets/feed/benches.webp',
    link: '/game?room=1644803653160',
    pt: 'Feito à mão. Venha buscar a cadeira que você ainda não fez.',
    es: 'Feito à mão. Ven por la silla que todavía no hiciste.',
    en: 'Feito à mão. Come and get the chair you haven’t made yet.',
  },
];

/**
 * Counts places filled since the page loaded; the remainder picks the advert, so with two of them
 * the third place gets the first again.
 */
let shown = 0;

/**
 * Only the first two letters of the page's language count: 'pt-BR' takes 'pt', while 'fr' has no
 * text and falls back to English.
 */
function fill({ place }) {
  const advert = adverts[shown++ % adverts.length];
  const link = Object.assign(document.createElement('a'), { href: advert.link });
  const picture = Object.assign(document.createElement('img'), { src: advert.picture, alt: '' });
  const language = document.documentElement.lang.slice(0, 2);
  link.append(picture, advert[language] ?? advert.en);
  place.replaceChildren(link);
}

/**
 * Pages may queue requests in a plain array before this script runs. Those are filled below, and
 * later ones at once, because push is now fill itself.
 */
const waiting = window.adverts ?? [];
window.adverts = { push: fill };
for (const request of waiting) fill(request);
