/*
 * Registers phrases when the module is loaded: `addPhrases` turns each Portuguese entry into a
 * pattern for a whole text, and `phraseIn` tries the patterns in order and takes the first match.
 * Narrow phrases must therefore precede broad ones: if “{} trancada” came before “{} está
 * trancada”, “Sala está trancada” would read “Sala está: cerrada con llave” in Spanish. The
 * exported list also gives `said` its permitted sentences, so the Portuguese wording has to match
 * what travels, letter by letter.
 */
import { addPhrases } from './phrases';

/**
 * Gaps are filled by position, so the translations must keep the meeting first and the people
 * second. With “Vendas” and “Ana, Rui”, English gives “There’s a meeting in this room: Vendas.
 * Taking part: Ana, Rui”.
 */
const MEETING = 'Nesta sala está sendo feita a reunião: {}. Estão participando: {}';
const MEETING_ES = 'En esta sala hay una reunión: {}. Participan: {}';
const MEETING_EN = 'There’s a meeting in this room: {}. Taking part: {}';

const EMPTY = 'Nesta sala está marcada a reunião: {}. Ninguém chegou ainda.';
const EMPTY_ES = 'En esta sala hay una reunión: {}. Todavía no llegó nadie.';
const EMPTY_EN = 'There’s a meeting in this room: {}. Nobody is there yet.';

/**
 * Used alone and after either meeting text. Each combination needs its own entry, because a
 * pattern has to cover the text from start to end, line break included. Annotating this as
 * `string` would make `KnownPhrase` accept any sentence.
 */
const HOLDER = 'Você possui a chave. O que deseja fazer?';
const HOLDER_ES = 'Tienes la llave. ¿Qué quieres hacer?';
const HOLDER_EN = 'You have the key. What would you like to do?';

const VISITOR =
  'Essa sala está trancada você pode entrar mas terá de pedir permissão para participar. Deseja entrar?';
const VISITOR_ES =
  'Esta sala está cerrada. Puedes entrar, pero tendrás que pedir permiso para participar. ¿Quieres entrar?';
const VISITOR_EN = 'This room is locked. You can go in, but you’ll have to ask before you take part. Go in?';

/** What things in a room ask whoever clicks them. */
export default addPhrases([
  ['Ir para {}', 'Ir a {}', 'Go to {}'],
  ['Você aceita ir para {}?', '¿Quieres ir a {}?', 'Do you want to go to {}?'],
  ['{} está trancada', '{}: cerrada con llave', '{} is locked'],
  ['{} está destrancada', '{}: sin llave', '{} is unlocked'],
  ['{} trancada', '{}: cerrada con llave', '{} is locked'],
  ['trancar', 'cerrar con llave', 'lock'],
  ['destrancar', 'abrir la cerradura', 'unlock'],
  ['Você trancou {}.', 'Cerraste {} con llave.', 'You locked {}.'],
  ['Você destrancou {}.', 'Abriste la cerradura de {}.', 'You unlocked {}.'],
  [`${MEETING}\n${HOLDER}`, `${MEETING_ES}\n${HOLDER_ES}`, `${MEETING_EN}\n${HOLDER_EN}`],
  [`${MEETING}\n${VISITOR}`, `${MEETING_ES}\n${VISITOR_ES}`, `${MEETING_EN}\n${VISITOR_EN}`],
  [`${EMPTY}\n${HOLDER}`, `${EMPTY_ES}\n${HOLDER_ES}`, `${EMPTY_EN}\n${HOLDER_EN}`],
  [`${EMPTY}\n${VISITOR}`, `${EMPTY_ES}\n${VISITOR_ES}`, `${EMPTY_EN}\n${VISITOR_EN}`],
  [HOLDER, HOLDER_ES, HOLDER_EN],
  [VISITOR, VISITOR_ES, VISITOR_EN],

  ['Faça seu avatar', 'Crea tu avatar', 'Make your avatar'],
  [
    'Você será direcionado para o editor de avatar onde poderá escolher vestimentas.',
    'Irás al editor de avatares, donde puedes elegir ropa.',
    'You’ll go to the avatar editor, where you can choose clothes.',
  ],
  [
    '{} está próximo de você e quer te ouvir.',
    '{} está cerca y quiere escucharte.',
    '{} is near you and would like to hear you.',
  ],

  [
    'Você vai ser enviado para uma tela de videoconferência. Clique em transmitir ao vivo e depois ponha nela a chave do stream.',
    'Irás a una videoconferencia. Haz clic en transmitir en vivo y escribe allí la clave de la transmisión.',
    'You’ll go to a video conference. Click to go live, then enter the stream key there.',
  ],
  [
    'Você vai ser enviado para uma tela de videoconferência que estará sendo tranmitida para todos.',
    'Irás a una videoconferencia que se transmite para todos.',
    'You’ll go to a video conference that everybody can watch.',
  ],
  ['ENTRAR', 'ENTRAR', 'JOIN'],
  ['Compartilhamento de item', 'Un objeto para ver', 'Something to see'],
  [
    '{} quer te mostrar um item. Você aceita ver?',
    '{} quiere mostrarte algo. ¿Quieres verlo?',
    '{} wants to show you something. Take a look?',
  ],
]);
