/*
 * Builds quest templates and stores them, together with one quest that is already under way.
 * `quest` takes a function that writes the texts through a `Script`, then numbers the jobs and
 * attaches the collected wording. The two templates here are built once, when the module loads;
 * `writeQuests` stores them and derives a user's begun copy from `welcome`.
 */
import type { JobDocument, QuestDocument } from '../../src/model/quests/records';
import type { Book } from './book';
import { Script } from './characters/script';
import { userRecord } from './people';
import { recipes } from './recipes';
import { rooms } from './rooms';
import { CHAIR_QUEST, STAFF_QUEST } from './story/ids';

/**
 * `id` and `group` are left to `quest`, which sets them for the whole list, so that a job can't
 * disagree with its quest.
 */
export type JobDraft = Omit<JobDocument, 'id' | 'group'>;

/** A quest's template; its texts are written with the script. */
export function quest(
  group: string,
  write: (script: Script) => Omit<QuestDocument, 'group' | 'jobs' | 'wording'> & { jobs: JobDraft[] },
): QuestDocument {
  const script = new Script();
  // The texts are said while `write` runs, so `script.wording` may be read only afterwards.
  // Callers take `say` out of the script, as in `({ say }) =>`, so it has to work without its
  // `this`.
  const { jobs, ...draft } = write(script);
  // A job's id is its place in the list: the three of `welcome` get 0, 1 and 2. The race's track
  // refers to its job by that number, so moving jobs about breaks such links.
  return {
    ...draft,
    group,
    completed: false,
    jobs: jobs.map((job, id) => ({ ...job, id, group, completed: false }) as JobDocument),
    wording: script.wording,
  };
}

/** How a company welcomes those who begin to work there. */
const welcome = quest(STAFF_QUEST, ({ say }) => ({
  name: say('Primeiro dia na equipe', 'Primer día en el equipo', 'First day on the team'),
  reward: { coins: 10, items: [{ recipe: recipes.cup }] },
  jobs: [
    {
      kind: 'gotoRoom',
      name: say('Conheça o Horizonte', 'Conoce el Horizonte', 'See the Horizonte'),
      description: say('É a porta amarela.', 'Es la puerta amarilla.', 'It’s behind the yellow door.'),
      nid: rooms.lounge,
      param: { room: rooms.lounge },
      actionPt: 10,
    },
    {
      kind: 'talkTo',
      name: say('Apresente-se à Sol', 'Preséntate a Sol', 'Introduce yourself to Sol'),
      description: say(
        'Ela fica perto do palco. Diga que é da equipe.',
        'Está cerca del escenario. Dile que eres del equipo.',
        'She’s by the stage. Tell her you’re on the team.',
      ),
      nid: 'sol',
      param: { nids: { sol: '' } },
      actionPt: 10,
    },
    {
      kind: 'check',
      name: say('Combinados da equipe', 'Los acuerdos del equipo', 'What we’ve agreed on'),
      description: say(
        'Marque os dois que valem para todo mundo.',
        'Marca los dos que valen para todos.',
        'Tick the two that go for everybody.',
      ),
      check: [
        {
          question: say('Cumprimentar quem chega', 'Saludar a quien llega', 'Say hello to whoever arrives'),
          answer: true,
          viewPt: 5,
        },
        {
          question: say('Falar por cima dos outros', 'Hablar encima de los demás', 'Talk over other people'),
          answer: false,
        },
        {
          question: say(
            'Devolver o que pegou emprestado',
            'Devolver lo prestado',
            'Return what you borrowed',
          ),
          answer: true,
          viewPt: 5,
        },
      ],
      maxCheck: 2,
      actionPt: 10,
    },
  ],
}));

/**
 * Three entries of the same recipe stand for three planks, the number that the stool's own recipe
 * asks for. If one changes, the other has to follow.
 */
const chair = quest(CHAIR_QUEST, ({ say }) => ({
  name: say('Minha primeira cadeira', 'Mi primera silla', 'My first chair'),
  reward: { items: [{ recipe: recipes.stool }] },
  jobs: [
    {
      kind: 'container',
      name: say('Junte a madeira', 'Junta la madera', 'Gather the wood'),
      description: say(
        'Leve três tábuas de cedro a Don Julián.',
        'Lleva tres tablas de cedro a Don Julián.',
        'Take three planks of cedar to Don Julián.',
      ),
      recipes: [{ recipeId: recipes.plank }, { recipeId: recipes.plank }, { recipeId: recipes.plank }],
      actionPt: 20,
    },
    {
      kind: 'talkTo',
      name: say('Encaixe as tábuas', 'Encaja las tablas', 'Joint the planks'),
      description: say(
        'Monte a cadeira com Don Julián. Ela é sua.',
        'Arma la silla con Don Julián. Es tuya.',
        'Build the chair with Don Julián. It’s yours.',
      ),
      nid: 'julian',
      param: { nids: { julian: '' } },
      actionPt: 20,
    },
  ],
}));

export function writeQuests(book: Book): void {
  // The welcome is stored twice, among the general quests and among those of its company; the
  // chair quest is stored only in the general place.
  book.document(`writs/${welcome.group}`, welcome);
  book.document(`company-writs/praca/writs/${welcome.group}`, welcome);
  book.document(`writs/${chair.group}`, chair);

  const started = book.minutesAgo(3 * 1440);
  // The reward stays with the template: the user's copy has no such field.
  const { reward: _, ...copy } = welcome;
  const [first, ...rest] = copy.jobs;
  // Spreading the first job makes a new object, so the template keeps its `completed: false`. The
  // job ended 600,000 milliseconds, or ten minutes, after the start, and its `actionPt` of 10 are
  // the points so far.
  book.document(`user-writs/amara/writs/${welcome.group}`, {
    ...copy,
    company: 'praca',
    dateStart: started,
    jobs: [{ ...first, completed: true, dateEnd: started + 600_000 }, ...rest],
    myPoints: 10,
    totalPoints: 30,
  });
  const { full_name, profile_picture } = userRecord('amara');
  // Points and total repeat those of the user's copy and have to be changed along with them.
  // `company-writ`, in the singular, is a different collection from the `company-writs` used
  // above.
  book.document(`company-writ/${welcome.group}/users/amara`, {
    uid: 'amara',
    full_name,
    profile_picture,
    group: welcome.group,
    company: 'praca',
    points: 10,
    totalPoints: 30,
  });
}
