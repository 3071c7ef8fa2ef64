/*
 * Shows a curve as a line with a button on each point, and two number fields for the chosen one.
 * The points are derived from the curve input and never stored here: dragging, typing, adding and
 * removing all end in tell, which emits a function for the owner to apply. The picture changes
 * once the owner hands the new curve back. The component itself remembers just two places in the
 * list, the held point and the chosen one.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { cleanPoint, valueAt, withNewPoint, type CurvePoint } from '../../../../model/actions/fields/curve';
import type { Values } from '../../../../model/actions/fields/field';
import { DecimalPipe } from '../../../texts/decimal.pipe';
import { TranslateModule } from '../../../texts/translate.module';
import { chartPath, inUnits } from './curve-chart';

/**
 * A drag snaps to hundredths of the chart in both directions. With limits 0 and 5 the value moves
 * in steps of 0.05.
 */
const STEPS = 100;

/** How a value runs over a particle's life: points that one draws about, or types. */
@Component({
  selector: 'particle-curve',
  imports: [DecimalPipe, TranslateModule],
  template: `
    <div class="head">
      <strong>{{ label() }}</strong>
      <button type="button" class="text-button" (click)="addPoint()">{{ 'CURVE_ADD' | translate }}</button>
    </div>
    <svg
      #chart
      viewBox="0 0 100 100"
      preserveAspectRatio="none"
      aria-hidden="true"
      (pointermove)="drag($event, chart)"
      (pointerup)="held.set(-1)"
      (pointercancel)="held.set(-1)"
    >
      <path [attr.d]="path()" vector-effect="non-scaling-stroke" />
    </svg>
    <div class="points">
      @for (point of points(); track $index; let place = $index) {
        <button
          type="button"
          tabindex="-1"
          aria-hidden="true"
          [class.held]="place === held()"
          [style.left.%]="point.percentage * 100"
          [style.top.%]="100 - 100 * height(point)"
          (pointerdown)="hold(place, $event, chart)"
        ></button>
      }
    </div>
    @if (points()[chosen()]; as point) {
      <div class="fields">
        <label>
          <span>{{ 'CURVE_AT' | translate }}</span>
          <input
            class="input"
            inputmode="decimal"
            [value]="rounded(point.percentage) | decimal"
            (change)="type('percentage', $event)"
          />
        </label>
        <label>
          <span>{{ 'CURVE_VALUE' | translate }}</span>
          <input
            class="input"
            inputmode="decimal"
            [value]="rounded(point.y) | decimal"
            (change)="type('y', $event)"
          />
        </label>
        <button type="button" class="button" (click)="removePoint()">{{ 'CURVE_REMOVE' | translate }}</button>
      </div>
    }
  `,
  styleUrl: './curve.component.css',
})
export class CurveComponent {
  readonly label = input('');
  readonly curve = input.required<Values>();
  readonly minValue = input(0);
  readonly maxValue = input(1);
  readonly changed = output<(curve: Values) => Values>();

  protected readonly points = computed(() => pointsOf(this.curve()));
  protected readonly path = computed(() =>
    chartPath((at) => valueAt(this.points(), at), this.points().length, this.minValue(), this.maxValue()),
  );
  /**
   * A place in the list, or -1 while nothing is dragged. Letting go clears it but not the chosen
   * place, so the number fields stay open.
   */
  protected readonly held = signal(-1);
  protected readonly chosen = signal(-1);

  /**
   * A value beyond the limits is drawn at the edge; the point itself keeps it.
   */
  protected height({ y }: CurvePoint): number {
    return inUnits(y, this.minValue(), this.maxValue());
  }

  protected hold(place: number, event: PointerEvent, chart: Element): void {
    this.held.set(place);
    this.chosen.set(place);
    // From here on the chart hears of the pointer, wherever it goes.
    chart.setPointerCapture(event.pointerId);
    event.preventDefault();
  }

  protected drag({ clientX, clientY }: PointerEvent, chart: Element): void {
    // The chart also hears of a pointer that merely passes over it.
    if (this.held() < 0) return;
    const { left, top, width, height } = chart.getBoundingClientRect();
    const part = (value: number) => Math.round(Math.min(1, Math.max(0, value)) * STEPS) / STEPS;
    const [min, max] = [this.minValue(), this.maxValue()];
    // The screen counts from the top and the value from the bottom, hence the 1 minus. In a chart
    // 200 wide and 100 high with limits 0 and 10, a pointer 50 from the left and 30 from the top
    // gives percentage 0.25 and y 7.
    const y = min + (1 - part((clientY - top) / height)) * (max - min);
    this.change(this.held(), { percentage: part((clientX - left) / width), y });
  }

  protected type(field: 'percentage' | 'y', event: Event): void {
    const typed = (event.target as HTMLInputElement).value;
    // Just the typed field is taken from the cleaned point, so whatever cleaning gives for the
    // other one can't overwrite it.
    this.change(this.chosen(), { [field]: cleanPoint({ [field]: typed })[field] });
  }

  protected addPoint(): void {
    this.chosen.set(this.points().length);
    this.tell(withNewPoint);
  }

  protected removePoint(): void {
    // Read before the reset, because the function below runs later. Without the reset the fields
    // would turn to the next point, which moves into this place.
    const at = this.chosen();
    this.chosen.set(-1);
    this.tell((points) => points.toSpliced(at, 1));
  }

  protected readonly rounded = (value: number) => Math.round(value * 1000) / 1000;

  /**
   * Points are known by their place, so one dragged past its neighbour must not be sorted: the
   * held place would then mean another point.
   */
  private change(place: number, patch: Partial<CurvePoint>): void {
    this.tell((points) => points.map((point, at) => (at === place ? { ...point, ...patch } : point)));
  }

  /** The whole list, in the order it had. */
  private tell(change: (points: CurvePoint[]) => CurvePoint[]): void {
    // Starts from the curve it is given and not from this.points(), so two changes made before a
    // redraw add up.
    this.changed.emit((curve) => ({ bezierPoints: change(pointsOf(curve)) }));
  }
}

/**
 * Anything but a list counts as a curve without points.
 */
const pointsOf = ({ bezierPoints }: Values): CurvePoint[] =>
  Array.isArray(bezierPoints) ? (bezierPoints as Partial<CurvePoint>[]).map(cleanPoint) : [];
