import type { Client } from '../client/client';
import { earshotOf } from './hearing';

/** Milliseconds between two looks around. */
const EVERY = 1000;
/** Whoever comes back sooner has hardly been away. */
const AWAY = 60_000;
/** More names than that nobody listens to. */
const MOST = 5;

/** For those who hear the page: with whom one can talk now, told once of each. */
export function tellWhoIsNear({ engine, notices, people, pose, visit }: Client): void {
  const met = new Map<string, number>();
  let lookedAt = 0;
  engine.on('stepped', (_delta, time) => {
    // Those whom the user walks past are not told: where they stop, they hear who is there.
    if (time - lookedAt < EVERY || pose.walking) return;
    lookedAt = time;
    const earshot = earshotOf(visit.room);
    const names: string[] = [];
    for (const { uid, record, seenAt } of people.all) {
      if (uid === people.uid || !record.full_name || !seenAt) continue;
      if (Math.max(Math.abs(seenAt.x - pose.at.x), Math.abs(seenAt.y - pose.at.y)) > earshot) continue;
      if (time - (met.get(uid) ?? -Infinity) > AWAY) names.push(record.full_name);
      met.set(uid, time);
    }
    if (!names.length) return;
    const others = names.length > MOST ? ` +${names.length - MOST}` : '';
    notices.read(`${notices.text('withinReach')}: ${names.slice(0, MOST).join(', ')}${others}`);
  });
}
