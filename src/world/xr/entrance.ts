import { languageOf } from '../../model/user';
import { viewOf } from '../../model/room';
import type { Client } from '../client/client';
import { WornHeadset } from './headset';
import './entrance.css';

const WORDS = {
  pt: { enter: 'Entrar em VR', leave: 'Sair do VR', failed: 'O headset não respondeu' },
  en: { enter: 'Enter VR', leave: 'Leave VR', failed: 'The headset did not answer' },
  es: { enter: 'Entrar en VR', leave: 'Salir de VR', failed: 'El visor no respondió' },
};

/** Puts a button on the page that brings the world into the user's headset, where there is one. */
export function openEntrance(client: Client): void {
  const words = () => WORDS[languageOf(client.page.lg)];
  const button = document.createElement('button');
  button.id = 'VRButton';
  button.type = 'button';
  const say = (text: string) => (button.textContent = text);
  const enter = async () => {
    // Only a click may ask for it, so nothing else comes first.
    const session = await navigator.xr!.requestSession('immersive-vr', {
      requiredFeatures: ['local-floor'],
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
