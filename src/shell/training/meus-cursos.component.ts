/*
 * Lists the courses of which at least one step has been seen as course cards, and offers the way
 * to all courses when there are none. The rows come from the base class, which derives them from
 * the portal's record and the stored progress. A click on a card comes back as an event and goes
 * to the base class, which opens that course on the main page.
 */
import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { EmptyComponent } from '../kit/states/empty.component';
import { TranslateModule } from '../texts/translate.module';
import { CourseCardComponent } from './course-card.component';
import { PortalFrameComponent } from './portal-frame.component';
import { TrainingPage } from './training-page';

/** The courses that the student has begun. */
@Component({
  selector: 'app-meus-cursos',
  imports: [CourseCardComponent, EmptyComponent, PortalFrameComponent, RouterLink, TranslateModule],
  template: `
    <portal-frame [page]="this" block="main5" open="meus-cursos">
      <h1>{{ 'TRAINING_MINE' | translate }}</h1>
      <ul class="cards">
        @for (entry of begun(); track entry.course.id) {
          <li
            course-card
            [course]="entry.course"
            [steps]="entry.steps"
            [seen]="entry.seen"
            [done]="entry.done"
            (opened)="openCourse(entry.course)"
          ></li>
        }
      </ul>
      @if (!begun().length) {
        <kit-empty
          icon="course"
          [heading]="'TRAINING_NONE_YET' | translate"
          [text]="'TRAINING_NONE_YET_TEXT' | translate"
        >
          <a class="button main" routerLink="/treinamento" [queryParams]="{ id: portal.company }">
            {{ 'TRAINING_ALL' | translate }}
          </a>
        </kit-empty>
      }
    </portal-frame>
  `,
})
export class MeusCursosComponent extends TrainingPage {
  /**
   * Finished courses stay in this list. The base class caps the seen steps at the course's present
   * number, so a course that has lost its steps drops out: 3 seen of 0 becomes 0.
   */
  protected begun() {
    return this.courses().filter(({ seen }) => seen);
  }
}
