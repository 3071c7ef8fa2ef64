import { Component } from '@angular/core';
import { TranslateModule } from '../texts/translate.module';
import { PortalFrameComponent } from './portal-frame.component';
import { TrainingPage } from './training-page';

/** What people ask, and where to ask something else. */
@Component({
  selector: 'app-duvidas',
  imports: [PortalFrameComponent, TranslateModule],
  template: `
    <portal-frame [page]="this" block="main7" open="duvidas">
      <h1>{{ 'TRAINING_QUESTIONS' | translate }}</h1>
      <div>
        @for (question of site?.questions; track question.title) {
          <details name="questions">
            <summary>{{ question.title }}</summary>
            <p>{{ question.text }}</p>
          </details>
        }
      </div>
      <div class="note">
        <p>
          <b>{{ 'TRAINING_ASK' | translate }}</b> {{ 'TRAINING_ASK_TEXT' | translate }}
        </p>
        <button type="button" class="button main" (click)="navigateToGame()">
          {{ 'TRAINING_ENTER' | translate }}
        </button>
      </div>
    </portal-frame>
  `,
  styles: `
    details {
      max-width: 46rem;
      border-bottom: 1px solid var(--line);
    }

    summary {
      padding: var(--gap-4) 0;
      font-size: var(--size-lead);
      font-weight: 600;
      cursor: pointer;
    }

    details p {
      padding: 0 0 var(--gap-5) 1.125rem;
      color: var(--muted);
    }
  `,
})
export class DuvidasComponent extends TrainingPage {}
