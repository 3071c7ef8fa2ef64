import type { KnownPhrase } from '../../texts/said';
import type { Notice } from './reactions';
import { placeIn } from './place-link';

type Asked = Pick<Notice, 'kind' | 'link' | 'answer'> & { message?: string };
/** What begins with a blank follows the sender's name. */
type Words = readonly [subject: KnownPhrase, message: KnownPhrase];

/** Somebody stands near, and would like to talk. */
export const NEAR = ' está próximo de você e quer te ouvir.';
const GREETING: Words = ['Yoink', ' chamou sua atenção.'];

/**
 * What people ask of each other, by kind. Whoever reads a request writes its words anew: nobody else's stand in a dialog
 * as if the platform, or somebody else, said them.
 */
const words: Record<string, Words | ((asked: Asked) => Words)> = {
  registerNotification: ['Pedido de cadastro', 'Você deseja se cadastrar?'],
  avatarChange: ['Mudar Avatar', 'Você deseja mudar seu avatar?'],
  cameraFix: ['Pedido de fix camera', 'Pede para voce autorizar mudar a camera'],
  seeLink: ['Compartilhamento de item', ' quer te mostrar um item. Você aceita ver?'],
  kick: ['Remoção', ' te removeu da sala.'],
  ban: ['Banimento', ' te baniu da sala.'],
  Yoink: ({ message }) => (message?.endsWith(NEAR) ? [GREETING[0], NEAR] : GREETING),
  enterRoom: ['Knock Knock', ' deseja entrar na sala. Você permite ele entrar?'],
  enterRoomAuthorized: ['Autorização concedida', ' autorizou sua entrada na sala'],
  askContact({ link, answer }) {
    if (!answer) return ['Pedido de contato', ' quer trocar contatos com você.'];
    return link === 'success'
      ? ['Pedido de contato', ' aceitou seu pedido de contato!! Ele agora está no seu celular!!!']
      : ['Pedido de contato', ' rejeitou seu pedido de contato..'];
  },
  newCellTeleport({ link, answer }) {
    if (answer) return ['Pedido de teleporte recusado', ' recusou seu pedido de teleporte.'];
    return placeIn(link)
      ? ['Pedido de teleporte', ' está te convidando para ir para o local onde está. Você deseja ir?']
      : ['Pedido de teleporte', ' está te convidando para ir para o evento onde está. Você deseja ir?'];
  },
};

/** What a request of that kind says, in the sender's name. */
export function wordsOf(asked: Asked, name = ''): { subject: string; message: string } {
  const known = Object.hasOwn(words, asked.kind) ? words[asked.kind]! : GREETING;
  const [subject, message] = typeof known === 'function' ? known(asked) : known;
  return { subject, message: message.startsWith(' ') ? name + message : message };
}
