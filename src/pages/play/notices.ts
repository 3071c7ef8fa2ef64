import { newId } from '../../model/ids';
import { textsIn } from '../../model/texts/texts-in';
import { make } from './elements';
import { language } from './language';

export interface Notice {
  title: string;
  /** Paragraphs. */
  text?: readonly (string | Node)[];
  /** Stands above the text. */
  picture?: HTMLElement;
  /** Caption of the confirm button. */
  confirm?: string;
  /** A question that is answered in one line. */
  ask?: { longest: number };
}

const texts = textsIn(language, {
  ok: { pt: 'OK', es: 'OK', en: 'OK' },
  blank: { pt: 'Escreva alguma coisa.', es: 'Escribe algo.', en: 'Please type something.' },
});
const open = new Set<HTMLDialogElement>();

/** A message with one button. Resolves when it is closed: with the answer, or '' when nothing was confirmed. */
export function tell({ title, text = [], picture, confirm = texts.ok, ask }: Notice): Promise<string> {
  const heading = make('h2', '', title);
  heading.id = `notice-${newId()}-${open.size}`;
  const field = ask && make('input', 'input');
  const fault = make('p', 'fault');
  fault.setAttribute('role', 'alert');
  const form = make('form', 'sheet-body', heading, ...(picture ? [picture] : []));
  form.append(...text.map((line) => make('p', '', line)));
  if (field) {
    Object.assign(field, { maxLength: ask.longest, autocomplete: 'given-name' });
    field.setAttribute('aria-labelledby', heading.id);
    form.append(field, fault);
  }
  const ok = make('button', 'button main', confirm);
  form.append(make('div', 'actions', ok));
  const sheet = make('dialog', 'sheet notice', form);
  sheet.setAttribute('aria-labelledby', heading.id);
  document.body.append(sheet);
  open.add(sheet);
  sheet.showModal();
  (field ?? ok).focus();
  return new Promise((resolve) => {
    form.addEventListener('submit', (event) => {
      event.preventDefault();
      const answer = field ? field.value.trim() : 'ok';
      if (answer) return sheet.close(answer);
      fault.textContent = texts.blank;
      field!.focus();
    });
    sheet.addEventListener('close', () => {
      open.delete(sheet);
      sheet.remove();
      resolve(sheet.returnValue);
    });
  });
}

/** What was told belongs to the past. */
export function closeNotices(): void {
  for (const sheet of open) sheet.close();
}

/** A short line that goes by itself. */
export function mention(text: string): void {
  const line = make('p', 'mention', text);
  line.setAttribute('role', 'status');
  document.body.append(line);
  setTimeout(() => line.remove(), 4000);
}
