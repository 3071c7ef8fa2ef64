import {
  booleanAttribute,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import type { EventOnAppBean } from '../../../model/agenda';
import { ColourComponent } from '../../kit/forms/colour.component';
import { focusFault } from '../../kit/forms/field.component';
import { TextComponent } from '../../kit/forms/text.component';
import { TranslateModule } from '../../texts/translate.module';
import { DateFieldComponent } from '../date-field.component';
import { Office } from '../office';
import { faultsOf, formOf, idFor, type EventForm, type Faults } from './event-form';
import './agenda.texts';

/** What an event or activity says of itself. What others save stands in the fields that nobody types in here. */
@Component({
  selector: 'event-fields',
  imports: [ColourComponent, DateFieldComponent, TextComponent, TranslateModule],
  template: `
    @let shown = form();
    <kit-text
      [label]="'EVENT_NAME' | translate"
      [fault]="told('name')"
      [disabled]="!office.canEdit"
      [value]="shown.name"
      (valueChange)="name($event)"
    />
    @if (!activity()) {
      <kit-text
        [label]="'EVENT_ID' | translate"
        [hint]="stored() ? undefined : ('EVENT_ID_HINT' | translate)"
        [fault]="told('id')"
        [disabled]="stored() || !office.canEdit"
        [value]="shown.id"
        (valueChange)="type({ id: $event })"
      />
    }
    <date-field
      time
      [label]="'EVENT_START' | translate"
      [fault]="told('start')"
      [disabled]="!office.canEdit"
      [value]="shown.start"
      (valueChange)="type({ start: $event })"
    />
    <date-field
      time
      [label]="'EVENT_END' | translate"
      [fault]="told('end')"
      [disabled]="!office.canEdit"
      [value]="shown.end"
      (valueChange)="type({ end: $event })"
    />
    <kit-text
      class="wide"
      [lines]="3"
      [label]="'EVENT_DESCRIPTION' | translate"
      [disabled]="!office.canEdit"
      [value]="shown.description"
      (valueChange)="type({ description: $event })"
    />
    @if (!activity()) {
      <kit-text
        [label]="'EVENT_ATTRACTIONS' | translate"
        [disabled]="!office.canEdit"
        [value]="shown.attractions"
        (valueChange)="type({ attractions: $event })"
      />
      <kit-colour
        [label]="'EVENT_COLOR' | translate"
        [disabled]="!office.canEdit"
        [value]="shown.color"
        (valueChange)="type({ color: $event })"
      />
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
  readonly stored = input(true);
  readonly activity = input(false, { transform: booleanAttribute });
  protected readonly office = inject(Office);
  /** Belongs to the event that is open. */
  protected readonly typed = linkedSignal<string, Partial<EventForm>>({
    source: () => this.event().id,
    computation: () => ({}),
  });
  protected readonly form = computed(() => ({ ...formOf(this.event()), ...this.typed() }));
  private readonly faults = signal<Faults>({});
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** What was typed, when all of it can be stored; else shows what can't. */
  read(): Partial<EventForm> | undefined {
    const faults = faultsOf(this.form());
    this.faults.set(faults);
    if (!Object.keys(faults).length) return this.typed();
    focusFault(this.host);
    return undefined;
  }

  /** What was typed has been stored. */
  clear(): void {
    this.typed.set({});
    this.faults.set({});
  }

  protected type(fields: Partial<EventForm>): void {
    this.typed.update((typed) => ({ ...typed, ...fields }));
  }

  /** Until somebody chooses another one, the id follows the name. */
  protected name(name: string): void {
    const { id, name: before } = this.form();
    const follows = !this.stored() && !this.activity() && id === idFor(before);
    this.type({ name, ...(follows && { id: idFor(name) }) });
  }

  protected told(field: keyof EventForm): string | undefined {
    const fault = this.faults()[field];
    return fault && this.office.page.text(fault);
  }
}
