/*
 * Puts a user's or guest's question to a character that is run by AI. Without an `assistantId` the
 * question is asked once and on its own; with one it goes on in a thread kept for each character
 * and user, during which the assistant may ask for a task list through `tasks`. When the service
 * fails, the answer is null and not an error.
 */
import { documents } from '../../../src/catalogue';
import type { NpcDialog } from '../../../src/model/npc';
import { AiFault, askAssistant, askOnce, type ToolCall } from '../../ai/assistant';
import type { Documents } from '../../contracts';
import { countAsked } from '../../ai/patience';
import { aiOf } from '../../ai/service';
import { characterOf } from '../../quests/character';
import { boardsOf, cardsIn } from '../../standins/task-boards';
import { HttpFault, machineOf } from '../../web/http';
import { defineFunction } from '../registry';

const LONGEST = 2000;

defineFunction('askCharacter', async ({ npc: id, question, company }, call) => {
  const { platform, read, request, signedIn } = call;
  const caller = signedIn('guests too');
  const { uid } = caller;
  if (question.length > LONGEST) throw new HttpFault(413, 'Ask something shorter.');
  // Counts before the character is looked up, so questions to characters that don't exist count
  // too. One that is too long was refused before and doesn't.
  countAsked(caller, machineOf(request));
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
      // Stores the new thread's id, which the user's next question to this character reads back.
      begun: (threadId) => platform.documents.set(place.path, { threadId }),
      useTool: (tool) => tasks(tool, npc, platform.documents),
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

/** The cards of a task list of the character's company, with those who work on them. */
async function tasks(
  { function: { arguments: given } }: ToolCall,
  { company }: NpcDialog,
  store: Documents,
): Promise<string> {
  // Only the list is chosen by the assistant. The company comes from the character, so another
  // company's cards can't be asked for.
  const { panelId } = JSON.parse(given) as { panelId?: string };
  if (!panelId || !company) return '[]';
  const { members } = await boardsOf(store, company);
  // Ids without a member, or without a name, are left out.
  const namesOf = (ids: string[]) =>
    ids.flatMap((id) => members.find((person) => person.id === id)?.fullName ?? []);
  const cards = await cardsIn(store, company, panelId);
  return JSON.stringify(
    cards.map(({ id, name, idMembers }) => ({ id, user: namesOf(idMembers), taskName: name })),
  );
}
