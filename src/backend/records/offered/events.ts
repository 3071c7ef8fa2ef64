/*
 * Gives access to events and to the collections that hang on them, mostly as references that the
 * caller reads or watches. The list of events is live, and each list that arrives is also put into
 * the shared state. Saving goes through `records`, whereas payments are written directly. Textures
 * belong to the current event, which is looked up at the time of the call.
 */
import { getDoc, getDocs, query, where } from 'firebase/firestore';
import { map, tap, type Observable } from 'rxjs';
import type { EventDocument } from '../../../model/event';
import { newId } from '../../../model/ids';
import { timeNow } from '../../../model/time-now';
import { documents } from '../../../catalogue';
import { collectionRef, documentRef } from '../../references';
import { setDocument } from '../../step';
import { currentEvent, type Context } from '../context';
import { watchEvent } from '../events';
import { liveList } from '../live';

type WithId = Pick<EventDocument, 'id'>;

/** Sunday 0:00 of the week, local time. */
export function startOfWeek(now: Date): number {
  // A day below 1 rolls back into the month before. On Wednesday the 1st, 1 - 3 gives -2, which
  // after a month of 30 days is Sunday the 28th.
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() - now.getDay()).getTime();
}

/** Worlds and events, and what belongs to them. */
export function eventOperations(context: Context) {
  const { backend, records, state } = context;
  const events = () => collectionRef(backend, documents.events());
  const event = (id: string | number) => documentRef(backend, documents.events().at(id));

  return {
    getEventRef: event,
    getEventById: (id: string | number) => watchEvent(context, id),
    getEventsRef: events,
    // Read once, unlike `getEvents`, which stays live.
    getMyEvents: (uid: string) => getDocs(query(events(), where('promoter', '==', uid))),

    /** This week's events and those to come; those with benefits first. */
    getEvents(): Observable<EventDocument[]> {
      // The bound is fixed when the operation is called, so a subscription kept into the next week
      // still starts from the old Sunday. Events without a `dateStart` never match a range filter.
      const coming = query(events(), where('dateStart', '>', startOfWeek(new Date(timeNow()))));
      return liveList(coming).pipe(
        map((found) => [
          ...found.filter(({ benefits }) => benefits),
          ...found.filter(({ benefits }) => !benefits),
        ]),
        tap((found) => (state.events = found)),
      );
    },

    /** Stores what changed in the event; one without an id becomes a new event. */
    async updateFirebaseEvent(myevent: EventDocument): Promise<void> {
      // The new id is written into the caller's own object, so saving that object again reaches
      // the same event.
      myevent.id ||= newId();
      // A false result is turned into an error, so that the caller cannot take a refused save for
      // a stored one.
      const isStored = await records.save<EventDocument>(documents.events().at(myevent.id), myevent);
      if (!isStored) throw new Error(`Event ${myevent.id} has been removed.`);
    },

    getRecipesRef: ({ id }: WithId) => collectionRef(backend, documents.recipes(id!)),
    getConsumeDashboard: ({ id }: WithId) => getDoc(documentRef(backend, documents.eventDashboard(id!))),
    getEventOnApp: () => collectionRef(backend, documents.agenda()),
    getActivities: () => collectionRef(backend, documents.eventActivities()),
    getCalendar: (uid: string) => collectionRef(backend, documents.calendar(uid)),
    getTriggerNotificationData: (uid: string, rewardId: string) =>
      documentRef(backend, documents.triggerRewards(rewardId).at(uid)),
    getOutsideLinkClicks: (eventId: string) =>
      getDocs(collectionRef(backend, documents.outsideClicks(eventId))),

    getPayments: ({ id }: WithId) => collectionRef(backend, documents.bills(id!)),
    // The bill is keyed by the payer's uid: a second payment of the same user in this event goes
    // to the same document.
    updatePayment: ({ id }: WithId, payment: { uid: string; [field: string]: unknown }) =>
      setDocument(backend, documentRef(backend, documents.bills(id!).at(payment.uid)), payment),

    getTextures: (category: string) =>
      collectionRef(backend, documents.textures(currentEvent(context), category)),
    getCategories: () => documentRef(backend, documents.textureCategories(currentEvent(context))),
  };
}
