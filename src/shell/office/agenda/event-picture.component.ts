/*
 * Shows one of the two pictures of an event or activity and lets editors send another. A new
 * picture takes two steps: the file is uploaded through the rooms service, then the address that
 * comes back is written into the event.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { EventOnAppBean } from '../../../model/agenda';
import { safeUrl } from '../../../model/safe-url';
import { FileDropComponent, type SendFile } from '../../kit/files/file-drop.component';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { CompanyRooms } from '../rooms/company-rooms';
import { Agenda } from './agenda';

/** A picture of an event or activity, and a place for another one. */
@Component({
  selector: 'event-picture',
  imports: [FileDropComponent, TranslateModule],
  template: `
    <h3>{{ (field() === 'icon' ? 'EVENT_ICON' : 'EVENT_BACKGROUND') | translate }}</h3>
    @if (picture(); as source) {
      <img [src]="source" alt="" />
    }
    @if (office.canEdit) {
      <kit-file-drop
        accept="image/*"
        [maxMegabytes]="20"
        [send]="uploadImage"
        (sent)="finish($event.result)"
      />
    }
  `,
  styleUrl: '../screen.css',
  styles: `
    :host {
      gap: var(--gap-3);
    }

    img {
      max-width: 100%;
      height: 8rem;
      border-radius: var(--radius);
      object-fit: contain;
      object-position: left;
    }
  `,
})
export class EventPictureComponent {
  readonly event = input.required<EventOnAppBean>();
  /**
   * Chooses both the heading and the property of the record that is read and written.
   */
  readonly field = input.required<'background' | 'icon'>();
  protected readonly office = inject(Office);
  protected readonly picture = computed(() => safeUrl(this.event()[this.field()]));
  private readonly rooms = inject(CompanyRooms);
  private readonly agenda = inject(Agenda);
  /**
   * An arrow function, because the file drop calls it by itself and a bare method would lose
   * `this`.
   */
  protected readonly uploadImage: SendFile<string> = (file, progress) =>
    this.rooms.uploadImage(file, progress);

  protected async finish(address: string): Promise<void> {
    // The new record is built on the one handed to the callback, not on the event held here, so
    // the other fields keep the values found there.
    await this.agenda.change(this.event(), (fresh) => ({ ...fresh, [this.field()]: address }));
  }
}
