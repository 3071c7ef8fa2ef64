import { isTyping } from '../../engine/render';
import type { WorldPart } from '../client/part';
import type { KeyTable } from './tables';

/** Runs the page's key commands, pressed here or passed on by the shell. */
export const keysPart = (...tables: KeyTable[]): WorldPart => ({
  name: 'keys',
  install(client) {
    const { keys, inbox } = client;
    for (const define of tables) define(client);
    inbox.take('keyAction', (_client, { key }) => void keys.doKeyCommand(key));
    window.addEventListener('keydown', (event) => {
      // The browser's own shortcuts stay the browser's.
      if (event.ctrlKey || event.metaKey || event.repeat || isTyping(event)) return;
      if (keys.doKeyCommand(event.keyCode, event.altKey)) event.preventDefault();
    });
  },
});
