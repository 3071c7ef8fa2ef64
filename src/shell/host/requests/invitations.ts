/*
 * Puts an invitation to a live broadcast before the user and, once they agree, quiets the room
 * before opening the link.
 */
import { said } from '../../texts/said';
import { UNASKED } from '../feeds/shared';
import { userReactions } from '../feeds/user-feed';

/** Somebody broadcasts live. Two sounds of the same thing would only disturb. */
userReactions.on('callToLive', async ({ senderName, message, link }, { dialogs, state, talk, go }) => {
  const { confirmed } = await dialogs.ask({
    title: said(
      `Convite pra entrar na Live de ${senderName}. Ao aceitar o pedido desligaremos o video da sala e removeremos seu audio da videconferência para evitar microfonia. Você pode recuperá-lo se movendo na sala ou ligando manualmente o audio da videoconferência.`,
    ),
    text: message,
    ...UNASKED,
    confirm: said('Entrar'),
    cancel: said('Fechar'),
    close: true,
  });
  // Declining leaves the room's video and the microphone as they were.
  if (!confirmed) return;
  // Without an event there is no video to clear, but the microphone and the link are still seen
  // to.
  if (state.event) state.event.videoMobile = state.event.videoDesk = '';
  talk.setMicrophone(false);
  go.link(link, 'window');
});
