/*
 * Writes events, activities and their lists of people and rooms to the agenda records, and sends
 * notices to the people in them. Adding and removing go through change, which edits the record as
 * read at that moment, so callers need only an id and not a current copy. Storing and sending run
 * inside the office's attempt, whose answer tells the callers whether it worked.
 */
import { inject, Injectable } from '@angular/core';
import { documents } from '../../../catalogue';
import {
  agendaPerson,
  agendaRoom,
  withPeople,
  type AgendaPerson,
  type AgendaRoom,
  type EventOnAppBean,
  type Role,
} from '../../../model/agenda';
import { withEntry, withoutEntry } from '../../../model/entries';
import type { RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import { tell } from '../../services/tell';
import { said } from '../../texts/said';
import { Office } from '../office';
import './agenda.texts';

type Known = Pick<EventOnAppBean, 'id'>;
type Change = (fresh: EventOnAppBean) => EventOnAppBean;

/** Changes the company's events and activities, each in one step on the record as it is by then. */
@Injectable()
export class Agenda {
  private readonly office = inject(Office);
  /**
   * Reads office, so it has to stay below it: fields are set in the order in which they are
   * written.
   */
  private readonly page = this.office.page;

  /** Stores an event or activity that is new. False when something else stands under its id, or nothing was stored. */
  async create(event: EventOnAppBean): Promise<'stored' | 'taken' | 'failed'> {
    let isTaken = false;
    const stored = await this.office.attempt(() =>
      this.page.backend.records.edit(documents.agenda().at(event.id), (fresh) => {
        // Assigned on each run of the callback, not only when the id is taken, so the last run
        // decides. Returning undefined keeps the existing record from being overwritten.
        isTaken = fresh !== undefined;
        return isTaken ? undefined : event;
      }),
    );
    // Taken is asked first, because the answer of attempt alone cannot tell a used id from a
    // failure.
    return isTaken ? 'taken' : stored ? 'stored' : 'failed';
  }

  change({ id }: Known, change: Change): Promise<boolean> {
    return this.office.attempt(async () => {
      const place = documents.agenda().at(id);
      // A record that is gone gives undefined here and is not created anew; the throw below then
      // makes the whole attempt count as failed.
      const stored = await this.page.backend.records.edit(place, (fresh) => fresh && change(fresh));
      if (!stored) throw new Error(`${id} has been removed from the agenda.`);
    });
  }

  /** Puts somebody into one of the lists of an event or activity. */
  addSpeaker(event: Known, person: UserRecord | AgendaPerson, role: Role): Promise<boolean> {
    const entry = agendaPerson(person);
    // withPeople gets the record with its list already changed. Applied before the change, it
    // would still see the old list.
    return this.change(event, (fresh) =>
      withPeople({ ...fresh, [role]: withEntry(fresh[role], 'uid', entry) }),
    );
  }

  removeSpeaker(event: Known, person: AgendaPerson, role: Role): Promise<boolean> {
    return this.change(event, (fresh) =>
      withPeople({ ...fresh, [role]: withoutEntry(fresh[role], 'uid', person) }),
    );
  }

  addRoom(event: Known, room: RoomRecord): Promise<boolean> {
    return this.change(event, (fresh) => ({
      ...fresh,
      rooms: withEntry(fresh.rooms, 'id', agendaRoom(room)),
    }));
  }

  removeRoom(event: Known, room: AgendaRoom): Promise<boolean> {
    return this.change(event, (fresh) => ({ ...fresh, rooms: withoutEntry(fresh.rooms, 'id', room) }));
  }

  /** A notice to everybody in one of the event's lists. */
  async notify(event: EventOnAppBean, role: Role): Promise<void> {
    await this.send(event, event[role] ?? [], this.page.text('NOTICE_GROUP'));
  }

  async notifyUser(event: EventOnAppBean | undefined, person: AgendaPerson): Promise<void> {
    await this.send(event, [person], `${this.page.text('NOTICE_ONE')}${person.full_name ?? ''}.`);
  }

  private async send(event: EventOnAppBean | undefined, people: readonly AgendaPerson[], text: string) {
    const { dialogs, state, toasts, text: say } = this.page;
    const { confirmed, values } = await dialogs.ask({
      title: say('NOTICE'),
      text,
      inputs: [{ name: 'message', label: say('NOTICE_MESSAGE'), kind: 'area' }],
      cancel: say('CANCEL'),
      confirm: say('OK'),
    });
    // A message of blanks alone becomes empty and is not sent, even when confirmed.
    const message = String(values['message'] ?? '').trim();
    if (!confirmed || !message || !state.instagramUser) return;
    const subject = said('Notificação');
    const told = { event, kind: 'text', subject, message, link: 'success', answer: true };
    // One failure is enough to withhold the toast, but Promise.all does not stop the others: some
    // people may have been told all the same.
    if (await this.office.attempt(() => Promise.all(people.map((person) => tell(this.page, person, told)))))
      toasts.show(say('NOTICE_SENT'), 'bell');
  }
}
