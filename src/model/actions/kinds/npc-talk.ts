import type { ActionParam } from '../types';

export interface NpcTalkParam {
  npcId?: string;
  company?: string;
  /** Proximity only: how the NPC receives people who come near. */
  reception?: unknown;
  reasoning?: { ia?: unknown; personality?: string };
}

export function readNpcTalk({ npcId, nid, company, reception, reasoning }: ActionParam): NpcTalkParam {
  const id = npcId ?? nid;
  return {
    ...(id !== undefined && { npcId: String(id) }),
    ...(typeof company === 'string' && company && { company }),
    ...(reception !== undefined && { reception }),
    ...(isObject(reasoning) && { reasoning }),
  };
}

function isObject(value: unknown): value is object {
  return typeof value === 'object' && value !== null;
}
