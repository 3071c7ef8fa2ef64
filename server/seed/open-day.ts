import { agendaPerson, agendaRoom, withPeople, type EventOnAppBean } from '../../src/model/agenda';
import type { Spot } from '../../src/model/place-file';
import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { Documents, Fields } from '../contracts';
import type { RoomRecord } from '../../src/model/room';
import { SHOW } from '../standins/live';
import type { Book } from './book';
import { action, putInto, saying, standing, type Words } from './items';
import { profileOf } from './people';
import { place3D, rooms } from './rooms';
import { pictureOf } from './things';
import { FAIR } from './worlds';

const ID = 'dia-aberto';
const STANDS = { day: '1644803653197', show: '1644803653198' };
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
}

/** On the stage all round the clock, so that there is something to see whenever somebody comes. */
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

/** Two halls by the Horizonte, one red and one blue. What is on the stage is shown to everybody who looks on. */
function writeHalls(book: Book): void {
  const { wording: _, ...lounge } = book.documents.get(`rooms/${rooms.lounge}`)!;
  for (const [position, id] of Object.values(halls).entries())
    book.document(`rooms/${id}`, {
      ...lounge,
      ...place3D(position ? 'theatre-blue' : 'theatre'),
      id,
      roomName: `Auditório ${position + 1}`,
      name: `auditorio-${position + 1}`,
      description: 'Um palco, quarenta lugares e uma boa acústica.',
      key: `Chave do auditório ${position + 1}`,
      video: SHOW,
    });
}

/** Where people come into the square they see what is on: the open day, and a show in the workshop. */
function writeStands(book: Book): void {
  const stand = (objectId: string, name: string, spot: Spot, link: string, words: Words) =>
    putInto(
      book,
      rooms.plaza,
    )({
      ...standing(spot, 0.9, 0.6, 1.6),
      ...{ objectId, name, collision: true },
      model: '/assets/furniture/picture-stand.glb',
      thumbnail: '/assets/furniture/picture-stand.webp',
      triggers: { onClick: [action('openLink', { link, reload: true })], onClose: [saying(words, 2.1, 4.2)] },
    });
  stand(
    STANDS.day,
    'Dia aberto',
    { x: 6.5, y: 10.5, z: 0, yaw: -2.3 },
    `/eventdashboard/${DEFAULT_WORLD}?evt=${ID}`,
    {
      pt: 'Hoje é dia aberto.\nVeja o que está passando!',
      es: 'Hoy es día abierto.\n¡Mira lo que hay ahora!',
      en: 'It’s open day today.\nSee what’s on!',
    },
  );
  stand(
    STANDS.show,
    'Feito à mão · Hecho a mano',
    { x: 8.9, y: 9.8, z: 0, yaw: -2 },
    `/gameevent/${FAIR}?${new URLSearchParams({ room: rooms.workshop, event: FAIR })}`,
    {
      pt: 'A oficina está ao vivo.\nAplauda de lá!',
      es: 'El taller está en vivo.\n¡Aplaude desde allí!',
      en: 'The workshop is live.\nClap along!',
    },
  );
}

/** A day of talks by the people of the square, which is today. */
export function writeOpenDay(book: Book): void {
  writeHalls(book);
  writeStands(book);
  const room = (...ids: string[]) =>
    ids.map((id) => agendaRoom(book.documents.get(`rooms/${id}`) as unknown as RoomRecord));
  const person = (uid: string) => agendaPerson(profileOf(uid));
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
  book.document(`eventOnApp/${ID}`, withPeople(day));
  talks.forEach(({ from, name, who, text }, position) => {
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
      rooms: room(halls.first, halls.second),
    };
    book.document(`eventOnApp/${id}`, withPeople(talk));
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
