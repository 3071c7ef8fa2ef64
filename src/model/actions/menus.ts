import { plain } from '../texts/letters';
import type { Caption } from './fields/field';
import { recordOf, type ActionKind } from './params';
import { KINDS } from './kinds';
import type { ActionIcon } from './record';
import type { ItemTrigger } from './types';

/** What a trigger offers: `kind` is what gets stored. */
export interface ActionOffer {
  kind: string;
  caption: Caption;
  names?: readonly string[];
  line: Caption;
  icon: ActionIcon;
}
export type ActionMenu = readonly ActionOffer[];

function menu(placeOf: (kind: ActionKind) => { stored: string; place: number } | undefined): ActionMenu {
  const offers = (Object.keys(KINDS) as ActionKind[]).flatMap((kind) => {
    const entry = placeOf(kind);
    if (!entry) return [];
    const { caption, names, line, icon } = recordOf(kind);
    return [{ place: entry.place, kind: entry.stored, caption, names, line, icon }];
  });
  return offers.sort((a, b) => a.place - b.place).map(({ place: _, ...offer }) => offer);
}

/** The offers that somebody may mean who writes these words. */
export function searchMenu(menu: ActionMenu, words: string, language: keyof Caption): ActionMenu {
  const wanted = plain(words);
  return menu.filter(({ caption, names = [], line }) =>
    [caption[language], line[language], ...names].some((text) => plain(text).includes(wanted)),
  );
}

function itemMenu(trigger: ItemTrigger): ActionMenu {
  return menu((kind) => {
    const place = recordOf(kind).menus[trigger];
    return place ? { stored: kind, place } : undefined;
  });
}

export const ITEM_MENUS: Record<ItemTrigger, ActionMenu> = {
  onClick: itemMenu('onClick'),
  onClose: itemMenu('onClose'),
  onGrab: itemMenu('onGrab'),
  onHandClick: itemMenu('onHandClick'),
  onOver: itemMenu('onOver'),
};

/** What a click on a thing can do besides in rooms of tiles. */
const TILE_MENU: ActionMenu = menu((kind) => {
  const { tiles } = recordOf(kind);
  return tiles ? { stored: kind, place: tiles } : undefined;
});

/** What a trigger offers in rooms of tiles. */
export function menuOnTiles(trigger: ItemTrigger): ActionMenu {
  const menu = ITEM_MENUS[trigger];
  if (trigger === 'onClick') return [...menu, ...TILE_MENU];
  return trigger === 'onClose' ? menu.filter(({ kind }) => !recordOf(kind as ActionKind).nearInDepth) : menu;
}

/** For the tabs inside an action, which all offer the same. */
export const SECOND_LEVEL_MENU: ActionMenu = menu((kind) => {
  const { second } = recordOf(kind);
  return second && { stored: second.kind, place: second.menu };
});
