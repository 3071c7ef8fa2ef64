import { noticeText, type NoticeName, type NoticeText } from './texts';

/** Dialogs and short notes of the world page itself. One dialog at a time; the others wait. */
export class Notices {
  private last: Promise<void> = Promise.resolve();
  private shown: HTMLDialogElement | undefined;
  private note: HTMLElement | undefined;

  constructor(private readonly lg: string) {}

  /** Words for what the page itself shows. */
  text(name: NoticeName): string {
    return this.words(name).title;
  }

  words(name: NoticeName): NoticeText {
    return noticeText(name, this.lg);
  }

  /** Resolves when the dialog is closed, however it is closed. */
  tell(notice: NoticeName | NoticeText): Promise<void> {
    const told = typeof notice === 'string' ? this.words(notice) : notice;
    this.last = this.last.then(async () => {
      const dialog = makeDialog(told);
      if (typeof notice !== 'string') this.shown = dialog;
      await shown(dialog);
      this.shown = undefined;
    });
    return this.last;
  }

  /** Closes what a thing in the room shows. The page's own messages stay until they are read. */
  putAway(): void {
    this.shown?.close();
  }

  /** Says something in passing. What was said before gives way. */
  toast(name: NoticeName): void {
    this.note?.remove();
    const note = (this.note = element('p', 'toast', this.text(name)));
    note.setAttribute('role', 'status');
    document.body.append(note);
    window.setTimeout(() => note.remove(), 6000);
  }
}

function makeDialog({ title, text, image, video, button = 'OK' }: NoticeText): HTMLDialogElement {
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
  return dialog;
}

/** Resolves when the dialog has been closed. */
function shown(dialog: HTMLDialogElement): Promise<void> {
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
