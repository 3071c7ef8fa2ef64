import { viewOf } from '../../model/room';
import { textsIn } from '../../model/texts/texts-in';
import type { Client } from '../client/client';
import { WornHeadset } from './headset';
import './entrance.css';

const WORDS = {
  enter: { pt: 'Entrar em VR', en: 'Enter VR', es: 'Entrar en VR' },
  leave: { pt: 'Sair do VR', en: 'Leave VR', es: 'Salir de VR' },
  failed: { pt: 'O headset não respondeu', en: 'The headset did not answer', es: 'El visor no respondió' },
};

/** Milliseconds that a refusal is told before the button offers itself again. */
const SAID = 6000;

/** Puts a button on the page that brings the world into the user's headset, where there is one. */
export function openEntrance(client: Client): void {
  const words = () => textsIn(client.page.lg, WORDS);
  const button = document.createElement('button');
  button.id = 'VRButton';
  button.type = 'button';
  const say = (text: string) => (button.textContent = text);
  const enter = async () => {
    // Only a click may ask for it, so nothing else comes first.
    const session = await navigator.xr!.requestSession('immersive-vr', {
      requiredFeatures: ['local-floor'],
      optionalFeatures: ['hand-tracking'],
    });
    session.addEventListener('end', () => say(words().enter));
    await WornHeadset.putOn(client, session);
    say(words().leave);
  };
  button.addEventListener('click', () => {
    if (client.headset) {
      client.headset.takeOff();
      return;
    }
    button.disabled = true;
    enter()
      .catch((error: unknown) => {
        console.error('The headset could not be used.', error);
        say(words().failed);
        window.setTimeout(() => client.headset || say(words().enter), SAID);
      })
      .finally(() => (button.disabled = false));
  });
  say(words().enter);
  const show = () => {
    button.hidden = viewOf(client.room) === 'flat' || client.room.ar === true;
    if (button.hidden) client.headset?.takeOff();
  };
  client.on('standing', show);
  client.on('reworded', () => say(client.headset ? words().leave : words().enter));
  show();
  document.body.append(button);
}
