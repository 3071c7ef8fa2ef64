/*
 * Describes the action that makes a thing hold others, tasks or goods. What it holds is not stored
 * as such: `contents` sets or clears two flags, and these decide which pickers are drawn. Flags
 * and ids that are unset read as undefined, so readFields leaves them out.
 */
import type { ItemDocument } from '../../item';
import { say, type Values } from '../fields/field';
import { maybeFlag, maybePick, mode, silent } from '../fields/fields';
import { record } from '../record';

/** Whatever one chose before goes. */
const NONE: Values = {
  isTrello: undefined,
  trelloBoardId: undefined,
  trelloListId: undefined,
  isShopify: undefined,
  shopifyBoardId: undefined,
};

/**
 * Each choice spreads NONE first and its own flag after it; the other way round the flag would be
 * cleared at once. `isDB` and `itens` are not in NONE, so a change of contents leaves them.
 */
export const container = record({
  caption: say('Guardar coisas', 'Guardar cosas', 'Keep things'),
  names: ['Container de itens'],
  line: say(
    'Guarda coisas, tarefas ou produtos.',
    'Guarda cosas, tareas o productos.',
    'Holds things, tasks or a shop’s goods.',
  ),
  icon: 'container',
  menus: { onClick: 9 },
  fields: {
    contents: mode(say('O que guarda', 'Qué guarda', 'What it holds'), [
      { value: 'things', caption: say('Coisas', 'Cosas', 'Things'), sets: NONE },
      { value: 'tasks', caption: say('Tarefas', 'Tareas', 'Tasks'), sets: { ...NONE, isTrello: true } },
      { value: 'shop', caption: say('Produtos', 'Productos', 'Goods'), sets: { ...NONE, isShopify: true } },
    ]),
    trelloBoardId: maybePick(say('Quadro', 'Tablero', 'Board'), 'boards', {
      when: ({ isTrello }) => isTrello === true,
      required: true,
    }),
    trelloListId: maybePick(say('Lista', 'Lista', 'List'), 'boardLists', {
      // Needs a board as well as the flag. The list may stay empty, and clearing it keeps the
      // board.
      when: ({ isTrello, trelloBoardId }) => isTrello === true && !!trelloBoardId,
      clears: ['trelloListId'],
    }),
    shopifyBoardId: maybePick(say('Coleção', 'Colección', 'Collection'), 'collections', {
      when: ({ isShopify }) => isShopify === true,
      required: true,
    }),
    isTrello: maybeFlag,
    isShopify: maybeFlag,
    /** Kept in the store, apart from the action. */
    isDB: maybeFlag,
    /** Kept in the action itself. */
    itens: silent((value) => (Array.isArray(value) ? (value as ItemDocument[]) : undefined)),
  },
});
