/*
 * Writes a whole HTML page from a title, ready markup and one fixed style, and ends the response
 * with it. The title passes through `escapeHtml` for both the tab and the heading, while the
 * content goes in as it stands, so callers run their own texts through `escapeHtml` first. The
 * style is inlined, and the policy header lets in little beyond it, so new kinds of content need a
 * change there too.
 */
import type { ServerResponse } from 'node:http';
import { PRODUCT } from '../../src/model/platform';

/**
 * Both kinds of quotes are covered, so the result also fits inside a quoted attribute: `<` becomes
 * `&#60;` and `"` becomes `&#34;`. Escape a text once only, since `&` is replaced as well and
 * `&#60;` would turn into `&#38;#60;`.
 */
export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** The look of the site's own pages, as far as these need it. */
const style = `
  @font-face { font-family: Gabarito; src: url(/fonts/gabarito-latin-wght-normal.woff2); font-weight: 400 900; font-display: swap }
  * { box-sizing: border-box }
  body { margin: 0; padding: clamp(1rem, 9vh, 6rem) 1rem; background: #f3f5fc; color: #101b40; font: 1rem/1.5 Gabarito, system-ui, sans-serif }
  .home { display: flex; align-items: center; gap: .4em; width: fit-content; margin: 0 auto 1.5rem; color: inherit; font-size: 1.375rem; font-weight: 700; letter-spacing: -.02em; text-decoration: none }
  .home img { width: 1.75em }
  main { max-width: 27rem; margin: auto; padding: 1.75rem; border-radius: 1.25rem; background: #fff; box-shadow: 0 18px 48px -12px #101b4047 }
  main:has(article) { max-width: 40rem }
  h1 { margin: 0 0 .75rem; font-size: 1.625rem; line-height: 1.15; letter-spacing: -.012em } h2 { margin: 0; font-size: 1.125rem } p { margin: 0 0 1rem; overflow-wrap: anywhere }
  label { display: block; margin: 1rem 0 .25rem; font-size: .875rem; font-weight: 600 }
  input:not([hidden], [type=hidden]) { width: 100%; min-height: 2.75rem; padding: .5rem .75rem; border: 1.5px solid #cfd6ec; border-radius: .625rem; font: inherit }
  :focus-visible { outline: 3px solid #1f3fd1; outline-offset: 2px } input:focus-visible { border-color: #1f3fd1; outline: 3px solid #1f3fd152; outline-offset: 0 }
  a { color: #1f3fd1; overflow-wrap: anywhere }
  .button { display: block; width: 100%; margin-top: 1.5rem; padding: .9rem 1.75rem; border: 0; border-radius: .625rem; background: #1f3fd1; color: #fff; font: inherit; font-size: 1.1875rem; font-weight: 600; line-height: 1.2; text-align: center; text-decoration: none; cursor: pointer }
  .button:hover { background: #16309f }
  small, .quiet { color: #526089; font-size: .875rem } .fault { color: #c9341c; font-weight: 600 }
  article { padding: 1.25rem 0; border-top: 1px solid #cfd6ec }`;

interface PageOptions {
  status?: number;
  /**
   * Goes into the `lang` attribute unescaped, so it has to be a plain language tag.
   */
  language?: string;
}

/** A small page that the server writes itself, without scripts. `content` is markup: escape what goes in. */
export function sendPage(
  response: ServerResponse,
  title: string,
  content: string,
  { status = 200, language = 'pt-BR' }: PageOptions = {},
): void {
  // What is given here wins over headers of the same name set earlier with `setHeader`, as
  // `dispatch` does with Referrer-Policy. `default-src 'none'` refuses whatever the policy doesn't
  // list, scripts included; forms, base address and framing don't fall back to it and are named
  // one by one.
  response
    .writeHead(status, {
      'Content-Type': 'text/html; charset=utf-8',
      'Cache-Control': 'no-store',
      // The address may hold a secret code.
      'Referrer-Policy': 'no-referrer',
      'Content-Security-Policy':
        "default-src 'none'; style-src 'unsafe-inline'; font-src 'self'; img-src 'self'; form-action 'self'; base-uri 'none'; frame-ancestors 'none'",
    })
    .end(
      `<!doctype html><html lang="${language}"><meta charset="utf-8"><meta name="viewport" content="width=device-width">` +
        `<link rel="icon" href="/favicon.svg"><title>${escapeHtml(title)} · ${PRODUCT}</title><style>${style}</style>` +
        `<a class="home" href="/"><img src="/favicon.svg" alt="">${PRODUCT}</a>` +
        `<main><h1>${escapeHtml(title)}</h1>${content}</main></html>`,
    );
}
