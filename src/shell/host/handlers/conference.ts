/*
 * Takes what the world tells about calls and passes it on to `talk`, which keeps the state of the
 * conversation. Requests to mute go the other way, back to the world as toggle commands. Where the
 * user's sound or talk zone changes, presence is patched too, after `talk` has heard the news.
 */
import type { FromWorldMessage } from '../../../bridge/messages';
import { PRESENCE } from '../../../model/position';
import { said } from '../../texts/said';
import { setActive } from '../../services/active-things';
import { handle } from '../core/dispatcher';
import type { Host } from '../core/host';
import { roomSound } from '../core/settling';
import '../feeds/feeds.texts';
import type { Page } from '../../services/page';

async function deviceMissing(
  _message: unknown,
  { dialogs, open, text }: Pick<Page, 'dialogs' | 'open' | 'text'>,
): Promise<void> {
  const { by } = await dialogs.ask({
    title: said('Audio indisponivel'),
    text: said(
      'Você está participando de uma experiência social imersiva. Pedimos encarecidamente que autorize o seu audio e vídeo para ter máxima experiência de uso.',
    ),
    second: text('BAR_CHECK'),
  });
  if (by === 'second') await open.open('checkVideoModal');
}

handle('audioUnavailable', deviceMissing);
handle('videoUnavailable', deviceMissing);

handle('userOnLocalConference', ({ param: { user, join, call = '' } }, { talk, state }) => {
  const own = user.uid === 'me';
  // Only the user's own coming or going sets which call is heard; leaving hears an empty one.
  if (own) talk.heardCall(join ? call : '');
  // The world calls the user 'me', so the account's uid is put in before joining.
  if (join) talk.join(own ? { uid: state.instagramUser!.uid, jid: user.jid } : user);
  else talk.leave(own ? undefined : user.jid);
});

handle('audioMuted', (_message, { talk, world }) => {
  // The command only toggles: sent while already muted, it would open the microphone again.
  if (!talk.muted) world.send('executeJitsiCommand', { params: 'toggleAudio' });
});
handle('videoMuted', (_message, { world }) => world.send('executeJitsiCommand', { params: 'toggleVideo' }));

handle('audio', ({ muted, elsewhere, asked }, { talk, presence, state, text, toasts }) => {
  // Worked out before `heardAudio` hears the news, so it compares with the microphone as it was
  // until now.
  const opens = !muted && !talk.microphone();
  talk.heardAudio(muted, elsewhere, asked);
  // Whoever comes later has not heard that the room was silenced.
  const sound = state.room && roomSound(state.room, state.instagramUser!.uid);
  if (opens && !talk.members() && sound?.volume === 0) toasts.show(text('FEED_SILENCED'), 'microphoneOff');
  presence?.patch({ a: talk.muted ? PRESENCE.muted : PRESENCE.present });
});

handle('video', ({ muted, asked }, { talk }) => talk.heardVideo(muted, asked));

handle('faces', ({ width }, { talk }) => talk.faces.set(width));

handle('lockedOut', (_message, { talk }) => talk.shutOut());

handle('closeSpeech', closeSpeech);

/** The user has come into the zone of a thing to talk at, or left it. The room's chat follows. */
export function closeSpeech(
  { code, objectId }: Pick<FromWorldMessage<'closeSpeech'>, 'code' | 'objectId'>,
  { talk, state, open, presence }: Pick<Host, 'talk' | 'state' | 'open' | 'presence'>,
): void {
  // The active things change first, because the patch below copies them.
  setActive(state, objectId, code);
  const zone = talk.moveTo(objectId, Boolean(code));
  void open.open('chatReload');
  // The thing's own code wins; without one, what `moveTo` returned is published.
  presence?.patch({ s: code || zone, it: { ...state.activeItens } });
}
