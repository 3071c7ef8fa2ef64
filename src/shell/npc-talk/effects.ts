import { call } from '../../backend/call';
import type { Happening } from '../../model/quests/news';
import { pageLanguage, tellNews, waitFor, type TellHost } from '../host/quests/tell';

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
  // Whoever asks again too early hears it from the character, instead of the generous line.
  const early = news.line ? undefined : news.news.find(isEarly);
  // The talk goes on behind whatever the user has to read.
  void tellNews(host, { ...news, news: news.news.filter((one) => one !== early) }, over);
  if (early) return refusalOf(early, host);
  // No guest is told to take what they don't get; only what a quest brings waits for them.
  const isRefused = !news.quest && news.news.some(({ what }) => what === 'needsAccount');
  return news.line ?? (isRefused ? host.text('NPC_ACCOUNT') : true);
}

type Early = Extract<Happening, { what: 'wait' | 'hadIt' }>;
const isEarly = (one: Happening): one is Early => one.what === 'wait' || one.what === 'hadIt';

const refusalOf = (early: Early, { text }: TellHost): string =>
  early.what === 'wait' ? waitFor(early.minutes, text) : text('NPC_HAD_IT_TEXT');
