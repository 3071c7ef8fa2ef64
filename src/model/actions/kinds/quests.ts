/*
 * Describes the action that gives a quest, marks one of its steps or checks a step. The fields
 * depend on one another: `kind` decides whether `test` applies, and `writ` must be chosen before
 * `job` is asked for. After the fields are read, `settle` brings `test` into line with `kind`.
 */
import { say } from '../fields/field';
import { choice, flag, pick } from '../fields/fields';
import { inRange } from '../fields/read';
import { record } from '../record';

/**
 * Among an item's click actions it is stored under its own key, at place 11. In the second-level
 * menu it is stored as 'writSecondAction', at place 6.
 */
export const writAction = record({
  caption: say('Seguir uma missão', 'Seguir una misión', 'Go on with a quest'),
  names: ['Missões', 'Missão'],
  line: say(
    'Dá uma missão ou marca um passo dela.',
    'Da una misión o marca un paso.',
    'Gives a quest or marks one of its steps.',
  ),
  icon: 'quest',
  menus: { onClick: 11 },
  second: { kind: 'writSecondAction', menu: 6 },
  fields: {
    kind: choice(
      say('O que acontece', 'Qué pasa', 'What happens'),
      {
        give: say('Dá a missão', 'Da la misión', 'Gives the quest'),
        associate: say('Marca o passo', 'Marca el paso', 'Marks the step'),
        test: say('Confere o passo', 'Comprueba el paso', 'Checks the step'),
      },
      { missing: 'give' },
    ),
    test: flag(say('E confere em seguida', 'Y comprueba después', 'And checks it afterwards'), {
      // The flag adds a check to marking a step. It is a different thing from the kind 'test',
      // which does nothing but check.
      when: ({ kind }) => kind === 'associate',
    }),
    /** The quest's group. */
    writ: pick(say('Missão', 'Misión', 'Quest'), 'quests', {
      required: true,
      hint: say(
        'As missões são escritas por quem cuida deste mundo.',
        'Las misiones las escribe quien cuida este mundo.',
        'Quests are written by the people who run this world.',
      ),
    }),
    job: {
      ...pick(say('Passo', 'Paso', 'Step'), 'jobs', { required: true, when: ({ writ }) => !!writ }),
      // Stands after the spread so that it replaces the `read` that `pick` brings; the step is
      // read as a number.
      read: (value: unknown) => inRange(value, 0),
    },
  },
  // A stored flag can outlive a change of kind. { kind: 'give', test: true } comes out with `test`
  // false, while 'associate' keeps the flag as it was.
  settle: (param) => ({ ...param, test: param.kind === 'associate' && param.test }),
});
