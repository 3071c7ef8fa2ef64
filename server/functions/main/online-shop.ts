/*
 * Lists the shop's collections for signed-in callers, and the products of one collection for
 * guests as well.
 */
import { productsIn, shopCollections } from '../../standins/shop';
import { defineFunction } from '../registry';

defineFunction('getCollectionsFromShopify', (_, { signedIn }) => {
  signedIn();
  return { smart_collections: shopCollections() };
});

defineFunction('getProductsFromShopify', ({ collection_id }, { signedIn }) => {
  signedIn('guests too');
  return { products: productsIn(collection_id) };
});
