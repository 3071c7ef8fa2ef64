/*
 * Lists a user's unique tokens, shows a single one and makes new ones. A token is a record found
 * by its mint, and its `holder` field holds the wallet's name as `nameOf` writes it; the listing
 * queries by that same name. Making one runs inside `settle`, with the checks on wallet, kind and
 * room reading through the same deal that stores the record.
 */
import { documents, isId } from '../../../src/catalogue';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { editsRoom, worldOf, type Grounds } from '../../../src/model/rights';
import type { Documents, Fields } from '../../contracts';
import { HttpFault } from '../../web/http';
import { keepsWallet, settle, world, type Account } from '../../wealth';
import { nameOf } from '../../wealth/money';
import { newMint, uniqueAt, type Unique } from '../../wealth/nfts';
import { placedHere } from '../../wealth/token-documents';
import { defineFunction, type Call } from '../registry';

async function heldBy(store: Documents, holder: string): Promise<Unique[]> {
  return [
    ...(await store.query('nfts', { where: [['holder', '==', holder]] })).values(),
  ] as unknown as Unique[];
}

/**
 * Serves both listing functions, which name the user in different fields. The refusal comes before
 * the query, and only mint, address and attributes are passed on.
 */
async function own(uid: string, { caller, platform }: Call) {
  if (caller?.uid !== uid) throw new HttpFault(403, "This is somebody else's wallet.");
  const found = await heldBy(platform.documents, nameOf({ kind: 'user', id: uid }));
  return found.map(({ mint, uri, attributes }) => ({ mint, uri, attributes }));
}

defineFunction('getDatabaseNFTs', ({ uid }, call) => own(uid, call));
defineFunction('getNFTByOwner', ({ idFrom }, call) => own(idFrom, call));

defineFunction('getWalletNFTs', async ({ nft }, { platform }) => {
  const found = (await platform.documents.get(uniqueAt(nft))) as unknown as Unique | undefined;
  if (!found) throw new HttpFault(404, 'There is no such token.');
  const { name, image, mint, description } = found;
  return { name, image, mint, description };
});

/**
 * Without an owner the token goes to the world that `props.map` names, which sells it. It comes into a wallet that its maker
 * keeps, in a kind that is theirs to issue, and is the title of no room but their own.
 */
defineFunction('createNFT', async (question, { platform, signedIn }) => {
  const { uid } = signedIn();
  const { img, url, id, name, token, walletKind, walletId, request } = question;
  const props = (question.props ?? {}) as Fields;
  // Kind and id must both be given to name a wallet. With only one of them, the token goes to a
  // world just as if neither were there.
  const owner: Account =
    walletKind && walletId
      ? { kind: walletKind, id: walletId }
      : { kind: 'event', id: String(props.map || DEFAULT_WORLD) };
  // Chosen outside the deal, so the callback would write the same record if it ran more than once.
  const fresh = newMint();
  // `tokenId` comes last so that it overrides one in `props`. Props `{ map: 'm' }` with token `t`
  // become two traits: `map` with `m`, and `tokenId` with `t`.
  const attributes = Object.entries({ ...props, tokenId: token }).map(([trait_type, value]) => ({
    trait_type,
    value,
  }));
  const order = { by: uid, reason: 'craft', about: name, request } as const;
  const mint = await settle(platform.documents, order, async (deal) => {
    const mayMake =
      (await keepsWallet(deal, uid, owner)) &&
      (await mayIssue(deal, uid, token)) &&
      (!props.room || (await edits(deal, uid, props.room)));
    if (!mayMake) throw new HttpFault(403, 'This is not yours to make.');
    const uri = placedHere(url, token, id);
    const made = { mint: fresh, holder: nameOf(owner), name, image: img, description: '', uri };
    deal.set(uniqueAt(fresh), { ...made, attributes });
    return fresh;
  });
  return { nft: { mint: { address: mint } } };
});

/** A kind of token belongs to the world that named it first; others are free. */
async function mayIssue(step: Pick<Documents, 'get'>, uid: string, token: string): Promise<boolean> {
  // A token that isn't an id is never looked up and counts as free. A stored issuer such as
  // `event_x` loses its prefix, because `world` is given the bare id.
  const issuer = isId(token) ? (await step.get(`tokens/${token}`))?.issuer : undefined;
  return !issuer || keepsWallet(step, uid, world(String(issuer).replace(/^event_/, '')));
}

async function edits(step: Pick<Documents, 'get'>, uid: string, id: unknown): Promise<boolean> {
  // The room comes from free-form `props`. A slash in it would make the path point at some other
  // document, so such an id is refused before anything is read.
  if (!id || String(id).includes('/')) return false;
  const room = await step.get(documents.rooms().at(String(id)).path);
  const event = await step.get(documents.events().at(worldOf(room)).path);
  const home = await step.get(documents.events().at(DEFAULT_WORLD).path);
  return editsRoom({ uid }, { room, event, home } as Grounds);
}
