/*
 * Two toggle buttons, for the microphone and the camera, read and write the shared `calls.wishes`
 * signal. A click goes to `turn`, which flips one flag there, and the new value comes back through
 * the same signal to change the icon, the colour and the pressed state. The component keeps no
 * copy of its own, so whoever else reads the signal sees the same choice.
 */
import { Component } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import { calls } from './calls';

/** Whether the call begins with the user's voice and picture. */
@Component({
  selector: 'call-wishes',
  imports: [IconComponent, TranslateModule],
  template: `
    <button type="button" [attr.aria-pressed]="wishes().audio" (click)="turn('audio')">
      <kit-icon [name]="wishes().audio ? 'microphone' : 'microphoneOff'" />
      {{ 'BAR_MICROPHONE' | translate }}
    </button>
    <button type="button" [attr.aria-pressed]="wishes().video" (click)="turn('video')">
      <kit-icon [name]="wishes().video ? 'video' : 'videoOff'" />
      {{ 'BAR_CAMERA' | translate }}
    </button>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
    }

    button {
      flex: 1;
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--gap-2);
      min-height: var(--touch);
      padding: 0 var(--gap-3);
      border: 0;
      border-radius: var(--radius);
      background: var(--surface-2);
      color: var(--muted);
      font: 600 var(--size-small) / 1 var(--font);
      cursor: pointer;
    }

    button[aria-pressed='true'] {
      color: var(--good);
    }
  `,
})
export class WishesComponent {
  protected readonly wishes = calls.wishes;

  protected turn(kind: 'audio' | 'video'): void {
    // By default a signal compares objects by identity, so flipping the flag in place would redraw
    // nothing.
    calls.wishes.update((wishes) => ({ ...wishes, [kind]: !wishes[kind] }));
  }
}
