import type { EventOnAppBean } from '../../../model/agenda';
import { plain } from '../../../model/texts/letters';
import type { TextKey } from '../../texts/keys';
import { longToDate, stringToMilis } from '../../services/date-text';

/** What is typed of an event or activity. Dates are texts. */
export interface EventForm {
  id: string;
  name: string;
  start: string;
  end: string;
  description: string;
  attractions: string;
  color: string;
}

export const formOf = (event: EventOnAppBean): EventForm => ({
  id: event.id,
  name: event.name,
  start: longToDate(event.start),
  end: longToDate(event.end),
  description: event.description ?? '',
  attractions: event.attractions ?? '',
  color: event.color || '#ffffff',
});

/** How long something takes of which nobody has said when it ends, in milliseconds. */
export const USUAL = 3_600_000;

/** What is typed of something new: whoever says when it starts need not say when it ends. */
export function newForm(event: EventOnAppBean, typed: Partial<EventForm>): EventForm {
  const start = stringToMilis(typed.start ?? '');
  return { ...formOf(event), ...(start && { end: longToDate(start + USUAL) }), ...typed };
}

export type Faults = Partial<Record<keyof EventForm, TextKey>>;

/**
 * What keeps a form from being saved. Of something that is stored only what is `typed` is judged: what has stood there
 * since earlier years keeps nobody from saving the rest.
 */
export function faultsOf(form: EventForm, typed: Partial<EventForm> = form): Faults {
  const faults = allFaultsOf(form);
  const isTyped = (field: string) => field in typed || (field === 'end' && 'start' in typed);
  return Object.fromEntries(Object.entries(faults).filter(([field]) => isTyped(field)));
}

function allFaultsOf({ id, name, start, end }: EventForm): Faults {
  const [from, to] = [stringToMilis(start), stringToMilis(end)];
  const faults: Faults = {};
  if (!isDocumentId(id)) faults.id = 'EVENT_ID_WRONG';
  if (!name.trim()) faults.name = 'EVENT_NAME_MISSING';
  if (Number.isNaN(from)) faults.start = 'DATE_TIME_WRONG';
  if (Number.isNaN(to)) faults.end = 'DATE_TIME_WRONG';
  else if (to <= from) faults.end = 'DATE_BEFORE';
  return faults;
}

/** Whether the store takes it as a record's name. */
const isDocumentId = (id: string) => id.trim() !== '' && !id.includes('/') && !/^(\.\.?|__.*__)$/.test(id);

/** The record's fields that were typed. Others stay as whoever changed them left them. */
export function typedFields(typed: Partial<EventForm>): Partial<EventOnAppBean> {
  const { start, end, ...texts } = typed;
  return {
    ...texts,
    ...(start !== undefined && { start: stringToMilis(start) }),
    ...(end !== undefined && { end: stringToMilis(end) }),
  };
}

/** An id that says what the event is called. */
export const idFor = (name: string): string =>
  plain(name)
    .replace(/[^\p{L}\p{N}]+/gu, '-')
    .replace(/^-|-$/g, '');
