import { isTyping } from '../../engine/render';
import type { WorldPart } from '../client/part';
import { DebugView } from './debug-view';

const KEYS = { minus: [109, 189], plus: [107, 187], I: 73, M: 77, Q: 81, Z: 90 } as const;
/** Radians a tick, and how long the view goes on tilting after one press. */
const NUDGE = 0.01;
const NUDGED = 500;

/** Keys that change the view, pressed here or passed on by the shell. */
export const keysPart: WorldPart = {
  name: 'keys',
  install(client) {
    const { keys, view, inbox } = client;
    for (const code of KEYS.minus) keys.define(code, () => view.zoomBy(0.9));
    for (const code of KEYS.plus) keys.define(code, () => view.zoomBy(1.1));
    keys.define(KEYS.I, () => (view.instagram = !view.instagram));
    const nudge = (angle: number) => () => {
      view.cameraAngleYDelta = angle;
      window.setTimeout(() => (view.cameraAngleYDelta = 0), NUDGED);
    };
    keys.define(KEYS.Q, nudge(NUDGE));
    keys.define(KEYS.Z, nudge(-NUDGE));
    const debugView = new DebugView(client);
    keys.define(KEYS.M, () => debugView.toggle());

    inbox.take('keyAction', (_client, { key }) => void keys.doKeyCommand(key));
    window.addEventListener('keydown', (event) => {
      // The browser's own shortcuts stay the browser's.
      if (event.ctrlKey || event.metaKey || event.repeat || isTyping(event)) return;
      if (keys.doKeyCommand(event.keyCode, event.altKey)) event.preventDefault();
    });
  },
};
