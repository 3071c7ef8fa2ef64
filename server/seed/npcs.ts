import type { Book } from './book';
import { hana, jurema, marlene, teo } from './characters/hosts';
import {
  anselmo,
  baltasar,
  dalva,
  dito,
  dora,
  iris,
  jacinto,
  lia,
  paloma,
  rosa,
  tiao,
} from './characters/neighbours';
import { lume, otilia, ventania } from './characters/newcomers';
import { banca, cida, gigi, nino } from './characters/plaza';
import { iara, julian, sol, tadeu } from './characters/rooms';
import type { Character } from './characters/script';
import { figureOf, neighbourOf, visitorOf } from './figures';
import { item } from './items';
import { madeFrom, recipe, recipes } from './recipes';

/** Who looks like one of the platform's own people. The others have a figure of their own. */
const figures: Record<string, string> = {
  cida: 'ingrid',
  nino: 'bruno',
  gigi: 'sofia',
  sol: 'amara',
  julian: 'rui',
  banca: 'noor',
  iara: 'maya',
  tadeu: 'leo',
  ventania: 'malik',
  lume: 'kenji',
};

/** Who comes as guests do, by the number of the figure. */
const visitors: Record<string, number> = { marlene: 17, teo: 20, jurema: 11, hana: 7 };

function lookOf(id: string) {
  if (visitors[id]) return visitorOf(visitors[id]);
  return figures[id] ? figureOf(figures[id]) : neighbourOf(id);
}

/** Who stands in the rooms and always has time to talk. A face goes with what they say. */
export const npcs: readonly Character[] = [
  ...[cida, nino, gigi, banca, sol, julian, iara, tadeu, ventania, otilia, lume],
  ...[anselmo, baltasar, dalva, jacinto, iris, dora, dito, paloma, tiao, lia, rosa],
  ...[marlene, teo, jurema, hana],
].map((npc) => ({ thumbnail: lookOf(npc.id).profile_picture, ...npc }));

/** What an NPC item's `param` tells the world pages. */
export function npcParam(id: string): Record<string, unknown> {
  const { name } = npcs.find((npc) => npc.id === id)!;
  const { avatar, profile_picture, avatarUrl } = lookOf(id);
  return { nid: id, npcId: id, name, avatar, profile_picture, model: avatarUrl };
}

export function writeNpcs(book: Book): void {
  for (const npc of npcs) {
    book.document(`npcs/${npc.id}`, npc);
    book.document(`company-npcs/${npc.company}/npcs/${npc.id}`, npc);
  }
  const stock: [string, number][] = [
    [recipes.tomato, 24],
    [recipes.seeds, 40],
    [recipes.beans, 12],
  ];
  for (const [id, quantity] of stock) {
    const goods = item(book, { ...madeFrom(recipe(id)), quantity, owner: 'grace' });
    book.document(`npcs/banca/container/${goods.objectId}`, goods);
  }
}
