/*
 * Plays one sound through a hidden audio element, with a button, a slider and a time beside it.
 * The element itself holds the truth: `toggle` and `seek` only act on it, and its events set the
 * signals that the template shows. The button therefore also changes when the sound ends or the
 * browser pauses it.
 */
import { Component, type ElementRef, input, signal, viewChild } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import { clock } from '../when';

/** A voice note that can be heard. */
@Component({
  selector: 'voice-note',
  imports: [IconComponent, TranslateModule],
  template: `
    <audio
      #audio
      preload="metadata"
      [src]="src()"
      (loadedmetadata)="tell()"
      (timeupdate)="tell()"
      (play)="plays.set(true)"
      (pause)="plays.set(false)"
    ></audio>
    <button
      type="button"
      [attr.aria-label]="(plays() ? 'VOICE_PAUSE' : 'VOICE_PLAY') | translate"
      (click)="toggle()"
    >
      <kit-icon [name]="plays() ? 'pause' : 'play'" />
    </button>
    <input
      type="range"
      min="0"
      max="1"
      step="0.01"
      [attr.aria-label]="'PHONE_VOICE' | translate"
      [value]="part()"
      (input)="seek($event)"
    />
    <span>{{ time() }}</span>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--gap-2);
      width: 14rem;
      max-width: 100%;
    }

    button {
      flex: none;
      display: grid;
      place-items: center;
      width: 2.25rem;
      height: 2.25rem;
      border: 0;
      border-radius: 50%;
      background: color-mix(in srgb, currentcolor 16%, transparent);
      color: inherit;
      cursor: pointer;
    }

    input {
      flex: 1;
      min-width: 0;
      accent-color: currentcolor;
    }

    span {
      min-width: 2.2rem;
      font-size: var(--size-small);
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class VoiceNoteComponent {
  readonly src = input.required<string>();
  protected readonly plays = signal(false);
  protected readonly part = signal(0);
  protected readonly time = signal('');
  private readonly audio = viewChild.required<ElementRef<HTMLAudioElement>>('audio');

  protected toggle(): void {
    const { nativeElement: audio } = this.audio();
    // `play` returns a promise that is rejected when the browser can't or won't play; the icon
    // waits for the play event and so stays right.
    if (audio.paused) void audio.play().catch((error: unknown) => console.warn(error));
    else audio.pause();
  }

  protected tell(): void {
    const { currentTime, duration } = this.audio().nativeElement;
    // The duration is NaN until the metadata is there, which gives 0 here. Later, 3 seconds of 12
    // give 0.25.
    this.part.set(duration ? currentTime / duration : 0);
    // At the very start the position is 0, so the whole length is shown instead.
    this.time.set(clock(currentTime || duration || 0));
  }

  protected seek(event: Event): void {
    const { nativeElement: audio } = this.audio();
    // Without a known duration the product would be NaN, and setting that throws. At 0.5 of 12
    // seconds it jumps to 6.
    if (audio.duration) audio.currentTime = (event.target as HTMLInputElement).valueAsNumber * audio.duration;
  }
}
