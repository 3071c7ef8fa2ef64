import { documents } from '../../../catalogue';
import type { EventOnAppBean } from '../../../model/agenda';
import { isGuest } from '../../../model/ids';
import type { Language } from '../../../model/user';
import type { Page } from '../../services/page';
import { yearOf } from '../../services/date-text';
import { refusalText } from '../../services/refusals.texts';
import '../conference.texts';

export interface Activities {
  current: EventOnAppBean[];
  next: EventOnAppBean[];
  old: EventOnAppBean[];
}

/** What is on at a moment, what comes and what has been. Whatever doesn't say when it takes place has been. */
export function activitiesAt(now: number, all: readonly EventOnAppBean[]): Activities {
  const found: Activities = { current: [], next: [], old: [] };
  for (const activity of all) {
    const { start, end } = activity;
    if (start < now && end > now) found.current.push(activity);
    else if (start > now) found.next.push(activity);
    else found.old.push(activity);
  }
  return found;
}

/** An event without activities of its own is the one that there is. */
export const asActivity = (event: EventOnAppBean): EventOnAppBean => ({
  ...event,
  father: event.id,
  speaker: event.speakers ?? [],
});

const isToday = (time: number, now: number) => new Date(time).toDateString() === new Date(now).toDateString();

/** The hours of something, with the day unless that is today. */
export function hoursOf(
  { start, end }: Pick<EventOnAppBean, 'start' | 'end'>,
  language: Language,
  now: number,
): string {
  if (!start) return '';
  const hour = (time: number) => new Date(time).toLocaleTimeString(language, { timeStyle: 'short' });
  const day = (time: number) =>
    new Date(time).toLocaleDateString(language, {
      ...{ weekday: 'short', day: 'numeric', month: 'short' },
      ...yearOf(time, now),
    });
  const isMidnight = (time: number) => new Date(time).setHours(0, 0, 0, 0) === time;
  // Whole days need no hours.
  if (end && isMidnight(start) && isMidnight(end))
    return [...new Set([day(start), day(end - 1)])].join(' – ');
  const from = isToday(start, now) ? hour(start) : `${day(start)}, ${hour(start)}`;
  if (!end) return from;
  return `${from} – ${isToday(end - 1, start) ? hour(end) : `${day(end)}, ${hour(end)}`}`;
}

/** Notes the activity in the user's own agenda, which then lies open on the phone. */
export async function addToCalendar(
  activity: EventOnAppBean & { startDate?: string },
  { backend, dialogs, open, state, text }: Pick<Page, 'backend' | 'dialogs' | 'open' | 'state' | 'text'>,
): Promise<void> {
  const { uid } = state.instagramUser!;
  if (isGuest(uid)) return open.open('registerSocialModal');
  try {
    await backend.records.put(documents.calendar(uid).at(activity.id), activity);
  } catch (error) {
    console.error('The activity was not noted.', error);
    await dialogs.fail(refusalText(error, { text }, 'AGENDA_NOT_KEPT'));
    return;
  }
  await dialogs.ask({ title: text('AGENDA_KEPT'), text: text('AGENDA_KEPT_TEXT') });
  await open.open('cellphoneModal', { cellScreen: 'calendar' });
}
