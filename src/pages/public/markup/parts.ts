/*
 * Writes the sections of a public page, its dialogs and its message widget. Each function turns
 * the page's Here into markup and changes nothing, so the order of calls doesn't matter. Flags of
 * the page decide on optional pieces; contact and modals read the same ones, and together they
 * write the short form exactly once. Links within the page rely on the ids given here, such as
 * 'inicio' and 'contato'.
 */
import { ArrowRight, ArrowUp, Calendar, ChevronLeft, ChevronRight, MessageCircle, X } from 'lucide';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../../model/platform';
import { contactForm, newsletterForm, shortForm } from './forms';
import { type Here, picture } from './here';
import { html, icon, type Markup } from './html';
import { places } from '../texts/places';

/**
 * For buttons that show only a sign: the label is the one name they have for screen readers. The
 * name given is the whole class attribute, so it may hold several classes, as 'button icon close'
 * does.
 */
const pressed = (name: string, text: string, sign: Markup) =>
  html`<button type="button" class="${name}" aria-label="${text}">${sign}</button>`;

export function hero(here: Here): Markup {
  const { said, subject, language, page } = here;
  // A 'swapped' film gets a video and a hidden iframe; 'added' and 'emptied' share an empty div
  // that carries the film's title. Mind the ids: mainVideoIframe and mainVideoIFrame differ only
  // in the case of one letter.
  const film =
    page.film.how === 'swapped'
      ? html`<video id="mainVideo" preload="none" loop playsinline tabindex="-1" aria-hidden="true"></video>
          <iframe
            id="mainVideoIframe"
            hidden
            tabindex="-1"
            title="${said.film}"
            allow="autoplay; fullscreen"
          ></iframe>`
      : html`<div id="mainVideoIFrame" data-title="${said.film}"></div>`;
  // Every subject picture needs a second file ending in '-small'. The sizes count the height too:
  // a window of 400 by 800 pixels asks for a picture 1200 wide, so the larger file is taken there
  // although the window is narrow.
  return html`<section class="hero" id="inicio">
    <img
      src="${picture(subject.picture)}"
      srcset="${picture(`${subject.picture}-small`)} 640w, ${picture(subject.picture)} 1280w"
      sizes="max(100vw, 150vh)"
      alt=""
      fetchpriority="high"
    />
    ${film}
    <div class="words home-content">
      <h1>${subject.title[language]}</h1>
      <p>${subject.lead[language]}</p>
      <div class="ways">
        <a class="button large main" href="/game">${said.walkIn} ${icon(ArrowRight)}</a>
        <a class="button large" href="#contato">${said.talk}</a>
      </div>
    </div>
  </section>`;
}

/**
 * This markup is repeated for each point of the subject, so it must hold no id: the tests refuse
 * an id that occurs twice in a page.
 */
export const points = ({ subject, language }: Here): Markup =>
  html`<section class="points" id="ideia">
    ${subject.points.map(
      ({ picture: name, heading, text }) =>
        html`<div class="point services-container">
          <img src="${picture(name)}" alt="" loading="lazy" />
          <div>
            <h2>${heading[language]}</h2>
            <p>${text[language]}</p>
          </div>
        </div>`,
    )}
  </section>`;

export const voice = ({ subject, language }: Here): Markup =>
  html`<figure class="voice testimonial-wrapper">
    <blockquote>${subject.voice.text[language]}</blockquote>
    <figcaption>${subject.voice.who[language]}</figcaption>
  </figure>`;

/**
 * Puts the room into the query: inside('1644803653159') ends in '?room=1644803653159'. The room is
 * not encoded here, so it must be fit for an address as it is.
 */
const inside = (room: string) => `/gameevent/${DEFAULT_WORLD}?room=${room}`;

/** Where one can go from here without asking anybody. */
const PLACES: readonly [name: keyof typeof places, image: string, address: string][] = [
  ['plaza', 'square-fountain', inside(DEFAULT_ROOM)],
  ['lounge', 'all-stage', inside('1644803653159')],
  ['workshop', 'bench-table', inside('1644803653160')],
  ['panorama', 'all-square', inside('1644803653162')],
  ['company', 'square-counter', '/landing?id=praca&lid=praca'],
  ['courses', 'bench-tools', '/treinamento?id=feitoamao'],
];

/**
 * The places are the same on all pages, and only their names follow the language. Addresses in
 * PLACES are stored plain, since html escapes the ampersand in them when it writes the link.
 */
export const slideTrack = ({ said, language }: Here): Markup =>
  html`<section class="rooms" id="salas">
    <h2 class="heading">${said.rooms}</h2>
    <div class="strip">
      <div class="carousel-container">
        <div class="track">
          ${PLACES.map(
            ([name, image, address]) =>
              html`<a class="portfolio-box" href="${address}">
                <img src="${picture(image)}" alt="" loading="lazy" /><b>${places[name][language]}</b>
              </a>`,
          )}
        </div>
      </div>
      ${pressed('prev', said.previous, icon(ChevronLeft))} ${pressed('next', said.next, icon(ChevronRight))}
    </div>
  </section>`;

/**
 * The section starts without events: the waiting line shows and the carousel is hidden. The card
 * lies in a template, which the browser doesn't display; its parts have classes and no ids,
 * because copies of the card would repeat an id. The slides take the keyboard's focus through
 * their tabindex.
 */
export const events = ({ said }: Here): Markup =>
  html`<section class="events" id="agenda">
    <h2 class="heading">${said.events}</h2>
    <p class="wait" role="status">${said.eventsWait}</p>
    <div class="carousel" hidden>
      ${pressed('previous', said.previous, icon(ChevronLeft))}
      <div class="slides" id="EventosCarousel" tabindex="0" role="group" aria-label="${said.events}"></div>
      ${pressed('next', said.next, icon(ChevronRight))}
      <div class="bullets"></div>
    </div>
    <template id="event-card">
      <div class="carousel-item">
        <article>
          <div class="shown">
            <img alt="" />
            <p>${icon(Calendar)}<span class="date"></span></p>
          </div>
          <h3 class="name"></h3>
        </article>
      </div>
    </template>
  </section>`;

/** The page's main form; the other one waits at the exit, or stands beside it where nobody is held back there. */
export function contact(here: Here): Markup {
  const { said, page } = here;
  // With contactForm and exitModal, as on the Portuguese home page, the long form stands here and
  // the short one in the exit sheet. With contactForm alone, as for 'everyone', both stand here.
  // Without contactForm, as for 'industry', the short form is the main one. A flag that is left
  // out is undefined, which html writes as nothing. The newsletter button names the id of a sheet
  // that modals writes only with newsletterModal, so newsletterForm needs that flag as well.
  const isLong = page.contactForm;
  return html`<section class="contact" id="contato">
    <div>
      <h2 class="heading">${said.contact}</h2>
      <p>${said.contactText}</p>
      ${isLong ? contactForm(here) : shortForm(here)}
      ${
        page.newsletterForm &&
        html`<button type="button" class="text-button" data-opens="newsletter">${said.news}</button>`
      }
    </div>
    ${
      isLong &&
      !page.exitModal &&
      html`<div>
        <h2>${said.callBack}</h2>
        <p>${said.callBackText}</p>
        ${shortForm(here)}
      </div>`
    }
  </section>`;
}

/**
 * The heading's id is made from the sheet's, so 'exitModal' is labelled by 'exitModal-title'. The
 * content has to be Markup, while title and text are escaped. The parameter inside hides the
 * function of that name above.
 */
const sheet = ({ said }: Here, id: string, title: string, text: string, inside: Markup): Markup =>
  html`<dialog class="sheet" id="${id}" aria-labelledby="${id}-title">
    <div class="sheet-header">
      <h2 id="${id}-title">${title}</h2>
      ${pressed('button icon close', said.close, icon(X))}
    </div>
    <div class="sheet-body">
      <p>${text}</p>
      ${inside}
    </div>
  </dialog>`;

/**
 * Fills the exit sheet of a page without the long form. The short form already stands in contact
 * there, and a second one would repeat its ids.
 */
const walkIn = ({ said }: Here) => html`<a class="button main" href="/game">${said.walkIn}</a>`;

/**
 * Fills the newsletter sheet of a page that has the sheet but no newsletter form.
 */
const toPlots = ({ said }: Here) => html`<a class="button main" href="/map">${said.newsMap}</a>`;

/**
 * Gives no sheet, one or two. The ids depend on the sheet's role and not on its content, so
 * 'newsletter' may hold a form or just a link. The flags of 'home' give an exit sheet with the
 * short form and a newsletter sheet with the link to the map, unless a language adds
 * newsletterForm.
 */
export function modals(here: Here): Markup[] {
  const { said, page } = here;
  return [
    ...(page.exitModal
      ? [
          page.contactForm
            ? sheet(here, 'exitModal', said.callBack, said.callBackText, shortForm(here))
            : sheet(here, 'exitModal', said.exit, said.exitText, walkIn(here)),
        ]
      : []),
    ...(page.newsletterModal
      ? [
          page.newsletterForm
            ? sheet(here, 'newsletter', said.news, said.newsText, newsletterForm(here))
            : sheet(here, 'newsletter', said.newsTitle, said.newsVisit, toPlots(here)),
        ]
      : []),
  ];
}

/**
 * A region needs a name to count as a landmark for screen readers. The word is the same in all
 * three languages, so it stands here and not among the texts.
 */
export const cookieBanner = ({ said }: Here): Markup =>
  html`<div id="cb-cookie-banner" role="region" aria-label="Cookies">
    <p>${said.cookies}</p>
    <button type="button" class="button main">${said.accept}</button>
  </div>`;

/**
 * Leads to the hero, which has the id 'inicio'. The arrow is hidden from screen readers, so the
 * label names the link.
 */
export const backToTop = ({ said }: Here): Markup =>
  html`<a id="subir" href="#inicio" aria-label="${said.top}">${icon(ArrowUp)}</a>`;

export function messageWidget({ said, page }: Here): Markup {
  // Fields are told apart by name, and only the phone has an id as well. Like all ids it must not
  // occur in another form of the page.
  const input = (label: string, name: string, kind: string, fill: string) =>
    html`<label>
      <span>${label}</span>
      <input
        class="input"
        name="${name}"
        type="${kind}"
        autocomplete="${fill}"
        ${name === 'telefone' && html`id="telefone"`}
      />
    </label>`;
  // The button and the panel belong together: aria-controls names 'wpp-fix', and aria-expanded
  // starts as false. The texts for the outcome wait in data attributes in the page's language. The
  // close button has a type so that it doesn't send the form, while the last button has none and
  // does.
  return html`<button
      type="button"
      id="wpp-link"
      aria-expanded="false"
      aria-controls="wpp-fix"
      aria-label="${said.message}"
    >
      ${icon(MessageCircle)}
    </button>
    <div id="wpp-fix">
      <div class="mask"></div>
      <form id="wpp-form" novalidate role="dialog" aria-label="${said.message}">
        <button type="button" class="button icon" id="close-bt" aria-label="${said.close}">${icon(X)}</button>
        <b>${said.message}</b>
        <p>${said.messageText}</p>
        ${input(said.name, 'nome', 'text', 'name')} ${input(said.phone, 'telefone', 'tel', 'tel')}
        ${input(said.email, 'email', 'email', 'email')}
        <div
          class="response-output"
          role="status"
          data-also="${said.messageGoing}"
          data-open="${said.messageOpen}"
          data-failed="${said.failed}"
        ></div>
        <button class="button main">${said.send}</button>
        ${page.codeLinks && html`<a id="whats3" href="#contato">${said.messageOpen}</a>`}
      </form>
    </div>`;
}

/** Two more ways to the sales team; the third stands in the widget. */
export const codeLinks = ({ said }: Here): Markup =>
  html`<p class="codes">
    <a class="button" id="whats1" href="#contato">${icon(MessageCircle)}${said.message}</a>
    <a class="button" id="whats2" href="#contato">${icon(MessageCircle)}${said.talk}</a>
  </p>`;
