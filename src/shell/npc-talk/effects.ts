import { call } from '../../backend/call';
import { pageLanguage, tellNews, type TellHost } from '../host/quests/tell';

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
  // The talk goes on behind whatever the user has to read.
  void tellNews(host, news, over);
  return news.line ?? true;
}
