import type { FromWorldMessage } from '../../bridge/messages';
import { viewOf } from '../../model/room';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { chooseNode } from './effects';

/** Milliseconds for which a character's last words stand in the world before anything covers them. */
const READS = 8000;
const LOOKS = 300;
const pause = (milliseconds: number) => new Promise((end) => setTimeout(end, milliseconds));

/** Some have the words read to them, which takes its time: a panel stands until they put it away. */
async function heardOut({ view }: Pick<Host, 'view'>): Promise<void> {
  if (!view.reading()) await pause(READS);
  while (view.reading()) await pause(LOOKS);
}

handle('npcTalk', talkToNpc);
handle('vendorTalk', async ({ param, id, distance }, host) => {
  const npc = param as { npcId: string };
  // Vendors tell their stories until their shop stands.
  if (host.open.knows('vendorModalClick')) await host.open.open('vendorModalClick', { npc });
  else await talkToNpc({ param: npc, id, distance }, host);
});
handle('npcChoice', async ({ npc, node, company }, host) => {
  const said = await chooseNode(host, { npc, node, company }, heardOut(host)).catch((fault: unknown) => {
    console.error('A choice could not be carried out.', fault);
    host.toasts.show(host.text('NPC_FAILED'), 'warning');
    return false;
  });
  const line = typeof said === 'string' ? said : undefined;
  host.world.send('npcChosen', { npc, node, done: said !== false, ...(line && { line }) });
});

/** The user has spoken to somebody who belongs to the room. */
export async function talkToNpc(
  { param, id, distance }: Pick<FromWorldMessage<'npcTalk'>, 'param' | 'id' | 'distance'>,
  { open, presence, state }: Pick<Host, 'open' | 'presence' | 'state'>,
): Promise<void> {
  if (id) presence?.clickMark(id);
  // Whoever is seen from above may be far away; the dialog then refuses.
  const far = state.room && viewOf(state.room) === 'flat' ? { distance } : {};
  await open.open('npcReload', { npc: { ...param, ...far } });
}
