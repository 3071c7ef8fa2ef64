import { documents } from '../../../src/catalogue';
import type { NpcDialog } from '../../../src/model/npc';
import { Attempts } from '../../accounts/attempts';
import { AiFault, askAssistant, askOnce, type ToolCall } from '../../ai/assistant';
import { aiOf } from '../../ai/service';
import { characterOf } from '../../quests/character';
import { HttpFault } from '../../web/http';
import { defineFunction, findFunction, type Call } from '../registry';

const LONGEST = 2000;
const asked = new Attempts(30, 60_000);

defineFunction('askCharacter', async ({ npc: id, question, company }, call) => {
  const { platform, read, signedIn } = call;
  const { uid } = signedIn('guests too');
  if (question.length > LONGEST) throw new HttpFault(413, 'Ask something shorter.');
  if (asked.tooMany(uid)) throw new HttpFault(429, 'That is a lot of questions. Wait a minute.');
  asked.count(uid);
  const npc = await characterOf(platform.documents, id, company);
  if (!npc.isAI) throw new HttpFault(404, 'This character answers no questions.');
  const service = aiOf(platform);
  try {
    if (!npc.assistantId) return { answer: await askOnce(service, npc, question) };
    const place = documents.npcThreads(npc.id).at(uid);
    const answer = await askAssistant(service, {
      npc,
      question,
      thread: (await read(place))?.threadId,
      begun: (threadId) => platform.documents.set(place.path, { threadId }),
      useTool: (tool) => tasks(tool, npc, call),
      ...(!platform.settings.ai && { pace: 50 }),
    });
    return { answer };
  } catch (fault) {
    // The user hears that there is no answer; why is for whoever runs the platform.
    if (!(fault instanceof AiFault) && !(fault instanceof TypeError)) throw fault;
    console.error(`${npc.name ?? id} has no answer:`, fault.message);
    return { answer: null };
  }
});

/** The cards of a task list, with those who work on them. */
async function tasks(
  { function: { arguments: given } }: ToolCall,
  npc: NpcDialog,
  call: Call,
): Promise<string> {
  const { panelId } = JSON.parse(given) as { panelId?: string };
  const cards = findFunction('getListCards') as unknown as Ask<Card> | undefined;
  const members = findFunction('getMembersOfBoard') as unknown as Ask<Member> | undefined;
  if (!panelId || !npc.company || !cards || !members) return '[]';
  const list = await cards({ companyId: npc.company, listId: panelId }, call);
  const boardId = list[0]?.idBoard;
  const people = boardId ? await members({ companyId: npc.company, boardId }, call) : [];
  const namesOf = ({ idMembers = [] }: Card) =>
    idMembers.flatMap((id) => people.find((person) => person.id === id)?.fullName ?? []);
  return JSON.stringify(list.map((card) => ({ id: card.id, user: namesOf(card), taskName: card.name })));
}

type Ask<T> = (question: Record<string, string>, call: Call) => Promise<T[]>;
type Member = { id: string; fullName: string };
type Card = { id: string; name: string; idBoard?: string; idMembers?: string[] };
