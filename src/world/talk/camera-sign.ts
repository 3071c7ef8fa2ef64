import type { Client } from '../client/client';
import type { OwnMedia } from './own-media';

/** Whoever has the camera on has a sign for it beside the name: people further off don't get the picture. */
export function showCameraSign(client: Client, media: OwnMedia): void {
  const { engine, people } = client;
  let isShown = false;
  const tell = () =>
    client.game?.send('updateUserStatus', { action: isShown ? 'video' : 'empty', keepit: true });
  media.on('changed', () => {
    const isOn = media.isOn('video');
    if (isOn === isShown) return;
    isShown = isOn;
    // Where the conversation has ended, as in a silent zone, another sign may have taken its place.
    if (isOn || client.talk?.api) tell();
  });
  let own: unknown;
  let sign = '';
  engine.on('stepped', () => {
    const streamed = people.streamed.get(people.uid);
    const { action = '' } = people.self?.signs ?? {};
    if (streamed === own && action === sign) return;
    // The game server knows the user anew, or a dance that hid the sign is over.
    if (streamed && isShown && !action) tell();
    own = streamed;
    sign = action;
  });
}
