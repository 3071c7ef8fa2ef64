import type { ItemDocument } from '../../item';
import type { ActionParam } from '../types';

/** Where a container keeps its contents. */
export type ContainerParam =
  | { isTrello: true; trelloBoardId: string; trelloListId: string | null }
  | { isShopify: true; shopifyBoardId: string }
  | { isDB: true }
  /** In the action itself. */
  | { itens?: ItemDocument[] };

export function readContainer(param: ActionParam): ContainerParam {
  if (param.isTrello) {
    const list = param.trelloListId;
    return {
      isTrello: true,
      trelloBoardId: String(param.trelloBoardId ?? ''),
      trelloListId: list ? String(list) : null,
    };
  }
  if (param.isShopify) return { isShopify: true, shopifyBoardId: String(param.shopifyBoardId ?? '') };
  if (param.isDB) return { isDB: true };
  return Array.isArray(param.itens) ? { itens: param.itens as ItemDocument[] } : {};
}
