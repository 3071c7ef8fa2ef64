import type { NoticeAnswer, PageNotice } from '../../bridge/from-world';
import { listenToShell, sendToShell } from '../../bridge/world-side';
import type { ShownNotice } from './own-dialog';

let count = 0;

/** Lets the shell around this page show a notice: its own controls lie over everything that stands in here. */
export function showInShell(notice: PageNotice): ShownNotice {
  const id = ++count;
  const closed = new Promise<NoticeAnswer | undefined>((resolve) => {
    const end = listenToShell((message) => {
      if (message.kind !== 'noticeClosed' || message.id !== id) return;
      end();
      resolve(message.by);
    });
  });
  sendToShell('showNotice', { id, notice });
  return { closed, close: () => sendToShell('closeNotice', { id }) };
}
