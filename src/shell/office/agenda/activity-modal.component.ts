/*
 * Shows one activity of an event in a modal and saves it, whether it is new or already stored.
 * show remembers the event and the activity it was opened with; from then on the computed values
 * look for the same id in the activities given by the parent and prefer what they find there.
 * Saving hands the typed fields to Agenda, which creates or changes the record. Once the new
 * activity turns up in the parent's list, the form also offers people, rooms and a picture.
 */
import { Component, computed, inject, input, signal, viewChild } from '@angular/core';
import type { EventOnAppBean } from '../../../model/agenda';
import { newId } from '../../../model/ids';
import { UnsavedComponent } from '../../kit/forms/unsaved.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import '../screens';
import { Agenda } from './agenda';
import { EventFieldsComponent } from './event-fields.component';
import { typedFields, USUAL } from './event-form';
import { EventPeopleComponent } from './event-people.component';
import { EventPictureComponent } from './event-picture.component';
import { EventRoomsComponent } from './event-rooms.component';

/** One of an event's activities. Its people come from the event's. */
@Component({
  selector: 'activity-modal',
  imports: [
    EventFieldsComponent,
    EventPeopleComponent,
    EventPictureComponent,
    EventRoomsComponent,
    ModalComponent,
    TranslateModule,
    UnsavedComponent,
  ],
  template: `
    <kit-modal
      #modal
      id="activityModal"
      width="34rem"
      [heading]="activity()?.name || ('ACTIVITY' | translate)"
    >
      @if (activity(); as shown) {
        <form class="sheet-body" novalidate (submit)="$event.preventDefault(); saveActivity(shown)">
          <event-fields #fields activity [event]="shown" [stored]="!!stored()" />
          @if (stored()) {
            <event-people [role]="'speaker'" [event]="shown" [from]="event()?.speakers ?? []" />
            <event-people [role]="'organizer'" [event]="shown" [from]="event()?.organizers ?? []" />
            <event-rooms [event]="shown" />
            <event-picture field="background" [event]="shown" />
          } @else {
            <p>{{ 'ACTIVITY_NEXT' | translate }}</p>
          }
          <div class="actions">
            @if (office.canEdit) {
              <button type="submit" class="button main" [attr.aria-busy]="saving() || null">
                {{ 'SAVE' | translate }}
              </button>
            }
            <button type="button" class="button" (click)="modal.hide()">{{ 'CLOSE' | translate }}</button>
            <kit-unsaved [typed]="fields.typed" />
          </div>
        </form>
      }
    </kit-modal>
  `,
  styles: `
    p {
      color: var(--muted);
    }
  `,
})
export class ActivityModalComponent {
  readonly activities = input.required<readonly EventOnAppBean[]>();
  protected readonly office = inject(Office);
  protected readonly event = signal<EventOnAppBean | undefined>(undefined);
  protected readonly saving = signal(false);
  private readonly opened = signal<EventOnAppBean | undefined>(undefined);
  /**
   * Matched by id, not by object, so it follows the parent's list when that brings newer copies.
   * Undefined means not stored, which decides in saveActivity between creating and changing.
   */
  protected readonly stored = computed(() => this.activities().find(({ id }) => id === this.opened()?.id));
  /**
   * The stored copy goes first, so people or rooms added while the modal is open show up; the
   * opened one serves until there is a stored one.
   */
  protected readonly activity = computed(() => this.stored() ?? this.opened());
  private readonly agenda = inject(Agenda);
  private readonly modal = viewChild.required(ModalComponent);
  private readonly fields = viewChild(EventFieldsComponent);

  /** A new activity takes the time of its event. */
  show(event: EventOnAppBean, activity?: EventOnAppBean): void {
    const { id: father, start } = event;
    // An event whose end is missing its usual length gets it here: with start 1000 and end 1000
    // the activity ends at 1000 + USUAL, while a later end is kept.
    const end = Math.max(event.end, start + USUAL);
    // The id is made before anything is stored, so that the activity can be recognised in the list
    // after saving. father ties it to its event.
    const fresh = { id: newId(), name: '', description: '', start, end, father };
    this.event.set(event);
    this.opened.set(activity ?? { ...fresh, organizer: [], speaker: [], rooms: [], people: [] });
    this.modal().show();
  }

  protected async saveActivity(activity: EventOnAppBean): Promise<void> {
    // The button is only marked as busy, not disabled, so a second submit gets this far and must
    // stop here, or a new activity could be sent twice.
    if (this.saving()) return;
    this.saving.set(true);
    const isStored = await this.fields()!.save(async (typed) => {
      const changes = typedFields(typed);
      // Spreads the changes over the record as it is by then, not over the copy on screen, so
      // people and rooms added meanwhile are kept.
      if (this.stored()) return this.agenda.change(activity, (fresh) => ({ ...fresh, ...changes }));
      return (await this.agenda.create({ ...activity, ...changes })) === 'stored';
    });
    this.saving.set(false);
    if (!isStored) return;
    const { toasts, text } = this.office.page;
    toasts.show(text('ACTIVITY_SAVED'), 'check');
  }
}
