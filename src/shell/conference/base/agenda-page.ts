import { computed, DestroyRef, effect, inject, linkedSignal, signal, type Signal } from '@angular/core';
import { documents } from '../../../catalogue';
import { earliestFirst, type EventOnAppBean } from '../../../model/agenda';
import { PLAZA_ADDRESS } from '../../../model/platform';
import { cssUrl } from '../../../model/safe-url';
import { dashboardAddress, readAddress, speakerAddress, type HostAddress } from '../../services/address';
import { clock } from '../../services/clock';
import { liveList, liveRecord } from '../../services/live-list';
import { Page } from '../../services/page';
import { SiteLanguage } from '../../services/site-language';
import { SiteTitle } from '../../site/site-title';
import { TranslationService } from '../../texts/translation.service';
import { activitiesAt, asActivity, hoursOf, type Activities } from './agenda';
import { cameFrom } from './came-from';
import { checkCookie } from './cookies';
import { enterActivity } from './enter-activity';
import { photoOf } from './photo';

type Planned = Signal<EventOnAppBean | null | undefined>;

/** What the pages of a company's agenda stand on: an event, its activities by the hour, and what is shown of them. */
export interface AgendaPage {
  page: Page;
  address: HostAddress;
  /** Where the user was before. */
  origin: string;
  plaza: string;
  now: Signal<number>;
  /** As it is now; null where there is none. */
  event: Planned;
  /** The event itself, or the activity that the address names. */
  shown: Planned;
  /** What is on, what comes and what has been; undefined until it has come. */
  activities: Signal<Activities | undefined>;
  /** Something of it could not be read. */
  failed(): boolean;
  /** Asks for that again. */
  load(): void;
  /** When that takes place which is shown. */
  when: Signal<string>;
  /** The room that the page belongs to, as it was when the page was opened. */
  room: Signal<string>;
  photo(room?: Parameters<typeof photoOf>[0]): string;
  eventAddress(): string;
  activityAddress(activity: string): string;
  /** Into the first of the activity's rooms that has a place. */
  enter(activity: EventOnAppBean): Promise<void>;
  isEntering: Signal<boolean>;
}

export function agendaPage(of: 'event' | 'activity'): AgendaPage {
  const page = inject(Page);
  const texts = inject(TranslationService);
  const address = readAddress(new URLSearchParams(location.search));
  const now = clock();
  const { evt, speaker } = address;
  // Records are read in the language that the page speaks.
  inject(SiteLanguage).speak();
  const agenda = documents.agenda();
  const ofEvent = liveRecord(() => agenda.at(evt));
  const ofShown = of === 'event' ? ofEvent : liveRecord(() => agenda.at(speaker));
  const event = ofEvent.record;
  const shown = computed(() => {
    const one = ofShown.record();
    return one && of === 'activity' && !one.father ? asActivity(one) : one;
  });
  const announced = liveList({ from: agenda, which: { where: [['father', '==', evt]] } }, earliestFirst);
  const all = computed(() => {
    const found = announced.records();
    const itself = event();
    return found?.length === 0 && itself?.rooms?.length ? [asActivity(itself)] : found;
  });
  const watched = [...new Set([ofEvent, ofShown, announced])];
  const room = linkedSignal<EventOnAppBean | null | undefined, string>({
    source: shown,
    computation: (planned, before) => before?.value || planned?.rooms?.[0]?.id || '',
  });
  checkCookie(page);
  const title = inject(SiteTitle);
  inject(DestroyRef).onDestroy(() => title.call(undefined));
  effect(() => {
    const [present, one] = [event(), shown()];
    if (present) page.state.dashboardEvent = { ...present };
    if (one) title.call(one.name);
  });
  const world = () => page.state.event?.id ?? address.event;
  const isEntering = signal(false);
  const enter = async (activity: EventOnAppBean) => {
    if (isEntering()) return;
    isEntering.set(true);
    await enterActivity(activity, world(), page).finally(() => isEntering.set(false));
  };
  return {
    ...{ page, address, now, event, shown, room },
    origin: cameFrom(),
    plaza: PLAZA_ADDRESS,
    failed: () => watched.some(({ failed }) => failed()),
    load: () => watched.forEach((live) => live.failed() && live.load()),
    activities: computed(() => all() && activitiesAt(now(), all()!)),
    when: computed(() => (shown() ? hoursOf(shown()!, texts.inUse, now()) : '')),
    photo: (ofRoom) => cssUrl(photoOf(ofRoom)),
    eventAddress: () => dashboardAddress(world(), evt),
    activityAddress: (activity) => speakerAddress(world(), evt, activity),
    ...{ enter, isEntering: isEntering.asReadonly() },
  };
}
