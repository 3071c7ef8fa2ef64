import { Component, input, type OnDestroy, output } from '@angular/core';
import { NumberComponent } from '../../../kit/forms/number.component';
import { TranslateModule } from '../../../texts/translate.module';
import './spaces.texts';

/** Milliseconds after which a typed number is complete. */
const TYPED = 700;

/** What one otherwise drags in the world, in numbers. */
@Component({
  selector: 'room-numbers',
  imports: [NumberComponent, TranslateModule],
  template: `
    <details (focusout)="settle()">
      <summary>{{ 'SPACES_NUMBERS' | translate }}</summary>
      <div>
        @for (name of names(); track name) {
          <kit-number
            [label]="name.toUpperCase()"
            [unit]="unit()"
            [step]="step()"
            [value]="of()[name] ?? 0"
            (valueChange)="type(name, $event)"
          />
        }
      </div>
    </details>
  `,
  styleUrl: './spaces.css',
})
export class NumbersComponent<Name extends string> implements OnDestroy {
  readonly of = input.required<Partial<Record<Name, number>>>();
  readonly names = input.required<readonly Name[]>();
  readonly unit = input<string>();
  readonly step = input<number | 'any'>('any');
  /** Those that have changed. */
  readonly typed = output<Partial<Record<Name, number>>>();
  private waiting: Partial<Record<Name, number>> = {};
  private timer = 0;

  ngOnDestroy(): void {
    this.settle();
  }

  protected type(name: Name, value: number): void {
    this.waiting[name] = value;
    window.clearTimeout(this.timer);
    this.timer = window.setTimeout(() => this.settle(), TYPED);
  }

  /** Whoever leaves the field goes on with what they typed: it must not come in after their next step. */
  protected settle(): void {
    window.clearTimeout(this.timer);
    const { waiting } = this;
    this.waiting = {};
    if (Object.keys(waiting).length) this.typed.emit(waiting);
  }
}
