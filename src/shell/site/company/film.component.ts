/*
 * Shows one address in one of three ways: a notice, the browser's own player, or a frame. The
 * address feeds `safe` and `isFile`; `gone` starts from `safe` and is asked first, so an address
 * that safeUrl turns down never reaches a player. Only the video element reports an error, so a
 * framed page that fails to load does not bring up the notice.
 */
import { booleanAttribute, Component, computed, input, linkedSignal } from '@angular/core';
import { safeUrl } from '../../../model/safe-url';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import './company.texts';

/**
 * The ending must be followed by a query, a fragment or the end: "a.MP4?x=1" is a file,
 * "a.mp4.html" is not.
 */
const IS_FILE = /\.(webm|mp4|m4v|ogv|mov)([?#]|$)/i;

/** A film from a company's record: a file, or a page of an outside player. One that is gone says so. */
@Component({
  selector: 'company-film',
  imports: [IconComponent, TranslateModule],
  template: `
    @if (gone()) {
      <p role="status"><kit-icon name="videoOff" />{{ 'COMPANY_FILM_GONE' | translate }}</p>
    } @else if (isFile()) {
      <video
        controls
        playsinline
        preload="metadata"
        [autoplay]="plays()"
        [attr.aria-label]="name()"
        [poster]="poster() ?? ''"
        [src]="safe()"
        (error)="gone.set(true)"
      ></video>
    } @else {
      <iframe allow="autoplay; fullscreen" [title]="name()" [attr.src]="address() | safe"></iframe>
    }
  `,
  styles: `
    :host {
      display: block;
      border-radius: var(--radius);
      background: var(--noite);
      overflow: hidden;
    }

    video,
    iframe,
    p {
      display: block;
      width: 100%;
      aspect-ratio: 8 / 5;
      border: 0;
    }

    p {
      display: grid;
      place-content: center;
      justify-items: center;
      gap: var(--gap-3);
      padding: var(--gap-5);
      color: #fff;
      text-align: center;
    }

    kit-icon {
      font-size: 1.75rem;
    }
  `,
})
export class FilmComponent {
  readonly address = input.required<string>();
  readonly name = input.required<string>();
  readonly poster = input<string>();
  /** Somebody has just asked for it: it begins by itself. */
  readonly plays = input(false, { transform: booleanAttribute });
  protected readonly safe = computed(() => safeUrl(this.address()));
  protected readonly isFile = computed(() => IS_FILE.test(this.address()));
  /**
   * Writable, yet tied to `safe`: an error sets it to true, and a new safe address computes it
   * afresh, so one broken film doesn't hide the next.
   */
  protected readonly gone = linkedSignal(() => !this.safe());
}
