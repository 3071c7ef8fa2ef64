/*
 * Builds a modal dialog from a notice and reports through a promise how it was closed. The
 * dialog's own close event settles that promise, whether a button, the Escape key or the caller
 * closed it, and also takes the element out of the page.
 */
import type { NoticeAnswer, PageNotice } from '../../bridge/from-world';

/** A dialog on its way: what closes it, and when it is closed. */
export interface ShownNotice {
  closed: Promise<NoticeAnswer | undefined>;
  close(): void;
}

/** Shows a notice in this page itself. */
export function showHere(notice: PageNotice): ShownNotice {
  const dialog = makeDialog(notice);
  document.body.append(dialog);
  const closed = new Promise<NoticeAnswer | undefined>((resolve) => {
    dialog.addEventListener('close', () => {
      dialog.remove();
      // Closed without a button, the return value is empty and the answer becomes undefined.
      resolve((dialog.returnValue || undefined) as NoticeAnswer | undefined);
    });
  });
  dialog.showModal();
  return { closed, close: () => dialog.close() };
}

function makeDialog({ title, text, image, video, button = 'OK', second }: PageNotice): HTMLDialogElement {
  const dialog = element('dialog', 'sheet notice');
  const form = element('form', 'sheet-body');
  // With this method a button closes the dialog without sending anything, and its value becomes
  // the return value.
  form.method = 'dialog';
  const picture = image && Object.assign(new Image(), { src: image, alt: '' });
  const film = video && Object.assign(element('video'), { src: video, controls: true, autoplay: true });
  const actions = element('div', 'actions');
  const answers = [
    element('button', 'button main', button),
    ...(second ? [element('button', 'button', second)] : []),
  ];
  // The first button answers 'confirm', the optional other one 'second'.
  answers.forEach((answer, at) => (answer.value = at ? 'second' : 'confirm'));
  actions.append(...answers);
  form.append(
    ...(picture ? [picture] : []),
    ...(film ? [film] : []),
    ...(title ? [element('h2', '', title)] : []),
    ...(text ? [element('p', '', text)] : []),
    actions,
  );
  dialog.append(form);
  return dialog;
}

export function element<Name extends keyof HTMLElementTagNameMap>(name: Name, className = '', text = '') {
  const made = document.createElement(name);
  if (className) made.className = className;
  made.textContent = text;
  return made;
}
