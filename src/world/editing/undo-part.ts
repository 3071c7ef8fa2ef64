import { isTyping } from '../../engine/render';
import type { WorldPart } from '../client/part';

/** Editors stand in the shell, and the keys here, once somebody has clicked in the world. */
export const undoPart: WorldPart = {
  name: 'undo',
  install(client) {
    window.addEventListener('keydown', (event) => {
      const { code, ctrlKey, metaKey, shiftKey } = event;
      const isUndo = code === 'KeyZ' && (ctrlKey || metaKey) && !shiftKey;
      if (!isUndo || isTyping(event) || !client.room.mayEdit) return;
      event.preventDefault();
      client.postMessage('undoEdit');
    });
  },
};
