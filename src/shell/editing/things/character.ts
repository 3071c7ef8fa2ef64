import type { ItemDocument } from '../../../model/item';
import { platform, WARDROBE } from '../../../model/platform';
import type { ItemDesk } from './item-desk';

/** Where a thing gets a figure of its own and becomes a character. The company's wardrobe stands ready there. */
export function characterPage({ objectId = '' }: ItemDocument, uid: string, room: string): string {
  const query = { uid, room, npc: objectId, dresser: WARDROBE, cid: platform.company };
  return `/avatar?${new URLSearchParams(query)}`;
}

/** The page is left: what was changed is stored before. */
export async function makeCharacter(desk: ItemDesk): Promise<void> {
  const item = desk.item();
  const { go, state } = desk.host;
  const { instagramUser: user, room } = state;
  if (!item || !user || !room) return;
  await desk.stored();
  go.link(characterPage(item, user.uid, room.id), 'instead');
}
