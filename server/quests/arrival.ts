import { documents } from '../../src/catalogue';
import { testJobs } from '../../src/model/quests/engine';
import type { QuestNews } from '../../src/model/quests/news';
import type { QuestDocument } from '../../src/model/quests/records';
import type { RoomRecord } from '../../src/model/room';
import type { Platform } from '../contracts';
import { none, type Journal } from './journal';
import { inJournal } from './steps';

/**
 * What coming into a room does to quests: the room's own one, its test, every journey that ends here, and rewards that
 * are still owed.
 */
export async function arrive(
  platform: Platform,
  uid: string,
  { room: id, space }: { room: string; space?: string | undefined },
): Promise<QuestNews[]> {
  const stored = await platform.documents.get(documents.rooms().at(id).path);
  if (!stored) return [];
  const room = { ...stored, id } as RoomRecord;
  const news: QuestNews[] = [];
  const gives = room.writ;
  if (gives?.id) {
    const { id: group, job = 0 } = gives;
    const given = { group, name: group };
    const race = room.view === 'RACE' ? id : undefined;
    news.push(
      await note(platform, uid, given, (journal) => journal.give(group, job, room.company, { race })),
    );
  }
  const all = (await platform.documents.list(documents.userQuests(uid).path)) as Map<string, unknown>;
  for (const quest of all.values() as Iterable<QuestDocument>) {
    if (quest.completed && !quest.rewarded)
      news.push(await note(platform, uid, quest, (journal) => journal.payUp(quest.group)));
    news.push(await noteHere(platform, uid, quest, room, space));
  }
  return news.filter(({ news: told }) => told.length);
}

/** Writes something down in one quest. When that fails, the others go on. */
const note = (
  platform: Platform,
  uid: string,
  { group, name }: Pick<QuestDocument, 'group' | 'name'>,
  work: (journal: Journal, now: number) => Promise<QuestNews>,
): Promise<QuestNews> =>
  inJournal(platform, uid, name, work).catch((error: unknown) => {
    console.warn(`The quest "${group}" of ${uid} can't take note of an arrival.`, error);
    return none();
  });

/** What the user has done of a quest by being where they are. */
async function noteHere(
  platform: Platform,
  uid: string,
  quest: QuestDocument,
  room: Pick<RoomRecord, 'id' | 'writTest'>,
  space?: string,
): Promise<QuestNews> {
  const jobs = jobsHere(quest, room);
  if (!jobs.length) return none();
  return note(platform, uid, quest, async (journal, now) => {
    const copy = await journal.copyOf(quest.group);
    if (!copy) return none();
    const here = { now, room: String(room.id), ...(space !== undefined && { space }) };
    const result = testJobs(copy, jobs, here);
    return result.news.length ? journal.settle(result) : result;
  });
}

/** Whoever is given a quest may be where it leads already. */
export async function startHere(
  platform: Platform,
  uid: string,
  given: QuestNews,
  id: string | undefined,
): Promise<QuestNews> {
  if (!id || !given.quest || !given.news.some(({ what }) => what === 'given')) return given;
  const { quest = given.quest, news } = await noteHere(platform, uid, given.quest, { id });
  return { ...given, quest, news: [...given.news, ...news] };
}

/** Jobs that may be done by being here, and the one that the room tests. */
function jobsHere({ group, jobs }: QuestDocument, room: Pick<RoomRecord, 'id' | 'writTest'>): number[] {
  const test = room.writTest;
  const tested = test?.group === group ? Number(test.id ?? test.job ?? 0) : undefined;
  return jobs.flatMap(({ kind, nid, param, completed }, at) => {
    const leadsHere = kind === 'gotoRoom' && (nid === room.id || param?.['room'] === room.id);
    const asks = at === tested && kind !== 'talkTo' && kind !== 'quis';
    return !completed && (leadsHere || asks) ? [at] : [];
  });
}
