/*
 * Shows the device check in a dialog and ties the stream to the dialog's life. The opener
 * checkVideoReload starts a fresh preview, and the modal's closed event stops it, so camera and
 * microphone are released however the dialog was closed.
 */
import { Component, inject, type OnDestroy, viewChild } from '@angular/core';
import { ModalComponent } from '../../kit/modal/modal.component';
import { Openers } from '../../kit/openers/openers.service';
import '../../texts/device-check.texts';
import { TranslateModule } from '../../texts/translate.module';
import { DeviceCheckComponent } from './device-check.component';

/** The device check over any screen. Its picture starts as it opens. */
@Component({
  selector: 'check-video-modal',
  imports: [ModalComponent, DeviceCheckComponent, TranslateModule],
  template: `
    <kit-modal
      id="checkVideoModal"
      [heading]="'CHECK_TITLE' | translate"
      width="30rem"
      (closed)="check().stop()"
    >
      <div class="body">
        <device-check />
        <button type="button" class="button wide" (click)="openers.close('checkVideoModal')">
          {{ 'CHECK_DONE' | translate }}
        </button>
      </div>
    </kit-modal>
  `,
  styles: `
    .body {
      display: grid;
      gap: var(--gap-5);
      padding: var(--gap-4) var(--gap-5) var(--gap-5);
    }
  `,
})
export class CheckVideoModalComponent implements OnDestroy {
  protected readonly openers = inject(Openers);
  protected readonly check = viewChild.required(DeviceCheckComponent);
  /**
   * The child is looked up when the opener runs, not here: a required view query throws while the
   * view does not exist yet.
   */
  private readonly end = this.openers.register('checkVideoReload', () => this.check().getStream());

  ngOnDestroy(): void {
    this.end();
  }
}
