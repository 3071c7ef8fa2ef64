import { computed } from '@angular/core';
import { documents } from '../../../catalogue';
import { earliestFirst, type EventOnAppBean } from '../../../model/agenda';
import { liveList, type LiveList } from '../../services/live-list';
import type { Phone } from '../phone.service';

/** The store looks for no more at once. */
const MOST = 30;

/** What the user has noted, the earliest first, at the hours for which it is planned by now: companies move their dates. */
export function notedDates({ uid, isGuest }: Pick<Phone, 'uid' | 'isGuest'>): LiveList<EventOnAppBean> {
  const noted = liveList(() => (isGuest ? undefined : documents.calendar(uid)), earliestFirst);
  const planned = liveList<EventOnAppBean>(() => {
    const ids = noted.records()?.map(({ id }) => id);
    return ids?.length
      ? { from: documents.agenda(), which: { where: [['id', 'in', ids.slice(-MOST)]] } }
      : undefined;
  });
  const records = computed(() => {
    const all = noted.records()?.map((date) => planned.records()?.find(({ id }) => id === date.id) ?? date);
    return all && earliestFirst(all);
  });
  return { ...noted, records };
}
