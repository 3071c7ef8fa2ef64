import { documents } from '../../src/catalogue';
import { testJob } from '../../src/model/quests/engine';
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
  const room = (await platform.documents.get(documents.rooms().at(id).path)) as RoomRecord | undefined;
  if (!room) return [];
  const news: QuestNews[] = [];
  const gives = room.writ;
  if (gives?.id) {
    const { id: group, job = 0 } = gives;
    news.push(await inJournal(platform, uid, group, (journal) => journal.give(group, job, room.company)));
  }
  const all = (await platform.documents.list(documents.userQuests(uid).path)) as Map<string, unknown>;
  for (const quest of all.values() as Iterable<QuestDocument>) {
    const note = async (work: (journal: Journal, now: number) => Promise<QuestNews>) =>
      news.push(
        await inJournal(platform, uid, quest.name, work).catch((error: unknown) => {
          // The others go on.
          console.warn(`The quest "${quest.group}" of ${uid} can't take note of an arrival.`, error);
          return none();
        }),
      );
    if (quest.completed && !quest.rewarded) await note((journal) => journal.payUp(quest.group));
    for (const job of jobsHere(quest, room))
      await note(async (journal, now) => {
        const copy = await journal.copyOf(quest.group);
        if (!copy) return none();
        const result = testJob(copy, job, { now, room: id, ...(space !== undefined && { space }) });
        return result.news.length ? journal.settle(result) : result;
      });
  }
  return news.filter(({ news: told }) => told.length);
}

/** Jobs that may be done by being here, and the one that the room tests. */
function jobsHere({ group, jobs }: QuestDocument, room: RoomRecord): number[] {
  const test = room.writTest;
  const tested = test?.group === group ? Number(test.id ?? test.job ?? 0) : undefined;
  return jobs.flatMap(({ kind, nid, param, completed }, at) => {
    const leadsHere = kind === 'gotoRoom' && (nid === room.id || param?.['room'] === room.id);
    const asks = at === tested && kind !== 'talkTo' && kind !== 'quis';
    return !completed && (leadsHere || asks) ? [at] : [];
  });
}
