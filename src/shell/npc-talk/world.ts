import { documents } from '../../backend/catalogue';
import type { FromWorldMessage } from '../../bridge/messages';
import type { NpcDialog } from '../../model/npc';
import { viewOf } from '../../model/room';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';

type Needs = Pick<Host, 'backend' | 'open' | 'presence' | 'state' | 'world'>;

handle('npcTalk', talkToNpc);
handle('vendorTalk', async (message, host) => {
  const param = message.param as { npcId?: string };
  if (host.open.knows('vendorModalClick')) await host.open.open('vendorModalClick', { npc: param });
  else await answer(message.id, param.npcId, host);
});

/** The user has spoken to somebody who belongs to the room. */
export async function talkToNpc(
  { param, id, distance }: Pick<FromWorldMessage<'npcTalk'>, 'param' | 'id' | 'distance'>,
  host: Needs,
): Promise<void> {
  const { open, presence, state } = host;
  if (id) presence?.clickMark(id);
  if (!open.knows('npcReload')) return answer(id, param.npcId, host);
  // Whoever is seen from above may be far away; the dialog then refuses.
  const far = state.room && viewOf(state.room) === 'flat' ? { distance } : {};
  await open.open('npcReload', { npc: { ...param, ...far } });
}

/** Without a dialog they answer in the world, each time with the next of their own lines. */
async function answer(
  id: string | undefined,
  npcId: string | undefined,
  { backend, state, world }: Needs,
): Promise<void> {
  const npc = npcId && (await backend.records.read(documents.npcs().at(npcId)));
  if (!npc || !id) return;
  const before = state.npc?.npcId === npcId ? Number(state.npc['said']) : -1;
  const lines = linesOf(npc);
  const said = (before + 1) % lines.length;
  state.npc = { npcId, said };
  world.send('npcSays', { id, text: lines[said]! });
}

/** The greeting, and what they tell on questions. Answers that promise or start something need the conversation. */
export function linesOf({ welcome, questions = [] }: Pick<NpcDialog, 'welcome' | 'questions'>): string[] {
  const told = questions.filter(
    ({ question, answer, action, writ, trigger, noBack }) =>
      question.endsWith('?') && answer && !action && !writ && !trigger && !noBack,
  );
  return [welcome, ...told.map(({ question, answer }) => `${question}\n${answer}`)];
}
