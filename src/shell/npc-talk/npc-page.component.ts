import { Component, inject, type OnDestroy, type OnInit, signal, viewChild } from '@angular/core';
import { call } from '../../backend/call';
import { documents, type ShopProduct } from '../../catalogue';
import { listenInPopup, type ToPopupMessage } from '../../bridge/popup';
import {
  Conversation,
  manners,
  spokenIn,
  type Choice,
  type Step,
  type OpenDialog,
} from '../../model/npc-dialog';
import { platform } from '../../model/platform';
import { safeUrl } from '../../model/safe-url';
import { pageLanguage } from '../host/quests/tell';
import { type Thing, ThingsComponent } from '../kit/lists/things.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import { chooseNode } from './effects';
import './npc.texts';
import { TalkViewComponent } from './talk-view.component';

type Content = 'loading' | 'npc' | 'embed' | 'shopify';
interface Product extends Thing {
  url: string;
}

/** The page in the world's popup: it shows what the world client tells it to, one thing at a time. */
@Component({
  selector: 'npc-page',
  imports: [
    EmptyComponent,
    LoadingComponent,
    ModalComponent,
    TalkViewComponent,
    ThingsComponent,
    TranslateModule,
  ],
  templateUrl: './npc-page.component.html',
  styleUrl: './npc-page.component.css',
  // It stands in the world's popup.
  host: { class: 'on-world' },
})
export class NPCPageComponent implements OnInit, OnDestroy {
  protected readonly kind = signal<Content>('loading');
  protected readonly talk = signal<OpenDialog>({ line: '', choices: [] });
  protected readonly name = signal('');
  protected readonly pending = signal<Choice | undefined>(undefined);
  protected readonly embedded = signal<string | undefined>(undefined);
  protected readonly itens = signal<readonly Product[] | undefined>(undefined);
  /** The dialog shows it; a card of media stands on the page itself. */
  protected readonly hasTalk = signal(false);
  private conversation?: Conversation;
  private over = () => {};
  /** Counts what was asked for: a late answer must not cover a newer one. */
  private turn = 0;
  private readonly modal = viewChild.required(ModalComponent);
  private readonly page = inject(Page);
  private readonly company = this.page.backend;
  private readonly state = this.page.state;
  private readonly texts = inject(TranslationService);
  private readonly unregister = this.page.open.register('npcReload', () => this.reload());
  private end = () => {};

  constructor() {
    inject(SiteLanguage).speak();
  }

  async ngOnInit(): Promise<void> {
    const address = new URLSearchParams(location.search);
    const uid = address.get('uid') ?? '';
    const auth = this.company.getAuth();
    await auth.authStateReady();
    if (!uid || auth.currentUser?.uid !== uid) return;
    const { records, rooms } = this.company;
    const room = address.get('room');
    const [user, place] = await Promise.all([
      records.read(documents.users().at(uid)),
      room ? rooms.load(room) : undefined,
    ]);
    this.state.instagramUser = user ?? { uid };
    if (place) this.state.room = place;
    const event = place?.event && (await records.read(documents.events().at(place.event)));
    if (event) this.state.event = event;
    this.end = listenInPopup((message) => void this.take(message));
  }

  ngOnDestroy(): void {
    this.end();
    this.unregister();
  }

  private async take(message: ToPopupMessage): Promise<void> {
    this.turn++;
    switch (message.kind) {
      case 'loading':
        return this.kind.set('loading');
      case 'npcChange':
        this.kind.set('npc');
        this.state.npc = { npcId: message.npcId };
        return this.reload();
      case 'containerChange':
        this.kind.set(message.type);
        return this.getShopify(message.boardId);
      case 'mediaChange': {
        const { image, video, text = '', name = '' } = message.param;
        this.conversation = undefined;
        this.hasTalk.set(false);
        this.modal().hide();
        this.name.set(name);
        this.talk.update(({ thumbnail }) => ({
          line: text,
          choices: [],
          thumbnail: image ?? thumbnail,
          video,
        }));
        return this.kind.set('npc');
      }
      case 'embedChange':
        this.embedded.update((link) => safeUrl(message.param.link) ?? link);
        return this.kind.set('embed');
    }
  }

  async reload(): Promise<void> {
    const { npcId } = this.state.npc ?? {};
    if (!npcId) return;
    const turn = this.turn;
    const { records } = this.company;
    const record = await records.read(documents.npcs().at(npcId));
    if (!record || turn !== this.turn) return;
    const over = new Promise<void>((end) => (this.over = end));
    const npc = spokenIn({ ...record, questions: record.questions ?? [] }, this.texts.inUse);
    const conversation = new Conversation(npc, manners.popup, {
      effects: (node) => chooseNode(this.page, { npc: npcId, node }, over),
      settled: () => call('npcSettled', { npc: npcId }),
      go: (step) => this.go(step),
      changed: () => this.show(conversation),
    });
    await conversation.lookBack();
    if (turn !== this.turn) return;
    this.conversation = conversation;
    this.hasTalk.set(true);
    this.name.set(npc.name ?? '');
    this.show(conversation);
    this.modal().show();
    if (!npc.writTest?.onFail) return;
    const { uid } = this.state.instagramUser!;
    conversation.admit(await records.read(documents.userQuests(uid).at(npc.writTest.group)));
  }

  protected choose(choice: Choice): void {
    void this.conversation?.choose(choice);
  }

  protected expandLink(): void {
    const { video } = this.talk();
    if (video) this.company.openExternalLink(video);
  }

  protected async leave(): Promise<void> {
    if (this.conversation?.mayLeave === false) {
      const { by } = await this.page.dialogs.ask({
        title: this.page.text('NPC_TIED'),
        text: this.page.text('NPC_TIED_TEXT'),
        confirm: this.page.text('NPC_TIED_STAY'),
        cancel: this.page.text('NPC_TIED_LATER'),
        locked: true,
      });
      if (by !== 'cancel') return this.reload();
    }
    this.modal().hide();
  }

  protected closed(): void {
    this.over();
  }

  protected buy(id: string): void {
    const product = this.itens()?.find((one) => one.id === id);
    if (product) this.company.openExternalLink(product.url);
  }

  private async getShopify(collection: string): Promise<void> {
    const turn = this.turn;
    this.itens.set(undefined);
    const found = await call('getProductsFromShopify', { collection_id: collection }).catch(() => ({
      products: [],
    }));
    if (turn === this.turn) this.itens.set(found.products.map(productOf));
  }

  private show(conversation: Conversation): void {
    if (conversation !== this.conversation) return;
    this.talk.set(conversation.talk);
    this.pending.set(conversation.pending);
  }

  private go(step: Step): void {
    if (step.to === 'link') this.page.go.link(step.link, 'window');
    if (step.to === 'room') this.page.go.room(step.room);
  }
}

/** A shop lists some products without pictures or prices. */
function productOf({ image, vendor, title, handle, variants }: ShopProduct): Product {
  const price = priceOf(variants?.[0]?.price);
  const url = `${platform.storefront}/products/${encodeURIComponent(handle)}`;
  return {
    id: handle,
    name: vendor,
    detail: [title, price].filter(Boolean).join(' · '),
    picture: image?.src,
    url,
  };
}

/** The shop counts in reais, and tells prices as plain numbers. */
function priceOf(price = ''): string {
  const amount = Number(price);
  return price && Number.isFinite(amount)
    ? amount.toLocaleString(pageLanguage(), { style: 'currency', currency: 'BRL' })
    : price;
}
