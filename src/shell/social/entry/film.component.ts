/*
 * Plays an address in a video element if it ends like a film file, and otherwise in a sandboxed
 * frame. When the safe pipe yields nothing for the frame, nothing is drawn.
 */
import { Component, input } from '@angular/core';
import { TranslateModule } from '../../texts/translate.module';

/**
 * "clip.webm#t=5" counts as a file; "clip.mov" doesn't and goes to the frame.
 */
const FILM = /\.(mp4|webm)(\?|#|$)/i;

/** A card's film: a file, or a page that plays it. */
@Component({
  selector: 'entry-film',
  imports: [TranslateModule],
  template: `
    @if (isFile(address())) {
      <video controls playsinline preload="metadata" [id]="frame()" [src]="address() | safe"></video>
    } @else if (address() | safe; as page) {
      <iframe
        allow="autoplay; fullscreen; encrypted-media"
        sandbox="allow-scripts allow-same-origin allow-presentation allow-popups"
        [id]="frame()"
        [title]="'FEED_FILM' | translate"
        [src]="page"
      ></iframe>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    video,
    iframe {
      display: block;
      width: 100%;
      aspect-ratio: 16 / 9;
      border: 0;
      border-radius: var(--radius);
      background: #000;
    }
  `,
})
export class EntryFilmComponent {
  readonly address = input<string>();
  /** The element's id. */
  readonly frame = input.required<string>();
  /**
   * A missing address is tested as an empty string, which never matches, so it falls through to
   * the second branch.
   */
  protected readonly isFile = (address: string | undefined) => FILM.test(address ?? '');
}
