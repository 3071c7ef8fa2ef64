/*
 * Offers the menu of things one can do with an item and carries out the chosen one. verbsOf builds
 * the entries from the item's recipe, link and remembered place, and runVerb takes the id of an
 * entry together with the desk that holds the item. Changes to the item go through the desk's
 * change and move, while questions go through the dialogs of its host. linkOf is shared by the
 * menu, the sharing and the link form, so they agree on what counts as a link.
 */
import { clickAction } from '../../../model/actions';
import type { ItemDocument } from '../../../model/item';
import { safeUrl } from '../../../model/safe-url';
import { KEY_RECIPE } from '../../../model/platform';
import { pointOf } from '../../../model/spacial';
import { share } from '../../host/things/share-thing';
import type { MenuAction } from '../../kit/menu/menu.component';
import { bindKey } from './bind-key';
import { characterVerb, makeCharacter } from './character';
import type { ItemDesk } from './item-desk';
import { linkFrom } from '../../services/link-from';
import type { Page } from '../../services/page';

type Verb = 'character' | 'key' | 'share' | 'attach' | 'mark' | 'back' | 'sell';

/** The page that a thing leads to. */
export const linkOf = (item: ItemDocument): string | undefined => safeUrl(clickAction(item)?.param['link']);

/** What can be done with the thing beside changing it. */
export function verbsOf(item: ItemDocument, text: Page['text']): MenuAction<Verb>[] {
  // Share is listed only when linkOf finds a link, and runVerb relies on that when it asserts the
  // link to be there.
  return [
    ...(item.recipeId === KEY_RECIPE
      ? [{ id: 'key' as const, label: text('ITEM_KEY'), icon: 'key' as const }]
      : []),
    ...(linkOf(item) ? [{ id: 'share' as const, label: text('ITEM_SHARE'), icon: 'share' as const }] : []),
    { id: 'character', label: text(characterVerb(item)), icon: 'user' },
    { id: 'attach', label: text('ITEM_ATTACH'), icon: 'link' },
    { id: 'mark', label: text('ITEM_MARK'), icon: 'pin' },
    ...(item.param?.['onInit']
      ? [{ id: 'back' as const, label: text('ITEM_TO_MARK'), icon: 'undo' as const }]
      : []),
    { id: 'sell', label: text('ITEM_SELL'), icon: 'shop' },
  ];
}

/**
 * The desk must hold an item when this is called. Whatever no branch has taken by the last line is
 * `mark`, so a new verb needs its branch above it.
 */
export function runVerb(verb: Verb, desk: ItemDesk): unknown {
  const item = desk.item()!;
  if (verb === 'key') return bindKey(item, desk.host);
  if (verb === 'character') return makeCharacter(desk);
  if (verb === 'share') return share(item, linkOf(item)!, desk.host);
  if (verb === 'attach') return attach(item, desk);
  if (verb === 'sell') {
    const { dialogs, text } = desk.host;
    // Selling only shows an explanation here and leaves the item as it is.
    return dialogs.ask({ title: text('ITEM_SELL'), text: text('ITEM_SELL_HOW') });
  }
  const start = item.param?.['onInit'] as ItemDocument['position'];
  if (verb === 'back') return desk.move({ position: pointOf(start) });
  // The other params are spread in first, so that marking a place replaces just the earlier
  // `onInit`.
  return desk.change({ param: { ...item.param, onInit: pointOf(item.position) } });
}

/** A click opens a page from now on, before whatever else it does. */
async function attach(item: ItemDocument, desk: ItemDesk): Promise<void> {
  const { dialogs, text } = desk.host;
  await dialogs.ask({
    title: text('ITEM_ATTACH'),
    inputs: [
      { name: 'name', label: text('ITEM_NAME'), value: item.name ?? '', required: true },
      { name: 'link', label: text('MEDIA_ADDRESS'), value: linkOf(item) ?? '', required: true },
    ],
    confirm: text('SAVE'),
    cancel: text('CANCEL'),
    work: async ({ name, link: typed }) => {
      const link = linkFrom(String(typed));
      if (!link) return text('LINK_WRONG');
      // The form may stay open for long. If the desk holds another item object by now, the input
      // is dropped rather than written over that one.
      if (desk.item() !== item) return undefined;
      const { onClick = [], ...others } = item.triggers ?? {};
      // Earlier `openLink` actions are taken out, so saving twice leaves one link, in front, with
      // the remaining click actions behind it in their old order.
      const rest = onClick.filter(({ kind }) => kind !== 'openLink');
      desk.change({
        name: String(name),
        triggers: {
          ...others,
          onClick: [{ kind: 'openLink', param: { link, name: String(name) } }, ...rest],
        },
      });
      return undefined;
    },
  });
}
