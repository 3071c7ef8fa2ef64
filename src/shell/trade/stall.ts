import { computed, inject, Injectable, signal, type WritableSignal } from '@angular/core';
import { documents, type WalletKind } from '../../catalogue';
import type { ItemDocument } from '../../model/item';
import type { NpcDialog } from '../../model/npc';
import { platform } from '../../model/platform';
import type { Thing } from '../kit/lists/things.component';
import { AppDataService } from '../services/app-data.service';
import { CompanyService } from '../services/company.service';
import { WalletService } from '../services/wallet.service';

export const piecesOf = ({ quantity }: Pick<ItemDocument, 'quantity'>): number => Number(quantity) || 1;

const byAge = (a: ItemDocument, b: ItemDocument) => Number(a.objectId) - Number(b.objectId);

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
  readonly stock = signal<readonly ItemDocument[] | undefined>(undefined);
  readonly bag = signal<readonly ItemDocument[] | undefined>(undefined);
  readonly failed = signal(false);
  /** What the user can pay with here. */
  readonly money = computed(() =>
    this.token() === platform.currency ? this.wallets.balance() : this.tokens(),
  );
  readonly earned = signal(0);
  private readonly backend = inject(CompanyService);
  private readonly wallets = inject(WalletService);
  private readonly state = inject(AppDataService);
  private readonly token = computed(() => this.npc()?.purchaseToken || platform.currency);
  private readonly tokens = signal(0);
  private endings: (() => void)[] = [];

  get uid(): string {
    return this.state.instagramUser!.uid;
  }

  open(npc: NpcDialog): void {
    this.close();
    this.npc.set(npc);
    this.failed.set(false);
    this.watch(documents.vendorStock(npc.id), this.stock);
    this.followBag();
    void this.count();
  }

  followBag(): void {
    this.watch(documents.bag(this.uid), this.bag);
  }

  close(): void {
    for (const end of this.endings.splice(0)) end();
    this.stock.set(undefined);
    this.bag.set(undefined);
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

  private watch(
    place: ReturnType<typeof documents.bag>,
    into: { set(things: readonly ItemDocument[]): void },
  ): void {
    const told = (things: ItemDocument[]) => into.set([...things].sort(byAge));
    this.endings.push(this.backend.records.watchList(place, told, { failed: () => this.failed.set(true) }));
  }
}
