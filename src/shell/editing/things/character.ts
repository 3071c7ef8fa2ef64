import type { ItemDocument } from '../../../model/item';
import { platform, WARDROBE } from '../../../model/platform';
import type { ItemDesk } from './item-desk';

/** Where a thing gets a figure of its own and becomes a character. The company's wardrobe stands ready there. */
function characterPage({ objectId = '' }: ItemDocument, uid: string, room: string, name: string): string {
  const query = { uid, room, npc: objectId, name, dresser: WARDROBE, cid: platform.company };
  return `/avatar?${new URLSearchParams(query)}`;
}

/** What `makeCharacter` is called: whoever is one gets another figure. */
export const characterVerb = ({ kind }: ItemDocument) => (kind === 'npc' ? 'ITEM_FIGURE' : 'ITEM_CHARACTER');

/** The page is left: what was changed is stored before. Nobody is called as the armchair was. */
export async function makeCharacter(desk: ItemDesk): Promise<void> {
  const item = desk.item();
  const { dialogs, go, state, text } = desk.host;
  const { instagramUser: user, room } = state;
  if (!item || !user || !room) return;
  let name = item.name ?? '';
  if (item.kind !== 'npc') {
    const { confirmed, values } = await dialogs.ask({
      title: text('ITEM_CHARACTER_NAME'),
      inputs: [{ name: 'name', label: text('YOUR_NAME'), kind: 'text', required: true }],
      confirm: text('ITEM_CHARACTER'),
      cancel: text('CANCEL'),
    });
    if (!confirmed) return;
    name = String(values['name']).trim();
  }
  await desk.stored();
  go.link(characterPage(item, user.uid, room.id, name), 'instead');
}
