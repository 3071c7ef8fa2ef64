import { inject, Injectable, signal } from '@angular/core';
import type {
  Question,
  StoredNft,
  TokenBalance,
  WalletKind,
  WalletNft,
  WalletTransaction,
} from '../../catalogue';
import { call, isRefusal } from '../../backend/call';
import { chargeCard, type Card } from '../../backend/cards';
import { newId } from '../../model/ids';
import type { SkillDefinition } from '../../model/event';
import type { ItemDocument } from '../../model/item';
import { skillValue, type UserSkill } from '../../model/skills';
import type { TokenMetadata } from '../../model/token-metadata';
import type { UserRecord } from '../../model/user';
import { AppDataService } from './app-data.service';
import { connectedBackend } from './backend';

type Owner = Pick<UserRecord, 'uid'>;
type Id = string | null;

/** Milliseconds until a question about money is asked again, where the server had no time for the one before. */
const PAUSES = [1000, 2000, 4000];

/** Whoever hears nothing is not to be told that they have nothing. */
async function patiently<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  for (const pause of PAUSES) {
    try {
      return await ask();
    } catch (fault) {
      if (isRefusal(fault)) throw fault;
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
  }
  return ask();
}

/** Ends of a transfer, and where the thing lies that the token stands for. */
export interface Transfer {
  from: { kind: WalletKind; id: string };
  to: { kind: WalletKind; id: string };
  token: string;
  quantity: number;
  item?: ItemDocument | null;
  /** A container's owner and kind ("user-container", "npcs"). */
  source?: [id: Id, kind: Id];
  target?: [id: Id, kind: Id];
}

/** The wallets that the platform keeps for people, worlds and companies. Calls fail with `CallRefused`. */
@Injectable({ providedIn: 'root' })
export class WalletService {
  /** The user's, as it was last heard. */
  readonly balance = signal(0);
  /** Counts how often money was asked for: something may have come or gone, of any currency. */
  readonly news = signal(0);
  private asked = 0;
  private heard = 0;
  private readonly state = inject(AppDataService);
  private readonly config = connectedBackend().config;

  /** Fails when there is no such wallet. */
  getWallet(kind: WalletKind, id: string): Promise<unknown> {
    return call('getWallet', { id, kind });
  }

  getCreateWallet(kind: WalletKind, id: string): Promise<unknown> {
    return call('createWallet', { id, kind });
  }

  getTokenBalance(kind: WalletKind, id: string): Promise<TokenBalance[]> {
    return patiently(() => call('getWalletTokens', { id, kind }));
  }

  async getBalance({ uid }: Owner): Promise<number> {
    return (await patiently(() => call('getWalletBalance', { uid }))).value;
  }

  /** Asks for the user's balance anew, for all who show it. */
  async refresh(): Promise<number> {
    const user = this.state.instagramUser;
    const turn = ++this.asked;
    const balance = user ? await this.getBalance(user) : this.state.balance;
    // What was asked later and answered sooner is the truth.
    if (turn < this.heard) return this.state.balance;
    this.heard = turn;
    this.balance.set((this.state.balance = balance));
    this.news.update((count) => count + 1);
    return this.state.balance;
  }

  sendLamports({ uid }: Owner, quantity: number): Promise<void> {
    return call('sendLamports', { uid, quantity });
  }

  sendWalletMail(): Promise<void> {
    const { uid, email } = this.state.instagramUser!;
    return call('sendWalletMail', { uid, email: email ?? '' });
  }

  getNFTs(nft: string): Promise<WalletNft> {
    return call('getWalletNFTs', { uid: this.uid, nft });
  }

  getDatabaseNFTs(): Promise<StoredNft[]> {
    return call('getDatabaseNFTs', { uid: this.uid });
  }

  getUserNFTs(): Promise<StoredNft[]> {
    return call('getNFTByOwner', { idFrom: this.uid, kindFrom: 'user' });
  }

  async getProperties({ src }: Pick<ItemDocument, 'src'>): Promise<TokenMetadata> {
    return (await (await fetch(src!)).json()) as TokenMetadata;
  }

  /** Answers with the new token's mint address. Without an owner it is the world's that `props.map` names. */
  async makeNFT(
    made: { name: string; id: string; img: string; props: object; token: string },
    owner?: { kind: WalletKind; id: string },
  ): Promise<string> {
    const url = `${new URL(this.config.main.databaseURL).origin}/${made.token}/${made.id}.json`;
    const held = owner && { walletKind: owner.kind, walletId: owner.id };
    return (await call('createNFT', { ...made, url, ...held })).nft.mint.address;
  }

  makeTokenTransfer(transfer: Transfer): Promise<string> {
    return call('transferToken', questionOf(transfer));
  }

  /** Tokens of which there is one are counted in the smallest unit. */
  makeNFTTransfer({ quantity, ...transfer }: Transfer): Promise<string> {
    return call('transferToken', questionOf({ ...transfer, quantity: quantity * 0.000000001, item: null }));
  }

  makePurchaseTransfer(transfer: Transfer, cost: number): Promise<ItemDocument> {
    return call('buyFromVantora', { ...questionOf(transfer), cost });
  }

  /** Charges a card. The payment is money once `transactionToZintel` has changed it. */
  buyZintels(card: Card, quantity: number, request?: string): Promise<WalletTransaction> {
    return this.buyZintelsSpec(card, quantity, this.uid, 'user', request);
  }

  buyZintelsSpec(
    card: Card,
    quantity: number,
    id: string,
    kind: WalletKind,
    request = newId(),
  ): Promise<WalletTransaction> {
    return chargeCard(this.config, card, { quantity, id, kind, request });
  }

  transactionToZintel({ id }: Pick<WalletTransaction, 'id'>, kind: WalletKind = 'user'): Promise<void> {
    return call('transactionToZintel', { transaction: { id }, kind });
  }

  /** The newest first, or those from a moment back. */
  getTransactions(id: string, kind: WalletKind, before?: number): Promise<WalletTransaction[]> {
    return call('getTransactions', { id, kind, before });
  }

  /** What a person has learnt by practice, of the skills that a world knows. */
  async skills(uid: string, definitions: readonly SkillDefinition[]): Promise<UserSkill[]> {
    await this.getCreateWallet('skills', uid);
    const tokens = await this.getTokenBalance('skills', uid);
    return tokens.flatMap(({ mint_address, ui_amount }) => {
      const found = definitions.find(({ tokenId }) => tokenId === mint_address);
      return found ? [{ ...found, value: skillValue(ui_amount) }] : [];
    });
  }

  /** Makes sure of a person's wallet. */
  async ensure(uid: string): Promise<void> {
    await this.getCreateWallet('user', uid);
  }

  private get uid(): string {
    return this.state.instagramUser!.uid;
  }
}

/** The thing itself is the server's to know: it changes with each piece of it that is sold. */
function questionOf({
  from,
  to,
  token,
  quantity,
  item = null,
  source,
  target,
}: Transfer): Question<'transferToken'> {
  const [dbIdFrom = null, dbKindFrom = null] = source ?? [];
  const [dbIdTo = null, dbKindTo = null] = target ?? [];
  const wallets = { idFrom: from.id, kindFrom: from.kind, idTo: to.id, kindTo: to.kind };
  const containers = { dbIdTo, dbKindTo, dbIdFrom, dbKindFrom };
  return { ...wallets, token, quantity, item: item && { objectId: item.objectId }, ...containers };
}
