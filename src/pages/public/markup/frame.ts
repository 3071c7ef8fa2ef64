/*
 * Writes what surrounds the content of a public page: a bar or a one-page header at the top, the
 * footer, and the title. Both tops are put together from the same home link, language links and
 * way in, so a change to one of these shows in both layouts. Addresses of public pages come from
 * addressOf, given a subject and a language.
 */
import { Menu, Moon, Sun, X } from 'lucide';
import { PRODUCT } from '../../../model/platform';
import { addressOf, publicPages, subjects } from '../../../model/public-pages';
import type { Language } from '../../../model/user';
import type { Here } from './here';
import { html, icon, type Markup } from './html';

/** The platform's mark, as the shell's pages have it. */
const logo = html`<span class="logo">
  <svg viewBox="4.5 3 23 25" aria-hidden="true">
    <path fill="var(--manga)" d="M17.6 26.2V17a2.9 2.9 0 0 1 5.8 0v9.2z" />
    <g fill="none" stroke-linecap="round">
      <path
        stroke="currentColor"
        stroke-width="3.4"
        d="M7 25.5V17a4.5 4.5 0 0 1 9 0v8.5M16 17a4.5 4.5 0 0 1 9 0v8.5"
      />
      <path stroke="var(--manga)" stroke-width="3" d="M15.2 8.6 18 5.4" />
    </g>
  </svg>
  <span>${PRODUCT}</span>
</span>`;

/**
 * The Record makes the compiler ask for a name when Language grows. The order of the keys is the
 * order of the links. Each name is in its own language, for those who look for it.
 */
const LANGUAGES: Record<Language, string> = { pt: 'Português', es: 'Español', en: 'English' };
/**
 * The label takes the place of the logo's text for screen readers, so it has to repeat the
 * product's name.
 */
const home = ({ said }: Here) =>
  html`<a class="home" href="/" aria-label="${PRODUCT}, ${said.home}">${logo}</a>`;

/**
 * Links to the same subject in each language, the current one included and marked. The mark is
 * written with html because the quotes in a plain string would be escaped; for the other languages
 * the expression is false, which html writes as nothing.
 */
const languages = ({ page, language, said }: Here): Markup =>
  html`<fieldset>
    <legend class="for-readers">${said.language}</legend>
    ${(Object.keys(LANGUAGES) as Language[]).map(
      (code) =>
        html`<a
          href="${addressOf(page.subject, code)}"
          hreflang="${code}"
          data-language="${code}"
          aria-label="${code}, ${LANGUAGES[code]}"
          ${code === language && html`aria-current="true"`}
          >${code}</a
        >`,
    )}
  </fieldset>`;

/** Says "enter" to whoever is logged in, which only the browser knows. */
const way = ({ said }: Here, kind = html`class="button main" id="way-in"`) =>
  html`<a ${kind} href="/#login" data-enter="${said.enter}">${said.logIn}</a>`;

/** The bar that all pages of the site have. */
export const bar = (here: Here): Markup =>
  html`<div id="mainNav" class="site-header navbar">
    <header>${home(here)} ${languages(here)} ${way(here)}</header>
  </div>`;

/** The header of one-page layouts, with links to the page's parts. */
export const header = (here: Here, parts: readonly [id: string, name: string][]): Markup =>
  html`<div class="site-header header">
    <header>
      ${home(here)}
      <nav class="navbar" aria-label="${here.said.menu}">
        ${parts.map(([id, name]) => html`<a href="#${id}">${name}</a>`)} ${way(here, html`class="on-phone"`)}
      </nav>
      ${languages(here)} ${way(here)}
      <button
        type="button"
        class="button icon"
        id="darkMode-icon"
        aria-pressed="false"
        aria-label="${here.said.dark}"
      >
        ${icon(Moon)}${icon(Sun)}
      </button>
      <button
        type="button"
        class="button icon"
        id="menu-icon"
        aria-expanded="false"
        aria-label="${here.said.menu}"
      >
        ${icon(Menu)}${icon(X)}
      </button>
    </header>
  </div>`;

/**
 * Links to all subjects in the page's own language, the page itself among them. The test of the
 * rendered pages counts on this: it wants a link to every page of the same language on each page.
 */
export const footer = ({ language, said, page }: Here): Markup =>
  html`<div class="site-footer">
    <footer>
      <div>
        ${logo}
        <p>${said.footer}</p>
      </div>
      <nav aria-label="${said.pages}">
        ${subjects.map(
          (subject) =>
            html`<a
              href="${addressOf(subject, language)}"
              ${subject === page.subject && html`aria-current="page"`}
              >${publicPages[subject].link[language]}</a
            >`,
        )}
      </nav>
    </footer>
  </div>`;

/**
 * A plain string and not Markup, so html escapes it when it is put into a template.
 */
export const titleOf = ({ page, language }: Here) =>
  `${publicPages[page.subject].link[language]} · ${PRODUCT}`;
