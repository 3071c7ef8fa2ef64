import { entryOf } from '../../../catalogue';
import { realtimePaths } from '../../../catalogue';
import type { DoneActions } from '../../../model/actions/shared';
import { timeNow } from '../../../model/time-now';
import { handle } from '../core/dispatcher';
import type { Host } from '../core/host';
import { whileInside } from '../core/visit';
import { isHere } from '../presence/attendance';
import { onceItStands } from './latecomer';

/** A room that has stood empty for so long is as it was at first. */
const LEFT_ALONE = 15 * 60_000;

/** How often each action has been done, as the own world page shows it. */
let shown = new Map<string, number>();

/** What people make things do to the room, others see too, and those who come later find it so. */
whileInside(({ room, uid }, host) => {
  const counts = (shown = new Map());
  let done: DoneActions | undefined;
  let stands = false;
  let end = () => {};
  let hasLeft = false;
  const forget = onceItStands(() => {
    stands = true;
    counts.clear();
    if (done) tell(room.id, done, counts, true, host);
  });
  void tidy(room.id, uid, host).then(() => {
    if (hasLeft) return;
    end = host.backend.feeds.watch(realtimePaths.acted(room.id), (value) => {
      const isFirst = !done;
      done = value ?? {};
      if (stands) tell(room.id, done, counts, isFirst, host);
    });
  });
  return () => {
    hasLeft = true;
    forget();
    end();
  };
});

async function tidy(room: string, uid: string, { backend: { feeds } }: Host): Promise<void> {
  const list = realtimePaths.acted(room);
  try {
    const done = await feeds.read(list);
    const last = Math.max(
      ...Object.values(done ?? {}).flatMap((one) => Object.values(one).map(({ t }) => t)),
    );
    if (!done || timeNow() - last < LEFT_ALONE) return;
    const people = (await feeds.read(realtimePaths.attendance(room))) ?? {};
    const isAlone = !Object.entries(people).some(([other, pages]) => other !== uid && isHere(pages));
    if (isAlone) await feeds.remove(list);
  } catch (error) {
    console.warn('The room stays as others have left it.', error);
  }
}

/** What was done first is told first: one thing may undo what another did. */
function tell(
  room: string,
  done: DoneActions,
  counts: Map<string, number>,
  past: boolean,
  { world }: Host,
): void {
  const news = Object.entries(done).flatMap(([objectId, actions]) =>
    Object.entries(actions).map(([way, { n, t }]) => ({ objectId, way, n, t, key: `${objectId}/${way}` })),
  );
  for (const { objectId, way, n, key } of news.sort((one, other) => one.t - other.t)) {
    const times = n - (counts.get(key) ?? 0);
    counts.set(key, n);
    if (times > 0) world.send('thingActed', { room, objectId, way, times, past });
  }
}

handle('thingActed', async ({ objectId, way }, { backend, state }) => {
  const { room, instagramUser } = state;
  if (!room || !instagramUser) return;
  const key = `${objectId}/${way}`;
  // The own page has shown it already.
  shown.set(key, (shown.get(key) ?? 0) + 1);
  const entry = entryOf(entryOf(realtimePaths.acted(room.id), objectId), way);
  await backend.feeds.count(entry, instagramUser.uid);
});
