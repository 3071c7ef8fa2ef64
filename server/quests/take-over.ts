import { documents } from '../../src/catalogue';
import type { QuestDocument } from '../../src/model/quests/records';
import type { Platform } from '../contracts';
import { inJournal } from './steps';

/** Whoever was a guest has an account now: the quests that they took on as one go over to it. */
export async function takeOver(platform: Platform, guest: string, uid: string): Promise<void> {
  const quests = await platform.documents.list(documents.userQuests(guest).path);
  for (const { name, group } of quests.values() as Iterable<unknown> as Iterable<QuestDocument>)
    await inJournal(platform, uid, name, (journal) => journal.takeOver(group, guest));
}
