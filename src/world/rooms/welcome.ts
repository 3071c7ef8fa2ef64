import type { ItemAction } from '../../model/actions';
import { doTrigger } from '../actions/trigger';
import type { Client } from '../client/client';
import type { Ambient3D } from './ambient-3d';

/** What a space does when the user comes into it: its actions, and the character that speaks first. */
export function welcomeTo(client: Client, { space, spaceData }: Ambient3D): void {
  const { npc: npcId, onEnter = [] } = spaceData.triggers ?? {};
  const talk: ItemAction[] = npcId ? [{ kind: 'npcTalk', param: { npcId } }] : [];
  const actions = [...talk, ...onEnter];
  if (actions.length) doTrigger(client, { space, triggers: { onEnter: actions } }, 'onEnter');
}
