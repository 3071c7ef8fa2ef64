/*
 * Fills a platform with one large company for measuring: a single document holds all its workers,
 * each room has its own, and the presence log of one room goes to the realtime store. Everything
 * but the times of leaving is computed from indexes, so each run gets the same people, rooms and
 * durations.
 */
import type { Fields, Platform } from '../../../server/contracts';
import type { CompanyWorker } from '../../../src/model/company';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import type { PresenceEntry, RoomLog } from '../../../src/model/reports';

export const LARGE = 'bench-company';
/**
 * Has to match the id that `fillCompany` gives to room 0, or the log would belong to no room.
 */
export const LOGGED_ROOM = 'bench-room-0';
export const PEOPLE = 2000;
export const ROOMS = 50;

const REGULARS = 60;
const MINUTE = 60_000;
const DAY = 1440 * MINUTE;
const FIRST = ['Ana', 'Rui', 'Sofia', 'Bruno', 'Inês', 'Caio', 'Marta', 'João', 'Lúcia', 'Pedro'];
const LAST = ['Souza', 'Antunes', 'Costa', 'Ribeiro', 'Quispe', 'Morais', 'Ortega', 'Prado', 'Lima', 'Reis'];

/** Writes the company, its rooms, and a year in which its people came to one of them on most days. */
export async function fillCompany({ documents, realtime }: Platform, administrator: string): Promise<void> {
  // Worker 123 becomes "Bruno Costa 123" of kind 4. The number keeps names apart, as the lists
  // give only 100 pairs. Worker 0 takes the administrator's uid.
  const workers: CompanyWorker[] = Array.from({ length: PEOPLE }, (_, at) => ({
    uid: at ? `worker${at}` : administrator,
    full_name: `${FIRST[at % 10]} ${LAST[Math.floor(at / 10) % 10]} ${at}`,
    profile_picture: `/assets/landingstyle/profile.png?person=${at}`,
    kind: 1 + (at % 4),
    ...(at === 0 && { admin: true }),
  }));
  const company = { dbId: LARGE, name: 'Uma empresa grande', workers, thumbnails: [] };
  await documents.set(`companies/${LARGE}`, company as unknown as Fields);
  for (let room = 0; room < ROOMS; room++) {
    const id = `bench-room-${room}`;
    await documents.set(`rooms/${id}`, {
      id,
      roomName: `Sala ${room}`,
      company: LARGE,
      event: DEFAULT_WORLD,
      textures: {},
    });
  }
  const log: RoomLog = {};
  const now = Date.now();
  for (const { uid } of workers.slice(0, REGULARS)) {
    const stays: Record<string, PresenceEntry> = {};
    // Runs from the oldest day to yesterday and skips two in seven: 365 and 364 leave remainders 1
    // and 0, so 363 is the first kept, with duration 60 + 231 = 291. That makes 260 stays for each
    // regular.
    for (let day = 365; day > 0; day--)
      if (day % 7 > 1) stays[`d${day}`] = { logoff: now - day * DAY, duration: 60 + ((day * 37) % 400) };
    log[uid] = stays;
  }
  await realtime.set(`roomLog/${LOGGED_ROOM}`, log as never);
}
