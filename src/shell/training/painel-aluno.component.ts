/*
 * Greets the student, counts the courses under way and finished, and suggests one to take next.
 * The template fetches the course list once per rendering and hands it to both helpers, so the
 * figures and the suggestion rest on the same rows. A click on the suggested card goes to the base
 * class, which opens the course on the main page. When there are courses but none is left
 * unfinished, a closing text takes the card's place.
 */
import { Component } from '@angular/core';
import { shownName } from '../../model/user';
import { LogInButtonComponent } from '../services/log-in-button.component';
import { TranslateModule } from '../texts/translate.module';
import { CourseCardComponent } from './course-card.component';
import { PortalFrameComponent } from './portal-frame.component';
import { TrainingPage } from './training-page';

/** Where the student stands, and what comes next. */
@Component({
  selector: 'app-painel-aluno',
  imports: [CourseCardComponent, LogInButtonComponent, PortalFrameComponent, TranslateModule],
  template: `
    <portal-frame [page]="this" block="main4" open="painel-aluno">
      @let all = courses();
      <h1>
        {{ ('TRAINING_HELLO' | translate) + (firstName ? ', ' + firstName : '') }}
      </h1>
      <dl>
        <div>
          <dt>{{ 'TRAINING_BEGUN' | translate }}</dt>
          <dd>{{ count(all, false) }}</dd>
        </div>
        <div>
          <dt>{{ 'TRAINING_DONE' | translate }}</dt>
          <dd>{{ count(all, true) }}</dd>
        </div>
      </dl>
      @if (next(all); as entry) {
        <h2>{{ (entry.seen ? 'TRAINING_GO_ON' : 'TRAINING_UP_NEXT') | translate }}</h2>
        <ul class="cards">
          <li
            course-card
            [course]="entry.course"
            [steps]="entry.steps"
            [seen]="entry.seen"
            (opened)="openCourse(entry.course)"
          ></li>
        </ul>
      } @else if (all.length) {
        <p class="lead">{{ 'TRAINING_ALL_DONE' | translate }}</p>
      }
      @if (!signedIn) {
        <div class="note">
          <p>{{ 'TRAINING_KEEP' | translate }}</p>
          <log-in-button />
        </div>
      }
    </portal-frame>
  `,
  styles: `
    dl {
      display: flex;
      gap: var(--gap-7);
      margin: 0;
    }

    dl div {
      display: flex;
      flex-direction: column-reverse;
    }

    dt {
      color: var(--muted);
    }

    dd {
      margin: 0;
      font-size: 3rem;
      font-weight: 800;
      line-height: 1;
    }
  `,
})
export class PainelAlunoComponent extends TrainingPage {
  /**
   * Undefined when nobody is signed in or the record isn't there, and the greeting then drops its
   * comma too. The name is cut at the first space: "Ana Maria" becomes "Ana".
   */
  protected get firstName(): string | undefined {
    const user = this.appData.instagramUser;
    return this.signedIn && user ? shownName(user).split(' ')[0] : undefined;
  }

  /**
   * A course without a seen step is in neither figure. Take three courses: one unseen, one with 2
   * steps seen, one finished. Counting with false gives 1, and with true 1.
   */
  protected count(all: Courses, done: boolean): number {
    // The row holds a time or nothing, so it's made a boolean before it can be compared with the
    // flag.
    return all.filter((entry) => entry.seen && Boolean(entry.done) === done).length;
  }

  /** A course that waits half-way comes before a new one. */
  protected next(all: Courses) {
    const open = all.filter(({ done }) => !done);
    // Both picks follow the order of the portal's record. With nothing unfinished, open[0] is
    // undefined, which sends the template to its other branch.
    return open.find(({ seen }) => seen) ?? open[0];
  }
}

/**
 * Taken from the inherited method, so the row type follows changes made there.
 */
type Courses = ReturnType<PainelAlunoComponent['courses']>;
