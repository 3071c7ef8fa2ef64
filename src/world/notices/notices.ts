import { noticeText, type NoticeName, type NoticeText } from './texts';

/** Dialogs and short notes of the world page itself. One dialog at a time; the others wait. */
export class Notices {
  private last: Promise<void> = Promise.resolve();

  constructor(private readonly lg: string) {}

  /** Words for what the page itself shows. */
  text(name: NoticeName): string {
    return noticeText(name, this.lg).title;
  }

  /** Resolves when the dialog is closed, however it is closed. */
  tell(notice: NoticeName | NoticeText): Promise<void> {
    const told = typeof notice === 'string' ? noticeText(notice, this.lg) : notice;
    this.last = this.last.then(() => showDialog(told));
    return this.last;
  }

  /** Says something in passing. */
  toast(name: NoticeName): void {
    const note = element('p', 'toast', noticeText(name, this.lg).title);
    note.setAttribute('role', 'status');
    document.body.append(note);
    window.setTimeout(() => note.remove(), 6000);
  }
}

function showDialog({ title, text, image, video, button = 'OK' }: NoticeText): Promise<void> {
  const dialog = element('dialog', 'notice');
  const form = element('form');
  form.method = 'dialog';
  const picture = image && Object.assign(new Image(), { src: image, alt: '' });
  const film = video && Object.assign(element('video'), { src: video, controls: true, autoplay: true });
  form.append(
    ...(picture ? [picture] : []),
    ...(film ? [film] : []),
    ...(title ? [element('h2', '', title)] : []),
    ...(text ? [element('p', '', text)] : []),
    element('button', '', button),
  );
  dialog.append(form);
  document.body.append(dialog);
  return new Promise((resolve) => {
    dialog.addEventListener('close', () => {
      dialog.remove();
      resolve();
    });
    dialog.showModal();
  });
}

function element<Name extends keyof HTMLElementTagNameMap>(name: Name, className = '', text = '') {
  const made = document.createElement(name);
  if (className) made.className = className;
  made.textContent = text;
  return made;
}
