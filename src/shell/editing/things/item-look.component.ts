/*
 * Shows and edits the look of the thing held by ItemDesk: its name, colours, collision and its
 * references to media. The pack signal says whose media are on show, and entries() reads through
 * it both for the lists and for a choice. A click in a list and a find brought back by bring()
 * both end in choose(), which writes one media reference and clears the fields that would compete
 * with it in a single desk.change(). chosenIn() goes the other way and parses that reference to
 * mark the entry. The thing itself stays on the desk; what is held here is the shown pack and the
 * id being photographed.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { ItemDocument } from '../../../model/item';
import { parseMediaReference, writeMediaReference, type MediaKind } from '../../../model/media-reference';
import { viewOf, type Media, type MediaList, type MediaLists } from '../../../model/room';
import { ColourComponent } from '../../kit/forms/colour.component';
import { SelectComponent } from '../../kit/forms/select.component';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { TextComponent } from '../../kit/forms/text.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { ThingsComponent, type Thing } from '../../kit/lists/things.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { Page } from '../../services/page';
import { editsHere } from '../../services/rights';
import { idOf, pictureIn } from '../media/lists';
import '../media/media.texts';
import { ItemDesk } from './item-desk';
import { ItemLooseComponent } from './item-loose.component';
import { ItemNamesComponent } from './item-names.component';
import { ItemPreviewComponent } from './item-preview.component';
import { ItemTilesComponent } from './item-tiles.component';

/** Each list of media, and the field and form by which a thing points at its entries. */
const LISTS = [
  { list: 'models', kind: 'model', field: 'model', text: 'ITEM_MODELS' },
  { list: 'icons', kind: 'i3d', field: 'thumbnail', text: 'ITEM_ICONS' },
  { list: 'images', kind: 'img', field: 'thumbnail', text: 'ITEM_IMAGES' },
  { list: 'animation', kind: 'animation', field: 'animation', text: 'ITEM_ANIMATIONS' },
] as const satisfies readonly {
  list: MediaList;
  kind: MediaKind;
  field: keyof ItemDocument;
  text: TextKey;
}[];
/**
 * One row of LISTS with its literal values, since as const with satisfies checks the rows without
 * widening them. Icons and images share the field thumbnail, so the field alone doesn't tell which
 * list a reference belongs to; the kind does.
 */
type ListOf = (typeof LISTS)[number];

/** What the thing looks like: a model or a picture from the room's media and packs, and its colours. */
@Component({
  selector: 'item-look',
  imports: [
    ColourComponent,
    IconComponent,
    ItemLooseComponent,
    ItemNamesComponent,
    ItemPreviewComponent,
    ItemTilesComponent,
    SelectComponent,
    SwitchComponent,
    TextComponent,
    ThingsComponent,
    TranslateModule,
  ],
  template: `
    <div class="sheet-body">
      @let item = desk.item();
      <kit-text
        [label]="'ITEM_NAME' | translate"
        [value]="item?.name ?? ''"
        (valueChange)="desk.change({ name: $event })"
      />
      <item-loose />
      @if (item?.model) {
        @if (photographed() === item?.objectId) {
          <item-preview />
        } @else {
          <button type="button" class="text-button" (click)="photographed.set(item?.objectId)">
            <kit-icon name="camera" />{{ 'ITEM_PHOTO' | translate }}
          </button>
        }
      }
      @for (colour of item?.colours ?? []; track colour.property; let index = $index) {
        <kit-colour
          [label]="colour.property"
          [value]="hex(colour.value)"
          (valueChange)="paint(index, $event)"
        />
      }
      <kit-switch
        [label]="'ITEM_SOLID' | translate"
        [hint]="'ITEM_SOLID_TEXT' | translate"
        [value]="item?.collision === true"
        (valueChange)="desk.change({ collision: $event })"
      />
      @if (packs().length > 1) {
        <kit-select [label]="'ITEM_PACK' | translate" [options]="packs()" [(value)]="pack" />
      }
      @for (shown of lists(); track shown.list) {
        @if (thingsOf(shown); as things) {
          @if (things.length || shown.list !== 'animation') {
            <h3>
              {{ shown.text | translate }}
              @if (mayAdd()) {
                <button type="button" class="text-button" (click)="bring(shown)">
                  <kit-icon name="add" />{{ 'MEDIA_OWN' | translate }}
                </button>
              }
            </h3>
          }
          @if (things.length) {
            <kit-things
              [things]="things"
              [label]="shown.text | translate"
              [selected]="chosenIn(shown)"
              (chosen)="choose(shown, $event)"
            />
          }
        }
      }
      @if (isFlat()) {
        <item-names />
        <item-tiles />
      }
      @if (item?.thumbnail || item?.model || item?.texture) {
        <button
          type="button"
          class="text-button"
          (click)="desk.change({ thumbnail: '', model: '', texture: undefined })"
        >
          {{ 'ITEM_NO_LOOK' | translate }}
        </button>
      }
    </div>
  `,
  styles: `
    h3 {
      display: flex;
      justify-content: space-between;
      align-items: center;
      margin: var(--gap-2) 0 0;
      font-size: var(--size-text);
    }
  `,
})
export class ItemLookComponent {
  /**
   * Has to stand above pack, whose first value is worked out from the desk while the fields are
   * being set up.
   */
  protected readonly desk = inject(ItemDesk);
  protected readonly isFlat = computed(() => viewOf(this.page.state.room!) === 'flat');
  /** Flat rooms show no models. */
  protected readonly lists = computed(() =>
    this.isFlat() ? LISTS.filter(({ field }) => field === 'thumbnail') : LISTS,
  );
  /** The thing on the photographer's table: a world of its own, which would hold up every dialog. */
  protected readonly photographed = signal<string | undefined>(undefined);
  /** Empty for the room's own media. */
  protected readonly pack = signal(this.packOfItem());
  /**
   * Set after pack, so packOfItem() can't use it. The computed fields above may, because they run
   * when first read and not when declared.
   */
  private readonly page = inject(Page);

  /**
   * The room's own media come first under the empty id, so a length above 1 means that there is at
   * least one pack to choose from. A pack without a name is shown by its id.
   */
  protected readonly packs = computed(() => [
    { value: '', label: this.page.text('ITEM_OWN_MEDIA') },
    ...Object.entries(this.page.state.room?.packs ?? {}).map(([id, { name }]) => ({
      value: id,
      label: name || id,
    })),
  ]);

  protected thingsOf({ list }: ListOf): Thing[] {
    return this.entries(list).map((entry) => ({
      id: idOf(entry),
      name: entry.name || idOf(entry),
      picture: pictureIn(entry, list),
    }));
  }

  /**
   * Marks an entry when pack and kind both fit. With a thumbnail of kind img, the images list gets
   * the id and the icons list gets null, although both read the same field. A reference without a
   * pack counts as the room's own and matches the empty pack.
   */
  protected chosenIn({ field, kind }: ListOf): string | null {
    const reference = parseMediaReference(String(this.desk.item()?.[field] ?? ''));
    const isListed = reference && (reference.pack ?? '') === this.pack();
    // Icons are also referred to by their flat form.
    return isListed && reference.kind.replace('i2d', 'i3d') === kind ? reference.id : null;
  }

  protected mayAdd(): boolean {
    return editsHere(this.page.state);
  }

  /** From the room's library, where things are uploaded, found and made. */
  protected async bring(shown: ListOf): Promise<void> {
    // Kept from before the wait: the dialog may have turned to another thing while the library was
    // open, and the choice must not land on that one.
    const item = this.desk.item();
    const chosen = await this.page.open.ask('editCardMediaModal', { tabToEdit: shown.list });
    if (!chosen || this.desk.item() !== item) return;
    // People look around in the library, and may come back with something of another list.
    const given = LISTS.find(({ list }) => list === chosen.list);
    // A list that has no row in LISTS has no field to be written to, so the thing stays as it is
    // and a warning is shown.
    if (!given) return void this.page.toasts.show(this.page.text('KIT_WRONG_KIND'), 'warning');
    // Must come before choose(), which takes the pack from this signal both for the reference and
    // for finding the entry. It also turns the lists on show to where the choice came from.
    this.pack.set(chosen.pack ?? '');
    this.choose(given, idOf(chosen.entry));
  }

  /** A thing shows either a flat picture or a model. */
  protected choose({ list, kind, field }: ListOf, id: string): void {
    const pack = this.pack();
    // An empty pack spreads to nothing, so references to the room's own media carry no pack at
    // all.
    const reference = writeMediaReference({ ...(pack && { pack }), kind, id });
    const entry = this.entries(list).find((one) => idOf(one) === id);
    // Zeros stand in when the entry isn't found or has no rows and columns; they reach the thing
    // only with a flat picture.
    const { rows = 0, cols = 0 } = (entry ?? {}) as { rows?: number; cols?: number };
    const isFlat = field === 'thumbnail';
    // A thing still called by the text for new ones takes the name of its entry. One that was
    // given another name keeps it.
    const isUnnamed = this.desk.item()?.name === this.page.text('ITEM_NEW');
    // The reference is spread in last, over the emptied fields. For a model the patch holds an
    // empty thumbnail, undefined text, fbx, texture and sizeDistortion, and then the model. An
    // animation also empties the thumbnail, but leaves name, texture and sizeDistortion alone.
    this.desk.change({
      ...(isUnnamed && entry?.name && field !== 'animation' && { name: entry.name }),
      // Older things wear a picture by its name, and are measured by that picture.
      ...(field !== 'animation' && { texture: undefined, sizeDistortion: undefined }),
      ...(isFlat ? { model: '', rows, cols } : { thumbnail: '', text: undefined, fbx: undefined }),
      [field]: reference,
    });
  }

  /**
   * Turns rgb(255, 0, 10) into #ff000a; padStart keeps the zero of small parts, without which the
   * digits would shift. Text of another form, rgba included, shows as white.
   */
  protected hex(value: string): string {
    const parts = /^rgb\((\d+),\s*(\d+),\s*(\d+)\)$/.exec(value);
    if (!parts) return '#ffffff';
    return `#${parts
      .slice(1)
      .map((part) => Number(part).toString(16).padStart(2, '0'))
      .join('')}`;
  }

  /**
   * The way back from hex(): #ff8000 is cut at 1, 3 and 5, past the hash, into 255, 128 and 0 and
   * stored as rgb(255,128,0), which hex() reads with or without spaces. The list and the painted
   * entry are copied, not changed in place.
   */
  protected paint(index: number, colour: string): void {
    const parts = [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16));
    const colours = (this.desk.item()?.colours ?? []).map((entry, at) =>
      at === index ? { ...entry, value: `rgb(${parts.join(',')})` } : entry,
    );
    this.desk.change({ colours });
  }

  /**
   * Without a pack the lists are the room's textures. A missing room, pack or list gives an empty
   * one, so callers needn't check.
   */
  private entries(list: MediaList): readonly Media[] {
    const { room } = this.page.state;
    const lists: MediaLists | undefined = this.pack() ? room?.packs?.[this.pack()] : room?.textures;
    return lists?.[list] ?? [];
  }

  /**
   * Starts the component on the pack the thing's look comes from. The model is asked before the
   * thumbnail, and the first reference that names a pack wins; with none it is the room's own
   * media.
   */
  private packOfItem(): string {
    const item = this.desk.item();
    const references = [item?.model, item?.thumbnail].map((text) => parseMediaReference(text));
    return references.find((reference) => reference?.pack)?.pack ?? '';
  }
}
