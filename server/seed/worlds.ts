/*
 * Writes two events, the default world and a fair, and then what ties people to them: memberships
 * in both, and skill values in the default world alone. The id of each event is part of the path
 * of everything that belongs to it. Skills are defined once here; the world carries the
 * definitions whole, and each person's document repeats them with a value.
 */
import { EventBean, type EventDocument, type SkillDefinition } from '../../src/model/event';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { SHOW } from '../standins/live';
import type { Book } from './book';
import { people, profileOf } from './people';
import { placeFiles } from './places';
import { pictureOf, tokens } from './things';

/** A week of workshops in the same rooms. */
export const FAIR = '1709251200000';

/**
 * The `id` is what `skillsWith` looks values up by. The Portuguese wording repeats `name` and
 * `description` letter for letter, so a change to one belongs in the other too.
 */
const skills: SkillDefinition[] = [
  {
    id: 1,
    name: 'Café',
    thumbnail: pictureOf('coffee'),
    description: 'Moer, coar e servir sem queimar a língua de ninguém.',
    wording: [
      { pt: 'Café', es: 'Café', en: 'Coffee' },
      {
        pt: 'Moer, coar e servir sem queimar a língua de ninguém.',
        es: 'Moler, colar y servir sin quemarle la lengua a nadie.',
        en: 'Grind, brew and serve without burning anybody’s tongue.',
      },
    ],
    tokenId: tokens.coffee,
  },
  {
    id: 2,
    name: 'Marcenaria',
    thumbnail: pictureOf('hammer'),
    description: 'Medir duas vezes, cortar uma.',
    wording: [
      { pt: 'Marcenaria', es: 'Carpintería', en: 'Woodwork' },
      {
        pt: 'Medir duas vezes, cortar uma.',
        es: 'Medir dos veces, cortar una.',
        en: 'Measure twice, cut once.',
      },
    ],
    tokenId: tokens.wood,
  },
  {
    id: 3,
    name: 'Jardinagem',
    thumbnail: pictureOf('seeds'),
    description: 'Terra, água e paciência, nessa ordem.',
    wording: [
      { pt: 'Jardinagem', es: 'Jardinería', en: 'Gardening' },
      {
        pt: 'Terra, água e paciência, nessa ordem.',
        es: 'Tierra, agua y paciencia, en ese orden.',
        en: 'Soil, water and patience, in that order.',
      },
    ],
    tokenId: tokens.garden,
  },
];

export function writeWorlds(book: Book): void {
  // The bean's defaults are spread first so that the fields below replace them; spread last, they
  // would undo these. The start lies an hour back, so the world is already open when the seed is
  // written, and the end is about ten years off.
  const home: EventDocument = {
    ...new EventBean(),
    id: DEFAULT_WORLD,
    code: 'praca',
    name: 'Praça da Fonte',
    shortDescription: 'Uma praça, um café, um palco e uma oficina. Entre e puxe uma cadeira.',
    description:
      'A praça fica aberta dia e noite. De manhã o Tomás torra café, à tarde a oficina cheira a madeira e, às sextas, tem música no Horizonte. Quem chega perto escuta a conversa; quem se afasta, o chafariz.',
    attractions: 'Café, música ao vivo, oficina de marcenaria, jogos de mesa',
    isWorld: true,
    avatarVersion: 4,
    teleEvent: false,
    gameEvent: true,
    room: DEFAULT_ROOM,
    company: 'praca',
    promoter: 'helena',
    admins: ['helena'],
    thumbnail: placeFiles('plaza').thumbnail,
    icon: pictureOf('house'),
    dateStart: book.minutesAgo(60),
    dateEnd: book.daysAhead(3650),
    skills,
  };
  // Starts two days after seeding, so a new data folder shows it as still to come. Its skills are
  // empty, and accordingly nobody gets a `userSkills` document for it.
  const fair: EventDocument = {
    ...new EventBean(),
    id: FAIR,
    code: 'feito-a-mano',
    name: 'Feito à mão · Hecho a mano',
    shortDescription: 'Cinco noites de oficinas com quem faz: madeira, papel, som e pão.',
    description:
      'Cada noche, una persona enseña lo que sabe hacer con las manos. No hace falta experiencia. Los materiales se dejan en la puerta del taller; las preguntas, en cualquier momento.',
    attractions: 'Carpintería con Mateo, ilustración con Beatriz, sonido en vivo con Malik',
    benefits: 'Materiais incluídos',
    avatarVersion: 4,
    gameEvent: true,
    hls: SHOW,
    room: '1644803653160',
    company: 'feitoamao',
    promoter: 'mateo',
    admins: ['helena', 'mateo'],
    thumbnail: placeFiles('workshop').thumbnail,
    icon: pictureOf('hammer'),
    dateStart: book.daysAhead(2),
    dateEnd: book.daysAhead(7, 23),
    skills: [],
  };
  book.document(`events/${home.id}`, home);
  book.document(`events/${fair.id}`, fair);
  // Everybody in `people` belongs to the default world, so a person added there joins without a
  // change here.
  for (const { uid } of people) book.document(`loveOnEvent/${home.id}/users/${uid}`, member(home, uid));
  // Membership is separate from administration: helena is among the fair's admins but not in this
  // list.
  for (const uid of ['mateo', 'beatriz', 'malik', 'lucia']) {
    book.document(`loveOnEvent/${fair.id}/users/${uid}`, member(fair, uid));
  }
  // Keys are skill ids and their order doesn't matter: this gives Marcenaria 64, Café 18 and
  // Jardinagem 7.
  book.document(`userSkills/${home.id}/users/mateo`, skillsWith({ 2: 64, 1: 18, 3: 7 }));
  book.document(`userSkills/${home.id}/users/tomas`, skillsWith({ 1: 71, 2: 5, 3: 0 }));
  book.document(`userSkills/${home.id}/users/grace`, skillsWith({ 1: 12, 2: 0, 3: 55 }));
}

/** Somebody as joining an event leaves them there. */
function member({ id, room }: EventDocument, uid: string): object {
  // The profile goes first so that `event` and `room` are those of the event joined. The id is
  // stored as text.
  return { ...profileOf(uid), event: String(id), room };
}

/**
 * Goes through the definitions, not the values: a skill without a value gets 0, and a value whose
 * id no skill has is dropped. `tokenId` is left out of the copy. The copy is shallow, so its
 * `wording` is the same array as the definition's.
 */
function skillsWith(values: Record<number, number>): object {
  return Object.fromEntries(
    skills.map(({ tokenId: _, ...skill }) => [
      String(skill.id),
      { ...skill, value: values[Number(skill.id)] ?? 0 },
    ]),
  );
}
