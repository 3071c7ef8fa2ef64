import { writeStanding } from '../../game/standing';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/** Milliseconds between two words about it. */
const EVERY = 150;

/**
 * In 3D rooms people see each other by presence, which is the shell's. On a page without a shell they do so by the game
 * server: as long as one of them is there, everybody also tells it where they stand.
 */
export function tellOwnStanding(client: Client): End {
  const { engine, people, pose, visit } = client;
  let sent = '';
  let sentAt = -Infinity;
  const stepped = engine.on('stepped', () => {
    const { game } = client;
    // A server that comes back has forgotten everything.
    if (!game?.connected) sent = '';
    if (!game?.connected || !visit.placed || engine.time - sentAt < EVERY) return;
    const { hasShell } = client;
    const isAsked = [...people.streamed.values()].some(({ standing }) => standing?.hasShell === false);
    if (hasShell && !isAsked) return;
    const standing = writeStanding({ ...pose.at, yaw: pose.yaw, space: String(visit.mySpace), hasShell });
    if (standing === sent) return;
    sent = standing;
    sentAt = engine.time;
    game.send('updateUserStatus', { standing });
  });
  return () => engine.off(stepped);
}
