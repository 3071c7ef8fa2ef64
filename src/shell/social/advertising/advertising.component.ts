/*
 * Edits one card: its words, its film and its picture. The method reload takes the open card into
 * `room` and sets the picture and the faults to match. Words and a typed film address go from
 * `typed` to save, while files go through send, which stores the file and then gives its address
 * to save. A chosen picture takes a longer way: onFileChange shows it under a blob: address,
 * initCropper lays the cropper over it, and cropImage sends the part that was cut.
 */
import {
  Component,
  type ElementRef,
  inject,
  type OnDestroy,
  signal,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import type Cropper from 'cropperjs';
import { documents, folders } from '../../../catalogue';
import { safeUrl } from '../../../model/safe-url';
import type { SocialEntry } from '../../../model/social';
import { TextComponent } from '../../kit/forms/text.component';
import { Typed } from '../../kit/forms/typed';
import { IconComponent } from '../../kit/icon/icon.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { storeFile } from '../../services/files/store-file';
import { filmFrom } from '../../services/link-from';
import { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { TranslateModule } from '../../texts/translate.module';
import { EntryFilmComponent } from '../entry/film.component';
import { kindOf, LARGEST } from '../upload/content-type';
import './advertising.texts';

/**
 * The only fields that save accepts, so a change to any other part of the card doesn't compile.
 */
type Advert = Pick<SocialEntry, 'description' | 'keyWords' | 'photo' | 'video'>;

/** What a card says and shows. Each change is stored at once, and nothing else of the card is written. */
@Component({
  selector: 'advertising',
  imports: [EntryFilmComponent, IconComponent, ModalComponent, TextComponent, TranslateModule],
  templateUrl: './advertising.component.html',
  styleUrls: ['../../../../node_modules/cropperjs/dist/cropper.css', './advertising.component.css'],
  // The cropper draws its own elements.
  encapsulation: ViewEncapsulation.None,
})
export class AdvertisingComponent implements OnDestroy {
  protected room: SocialEntry | null = null;
  /** Stored as soon as one leaves the field. */
  protected readonly typed = new Typed(
    () => `card/${this.room?.id ?? ''}`,
    () => {
      // With no card, or a card that lacks a field, the form starts from empty strings.
      const { description = '', keyWords = '', video = '' } = this.room ?? {};
      return { description, keyWords, video };
    },
  );
  /**
   * Either the stored picture's address or a blob: address of a file just chosen. The methods
   * below tell the two apart by that prefix.
   */
  protected readonly imageSrc = signal('');
  /**
   * Which upload is running. Both kinds share it, so a picture and a film can't be sent at the
   * same time.
   */
  protected readonly busy = signal<'picture' | 'film' | undefined>(undefined);
  protected readonly part = signal(0);
  protected readonly fault = signal<string | undefined>(undefined);
  protected readonly filmFault = signal<string | undefined>(undefined);
  protected readonly page = inject(Page);
  protected readonly isCropping = signal(false);
  private readonly image = viewChild<ElementRef<HTMLImageElement>>('image');
  private cropper?: Cropper;
  private readonly end = this.page.open.register('advertising-reload', () => this.reload());

  ngOnDestroy(): void {
    // Takes back the registration made in `end`, so that the page no longer calls reload on a
    // destroyed component.
    this.end();
    this.dropCropper();
  }

  /** Takes the card that is open on the page. */
  reload(): void {
    this.room = this.page.state.socialRoom ?? null;
    // Has to come before imageSrc is set below: dropCropper reads the old blob: address from it in
    // order to release it.
    this.dropCropper();
    this.fault.set(undefined);
    this.filmFault.set(undefined);
    this.imageSrc.set(safeUrl(this.room?.photo) ?? '');
    // What could not be stored when its field was left.
    const waiting = this.typed.changes();
    // One changed word field is enough to send both, since onFormChange always builds the pair.
    if ('description' in waiting || 'keyWords' in waiting) this.onFormChange();
    if ('video' in waiting) this.updateVideoUrl();
  }

  protected onFormChange(): void {
    const { description, keyWords } = this.typed.form();
    const words = { description, keyWords };
    void this.typed.save(() => this.save(words), words);
  }

  /** An empty field takes the film away. */
  protected updateVideoUrl(): void {
    const typed = this.typed.form().video;
    const video = filmFrom(typed);
    this.filmFault.set(video === undefined ? this.page.text('FILM_WRONG') : undefined);
    // Two values on purpose: the card gets what filmFrom made of the text, while `typed` is given
    // the text as it stood in the field.
    if (video !== undefined) void this.typed.save(() => this.save({ video }), { video: typed });
  }

  protected async onFileChange(field: HTMLInputElement): Promise<void> {
    const [file] = field.files ?? [];
    // Without this, choosing the same file a second time would raise no change event. The file
    // itself was taken out a line earlier.
    field.value = '';
    if (!file) return;
    this.dropCropper();
    this.fault.set(undefined);
    this.imageSrc.set(URL.createObjectURL(file));
  }

  /** The picture is there: one that was chosen can be cut. */
  protected async initCropper(): Promise<void> {
    const image = this.image()?.nativeElement;
    // Stored pictures are only shown, never cut, and a second call must not put another cropper on
    // the same image.
    if (!image || !this.imageSrc().startsWith('blob:') || this.cropper) return;
    // Loaded when first needed; the import at the top brings in the type alone.
    const { default: Cropper } = await import('cropperjs');
    this.cropper = new Cropper(image, {
      aspectRatio: 2,
      viewMode: 1,
      dragMode: 'move',
      autoCropArea: 1,
    });
    this.isCropping.set(true);
  }

  protected unreadable(): void {
    // Going back to the stored picture makes sense only for a chosen file. If the stored one
    // itself fails, setting it again would gain nothing.
    if (!this.imageSrc().startsWith('blob:')) return;
    this.fault.set(this.page.text('ADVERT_NO_PICTURE'));
    this.imageSrc.set(safeUrl(this.room?.photo) ?? '');
  }

  protected async cropImage(): Promise<void> {
    // 600 by 300 keeps the cropper's aspect ratio of 2; change one and the other must follow, or
    // the picture is distorted.
    const canvas = this.cropper?.getCroppedCanvas({
      ...{ width: 600, height: 300 },
      ...{ imageSmoothingEnabled: true, imageSmoothingQuality: 'high' },
    });
    // Without a cropper there is no canvas, and toBlob gives null when it can't make an image;
    // both end quietly at the next line.
    const file = canvas && (await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/png')));
    if (!file) return;
    const photo = await this.send('picture', file, 'advImage.png');
    // After a failure the cropper and the chosen picture stay, so the same cut can be sent again.
    if (!photo) return;
    // Releases the blob: address while imageSrc still holds it; after the next line it would be
    // lost.
    this.dropCropper();
    this.imageSrc.set(photo);
  }

  protected async uploadVideo(field: HTMLInputElement): Promise<void> {
    const [file] = field.files ?? [];
    field.value = '';
    if (!file) return;
    const isFilm = (await kindOf(file)) === 'video/mp4' && file.size <= LARGEST;
    this.fault.set(isFilm ? undefined : this.page.text('ADVERT_NO_FILM'));
    if (!isFilm) return;
    const video = await this.send('film', file, 'advMovie.mp4');
    // An address that was typed before gives way to it.
    if (video) this.typed.drop(['video']);
  }

  /** Stores a file in the place of the card's earlier one, then its address in the card. */
  private async send(kind: 'picture' | 'film', file: Blob, name: string): Promise<string | undefined> {
    // Held for the whole upload: reload may put another card into `room` meanwhile, and the
    // address must go to the card the file was stored for.
    const { room } = this;
    if (!room || this.busy()) return undefined;
    this.part.set(0);
    this.busy.set(kind);
    try {
      const folder = folders.roomMedia(room.id, 'advertise');
      const address = await storeFile(file, folder, (part) => this.part.set(part), name);
      const isStored = await this.save(kind === 'picture' ? { photo: address } : { video: address }, room);
      return isStored ? address : undefined;
    } catch (error) {
      // Reached when storing the file fails. A failure in save has been told there already and
      // comes back as false.
      this.tellUnsaved(error);
      return undefined;
    } finally {
      this.busy.set(undefined);
    }
  }

  private async save(changes: Partial<Advert>, room = this.room): Promise<boolean> {
    if (!room) return false;
    try {
      await this.page.backend.records.change(documents.socialEntries().at(room.id), changes, room);
      this.page.toasts.show(this.page.text('ADVERT_SAVED'), 'check', 1500);
      return true;
    } catch (error) {
      this.tellUnsaved(error);
      return false;
    }
  }

  private tellUnsaved(error: unknown): void {
    console.error(error);
    this.page.toasts.show(refusalText(error, this.page, 'FEED_NOT_SENT'), 'warning');
  }

  /**
   * Can be called with no cropper at all. It leaves imageSrc pointing at a released address, so
   * callers that go on set a new one afterwards.
   */
  private dropCropper(): void {
    this.cropper?.destroy();
    this.cropper = undefined;
    this.isCropping.set(false);
    if (this.imageSrc().startsWith('blob:')) URL.revokeObjectURL(this.imageSrc());
  }
}
