import { call } from '../../../backend/call';
import { documents, type Question } from '../../../catalogue';
import { filled } from '../../../model/entries';
import type { ItemDocument } from '../../../model/item';
import type { QuestNews } from '../../../model/quests/news';
import { markedItems } from '../../../model/quests/records';
import type { Page } from '../../services/page';
import { tellNews, type TellHost } from './tell';

/** Has the server take a step of a quest, and tells the user what came of it. */
export async function questStep(host: TellHost, step: Question<'questStep'>): Promise<QuestNews> {
  const company = host.state.room?.company;
  const news = await call('questStep', { ...(company && { company }), ...step });
  await tellNews(host, news);
  return news;
}

/** Whoever agrees does the quest from its first step, also one that was finished. */
export async function beginAgain(host: TellHost, quest: string): Promise<void> {
  const { dialogs, text, toasts } = host;
  const again = text('QUEST_AGAIN');
  const { confirmed } = await dialogs.ask({
    title: again,
    text: text('QUEST_AGAIN_TEXT'),
    confirm: again,
    cancel: text('CANCEL'),
  });
  if (!confirmed) return;
  try {
    await tellNews(host, await call('questStep', { step: 'give', quest, job: 0, restart: true }));
  } catch (fault) {
    console.error('The quest could not be begun again.', fault);
    toasts.show(text('KIT_OFFLINE'), 'warning');
  }
}

/** A quest, and one of its jobs, as older and newer records name them. */
export function readStep(named: unknown): { quest: string; job: number | undefined } | undefined {
  if (typeof named === 'string') return named ? { quest: named, job: undefined } : undefined;
  const { writ, group, id, job } = (named ?? {}) as Record<string, unknown>;
  const at = id ?? job;
  const quest = writ ?? group;
  if (typeof quest !== 'string' || !quest) return undefined;
  return { quest, job: at === undefined || at === '' ? undefined : Number(at) };
}

/**
 * Whether a quest lets the user through a door: `told` when it doesn't and they have heard why. A door that gives a quest
 * stays shut for that; one that tests a job, or without a job the whole quest, opens when it is done.
 */
export async function questDoor(
  host: TellHost & Pick<Page, 'backend'>,
  door: { writ?: unknown; writTest?: unknown },
  item: string | undefined,
): Promise<'open' | 'shut' | 'told'> {
  const { backend, state } = host;
  const place = { ...(item && { item }), ...(state.room && { room: state.room.id }), trigger: 'onClick' };
  const gives = readStep(door.writ);
  if (gives) {
    await questStep(host, { step: 'give', quest: gives.quest, job: gives.job ?? 0, ...place });
    return 'told';
  }
  const test = readStep(door.writTest);
  if (!test) return 'open';
  const { quest, job } = test;
  if (job === undefined) {
    const uid = state.instagramUser?.uid ?? '';
    const own = await backend.records.read(documents.userQuests(uid).at(quest));
    return own?.completed === true ? 'open' : 'shut';
  }
  const { passed, news } = await questStep(host, { step: 'test', quest, job, ...place });
  return passed ? 'open' : news.length ? 'told' : 'shut';
}

/** A thing has been put down: it may belong to a job. To be called when its new place is stored. */
export async function questMoved(
  host: TellHost,
  { objectId: item, param }: Pick<ItemDocument, 'objectId' | 'param'>,
): Promise<void> {
  const named = readStep(param?.writAssociation);
  const room = host.state.room?.id;
  if (!named || !item || !room) return;
  await questStep(host, { step: 'associate', quest: named.quest, job: named.job ?? 0, room, item });
}

/** Something has been put on: a quest may wait for it. */
export async function questWorn(
  host: TellHost,
  { objectId, recipeId }: Pick<ItemDocument, 'objectId' | 'recipeId'>,
): Promise<void> {
  const { uid = '' } = host.state.instagramUser ?? {};
  for (const { completed, group, jobs } of await host.backend.records.list(documents.userQuests(uid))) {
    const next = completed ? undefined : filled(jobs).find((job) => !job.completed);
    if (next?.kind !== 'equip') continue;
    if (
      markedItems(next).some((item) =>
        item.objectId ? item.objectId === objectId : item.recipeId === recipeId,
      )
    )
      await questStep(host, { step: 'test', quest: group, job: next.id });
  }
}
