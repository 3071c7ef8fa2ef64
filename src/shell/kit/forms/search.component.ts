/*
 * Keeps a search text in `text`, which the parent can bind and follow at each keystroke. The
 * input, the clear button and Escape all write to that one model. The button is there only while
 * there is text, so on a click it gives the cursor back to the field before it vanishes.
 */
import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '../../texts/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import '../kit.texts';

/** A search field; what it finds changes while one types. */
@Component({
  selector: 'kit-search',
  imports: [FormsModule, IconComponent, TranslatePipe],
  template: `
    <kit-icon name="search" />
    <input
      #field
      type="search"
      class="input"
      autocomplete="off"
      enterkeyhint="search"
      [attr.aria-label]="label() ?? ('KIT_SEARCH' | translate)"
      [placeholder]="label() ?? ('KIT_SEARCH' | translate)"
      [(ngModel)]="text"
      [ngModelOptions]="{ standalone: true }"
      (keydown.escape)="clear($event)"
    />
    @if (text()) {
      <button
        type="button"
        class="button icon"
        [attr.aria-label]="'KIT_CLEAR' | translate"
        (click)="text.set(''); field.focus()"
      >
        <kit-icon name="close" />
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    input {
      padding-inline: 2.5rem var(--touch);
    }

    input::-webkit-search-cancel-button {
      display: none;
    }

    :host > kit-icon {
      position: absolute;
      top: 50%;
      left: 0.75rem;
      transform: translateY(-50%);
      color: var(--muted);
      pointer-events: none;
    }

    button {
      position: absolute;
      inset: 0 0 0 auto;
    }
  `,
})
export class SearchComponent {
  readonly text = model('');
  /**
   * Serves as placeholder and as name for screen readers; without it the translated `KIT_SEARCH`
   * does both.
   */
  readonly label = input<string>();

  /** The first Escape empties the field, the next one is for the dialog around it. */
  protected clear(event: Event): void {
    if (!this.text()) return;
    // Keeps the browser from acting on the key itself, such as by closing a native dialog.
    event.preventDefault();
    // Listeners on the elements around the field don't hear of this key press.
    event.stopPropagation();
    this.text.set('');
  }
}
