import { iceServersOf } from '../../backend/ice-servers';
import { hearOthers } from '../characters/hearing';
import { tellWhoIsNear } from '../characters/who-is-near';
import type { Client } from '../client/client';
import { isSlow } from '../client/device';
import type { WorldPart } from '../client/part';
import { gameServerOf } from '../server/address';
import { takeBroadcasts } from './broadcast';
import { CallScreen } from './call-screen';
import { showCameraSign } from './camera-sign';
import { Circle } from './circle';
import { reportLocalMembers, takeTalkCommands } from './commands';
import { canJitsi, spaceConference } from './conference-names';
import { watchDevices } from './media-check';
import { OneVoice } from './one-voice';
import { OwnMedia } from './own-media';
import { Signals } from './signals';
import { TalkService } from './talk-service';
import { Tiles } from './tiles';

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
      server: () => gameServerOf(client.page, client.room),
      self: () => ({ uid: client.uid, name: client.people.self?.record.full_name ?? '' }),
      refused: (kind) => client.postMessage(kind === 'audio' ? 'audioUnavailable' : 'videoUnavailable'),
    });
    client.talk = talk;
    const voice = new OneVoice(signals, media, () => client.uid);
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
    media.on('changed', (kind) =>
      client.postMessage(kind, { muted: !media.isOn(kind), elsewhere: voice.isElsewhere }),
    );
    showCameraSign(client, media);
    keepWithSpace(client, talk);
    hearOthers(client, talk);
    tellWhoIsNear(client);
  },
};

/** The conference is that of the space the user is in, except while the user is in one apart. */
function keepWithSpace(client: Client, talk: TalkService): void {
  let isHere = false;
  const join = () => {
    const { room, uid, people, visit } = client;
    if (!isHere || people.alone || talk.localConference || !canJitsi(room, uid)) return;
    if (!room.locked) talk.letInto = room.id;
    if (talk.letInto !== room.id) return;
    const name = people.self?.record.full_name ?? '';
    talk.initJitsi({ id: spaceConference(room, visit.mySpace), jitsiServer: room.jitsiServer }, uid, name);
  };
  client.on('arrived', () => {
    isHere = true;
    join();
    // In a room where nobody may speak nothing is left open.
    if (!talk.api) talk.closeDevices();
  });
  client.on('leaving', () => {
    isHere = false;
    talk.leaveRoom();
  });
  client.visit.on('space', join);
  talk.on('apart', join);
  talk.on('letIn', join);
  talk.on('locked', () => client.postMessage('lockedOut'));
}
