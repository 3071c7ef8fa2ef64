/*
 * Renders one course as a list item with its image, its progress and a button that reports the
 * click. It keeps no state of its own: the parent passes in the course and the numbers, and its
 * handler decides what opening means. A finishing time picks the finished wording; failing that, a
 * seen step picks the "step 2 of 5" wording, and otherwise the plain number of steps is shown.
 */
import { Component, input, output } from '@angular/core';
import type { LandingSection } from '../../model/landing';
import { IconComponent } from '../kit/icon/icon.component';
import { TranslateModule } from '../texts/translate.module';

/** A course, how far one is in it, and the way on. Other ways into it stand inside. */
@Component({
  selector: 'li[course-card]',
  imports: [IconComponent, TranslateModule],
  template: `
    <img [src]="course().image" alt="" loading="lazy" />
    <div>
      <h2>{{ course().kindName }}</h2>
      <p>{{ course().description }}</p>
      <small>
        @if (done()) {
          <kit-icon name="check" />{{ 'TRAINING_FINISHED' | translate }}
        } @else if (seen()) {
          {{ 'TRAINING_STEP' | translate }} {{ seen() }} {{ 'TRAINING_OF' | translate }} {{ steps() }}
        } @else {
          {{ steps() | counted: 'TRAINING_STEPS' }}
        }
      </small>
      <span class="bar" [style.--part]="steps() ? seen() / steps() : 0"></span>
      <button type="button" class="button" (click)="opened.emit()">
        {{ (done() ? 'TRAINING_AGAIN' : seen() ? 'TRAINING_GO_ON' : 'TRAINING_START') | translate }}
        <span class="for-readers">: {{ course().kindName }}</span>
      </button>
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-rows: auto 1fr;
      border-radius: var(--radius-large);
      background: var(--surface);
      box-shadow: 0 1px 3px rgb(16 27 64 / 12%);
      overflow: hidden;
    }

    img {
      width: 100%;
      aspect-ratio: 8 / 5;
      object-fit: cover;
    }

    div {
      display: grid;
      grid-template-rows: auto 1fr;
      gap: var(--gap-2);
      padding: var(--gap-4) var(--gap-5) var(--gap-5);
    }

    h2 {
      font-size: 1.375rem;
    }

    p,
    small {
      color: var(--muted);
    }

    small {
      display: flex;
      align-items: center;
      gap: var(--gap-1);
      margin-top: var(--gap-2);
      font-size: var(--size-small);
    }

    .bar {
      height: 0.375rem;
      margin-bottom: var(--gap-2);
      border-radius: 1rem;
      background: linear-gradient(var(--good) 0 0) 0 / calc(100% * var(--part)) no-repeat var(--surface-2);
    }
  `,
})
export class CourseCardComponent {
  readonly course = input.required<LandingSection>();
  /**
   * Zero for a course without steps; the template then sets the bar to 0 instead of dividing by
   * zero.
   */
  readonly steps = input.required<number>();
  /**
   * Expected not to exceed the number of steps, because the bar's share is seen / steps: 3 of 4
   * gives 0.75, a bar filled to 75%.
   */
  readonly seen = input.required<number>();
  /**
   * The time of finishing, read here as a yes or no. The student panel leaves it out, since it
   * suggests unfinished courses.
   */
  readonly done = input<number>();
  /**
   * Carries no value: the parent's handler already knows the course of its row.
   */
  readonly opened = output();
}
