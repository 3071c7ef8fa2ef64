import { documents } from '../../catalogue';
import type { EventOnAppBean } from '../../model/agenda';
import { timeNow } from '../../model/time-now';
import type { Page } from './page';
import { dashboardAddress } from './address';

/** What the room's company has planned that isn't over: first what is on, and of that what ends soonest. */
export function nextOf(events: readonly EventOnAppBean[], now: number): EventOnAppBean | undefined {
  const open = events.filter(({ father, end }) => !father && end > now);
  return open.sort(
    (one, other) => Math.max(one.start, now) - Math.max(other.start, now) || one.end - other.end,
  )[0];
}

const ofCompany = ({ backend }: Pick<Page, 'backend'>, company: string) =>
  backend.records.list(documents.agenda(), { where: [['company', '==', company]] });

/** So long after an event people ask who was there. */
const REMEMBERED = 7 * 24 * 60 * 60_000;

/** Of what has begun in a room: what is on, else what ended last, for a week. */
export function lastOf(events: readonly EventOnAppBean[], now: number): EventOnAppBean | undefined {
  const begun = events.filter(({ father, start }) => !father && start <= now);
  const ended = begun.filter(({ end }) => end <= now && end > now - REMEMBERED);
  return nextOf(begun, now) ?? ended.sort((one, other) => other.end - one.end)[0];
}

/** The event whose page the user looks at, or that is or was on in the room where they are. */
export async function eventHere({
  backend,
  state,
  view,
}: Pick<Page, 'backend' | 'state'> & { view: { withoutWorld: boolean } }): Promise<
  Pick<EventOnAppBean, 'id' | 'name'> | undefined
> {
  if (view.withoutWorld) return state.dashboardEvent as EventOnAppBean | undefined;
  const { id, company } = state.room ?? {};
  if (!company) return undefined;
  const events = await ofCompany({ backend }, company);
  return lastOf(
    events.filter(({ rooms }) => rooms?.some((room) => room.id === id)),
    timeNow(),
  );
}

/** Leads to the event of the company in whose room the user is. */
export async function gotoProgramme({
  backend,
  go,
  state,
  text,
  toasts,
}: Pick<Page, 'backend' | 'go' | 'state' | 'text' | 'toasts'>): Promise<void> {
  const events = await ofCompany({ backend }, state.room!.company!);
  const event = nextOf(events, timeNow());
  if (event) go.link(dashboardAddress(state.event?.id, event.id));
  else toasts.show(text('AGENDA_NOTHING_PLANNED'), 'calendar');
}
