import type { RoomObject } from './ground';

/** The name under which a page asks for an NPC and finds its object again when the NPC arrives. */
export function npcIdOf({ objectId, param }: RoomObject): string {
  const { nid, npcId } = (param ?? {}) as { nid?: unknown; npcId?: unknown };
  return String(nid || npcId || objectId || '');
}

export function findNpc<T extends RoomObject>(objects: readonly T[], nid: string): T | undefined {
  return objects.find((object) => object.kind === 'npc' && npcIdOf(object) === nid);
}

export function findBall<T extends RoomObject>(objects: readonly T[], bid: string): T | undefined {
  return objects.find((object) => object.kind === 'ball' && String(object.objectId) === bid);
}
