/*
 * Keeps the people of the demo world in one list and derives from it what other seeds need: full
 * user records, public profiles, e-mail addresses and login accounts. Records are built anew from
 * the list at each call and not read from the book, so other seeds can ask for a person before
 * writePeople has run. A uid that is not in the list throws, which stops the seed at a misspelt
 * name.
 */
import { publicProfile, type Language, type UserRecord } from '../../src/model/user';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';
import type { SeedAccount } from './types';
import { visitorOf } from './figures';

interface Person {
  /**
   * Has to be unique, as it is the document's key, the username and the first part of the e-mail
   * address. Other seeds refer to people by it.
   */
  uid: string;
  /** Like everybody who signs up they look as guests do, and not like a character of the rooms. */
  figure: number;
  name: string;
  sex: 'M' | 'F';
  lang: Language;
  bio: string;
  neighbour: string;
  /**
   * Year, month and day with leading zeros. Date.parse reads this form as midnight UTC, so west of
   * Greenwich the local date of the stored time is the day before.
   */
  birthday: string;
  points: number;
  /**
   * The level is worked out from this number by levelOf and is not kept here, so the two can't
   * drift apart.
   */
  popularity: number;
  /**
   * Goes to the demo account only; the user record leaves it out.
   */
  note?: string;
  instagram?: string;
  company?: string;
}

/** The people who live in the demo world. */
export const people: readonly Person[] = [
  {
    uid: 'helena',
    figure: 23,
    name: 'Helena Duarte',
    sex: 'F',
    lang: 'pt',
    bio: 'Cuido da praça desde o primeiro banco. Se algo não funcionar, me chama. Se funcionar, me chama também: a gente toma um café.',
    neighbour: 'Santa Teresa, Rio de Janeiro',
    birthday: '1984-05-17',
    points: 1240,
    popularity: 3100,
    note: 'administers the default world',
    instagram: 'https://www.instagram.com/helena.na.praca',
    company: 'praca',
  },
  {
    uid: 'tomas',
    figure: 14,
    name: 'Tomás Ribeiro',
    sex: 'M',
    lang: 'pt',
    bio: 'Barista, três filhos, um gato. Torro o café na quinta-feira e aceito opiniões até sexta.',
    neighbour: 'Bonfim, Porto',
    birthday: '1961-11-02',
    points: 860,
    popularity: 1700,
    note: 'works at the café',
    company: 'praca',
  },
  {
    uid: 'beatriz',
    figure: 3,
    name: 'Beatriz Antunes',
    sex: 'F',
    lang: 'pt',
    bio: 'Ilustradora. Desenho gente esperando ônibus, cachorros com opinião e, às quartas, quem sentar na minha frente.',
    neighbour: 'Bixiga, São Paulo',
    birthday: '1992-03-28',
    points: 540,
    popularity: 2250,
    instagram: 'https://www.instagram.com/bia.desenha.tudo',
  },
  {
    uid: 'caio',
    figure: 4,
    name: 'Caio Fernandes',
    sex: 'M',
    lang: 'pt',
    bio: 'Violão de sete cordas e pouca vergonha. Toco no Horizonte toda sexta, chova ou faça sol lá fora.',
    neighbour: 'Recife Antigo, Recife',
    birthday: '1995-08-09',
    points: 410,
    popularity: 1480,
  },
  {
    uid: 'lucia',
    figure: 21,
    name: 'Lucía Ortega',
    sex: 'F',
    lang: 'es',
    bio: 'Arquitecta de día, vecina a tiempo completo. Me interesan las plazas, las sombras y los bancos bien puestos.',
    neighbour: 'Ruzafa, Valencia',
    birthday: '1988-01-14',
    points: 720,
    popularity: 900,
  },
  {
    uid: 'mateo',
    figure: 16,
    name: 'Mateo Quispe',
    sex: 'M',
    lang: 'es',
    bio: 'Carpintero. En el taller hay café, viruta y siempre una silla a medio terminar. Pasen sin llamar.',
    neighbour: 'San Blas, Cusco',
    birthday: '1991-06-24',
    points: 1010,
    popularity: 1320,
    note: 'runs the workshop and its company',
    company: 'feitoamao',
  },
  {
    uid: 'samira',
    figure: 19,
    name: 'Samira Haddad',
    sex: 'F',
    lang: 'es',
    bio: 'Encuaderno libros y horneo baklava, a veces el mismo día. Si encontrás azúcar entre las páginas, fui yo.',
    neighbour: 'Almagro, Buenos Aires',
    birthday: '1990-09-30',
    points: 380,
    popularity: 1950,
  },
  {
    uid: 'kenji',
    figure: 0,
    name: 'Kenji Morita',
    sex: 'M',
    lang: 'es',
    bio: 'Diseño juegos de mesa y los pruebo con quien se deje. Busco cuatro personas para los jueves por la noche.',
    neighbour: 'Jesús María, Lima',
    birthday: '1993-12-05',
    points: 290,
    popularity: 640,
    company: 'feitoamao',
  },
  {
    uid: 'amara',
    figure: 13,
    name: 'Amara Okafor',
    sex: 'F',
    lang: 'en',
    bio: 'Data journalist. I count things for a living and lose count of everything else. Ask me about city buses.',
    neighbour: 'Peckham, London',
    birthday: '1991-04-11',
    points: 655,
    popularity: 1120,
  },
  {
    uid: 'malik',
    figure: 2,
    name: 'Malik Johnson',
    sex: 'M',
    lang: 'en',
    bio: 'Sound engineer. If the stage sounds good, you won’t notice me. If it doesn’t, I’m the one running.',
    neighbour: 'Stokes Croft, Bristol',
    birthday: '1982-07-19',
    points: 475,
    popularity: 780,
    company: 'praca',
  },
  {
    uid: 'grace',
    figure: 12,
    name: 'Grace Lindqvist',
    sex: 'F',
    lang: 'en',
    bio: 'I taught seventh-grade science for thirty years. Now I grow too many tomatoes and trade seedlings for stories.',
    neighbour: 'Longfellow, Minneapolis',
    birthday: '1958-10-22',
    points: 330,
    popularity: 560,
  },
  {
    uid: 'noah',
    figure: 10,
    name: 'Noah Bennett',
    sex: 'M',
    lang: 'en',
    bio: 'New here. Mostly here for the board games, staying for the coffee.',
    neighbour: 'Kensington Market, Toronto',
    birthday: '1998-02-03',
    points: 60,
    popularity: 90,
    note: 'has no contacts and an empty bag',
  },
];

/**
 * Does not check that the person exists. The user record and the account both call it, so their
 * addresses match.
 */
export function emailOf(uid: string): string {
  return `${uid}@mundareu.example`;
}

export function userRecord(uid: string): UserRecord {
  const person = people.find((someone) => someone.uid === uid);
  // Without this, a wrong uid would fail further down with a message that doesn't name it.
  if (!person) throw new Error(`Nobody is called ${uid}.`);
  const { figure, name, sex, lang, bio, neighbour, birthday, points, popularity, instagram, company } =
    person;
  // A person without a company gets no such key at all, while a missing instagram becomes an empty
  // string. The fields of visitorOf are spread in the middle: a key written after them wins over
  // theirs, one written before them loses. Months count from 0 in Date.UTC, so the 2 is March.
  return {
    uid,
    email: emailOf(uid),
    full_name: name,
    username: uid,
    ...(company && { company }),
    status: 0,
    userPolicyChecked: true,
    userPolicyCheckdTime: Date.UTC(2024, 2, 1),
    sex,
    ...visitorOf(figure),
    avatarVersion: 4,
    avatarConfig: {},
    bio,
    phone: '',
    birthdate: Date.parse(birthday),
    street: '',
    complement: '',
    instagram: instagram ?? '',
    linkedIn: '',
    lang,
    hair: 'black',
    bodyColor: 'white',
    event: DEFAULT_WORLD,
    room: DEFAULT_ROOM,
    space: 0,
    tutorial: uid === 'noah' ? false : 1,
    neighbour,
    vippoints: points,
    popularity,
    popularityLevel: levelOf(popularity),
    token: '',
    fcmToken: '',
  };
}

/** What copies of the record in other places hold. */
export function profileOf(uid: string): UserRecord {
  // Starts from the full record, so a change to a person reaches the copies as well when the seed
  // is written again, and an unknown uid throws here too.
  return publicProfile(userRecord(uid));
}

/** The next level needs 1000 points, and twice as many each time. */
function levelOf(popularity: number): number {
  // Levels begin at 1000, 2000, 4000 and so on. For 3100, log2(3.1) is about 1.63, plus 1 and
  // rounded down gives 2, so the level is 3. Exactly 1000 gives level 2. Below that the sum rounds
  // to 0 or less, and the maximum holds it at 0: 900 and 90 are both level 1, and so is 0, whose
  // logarithm is minus infinity. A negative number would give NaN.
  return 1 + Math.max(0, Math.floor(Math.log2(popularity / 1000) + 1));
}

/**
 * Built once, when the module loads. The note is left out where there is none, so that no
 * undefined value gets into the account.
 */
export const demoAccounts = people.map(({ uid, name, note }): SeedAccount => ({
  uid,
  email: emailOf(uid),
  name,
  ...(note && { note }),
}));

export function writePeople(book: Book): void {
  book.accounts.push(...demoAccounts);
  for (const { uid } of people) book.document(`users/${uid}`, userRecord(uid));
}
