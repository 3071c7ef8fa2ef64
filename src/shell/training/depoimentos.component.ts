import { Component } from '@angular/core';
import { EmptyComponent } from '../kit/states/empty.component';
import { TranslateModule } from '../texts/translate.module';
import { PortalFrameComponent } from './portal-frame.component';
import { TrainingPage } from './training-page';

/** What those say who have taken the courses. */
@Component({
  selector: 'app-depoimentos',
  imports: [EmptyComponent, PortalFrameComponent, TranslateModule],
  template: `
    <portal-frame [page]="this" block="main6" open="depoimentos">
      <h1>{{ 'TRAINING_VOICES' | translate }}</h1>
      @for (voice of site?.voices; track voice.name) {
        <figure>
          @if (voice.image) {
            <img [src]="voice.image" alt="" loading="lazy" />
          }
          <div>
            <blockquote>{{ voice.text }}</blockquote>
            <figcaption>{{ voice.name }}</figcaption>
          </div>
        </figure>
      } @empty {
        <kit-empty
          icon="chat"
          [heading]="'TRAINING_SILENCE' | translate"
          [text]="'TRAINING_SILENCE_TEXT' | translate"
        />
      }
    </portal-frame>
  `,
  styles: `
    figure {
      display: grid;
      grid-template-columns: auto minmax(0, 1fr);
      gap: var(--gap-5);
      max-width: 46rem;
      margin: 0 0 var(--gap-5);
    }

    img {
      width: 4.5rem;
      height: 4.5rem;
      border-radius: 50%;
      object-fit: cover;
    }

    blockquote {
      margin: 0 0 var(--gap-2);
      font-size: clamp(1.1875rem, 1.05rem + 0.6vw, 1.5rem);
      line-height: 1.35;
    }

    figcaption {
      color: var(--muted);
    }
  `,
})
export class DepoimentosComponent extends TrainingPage {}
