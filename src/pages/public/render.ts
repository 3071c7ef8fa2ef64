/*
 * Builds the complete HTML of one public page as a string. The page found by its file name becomes
 * a single `here` value, and each markup part is called with that same value, so they agree on
 * page, language and texts. Flags on the page decide which optional parts and scripts are asked
 * for. What the browser scripts need to know travels in the body's data attributes: main.ts reads
 * the wait, film.ts the film's name and how it comes.
 */
import { addressOf, publicPages } from '../../model/public-pages';
import { bar, footer, header, titleOf } from './markup/frame';
import { answers } from './markup/forms';
import { hereOn, type Here } from './markup/here';
import { html } from './markup/html';
import {
  backToTop,
  codeLinks,
  contact,
  cookieBanner,
  events,
  hero,
  messageWidget,
  modals,
  points,
  slideTrack,
  voice,
} from './markup/parts';
import { pages } from './pages';

/**
 * Pairs of section id and visible name, in the order in which the sections follow each other. A
 * conditional spread of an empty list adds nothing: with events but no slide track the ids are
 * ideia, agenda, contato. The casts keep each pair a tuple instead of a loose string array.
 */
const partsOf = ({ page, said, language }: Here): [id: string, name: string][] => [
  ['ideia', publicPages[page.subject].link[language]],
  ...(page.slideTrack ? [['salas', said.rooms] as [string, string]] : []),
  ...(page.events ? [['agenda', said.events] as [string, string]] : []),
  ['contato', said.talk],
];

/** The whole document of a public page, by the name of its file. */
export function renderPage(file: string): string {
  // `file` must be a key of `pages`. The `!` vanishes at run time, so an unknown name would hand
  // undefined to `hereOn`.
  const here = hereOn(pages[file]!);
  // `subject` holds the texts by language, while `page.subject` is the subject's name, used for
  // addresses and as the body's class.
  const { page, language, said, subject } = here;
  // Portuguese is declared as pt-BR, the other languages by their plain code; backend.ts sends
  // this same attribute as Accept-Language. landing.ts goes only to pages without the fixed bar,
  // since it expects the menu elements to exist as soon as it loads.
  return html`<!doctype html>
    <html lang="${language === 'pt' ? 'pt-BR' : language}" data-place="page">
      <head>
        <meta charset="utf-8" />
        <title>${titleOf(here)}</title>
        <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover" />
        <meta name="description" content="${subject.lead[language]}" />
        <meta property="og:title" content="${subject.title[language]}" />
        <meta property="og:image" content="/assets/site/plaza.webp" />
        <meta name="theme-color" content="#0b1533" />
        <link rel="icon" type="image/svg+xml" href="/favicon.svg" />
        ${(['pt', 'es', 'en'] as const).map(
          (code) => html`<link rel="alternate" hreflang="${code}" href="${addressOf(page.subject, code)}" />`,
        )}
        <link rel="stylesheet" href="./public/public.css" />
        <script type="module" src="./public/script/main.ts"></script>
        ${!page.fixedBar && html`<script type="module" src="./public/script/landing.ts"></script>`}
      </head>
      <body
        data-wait="${page.wait}"
        data-film="${page.film.name}"
        data-film-comes="${page.film.how}"
        class="${page.subject}"
      >
        <a class="skip" href="#ideia">${said.skip}</a>
        ${page.fixedBar ? bar(here) : header(here, partsOf(here))}
        <main>
          ${hero(here)} ${points(here)} ${page.slideTrack && slideTrack(here)} ${page.events && events(here)}
          ${voice(here)} ${contact(here)} ${page.codeLinks && codeLinks(here)}
          ${page.backToTop && backToTop(here)}
        </main>
        ${footer(here)} ${page.messageWidget && messageWidget(here)}
        ${page.cookieBanner && cookieBanner(here)} ${answers(here)} ${modals(here)}
      </body>
    </html>`.text.trim();
}
