/*
 * Writes the forms of the public pages and the dialogs that thank for them, as markup. The
 * exported forms choose fields, ids and a kind, and share one frame that carries the kind and the
 * error texts in data attributes. answers adds the matching dialogs, guided by the same flags of
 * the page that say which forms it has.
 */
import type { Markup } from './html';
import { html } from './html';
import type { Here } from './here';

type FieldKind = 'text' | 'email' | 'tel';

/**
 * The input stands inside its label, which ties the two together without a for attribute. Its name
 * is the id unless another is given.
 */
const field = (label: string, id: string, kind: FieldKind = 'text', name = id): Markup => {
  // A text field is offered the visitor's own name by the browser, so the kind 'text' suits names
  // and no other text.
  const fill = { text: 'name', email: 'email', tel: 'tel' }[kind];
  return html`<label>
    <span>${label}</span>
    <input class="input" id="${id}" name="${name}" type="${kind}" autocomplete="${fill}" />
  </label>`;
};

/**
 * The text area has an id but no name, so FormData leaves it out: its text has to be read by the
 * id.
 */
const writing = (label: string, id: string): Markup =>
  html`<label class="wide"
    ><span>${label}</span><textarea class="input" id="${id}" rows="4"></textarea>
  </label>`;

/** What a form says when something went wrong stands in it, in the page's language. */
const form = ({ said }: Here, kind: string, button: string, text: string, ...fields: Markup[]): Markup =>
  html`<form
    novalidate
    data-sends="${kind}"
    data-failed="${said.failed}"
    data-offline="${said.offline}"
    data-wrong="${said.wrong}"
  >
    ${fields}
    <p class="fault" role="alert"></p>
    <button class="button main" id="${button}">${text}</button>
  </form>`;

/**
 * The subject is written out here, as field would have the browser suggest the visitor's name for
 * it. Like the text area it has only an id.
 */
export const contactForm = (here: Here): Markup =>
  form(
    here,
    'contact',
    'mailSend',
    here.said.send,
    field(here.said.name, 'validationDefault01'),
    field(here.said.email, 'validationDefault02', 'email'),
    field(here.said.phone, 'validationDefault03', 'tel'),
    html`<label
      ><span>${here.said.subject}</span><input class="input" id="validationDefault04" type="text"
    /></label>`,
    writing(here.said.comment, 'validationDefault05'),
  );

/**
 * Its ids differ from those of contactForm, because both forms can stand in one page and ids must
 * be unique there.
 */
export const shortForm = (here: Here): Markup =>
  form(
    here,
    'short',
    'mailSend2',
    here.said.send,
    field(here.said.name, 'validationNome'),
    field(here.said.email, 'validationEmail', 'email'),
    field(here.said.phone, 'validationFone', 'tel'),
    writing(here.said.comment, 'validationComentario'),
  );

export const newsletterForm = (here: Here): Markup =>
  form(
    here,
    'news',
    'subscribeEmail',
    here.said.subscribe,
    field(here.said.email, 'inlineFormInputGroupEmail', 'email'),
  );

/** The platform says this in Portuguese everywhere, and to others once more in their language. */
const dialog = ({ said }: Here, id: string, title: string, lines: string[], also: string): Markup =>
  html`<dialog class="sheet" id="${id}" aria-labelledby="${id}-title">
    <form class="sheet-body" method="dialog">
      <h2 id="${id}-title" lang="pt-BR">${title}</h2>
      <p lang="pt-BR">${lines.map((line, i) => [i > 0 && html`<br />`, line])}</p>
      ${also && html`<p>${also}</p>`}
      <button class="button main" autofocus>OK<span class="for-readers">, ${said.close}</span></button>
    </form>
  </dialog>`;

/**
 * Gives one to three dialogs: the one for the short form is a fixed part, the others come with
 * their flags. Each id is 'sent-' and the kind of the form, so 'news' goes with 'sent-news'.
 */
export const answers = (here: Here): Markup[] => {
  const { contactForm: hasContact, newsletterForm: hasNews } = here.page;
  // The space at the end matters where the two sentences are joined into one line for the short
  // form. The long form passes them as two lines, with a break between.
  const success = 'Sua mensagem foi enviada com sucesso. ';
  const wait = 'Por favor aguardar nosso retorno.';
  return [
    ...(hasContact
      ? [dialog(here, 'sent-contact', 'Mensagem enviada', [success, wait], here.said.sent)]
      : []),
    dialog(here, 'sent-short', 'Mensagem enviada', [success + wait], here.said.sent),
    ...(hasNews
      ? [
          dialog(
            here,
            'sent-news',
            'Email Cadastrado',
            ['Seu email foi cadastrado para receber nosso newsletter.'],
            here.said.subscribed,
          ),
        ]
      : []),
  ];
};
