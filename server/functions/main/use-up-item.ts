/*
 * Takes pieces of a thing, one unless told otherwise, out of the caller's own bag.
 */
import { bagOf, settle, useUp } from '../../wealth';
import { defineFunction } from '../registry';

defineFunction('useUpItem', async ({ item, quantity = 1, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  await settle(platform.documents, { by: uid, reason: 'use', request }, (deal) =>
    useUp(deal, bagOf(uid), item, quantity),
  );
});
