import type { JobDocument, QuestDocument } from '../../src/model/quests/records';
import type { Book } from './book';
import { userRecord } from './people';
import { recipes } from './recipes';
import { rooms } from './rooms';

type JobDraft = Omit<JobDocument, 'id' | 'group'>;

function quest(group: string, name: string, jobs: JobDraft[]): QuestDocument {
  return {
    group,
    name,
    completed: false,
    jobs: jobs.map((job, id) => ({ ...job, id, group, completed: false }) as JobDocument),
  };
}

const welcome = quest('boas-vindas', 'Boas-vindas à praça', [
  {
    kind: 'gotoRoom',
    name: 'Conheça o Horizonte',
    description: 'A porta fica ao lado do café.',
    nid: rooms.lounge,
    param: { room: rooms.lounge },
    actionPt: 10,
  },
  {
    kind: 'talkTo',
    name: 'Fale com Sol',
    description: 'Ela está sempre perto do palco.',
    nid: 'sol',
    param: { nids: { sol: '' } },
    actionPt: 10,
  },
  {
    kind: 'check',
    name: 'Combinados da praça',
    description: 'Marque o que vale para todo mundo.',
    check: [
      { question: 'Cumprimentar quem chega', answer: true, viewPt: 5, onSuccess: 'Isso! Um oi muda o dia.' },
      { question: 'Falar por cima dos outros', answer: false, onFail: 'Melhor esperar a vez.' },
      { question: 'Devolver o que pegou emprestado', answer: true, viewPt: 5 },
    ],
    maxCheck: 2,
    callCell: true,
    actionPt: 10,
  },
]);

const chair = quest('primera-silla', 'Mi primera silla', [
  {
    kind: 'container',
    name: 'Junta la madera',
    description: 'Deja tres tablas de cedro en la caja del taller.',
    recipes: [{ recipeId: recipes.plank }, { recipeId: recipes.plank }, { recipeId: recipes.plank }],
    actionPt: 20,
  },
  {
    kind: 'talkTo',
    name: 'Muéstrasela a Don Julián',
    description: 'Él dirá si cojea.',
    nid: 'julian',
    param: { nids: { julian: '' } },
    actionPt: 20,
  },
]);

export function writeQuests(book: Book): void {
  book.document(`writs/${welcome.group}`, welcome);
  book.document(`company-writs/VANTORA/writs/${welcome.group}`, welcome);
  book.document(`company-writs/feitoamao/writs/${chair.group}`, chair);

  const started = book.minutesAgo(3 * 1440);
  const [first, ...rest] = welcome.jobs;
  book.document(`user-writs/amara/writs/${welcome.group}`, {
    ...welcome,
    dateStart: started,
    jobs: [{ ...first, completed: true, dateEnd: started + 600_000 }, ...rest],
    myPoints: 10,
    totalPoints: 40,
  });
  const { full_name, profile_picture } = userRecord('amara');
  book.document(`company-writ/${welcome.group}/users/amara`, {
    uid: 'amara',
    full_name,
    profile_picture,
    group: welcome.group,
    company: 'VANTORA',
    points: 10,
    totalPoints: 40,
  });
}
