import { documents } from '../../catalogue';
import type { EventOnAppBean } from '../../model/agenda';
import type { Page } from './page';
import { dashboardAddress } from './address';

/** What the room's company has planned that isn't over: first what is on, and of that what ends soonest. */
export function nextOf(events: readonly EventOnAppBean[], now: number): EventOnAppBean | undefined {
  const open = events.filter(({ father, end }) => !father && end > now);
  return open.sort(
    (one, other) => Math.max(one.start, now) - Math.max(other.start, now) || one.end - other.end,
  )[0];
}

/** Leads to the event of the company in whose room the user is. */
export async function gotoProgramme({
  backend,
  go,
  state,
  text,
  toasts,
}: Pick<Page, 'backend' | 'go' | 'state' | 'text' | 'toasts'>): Promise<void> {
  const events = await backend.records.list(documents.agenda(), {
    where: [['company', '==', state.room!.company]],
  });
  const event = nextOf(events, Date.now());
  if (event) go.link(dashboardAddress(state.event?.id, event.id));
  else toasts.show(text('AGENDA_NOTHING_PLANNED'), 'calendar');
}
