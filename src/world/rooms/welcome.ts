import type { ItemAction } from '../../model/actions';
import type { SpaceTriggers } from '../../model/room';
import type { SpaceId } from '../../model/same-space';
import { doTrigger } from '../actions/trigger';
import type { Client } from '../client/client';

/** What a space does when the user comes into it: its actions, and the character that speaks first. */
export function welcomeTo(client: Client, space: SpaceId, triggers: SpaceTriggers = {}): void {
  const { npc, onEnter = [] } = triggers;
  const talk: ItemAction[] = npc ? [{ kind: 'npcTalk', param: speakerOf(npc) }] : [];
  const actions = [...talk, ...onEnter];
  if (actions.length) doTrigger(client, { space, triggers: { onEnter: actions } }, 'onEnter');
}

/** Some characters let the visitor look around first, for so many milliseconds. */
function speakerOf(npc: NonNullable<SpaceTriggers['npc']>): ItemAction['param'] {
  return typeof npc === 'object' ? { npcId: npc.id, delay: (npc.time ?? 0) / 1000 } : { npcId: npc };
}
