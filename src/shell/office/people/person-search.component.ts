/*
 * Looks a person up by the typed e-mail address and emits the record that was found. A submit
 * checks the field, then runs findPerson inside office.attempt, passing the question that the
 * parent component supplies. What happens to the record afterwards is up to whoever listens to
 * found.
 */
import { Component, inject, input, output, signal } from '@angular/core';
import type { UserRecord } from '../../../model/user';
import { TextComponent } from '../../kit/forms/text.component';
import { IconComponent } from '../../kit/icon/icon.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { findPerson } from './find-person';

/** Finds somebody by e-mail and hands them over once they are confirmed. */
@Component({
  selector: 'person-search',
  imports: [IconComponent, TextComponent, TranslateModule],
  template: `
    <form class="asked" novalidate (submit)="$event.preventDefault(); search()">
      <kit-text
        type="email"
        [label]="'PERSON_EMAIL' | translate"
        [fault]="fault() ? ('PERSON_EMAIL_MISSING' | translate) : undefined"
        [(value)]="email"
      />
      <button type="submit" class="button" [attr.aria-busy]="searching() || null">
        <kit-icon name="userAdd" />{{ 'PERSON_ADD' | translate }}
      </button>
    </form>
  `,
  styleUrl: '../screen.css',
})
export class PersonSearchComponent {
  readonly question = input.required<TextKey>();
  readonly found = output<UserRecord>();
  protected readonly email = signal('');
  protected readonly fault = signal(false);
  protected readonly searching = signal(false);
  private readonly office = inject(Office);

  protected async search(): Promise<void> {
    this.fault.set(!this.email().trim());
    // The button is marked busy but not disabled, so this check is what drops a second submit
    // while a lookup still runs.
    if (this.fault() || this.searching()) return;
    this.searching.set(true);
    await this.office.attempt(async () => {
      const person = await findPerson(this.office.page, this.email(), this.question());
      // Without a person nothing is emitted, and the typed address stays in the field for another
      // try.
      if (!person) return;
      this.email.set('');
      this.found.emit(person);
    });
    this.searching.set(false);
  }
}
