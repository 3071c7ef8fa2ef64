/*
 * Brings together all that belongs to one event, whether it is stored or still to be made. The id
 * tells which: it finds the record in the company's live list, or stands for a blank event. Saving
 * asks the fields for what was typed, turns it into record fields and either changes the record or
 * creates one. A new event then moves the screen to its own address before the success is told.
 */
import { Component, computed, inject, input, signal, viewChild } from '@angular/core';
import { RouterLink } from '@angular/router';
import { documents } from '../../../catalogue';
import { earliestFirst, type EventOnAppBean } from '../../../model/agenda';
import { DEFAULT_WORLD } from '../../../model/platform';
import { timeNow } from '../../../model/time-now';
import { UnsavedComponent } from '../../kit/forms/unsaved.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { liveList } from '../../services/live-list';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { TABS, Way } from '../way';
import { ActivityModalComponent } from './activity-modal.component';
import { Agenda } from './agenda';
import { CompanyEvents, NEW } from './company-events';
import { EventFieldsComponent } from './event-fields.component';
import { typedFields, USUAL } from './event-form';
import { EventPeopleComponent } from './event-people.component';
import { EventPictureComponent } from './event-picture.component';
import { EventRoomsComponent } from './event-rooms.component';
import { period } from './period';

/** One event: when and what it is, who and where, and what happens in it. */
@Component({
  selector: 'event-screen',
  imports: [
    ActivityModalComponent,
    EmptyComponent,
    EventFieldsComponent,
    EventPeopleComponent,
    EventPictureComponent,
    EventRoomsComponent,
    IconComponent,
    LoadingComponent,
    RouterLink,
    RowComponent,
    TranslateModule,
    UnsavedComponent,
  ],
  templateUrl: './event-screen.component.html',
  styleUrl: '../screen.css',
})
export class EventScreenComponent {
  readonly id = input.required<string>();
  protected readonly office = inject(Office);
  protected readonly events = inject(CompanyEvents);
  protected readonly way = inject(Way);
  protected readonly tabs = TABS;
  protected readonly period = period;
  /** It is stored: its identifier is fixed. */
  protected readonly eventIdDisabled = computed(() => this.id() !== NEW);
  /**
   * Undefined while the list is loading or when it has no such event. A blank one is kept by the
   * computed signal, so reading it again doesn't make another.
   */
  protected readonly event = computed(() =>
    this.eventIdDisabled() ? this.events.events()?.find(({ id }) => id === this.id()) : newEvent(),
  );
  /**
   * Activities lie in the same collection as events and name their event as father. For a new
   * event the list stays empty, as no id may hold a slash.
   */
  protected readonly activities = liveList(
    () => ({ from: documents.agenda(), which: { where: [['father', '==', this.id()]] } }),
    earliestFirst,
  );
  protected readonly saving = signal(false);
  private readonly agenda = inject(Agenda);
  /**
   * Present once the template has drawn the fields; saveEvent relies on that.
   */
  private readonly fields = viewChild(EventFieldsComponent);
  private readonly modal = viewChild(ActivityModalComponent);

  protected async saveEvent(event: EventOnAppBean): Promise<void> {
    if (this.saving()) return;
    this.saving.set(true);
    // Empty for a new event, which is how the callback below tells creating from changing. It is
    // kept outside because the tab needs the id chosen there.
    let { id } = event;
    const isStored = await this.fields()!.save((typed) => {
      const changes = typedFields(typed);
      if (id) return this.agenda.change(event, (fresh) => ({ ...fresh, ...changes }));
      // A blank id is a fault that stops the save earlier, so one that gets here was typed.
      id = changes.id!;
      // Later spreads win: what was typed replaces the blank values, and the company is set last.
      return this.create({ ...event, ...changes, company: this.office.dbId });
    });
    this.saving.set(false);
    if (!isStored) return;
    if (!this.eventIdDisabled()) this.way.setTab(TABS.agenda, { open: id });
    const { dialogs, text } = this.office.page;
    await dialogs.ask({ title: text('EVENT_SAVED'), text: text('EVENT_SAVED_TEXT') });
  }

  protected addActivity(event: EventOnAppBean, activity?: EventOnAppBean): void {
    this.modal()!.show(event, activity);
  }

  protected gotoEvent({ id }: EventOnAppBean): void {
    // URLSearchParams encodes the id, so one such as `a&b` stays a single value.
    this.office.page.go.link(`/eventdashboard/${DEFAULT_WORLD}?${new URLSearchParams({ evt: id })}`);
  }

  /**
   * True for 'stored' alone. When the id is taken, the question is shown first and false then
   * keeps saveEvent from reporting success.
   */
  private async create(event: EventOnAppBean): Promise<boolean> {
    const made = await this.agenda.create(event);
    const { dialogs, text } = this.office.page;
    if (made === 'taken')
      await dialogs.ask({ title: text('EVENT_ID_TAKEN'), text: text('EVENT_ID_TAKEN_TEXT') });
    return made === 'stored';
  }
}

const newEvent = (now = timeNow()): EventOnAppBean => ({
  ...{ id: '', name: '', description: '', attractions: '', start: now, end: now + USUAL, color: '#ffffff' },
  ...{ speakers: [], organizers: [], people: [] },
});
