import type { Wording } from '../../model/texts/wording';
import type { ItemDocument } from '../../model/item';
import type { Reason } from '../../model/ledger';
import { done, get, json, post, tells, text } from './declare';
import {
  anyRecord,
  count,
  email,
  id,
  number,
  oneOf,
  optional,
  orNull,
  record,
  text as anyText,
  words,
} from './readers';

/** Whose a wallet is: a person's, their skills', a world's, a company's or a vendor's. */
export type WalletKind = 'user' | 'skills' | 'event' | 'company' | 'npc';

export interface TokenBalance {
  mint_address: string;
  ui_amount: number;
}

export interface StoredNft {
  mint: string;
  /** Address of its metadata document. */
  uri: string;
  /** A `room` is one that its holder has the title of. */
  attributes: { trait_type: string; value: unknown }[];
}

export interface WalletNft {
  name: string;
  image: string;
  mint: string;
  description: string;
}

/** One line of a wallet's history. */
export interface WalletTransaction {
  id: string;
  at: number;
  reason: Reason;
  /** What it was about, in words. */
  about: string;
  /** Of the platform's money; below zero when it was paid out. */
  amount: number;
  things: { name: string; thumbnail: string; quantity: number; wording?: readonly Wording[] }[];
  /** A card's payment. While it waits, `transactionToZintel` turns it into money. */
  payment?: { brand: string; last4: string; cents: number; waits: boolean };
}

const kind = oneOf('user', 'skills', 'event', 'company', 'npc');
/** The page's own id of the request: sent again with the same one, nothing moves twice. */
const request = optional(id);
const wallet = { id, kind };
/** Where the item goes that a token stands for: an owner and a kind of container, or nowhere. */
const containers = {
  dbIdTo: orNull(id),
  dbKindTo: orNull(id),
  dbIdFrom: orNull(id),
  dbKindFrom: orNull(id),
};
const wallets = { idFrom: id, kindFrom: kind, idTo: id, kindTo: kind };
const transfer = { ...wallets, token: id, quantity: number, item: orNull(anyRecord), ...containers, request };

export const walletFunctions = {
  /** Fails when there is no such wallet. */
  getWallet: tells(wallet, json<{ id: string; kind: WalletKind }>()),
  /** Makes the wallet where it is missing. */
  createWallet: get(wallet, json<{ id: string; kind: WalletKind }>()),
  getWalletBalance: tells({ uid: id }, json<{ value: number }>()),
  getWalletTokens: tells(wallet, json<TokenBalance[]>()),
  getWalletNFTs: tells({ uid: id, nft: id }, json<WalletNft>()),
  getDatabaseNFTs: tells({ uid: id }, json<StoredNft[]>()),
  getNFTByOwner: post({ idFrom: id, kindFrom: kind }, json<StoredNft[]>()),
  sendLamports: get({ uid: id, quantity: number, request }, done),
  sendWalletMail: get({ uid: id, email }, done),
  createNFT: post(
    {
      img: anyText,
      props: optional(anyRecord),
      id,
      url: words,
      name: words,
      token: anyText,
      walletKind: optional(kind),
      walletId: optional(id),
      request,
    },
    json<{ nft: { mint: { address: string } } }>(),
  ),
  /** Answers with the transfer's signature. */
  transferToken: post(transfer, text),
  tokenForTokenTransaction: post(
    {
      ...wallets,
      tokenFrom: id,
      tokenTo: id,
      quantityFrom: number,
      quantityTo: number,
      itemFrom: orNull(anyRecord),
      itemTo: orNull(anyRecord),
      ...containers,
      request,
    },
    done,
  ),
  /** A transfer that the receiver pays for in the platform's currency. Answers with the thing as the buyer has it. */
  buyFromVantora: post({ ...transfer, cost: number }, json<ItemDocument>()),
  /** The payment provider's token stands for the card. */
  buyZintels: post(
    { token: words, holder: words, brand: words, quantity: count, ...wallet, request },
    json<{ result: WalletTransaction }>(),
  ),
  /** Turns a paid transaction into currency. */
  transactionToZintel: post({ transaction: record({ id }), kind }, done),
  /** The newest first. `before`: those from that moment back, itself included. */
  getTransactions: post({ ...wallet, before: optional(number) }, json<WalletTransaction[]>()),
};
