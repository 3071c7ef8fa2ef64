import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '../../texts/translate.pipe';
import '../kit.texts';
import { EmptyComponent } from './empty.component';

/** Stands in the place of what is being loaded, or could not be: with a `fault` it says so and offers to try again. */
@Component({
  selector: 'kit-loading',
  imports: [EmptyComponent, TranslatePipe],
  template: `
    @if (fault()) {
      <kit-empty role="alert" icon="warning" [heading]="'KIT_FAULT' | translate" [text]="reason()">
        <button type="button" class="button" (click)="retry.emit()">{{ 'TRY_AGAIN' | translate }}</button>
      </kit-empty>
    } @else {
      <span class="spinner" aria-hidden="true"></span>
      <span role="status">{{ text() ?? ('KIT_BUSY' | translate) }}</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--gap-3);
      min-height: 8rem;
      color: var(--muted);
    }
  `,
})
export class LoadingComponent {
  readonly text = input<string>();
  /** True, or a text that says why. */
  readonly fault = input<string | boolean | undefined>(false);
  readonly retry = output();

  protected reason(): string | undefined {
    const fault = this.fault();
    return typeof fault === 'string' ? fault : undefined;
  }
}
