/*
 * Draws a ring that fills as the user's popularity nears the goal of their level. It starts with
 * the user record that the phone's state already holds and replaces it with a freshly read one,
 * and the figures are worked out from whichever is there. Guests see the invitation to sign up
 * instead, and nothing is read for them.
 */
import { Component, inject, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { UserRecord } from '../../../model/user';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { NeedsAccountComponent } from '../needs-account.component';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';

/** The first level ends here; each further one needs twice as much. */
const FIRST = 1000;

/** How known the user is, and how far it is to the next level. */
@Component({
  selector: 'level-screen',
  imports: [NeedsAccountComponent, PhonePageComponent, TranslateModule],
  template: `
    <phone-page [heading]="'PHONE_LEVEL' | translate">
      @if (phone.isGuest) {
        <needs-account />
      } @else {
        <div class="level" [style.--part]="part()">
          <b>{{ level() }}</b>
          <span
            >{{ popularity().toLocaleString(texts.inUse) }} / {{ next().toLocaleString(texts.inUse) }}</span
          >
        </div>
        <p>{{ 'LEVEL_NEXT' | translate }}</p>
        <details>
          <summary>{{ 'LEVEL_POPULARITY' | translate }}</summary>
          <p>{{ 'LEVEL_POPULARITY_TEXT' | translate }}</p>
        </details>
        <details>
          <summary>{{ 'LEVEL_ZINTELS' | translate }}</summary>
          <p>{{ 'LEVEL_ZINTELS_TEXT' | translate }}</p>
        </details>
      }
    </phone-page>
  `,
  styles: `
    .level {
      display: grid;
      place-content: center;
      justify-items: center;
      width: min(12rem, 45cqh);
      aspect-ratio: 1;
      margin: var(--gap-3) auto;
      border-radius: 50%;
      background:
        radial-gradient(closest-side, var(--solid) 86%, transparent 87%),
        conic-gradient(var(--accent) calc(var(--part) * 1turn), var(--surface-2) 0);
    }

    .level b {
      font-size: 3.5rem;
      line-height: 1;
    }

    .level span,
    p {
      color: var(--muted);
      text-align: center;
    }

    details {
      padding: var(--gap-3) var(--gap-4);
      border-radius: var(--radius);
      background: var(--surface-2);
    }

    summary {
      font-weight: 600;
      cursor: pointer;
    }

    details p {
      margin-top: var(--gap-2);
      text-align: left;
    }
  `,
})
export class LevelScreenComponent {
  protected readonly phone = inject(Phone);
  protected readonly texts = inject(TranslationService);
  /**
   * For guests this may be empty despite the `!`. The functions below read it without a check, so
   * they may only be called where the user has an account, as the template does.
   */
  private readonly user = signal<UserRecord>(this.phone.state.instagramUser!);

  constructor() {
    if (!this.phone.isGuest) void this.load();
  }

  /**
   * A record without popularity counts as 0 and one without a level as level 1, so the goal is
   * never below 1000.
   */
  protected popularity = () => this.user().popularity || 0;
  protected level = () => this.user().popularityLevel || 1;
  /**
   * Level 1 ends at 1000, level 2 at 2000 and level 4 at 2 ** 3 * 1000 = 8000.
   */
  protected next = () => 2 ** (this.level() - 1) * FIRST;
  /**
   * The share of a full turn that the ring is coloured. With 1500 at level 2 it is 1500 / 2000 =
   * 0.75. It is capped at 1, because popularity may pass the goal while the stored level is still
   * the old one.
   */
  protected part = () => Math.min(1, this.popularity() / this.next());

  private async load(): Promise<void> {
    const record = await this.phone.host.backend.records
      .read(documents.users().at(this.phone.uid))
      .catch(() => undefined);
    if (record) this.user.set(record);
  }
}
