import type { ItemAction } from '../../model/actions';
import type { SpaceTriggers } from '../../model/room';
import type { SpaceId } from '../../model/same-space';
import { keepTime } from '../actions/media-time';
import { doTrigger } from '../actions/trigger';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/**
 * What a space does when the user comes into it: its actions, and the character that speaks first. Where the space is a
 * film, some wait for their moment; returns the end of that. `seenFrom` is the film's time, in milliseconds, at which the
 * user began to see it, where that isn't now.
 */
export function welcomeTo(
  client: Client,
  space: SpaceId,
  triggers: SpaceTriggers = {},
  film?: HTMLMediaElement,
  seenFrom?: number,
): End | undefined {
  const { npc, onEnter = [] } = triggers;
  const talk: ItemAction[] = npc ? [{ kind: 'npcTalk', param: speakerOf(npc) }] : [];
  const actions = [...talk, ...onEnter];
  if (!actions.length) return undefined;
  const target = { space, film, triggers: { onEnter: actions } };
  doTrigger(client, target, 'onEnter');
  return film && keepTime(film, { client, target, trigger: 'onEnter' }, seenFrom);
}

/** Some characters let the visitor look around first, for so many milliseconds. */
function speakerOf(npc: NonNullable<SpaceTriggers['npc']>): ItemAction['param'] {
  return typeof npc === 'object' ? { npcId: npc.id, delay: (npc.time ?? 0) / 1000 } : { npcId: npc };
}
