/*
 * Shows one entry of a room's media and, for those who may edit, stores each change as soon as it
 * is made. Names, addresses and frame counts go to RoomMedia, and settle() turns the outcome into
 * a `changed` event or a warning. Uploads run through the functions that sender() gives to the
 * drop component, and end in `filled`. The card keeps showing its `entry` input, so the parent has
 * to hand in the new entry that these events carry.
 */
import { Component, computed, inject, input, type OnInit, output, signal } from '@angular/core';
import type { AddressMedia, Media, MediaList } from '../../../model/room';
import { FileDropComponent, type SendFile } from '../../kit/files/file-drop.component';
import { NumberComponent } from '../../kit/forms/number.component';
import { TextComponent } from '../../kit/forms/text.component';
import { Typed } from '../../kit/forms/typed';
import { IconComponent } from '../../kit/icon/icon.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { linkFrom } from '../../services/link-from';
import { searchKind } from './find';
import { acceptsFor, addressIn, fileIn, idOf, LISTS, pictureIn, type FileField } from './lists';
import { MediaPreviewComponent } from './media-preview.component';
import { ModelCheck } from '../../services/files/model-check.service';
import { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { RoomMedia } from './room-media.service';
import './media.texts';

/** One entry of the library: to try it, name it, give it another file, or take it away. */
@Component({
  selector: 'media-card',
  imports: [
    FileDropComponent,
    IconComponent,
    MediaPreviewComponent,
    NumberComponent,
    TextComponent,
    TranslateModule,
  ],
  template: `
    <media-preview
      [shows]="list() === 'models' ? 'picture' : listed().shows"
      [address]="preview()"
      [name]="entry().name ?? ''"
    />
    @if (mayEdit()) {
      <kit-text
        [label]="'ITEM_NAME' | translate"
        [value]="typed.form().name"
        (valueChange)="typed.type({ name: $event })"
        (change)="rename()"
      />
      @if (listed().field === 'url') {
        <kit-text
          type="url"
          [label]="'MEDIA_ADDRESS' | translate"
          [fault]="fault() && (fault()! | translate)"
          [value]="typed.form().address"
          (valueChange)="typed.type({ address: $event })"
          (change)="readdress()"
        />
      }
      @if (list() === 'icons' || list() === 'images') {
        <div class="pair">
          @for (side of sides; track side.name) {
            <kit-number
              [label]="side.text | translate"
              [min]="1"
              [max]="64"
              [value]="frames()[side.name] || 1"
              (change)="count(side.name, $any($event.target).value)"
            />
          }
        </div>
      }
      @for (field of fields(); track field) {
        <kit-file-drop
          [label]="(field === 'img' ? 'MEDIA_REPLACE_PICTURE' : 'MEDIA_REPLACE') | translate"
          [accept]="accepts(field)"
          [send]="sender(field)"
          (sent)="filled.emit($event.result)"
        />
        @if (has(field)) {
          <button type="button" class="text-button" (click)="removeMedia(field)">
            {{ (field === 'img' ? 'MEDIA_EMPTY_PICTURE' : 'MEDIA_EMPTY') | translate }}
          </button>
        }
      }
      <div class="ways">
        @if (searches()) {
          <button type="button" class="button" (click)="sought.emit()">
            <kit-icon name="search" />{{ 'MEDIA_FIND' | translate }}
          </button>
        }
        <button type="button" class="button danger" (click)="remove()">
          <kit-icon name="remove" />{{ 'ITEM_REMOVE' | translate }}
        </button>
      </div>
    } @else {
      <h3>{{ entry().name }}</h3>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--gap-3);
    }

    h3 {
      margin: 0;
    }

    .pair {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--gap-3);
    }

    .ways {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
    }
  `,
})
export class MediaCardComponent implements OnInit {
  readonly entry = input.required<Media>();
  readonly list = input.required<MediaList>();
  readonly mayEdit = input(false);
  readonly changed = output<Media>();
  /** It has another file. */
  readonly filled = output<Media>();
  readonly removed = output();
  readonly sought = output();
  /**
   * The names are the very fields of the entry that count() stores. `as const` keeps them as
   * literals, so that the template can pass them to count() and read them from frames().
   */
  protected readonly sides = [
    { name: 'cols', text: 'MEDIA_COLS' },
    { name: 'rows', text: 'MEDIA_ROWS' },
  ] as const satisfies { name: string; text: TextKey }[];
  protected readonly fault = signal<TextKey | undefined>(undefined);
  protected readonly listed = computed(() => LISTS[this.list()]);
  protected readonly address = computed(() => addressIn(this.entry(), this.list()));
  /**
   * The cast gives access to `cols` and `rows`; an entry without them counts as 1 by 1 in the
   * template.
   */
  protected readonly frames = computed(() => this.entry() as AddressMedia);
  /**
   * A model can be given a picture besides its file; other lists have the one field that LISTS
   * names.
   */
  protected readonly fields = computed((): FileField[] =>
    this.list() === 'models' ? ['model', 'img'] : [this.listed().field],
  );
  protected readonly searches = computed(() => searchKind(this.list()) !== '');
  private readonly media = inject(RoomMedia);
  /** Stored as soon as one leaves the field. */
  protected readonly typed = new Typed(
    () => `media/${this.media.room.id}/${this.list()}/${idOf(this.entry())}`,
    () => ({ name: this.entry().name ?? '', address: this.address() }),
  );
  private readonly models = inject(ModelCheck);
  private readonly page = inject(Page);
  /**
   * Keeps one function per field, so that the template gets the same one each time it asks and the
   * drop component's input does not change with every check.
   */
  private readonly senders = new Map<FileField, SendFile<Media>>();

  /** Stores what could not be when its field was left. */
  ngOnInit(): void {
    // Inputs are set by the time ngOnInit() runs, which the constructor could not count on.
    // Without the right to edit, nothing that waits is sent.
    const waiting = this.mayEdit() ? this.typed.changes() : {};
    if ('name' in waiting) void this.rename();
    if ('address' in waiting) void this.readdress();
  }

  /**
   * A model's own file cannot be shown as a picture, so its preview is the picture stored beside
   * it, or '' when there is none.
   */
  protected preview(): string {
    return this.list() === 'models' ? (pictureIn(this.entry(), 'models') ?? '') : this.address();
  }

  protected accepts(field: FileField): string {
    return acceptsFor(this.list(), field);
  }

  protected sender(field: FileField): SendFile<Media> {
    const known = this.senders.get(field);
    if (known) return known;
    // Entry and list are read when a file is sent, not when the function is made; a kept function
    // therefore follows the inputs.
    const send: SendFile<Media> = async (file, progress) => {
      // Comes before the upload: when the check rejects, the entry keeps its present file.
      if (field === 'model') await this.models.pass(file);
      const changed = await this.media.replace(this.entry(), this.list(), field, file, progress);
      // An address that was typed before gives way to the file's.
      this.typed.drop(['address']);
      return changed;
    };
    this.senders.set(field, send);
    return send;
  }

  protected async rename(): Promise<void> {
    const { name } = this.typed.form();
    // Saving is passed as a function that answers true or false, because settle() catches the
    // errors.
    await this.typed.save(() => this.save({ name }), { name });
  }

  /** Whatever stands there is opened for every visitor. */
  protected async readdress(): Promise<void> {
    const { address } = this.typed.form();
    const url = linkFrom(address);
    // Also clears the fault of an earlier try once the address can be read.
    this.fault.set(url === undefined ? 'LINK_WRONG' : undefined);
    if (url === undefined) return;
    // The room gets the address as linkFrom() gives it, while typed.save() is told the text as it
    // stands in the field. The two may differ.
    const store = () => this.settle(this.media.readdress(this.entry(), this.list(), 'url', url));
    await this.typed.save(store, { address });
  }

  /**
   * Looks at this one field, without the fallbacks of addressIn(), since removeMedia() empties
   * just this field.
   */
  protected has(field: FileField): boolean {
    return fileIn(this.entry(), field) !== '';
  }

  /** Takes one file away; the entry stays for another. */
  protected async removeMedia(field: FileField): Promise<void> {
    // Emptying means storing '' as the address, which is what has() tests for.
    if (await this.agrees('MEDIA_EMPTY_ASK'))
      await this.settle(this.media.readdress(this.entry(), this.list(), field, ''));
  }

  protected count(side: 'cols' | 'rows', text: string): Promise<boolean> {
    // Keeps the count between 1 and 64: '200' becomes 64, '2.7' becomes 2, and '0', '-3' or 'abc'
    // become 1.
    return this.save({ [side]: Math.min(64, Math.max(1, parseInt(text, 10) || 1)) });
  }

  protected save(fields: Record<string, unknown>): Promise<boolean> {
    return this.settle(this.media.change(this.entry(), this.list(), fields));
  }

  /**
   * Waits for a change that has already been started. Failure is told to the user here and comes
   * back as false, so callers need no catch of their own.
   */
  private async settle(change: Promise<Media>): Promise<boolean> {
    try {
      this.changed.emit(await change);
      return true;
    } catch (error) {
      this.tell(error);
      return false;
    }
  }

  /**
   * Shared by emptying a field and removing the entry, which differ in the title alone. Anything
   * but a confirmation must leave the media as they are.
   */
  private async agrees(title: TextKey): Promise<boolean> {
    const { dialogs, text } = this.page;
    const { confirmed } = await dialogs.ask({
      title: text(title),
      text: `${this.entry().name ?? ''}. ${text('MEDIA_REMOVE_TEXT')}`,
      confirm: text('ITEM_REMOVE'),
      cancel: text('CANCEL'),
      danger: true,
      focusConfirm: false,
    });
    return confirmed;
  }

  /**
   * Does not go through settle(), since no entry is left to emit as changed.
   */
  protected async remove(): Promise<void> {
    if (!(await this.agrees('MEDIA_REMOVE_ASK'))) return;
    try {
      await this.media.remove(this.entry(), this.list());
      // Sent after the removal has succeeded, so that a failed one does not make the parent drop
      // an entry that is still stored.
      this.removed.emit();
    } catch (error) {
      this.tell(error);
    }
  }

  /**
   * The raw error goes to the console, and the user gets a translated text in its place.
   */
  private tell(error: unknown): void {
    console.error('The room’s media were not changed.', error);
    this.page.toasts.show(refusalText(error, this.page, 'MEDIA_NOT_SAVED'), 'warning');
  }
}
