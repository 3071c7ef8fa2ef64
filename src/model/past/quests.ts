/*
 * Reads stored quests and characters into today's shape, with nested forms for jobs, rewards and
 * questions. The forms convert field by field, and the exported functions then fill in what the
 * record as a whole must have, such as ids. A record that is already whole comes back as the same
 * object.
 */
import {
  all,
  entries,
  fields,
  list,
  number,
  records,
  text,
  type Fields,
  type Form,
  type Lost,
} from './forms';

const JOB = fields({
  ...all(text, 'kind', 'name', 'group', 'description', 'nid', 'url'),
  ...all(number, 'actionPt', 'viewPt', 'testActionPoint', 'testViewPoint', 'maxCheck', 'step'),
  ...all(number, 'dateStart', 'dateEnd', 'completedDate', 'myPoints'),
  ...all(records, 'check', 'positionItens', 'recipes', 'orderItens', 'clicks', 'move', 'dialog'),
  ...all(fields({}), 'param', 'userParam', 'triggers'),
});
/** Without a kind there is nothing to do. */
const job: Form = (value, lost) => {
  const read = JOB(value, lost) as Fields | undefined;
  // An empty object holds the job's place, so later jobs keep their numbers; undefined would also
  // report the whole job to `lost`.
  return read && !read['kind'] ? {} : read;
};
const jobs = list(job);

const REWARD = fields({ coins: number, items: entries(fields({ recipe: text, quantity: number })) });

const QUEST = fields({
  ...all(text, 'group', 'name', 'company'),
  ...all(number, 'dateStart', 'myPoints', 'totalPoints'),
  ...all(fields({}), 'itemReq', 'skillReq'),
  reward: REWARD,
  jobs,
});

/** Templates and people's copies. A job's number is its place in the quest. */
export function questOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = QUEST(stored, lost) as Fields;
  const given = (read['jobs'] ?? []) as Fields[];
  // The comparison is strict: jobs with ids 1 and 2, or "0" and "1", are all numbered again as 0
  // and 1. Absent jobs count as not numbered and become an empty list.
  const isNumbered = read['jobs'] !== undefined && given.every((job, place) => job['id'] === place);
  if (isNumbered && read['group'] && read['name'] !== undefined) return read;
  return {
    ...read,
    group: read['group'] || id,
    name: read['name'] ?? '',
    jobs: isNumbered ? given : given.map((job, place) => ({ ...job, id: place })),
  };
}

const question = fields({
  id: number,
  ...all(text, 'question', 'answer', 'link', 'video', 'thumbnail'),
  ...all(fields({ writ: text, group: text, job: number }), 'writ', 'writAssociation', 'writTest'),
  // Questions nest in questions. The arrow looks `questions` up only when a value is read, since
  // the constant is defined below and naming it directly here would throw.
  questions: (value, lost) => questions(value, lost),
});
const questions = list(question);

const CHARACTER = fields({
  ...all(text, 'id', 'name', 'company', 'event', 'owner', 'welcome', 'video', 'thumbnail', 'voice'),
  ...all(text, 'assistantId', 'purchaseToken', 'sellToken', 'templateAvatar'),
  writTest: fields({ group: text, job: number, onFail: text }),
  questions,
});

export function characterOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = CHARACTER(stored, lost) as Fields;
  return read['id'] ? read : { ...read, id };
}
