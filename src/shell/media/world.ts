/*
 * Acts on what the world reports about things with media: pages to open, sound and video to play,
 * a stream to offer. closeEmbed, the central handler, writes target, selection and stream into the
 * shared state and only then asks the opener youtubeReload to run. Importing the file registers
 * its handlers, and through the import of room-control those as well.
 */
import { openOutside } from '../../backend/records/outside-links';
import type { FromWorldMessage } from '../../bridge/messages';
import { platform } from '../../model/platform';
import { safeUrl } from '../../model/safe-url';
import { setActive } from '../services/active-things';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import type { Page } from '../services/page';
import { runsHere } from '../services/rights';
import { showVideo } from '../host/feeds/shared';
import { showPage } from '../host/handlers/screens';
import { said } from '../texts/said';
import './inside';
import './room-control';

// The video is shown in either case; only with replace does it also become the video of the room.
handle('showVideo', ({ subject, video, replace }, host) => {
  void showVideo({ key: '', kind: 'video', subject, video }, host);
  if (replace) changeRoomVideo(video, host);
});
handle('videoUpdate', ({ video }, host) => changeRoomVideo(video, host));
handle('closeOpenModal', closeOpenModal);
handle('closeEmbed', closeEmbed);
handle('embed', embed);
handle('streamArea', offerStream);

/** For everybody in this page: whoever changed it has stored it. */
function changeRoomVideo(video: string, { state, backend, open }: Host): void {
  // Without an event or a room that step is left out, and the reload is still asked for.
  if (state.event) Object.assign(state.event, { video });
  if (state.room) backend.rooms.take(state.room, { video });
  void open.open('youtubeReload');
}

/** The user has come near a thing that opens a page, or has left it. */
export function closeOpenModal(
  { param, id, active, objectId }: Omit<FromWorldMessage<'closeOpenModal'>, 'kind'>,
  { state, dialogs }: Pick<Page, 'state' | 'dialogs'>,
): void {
  state.param = { ...param, id };
  // A link that safeUrl turns down opens nothing, but the thing is still marked below.
  if (safeUrl(param.link)) openOutside(param.link, { state, dialogs });
  setActive(state, objectId, active);
}

/** The user has come near a thing with media, or has left it. */
export function closeEmbed(
  message: Omit<FromWorldMessage<'closeEmbed'>, 'kind'>,
  { state, world, open, presence }: Pick<Host, 'state' | 'world' | 'open' | 'presence'>,
): void {
  const { x = 0, y = 0, activate, objectId } = message;
  world.send('chatControl', { value: 0 });
  state.target = { x, y };
  // Others are told when the user leaves, or arrives at a thing not yet active. A repeated arrival
  // changes nothing for them: tv reported twice gives one patch with tv set to true.
  if (!activate || !state.activeItens[objectId]) {
    setActive(state, objectId, activate);
    // A copy goes out, so later changes to activeItens don't reach into what was sent.
    presence?.patch({ it: { ...state.activeItens } });
  }
  chooseMedia(message, state);
  // Comes last, so that target, selection and stream are already set when the opener runs.
  void open.open('youtubeReload');
}

function chooseMedia(message: Omit<FromWorldMessage<'closeEmbed'>, 'kind'>, state: Host['state']): void {
  const { action, param, link = '', id, distance, dX: dx, dY: dy } = message;
  // The action decides before the contents do: a video action takes param.video alone and never
  // falls back to sound or page.
  if (action === 'video') {
    state.selectedItem = { distance, dx, dy, link, id };
    state.stream = param.video ?? '';
    return;
  }
  // The first one filled in wins. With audio '/a.mp3' and embed '/e' the stream becomes '/a.mp3'.
  const media = param.video || param.audio || param.embed;
  if (media) {
    state.selectedItem = { distance, dx, dy, link: media, id };
    state.stream = media;
    return;
  }
  // A message that brings no media but names the link already selected leaves selection and stream
  // as they are. Any other link clears the selection and becomes the stream.
  const selected = state.selectedItem;
  if (selected && 'link' in selected && selected.link === link) return;
  state.selectedItem = null;
  state.stream = link;
}

/** A thing or a picture shows another page. */
export async function embed(
  { param: { link }, name }: Pick<FromWorldMessage<'embed'>, 'param' | 'name'>,
  { state, open, dialogs }: Pick<Page, 'state' | 'open' | 'dialogs'>,
): Promise<void> {
  // The target is where the user stands, or 0, 0 when no position is known.
  const { x = 0, y = 0 } = state.instagramUser?.position ?? {};
  state.target = { x, y };
  // Where nobody has registered youtubeOpen, the link is shown as a page in a dialog instead.
  if (!open.knows('youtubeOpen')) return showPage({ dialogs }, link, name);
  await open.open('youtubeReload', { stream: link });
  await open.open('youtubeOpen');
}

/** The user stands where one goes on air. Without a server for it there is nothing to offer. */
export async function offerStream(
  _message: unknown,
  { state, dialogs, text }: Pick<Page, 'state' | 'dialogs' | 'text'>,
): Promise<void> {
  const { conferenceServer } = platform;
  if (!conferenceServer) return;
  const { confirmed } = await dialogs.ask({
    title: 'Stream',
    text: runsHere(state)
      ? said(
          'Você vai ser enviado para uma tela de videoconferência. Clique em transmitir ao vivo e depois ponha nela a chave do stream.',
        )
      : said(
          'Você vai ser enviado para uma tela de videoconferência que estará sendo tranmitida para todos.',
        ),
    confirm: said('ENTRAR'),
    cancel: text('CANCEL'),
  });
  // The room's id follows the word stream directly: room r7 gives a path ending in /streamr7.
  if (confirmed) openOutside(`${conferenceServer}/stream${state.room!.id}`, { state, dialogs });
}
