import type { Client } from '../client/client';
import type { CallScreen } from './call-screen';
import type { Circle } from './circle';
import type { OneVoice } from './one-voice';
import type { MediaKind, OwnMedia } from './own-media';
import type { TalkService } from './talk-service';

/** Sound louder than this in the media popup closes the microphone, which would only repeat it. */
const LOUD = 50;
const UNCHANGED = 5;

/** What the shell's buttons do with the conference. */
export function takeTalkCommands(
  client: Client,
  talk: TalkService,
  circle: Circle,
  screen: CallScreen,
): void {
  const { inbox } = client;
  const available = () => {
    if (!talk.api) client.notices.toast(talk.localConference ? 'talkSilent' : 'talkClosed');
    return Boolean(talk.api);
  };
  const note = ({ asked }: { asked?: number }, ...kinds: MediaKind[]) => {
    for (const kind of kinds) talk.asked[kind] = asked ?? talk.asked[kind];
  };
  inbox.take('executeJitsiCommand', (_client, { params, ...wish }) => {
    note(wish, 'audio');
    if (params === 'hangup') return talk.hangUpCall();
    if (params === 'join') return talk.letIn(client.room.id);
    // Also between two rooms, where no conference is open.
    if (params === 'mute') return talk.mute();
    if (!params) return;
    // The shell hears that nothing has come of it.
    if (!available()) void talk.turn(params === 'toggleVideo' ? 'video' : 'audio', true);
    else if (params === 'speak') talk.speak();
    else void talk.api!.executeCommand(params);
  });
  inbox.take('toggleJitsi', (_client, { params: on, ...wish }) => {
    note(wish, 'video');
    if (on) available();
    void talk.turn('video', on);
  });
  inbox.take('updateVideoconf', (_client, { visibility }) => void (circle.pictures = visibility));
  inbox.take('controlMedia', ({ game }, { mediaVolume }) => {
    if (mediaVolume === UNCHANGED) return;
    const isLoud = mediaVolume > LOUD;
    if (talk.hold(isLoud) && !isLoud) game?.send('updateUserStatus', { action: 'empty', keepit: true });
  });
  inbox.take('volumeChanged', (_client, { uid, volume }) => circle.setOwnVolume(uid, volume));
  inbox.take('startVideoCall', (_client, { params, ...wish }) => {
    note(wish, 'audio', 'video');
    const { wanted, ...room } = params;
    talk.call(room, wanted);
    screen.open();
  });
}

/** Tells the shell what has come of its wishes, or what else the devices do. */
export function reportDevices(client: Client, talk: TalkService, media: OwnMedia, voice: OneVoice): void {
  media.on('changed', (kind) =>
    client.postMessage(kind, {
      muted: !media.isOn(kind),
      elsewhere: voice.isElsewhere,
      asked: talk.asked[kind],
    }),
  );
}

/** Tells the shell who is with the user in a conference of its own. */
export function reportLocalMembers(client: Client, talk: TalkService, circle: Circle): void {
  const tell = (uid: string, jid: string, join: boolean, call?: string) =>
    client.postMessage('userOnLocalConference', { param: { user: { uid, jid }, join, call } });
  let wasApart = false;
  talk.on('apart', (apart) => {
    // From one into the next.
    if (wasApart) tell('me', '', false);
    if (apart) tell('me', '', true, talk.inCall ? talk.conference : undefined);
    wasApart = apart;
  });
  circle.on('came', ({ member }) => talk.localConference && tell(member.uid, member.id, true));
  circle.on('left', ({ member }) => talk.localConference && tell(member.uid, member.id, false));
}
