/*
 * Turns a hand-written list of events into records of the book, one for each event and one for
 * each of its activities, side by side under `eventOnApp`. The plans hold only day offsets, uids
 * and room ids, which `writeAgenda` resolves into dates, people and rooms as it writes. Rooms are
 * read back from the book, so they have to be written before the agenda. At the end one activity
 * is copied into a person's calendar.
 */
import { agendaPerson, agendaRoom, withPeople, type EventOnAppBean } from '../../src/model/agenda';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { profileOf } from './people';
import { rooms } from './rooms';
import { pictureOf } from './things';

interface Activity {
  name: string;
  /**
   * A uid, resolved through `profileOf` when the record is written.
   */
  who: string;
  /** Counted from the day on which the world begins. */
  day: number;
  where: string;
  text: string;
}

/**
 * The omitted fields are worked out on writing from the short forms below. Whatever else a plan
 * holds, such as its colour or icon, goes into the event's record as it stands.
 */
interface Plan extends Omit<EventOnAppBean, 'start' | 'end' | 'speakers' | 'organizers' | 'rooms'> {
  /**
   * Days below zero lie in the past: [-20, 9] to [-20, 13] is over when the world begins, while
   * [-2, 15] to [12, 19] is already under way.
   */
  from: [day: number, hour: number];
  to: [day: number, hour: number];
  speaks: string[];
  organises: string;
  where: string;
  activities: Activity[];
}

/**
 * Order counts for activities, since their ids are numbered in the order they stand here. Putting
 * another before the first one changes which activity the calendar entry at the end copies.
 */
const plans: Plan[] = [
  {
    id: 'semana-feito-a-mao',
    name: 'Semana do feito à mão',
    description: 'Cinco noites, cinco pessoas que sabem fazer alguma coisa muito bem.',
    attractions: 'Madeira, papel, som, pão e jogos',
    ...{ from: [0, 9], to: [6, 23], color: '#e07a5f', company: 'praca', icon: pictureOf('hammer') },
    ...{ speaks: ['mateo', 'beatriz', 'malik'], organises: 'helena', where: rooms.lounge },
    activities: [
      {
        ...{ name: 'Una silla en una tarde', who: 'mateo', day: 1, where: rooms.workshop },
        text: 'Trae ropa que se pueda ensuciar.',
      },
      {
        ...{ name: 'Retratos de cinco minutos', who: 'beatriz', day: 2, where: rooms.plaza },
        text: 'Traga um lápis e alguém que saiba ficar parado.',
      },
      {
        ...{ name: 'What does a room sound like?', who: 'malik', day: 3, where: rooms.lounge },
        text: 'Bring headphones and something that rattles.',
      },
    ],
  },
  {
    id: 'sextas-no-horizonte',
    name: 'Sextas no Horizonte',
    description: 'Microfone aberto, som do Malik, violão do Caio. Quem toca escolhe a próxima.',
    ...{ from: [9, 18], to: [9, 23], color: '#3d5a98', company: 'praca', icon: pictureOf('guitar') },
    ...{ speaks: ['caio', 'malik'], organises: 'malik', where: rooms.lounge },
    activities: [
      {
        ...{ name: 'Passagem de som', who: 'malik', day: 9, where: rooms.lounge },
        text: 'Chegue cedo e traga o seu cabo.',
      },
      {
        ...{ name: 'Palco aberto', who: 'caio', day: 9, where: rooms.lounge },
        text: 'Três músicas para cada um, aplausos para todos.',
      },
    ],
  },
  {
    id: 'feira-de-mudas',
    name: 'Feira de mudas',
    description: 'A Grace traz os tomates. Traga o que brotou na sua janela.',
    attractions: 'Mudas, sementes, café',
    ...{ from: [16, 10], to: [16, 17], color: '#81b29a', company: 'praca', icon: pictureOf('seeds') },
    ...{ speaks: ['grace'], organises: 'tomas', where: rooms.plaza, activities: [] },
  },
  {
    id: 'mutirao-das-arvores',
    name: 'Mutirão das árvores',
    description: 'Regamos, podamos e pusemos nome em cada uma.',
    ...{ from: [-20, 9], to: [-20, 13], color: '#4f772d', company: 'praca', icon: pictureOf('plant') },
    ...{ speaks: ['tomas', 'grace'], organises: 'helena', where: rooms.plaza, activities: [] },
  },
  {
    id: 'primera-silla',
    name: 'Tu primera silla, en cuatro tardes',
    description: 'Cuatro encuentros, una silla que aguanta.',
    ...{ from: [-2, 15], to: [12, 19], color: '#b5651d', company: 'feitoamao', icon: pictureOf('chair') },
    ...{ speaks: ['mateo', 'samira'], organises: 'kenji', where: rooms.workshop },
    activities: [
      {
        ...{ name: 'Elegir la madera', who: 'mateo', day: 0, where: rooms.workshop },
        text: 'Golpéala con los nudillos y escucha.',
      },
      {
        ...{ name: 'Lijar y probar', who: 'mateo', day: 12, where: rooms.workshop },
        text: 'Quien la hizo se sienta primero.',
      },
    ],
  },
  {
    id: 'noche-de-juegos',
    name: 'Noche de juegos de Kenji',
    description: 'Cuatro mesas, cuatro prototipos y mucha sinceridad.',
    ...{ from: [8, 19], to: [8, 23], color: '#7a3fc4', company: 'feitoamao', icon: pictureOf('dice') },
    ...{ speaks: ['kenji'], organises: 'mateo', where: rooms.workshop, activities: [] },
  },
];

/** What the companies have planned, and what has been. */
export function writeAgenda(book: Book): void {
  const person = (uid: string) => agendaPerson(profileOf(uid));
  // The cast lets a missing record through as undefined, so a wrong room id shows only in what
  // `agendaRoom` makes of it.
  const room = (id: string) => agendaRoom(book.documents.get(`rooms/${id}`) as unknown as RoomRecord);
  // Counts up by one for each activity across all events: the first plan's three get ids ending in
  // 000, 001 and 002, and the second plan goes on with 003.
  let made = 1709310000000;
  for (const { from, to, speaks, organises, where, activities, ...event } of plans) {
    const record: EventOnAppBean = {
      ...event,
      start: book.daysAhead(...from),
      end: book.daysAhead(...to),
      speakers: speaks.map(person),
      organizers: [person(organises)],
      rooms: [room(where)],
    };
    book.document(`eventOnApp/${event.id}`, withPeople(record));
    for (const { name, who, day, where: place, text: description } of activities) {
      // Each activity runs from 19 to 21 on its own day, whatever the hours of its event. `father`
      // ties it to that event, whose organiser it shares, but speaker and room are its own.
      const activity: EventOnAppBean = {
        ...{ id: String(made++), father: event.id, name, description },
        ...{ start: book.daysAhead(day, 19), end: book.daysAhead(day, 21) },
        ...{ speaker: [person(who)], organizer: [person(organises)], rooms: [room(place)] },
      };
      book.document(`eventOnApp/${activity.id}`, withPeople(activity));
    }
  }
  // Has to come after the loop, which creates this record as the first activity of the first plan.
  // The id stands here twice and must match where `made` starts.
  book.document('userCalendar/lucia/calendar/1709310000000', book.documents.get('eventOnApp/1709310000000')!);
}
