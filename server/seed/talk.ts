/*
 * Seeds the social life of the square: contacts, follows, chats and notifications. The tables at
 * the top hold only user ids, minutes and texts; writeTalk walks through them and looks up names
 * and pictures as it writes, so each id must be one that people.ts knows. Times are given as
 * minutes before now, which keeps the talk recent whenever the seed is run.
 */
import { chatLink } from '../../src/model/chat';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';
import { profileOf, userRecord } from './people';
import { rooms } from './rooms';

type Line = [uid: string, minutesAgo: number, text: string];

/**
 * Friendship goes both ways, so a pair is listed once, in either order. writeTalk makes two
 * contacts of it: 13 pairs give 26 documents.
 */
const friends: [string, string][] = [
  ['helena', 'tomas'],
  ['helena', 'beatriz'],
  ['helena', 'lucia'],
  ['helena', 'mateo'],
  ['helena', 'malik'],
  ['caio', 'malik'],
  ['caio', 'samira'],
  ['beatriz', 'caio'],
  ['mateo', 'kenji'],
  ['mateo', 'lucia'],
  ['amara', 'grace'],
  ['amara', 'malik'],
  ['kenji', 'amara'],
];

/**
 * Following has a direction. Two people who follow each other, like caio and malik, need two
 * entries.
 */
const follows: [who: string, whom: string][] = [
  ['noah', 'kenji'],
  ['amara', 'beatriz'],
  ['grace', 'mateo'],
  ['lucia', 'beatriz'],
  ['tomas', 'caio'],
  ['beatriz', 'helena'],
  ['caio', 'helena'],
  ['mateo', 'helena'],
  ['grace', 'helena'],
  ['helena', 'mateo'],
  ['helena', 'caio'],
  ['kenji', 'mateo'],
  ['samira', 'beatriz'],
  ['malik', 'caio'],
  ['caio', 'malik'],
  ['noah', 'amara'],
  ['beatriz', 'samira'],
  ['mateo', 'lucia'],
  ['amara', 'grace'],
];

/**
 * Oldest first, so the minutes count down, and the lines are pushed in this order.
 */
const plazaChat: Line[] = [
  ['tomas', 190, 'Bom dia! Café novo saindo agora.'],
  ['amara', 186, 'Morning! Is it the one that tastes like oranges?'],
  ['tomas', 185, 'É esse mesmo. Guardo uma xícara pra você.'],
  ['lucia', 140, '¿Alguien se anima a mover los bancos a la sombra?'],
  ['helena', 138, 'Eu ajudo. Cinco minutos.'],
  ['grace', 64, 'Tomatoes are in. Stall’s by the west gate.'],
  ['kenji', 31, 'Hoy a las nueve, juego nuevo. Faltan dos personas.'],
  ['noah', 28, 'I’m in!'],
];

const privateTalks: [string, string, Line[]][] = [
  [
    'helena',
    'malik',
    [
      ['helena', 420, 'Malik, o som de sexta ficou lindo. O Caio não para de falar disso.'],
      ['malik', 411, 'Obrigado! I moved the speakers half a metre. Half a metre!'],
      ['helena', 409, 'Meio metro e uma vida de experiência. 😄'],
    ],
  ],
  [
    'mateo',
    'kenji',
    [
      ['kenji', 1500, '¿Te quedó cedro para las cajas del juego?'],
      ['mateo', 1480, 'Dos tablas. Son tuyas si barres el taller.'],
      ['kenji', 1479, 'Trato hecho.'],
    ],
  ],
  [
    'amara',
    'grace',
    [
      ['grace', 96, 'Saved you the ugly ones. They taste better.'],
      ['amara', 90, 'You know me too well. Coming over after work.'],
    ],
  ],
];

export function writeTalk(book: Book): void {
  for (const [one, other] of friends) {
    for (const [owner, contact] of [
      [one, other],
      [other, one],
    ] as const) {
      book.document(`contactList/${owner}/contacts/${contact}`, profileOf(contact));
    }
  }
  for (const [who, whom] of follows) {
    // Each follow is written from both sides: ['noah', 'kenji'] puts kenji's card under noah in
    // userFollows, and noah's card under kenji in userFollowing. Writing one without the other
    // would leave the two lists at odds.
    book.document(`userFollows/${who}/contacts/${whom}`, followOf(whom));
    book.document(`userFollowing/${whom}/contacts/${who}`, followOf(who));
  }
  for (const line of plazaChat) book.push(`chatOnRoom/${rooms.plaza}`, message(book, line));
  for (const [one, other, lines] of privateTalks) {
    // Both people share one chat, whose key chatLink makes from the two ids.
    for (const line of lines) book.push(`userChat/${chatLink(one, other)}`, message(book, line));
  }
  writeNotifications(book);
}

function followOf(id: string): object {
  const { uid, full_name, profile_picture } = userRecord(id);
  return { uid, full_name, profile_picture };
}

/**
 * The time serves as _id too, so give the lines of one chat different minutes, as the tables above
 * do.
 */
function message(book: Book, [id, minutesAgo, text]: Line): object {
  const { uid, full_name, profile_picture } = userRecord(id);
  const time = book.minutesAgo(minutesAgo);
  return { _id: time, createdAt: time, text, user: { _id: uid, avatar: profile_picture, name: full_name } };
}

function writeNotifications(book: Book): void {
  // The first argument receives, the second sends: the path uses to, while name and picture are
  // looked up for from.
  const notify = (to: string, from: string, minutesAgo: number, subject: string, text: string) => {
    const { uid, full_name, profile_picture } = userRecord(from);
    book.push(`user_notifications/${to}`, {
      event: DEFAULT_WORLD,
      time: book.minutesAgo(minutesAgo),
      senderUid: uid,
      senderName: full_name,
      senderThumbnail: profile_picture,
      subject,
      message: text,
      kind: 'text',
      read: true,
      action: '',
    });
  };
  notify('helena', 'tomas', 75, 'Chegou a encomenda', 'As xícaras novas estão no balcão. Só uma quebrou.');
  notify('helena', 'mateo', 300, 'El banco del norte', 'Ya no cojea. Puedes mandar a los abuelos.');
  notify('caio', 'malik', 200, 'Soundcheck', 'Friday, six sharp. Bring the good cable.');
  notify('amara', 'grace', 92, 'Tomatoes', 'A whole crate, with your name on it.');
}
