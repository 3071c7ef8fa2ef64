import { Component, computed, effect, inject, input, output, signal, untracked } from '@angular/core';
import type { OfferKind, Values } from '../../../../model/actions/fields/field';
import { actionReference, parseMediaReference } from '../../../../model/media-reference';
import { figureFault } from '../../../../model/own-figure';
import type { Media, MediaList, MediaPack } from '../../../../model/room';
import { Page } from '../../../services/page';
import { editsHere } from '../../../services/rights';
import { IconComponent } from '../../../kit/icon/icon.component';
import { named } from '../../../kit/lists/long-list';
import { TranslateModule } from '../../../texts/translate.module';
import '../../media/media.texts';
import { RoomMedia } from '../../media/room-media.service';
import { Here } from '../here.service';
import { figureOffer, filmOffer } from '../offers/media';
import { isChosen, type Offer } from '../offers/offer';
import { Offers } from '../offers/offers.service';

const SHELVES: Partial<Record<OfferKind, MediaList>> = {
  audios: 'audios',
  videos: 'videos',
  images: 'images',
  imageFiles: 'images',
  icons: 'icons',
  animation: 'animation',
  avatars: 'models',
};

/** So many fit without searching. */
const FEW = 12;

/** Chooses from what the room, its owner or a service has to offer: by picture where there is one. */
@Component({
  selector: 'action-picker',
  imports: [IconComponent, TranslateModule],
  host: { '[hidden]': 'hasNoChoice()' },
  templateUrl: './picker.component.html',
  styleUrl: './picker.component.css',
})
export class PickerComponent {
  readonly caption = input('');
  readonly hint = input('');
  readonly name = input.required<string>();
  readonly from = input.required<OfferKind>();
  readonly many = input(false);
  /** What goes when the user chooses nothing after all. */
  readonly clears = input<readonly string[]>([]);
  readonly value = input<unknown>();
  /** The whole form: what is offered can depend on it. */
  readonly values = input.required<Values>();
  readonly fault = input('');
  readonly changed = output<(now: Values) => Values>();

  protected readonly here = inject(Here);
  protected readonly offers = signal<readonly Offer[] | undefined>(undefined);
  protected readonly failed = signal(false);
  protected readonly packs = signal<readonly MediaPack[]>([]);
  protected readonly pack = signal<MediaPack | undefined>(undefined);
  protected readonly search = signal('');
  private readonly source = inject(Offers);
  private readonly page = inject(Page);
  private readonly media = inject(RoomMedia);
  private reading = 0;
  /** The list of the room's library that belongs to what is chosen here. */
  protected readonly shelf = computed(() => SHELVES[this.from()]);

  constructor() {
    let before = '';
    effect(() => {
      // Lists are read anew only when something changes that they depend on.
      const { room, roomToGo, writ, trelloBoardId } = this.values();
      const now = JSON.stringify([this.from(), room, roomToGo, writ, trelloBoardId]);
      if (now === before) return;
      before = now;
      untracked(() => this.reload());
    });
  }

  protected reload(): void {
    const packs = this.source.packs(this.from(), this.values());
    const named = parseMediaReference(String([this.value()].flat()[0] ?? ''))?.pack;
    this.packs.set(packs);
    this.pack.set(packs.find(({ id }) => id === named));
    void this.read();
  }

  protected choosePack(id: string): void {
    this.pack.set(this.packs().find((pack) => pack.id === id));
    void this.read();
  }

  /** The list that was asked for last is shown, whatever the order of the answers. */
  protected async read(): Promise<void> {
    const turn = ++this.reading;
    this.failed.set(false);
    try {
      const offers = await this.source.list(this.from(), this.values(), this.pack());
      if (turn === this.reading) this.offers.set(offers);
    } catch (error) {
      console.warn('A list could not be read.', error);
      if (turn === this.reading) this.failed.set(true);
    }
  }

  protected async find(text: string): Promise<void> {
    this.search.set(text);
    const hasMore = await this.source.seek(this.from(), text).catch(() => false);
    if (hasMore && text === this.search()) await this.read();
  }

  /** New media go into the present room alone, and only by who may change it. */
  protected mayBring(): boolean {
    const { state } = this.source;
    const { room } = this.values();
    return editsHere(state) && (!room || String(room) === String(state.room?.id));
  }

  protected async bring(list: MediaList): Promise<void> {
    const chosen = await this.page.open.ask('editCardMediaModal', { tabToEdit: list });
    if (!chosen) return;
    if (this.from() === 'avatars')
      return chosen.list === 'videos' ? this.take(filmOffer(chosen.entry)) : this.bringFigure(chosen.entry);
    this.pack.set(this.packs().find(({ id }) => id === chosen.pack));
    await this.read();
    const reference = actionReference(chosen.entry, this.pack());
    const offer = this.offers()?.find((one) => isChosen(one, reference));
    if (offer && !this.isChosen(offer)) this.toggle(offer);
    // People look around in the library, and may come back with something of another list.
    if (!offer && chosen.list !== list) this.page.toasts.show(this.page.text('KIT_WRONG_KIND'), 'warning');
  }

  /** Among the room's models those of people are marked. */
  private async bringFigure(model: Media): Promise<void> {
    const { model: address } = figureOffer(model).sets ?? {};
    const file = await fetch(String(address)).then((answer) => answer.arrayBuffer());
    if (figureFault(new Uint8Array(file))) {
      this.page.toasts.show(this.page.text('MEDIA_NO_FIGURE'), 'warning');
      return;
    }
    this.take(figureOffer(await this.media.change(model, 'models', { kind: 'npc' })));
  }

  /** The room's own list tells of it a little later. */
  private take(brought: Offer): void {
    this.offers.update((all = []) => [...all.filter(({ value }) => value !== brought.value), brought]);
    this.toggle(brought);
  }

  protected shown(): readonly Offer[] {
    return named(this.offers() ?? [], ({ name }) => name, this.search());
  }

  protected readonly few = FEW;
  protected readonly hasPictures = computed(() => this.offers()?.some(({ picture }) => picture) ?? false);

  /** A room that isn't divided has no spaces to choose from. */
  protected hasNoChoice(): boolean {
    return this.from() === 'spaces' && this.offers()?.length === 0 && !this.fault();
  }

  protected isChosen(offer: Offer): boolean {
    return isAmong(offer, this.value());
  }

  protected chosen(): Offer | undefined {
    return this.many() ? undefined : this.offers()?.find((offer) => this.isChosen(offer));
  }

  /** Something is stored that the list doesn't hold: it stays until the user chooses. */
  protected isGone(): boolean {
    const value = this.value();
    const isSet = value !== undefined && value !== null && value !== '' && !Array.isArray(value);
    return isSet && !this.many() && (this.offers()?.length ?? 0) > 0 && !this.chosen();
  }

  protected mayClear(): boolean {
    return this.clears().length > 0 && Boolean(this.value());
  }

  protected clear(): void {
    this.changed.emit(() => Object.fromEntries(this.clears().map((name) => [name, ''])));
  }

  protected toggle(offer: Offer): void {
    const name = this.name();
    if (!this.many()) return this.changed.emit(() => offer.sets ?? { [name]: offer.value });
    const all = this.offers() ?? [];
    this.changed.emit((now) => {
      const marked = all.filter((one) => isAmong(one, now[name]) !== (one === offer));
      return { [name]: marked.map(({ value }) => value) };
    });
  }
}

const isAmong = (offer: Offer, value: unknown): boolean => [value].flat().some((one) => isChosen(offer, one));
