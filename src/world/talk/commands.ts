import type { Client } from '../client/client';
import type { CallScreen } from './call-screen';
import type { Circle } from './circle';
import { CALL, type TalkService } from './talk-service';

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
  inbox.take('executeJitsiCommand', (_client, { params }) => {
    if (params === 'hangup') return talk.leaveLocal(CALL);
    if (params === 'join') return talk.letIn(client.room.id);
    // Also between two rooms, where no conference is open.
    if (params === 'mute') return talk.mute();
    if (params && available()) void talk.api!.executeCommand(params);
  });
  inbox.take('toggleJitsi', (_client, { params: on }) => {
    if (!on || available()) void talk.turn('video', on);
  });
  inbox.take('updateVideoconf', (_client, { visibility }) => void (circle.pictures = visibility));
  inbox.take('controlMedia', ({ game }, { mediaVolume }) => {
    if (mediaVolume === UNCHANGED) return;
    const isLoud = mediaVolume > LOUD;
    if (talk.hold(isLoud) && !isLoud) game?.send('updateUserStatus', { action: 'empty', keepit: true });
  });
  inbox.take('volumeChanged', (_client, { uid, volume }) => circle.setOwnVolume(uid, volume));
  inbox.take('startVideoCall', (_client, { params }) => {
    talk.enterLocal(params, CALL);
    screen.open();
  });
}

/** Tells the shell who is with the user in a conference of its own. */
export function reportLocalMembers(client: Client, talk: TalkService, circle: Circle): void {
  const tell = (uid: string, jid: string, join: boolean, call?: boolean) =>
    client.postMessage('userOnLocalConference', { param: { user: { uid, jid }, join, call } });
  let wasApart = false;
  talk.on('apart', (apart) => {
    // From one into the next.
    if (wasApart) tell('me', '', false);
    if (apart) tell('me', '', true, talk.inCall);
    wasApart = apart;
  });
  circle.on('came', ({ member }) => talk.localConference && tell(member.uid, member.id, true));
  circle.on('left', ({ member }) => talk.localConference && tell(member.uid, member.id, false));
}
