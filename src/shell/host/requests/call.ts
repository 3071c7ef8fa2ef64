/*
 * Handles `newCellJitsi` notices in both directions: a fresh request is put to the user as a
 * question, while a reply to an earlier one tells them how it ended. The one who is asked enters
 * the call on agreeing, the one who asked when the answer arrives. Neither sends the other a name
 * for the conference, since both derive it from the two uids.
 */
import { platform } from '../../../model/platform';
import { said } from '../../texts/said';
import type { Host } from '../core/host';
import type { Notice } from '../feeds/reactions';
import { FOR_A_MOMENT, tell } from '../feeds/shared';
import { userReactions } from '../feeds/user-feed';
import { isReply, refuses, reply } from './reply';

userReactions.on('newCellJitsi', (notice, host) => (isReply(notice) ? hearAnswer : askToCall)(notice, host));

/** Two people's own conference. Both work out the same name. */
export function callRoom(one: string, other: string): string {
  // Sorting makes the name the same on both sides: 'ben' with 'ana' and 'ana' with 'ben' both give
  // `carvprivatechat_ana_ben`. The fixed locale keeps the language of a browser from changing the
  // order.
  const [first, second] = one.localeCompare(other, 'en') < 0 ? [one, other] : [other, one];
  return `carvprivatechat_${first}_${second}`;
}

/** Somebody invites the user to a call between the two of them. */
export async function askToCall(notice: Notice, host: Host): Promise<void> {
  const { subject, message } = notice;
  const answer = await host.dialogs.ask({
    title: subject,
    text: message,
    confirm: said('IR'),
    cancel: said('RECUSAR'),
    close: true,
  });
  // Refusing and not confirming are checked apart: an answer that is neither ends below without a
  // reply.
  if (refuses(answer))
    reply(notice, host, {
      subject: said('Pedido de videoconferência recusado'),
      message: ' recusou seu pedido de videoconferência.',
      link: false,
    });
  if (!answer.confirmed) return;
  reply(notice, host, {
    subject: said('Pedido de videoconferência aceito'),
    message: ' aceitou seu pedido de videoconferência.',
    link: true,
  });
  startCall(notice, host);
  await host.dialogs.ask({
    title: said('Conversa privada'),
    text: said(
      'Você está saindo da conversa por proximidade e entrando em uma conversa privada. Espere o outro usuário entrar na conversa. Você pode a qualquer momento voltar a conversa por proximidade apertando no icone da porta no canto superior de sua tela.',
    ),
    ...FOR_A_MOMENT,
  });
}

async function hearAnswer(notice: Notice, host: Host): Promise<void> {
  // A refusal comes with `link: false`, so its words are told and no call starts.
  if (!notice.link) return void (await tell(notice, host));
  startCall(notice, host);
  await host.dialogs.ask({
    title: said('Reunião privada'),
    text: said(
      'Você está entrando em uma reunião privada e saiu da conversa por proximidade. Para sair da conversa privada e voltar a conversa por proximidade clique no icone de sair no topo da tela.',
    ),
    close: true,
    ...FOR_A_MOMENT,
  });
}

function startCall({ senderUid }: Notice, { world, state }: Pick<Host, 'world' | 'state'>): void {
  // On either side the sender of the notice is the other person, so the same pair of uids goes in.
  const id = callRoom(state.instagramUser!.uid, senderUid!);
  world.send('startVideoCall', {
    params: { jitsiServer: platform.conferenceServer, id },
    type: 'localConference',
  });
}
