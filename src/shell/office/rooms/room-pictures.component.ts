/*
 * Offers the company's pictures as buttons and takes in new ones. A click hands the picture to
 * CompanyRooms, which asks where it goes, or refuses if one may not edit. An upload takes two
 * steps: the file is stored first, and only the address that comes back is added to the company's
 * record and put into the room.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { RoomRecord } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';
import { FileDropComponent, type SendFile } from '../../kit/files/file-drop.component';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { CompanyRooms, picturesOf } from './company-rooms';

/** The company's pictures: one of them goes into the room, and new ones join them. */
@Component({
  selector: 'room-pictures',
  imports: [FileDropComponent, TranslateModule],
  template: `
    <h3>{{ 'ROOM_PICTURES' | translate }}</h3>
    @if (office.canEdit) {
      <p class="lead">{{ 'ROOM_PICTURES_TEXT' | translate }}</p>
    }
    <div class="pictures">
      @for (picture of pictures(); track picture) {
        <button
          type="button"
          [attr.aria-label]="('ROOM_PICTURE' | translate) + ' ' + ($index + 1)"
          [attr.aria-pressed]="picture === room().textures?.background"
          (click)="rooms.selectTexture(picture, room())"
        >
          <img [src]="address(picture)" alt="" loading="lazy" />
        </button>
      }
    </div>
    @if (office.canEdit) {
      <kit-file-drop
        accept="image/*"
        [maxMegabytes]="20"
        [send]="uploadImage"
        (sent)="rooms.finishUploadSave($event.result, room())"
      />
    }
  `,
  styleUrl: '../screen.css',
  styles: `
    :host {
      gap: var(--gap-3);
    }

    .pictures {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(9rem, 1fr));
      gap: var(--gap-3);
    }

    button {
      padding: 0;
      border: 0;
      border-radius: var(--radius);
      background: var(--surface-2);
      overflow: hidden;
      cursor: pointer;
    }

    button[aria-pressed='true'] {
      outline: 3px solid var(--accent);
      outline-offset: 2px;
    }

    img {
      display: block;
      width: 100%;
      aspect-ratio: 16 / 10;
      object-fit: cover;
    }
  `,
})
export class RoomPicturesComponent {
  readonly room = input.required<RoomRecord>();
  protected readonly office = inject(Office);
  protected readonly rooms = inject(CompanyRooms);
  /**
   * Applied to the image's source only: the pressed state compares the address as it is stored.
   */
  protected readonly address = safeUrl;
  /**
   * Until the company's record has come, the empty object yields an empty list.
   */
  protected readonly pictures = computed(() => picturesOf(this.office.company() ?? {}));
  /**
   * An arrow function, because the file drop gets it as a value and calls it without this
   * component. The room is read when the upload starts, and its id opens the file's name: room 7
   * gives a name that begins with "7_".
   */
  protected readonly uploadImage: SendFile<string> = (file, progress) =>
    this.rooms.uploadImage(file, progress, this.room());
}
