import { isTyping } from '../../engine/render';
import type { WorldPart } from '../client/part';
import type { KeyTable } from './tables';

const ESCAPE = 27;

/** Runs the page's key commands, pressed here or passed on by the shell. */
export const keysPart = (...tables: KeyTable[]): WorldPart => ({
  name: 'keys',
  install(client) {
    const { keys, inbox } = client;
    for (const define of tables) define(client);
    // What stands before the user goes first.
    const putAway = (key: number) => key === ESCAPE && client.panels.putAway();
    inbox.take('keyAction', (_client, { key }) => putAway(key) || void keys.doKeyCommand(key));
    window.addEventListener('keydown', (event) => {
      if (putAway(event.keyCode)) return event.preventDefault();
      // The browser's own shortcuts stay the browser's.
      if (event.ctrlKey || event.metaKey || event.repeat || isTyping(event)) return;
      if (keys.doKeyCommand(event.keyCode, event.altKey)) event.preventDefault();
    });
  },
});
