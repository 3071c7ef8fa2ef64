import type { Json, Platform } from '../contracts';
import { turnOf } from '../fairness/turns';
import { isOpen } from '../rules/presence';
import { bringingHome } from './left-in-hand';
import { repeat } from './repeat';

const EVERY = 15_000;
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/**
 * Clears away the figures of people whose last page has closed. The pages in a room do it sooner; this is for rooms
 * where nobody is left to do it, and for a server that was ended with people in it. Returns its own end.
 */
export function clearLeftBehind(
  platform: Pick<Platform, 'documents' | 'realtime'>,
  every = EVERY,
): () => void {
  let before = new Set<string>();
  const sweep = async () => {
    const gone = goneFrom(await platform.realtime.get('attendance'));
    // Whoever reloads a page is gone for a moment only.
    for (const place of gone) if (before.has(place)) await clear(platform, place);
    before = gone;
  };
  const { realtime } = platform;
  const timers = [
    repeat(every, sweep, 'Nobody was cleared away:'),
    repeat(MINUTE, () => forgetThrown(realtime), 'Emojis that have flown are still there:'),
    repeat(MINUTE, bringingHome(platform), 'What was left in hand is still there:'),
    repeat(HOUR, () => forgetLetIn(realtime), 'Who was let in once is still known:'),
  ];
  return () => timers.forEach((timer) => clearInterval(timer));
}

const none = (names: readonly string[]) => Object.fromEntries(names.map((name) => [name, null]));

/** So many are taken away at once. */
const EMOJIS = 500;

/**
 * An emoji has flown a moment after it was thrown. All that a full hall has ever thrown would leave nobody there room to say
 * anything.
 */
export async function forgetThrown(realtime: Platform['realtime']): Promise<void> {
  const events = ((await realtime.get('event_emojis')) ?? {}) as Record<string, Record<string, Json>>;
  for (const [event, emojis] of Object.entries(events)) {
    const flown = Object.keys(emojis).filter((key) => {
      const { timestamp } = emojis[key] as { timestamp?: unknown };
      // Some clocks are wrong.
      return !(Math.abs(Date.now() - Number(timestamp)) < MINUTE);
    });
    for (let at = 0; at < flown.length; at += EMOJIS) {
      await turnOf(forgetThrown);
      await realtime.update(`event_emojis/${event}`, none(flown.slice(at, at + EMOJIS)));
    }
  }
}

/** Whoever took part in a room's conversation may come back for a while. What is over says nothing any more. */
export async function forgetLetIn(realtime: Platform['realtime']): Promise<void> {
  const rooms = ((await realtime.get('letIn')) ?? {}) as Record<string, Record<string, number>>;
  for (const [room, people] of Object.entries(rooms)) {
    const over = Object.keys(people).filter((uid) => people[uid]! < Date.now());
    if (over.length) await realtime.update(`letIn/${room}`, none(over));
  }
}

/** `room/uid` of everybody who has no page open any more. */
function goneFrom(attendance: Json): Set<string> {
  const rooms = Object.entries((attendance ?? {}) as Record<string, Record<string, Record<string, boolean>>>);
  return new Set(
    rooms.flatMap(([room, people]) =>
      Object.entries(people)
        .filter(([, pages]) => !isOpen(pages))
        .map(([uid]) => `${room}/${uid}`),
    ),
  );
}

async function clear({ documents, realtime }: Pick<Platform, 'documents' | 'realtime'>, place: string) {
  const [room, uid] = place.split('/');
  await documents.remove(`userPosition/${room}/position/${uid}`);
  await realtime.remove(`attendance/${place}`);
  // The last one has closed the page of a meeting: nobody takes part in it any more.
  if (!(await realtime.get(`attendance/${room}`))) await documents.remove(`conferenceUsers/${room}`);
}
