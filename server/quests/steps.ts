import { documents } from '../../src/catalogue';
import type { Question } from '../../src/catalogue';
import { noteProgress, testJob } from '../../src/model/quests/engine';
import type { Report } from '../../src/model/quests/jobs';
import type { QuestNews } from '../../src/model/quests/news';
import type { QuestDocument } from '../../src/model/quests/records';
import { pointOf } from '../../src/model/spacial';
import type { Platform } from '../contracts';
import { settle } from '../wealth';
import { hookIn, inside, itemIn, textIn, wornBy, type Hook } from './evidence';
import { mayMoveIn } from './hands';
import { Journal, none } from './journal';

/** Runs in one step with whatever the quests bring. A repeated `request` is answered as the first time. */
export const inJournal = <T>(
  { documents: store }: Platform,
  uid: string,
  about: string,
  work: (journal: Journal, now: number) => Promise<T>,
  { isHere = true, request }: { isHere?: boolean; request?: string | undefined } = {},
): Promise<T> => {
  const now = Date.now();
  return settle(store, { by: uid, reason: 'reward', about, request }, (deal) =>
    work(new Journal(deal, uid, now, isHere), now),
  );
};

/** Jobs that a thing has to speak for: nobody does them by saying so. */
const NEEDS_THING = new Set(['selectItem', 'checkItem', 'order', 'position']);
/** Told by a talk alone. */
const NEEDS_TALK = new Set(['talkTo', 'quis']);

export async function takeStep(
  journal: Journal,
  question: Question<'questStep'>,
  now: number,
): Promise<QuestNews> {
  const { step, quest: group, job, company, restart } = question;
  if (step === 'give') return journal.give(group, job, company, { restart });
  const copy = await journal.copyOf(group);
  if (!copy) return none({ what: 'notGiven' });
  const kind = copy.jobs[job]?.kind ?? '';
  const [report, hook] = await reportOf(journal, copy, question, now);
  const unproven = NEEDS_TALK.has(kind) || (NEEDS_THING.has(kind) && !hook);
  // What is done already opens doors all the same.
  if (unproven) return { ...none(), quest: copy, passed: copy.jobs[job]?.completed === true };
  const result =
    step === 'test'
      ? testJob(copy, job, report)
      : noteProgress(copy, job, report, hook?.test || kind === 'position');
  await snap(journal, question, result.quest);
  return journal.settle(result);
}

/** What the stored records say of the user's act. */
async function reportOf(
  { deal, uid }: Journal,
  copy: QuestDocument,
  { job: at, quest, room, item, trigger, check }: Question<'questStep'>,
  now: number,
): Promise<[Report, Hook | undefined]> {
  const job = copy.jobs[at];
  const thing = room && item ? await itemIn(deal, room, item) : undefined;
  const hook = hookIn(thing, quest, at);
  const report: Report = {
    now,
    ...(check !== undefined && { check }),
    ...(room && { room }),
    worn: await wornBy(deal, uid, job),
    inside: await inside(deal, job, item),
  };
  if (!thing || !hook) return [report, undefined];
  const [onComplete, onFail] = [textIn(hook.onComplete), textIn(hook.onFail)];
  return [{ ...report, entity: item!, trigger, place: pointOf(thing.position), onComplete, onFail }, hook];
}

/** A thing that was put near enough to where it belongs goes there by itself, for everybody. */
async function snap(
  { deal }: Journal,
  { room, item }: Question<'questStep'>,
  quest: QuestDocument | undefined,
): Promise<void> {
  if (!room || !item || !quest || !(await mayMoveIn(deal, quest, room))) return;
  const targets = quest.jobs.flatMap(({ positionItens = [] }) => positionItens);
  const target = targets.find(({ objectId, success }) => objectId === item && success);
  if (!target) return;
  const { x1: x, y1: y, z1: z, rx1 = 0, ry1 = 0, rz1 = 0 } = target;
  const position = { x, y, z };
  await deal.update(documents.roomItems(room).at(item).path, {
    position,
    rotation: { x: rx1, y: ry1, z: rz1 },
  });
}
