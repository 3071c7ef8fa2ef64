/*
 * Turns the address given to it into a player: a video element for a film, an audio element for
 * sound, and a sandboxed frame for other kinds. When streamOf makes nothing of the address, the
 * content placed inside the component is shown instead. The film's own volumechange event drives
 * the silent signal, so the button for sound sets just player.muted and disappears once that event
 * has come back.
 */
import { Component, computed, input, signal } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { FilmDirective, playAnyway } from '../../kit/media/film.directive';
import { streamOf } from '../../services/stream';
import { TranslateModule } from '../../texts/translate.module';
import '../conference.texts';

/** What the activity's room shows to everybody: whoever comes late sees it from where it is now. */
@Component({
  selector: 'talk-stage',
  imports: [FilmDirective, IconComponent, TranslateModule],
  template: `
    @if (stream(); as stream) {
      @if (stream.kind === 'film') {
        <video
          #player
          controls
          autoplay
          playsinline
          [film]="stream.address"
          [attr.aria-label]="'TALK_VIDEO' | translate"
          (loadedmetadata)="playAnyway(player)"
          (volumechange)="silent.set(player.muted)"
        ></video>
        @if (silent()) {
          <button type="button" class="button main" (click)="player.muted = false">
            <kit-icon name="speaker" />{{ 'TALK_SOUND' | translate }}
          </button>
        }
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
      position: relative;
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

    button {
      position: absolute;
      top: var(--gap-3);
      left: var(--gap-3);
    }
  `,
})
export class StageComponent {
  readonly video = input.required<string>();
  /**
   * Worked out again when the address changes; a falsy value leads the template to the projected
   * content.
   */
  protected readonly stream = computed(() => streamOf(this.video()));
  /** Whoever comes by a link sees it without sound at first. */
  protected readonly silent = signal(false);
  /**
   * Templates reach members of the class, not imports, so the function is handed on as a field;
   * loadedmetadata calls it with the player.
   */
  protected readonly playAnyway = playAnyway;
}
