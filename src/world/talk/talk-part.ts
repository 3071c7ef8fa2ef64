/*
 * Sets up conversation for a client by building one set of shared objects (devices, signalling,
 * circle, service) and handing them to helpers that subscribe to their events. What the circle has
 * to say goes out through the signals, and the service passes what the signals bring back into the
 * circle. The service decides which conference holds, while the tiles and signs show the outcome.
 */
import { iceServersOf } from '../../backend/ice-servers';
import { hearOthers } from '../characters/hearing';
import { tellWhoIsNear } from '../characters/who-is-near';
import { isSlow } from '../client/device';
import type { WorldPart } from '../client/part';
import { gameServerOf } from '../server/address';
import { takeBroadcasts } from './broadcast';
import { CallScreen } from './call-screen';
import { showCameraSign } from './camera-sign';
import { Circle } from './circle';
import { reportDevices, reportLocalMembers, takeTalkCommands } from './commands';
import { watchDevices } from './media-check';
import { OneVoice } from './one-voice';
import { OwnMedia } from './own-media';
import { Signals } from './signals';
import { TalkService } from './talk-service';
import { Tiles } from './tiles';
import { tellUnheard } from './unheard';
import { keepWithSpace } from './with-space';

/** Every neighbour costs a connection, and those with a picture its decoding. */
const MOST = { computer: { heard: 20, seen: 12 }, phone: { heard: 10, seen: 3 } } as const;

/** People who stand together hear each other, and see who shows a picture. */
export const talkPart: WorldPart = {
  name: 'talk',
  install(client) {
    const media = new OwnMedia();
    const signals = new Signals();
    const circle = new Circle({
      media,
      iceServers: iceServersOf(client.page.config),
      most: MOST[isSlow(navigator.userAgent) ? 'phone' : 'computer'],
      tell: (to, message) => signals.tell(to, message),
    });
    const talk = new TalkService({
      media,
      circle,
      signals,
      // Functions, not values: room, user and name are read when a conference is joined, so a
      // change of room after `install` counts.
      server: () => gameServerOf(client.page, client.room),
      self: () => ({ uid: client.uid, name: client.people.self?.record.full_name ?? '' }),
      refused: (kind) => client.postMessage(kind === 'audio' ? 'audioUnavailable' : 'videoUnavailable'),
    });
    client.talk = talk;
    // `mute(true)` also clears what would reopen the microphone later, such as the end of a
    // silence or of a call.
    const voice = new OneVoice(
      signals,
      media,
      () => client.uid,
      () => talk.mute(true),
    );
    const { notices, people } = client;
    const self = () => notices.text('you');
    const tiles = new Tiles({
      circle,
      media,
      people,
      self,
      muted: () => notices.text('muted'),
      reach: (width) => client.postMessage('faces', { width }),
    });
    takeTalkCommands(client, talk, circle, new CallScreen(tiles.root, talk, notices));
    takeBroadcasts(client, circle, media);
    reportLocalMembers(client, talk, circle);
    watchDevices(client, media);
    reportDevices(client, talk, media, voice);
    tellUnheard(signals, media, () => notices.toast('talkUnheard'));
    showCameraSign(client, media);
    // Leaving the last conversation apart relies on this: it answers `apart` by joining the space
    // again, and without an answer the service ends the conference.
    keepWithSpace(client, talk);
    hearOthers(client, talk);
    tellWhoIsNear(client);
  },
};
