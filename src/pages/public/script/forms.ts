/*
 * Sends the contact, short contact and newsletter forms without leaving the page. FORMS ties a
 * button to a cloud function, an answer dialog and its fields; `startForms` listens on the form
 * around each button, and `send` turns the outcome into undefined or a word for the fault. Only
 * after success are the fields emptied and the answer shown.
 */
import { makeWish } from '../../../backend/wishes';
import { ask } from './backend';

const field = (id: string) => document.getElementById(id) as HTMLInputElement | HTMLTextAreaElement;

/** Each form: its button, where it goes, and the fields by the names under which they are sent. */
const FORMS: [button: string, path: string, answer: string, fields: Record<string, string>][] = [
  [
    'mailSend',
    'postMail',
    'sent-contact',
    {
      name: 'validationDefault01',
      email: 'validationDefault02',
      phone: 'validationDefault03',
      subject: 'validationDefault04',
      comment: 'validationDefault05',
    },
  ],
  [
    'mailSend2',
    'postMail',
    'sent-short',
    {
      name: 'validationNome',
      email: 'validationEmail',
      phone: 'validationFone',
      comment: 'validationComentario',
    },
  ],
  ['subscribeEmail', 'subscribeMail', 'sent-news', { email: 'inlineFormInputGroupEmail' }],
];

export function startForms(): void {
  for (const [id, path, answer, fields] of FORMS) {
    const button = document.getElementById(id);
    const form = button?.closest('form');
    // A page may lack some of these forms. A form that is present must also bring its fields, its
    // fault line and its answer dialog, which are used unchecked.
    if (!button || !form) continue;
    let isSending = false;
    form.addEventListener('submit', async (event) => {
      event.preventDefault();
      // People click twice, and mean one message.
      if (isSending) return;
      // Set before the first await, so a second submit finds it even while the request is under
      // way. Each form has its own flag.
      isSending = true;
      button.setAttribute('aria-busy', 'true');
      const fault = await send(path, fields);
      isSending = false;
      button.removeAttribute('aria-busy');
      // The word is also the name of a data attribute: 'offline' shows the text in the form's
      // `data-offline`. Success clears an older message.
      form.querySelector('.fault')!.textContent = fault ? form.dataset[fault]! : '';
      // Leaving here keeps what was typed, ready for another try.
      if (fault) return;
      for (const each of Object.values(fields)) field(each).value = '';
      // A form inside a dialog closes it first, so the answer doesn't open on top of it.
      form.closest('dialog')?.close();
      (document.getElementById(answer) as HTMLDialogElement).showModal();
    });
  }
}

async function send(
  path: string,
  fields: Record<string, string>,
): Promise<'offline' | 'wrong' | 'failed' | undefined> {
  // Swaps element ids for current values: `{ email: 'validationEmail' }` becomes `{ email: <what
  // was typed> }`.
  const body = Object.fromEntries(Object.entries(fields).map(([name, id]) => [name, field(id).value]));
  // Whoever hears no answer presses again, and means one message.
  const { request, end } = makeWish(`${path} ${JSON.stringify(body)}`);
  try {
    const { status } = await ask(path, { body: { ...body, request } });
    // Only a 200 ends the wish as done; other statuses and a failed request end it without a
    // result.
    end(status === 200 ? 'done' : undefined);
    // 200 gives undefined, 400 gives 'wrong' and any other status, such as 500, gives 'failed'.
    return status === 200 ? undefined : status === 400 ? 'wrong' : 'failed';
  } catch {
    end();
    return navigator.onLine ? 'failed' : 'offline';
  }
}
