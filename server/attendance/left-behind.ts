import type { Json, Platform } from '../contracts';

const EVERY = 15_000;
const HOUR = 3_600_000;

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
  const timer = setInterval(
    () => void sweep().catch((error: unknown) => console.error('Nobody was cleared away:', error)),
    every,
  );
  const doors = setInterval(
    () =>
      void forgetLetIn(platform.realtime).catch((error: unknown) =>
        console.error('Who was let in once is still known:', error),
      ),
    HOUR,
  );
  return () => {
    clearInterval(timer);
    clearInterval(doors);
  };
}

/** Whoever took part in a room's conversation may come back for a while. What is over says nothing any more. */
export async function forgetLetIn(realtime: Platform['realtime']): Promise<void> {
  const rooms = ((await realtime.get('letIn')) ?? {}) as Record<string, Record<string, number>>;
  for (const [room, people] of Object.entries(rooms)) {
    const over = Object.keys(people).filter((uid) => people[uid]! < Date.now());
    if (over.length)
      await realtime.update(`letIn/${room}`, Object.fromEntries(over.map((uid) => [uid, null])));
  }
}

/** `room/uid` of everybody who has no page open any more. */
function goneFrom(attendance: Json): Set<string> {
  const rooms = Object.entries((attendance ?? {}) as Record<string, Record<string, Record<string, boolean>>>);
  return new Set(
    rooms.flatMap(([room, people]) =>
      Object.entries(people)
        .filter(([, pages]) => !Object.values(pages).includes(true))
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
