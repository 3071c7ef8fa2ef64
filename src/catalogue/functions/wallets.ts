import { done, get, json, post, text } from './declare';
import {
  anyRecord,
  count,
  email,
  id,
  number,
  oneOf,
  optional,
  orNull,
  text as anyText,
  words,
} from './readers';

/** Whose a wallet is: a person's, their skills', a world's or a company's. */
export type WalletKind = 'user' | 'skills' | 'event' | 'company';

export interface TokenBalance {
  mint_address: string;
  ui_amount: number;
}

export interface StoredNft {
  mint: string;
  /** Address of its metadata document. */
  uri: string;
}

export interface WalletNft {
  name: string;
  image: string;
  mint: string;
  description: string;
}

const kind = oneOf('user', 'skills', 'event', 'company');
const wallet = { id, kind };
/** Where the item goes that a token stands for: an owner and a kind of container, or nowhere. */
const containers = {
  dbIdTo: orNull(id),
  dbKindTo: orNull(id),
  dbIdFrom: orNull(id),
  dbKindFrom: orNull(id),
};
const wallets = { idFrom: id, kindFrom: kind, idTo: id, kindTo: kind };
const transfer = { ...wallets, token: id, quantity: number, item: orNull(anyRecord), ...containers };

export const walletFunctions = {
  /** Fails when there is no such wallet. */
  getWallet: get(wallet, json<{ id: string; kind: WalletKind }>()),
  /** Makes the wallet where it is missing. */
  createWallet: get(wallet, json<{ id: string; kind: WalletKind }>()),
  getWalletBalance: get({ uid: id }, json<{ value: number }>()),
  getWalletTokens: get(wallet, json<TokenBalance[]>()),
  getWalletNFTs: get({ uid: id, nft: id }, json<WalletNft>()),
  getDatabaseNFTs: get({ uid: id }, json<StoredNft[]>()),
  getNFTByOwner: post({ idFrom: id, kindFrom: kind }, json<StoredNft[]>()),
  sendLamports: get({ uid: id, quantity: number }, done),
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
    },
    done,
  ),
  /** A transfer that the receiver pays for in the platform's currency. */
  buyFromVantora: post({ ...transfer, cost: number }, done),
  /** The payment provider's token stands for the card. */
  buyZintels: post(
    { token: words, holder: words, brand: words, quantity: count, ...wallet },
    json<{ result: unknown }>(),
  ),
  /** Turns a paid transaction into currency. */
  transactionToZintel: post({ transaction: anyRecord, kind }, done),
  getTransactions: post(wallet, json<unknown[]>()),
};
