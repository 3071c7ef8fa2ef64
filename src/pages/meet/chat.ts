/*
 * Runs a small chat that answers by itself. Lines from the visitor, whether a ready question or
 * typed words, pass through generate_message, which shows them and looks for an answer. The answer
 * comes back through the same function as the other side, and only lines of the visitor are
 * answered, so it ends there. When the answer is to talk, a link to go on in a messaging service
 * is added if the settings have public pages.
 */
import { loadConfig } from '../../backend/config';
import { make } from '../play/elements';
import { texts, type Said } from './texts';

type Side = 'self' | 'user';

/** What is answered to each of the ready questions. */
const ANSWERS: Partial<Record<Said, Said>> = { askWhat: 'what', askHow: 'how', askTalk: 'talk' };

const log = document.querySelector<HTMLElement>('.chat-logs')!;
const input = document.querySelector<HTMLInputElement>('#chat-input')!;

/** Adds a line to the chat. What comes is markup, and only its words are shown. */
export function generate_message(text: string, side: Side): void {
  const words = new DOMParser().parseFromString(text, 'text/html').body.textContent;
  log.append(make('p', side, words));
  log.scrollTop = log.scrollHeight;
  if (side === 'self') void answer(words.trim()).catch((error: unknown) => console.warn(error));
}

async function answer(words: string): Promise<void> {
  // Compared by the words shown, so a ready question that is typed out exactly gets its answer
  // too.
  const known = (Object.keys(ANSWERS) as Said[]).find((question) => texts[question] === words);
  const said = (known && ANSWERS[known]) ?? 'talk';
  generate_message(texts[said], 'user');
  if (said !== 'talk') return;
  const { publicPages } = await loadConfig();
  if (!publicPages) return;
  const { messages, salesPhone } = publicPages;
  // A ready question opens the talk with a greeting, while free words are passed on as they were
  // written.
  const text = encodeURIComponent(known ? texts.greeting : words);
  const link = Object.assign(make('a', '', texts.open), {
    href: `${messages.api}/send?phone=${salesPhone}&text=${text}`,
    target: '_blank',
    rel: 'noopener',
  });
  log.lastElementChild!.append(' ', link);
  log.scrollTop = log.scrollHeight;
}

export function startChat(): void {
  generate_message(texts.hello, 'user');
  document.addEventListener('click', ({ target }) => {
    const reply = (target as Element).closest?.('.chat-btn');
    if (!reply) return;
    input.disabled = false;
    generate_message(reply.innerHTML, 'self');
  });
  input.form!.addEventListener('submit', (event) => {
    event.preventDefault();
    // Set as text and read back as markup, so that typed words such as "a < b" survive the parsing
    // in generate_message.
    const words = make('span', '', input.value.trim());
    if (input.disabled || !words.textContent) return;
    generate_message(words.innerHTML, 'self');
    input.value = '';
  });
  const [circle, box] = ['#chat-circle', '.chat-box'].map((name) =>
    document.querySelector<HTMLElement>(name)!,
  );
  const toggle = () => {
    for (const one of [circle!, box!]) one.hidden = !one.hidden;
    // What had the focus is gone.
    (box!.hidden ? circle! : box!.querySelector<HTMLElement>('.chat-btn')!).focus();
  };
  for (const opener of document.querySelectorAll('#chat-circle, .chat-box-toggle'))
    opener.addEventListener('click', toggle);
}
