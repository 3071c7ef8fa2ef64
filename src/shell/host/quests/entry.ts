import { call } from '../../../backend/call';
import { isTrackTrigger, type EntryTrigger, type TrackTrigger } from '../../../model/room';
import { sameSpace, type SpaceId } from '../../../model/same-space';
import type { Page } from '../../services/page';
import { whileInside } from '../core/visit';
import { tellNews } from './tell';

/** Nobody reads notices while the room is still being built around them. */
const LOOKED_AROUND = 1500;
/** How often it is looked whether the user has gone into another space. */
const STEPS = 1000;

whileInside((visit, host) => {
  const { state } = host;
  state.hasServer = Boolean(visit.room.gamepath);
  let space: SpaceId | undefined;
  let timer = 0;
  let hasLeft = false;
  const arrive = async () => {
    space = state.instagramUser?.space;
    const news = await call('questArrival', {
      room: visit.room.id,
      ...(space !== undefined && { space: String(space) }),
    });
    for (const one of news) await tellNews(host, one);
  };
  const tellFault = (fault: unknown) => console.error('Quests could not hear of the arrival.', fault);
  const begin = async () => {
    await arrive().catch(tellFault);
    // The answer may come when the user is in another room.
    if (!hasLeft) await welcome((visit.room.triggers ?? []).filter(greets), host);
  };
  const started = window.setTimeout(() => {
    void begin();
    timer = host.quietly(() =>
      window.setInterval(() => {
        if (!sameSpace(space, state.instagramUser?.space)) void arrive().catch(tellFault);
      }, STEPS),
    );
  }, LOOKED_AROUND);
  return () => {
    hasLeft = true;
    window.clearTimeout(started);
    window.clearInterval(timer);
  };
});

/** Others wait on a race's track. */
const greets = (trigger: EntryTrigger | TrackTrigger): trigger is EntryTrigger => !isTrackTrigger(trigger);

/** What a room says to whoever comes in: some of it once for each user, some at every visit. */
export async function welcome(
  triggers: readonly EntryTrigger[],
  host: Pick<Page, 'accounts' | 'dialogs' | 'open' | 'state'>,
): Promise<void> {
  const user = host.state.instagramUser;
  for (const trigger of triggers) {
    const { kind, id, title, text } = trigger;
    if (kind === 'everytime' && (title || text)) await host.dialogs.ask({ title, text });
    if (kind !== 'onetime' || !user || user.oneTimeTriggers?.includes(id)) continue;
    if (!(await show(trigger, host))) continue;
    const told = host.state.instagramUser?.oneTimeTriggers ?? [];
    await host.accounts.change({ oneTimeTriggers: [...told, id] });
  }
}

/** False when it could not be shown: the user is told another time. */
async function show(
  { type, param }: EntryTrigger,
  { open: screens, state }: Pick<Page, 'open' | 'state'>,
): Promise<boolean> {
  try {
    if (type === 'npc' && typeof param === 'string' && screens.knows('npcReload')) {
      const company = state.room?.company;
      await screens.open('npcReload', { npc: { npcId: param, ...(company && { company }) } });
      return true;
    }
    if (type === 'modal' && typeof param === 'object' && screens.knows('externalLinkModal')) {
      const page = { param: param as { link: string } };
      await screens.open('externalLinkModalClick', page);
      await screens.open('externalLinkModal', page);
      return true;
    }
  } catch (error) {
    console.error('What the room has to say could not be shown.', error);
  }
  return false;
}
