/*
 * Shows a character, a card of media, an embedded page or a shop, as messages to the popup demand.
 * ngOnInit first puts the user, the room and its event into the shared state and only then starts
 * listening, so take can rely on them. Each message sets kind, which says what is on screen, along
 * with the data for it. A card and a talk share the kind 'npc': a set card means media, an
 * undefined one means that a character speaks.
 */
import { Component, inject, type OnDestroy, type OnInit, signal, viewChild } from '@angular/core';
import { openOutside } from '../../backend/records/outside-links';
import { listenInPopup, type ToPopupMessage } from '../../bridge/popup';
import { documents } from '../../catalogue';
import { manners, type OpenDialog } from '../../model/npc-dialog';
import { safeUrl } from '../../model/safe-url';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { SiteLanguage } from '../services/site-language';
import { NothingHereComponent } from '../site/nothing-here.component';
import { TranslateModule } from '../texts/translate.module';
import './npc.texts';
import { PageTalkComponent } from './page-talk.component';
import { userOf } from './page-user';
import { type Product, productsOf } from './products';
import { ShelfComponent } from './shelf.component';
import { TalkViewComponent } from './talk-view.component';

type Content = 'loading' | 'nothing' | 'npc' | 'embed' | 'shopify';

/** The page in the world's popup: it shows what the world client tells it to, one thing at a time. */
@Component({
  selector: 'npc-page',
  imports: [
    LoadingComponent,
    NothingHereComponent,
    PageTalkComponent,
    ShelfComponent,
    TalkViewComponent,
    TranslateModule,
  ],
  templateUrl: './npc-page.component.html',
  styleUrl: './embedded-page.css',
  // It stands in the world's popup.
  host: { class: 'on-world' },
})
export class NPCPageComponent implements OnInit, OnDestroy {
  protected readonly manner = manners.popup;
  protected readonly kind = signal<Content>('loading');
  /** A card of media stands on the page itself; whoever speaks has a dialog. */
  protected readonly card = signal<(OpenDialog & { name: string }) | undefined>(undefined);
  /**
   * The last link that safeUrl accepted, or undefined before the first one.
   */
  protected readonly embedded = signal<string | undefined>(undefined);
  /** What the shop sells here. */
  protected read: () => Promise<Product[]> = async () => [];
  private readonly talk = viewChild.required(PageTalkComponent);
  private readonly page = inject(Page);
  private readonly company = this.page.backend;
  private readonly state = this.page.state;
  /**
   * Does nothing until listening has begun, so leaving the page earlier is no special case for
   * ngOnDestroy.
   */
  private end = () => {};

  constructor() {
    inject(SiteLanguage).speak();
  }

  async ngOnInit(): Promise<void> {
    const address = new URLSearchParams(location.search);
    const { records, rooms } = this.company;
    const room = address.get('room');
    // User and room don't depend on each other and are read together; without a room in the
    // address only the user is read.
    const [user, place] = await Promise.all([
      userOf(address.get('uid') ?? '', this.company),
      room ? rooms.load(room) : undefined,
    ]);
    // Without a user the page never starts listening, so no later message can replace this screen.
    if (!user) return this.kind.set('nothing');
    this.state.instagramUser = user;
    if (place) this.state.room = place;
    // The event is known only through the room, so it can't be read along with it.
    const event = place?.event && (await records.read(documents.events().at(place.event)));
    if (event) this.state.event = event;
    this.end = listenInPopup((message) => void this.take(message));
  }

  ngOnDestroy(): void {
    this.end();
  }

  private async take(message: ToPopupMessage): Promise<void> {
    switch (message.kind) {
      case 'loading':
        return this.kind.set('loading');
      case 'npcChange': {
        const { npcId, company } = message;
        // The card goes first, since a card left standing would still mean media under the kind
        // 'npc'.
        this.card.set(undefined);
        this.kind.set('npc');
        // Replaced as a whole, so that no company or distance of the former character remains.
        this.state.npc = { npcId, ...(company && { company }) };
        // The state has to name the character before this call. Nobody waits for the talk to load.
        return void this.talk().reload();
      }
      case 'containerChange':
        this.kind.set(message.type);
        // Only a way to read the products of this board is stored; nothing is fetched until it is
        // called.
        this.read = () => productsOf(message.boardId);
        return;
      case 'mediaChange': {
        const { image, video, text = '', name = '' } = message.param;
        // A message without an image keeps the picture on screen: that of the standing card, or of
        // the talk if there is no card. It is taken before the talk is dropped and the card
        // replaced.
        const thumbnail = image ?? (this.card() ?? this.talk().talk()).thumbnail;
        this.talk().drop();
        this.card.set({ line: text, choices: [], thumbnail, video, name });
        return this.kind.set('npc');
      }
      case 'embedChange':
        // A link that is turned down leaves the former one in place, and the page still switches
        // to it.
        this.embedded.update((link) => safeUrl(message.param.link) ?? link);
        return this.kind.set('embed');
    }
  }

  protected expandLink(): void {
    // Only a card's video is opened here; during a talk there is no card, and nothing happens.
    const video = this.card()?.video;
    if (video) openOutside(video, this.page);
  }
}
