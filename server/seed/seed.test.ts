/*
 * Checks the demo world as a whole, straight from the seed's own maps and without a running
 * server. The first block reads items, recipes and rooms through their models and expects the same
 * records back; the second follows what records say about each other, from ids and people to door
 * keys and files on disk. The tests share one seed made for a fixed moment, so none of them may
 * change its records.
 */
import { existsSync } from 'node:fs';
import { describe, expect, it } from 'vitest';
import { ofToday } from '../../src/catalogue';
import { actionKind } from '../../src/model/actions';
import { isGuest } from '../../src/model/ids';
import { itemOf, type ItemDocument } from '../../src/model/item';
import { recipeOf, type RecipeDocument } from '../../src/model/recipe';
import { storedRoom, type RoomRecord } from '../../src/model/room';
import { DEFAULT_WORLD, KEY_RECIPE } from '../../src/model/platform';
import { storageRoot } from '../files';
import { bagOf } from '../wealth/places';
import { nature } from '../wealth/things';
import { createSeed } from '.';

const seed = createSeed(Date.UTC(2024, 2, 6, 12));
/**
 * The type parameter is a plain cast: nothing checks that the records have that shape, so the
 * pattern has to select the right collection.
 */
const under = <T>(pattern: RegExp) =>
  [...seed.documents].filter(([path]) => pattern.test(path)) as [path: string, record: T][];
/**
 * Matches direct children of an `itens` or `container` collection at whatever depth it lies, so
 * rooms, bags and stalls are covered together.
 */
const items = under<ItemDocument>(/\/(itens|container)\/[^/]+$/);
const rooms = under<RoomRecord>(/^rooms\//);

/**
 * The round trip needs items exactly as stored, hence `items`; the checks on references read them
 * after `ofToday`, hence `things`.
 */
const things = items.map(([path, item]): [string, ItemDocument] => [path, ofToday(path, item)]);
/**
 * Joins the action lists of all triggers into one; an item without triggers gives an empty list.
 */
const actionsOf = ({ triggers = {} }: ItemDocument) => Object.values(triggers).flat();

describe('records of the demo world, read and written back', () => {
  it('leaves items, recipes and rooms unchanged', () => {
    for (const [path, item] of items) {
      // Items of other versions are passed over, since only version 4 is expected to come back
      // unchanged. The path sits on both sides so that a failure names the record.
      if (item.version === 4) expect({ path, ...itemOf(item).storedForm() }).toEqual({ path, ...item });
    }
    for (const [path, recipe] of under<RecipeDocument>(/^eventRecipes\//)) {
      expect({ path, ...recipeOf(recipe).toDB() }).toEqual({ path, ...recipe });
    }
    for (const [path, room] of rooms) expect({ path, ...storedRoom(room) }).toEqual({ path, ...room });
  });
});

describe('the demo world holds together', () => {
  it('files every record under its own id', () => {
    for (const [path, record] of under<{ id?: string; objectId?: string }>(
      /^(rooms|events|npcs)\/[^/]+$|itens\//,
    )) {
      // `objectId` goes before `id` where a record has both, and `String` lets a numeric id match
      // its path.
      expect(path.split('/').at(-1)).toBe(String(record.objectId ?? record.id));
    }
  });

  it('has nothing in bags and stalls that lies apart from what people make and buy of it', () => {
    const recipes = new Map(
      under<RecipeDocument>(/^eventRecipes\//).map(([, recipe]) => [recipe.id, recipeOf(recipe)]),
    );
    // Lays the same bag arrival over both items, so that a difference in where they lie cannot
    // count as a difference in what they are.
    const inBag = (item: ItemDocument) => nature({ ...item, ...bagOf('ana', DEFAULT_WORLD).arrival });
    const goods = items.filter(
      ([path, { recipeId }]) =>
        /^(user-container|npcs|company-container)\//.test(path) && recipeId !== KEY_RECIPE,
    );
    const made = goods.filter(([, { recipeId }]) => recipes.has(recipeId));
    // Guards the loop below, which would pass without checking anything if no item matched a
    // recipe.
    expect(made.length).toBeGreaterThan(20);
    for (const [path, item] of made)
      expect([path, inBag(item)]).toEqual([path, inBag(recipes.get(item.recipeId)!.toItem().storedForm())]);
  });

  it('names only people, rooms and characters that exist', () => {
    const people = new Set(seed.accounts.map(({ uid }) => uid));
    const known = (collection: string, id: unknown) => seed.documents.has(`${collection}/${String(id)}`);
    for (const [path, room] of rooms) {
      for (const uid of [...(room.admin ?? []), ...(room.user ? [room.user] : [])])
        expect([path, people.has(uid)]).toEqual([path, true]);
      if (room.father) expect([path, known('rooms', room.father)]).toEqual([path, true]);
    }
    for (const [path, item] of things) {
      const actions = actionsOf(item);
      for (const { kind, param } of actions) {
        if (kind === 'door') expect([path, known('rooms', param.roomToGo)]).toEqual([path, true]);
        if (kind === 'npcTalk' || kind === 'vendorTalk')
          expect([path, known('npcs', param.npcId)]).toEqual([path, true]);
        // The listed kinds are exempt from the lookup in `actionKind`. For the others an unknown
        // kind leaves `undefined` in the array, and the failure shows path and kind beside it.
        if (item.kind !== 'AR' && !['key', 'vendorTalk', 'recipe', 'roomItem', 'symplaLogin'].includes(kind))
          expect([path, kind, actionKind(kind)]).not.toContain(undefined);
      }
      if (item.owner) expect([path, people.has(item.owner)]).toEqual([path, true]);
    }
    expect([...people].filter(isGuest)).toEqual([]);
  });

  it('has a key for everybody where a door asks for one', () => {
    const actions = things.flatMap(([, item]) => actionsOf(item));
    const keys = actions.flatMap(({ kind, param }) => (kind === 'door' && param.key ? [param.key] : []));
    const worked = actions.flatMap(({ kind, param }) => (kind === 'recipe' ? [String(param['recipe'])] : []));
    // A key counts as obtainable when an item offers its recipe, the recipe is a harvest and it
    // sets no `maxSkill`. Doors ask for keys by name, so names are compared.
    const had = under<RecipeDocument>(/^eventRecipes\//)
      .filter(([, { id, kind, maxSkill }]) => worked.includes(id!) && kind === 'harvest' && !maxSkill)
      .map(([, { name }]) => name);
    expect(keys.length).toBeGreaterThan(0);
    // One direction only: each key a door asks for must be among the harvests, while harvests that
    // open nothing are fine.
    expect(had).toEqual(expect.arrayContaining(keys));
  });

  it('shows only pictures, models and sounds that came with the platform', () => {
    const places = { '/assets/': 'assets/public/', [storageRoot]: 'assets/storage/' };
    const told = JSON.stringify([...seed.documents.values(), ...seed.realtime.values()]);
    // Searches the whole world as JSON text, so an address is found in whatever field it stands.
    // The match includes the opening quote, which `slice(1)` takes off.
    const addresses = new Set(told.match(/"\/(assets|v0)\/[^"]+/g)?.map((text) => text.slice(1)));
    expect(addresses.size).toBeGreaterThan(50);
    const missing = [...addresses].filter((address) => {
      const [start, folder] = Object.entries(places).find(([start]) => address.startsWith(start))!;
      // The query is cut off before decoding, so an encoded question mark stays part of the file
      // name. `/assets/a%20b.jpg?x=1` is looked up as `assets/public/a b.jpg`.
      const file = decodeURIComponent(address.slice(start.length).split('?')[0]!);
      return !existsSync(new URL(`../../${folder}${file}`, import.meta.url));
    });
    expect(missing).toEqual([]);
  });

  it('is the same world every time it is made', () => {
    const again = createSeed(Date.UTC(2024, 2, 6, 12));
    // Comparing the spread maps as lists makes the order of writing count as well as the content.
    expect([...again.documents]).toEqual([...seed.documents]);
    expect([...again.realtime]).toEqual([...seed.realtime]);
  });
});
