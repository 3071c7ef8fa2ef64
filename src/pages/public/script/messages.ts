/*
 * Leads visitors from the page into a conversation in the messenger, in two ways. The corner
 * widget collects a name and contact details and opens a chat with a prepared greeting. The code
 * links get an address with an access code in its text, and a click on one reports the same code
 * through `postMail`. Both take addresses and the sales number from the backend's settings.
 */
import type { PublicPagesSettings } from '../../../backend/config';
import { PRODUCT } from '../../../model/platform';
import { timeNow } from '../../../model/time-now';
import { ask, loadSettings } from './backend';
import { writtenPhone } from './phone';

const by = (id: string) => document.getElementById(id);

/**
 * Throws when the public pages have no settings, so callers can use the result unchecked and meet
 * one kind of failure: a rejected promise.
 */
async function settings(): Promise<PublicPagesSettings> {
  const { publicPages } = await loadSettings();
  if (!publicPages) throw new Error('The public pages have no settings.');
  return publicPages;
}

/** The button in the corner: a short form that goes on in the messenger. */
export function startMessageWidget(): void {
  const link = by('wpp-link');
  const form = by('wpp-form') as HTMLFormElement | null;
  if (!link || !form) return;
  // Focus follows the form: into the name field on opening, back to the link on closing, so
  // keyboard users don't lose their place.
  const show = (isOpen: boolean) => {
    link.classList.toggle('hide-this', isOpen);
    link.setAttribute('aria-expanded', String(isOpen));
    if (isOpen) (form.elements.namedItem('nome') as HTMLElement).focus();
    else link.focus();
  };
  link.addEventListener('click', () => show(true));
  by('close-bt')!.addEventListener('click', () => show(false));
  document.querySelector('#wpp-fix .mask')!.addEventListener('click', () => show(false));
  form.addEventListener('keydown', ({ key }) => key === 'Escape' && show(false));
  const phone = by('telefone') as HTMLInputElement;
  // The whole value is rewritten after each key; `writtenPhone` strips its own punctuation first,
  // so repeating it does no harm.
  phone.addEventListener('keyup', () => (phone.value = writtenPhone(phone.value)));

  form.addEventListener('submit', (event) => {
    event.preventDefault();
    // Taken at the moment of submitting: what is typed during the following 2.7 seconds doesn't
    // reach the greeting.
    const said = new FormData(form) as FormData & { get(name: string): string };
    const response = form.querySelector<HTMLElement>('.response-output')!;
    form.classList.add('submitting');
    // The second sentence comes from the markup; when there is none, the filter drops it and no
    // stray '. ' is left at the end.
    const note = Object.assign(document.createElement('p'), {
      textContent: ['Você será redirecionado para o WhatsApp', response.dataset['also']]
        .filter(Boolean)
        .join('. '),
    });
    response.append(note);
    // Two seconds as 'submitting', then 0.7 as 'sent', and only then the messenger opens. A
    // failure at that point replaces the note's text.
    setTimeout(() => {
      form.classList.replace('submitting', 'sent');
      setTimeout(() => {
        openMessages(greeting(said), note, response.dataset['open']!).catch(
          () => (note.textContent = response.dataset['failed']!),
        );
      }, 700);
    }, 2000);
  });
}

const greeting = (said: { get(name: string): string }) =>
  `Olá meu nome é ${said.get('nome')}, gostaria de saber mais sobre os seus serviços! Esses são os meus contatos:\r\n` +
  ` Telefone: ${said.get('telefone')} \r\n Email: ${said.get('email')}`;

async function openMessages(text: string, note: HTMLElement, name: string): Promise<void> {
  const { messages, salesPhone } = await settings();
  // The greeting holds line breaks, spaces and whatever was typed, so it must be encoded; a bare &
  // would cut the text short.
  const address = `${messages.web}/send?text=${encodeURIComponent(text)}&phone=${salesPhone}`;
  const page = window.open(address, '_blank');
  // Cuts the new window's way back to this page. Asking for 'noopener' in `window.open` would
  // return null even on success, and the fallback below could not tell that from a blocked window.
  if (page) page.opener = null;
  // The browser holds windows back that nobody has clicked for.
  else {
    const link = Object.assign(document.createElement('a'), {
      href: address,
      target: '_blank',
      textContent: name,
    });
    note.append(' ', link);
  }
}

/** By which the sales team finds out which visit a message comes from. */
const accessCode = timeNow();

/**
 * Keys are element ids, values the wording before the code in each message.
 */
const CODE_LINKS = { whats1: 'código', whats2: 'código de acesso', whats3: 'código de chamada' };
/** A greeting for the sales team, written for an address. */
const HELLO = encodeURIComponent(`Olá, ${PRODUCT}! Quero saber mais sobre o Metaverso`);

/** Reports that somebody goes on to write to the sales team. */
function sendWhatsAppPopup(): void {
  // The access code travels in the phone field, and the same code stands in the message text, so
  // the two can be matched. `keepalive` lets the report finish though the visitor leaves the page.
  const body = { name: 'WhatsappClick', email: 'n/a', phone: accessCode, comment: 'commentmailSend' };
  // What is only counted is no reason to hold anybody up.
  ask('postMail', { body, keepalive: true }).catch(() => undefined);
}

export async function startCodeLinks(): Promise<void> {
  // Done before the early return, so the function is reachable on window even without these links.
  Object.assign(window, { sendWhatsAppPopup });
  const links = Object.entries(CODE_LINKS).map(
    ([id, code]) => [by(id) as HTMLAnchorElement | null, code] as const,
  );
  // The first link stands for the group: where it exists, the other two must exist as well, for
  // they are used unchecked below.
  if (!links[0]![0]) return;
  // If this fails, the links keep the address from the markup and get no listener.
  const { messages, salesPhone } = await settings();
  for (const [link, code] of links) {
    // `HELLO` is already encoded; spaces and accents in the rest are encoded by the browser when
    // it parses the href.
    link!.href = `${messages.api}/send?phone=${salesPhone}&text=${HELLO} ${code}: ${accessCode}`;
    link!.target = '_blank';
    link!.rel = 'noopener';
    link!.addEventListener('click', sendWhatsAppPopup);
  }
}
