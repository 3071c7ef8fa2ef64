import type { CompanyDocument } from '../../src/model/company';
import type { PresenceEntry, RoomLog } from '../../src/model/reports';
import type { Book } from './book';
import { people } from './people';
import { rooms } from './rooms';

const DAYS = 92;
const DAY = 1440;

/** Whose people keep which rooms. */
const kept: [room: string, company: string][] = [
  [rooms.plaza, 'praca'],
  [rooms.lounge, 'praca'],
  [rooms.workshop, 'feitoamao'],
];

/**
 * Three months of comings and goings, from which the reports are made: the same ones for every start. The companies' people
 * work there on weekdays; others drop in, most of them at weekends.
 */
export function writePresence(book: Book): void {
  let seed = 7;
  const chance = () => (seed = (seed * 16807) % 2147483647) / 2147483647;
  for (const [room, company] of kept) {
    const { workers = [] } = book.documents.get(`companies/${company}`) as unknown as CompanyDocument;
    const log: RoomLog = {};
    for (const { uid } of people) {
      const works = workers.some((worker) => worker.uid === uid);
      const stays: Record<string, PresenceEntry> = {};
      for (let day = DAYS; day > 0; day--) {
        const left = Math.round(book.minutesAgo(day * DAY - chance() * 600));
        const isWeekend = [0, 6].includes(new Date(left).getDay());
        if (chance() > (works ? (isWeekend ? 0.2 : 0.75) : isWeekend ? 0.5 : 0.25)) continue;
        const duration = Math.round(works ? 90 + chance() * 330 : 8 + chance() * 110);
        stays[`-Avisit${String(DAYS - day).padStart(13, '0')}`] = { logoff: left, duration };
      }
      log[uid] = stays;
    }
    book.value(`roomLog/${room}`, log);
  }
}
