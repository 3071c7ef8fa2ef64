/*
 * Turns finished courses into certificates that can be printed. The base class joins the portal's
 * record with the student's progress; this class narrows the result to courses with a finishing
 * time and supplies the name and the date. The template calls these methods while rendering, so
 * they derive their results afresh and store nothing. Without being signed in one gets
 * certificates too, with a nameless wording and a note that offers the login.
 */
import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { shownName } from '../../model/user';
import { EmptyComponent } from '../kit/states/empty.component';
import { LogInButtonComponent } from '../services/log-in-button.component';
import { TranslateModule } from '../texts/translate.module';
import { PortalFrameComponent } from './portal-frame.component';
import { TrainingPage } from './training-page';

/** One certificate for each course that has been taken to its end. */
@Component({
  selector: 'app-meus-certificados',
  imports: [EmptyComponent, LogInButtonComponent, PortalFrameComponent, RouterLink, TranslateModule],
  template: `
    <portal-frame [page]="this" block="main5" open="meus-certificados">
      <h1>{{ 'TRAINING_CERTIFICATES' | translate }}</h1>
      @for (entry of finished(); track entry.course.id) {
        <article>
          @if (site?.logo) {
            <img [src]="site!.logo" alt="" />
          }
          <b>{{ name || ('TRAINING_NAMELESS' | translate) }}</b>
          <p>{{ 'TRAINING_CERTIFIES' | translate }}</p>
          <h2>{{ entry.course.kindName }}</h2>
          <p>{{ site?.name }}, {{ day(entry.done!) }}</p>
        </article>
      } @empty {
        <kit-empty
          icon="trophy"
          [heading]="'TRAINING_NO_CERTIFICATE' | translate"
          [text]="'TRAINING_NO_CERTIFICATE_TEXT' | translate"
        >
          <a class="button main" routerLink="/treinamento" [queryParams]="{ id: portal.company }">
            {{ 'TRAINING_ALL' | translate }}
          </a>
        </kit-empty>
      }
      @if (finished().length && !signedIn) {
        <div class="note">
          <p>{{ 'TRAINING_NAME_ON_IT' | translate }}</p>
          <log-in-button />
        </div>
      }
      @if (finished().length) {
        <button type="button" class="button" (click)="print()">{{ 'TRAINING_PRINT' | translate }}</button>
      }
    </portal-frame>
  `,
  styles: `
    article {
      display: grid;
      justify-items: center;
      gap: var(--gap-3);
      max-width: 44rem;
      padding: clamp(2rem, 6vw, 4rem) var(--gap-5);
      border: 2px solid var(--text);
      background: var(--surface);
      outline: 1px solid var(--text);
      outline-offset: -10px;
      text-align: center;
      break-inside: avoid;
    }

    img {
      width: 4rem;
      height: 4rem;
      object-fit: contain;
    }

    b {
      font-size: var(--size-title);
    }

    p {
      color: var(--muted);
    }

    h2 {
      font-size: clamp(1.75rem, 1.2rem + 2.4vw, 2.75rem);
    }

    button {
      justify-self: start;
    }
  `,
})
export class MeusCertificadosComponent extends TrainingPage {
  /**
   * Empty when nobody is signed in or the user record isn't there, and the template then falls
   * back to the nameless wording. Both are checked because shownName needs the record.
   */
  protected get name(): string {
    const user = this.appData.instagramUser;
    return this.signedIn && user ? shownName(user) : '';
  }

  /**
   * The finishing time decides, not the number of steps. If a course grows from 4 steps to 5 after
   * somebody has finished it, the certificate stays.
   */
  protected finished() {
    // Filtering doesn't narrow the type, so the time stays optional in it and the template has to
    // assert it before formatting the date.
    return this.courses().filter(({ done }) => done);
  }

  /**
   * Takes milliseconds since the epoch. The wording follows the language in use in the app, but
   * the day follows the device's time zone, so a finish close to midnight can show another date
   * elsewhere.
   */
  protected day(time: number): string {
    return new Date(time).toLocaleDateString(this.texts.inUse, { dateStyle: 'long' });
  }

  /**
   * A template can't reach the global window, hence this wrapper. It prints the whole page with
   * all its certificates; break-inside in the styles asks the browser not to split one across two
   * sheets.
   */
  protected print(): void {
    window.print();
  }
}
