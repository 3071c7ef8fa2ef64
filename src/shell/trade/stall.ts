import { computed, effect, inject, Injectable, signal, untracked, type WritableSignal } from '@angular/core';
import { documents, type WalletKind } from '../../catalogue';
import type { ItemDocument } from '../../model/item';
import type { NpcDialog } from '../../model/npc';
import { platform } from '../../model/platform';
import type { Thing } from '../kit/lists/things.component';
import { AppDataService } from '../services/app-data.service';
import { liveList } from '../services/live-list';
import { WalletService } from '../services/wallet.service';

export const piecesOf = ({ quantity }: Pick<ItemDocument, 'quantity'>): number => Number(quantity) || 1;

const oldestFirst = (things: ItemDocument[]) =>
  [...things].sort((a, b) => Number(a.objectId) - Number(b.objectId));

/** A thing as the kit's grid shows it. */
export const shown = (thing: ItemDocument, detail = ''): Thing => ({
  id: thing.objectId!,
  name: thing.name,
  picture: thing.thumbnail,
  count: piecesOf(thing),
  detail,
});

/** A vendor's stock and the user's own things and money, kept up to date while one dialog shows them. */
@Injectable()
export class Stall {
  readonly npc = signal<NpcDialog | undefined>(undefined);
  /** What the user can pay with here. */
  readonly money = computed(() =>
    this.token() === platform.currency ? this.wallets.balance() : this.tokens(),
  );
  readonly earned = signal(0);
  private readonly wallets = inject(WalletService);
  private readonly state = inject(AppDataService);
  private readonly token = computed(() => this.npc()?.purchaseToken || platform.currency);
  private readonly tokens = signal(0);
  private readonly isOpen = signal(false);
  private readonly offered = liveList(() => {
    const npc = this.npc();
    return npc && this.isOpen() ? documents.vendorStock(npc.id) : undefined;
  }, oldestFirst);
  private readonly carried = liveList(
    () => (this.isOpen() ? documents.bag(this.uid) : undefined),
    oldestFirst,
  );
  readonly stock = this.offered.records;
  readonly bag = this.carried.records;
  readonly failed = computed(() => this.offered.failed() || this.carried.failed());

  constructor() {
    // Whoever buys while the stall is open pays for it.
    effect(() => {
      if (this.stock()) untracked(() => void this.count());
    });
  }

  get uid(): string {
    return this.state.instagramUser!.uid;
  }

  /** Without a vendor only what the user has. */
  open(npc?: NpcDialog): void {
    this.npc.set(npc);
    this.isOpen.set(true);
  }

  close(): void {
    this.isOpen.set(false);
  }

  /** Asks for what did not come. */
  load(): void {
    this.offered.load();
    this.carried.load();
  }

  /** Asks both wallets anew. */
  async count(): Promise<void> {
    const [npc, token] = [this.npc(), this.token()];
    const read = async (kind: WalletKind, id: string, into: WritableSignal<number>) => {
      const found = await this.wallets.getTokenBalance(kind, id);
      into.set(found.find(({ mint_address }) => mint_address === token)?.ui_amount ?? 0);
    };
    const asked: Promise<unknown>[] = [this.wallets.refresh()];
    if (npc) asked.push(read('npc', npc.id, this.earned));
    if (token !== platform.currency) asked.push(read('user', this.uid, this.tokens));
    for (const one of asked)
      one.catch((error: unknown) => console.warn('A balance could not be read.', error));
    await Promise.allSettled(asked);
  }
}
