/*
 * Draws the inputs of an event or activity from a table and keeps what is typed apart from the
 * record. The record comes in as an input, its form is built from it and the typed changes, and
 * each keystroke goes back through one method into the typed store. Nothing is stored until the
 * parent calls the save method with a function that does the storing. Faults are worked out at
 * that moment and stay as they are until the next save.
 */
import { booleanAttribute, Component, computed, ElementRef, inject, input, signal } from '@angular/core';
import type { EventOnAppBean } from '../../../model/agenda';
import { ColourComponent } from '../../kit/forms/colour.component';
import { focusFault } from '../../kit/forms/field.component';
import { TextComponent } from '../../kit/forms/text.component';
import { Typed } from '../../kit/forms/typed';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { DateFieldComponent } from '../date-field.component';
import { Office } from '../office';
import { faultsOf, formOf, idFor, newForm, type EventForm, type Faults } from './event-form';
import './agenda.texts';

interface EventField {
  name: keyof EventForm;
  label: TextKey;
  kind?: 'date' | 'colour';
  /**
   * Given at all, it also makes the field span the full width of the grid; left out, the field has
   * one line.
   */
  lines?: number;
  hint?: TextKey;
  /** Activities have none of their own. */
  isEvents?: true;
}

/**
 * The order here is the order on the screen. A field without a kind is drawn as text, and an
 * activity leaves out those marked as the event's.
 */
const FIELDS: readonly EventField[] = [
  { name: 'name', label: 'EVENT_NAME' },
  { name: 'id', label: 'EVENT_ID', hint: 'EVENT_ID_HINT', isEvents: true },
  { name: 'start', label: 'EVENT_START', kind: 'date' },
  { name: 'end', label: 'EVENT_END', kind: 'date' },
  { name: 'description', label: 'EVENT_DESCRIPTION', lines: 3 },
  { name: 'attractions', label: 'EVENT_ATTRACTIONS', isEvents: true },
  { name: 'color', label: 'EVENT_COLOR', kind: 'colour', isEvents: true },
];

/** What an event or activity says of itself. What others save stands in the fields that nobody types in here. */
@Component({
  selector: 'event-fields',
  imports: [ColourComponent, DateFieldComponent, TextComponent, TranslateModule],
  template: `
    @for (field of fields(); track field.name) {
      @let label = field.label | translate;
      @let value = form()[field.name];
      @let locked = !office.canEdit || (field.name === 'id' && stored());
      @switch (field.kind) {
        @case ('date') {
          <date-field
            time
            [label]="label"
            [fault]="told(field.name)"
            [disabled]="locked"
            [value]="value"
            (valueChange)="type(field.name, $event)"
          />
        }
        @case ('colour') {
          <kit-colour
            [label]="label"
            [disabled]="locked"
            [value]="value"
            (valueChange)="type(field.name, $event)"
          />
        }
        @default {
          <kit-text
            [class.wide]="field.lines"
            [lines]="field.lines ?? 1"
            [label]="label"
            [hint]="field.hint && !stored() ? (field.hint | translate) : undefined"
            [fault]="told(field.name)"
            [disabled]="locked"
            [value]="value"
            (valueChange)="type(field.name, $event)"
          />
        }
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(14rem, 100%), 1fr));
      align-items: start;
      gap: var(--gap-4);
    }

    .wide {
      grid-column: 1 / -1;
    }
  `,
})
export class EventFieldsComponent {
  readonly event = input.required<EventOnAppBean>();
  /**
   * False for something new: that opens the id for typing, shows hints, has the whole form judged
   * and lets the end follow the start.
   */
  readonly stored = input(true);
  readonly activity = input(false, { transform: booleanAttribute });
  protected readonly office = inject(Office);
  /**
   * The key keeps drafts apart: a new event of company `acme` is typed under `event/new/acme`, and
   * a new activity under the id of its event.
   */
  readonly typed = new Typed<EventForm>(
    // What is new gets its id when it is stored. Activities belong to an event, and events to the company.
    () => `event/${this.stored() ? this.event().id : `new/${this.event().father ?? this.office.dbId}`}`,
    () => formOf(this.event()),
  );
  protected readonly fields = computed(() => FIELDS.filter(({ isEvents }) => !isEvents || !this.activity()));
  protected readonly form = computed(() => {
    // Whoever may only read sees what is stored, whatever they once typed here.
    if (!this.office.canEdit) return formOf(this.event());
    // Something new goes through newForm, so a typed start of 2/04/2026 19:00 shows 20:00 as the
    // end until an end is typed.
    return this.stored() ? this.typed.form() : newForm(this.event(), this.typed.changes());
  });
  private readonly faults = signal<Faults>({});
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** Has what was typed stored, when all of it can be; else shows what can't. */
  async save(store: (typed: Partial<EventForm>) => Promise<boolean>): Promise<boolean> {
    // The end on show may have been derived from the start and so be missing among the typed
    // changes. It is added below for something new, so that what is stored matches what was seen.
    const { end } = this.form();
    // With undefined the default parameter takes over and the whole form is judged. For a stored
    // record old faults in untouched fields don't block saving.
    const faults = faultsOf(this.form(), this.stored() ? this.typed.changes() : undefined);
    this.faults.set(faults);
    if (!Object.keys(faults).length)
      return this.typed.save((typed) => store(this.stored() ? typed : { ...typed, end }));
    focusFault(this.host);
    return false;
  }

  /**
   * The old form is read before anything is typed, because the id must be compared with the name
   * it was made from. Both go into one change. An id altered by hand no longer equals idFor(name)
   * and stays put when the name changes.
   */
  protected type(field: keyof EventForm, text: string): void {
    const { id, name } = this.form();
    // Until somebody chooses another one, the id follows the name.
    const follows = field === 'name' && !this.stored() && !this.activity() && id === idFor(name);
    this.typed.type({ [field]: text, ...(follows && { id: idFor(text) }) });
  }

  protected told(field: keyof EventForm): string | undefined {
    const fault = this.faults()[field];
    return fault && this.office.page.text(fault);
  }
}
