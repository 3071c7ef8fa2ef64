import type { Language } from './user';

/** One field of the party's wheel, as the document `roleta/{id}` lists them under `options`. */
export interface RouletteOption {
  /** `#rrggbb`. */
  color: string;
  /** The few letters that stand on the wheel. */
  text: string;
  /** Name of an icon that stands before them. */
  ikon?: string;
  /** The dare. */
  result: string;
  type?: string;
  id?: string;
}

/** The document `roleta/{id}/jogadores/{uid}`. */
export interface RoulettePlayer {
  uid: string;
  name: string;
  /** When they joined, in milliseconds. */
  data: number;
}

/** The document `roleta/{id}/resultado/result`: the last turn of the wheel. There is none before the first. */
export interface RouletteResult {
  id: string;
  /** The drawn option's place. */
  result: number;
  /** Who turns next, by their place in the order of turns, or `SOMEBODY_LEFT`. */
  jogadorDaVez: number;
  /** Counts the turns: the same option drawn twice is news as well. */
  turn?: number;
  /** When the wheel began to turn, by the backend's clock: so it stops everywhere at once. */
  began?: number;
}

/** Stands for whose turn it is until somebody has given it back to the first. */
export const SOMEBODY_LEFT = -1;

/** Who came first turns first. */
export const byArrival = (one: RoulettePlayer, other: RoulettePlayer): number =>
  one.data - other.data || (one.uid < other.uid ? -1 : Number(one.uid > other.uid));

/** The place in the order of turns that a result names. */
export const turnOf = (result: Pick<RouletteResult, 'jogadorDaVez'> | undefined): number =>
  Math.max(0, result?.jogadorDaVez ?? 0);

export const afterTurn = (place: number, players: number): number => (place + 1 >= players ? 0 : place + 1);

type Dare = [
  text: string,
  color: string,
  result: Record<Language, string>,
  more?: Partial<Record<'ikon' | 'type', string>>,
];

const dares: Dare[] = [
  [
    'ALL IN',
    '#3f297e',
    { pt: 'Vire o copo', es: 'Bebe el vaso de un trago', en: 'Empty your glass' },
    { ikon: 'grade', type: 'allin' },
  ],
  [
    '1',
    '#1d61ac',
    { pt: 'Faça 10 poli-chinelos', es: 'Haz 10 saltos de tijera', en: 'Do 10 jumping jacks' },
    { type: 'quiz' },
  ],
  [
    '2',
    '#169ed8',
    { pt: 'Conte um segredo...', es: 'Cuenta un secreto...', en: 'Tell a secret...' },
    { type: 'quiz' },
  ],
  [
    '3',
    '#209b6c',
    { pt: 'Pule de um pé só 20x', es: 'Salta en un pie 20 veces', en: 'Hop on one foot 20 times' },
    { type: 'quiz' },
  ],
  [
    '4',
    '#60b236',
    { pt: 'Mande um beijo pra todos. ', es: 'Manda un beso a todos. ', en: 'Blow everybody a kiss. ' },
    { ikon: 'stars' },
  ],
  ['5', '#efe61f', { pt: 'Assobie uma música', es: 'Silba una canción', en: 'Whistle a song' }],
  [
    '6',
    '#f7a416',
    {
      pt: 'Fale coisas boas sobre alguém que você gosta. ',
      es: 'Di cosas buenas de alguien que te gusta. ',
      en: 'Say nice things about somebody you like. ',
    },
  ],
  [
    '7',
    '#e6471d',
    { pt: 'Bata palmas 30x', es: 'Da 30 palmadas', en: 'Clap 30 times' },
    { ikon: 'timer', type: 'time' },
  ],
  [
    '8',
    '#dc0936',
    { pt: 'Conte uma piada', es: 'Cuenta un chiste', en: 'Tell a joke' },
    { type: 'question' },
  ],
  ['9', '#e5177b', { pt: 'Beba 2 shots', es: 'Bebe 2 chupitos', en: 'Drink 2 shots' }],
  ['10', '#be107f', { pt: 'Rode de novo', es: 'Gira otra vez', en: 'Spin again' }],
  [
    '11',
    '#881f7e',
    {
      pt: 'Beba 1 shot e rode de novo',
      es: 'Bebe 1 chupito y gira otra vez',
      en: 'Drink 1 shot and spin again',
    },
    { ikon: 'replay', type: 'replay' },
  ],
];

/** What a wheel asks for that nobody has written dares for. */
export const defaultOptions = (language: Language): RouletteOption[] =>
  dares.map(([text, color, result, more]) => ({ color, text, ...more, result: result[language], id: '' }));

/** The options of a stored wheel; undefined where it has none that could be drawn. */
export function optionsIn(record: { options?: unknown } | undefined): RouletteOption[] | undefined {
  const stored = Array.isArray(record?.options) ? (record.options as Partial<RouletteOption>[]) : [];
  const options = stored.filter((option) => typeof option?.result === 'string' && option.result);
  if (!options.length) return undefined;
  return options.map(({ color, text, result, ...more }, place) => ({
    ...more,
    color: /^#[\da-f]{6}$/i.test(String(color)) ? color! : dares[place % dares.length]![1],
    text: String(text ?? place),
    result: result!,
  }));
}
