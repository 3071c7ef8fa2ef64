/*
 * Furnishes two rooms with things to play: a wheel of dares and a cup game in the lounge, and a
 * duck in the plaza. The dares are kept once, in three languages, and turned into two lists for
 * the wheel's document: the options in Portuguese, and the wording with all translations. The
 * wheel's object in the room holds no dares, only a link with the document's id.
 */
import type { RouletteOption } from '../../src/model/roulette';
import type { Book } from './book';
import { action, putInto, saying, standing } from './items';
import { rooms } from './rooms';
import { modelOf, pictureOf } from './things';

/** The wheel in the corner of the Horizonte. Whoever has its link plays along from elsewhere. */
const WHEEL = 'horizonte';

/**
 * The order counts, since the languages are picked by position: 0 is Portuguese, 1 Spanish, 2
 * English.
 */
type Said = [pt: string, es: string, en: string];

/** Dares for people who stand in a room together. */
const dares: [color: string, text: Said, result: Said, ikon?: string][] = [
  [
    '#3f297e',
    ['PALCO', 'TARIMA', 'STAGE'],
    [
      'Suba no palco e apresente a próxima pessoa como se fosse uma lenda',
      'Sube al escenario y presenta a la siguiente persona como a una leyenda',
      'Get on stage and announce the next person as if they were a legend',
    ],
    'grade',
  ],
  [
    '#1d61ac',
    ['DANÇA', 'BAILE', 'DANCE'],
    [
      'Dance até alguém dançar com você',
      'Baila hasta que alguien baile contigo',
      'Dance until somebody joins you',
    ],
  ],
  [
    '#169ed8',
    ['PATO', 'PATO', 'DUCK'],
    [
      'Fale como um pato até a sua próxima vez',
      'Habla como un pato hasta tu próximo turno',
      'Talk like a duck until your next turn',
    ],
  ],
  [
    '#209b6c',
    ['ELOGIO', 'ELOGIO', 'PRAISE'],
    [
      'Elogie os sapatos de cada pessoa da roda',
      'Elogia los zapatos de cada persona de la ronda',
      'Praise everybody’s shoes, one by one',
    ],
  ],
  [
    '#60b236',
    ['BEIJO', 'BESO', 'KISS'],
    ['Mande um beijo pra todos', 'Manda un beso a todos', 'Blow everybody a kiss'],
    'stars',
  ],
  [
    '#efe61f',
    ['SOM', 'SON', 'TUNE'],
    [
      'Assobie uma música até alguém adivinhar qual é',
      'Silba una canción hasta que alguien la adivine',
      'Whistle a song until somebody guesses it',
    ],
  ],
  [
    '#f7a416',
    ['CONTO', 'CUENTO', 'TALE'],
    [
      'Conte a história mais curta que você sabe',
      'Cuenta la historia más corta que sepas',
      'Tell the shortest story you know',
    ],
  ],
  [
    '#e6471d',
    ['30 S', '30 S', '30 S'],
    [
      'Fale trinta segundos sobre pão de queijo, sem parar',
      'Habla treinta segundos sobre el pan de queso, sin parar',
      'Talk about cheese bread for thirty seconds without a pause',
    ],
    'timer',
  ],
  [
    '#dc0936',
    ['PIADA', 'CHISTE', 'JOKE'],
    [
      'Conte uma piada. Quem rir primeiro conta a próxima',
      'Cuenta un chiste. Quien ría primero cuenta el siguiente',
      'Tell a joke. Whoever laughs first tells the next one',
    ],
  ],
  [
    '#e5177b',
    ['POSE', 'POSE', 'POSE'],
    [
      'Vire estátua até a roleta parar de novo',
      'Quédate como estatua hasta que la ruleta vuelva a parar',
      'Be a statue until the wheel stops again',
    ],
  ],
  [
    '#be107f',
    ['PSIU', 'CHIST', 'PSST'],
    ['Conte um segredo bem pequeno', 'Cuenta un secreto muy pequeño', 'Tell a very small secret'],
  ],
  [
    '#881f7e',
    ['ECO', 'ECO', 'ECHO'],
    [
      'Repita tudo o que a próxima pessoa disser',
      'Repite todo lo que diga la siguiente persona',
      'Repeat everything the next person says',
    ],
    'replay',
  ],
];

/**
 * Drops the colour and takes the text and the result of each dare; the optional ikon is a plain
 * string and not an array, so it falls out. The first dare gives one entry for PALCO, TARIMA,
 * STAGE and one for its sentence, and nothing for 'grade'. Twelve dares make 24 entries. Texts
 * that are alike in all languages, such as '30 S', stay in.
 */
const wording = dares.flatMap(([, ...said]) =>
  said.flatMap((texts) => (Array.isArray(texts) ? [{ pt: texts[0], es: texts[1], en: texts[2] }] : [])),
);

/** Games that make a room laugh. */
export function writeParty(book: Book): void {
  // Takes just the first, Portuguese, text of each triple. The same string is the pt of an entry
  // in the wording, so both have to come from the same dares. Without an ikon the key is there,
  // but undefined.
  const options = dares.map(([color, [text], [result], ikon]): RouletteOption => ({
    color,
    text,
    result,
    ikon,
  }));
  // The id in this path is the one that the link of the wheel below carries. Both use WHEEL, so
  // that the page is asked for a document that exists.
  book.document(`roleta/${WHEEL}`, { options, wording });
  const lounge = putInto(book, rooms.lounge);
  // In the link, ${WHEEL} is filled in here, while {uid} has no dollar sign and is stored as it
  // stands, for whoever opens the link to replace.
  lounge({
    ...standing({ x: -5.7, y: 6.9, z: 0, yaw: 0 }, 1.5, 0.7, 2),
    name: 'Roleta da festa',
    model: modelOf('party-wheel'),
    thumbnail: pictureOf('target'),
    collision: true,
    triggers: {
      onClick: [action('insideGame', { link: `/roleta.html?id=${WHEEL}&uid={uid}` })],
      onClose: [
        saying(
          { pt: 'Quem gira\na roleta?', es: '¿Quién gira\nla ruleta?', en: 'Who spins\nthe wheel?' },
          2.3,
          3,
        ),
      ],
    },
  });
  // The yaw is in radians: Math.PI turns the table half round, compared with the wheel's 0.
  lounge({
    ...standing({ x: 8.6, y: -4.9, z: 0, yaw: Math.PI }, 0.9, 1.5, 1),
    name: 'Bola no copo',
    model: modelOf('cup-table'),
    thumbnail: pictureOf('soda'),
    collision: true,
    triggers: {
      onClick: [action('insideGame', { link: '/beercups.html' })],
      onClose: [
        saying({ pt: 'Acerta\nos seis?', es: '¿Aciertas\nlos seis?', en: 'Can you hit\nall six?' }, 1.5, 3),
      ],
    },
  });
  // This one belongs to the plaza, so it can't go through the lounge function above, which is
  // bound to its room. Unlike the two games it sets no collision here.
  putInto(
    book,
    rooms.plaza,
  )({
    ...standing({ x: 12.75, y: 16.4, z: 0.46, yaw: 0.6 }, 0.45, 0.45, 0.5),
    name: 'Pata Amélia',
    model: modelOf('duck'),
    thumbnail: pictureOf('duck'),
    scale: { x: 1.5, y: 1.5, z: 1.5 },
    triggers: {
      onClick: [action('mouseFollow')],
      onClose: [
        saying(
          {
            pt: 'Quá!\nConsegue me seguir?',
            es: '¡Cuac!\n¿Puedes seguirme?',
            en: 'Quack!\nCan you keep up with me?',
          },
          0.8,
          2.5,
        ),
      ],
    },
  });
}
