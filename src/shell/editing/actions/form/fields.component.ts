/*
 * Turns field descriptions into form controls and each input into a change for the owner. Values
 * come in from above and are not altered here: the setters emit functions that take the values as
 * they are by then and return just the keys that change. The action editor merges such a patch
 * into its draft and passes the result down again. Groups work the same way one level deeper,
 * through setInside.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { Caption, Capture, Field, Fields, Values } from '../../../../model/actions/fields/field';
import { isRecord } from '../../../../model/actions/fields/field';
import { fromHex, toHex } from '../../../../model/actions/fields/rgb';
import { FieldComponent } from '../../../kit/forms/field.component';
import { TranslateModule } from '../../../texts/translate.module';
import { CaptionPipe } from '../caption.pipe';
import { DecimalPipe } from '../../../texts/decimal.pipe';
import { Here } from '../here.service';
import { CurveComponent } from './curve.component';
import { framesIn, type ChangeFrames } from './key-frames';
import { KeyFramesComponent } from './key-frames.component';
import { PickerComponent } from './picker.component';
import { PointComponent } from './point.component';

interface Drawn {
  name: string;
  path: string;
  field: Field;
}

/** What changes in values, as these are by then: the page may not have drawn the change before. */
export type Change = (now: Values) => Values;

/** Draws fields from their descriptions. */
@Component({
  selector: 'action-fields',
  imports: [
    CaptionPipe,
    CurveComponent,
    DecimalPipe,
    FieldComponent,
    KeyFramesComponent,
    PickerComponent,
    PointComponent,
    TranslateModule,
  ],
  templateUrl: './fields.component.html',
  styleUrl: './fields.component.css',
})
export class FieldsComponent {
  readonly fields = input.required<Fields>();
  readonly values = input.required<Values>();
  readonly faults = input<ReadonlyMap<string, Caption>>(new Map());
  /** Where the fields stand among those of the whole form. */
  readonly path = input('');
  /** All the form's values: lists may depend on a field that stands elsewhere. */
  readonly all = input<Values>();
  readonly changed = output<Change>();

  protected readonly here = inject(Here);
  /**
   * A field whose condition fails is left out of the drawing, but its value stays. The condition
   * sees the values of this group, not those of the whole form. The path input must bring its own
   * dot: "size." and "min" make "size.min".
   */
  protected readonly drawn = computed<Drawn[]>(() =>
    Object.entries(this.fields())
      .filter(([, field]) => isDrawn(field) && (field.when?.(this.values()) ?? true))
      .map(([name, field]) => ({ name, field, path: this.path() + name })),
  );

  protected readonly ends = [
    { name: 'min', text: 'ACTION_FROM' },
    { name: 'max', text: 'ACTION_TO' },
  ] as const;

  protected valueOf(name: string): unknown {
    return this.values()[name];
  }

  /**
   * Only a missing value becomes empty text; 0 and false are shown as "0" and "false".
   */
  protected textOf(name: string): string {
    const value = this.valueOf(name);
    return value === undefined || value === null ? '' : String(value);
  }

  /**
   * The second argument lets setInside read the group from the current values, not from those last
   * drawn.
   */
  protected groupOf(name: string, values = this.values()): Values {
    const value = values[name];
    return isRecord(value) ? value : {};
  }

  protected hexOf(name: string, parts?: boolean): string {
    if (parts) return toHex(this.valueOf(name));
    // Each digit is doubled: #fa0 becomes #ffaa00. White stands in for an empty colour in the
    // control and is not stored by this.
    const text = this.textOf(name);
    // The browser's colour field takes the long form only.
    return /^#[0-9a-f]{3}$/i.test(text) ? text.replace(/[0-9a-f]/gi, '$&$&') : text || '#ffffff';
  }

  /**
   * The patch ignores the current values, which suits replacing a whole field. A change that
   * builds on the old value goes through setInside or setFrames.
   */
  protected tell(patch: Values): void {
    this.changed.emit(() => patch);
  }

  protected set(name: string, value: unknown): void {
    this.tell({ [name]: value });
  }

  /**
   * Numbers stay text as typed here, so an unfinished entry isn't lost.
   */
  protected setTyped(name: string, event: Event): void {
    this.set(name, (event.target as HTMLInputElement).value);
  }

  protected setFlag(name: string, event: Event): void {
    this.set(name, (event.target as HTMLInputElement).checked);
  }

  protected setColour(name: string, event: Event, parts?: boolean): void {
    const { value } = event.target as HTMLInputElement;
    this.set(name, parts ? fromHex(value) : value);
  }

  protected setInside(name: string, change: Change): void {
    this.changed.emit((now) => {
      const inside = this.groupOf(name, now);
      // The group is spread first because the owner replaces it whole. With { min: 1, max: 3 } and
      // "5" typed as max, this gives { min: 1, max: "5" }.
      return { [name]: { ...inside, ...change(inside) } };
    });
  }

  protected setFrames(name: string, change: ChangeFrames): void {
    this.changed.emit((now) => ({ [name]: change(framesIn(now[name])) }));
  }

  protected setEnd(name: string, end: string, event: Event): void {
    const { value } = event.target as HTMLInputElement;
    this.setInside(name, () => ({ [end]: value }));
  }

  /**
   * An option with sets stands for several fields and is chosen when all of them match. Empty
   * text, 0, false and undefined count as equal there.
   */
  protected isChosen(name: string, value: string, sets?: Values): boolean {
    if (!sets) return this.textOf(name) === value;
    return Object.entries(sets).every(
      ([key, set]) => (this.valueOf(key) || undefined) === (set || undefined),
    );
  }

  protected choose(name: string, value: string, sets?: Values): void {
    // With sets, the field's own name is written only if sets contains it. Without them, an empty
    // choice is stored as undefined, which textOf reads back as empty text.
    this.tell(sets ?? { [name]: value || undefined });
  }

  protected capture(name: string, capture: Capture): void {
    const taken = this.here.take(capture, this.groupOf(name));
    // When nothing could be taken, the group stays as it was.
    if (taken) this.setInside(name, () => taken);
  }
}

/** Records of fields have their own captions inside them. */
const isDrawn = ({ control, caption }: Field) =>
  control.as !== 'nothing' && (caption !== undefined || control.as === 'group');
