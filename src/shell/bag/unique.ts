import { call } from '../../backend/call';
import type { StoredNft } from '../../catalogue';
import type { ItemDocument } from '../../model/item';

/** Where the things of a wallet are that lie in no bag. */
export const WALLET = 'wallet';

/** The tokens of which there is one, as things to look at among the others: plots, buildings, works. */
export async function uniqueThings(uid: string): Promise<ItemDocument[]> {
  const tokens = await call('getDatabaseNFTs', { uid });
  const things = await Promise.allSettled(tokens.map((token) => thingOf(token, uid)));
  return things.flatMap((thing) => (thing.status === 'fulfilled' ? [thing.value] : []));
}

async function thingOf({ mint, attributes }: StoredNft, uid: string): Promise<ItemDocument> {
  const { name, image, description } = await call('getWalletNFTs', { uid, nft: mint });
  const said = (trait: string) => attributes.find(({ trait_type }) => trait_type === trait)?.value;
  const [room, map, tokenId] = ['room', 'map', 'tokenId'].map(said);
  const leads = room ? [{ kind: 'terrain', param: { room: String(room), ...(map ? { map } : {}) } }] : [];
  return {
    objectId: mint,
    name,
    description,
    thumbnail: image,
    tokenId: String(tokenId ?? ''),
    owner: uid,
    quantity: 1,
    masterpiece: true,
    location: WALLET,
    triggers: { onClick: leads } as ItemDocument['triggers'],
  };
}
