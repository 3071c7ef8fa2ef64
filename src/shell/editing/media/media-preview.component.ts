/*
 * Renders one address as the element that shows asks for: a picture, a player with controls, or a
 * link in a new tab for a file. The address passes through source first, and when that comes out
 * empty nothing is rendered.
 */
import { Component, computed, input } from '@angular/core';
import { safeUrl } from '../../../model/safe-url';

/** Shows a picture, or lets a sound or film be tried. */
@Component({
  selector: 'media-preview',
  template: `
    @if (source(); as source) {
      @switch (shows()) {
        @case ('picture') {
          <img [src]="source" [alt]="name()" />
        }
        @case ('audio') {
          <audio controls preload="metadata" [attr.aria-label]="name()" [src]="source"></audio>
        }
        @case ('video') {
          <video controls preload="metadata" [attr.aria-label]="name()" [src]="source"></video>
        }
        @default {
          <a target="_blank" rel="noopener" [href]="source">{{ name() }}</a>
        }
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      min-width: 0;
    }

    img,
    video {
      max-width: 100%;
      max-height: 12rem;
      border-radius: var(--radius);
      background: var(--surface-2);
      object-fit: contain;
    }

    audio {
      width: 100%;
    }
  `,
})
export class MediaPreviewComponent {
  readonly shows = input.required<'picture' | 'audio' | 'video' | 'file'>();
  /**
   * Only a blob address of this page's own origin skips safeUrl. The slash after the origin in
   * that test keeps out origins that merely begin with the same characters.
   */
  readonly address = input.required<string>();
  readonly name = input('');
  /** What this page has just received has an address of its own kind. */
  protected readonly source = computed(() =>
    this.address().startsWith(`blob:${location.origin}/`) ? this.address() : safeUrl(this.address()),
  );
}
