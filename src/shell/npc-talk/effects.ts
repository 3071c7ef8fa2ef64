import { call } from '../../backend/call';
import type { Happening, QuestNews } from '../../model/quests/news';
import { pageLanguage, REFUSALS, tellNews, waitFor, type TellHost } from '../host/quests/tell';

interface Chosen {
  npc: string;
  node: string;
  company?: string | undefined;
}

/**
 * Has the server carry out what the stored node of a talk does, and tells the user what came of it. True when it did;
 * a text is what the character says to it. A finished quest is celebrated when the talk is `over`.
 */
export async function chooseNode(
  host: TellHost,
  { npc, node, company }: Chosen,
  over: Promise<unknown>,
): Promise<true | string> {
  const room = host.state.room?.id;
  const news = await call('npcChoice', {
    ...{ npc, node, language: pageLanguage() },
    ...(company && { company }),
    ...(room && { room }),
  });
  // Whoever gets nothing hears why from the character, instead of the generous line.
  const refused = news.line ? undefined : news.news.find((one) => isRefusal(one, news));
  // The talk goes on behind whatever the user has to read.
  void tellNews(host, { ...news, news: news.news.filter((one) => one !== refused) }, over);
  if (refused) return refusalOf(refused, host);
  // No guest is told to take what they don't get; only what a quest brings waits for them.
  const isGuest = !news.quest && news.news.some(({ what }) => what === 'needsAccount');
  return news.line ?? (isGuest ? host.text('NPC_ACCOUNT') : true);
}

type Refusal = Extract<Happening, { what: 'wait' | 'hadIt' | 'empty' | 'missing' | 'away' }>;

const isRefusal = (one: Happening, { quest }: QuestNews): one is Refusal =>
  one.what === 'wait' ||
  one.what === 'hadIt' ||
  // What a quest brings is told with the quest.
  (!quest && (one.what === 'empty' || one.what === 'missing' || one.what === 'away'));

const refusalOf = (one: Refusal, { text }: TellHost): string =>
  one.what === 'wait' ? waitFor(one.minutes, text) : text(REFUSALS[one.what][1]);
