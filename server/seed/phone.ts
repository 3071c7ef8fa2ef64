/*
 * Fills the phones of the demo people with contacts, chats, calendar entries, questions and
 * notices. The lists above the functions hold uids and ages in minutes; writePhones looks the
 * people up and turns the ages into times through the book. Names and pictures are copied into
 * each message and notice, so they don't follow a later change of the user. The fair's activities
 * have to be in the book before this runs, because the calendars take their records from there.
 */
import { chatLink } from '../../src/model/chat';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';
import { profileOf, userRecord } from './people';

/**
 * The minutes count back from the book's present, so a larger number is an earlier line.
 */
type Line = [uid: string, minutesAgo: number, text: string];

/**
 * In minutes, as the lines count: 2 * DAY + 130 is 3010 minutes, or two days, two hours and ten
 * minutes ago.
 */
const DAY = 24 * 60;

/** People who know each other, beside those whom the plaza's own talk shows. */
const friends: [string, string][] = [
  ['helena', 'samira'],
  ['helena', 'amara'],
  ['helena', 'kenji'],
  ['lucia', 'samira'],
  ['lucia', 'kenji'],
  ['tomas', 'beatriz'],
];

/** What they write to each other, each in the language that both get by with. */
const talks: [string, string, Line[]][] = [
  [
    'helena',
    'tomas',
    [
      ['tomas', 2 * DAY + 130, 'Helena, a máquina de café voltou do conserto.'],
      ['helena', 2 * DAY + 121, 'Finalmente! Quanto ficou?'],
      ['tomas', 2 * DAY + 119, 'Um almoço e duas horas de conversa. Fiquei devendo a conversa.'],
      ['helena', DAY + 300, 'Preciso de café para vinte pessoas no sábado. Dá tempo?'],
      ['tomas', DAY + 290, 'Para vinte dá. Para vinte e uma eu chamo meu filho.'],
      ['helena', DAY + 288, 'Chama, que o Caio conta por dois.'],
      ['tomas', 74, 'As xícaras novas chegaram. Só uma quebrou.'],
      ['tomas', 73, 'Passa aqui antes das seis? Quero sua opinião sobre a cor.'],
    ],
  ],
  [
    'helena',
    'lucia',
    [
      ['lucia', 3 * DAY + 40, 'Hice el plano de los bancos con la sombra de las cinco.'],
      ['helena', 3 * DAY + 22, '¡Qué lindo! ¿Y a mediodía?'],
      ['lucia', 3 * DAY + 20, 'A mediodía nadie se sienta. A mediodía se come.'],
      ['helena', 210, 'Los movimos esta mañana. Ya hay tres abuelos instalados.'],
      ['lucia', 196, 'Entonces el plano era bueno.'],
    ],
  ],
  [
    'helena',
    'beatriz',
    [
      ['beatriz', DAY + 610, 'Terminei o cartaz da festa! Coloquei o cachorro da Grace bem no meio.'],
      ['helena', DAY + 600, 'Sem cachorro não seria a nossa praça.'],
      ['beatriz', 38, 'Posso desenhar gente ao vivo no sábado? Levo papel para todo mundo.'],
    ],
  ],
  [
    'helena',
    'amara',
    [
      ['amara', DAY + 95, 'I counted: 212 people crossed the square yesterday.'],
      ['helena', DAY + 90, 'Is that good?'],
      ['amara', DAY + 89, 'It’s 40 more than last week, and one of them was a horse.'],
    ],
  ],
  [
    'caio',
    'malik',
    [
      ['caio', DAY + 220, 'Soundcheck at five or six?'],
      ['malik', DAY + 214, 'Six. The stage is in full sun until then.'],
      ['caio', DAY + 213, 'Six it is. I’ll bring the seven-string.'],
      ['malik', 190, 'And the good cable. The other one hums in B flat.'],
    ],
  ],
  [
    'lucia',
    'samira',
    [
      ['samira', 400, '¿Te guardo una caja de baklava o vienes vos?'],
      ['lucia', 396, 'Voy yo. Si me la guardas no llega al lunes.'],
      ['samira', 55, 'Salió del horno. Tenés veinte minutos.'],
    ],
  ],
  [
    'lucia',
    'kenji',
    [
      [
        'kenji',
        118,
        'Probamos el juego de las plazas esta noche. Te necesito para las reglas de los bancos.',
      ],
      ['lucia', 101, 'Regla uno: siempre a la sombra.'],
    ],
  ],
  [
    'amara',
    'malik',
    [
      ['malik', 320, 'Got a number for me? How loud was Friday?'],
      ['amara', 311, '88 decibels by the fountain. The pigeons filed a complaint.'],
      ['malik', 47, 'Tell them I’m turning the bass down. A bit.'],
    ],
  ],
];

/**
 * The receiver comes first and the sender second. Each message starts with a space because the
 * sender's full name is put right before it, as in 'Samira Haddad chamou sua atenção.'
 */
const notices: [
  to: string,
  from: string,
  minutesAgo: number,
  kind: string,
  subject: string,
  message: string,
][] = [
  [
    'helena',
    'caio',
    26,
    'newCellJitsi',
    'Pedido de videoconferência',
    ' está te convidando para ir para conversar por videoconferência. Você aceita?',
  ],
  ['helena', 'samira', 160, 'Yoink', 'Yoink', ' chamou sua atenção.'],
  [
    'lucia',
    'helena',
    61,
    'newCellTeleport',
    'Pedido de teleporte',
    ' está te convidando para ir para o evento onde está. Você deseja ir?',
  ],
  [
    'amara',
    'kenji',
    84,
    'newCellJitsi',
    'Pedido de videoconferência',
    ' está te convidando para ir para conversar por videoconferência. Você aceita?',
  ],
  ['caio', 'beatriz', 133, 'Yoink', 'Yoink', ' chamou sua atenção.'],
];

/** Who wants to be at which of the fair's activities. */
const agendas: [uid: string, activity: string][] = [
  ['helena', '1709310000000'],
  ['helena', '1709310000001'],
  ['beatriz', '1709310000001'],
  ['amara', '1709310000002'],
  ['caio', '1709310000002'],
];

const questions: Line[] = [
  ['grace', 52, 'How did you get the whole street to agree on one colour?'],
  ['kenji', 44, '¿Cuántas personas hacen falta para empezar una plaza?'],
  ['beatriz', 31, 'Dá para fazer isso num bairro sem dinheiro nenhum?'],
];

/** Conversations, contacts and notices, as phones hold them that have been in use for a while. */
export function writePhones(book: Book): void {
  // A pair is listed once and written in both directions, so each finds the other among the
  // contacts. Listing it again the other way round would only write the same two paths twice.
  for (const [one, other] of friends) {
    book.document(`contactList/${one}/contacts/${other}`, profileOf(other));
    book.document(`contactList/${other}/contacts/${one}`, profileOf(one));
  }
  // Lines are pushed in the order of the list, so a conversation has to be written from oldest to
  // newest, with the minutes going down.
  for (const [one, other, lines] of talks)
    for (const line of lines) book.push(`userChat/${chatLink(one, other)}`, message(book, line));
  // The exclamation mark only quiets the compiler. If the activity isn't in the book yet, or its
  // id is mistyped, undefined is passed on as the calendar entry.
  for (const [uid, id] of agendas)
    book.document(`userCalendar/${uid}/calendar/${id}`, book.documents.get(`eventOnApp/${id}`)!);
  // All questions go into one list for the default world and have the same form as chat lines.
  for (const line of questions) book.push(`eventQuestions/${DEFAULT_WORLD}`, message(book, line));
  // The last part is called text here because message is already the name of the function below.
  for (const [to, from, minutesAgo, kind, subject, text] of notices) {
    const { uid, full_name, profile_picture } = userRecord(from);
    // Stored as read, so these count as old notices.
    book.push(`user_notifications/${to}`, {
      event: DEFAULT_WORLD,
      time: book.minutesAgo(minutesAgo),
      senderUid: uid,
      senderName: full_name,
      senderThumbnail: profile_picture,
      subject,
      message: full_name + text,
      kind,
      read: true,
      action: '',
    });
  }
}

/**
 * Shared by chats and questions. An unknown uid throws in userRecord before anything is pushed.
 */
function message(book: Book, [id, minutesAgo, text]: Line): object {
  const { uid, full_name, profile_picture } = userRecord(id);
  const time = book.minutesAgo(minutesAgo);
  // The time is also the message's id, so the lines of one conversation need different minutes to
  // be told apart. That is why two lines sent in a row are still a minute apart, such as 74 and
  // 73.
  return { _id: time, createdAt: time, text, user: { _id: uid, avatar: profile_picture, name: full_name } };
}
