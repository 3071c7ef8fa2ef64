/*
 * Turns an item into the plain document that describes its token, without changing the item. What
 * varies comes from the item, the creator's address comes from the platform's settings, and the
 * remaining values are constants.
 */
import type { TriggerMap } from './actions/types';
import type { ItemBean } from './item';
import { platform, PRODUCT, TEXT_DOCUMENT_RECIPE } from './platform';

/** The document that describes an item's token, in the form that wallets read. */
export interface TokenMetadata {
  name: string;
  description: string;
  symbol: string;
  collection: { name: string; family: string };
  /**
   * In hundredths of a percent: 250 would be 2.5%.
   */
  seller_fee_basis_points: number;
  files: { uri: string; type: string }[];
  /**
   * An item without triggers still gets its entry, with an undefined value that JSON leaves out.
   */
  attributes: { trait_type: string; value: string | number | TriggerMap | undefined }[];
  /**
   * Shares are percentages, so a single creator holds all 100.
   */
  properties: { creators: { address: string; share: number }[]; maxSupply: number };
}

export function tokenMetadata(item: ItemBean): TokenMetadata {
  const { dimension } = item;
  return {
    name: item.name,
    description: item.description,
    symbol: item.recipeId,
    collection: { name: PRODUCT, family: PRODUCT },
    seller_fee_basis_points: 0,
    files: [{ uri: item.thumbnail, type: 'image/png' }],
    attributes: [
      { trait_type: 'recipeId', value: TEXT_DOCUMENT_RECIPE },
      { trait_type: 'triggers', value: item.triggers },
      { trait_type: 'dimensionX', value: dimension.x },
      { trait_type: 'dimensionY', value: dimension.y },
      { trait_type: 'dimensionZ', value: dimension.z },
      { trait_type: 'kind', value: 'craft' },
    ],
    properties: { creators: [{ address: platform.nftCreator, share: 100 }], maxSupply: 1 },
  };
}
