import { Component, computed, input } from '@angular/core';
import { FilmDirective } from '../../kit/media/film.directive';
import { streamOf } from '../../services/stream';
import { TranslateModule } from '../../texts/translate.module';
import '../conference.texts';

/** What the activity's room shows to everybody: whoever comes late sees it from where it is now. */
@Component({
  selector: 'talk-stage',
  imports: [FilmDirective, TranslateModule],
  template: `
    @if (stream(); as stream) {
      @if (stream.kind === 'film') {
        <video
          controls
          autoplay
          playsinline
          [film]="stream.address"
          [attr.aria-label]="'TALK_VIDEO' | translate"
        ></video>
      } @else if (stream.kind === 'sound') {
        <audio controls autoplay [src]="stream.address" [attr.aria-label]="'TALK_VIDEO' | translate"></audio>
      } @else {
        <iframe
          allow="autoplay; fullscreen; encrypted-media"
          sandbox="allow-scripts allow-same-origin allow-presentation allow-popups allow-forms"
          [title]="'TALK_VIDEO' | translate"
          [src]="stream.address | safe"
        ></iframe>
      }
    } @else {
      <ng-content />
    }
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      aspect-ratio: 16 / 9;
      border-radius: var(--radius-large);
      background: rgb(0 0 0 / 45%);
      overflow: hidden;
    }

    video,
    iframe {
      width: 100%;
      height: 100%;
      border: 0;
    }
  `,
})
export class StageComponent {
  readonly video = input.required<string>();
  protected readonly stream = computed(() => streamOf(this.video()));
}
