/*
 * Changes things in the signed-in user's own bag: wearing, naming and linking, painting, and
 * turning one thing into another. Each function opens a deal with `settle`, reads the thing inside
 * it and refuses there before anything is written. Only wearing and converting hand a `request` on
 * to the deal.
 */
import { documents, isId } from '../../../src/catalogue';
import { clickAction } from '../../../src/model/actions';
import type { EquipmentSlot, ItemDocument } from '../../../src/model/item';
import {
  EASEL_RECIPE,
  KEY_RECIPE,
  POST_IT_RECIPE,
  SHARED_FILE_RECIPE,
  SHEET_RECIPE,
  TEXT_DOCUMENT_RECIPE,
} from '../../../src/model/platform';
import { recipeOf, type RecipeDocument } from '../../../src/model/recipe';
import { safeUrl } from '../../../src/model/safe-url';
import type { Fields } from '../../contracts';
import { bagOf, makeItem, Refusal, settle, useUp, world, wear, type Deal } from '../../wealth';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { bagIn, changeOne, thingIn } from './things/bag';

/**
 * `satisfies` checks the names against the type, while the wider type lets `includes` take any
 * text.
 */
const SLOTS: readonly string[] = ['chest', 'legs', 'feet', 'head'] satisfies EquipmentSlot[];

defineFunction('wearItem', async ({ item, on, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return settle(platform.documents, { by: uid, reason: 'use', request }, async (deal) => {
    const { path } = bagOf(uid);
    const { where = '' } = await thingIn(deal, { path }, item);
    if (!SLOTS.includes(where)) throw new HttpFault(400, 'This is nothing to wear.');
    return wear(deal, uid, item, on);
  });
});

defineFunction('labelItem', async ({ item, name, link }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return settle(platform.documents, { by: uid, reason: 'use' }, async (deal) => {
    const thing = await thingIn(deal, bagOf(uid), item);
    if (!(await mayBeCalled(deal, thing, name))) throw new Refusal('unique');
    // Without a `link` only the name changes; an empty one still counts as given.
    return changeOne(deal, uid, item, { name, ...(link !== undefined && linked(thing, name, link)) });
  });
});

const LABELLED: readonly string[] = [
  KEY_RECIPE,
  POST_IT_RECIPE,
  TEXT_DOCUMENT_RECIPE,
  SHEET_RECIPE,
  EASEL_RECIPE,
  SHARED_FILE_RECIPE,
];

/** Keys and pages are called as one likes, a room's title as the room. By any other thing's name people know what it is. */
async function mayBeCalled(deal: Deal, thing: ItemDocument, name: string): Promise<boolean> {
  const room = String(thing.param?.['room'] ?? '');
  // Decided here for every terrain, whatever its recipe: the name has to be exactly the room's
  // present one. The id is checked before it becomes part of a path.
  if (thing.kind === 'terrain')
    return isId(room) && (await deal.get(documents.rooms().at(room).path))?.roomName === name;
  return LABELLED.includes(thing.recipeId ?? '') || clickAction(thing)?.kind === 'embed';
}

/** The same thing, leading somewhere else. */
function linked(thing: ItemDocument, name: string, link: string): Partial<ItemDocument> {
  // Only the first click action is led elsewhere, and the others stay behind it in order. A thing
  // without one gets an `embed`.
  const [action, ...others] = thing.triggers?.onClick ?? [];
  // Later parts win: the action's values over the thing's, the new name and link over both. Thing
  // and action then hold the same values.
  const param = { ...thing.param, ...action?.param, name, link };
  const onClick = [{ ...action, kind: action?.kind ?? 'embed', param }, ...others];
  return { param, triggers: { ...thing.triggers, onClick } };
}

/**
 * Wants three numbers, each with a comma, and then an opacity, without spaces: `rgb(255,0,10,0.5)`
 * fits and `rgb(255,0,10)` doesn't.
 */
const TINT = /^rgb\((\d{1,3},){3}(0|1|0?\.\d+)\)$/;

defineFunction('paintItem', async ({ item, colour, thumbnail }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const picture = safeUrl(thumbnail);
  // The folder is looked for in its encoded form, for ana `userprofile%2Fana%2FcustomItems%2F`, so
  // a picture from another user's folder is refused.
  if (!TINT.test(colour) || !picture?.includes(encodeURIComponent(`userprofile/${uid}/customItems/`)))
    throw new HttpFault(400, 'This is no colour with a picture of your own.');
  return settle(platform.documents, { by: uid, reason: 'use' }, async (deal) => {
    const thing = await thingIn(deal, bagOf(uid), item);
    if (thing.equipped) throw new Refusal('worn');
    // The first painting keeps the unpainted picture here. Later ones find it set and don't
    // replace it with a painted one.
    const thumbnailSrc = thing.thumbnailSrc || thing.thumbnail || '';
    return changeOne(deal, uid, item, { color: colour, thumbnail: picture, thumbnailSrc });
  });
});

defineFunction('convertItem', async ({ item, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return settle(platform.documents, { by: uid, reason: 'craft', request }, async (deal) => {
    const bag = await bagIn(deal, uid);
    const { event = '', recipeId = '' } = await thingIn(deal, bag, item);
    const recipes = documents.recipes(event || '-');
    const read = (id: unknown) => deal.get(recipes.at(String(id || '-')).path) as Promise<Fields | undefined>;
    // Two steps: the thing's recipe names a `baseItem`, and that is the id of the recipe to make.
    // If either is missing, nothing has been used up yet.
    const becomes = await read((await read(recipeId))?.baseItem);
    if (!becomes) throw new HttpFault(400, 'Nothing can be made out of this.');
    // Using up and making belong to the same deal, so the old thing isn't spent without the new
    // one.
    await useUp(deal, bag, item);
    return makeItem(
      deal,
      world(event),
      bag,
      recipeOf(becomes as RecipeDocument)
        .toItem()
        .storedForm(),
    );
  });
});
