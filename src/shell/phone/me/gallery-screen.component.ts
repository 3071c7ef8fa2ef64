/*
 * Follows the user's gallery in the realtime store and keeps its pictures in a signal that the
 * template draws. Adding a picture stores the file and then writes an entry with its address; the
 * list itself is filled by the feed. Removing goes the other way: the entry is deleted first and
 * then taken out of the signal here. The feed is followed from the creation of the screen until it
 * is destroyed.
 */
import { Component, inject, type OnDestroy, signal } from '@angular/core';
import { realtimePaths } from '../../../catalogue';
import { entryOf } from '../../../catalogue';
import { folders } from '../../../catalogue';
import type { Photo } from '../../../model/reports';
import { timeNow } from '../../../model/time-now';
import { FileDropComponent, type SendFile } from '../../kit/files/file-drop.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { NeedsAccountComponent } from '../needs-account.component';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { storeFile } from '../../services/files/store-file';

/** The pictures that the user shows to whoever looks at their profile. */
@Component({
  selector: 'gallery-screen',
  imports: [EmptyComponent, FileDropComponent, NeedsAccountComponent, PhonePageComponent, TranslateModule],
  template: `
    <phone-page [heading]="'PHONE_GALLERY' | translate">
      @if (phone.isGuest) {
        <needs-account />
      } @else {
        <kit-file-drop
          multiple
          accept="image/*"
          [maxMegabytes]="25"
          [label]="'GALLERY_ADD' | translate"
          [send]="addPhoto"
        />
        @if (images().length) {
          <div class="images">
            @for (image of images(); track image.key) {
              <button type="button" [attr.aria-label]="'PHONE_PICTURE' | translate" (click)="seePhoto(image)">
                <img [src]="image.url" alt="" loading="lazy" />
              </button>
            }
          </div>
        } @else {
          <kit-empty
            icon="image"
            [heading]="'GALLERY_EMPTY' | translate"
            [text]="'GALLERY_EMPTY_TEXT' | translate"
          />
        }
      }
    </phone-page>
  `,
  styleUrl: '../people/profile-screen.component.css',
})
export class GalleryScreenComponent implements OnDestroy {
  protected readonly phone = inject(Phone);
  /** The newest first. */
  protected readonly images = signal<readonly (Photo & { key: string })[]>([]);
  private readonly feeds = this.phone.host.backend.feeds;
  private readonly place = realtimePaths.gallery(this.phone.uid);
  /**
   * Each entry is put in front, which gives newest first as long as the feed tells of older ones
   * earlier. `images`, `feeds` and `place` must be set up before this line, since it uses them.
   * The key is kept with the photo because removal needs it.
   */
  private readonly end = this.feeds.follow(this.place, (photo, key) =>
    this.images.update((images) => [{ ...photo, key }, ...images]),
  );

  ngOnDestroy(): void {
    this.end();
  }

  /**
   * An arrow function, so that `this` still holds when the template hands it to the file drop.
   */
  protected readonly addPhoto: SendFile<void> = async (file, progress) => {
    // The entry needs the address that storing returns, so a file that fails to be stored leaves
    // no entry behind.
    const url = await storeFile(file, folders.gallery(this.phone.uid), progress);
    await this.feeds.add(this.place, { url, date: timeNow() });
  };

  protected async seePhoto({ url, key }: Photo & { key: string }): Promise<void> {
    const { dialogs, text } = this.phone.host;
    const { by } = await dialogs.ask({
      picture: { src: url },
      width: '40rem',
      confirm: text('CLOSE'),
      second: text('GALLERY_REMOVE'),
      close: true,
    });
    // Any other way out of the dialog, such as closing it, leaves the picture alone.
    if (by !== 'second') return;
    await this.feeds.remove(entryOf(this.place, key));
    // The callback of `follow` only adds, so the picture is taken out here. This runs after the
    // removal: if that fails, the picture stays in sight.
    this.images.update((images) => images.filter((image) => image.key !== key));
  }
}
