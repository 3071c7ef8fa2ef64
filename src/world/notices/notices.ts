import type { NoticeAnswer } from '../../bridge/from-world';
import { isHosted } from '../../bridge/world-side';
import type { Page } from '../client/page';
import { element, showHere, type ShownNotice } from './own-dialog';
import { showInShell } from './shell-dialog';
import { noticeText, type NoticeName, type NoticeText } from './texts';

const BREATH = 100;
/** Whoever comes back within this time has not forgotten the line. */
const READING = 20_000;

function logForReaders(): HTMLElement {
  const log = element('div', 'for-readers');
  log.setAttribute('role', 'log');
  return log;
}

/** Dialogs and short notes of the world page itself. One dialog at a time; the others wait. */
export class Notices {
  private last: Promise<NoticeAnswer | undefined> = Promise.resolve(undefined);
  private shown: ShownNotice | undefined;
  private note: HTMLElement | undefined;
  private readonly spoken = logForReaders();

  constructor(
    private readonly page: Pick<Page, 'lg'>,
    /** A headset shows what this page holds, and nothing of the shell. */
    private readonly wearsHeadset: () => boolean,
  ) {}

  /** Words for what the page itself shows. */
  text(name: NoticeName): string {
    return this.words(name).title;
  }

  words(name: NoticeName): NoticeText {
    return noticeText(name, this.page.lg);
  }

  /**
   * Resolves when the dialog is closed, however it is closed: with the button that did it, if it was one. Nobody needs to
   * close what is over.
   */
  tell(notice: NoticeName | NoticeText, over?: AbortSignal): Promise<NoticeAnswer | undefined> {
    const passing = typeof notice !== 'string';
    const told = passing ? { ...notice, passing } : this.words(notice);
    this.last = this.last.then(async () => {
      if (over?.aborted) return undefined;
      const shown = isHosted() && !this.wearsHeadset() ? showInShell(told) : showHere(told);
      if (passing) this.shown = shown;
      over?.addEventListener('abort', () => shown.close());
      const answer = await shown.closed;
      this.shown = undefined;
      return answer;
    });
    return this.last;
  }

  /** Closes what a thing in the room shows. The page's own messages stay until they are read. */
  putAway(): void {
    this.shown?.close();
  }

  /** For those who hear the page: what is said or written in the world is only painted there. */
  read(words: string): void {
    const isThere = [...this.spoken.children].some(({ textContent }) => textContent === words);
    if (words && !isThere) this.say(words);
  }

  private say(words: string): void {
    if (!this.spoken.isConnected) document.body.append(this.spoken);
    const line = element('p', '', words);
    // What stands there when the log is made is not read.
    window.setTimeout(() => this.spoken.append(line), BREATH);
    window.setTimeout(() => line.remove(), READING);
  }

  /** Says something in passing. What was said before gives way. */
  toast(name: NoticeName): void {
    this.note?.remove();
    const note = (this.note = element('p', 'toast', this.text(name)));
    document.body.append(note);
    this.say(this.text(name));
    window.setTimeout(() => note.remove(), 6000);
  }
}
