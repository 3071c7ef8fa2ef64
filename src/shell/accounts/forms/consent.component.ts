/*
 * Binds a checkbox to the two-way value `agreed` and shows the form's fault beside it. The policy
 * opens in a dialog, and accepting it there ticks the box as well.
 */
import { Component, inject, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { FieldComponent } from '../../kit/forms/field.component';
import type { TextKey } from '../../texts/keys';
import { TranslationService } from '../../texts/translation.service';
import { TranslateModule } from '../../texts/translate.module';

/** The box by which somebody accepts how their data is used, with the text to read. */
@Component({
  selector: 'account-consent',
  imports: [FormsModule, FieldComponent, TranslateModule],
  template: `
    <kit-field [fault]="fault() && (fault()! | translate)">
      <label class="check">
        <input type="checkbox" name="consent" [(ngModel)]="agreed" [ngModelOptions]="{ standalone: true }" />
        {{ 'POLICY_AGREE' | translate }}
      </label>
      <button type="button" class="text-button" (click)="read()">{{ 'POLICY_READ' | translate }}</button>
    </kit-field>
  `,
  styles: `
    .text-button {
      justify-self: start;
      margin-left: 2rem;
      font-size: var(--size-small);
    }
  `,
})
export class ConsentComponent {
  readonly agreed = model(false);
  /**
   * A text key, not the text itself: the template translates it, and without a key the field shows
   * no fault.
   */
  readonly fault = input<TextKey>();
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(TranslationService);

  protected async read(): Promise<void> {
    const text = (key: TextKey) => this.texts.instant(key);
    const { confirmed } = await this.dialogs.ask({
      title: text('POLICY_TITLE'),
      text: text('POLICY_TEXT'),
      confirm: text('POLICY_ACCEPT'),
      cancel: text('CLOSE'),
    });
    // Closing the dialog without accepting changes nothing, so a box that was ticked before stays
    // ticked.
    if (confirmed) this.agreed.set(true);
  }
}
