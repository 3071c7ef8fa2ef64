import { documents } from '../../../../catalogue';
import { sideOf } from '../../../../model/furniture';
import { newId } from '../../../../model/ids';
import type { Placement } from '../../../../bridge/from-world';
import { itemOf, type ItemDocument } from '../../../../model/item';
import { inLanguage } from '../../../../model/npc-dialog';
import { pointOf } from '../../../../model/spacial';
import { DEFAULT_WORLD, PLAIN_CUBE_RECIPE } from '../../../../model/platform';
import { recipeOf, type RecipeBean } from '../../../../model/recipe';
import { runsCompany, worldOf } from '../../../../model/rights';
import { viewOf, type DeliveredRoom, type MediaPack } from '../../../../model/room';
import { knowRecipes } from '../../../services/recipes';
import type { Host } from '../../../host/core/host';
import type { Language } from '../../../../model/user';

/** Something that can be put into the room as often as one likes, or as often as the company has it. */
export interface Furnishing {
  id: string;
  thing: ItemDocument;
  /** It comes out of this company's stock. */
  stock?: { company: string; left: number };
  /** There is one of it. */
  once?: true;
}

export interface Shelf {
  /** `stock` and `recipes` have no name of their own. */
  id: string;
  name?: string;
  furnishings: Furnishing[];
}

/** What the user can furnish the room with: the company's stock, the packs, and whatever the world's recipes make. */
export async function readShelves(host: Host, language: Language): Promise<Shelf[]> {
  const room = host.state.room!;
  const [stock, packs, recipes] = await Promise.all([
    readStock(host, room),
    readPacks(host, room, language),
    readRecipes(host),
  ]);
  return [stock, ...packs, recipes].filter(({ furnishings }) => furnishings.length);
}

/** Lots of one recipe are one thing on the shelf. Only those who run the company may take from it. */
export async function readStock(host: Host, { company = '' }: DeliveredRoom): Promise<Shelf> {
  const { backend, state } = host;
  const furnishings: Furnishing[] = [];
  if (company && runsCompany(state.instagramUser, state.grounds)) {
    for (const thing of await backend.items.list(documents.companyStock(company))) {
      // Older stock stays on the list once it stands in a room.
      if (thing.room) continue;
      const pieces = Number(thing.quantity) || 1;
      const like = thing.recipeId && furnishings.find((one) => one.thing.recipeId === thing.recipeId);
      if (like) like.stock!.left += pieces;
      else
        furnishings.push({
          id: `stock ${thing.recipeId || thing.objectId}`,
          thing,
          stock: { company, left: pieces },
        });
    }
  }
  return { id: 'stock', furnishings };
}

/** Those of the room's owner first, then those that everybody in this world has. */
async function readPacks(
  { backend, state }: Host,
  { user, event }: DeliveredRoom,
  language: Language,
): Promise<Shelf[]> {
  const owners = new Set([user, state.instagramUser?.uid, event, DEFAULT_WORLD].filter(Boolean) as string[]);
  const found = await Promise.all(
    [...owners].map((uid) => backend.records.list(documents.mediaPacks(), { where: [['uid', '==', uid]] })),
  );
  return found
    .flat()
    .map((pack) => inLanguage<MediaPack>(pack, language))
    .map(({ id, name, recipes, wording }) => ({
      id,
      name,
      furnishings: (recipes ?? []).map((document) =>
        furnishingOf(id, recipeOf({ ...wordingOf(document.name, wording), ...document })),
      ),
    }));
}

/** The pack's own words for a name: what stands in a room is called so in every reader's language. */
function wordingOf(name = '', wording: MediaPack['wording'] = []): Pick<MediaPack, 'wording'> {
  const said = wording.filter((words) => Object.values(words).includes(name));
  return said.length ? { wording: said } : {};
}

async function readRecipes(host: Host): Promise<Shelf> {
  const { state } = host;
  await knowRecipes(host);
  const isThing = ({ id, kind, model, where }: RecipeBean) =>
    kind !== 'coin' && !where && (model || id === PLAIN_CUBE_RECIPE);
  return {
    id: 'recipes',
    furnishings: state.eventRecipes.filter(isThing).map((recipe) => furnishingOf('recipes', recipe)),
  };
}

/**
 * Furniture looks like what its recipe makes, and isn't it: nobody can sell it, work with it or bring it for a reward.
 */
function furnishingOf(shelf: string, recipe: RecipeBean): Furnishing {
  const thing = { ...recipe.toItem().storedForm(), recipeId: '', tokenId: '', cost: 0, static: true };
  return { id: `${shelf} ${recipe.id}`, thing };
}

/** Things that are only seen through a camera stand on their marker, wherever that is. */
const THROUGH_CAMERA = { kind: 'AR', position: { x: 0, y: 0, z: 0 }, space: 0 };

/** From a place between tiles to the tile in which the thing's middle is; the rest is for counting whole tiles from there. */
const toTile = (at: number) => {
  const tile = Math.round(at);
  return tile === at ? 0 : tile - at + 0.01 * Math.sign(tile);
};

/** A new thing of the room, standing there. */
export function standing(thing: ItemDocument, placement: Placement, room: DeliveredRoom, owner: string) {
  const { x: wide = 1, y: deep = 1 } = thing.dimension ?? {};
  const isAcross = room.nonisometric && ['left', 'right'].includes(sideOf(placement.orientation));
  const [x, y] = isAcross ? [deep, wide] : [wide, deep];
  const [width, height] = [Math.max(1, Math.round(x)), Math.max(1, Math.round(y))];
  const { x: column, y: line } = pointOf(placement.position);
  const isBetween = !Number.isInteger(column) || !Number.isInteger(line);
  const isLarge = viewOf(room) === 'flat' && thing.collision && (width * height > 1 || isBetween);
  return itemOf({
    ...thing,
    ...placement,
    ...(room.ar && THROUGH_CAMERA),
    ...(isLarge && {
      collisionData: {
        x: toTile(column) - ((width - 1) >> 1),
        y: toTile(line) - ((height - 1) >> 1),
        width,
        height,
      },
    }),
    objectId: newId(),
    scale: { x: 1, y: 1, z: 1 },
    location: 'ground',
    room: room.id,
    event: worldOf(room),
    quantity: 1,
    owner,
  } as ItemDocument);
}
