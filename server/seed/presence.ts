import type { PresenceEntry } from '../../src/model/reports';
import type { Book } from './book';
import { people } from './people';
import { rooms } from './rooms';

const DAY = 1440;

/** Two weeks of comings and goings, from which the reports are made: the same ones for every start. */
export function writePresence(book: Book): void {
  let seed = 7;
  const chance = () => (seed = (seed * 16807) % 2147483647) / 2147483647;
  for (const room of [rooms.plaza, rooms.lounge, rooms.workshop]) {
    for (const { uid } of people) {
      for (let day = 13; day > 0; day--) {
        if (chance() < 0.55) continue;
        const stay: PresenceEntry = {
          logoff: Math.round(book.minutesAgo(day * DAY - chance() * 600)),
          duration: Math.round(8 + chance() * 110),
        };
        book.push(`roomLog/${room}/${uid}`, stay);
      }
    }
  }
}
