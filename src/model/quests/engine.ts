import { isFilled } from '../entries';
import { copyOf } from '../merge';
import { jobLogic, type Report } from './jobs';
import type { Happening, QuestNews } from './news';
import type { JobDocument, QuestDocument, QuestReward } from './records';

/** A user's copy of a quest, with the jobs as the template has them. */
export function giveQuest(template: QuestDocument, now: number, rewarded = false): QuestDocument {
  const { reward: _, ...quest } = copyOf(template);
  return scored({ ...quest, completed: false, dateStart: now, ...(rewarded && { rewarded }) });
}

/** Takes down what the user did for a job, and with `test` says at once whether that was all. */
export const noteProgress = (quest: QuestDocument, job: number, report: Report, test = false): QuestNews =>
  inCopy(quest, [job], (logic, mine, tell, copy) => {
    mine['viewDate'] = report.now;
    logic.note?.(mine, report, tell);
    return test && logic.test(mine, report, tell, copy) ? finish(mine, report, tell) : false;
  });

/** Says whether a job is done, and marks it. A job that was done stays so. */
export const testJob = (quest: QuestDocument, job: number, report: Report): QuestNews =>
  testJobs(quest, [job], report);

/** The same for several jobs, of which one deed may have done any. */
export const testJobs = (quest: QuestDocument, jobs: readonly number[], report: Report): QuestNews =>
  inCopy(quest, jobs, (logic, mine, tell, copy) =>
    logic.test(mine, report, tell, copy) ? finish(mine, report, tell) : mine.completed === true,
  );

type Work = (
  logic: (typeof jobLogic)[keyof typeof jobLogic],
  job: JobDocument,
  tell: (happening: Happening) => void,
  quest: QuestDocument,
) => boolean;

function inCopy(quest: QuestDocument, places: readonly number[], work: Work): QuestNews {
  const copy = copyOf(quest);
  const news: Happening[] = [];
  const jobs = places
    .flatMap((at) => copy.jobs[at] ?? [])
    .filter(({ kind }) => Object.hasOwn(jobLogic, kind));
  if (!jobs.length) return { quest: copy, passed: false, news };
  let passed = false;
  for (const job of jobs)
    passed = work(jobLogic[job.kind], job, (happening) => news.push(happening), copy) || passed;
  const wasDone = copy.completed === true;
  copy.completed = copy.jobs.every((job) => job.completed || !isFilled(job));
  if (copy.completed && !wasDone) news.push({ what: 'finished' });
  return { quest: scored(copy), passed, news };
}

function finish(job: JobDocument, { now }: Report, tell: (happening: Happening) => void): true {
  if (!job.completed) {
    job.completed = true;
    job.dateEnd = now;
    tell({ what: 'done', job: job.id });
  }
  return true;
}

/** With the points that the jobs have brought so far, and all that they can bring. */
export function scored(quest: QuestDocument): QuestDocument {
  const points = ({ actionPt }: JobDocument) => Number(actionPt) || 0;
  const sum = (jobs: JobDocument[]) => jobs.reduce((total, job) => total + points(job), 0);
  return {
    ...quest,
    jobs: quest.jobs.map((job) =>
      isFilled(job) ? { ...job, myPoints: job.completed ? points(job) : 0 } : job,
    ),
    myPoints: sum(quest.jobs.filter(({ completed }) => completed)),
    totalPoints: sum(quest.jobs),
  };
}

/** What is still owed to whoever has this copy. The promise counts as the template makes it now. */
export const owed = (copy: QuestDocument, template: QuestDocument | undefined): QuestReward | undefined =>
  copy.completed && !copy.rewarded ? template?.reward : undefined;
