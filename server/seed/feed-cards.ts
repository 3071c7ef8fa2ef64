/*
 * Holds the contents of the feed as plain data: who posted each card, its words in Portuguese,
 * Spanish and English, and who saw, liked or answered it. Place names feed into shared stops, and
 * the cards that are tours list those stops in walking order. Other cards carry a link, or neither
 * stops nor link. Nothing is written or fetched here; the list is built once when the module
 * loads, so the names, stops and page helper must be declared before it.
 */
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Words } from './items';
import type { PlaceName } from './places';
import { rooms } from './rooms';

/** A 360-degree picture of a place, by its name there. */
export type Stop = readonly [place: PlaceName, picture: string, name: Words];

/**
 * A card comes in one of three forms, which the type doesn't enforce. Ten cards have stops, and
 * exactly those also have a look. Two have a link instead. The other eight have neither, and six
 * of them take their id from the rooms table. Keep stops and look together when adding a tour:
 * look is a position in the first stop's picture and means nothing without one. Across a
 * 360-degree picture, 0.25 is a quarter turn, or 90 degrees, from the edge where the picture
 * starts.
 */
export interface Card {
  /**
   * Kept as a string, either written out or taken from rooms. Where it comes from rooms, the card
   * follows along if that room's id changes; a written id has to be changed by hand. One author
   * may have several cards, as amara and helena do, so the author can't stand in for the id.
   */
  id: string;
  /** A person or a company. */
  by: string;
  /** Of the drawings for the feed, or a whole address. */
  picture: string;
  /**
   * The title, given in all three languages on every card. It is separate from the names of the
   * stops: the card may be called 'The show, from the stage' while its first stop is just 'The
   * stage'.
   */
  name: Words;
  /**
   * The author's own words, also in three languages. They sometimes lean on other parts of the
   * card, so check them when those change: the lost newcomer tells of a fountain, a workshop and a
   * stage, and the stops follow in just that order.
   */
  text: Words;
  /** The place is a tour of its own. */
  stops?: readonly Stop[];
  /** What the card shows, and visitors see first: so far across the first picture, from 0 to 1. */
  look?: number;
  /** The card leads to a page. */
  link?: string;
  /**
   * Comes on top of the picture, which stays required, so a card with a film still has a still
   * image. Only the card of the square sets it.
   */
  video?: string;
  /**
   * One string with commas between the words, not an array. Unlike name and text it isn't
   * translated: the four cards that have it give Portuguese words only.
   */
  keyWords?: string;
  /**
   * Ids of people, written as in the by field. The list is required, so a card nobody has seen
   * would need an empty one. In this data the author is never listed among the viewers, and
   * everyone who likes a card or answers somebody else's is. Somebody added to liked or said
   * therefore belongs here too. The first card shows it: six have seen it, three of those like it,
   * and both visitors who answer are among the six.
   */
  seen: readonly string[];
  /** Some of those who have seen it. */
  liked: readonly string[];
  /**
   * Remarks stand from oldest to newest, so the minutes fall from one to the next: 610, 590 and 95
   * on the first card, where the author answers 20 minutes after the first remark. Ages are
   * relative and not clock times, so they don't tie the data to one day. The text is a single
   * string in whatever language the person wrote, not a set of three. Cards without remarks leave
   * the field out instead of giving an empty list.
   */
  said?: readonly (readonly [who: string, minutesAgo: number, text: string])[];
}

/**
 * The satisfies check makes sure that each entry is a full set of words, yet keeps the exact keys.
 * A misspelt names.terace is then an error when compiling; annotating the constant as a Record
 * with string keys would let it through.
 */
const names = {
  fountain: { pt: 'A fonte', es: 'La fuente', en: 'The fountain' },
  terrace: { pt: 'O terraço', es: 'La terraza', en: 'The terrace' },
  cafe: { pt: 'O café', es: 'El café', en: 'The café' },
  stage: { pt: 'O palco', es: 'El escenario', en: 'The stage' },
  middle: { pt: 'O salão', es: 'El salón', en: 'The hall' },
  benches: { pt: 'As bancadas', es: 'Los bancos de trabajo', en: 'The workbenches' },
  shop: { pt: 'O balcão', es: 'El mostrador', en: 'The counter' },
} satisfies Record<string, Words>;

/**
 * The first part is a place name checked by its type, not a room id as in rooms.plaza. The second
 * is a plain string, so the compiler won't notice a misspelt picture. Three cards share this one
 * tuple, and a change here reaches them all.
 */
const fountain: Stop = ['plaza', 'fountain', names.fountain];
/**
 * Same place as the fountain but another picture: a place can have several stops. Only the card
 * about the café before opening uses it, as the second stop.
 */
const terrace: Stop = ['plaza', 'terrace', names.terrace];
/**
 * Opens three cards, each with a look of its own: 0.48 for the reading corner, 0.25 for the early
 * morning and 0.76 for the door. One picture thus gives three different first views. If the
 * picture is replaced or turned, all three numbers need another look.
 */
const cafe: Stop = ['plaza', 'cafe', names.cafe];
/**
 * Comes first, second and last on different cards. Only where it comes first, on the card of the
 * show, does a look apply to it: 0.04, close to the picture's edge.
 */
const stage: Stop = ['lounge', 'stage', names.stage];
/**
 * Opens two cards, with looks of 0.33 and 0.97. The ends of a full-circle picture meet, so 0.97
 * lies only a little to the other side of the start, about 11 degrees short of a whole turn.
 */
const middle: Stop = ['lounge', 'middle', names.middle];
/**
 * Opens only the card about the windows, at 0.84. On the three other cards that use it, it is the
 * second stop, and their look belongs to the picture before it.
 */
const benches: Stop = ['workshop', 'benches', names.benches];
/**
 * Opens both cards that use it, at 0.2 and 0.47, and the benches follow each time.
 */
const shop: Stop = ['workshop', 'shop', names.shop];

/**
 * Builds a path within the site, without a host, for the same default world that the recipes are
 * written under. The room goes into the query as it is, without escaping, so it has to be a plain
 * id, such as 1644803653180, which gives a path ending in ?room=1644803653180. That one is the
 * notes table and repeats the id its own seed file sets; the two must stay equal, or the card
 * leads elsewhere.
 */
const pageOf = (room: string) => `/gameevent/${DEFAULT_WORLD}?room=${room}`;

/** What people and companies have put on the feed. */
export const cards: readonly Card[] = [
  {
    id: '1709332000000',
    by: 'amara',
    picture: 'windows',
    name: {
      pt: 'Todas as janelas que contei',
      es: 'Todas las ventanas que conté',
      en: 'Every window I counted',
    },
    text: {
      pt: 'Quarenta e uma na praça, se a redonda valer. Me diga se der outro número.',
      es: 'Cuarenta y una en la plaza, si la redonda vale. Dime si te da otro número.',
      en: 'Forty-one on the square, if you allow the round one. Tell me if you get another number.',
    },
    stops: [benches, fountain],
    look: 0.84,
    seen: ['grace', 'helena', 'kenji', 'lucia', 'malik', 'noah'],
    liked: ['grace', 'lucia', 'noah'],
    said: [
      ['lucia', 610, 'Cuarenta y dos. Te faltó la del campanario.'],
      ['amara', 590, 'That one is a clock. I’m standing my ground.'],
      ['noah', 95, 'Forty. I may have blinked.'],
    ],
  },
  {
    id: '1709331900000',
    by: 'caio',
    picture: 'stage',
    name: {
      pt: 'O show visto de quem toca',
      es: 'El concierto visto por quien toca',
      en: 'The show, from the stage',
    },
    text: {
      pt: 'Daqui dá para ver quem canta baixinho na terceira fila.',
      es: 'Desde aquí se ve quién canta bajito en la tercera fila.',
      en: 'From up here you can see who’s singing along in the third row.',
    },
    stops: [stage, middle],
    look: 0.04,
    keyWords: 'palco, violão, sexta',
    seen: ['beatriz', 'helena', 'malik', 'mateo', 'samira', 'tomas', 'grace'],
    liked: ['beatriz', 'helena', 'malik', 'samira', 'tomas'],
    said: [
      ['beatriz', 1260, 'Terceira fila, presente. Era eu.'],
      ['malik', 1200, 'You moved the mic. I can tell.'],
    ],
  },
  {
    id: '1709331800000',
    by: 'samira',
    picture: 'shelf',
    name: { pt: 'Um canto para ler', es: 'Un rincón para leer', en: 'A corner to read in' },
    text: {
      pt: 'O livro azul fui eu que encadernei. Se faltar uma página, está no meu bolso.',
      es: 'El libro azul lo encuaderné yo. Si falta una página, la tengo en el bolsillo.',
      en: 'I bound the blue one myself. If a page is missing, it’s in my pocket.',
    },
    stops: [cafe],
    look: 0.48,
    seen: ['amara', 'beatriz', 'grace', 'mateo', 'tomas'],
    liked: ['amara', 'beatriz', 'grace', 'mateo'],
    said: [['grace', 900, 'Stayed for two chapters and a cookie.']],
  },
  {
    id: '1709331700000',
    by: 'kenji',
    picture: 'noon',
    name: { pt: 'Cabe mais uma mesa?', es: '¿Cabe una mesa más?', en: 'Is there room for one more table?' },
    text: {
      pt: 'Na quinta preciso de lugar para oito. Entre e me diga onde.',
      es: 'Para el jueves necesito sitio para ocho. Entra y dime dónde.',
      en: 'I need space for eight on Thursday. Come in and tell me where.',
    },
    stops: [shop, benches],
    look: 0.2,
    seen: ['mateo', 'noah', 'samira', 'amara'],
    liked: ['noah', 'samira'],
    said: [
      ['mateo', 700, 'Donde está la sierra, no.'],
      ['noah', 640, 'Under the skylight. I’ll bring the dice.'],
    ],
  },
  {
    id: '1709331600000',
    by: 'tomas',
    picture: 'counter',
    name: { pt: 'O café antes de abrir', es: 'El café antes de abrir', en: 'The café before it opens' },
    text: {
      pt: 'Seis e quinze. A máquina ainda está acordando, e eu também.',
      es: 'Las seis y cuarto. La máquina todavía se está despertando, y yo también.',
      en: 'Quarter past six. The machine is still waking up, and so am I.',
    },
    stops: [cafe, terrace],
    look: 0.25,
    keyWords: 'café, manhã',
    seen: ['helena', 'beatriz', 'caio', 'lucia', 'amara', 'grace', 'malik'],
    liked: ['helena', 'beatriz', 'lucia', 'amara', 'grace'],
    said: [['helena', 1500, 'Deixa a porta encostada que eu já vou.']],
  },
  {
    id: '1709331500000',
    by: 'noah',
    picture: 'trees',
    name: {
      pt: 'Primeiro dia, perdido duas vezes',
      es: 'Primer día, perdido dos veces',
      en: 'First day, lost twice',
    },
    text: {
      pt: 'A fonte, depois uma oficina, depois um palco. Eu só queria um café.',
      es: 'La fuente, luego un taller, luego un escenario. Yo solo quería un café.',
      en: 'The fountain, then a workshop, then a stage. I only wanted a coffee.',
    },
    stops: [fountain, benches, stage],
    look: 0.47,
    seen: ['helena', 'tomas', 'amara', 'kenji'],
    liked: ['helena', 'tomas', 'kenji'],
    said: [['tomas', 430, 'Da próxima vez, siga o cheiro.']],
  },
  {
    id: '1709331400000',
    by: 'malik',
    picture: 'circle',
    name: {
      pt: 'Onde a sala fica quieta',
      es: 'Donde la sala se queda callada',
      en: 'Where the room goes quiet',
    },
    text: {
      pt: 'Pise no tapete e bata uma palma. Você vai ouvir.',
      es: 'Párate en la alfombra y da una palmada. Lo vas a oír.',
      en: 'Stand on the rug and clap once. You’ll hear it.',
    },
    stops: [middle, stage],
    look: 0.33,
    seen: ['caio', 'helena', 'samira'],
    liked: ['caio', 'samira'],
    said: [['caio', 380, 'Bati palma. Minha vizinha respondeu.']],
  },
  {
    id: '1709331300000',
    by: 'mateo',
    picture: 'shop',
    name: { pt: 'Onde a serragem cai', es: 'Donde cae la viruta', en: 'Where the shavings fall' },
    text: {
      pt: 'Varro todos os dias e todos os dias ela volta.',
      es: 'Barro todos los días y todos los días vuelve.',
      en: 'I sweep every day and every day it comes back.',
    },
    stops: [shop, benches],
    look: 0.47,
    seen: ['kenji', 'lucia', 'grace', 'samira', 'beatriz'],
    liked: ['kenji', 'grace', 'samira'],
  },
  {
    id: '1709331200000',
    by: 'helena',
    picture: 'morning',
    name: {
      pt: 'A porta que nunca fecha',
      es: 'La puerta que nunca se cierra',
      en: 'The door that never closes',
    },
    text: {
      pt: 'De manhã, a luz entra antes de todo mundo.',
      es: 'Por la mañana, la luz entra antes que nadie.',
      en: 'In the morning the light gets in before anybody else.',
    },
    stops: [cafe, fountain],
    look: 0.76,
    seen: ['tomas', 'lucia', 'amara', 'caio', 'mateo'],
    liked: ['tomas', 'lucia', 'amara', 'caio'],
  },
  {
    id: '1709331100000',
    by: 'beatriz',
    picture: 'sofas',
    name: { pt: 'Senta que eu te desenho', es: 'Siéntate y te dibujo', en: 'Sit down and I’ll draw you' },
    text: {
      pt: 'O sofá verde é seu. Fico no vermelho, perto da janela.',
      es: 'El sofá verde es tuyo. Yo me quedo en el rojo, cerca de la ventana.',
      en: 'The green sofa is yours. I’ll take the red one by the window.',
    },
    stops: [middle],
    look: 0.97,
    seen: ['caio', 'helena', 'samira', 'noah'],
    liked: ['caio', 'samira', 'noah'],
    said: [['noah', 210, 'Do I have to hold still? Asking for my face.']],
  },
  {
    id: '1709320000000',
    by: 'beatriz',
    picture: '/assets/site/plaza.webp',
    name: { pt: 'Desenhei a praça inteira', es: 'Dibujé la plaza entera', en: 'I drew the whole square' },
    text: {
      pt: 'Levei três cafés e um guarda-chuva emprestado.',
      es: 'Me llevó tres cafés y un paraguas prestado.',
      en: 'It took three coffees and a borrowed umbrella.',
    },
    link: pageOf(rooms.board),
    seen: ['caio', 'lucia', 'tomas'],
    liked: ['caio', 'lucia'],
  },
  {
    id: '1709319000000',
    by: 'amara',
    picture: '/assets/rooms/desk/top.svg',
    name: { pt: 'Deixe um recado na mesa', es: 'Deja un recado en la mesa', en: 'Leave a note on the table' },
    text: {
      pt: 'Perguntas, piadas, números de ônibus. Leio tudo no domingo.',
      es: 'Preguntas, chistes, números de autobús. Los leo todos el domingo.',
      en: 'Questions, jokes, bus numbers. I read them all on Sundays.',
    },
    link: pageOf('1644803653180'),
    seen: ['grace', 'malik'],
    liked: ['grace'],
  },
  {
    id: '1644803653191',
    by: 'praca',
    picture: 'houses',
    name: { pt: 'Passeio pelas ruas', es: 'Paseo por las calles', en: 'A walk through the streets' },
    text: {
      pt: 'Vire em qualquer esquina. Todas levam a algum lugar, quase todas de volta.',
      es: 'Dobla en cualquier esquina. Todas llevan a algún sitio, casi todas de vuelta.',
      en: 'Turn any corner. They all lead somewhere, most of them back.',
    },
    seen: ['amara', 'lucia', 'noah'],
    liked: ['amara', 'lucia'],
  },
  {
    id: rooms.flowers,
    by: 'grace',
    picture: 'hall',
    name: {
      pt: 'Minhas flores, em tamanho de salão',
      es: 'Mis flores, a tamaño de salón',
      en: 'My flowers, the size of a hall',
    },
    text: {
      pt: 'Dê a volta devagar. As de trás também se arrumaram.',
      es: 'Da la vuelta despacio. Las de atrás también se arreglaron.',
      en: 'Walk round slowly. The ones at the back dressed up too.',
    },
    seen: ['amara', 'helena', 'samira', 'malik'],
    liked: ['amara', 'helena', 'samira'],
  },
  {
    id: rooms.firstStroll,
    by: 'helena',
    picture: 'shade',
    name: {
      pt: 'Três fotos do primeiro dia',
      es: 'Tres fotos del primer día',
      en: 'Three pictures of the first day',
    },
    text: {
      pt: 'Um balde, uma cadeira torta e dois acordes. Começou assim.',
      es: 'Un balde, una silla torcida y dos acordes. Así empezó.',
      en: 'A bucket, a crooked chair and two chords. That’s how it began.',
    },
    seen: ['tomas', 'mateo', 'caio', 'beatriz'],
    liked: ['tomas', 'mateo', 'caio'],
  },
  {
    id: rooms.tour,
    by: 'lucia',
    picture: 'sunshades',
    name: { pt: 'A sombra chega ao café', es: 'La sombra llega al café', en: 'The shade reaches the café' },
    text: {
      pt: 'Três cantos da praça, na hora certa. Leve chapéu para o primeiro.',
      es: 'Tres rincones de la plaza, a la hora justa. Lleva sombrero para el primero.',
      en: 'Three corners of the square at just the right hour. Bring a hat for the first.',
    },
    keyWords: 'praça, 360, sombra',
    seen: ['helena', 'amara', 'beatriz'],
    liked: ['helena', 'amara'],
    said: [
      ['helena', 620, 'Que saudade de um banco vazio. Ficou lindo, Lucía!'],
      ['amara', 300, 'I can almost smell the coffee from here.'],
    ],
  },
  {
    id: rooms.workshop,
    by: 'feitoamao',
    picture: 'benches',
    name: { pt: 'A oficina está aberta', es: 'El taller está abierto', en: 'The workshop is open' },
    text: {
      pt: 'Traga uma ideia torta. Aqui a gente lixa.',
      es: 'Trae una idea torcida. Aquí la lijamos.',
      en: 'Bring a rough idea. We have sandpaper.',
    },
    seen: ['kenji', 'grace', 'noah', 'helena', 'samira'],
    liked: ['kenji', 'grace', 'noah', 'samira'],
    said: [['grace', 1900, 'Made a birdhouse. The birds have notes.']],
  },
  {
    id: rooms.lounge,
    by: 'praca',
    picture: 'horizonte',
    name: { pt: 'Sexta no Horizonte', es: 'Viernes en el Horizonte', en: 'Friday at the Horizonte' },
    text: {
      pt: 'Quem toca escolhe a próxima. Quem dança escolhe quem toca.',
      es: 'Quien toca elige la próxima. Quien baila elige quién toca.',
      en: 'Whoever plays picks the next one. Whoever dances picks who plays.',
    },
    seen: ['caio', 'malik', 'beatriz', 'samira', 'tomas', 'noah'],
    liked: ['caio', 'malik', 'beatriz', 'samira'],
  },
  {
    id: rooms.plaza,
    by: 'praca',
    picture: 'fountain',
    name: { pt: 'A praça, a qualquer hora', es: 'La plaza, a cualquier hora', en: 'The square, at any hour' },
    text: {
      pt: 'Tem sempre alguém no banco. Hoje pode ser você.',
      es: 'Siempre hay alguien en el banco. Hoy puedes ser tú.',
      en: 'There’s always somebody on the bench. Today it could be you.',
    },
    video: '/assets/films/places.webm',
    keyWords: 'praça, café, encontro',
    seen: ['helena', 'tomas', 'beatriz', 'caio', 'lucia', 'mateo', 'amara', 'noah'],
    liked: ['helena', 'tomas', 'beatriz', 'lucia', 'amara', 'noah'],
  },
  {
    id: '1644803653161',
    by: 'feitoamao',
    picture: 'aurora',
    name: {
      pt: 'Fizemos as mesas do café',
      es: 'Hicimos las mesas del café',
      en: 'We made the café’s tables',
    },
    text: {
      pt: 'Veja de cima: nenhuma balança. Pode conferir com a xícara cheia.',
      es: 'Míralas desde arriba: ninguna cojea. Compruébalo con la taza llena.',
      en: 'See them from above: none of them wobbles. Try it with a full cup.',
    },
    seen: ['mateo', 'tomas', 'kenji'],
    liked: ['mateo', 'tomas'],
  },
];
