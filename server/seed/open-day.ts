import type { EventOnAppBean } from '../../src/model/agenda';
import { platform } from '../../src/model/platform';
import type { Documents, Fields } from '../contracts';
import type { Book } from './book';
import { profileOf } from './people';
import { rooms } from './rooms';
import { pictureOf } from './things';

const ID = 'dia-aberto';
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** The stage, and where those go who find it full. */
const halls = { first: '1644803653195', second: '1644803653196' };

interface Talk {
  /** The hour at which it begins; it goes on until the next one. */
  from: number;
  name: string;
  who: string;
  text: string;
  where?: string;
}

/** All round the clock, so that there is something to see whenever somebody comes. */
const talks: Talk[] = [
  { from: 0, name: 'Rádio da madrugada', who: 'malik', text: 'Discos lentos e pedidos de quem não dorme.' },
  { from: 3, name: 'O pão das quatro', who: 'samira', text: 'A massa descansa, a gente conversa.' },
  { from: 6, name: 'Café com a praça', who: 'tomas', text: 'Como se torra um grão, e quem varre o quê.' },
  {
    from: 9,
    name: 'Sombras que convidam',
    who: 'lucia',
    text: 'Onde pôr um banco para que alguém se sente.',
  },
  {
    from: 11,
    name: 'Uma cadeira em uma hora',
    who: 'mateo',
    text: 'Três ripas, oito encaixes, nenhum prego.',
    where: rooms.workshop,
  },
  {
    from: 13,
    name: 'A praça em números',
    who: 'amara',
    text: 'Quem passa, quem fica, e o que os faz ficar.',
  },
  {
    from: 15,
    name: 'Desenhar de pé',
    who: 'beatriz',
    text: 'Cinco minutos, um lápis, um vizinho.',
    where: rooms.plaza,
  },
  {
    from: 17,
    name: 'Jogos que cabem no bolso',
    who: 'kenji',
    text: 'Regras em um guardanapo, risadas à parte.',
  },
  { from: 19, name: 'Violão de sete cordas', who: 'caio', text: 'O que a sétima faz quando ninguém olha.' },
  {
    from: 21,
    name: 'Boa noite, praça',
    who: 'helena',
    text: 'O que aprendemos hoje, e o que fica para amanhã.',
  },
];

/** The Horizonte's own hall, furnished twice. What is on the stage is shown to everybody who looks on. */
function writeHalls(book: Book): void {
  const { wording: _, ...lounge } = book.documents.get(`rooms/${rooms.lounge}`)!;
  for (const [position, id] of Object.values(halls).entries())
    book.document(`rooms/${id}`, {
      ...lounge,
      id,
      roomName: `Auditório ${position + 1}`,
      name: `auditorio-${position + 1}`,
      description: 'Um palco, quarenta lugares e uma boa acústica.',
      key: `Chave do auditório ${position + 1}`,
      video: '/assets/films/dusk.webm',
    });
}

/** A day of talks by the people of the square, which is today. */
export function writeOpenDay(book: Book): void {
  writeHalls(book);
  const room = (...ids: string[]) =>
    ids.map((id) => {
      const { roomName = '', roomLimit } = book.documents.get(`rooms/${id}`)!;
      return { id, roomName, roomLimit } as never;
    });
  const person = (uid: string) => {
    const { full_name, profile_picture } = profileOf(uid);
    return { uid, full_name, profile_picture } as never;
  };
  const day: EventOnAppBean = {
    id: ID,
    name: 'Dia aberto',
    description: 'Vinte e quatro horas de conversas com quem faz a praça. Entre quando quiser.',
    attractions: 'Café, madeira, música, jogos',
    start: book.daysAhead(0, 0),
    end: book.daysAhead(1, 0),
    color: '#1f3fd1',
    company: platform.company,
    speakers: [...new Set(talks.map(({ who }) => who))].map(person),
    organizers: [person('helena')],
    rooms: room(halls.first),
    icon: pictureOf('coffee'),
  };
  book.document(`eventOnApp/${ID}`, day);
  talks.forEach(({ from, name, who, text, where }, position) => {
    const id = `${ID}-${position + 1}`;
    const talk: EventOnAppBean = {
      id,
      father: ID,
      name,
      description: text,
      start: book.daysAhead(0, from),
      end: book.daysAhead(0, talks[position + 1]?.from ?? 24),
      speaker: [person(who)],
      organizer: [person('helena')],
      rooms: where ? room(where) : room(halls.first, halls.second),
    };
    book.document(`eventOnApp/${id}`, talk);
  });
}

/** The open day is always today: once it is over, it and its talks take place on the next one. */
export function keepOpenDay(documents: Documents): void {
  const keep = async () => {
    const day = await documents.get(`eventOnApp/${ID}`);
    const late = Date.now() - Number(day?.end);
    if (!(late >= 0)) return;
    const days = Math.floor(late / DAY) + 1;
    const talks = await documents.query('eventOnApp', { where: [['father', '==', ID]] });
    for (const [id, record] of [...talks, [ID, day!] as const])
      await documents.update(`eventOnApp/${id}`, movedBy(days, record));
  };
  const run = () =>
    void keep().catch((error: unknown) => console.error('The open day was not moved:', error));
  run();
  setInterval(run, MINUTE).unref();
}

/** The same hours on another day, whatever the clocks do in between. */
function movedBy(days: number, { start, end }: Fields): Fields {
  const moved = (time: unknown) => {
    const date = new Date(Number(time));
    return date.setDate(date.getDate() + days);
  };
  return { start: moved(start), end: moved(end) };
}
