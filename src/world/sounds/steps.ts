import { safeUrl } from '../../model/safe-url';
import type { WorldPart } from '../client/part';

const STEPS = '/assets/sounds/officewalk.mp3';
/** Heard, but never over a conversation. */
const VOLUME = 0.2;
/** Running is the same sound, quicker. */
const HASTE = 1.5;

/** One hears oneself walk. A vehicle sounds as its item says. */
export const stepsPart: WorldPart = {
  name: 'steps',
  install(client) {
    const { engine, inbox, pose } = client;
    const sound = Object.assign(new Audio(), { loop: true, preload: 'none', volume: VOLUME });
    sound.src = STEPS;
    let isHeard = false;
    // A page's first sound holds it up for a moment: not in the first step.
    let isSettled = false;
    client.once('settled', () => (isSettled = true));
    engine.on('stepped', () => {
      if (!isSettled || pose.walking === isHeard) return;
      isHeard = pose.walking;
      sound.playbackRate = pose.clip === 'run' ? HASTE : 1;
      // Browsers keep quiet until the page was touched.
      if (isHeard) sound.play().catch(() => undefined);
      else sound.pause();
    });
    // No steps are taken in a page that nobody sees.
    document.addEventListener('visibilitychange', () => {
      sound.pause();
      isHeard = false;
    });
    inbox.take('changeSpeed', (_client, { params: { speed, audio } }) => {
      pose.hurries = speed > 0;
      sound.src = safeUrl(audio) ?? STEPS;
      isHeard = false;
    });
  },
};
