/**
 * People for a room where nobody is: `npm run bots -- --room 1644803653158 --count 20`.
 * `--only game` or `--only presence` brings them to the game server or to the 3D room alone, `--web` to another platform.
 */
import { parseArgs } from 'node:util';
import { DEFAULT_ROOM } from '../../src/model/platform';
import type { RoomRecord } from '../../src/model/room';
import { GameBot } from './game-bot';
import { PresenceBot } from './presence-bot';
import { Platform } from './session';

const { values } = parseArgs({
  options: {
    room: { type: 'string', default: DEFAULT_ROOM },
    count: { type: 'string', default: '10' },
    web: { type: 'string', default: `http://localhost:${process.env.PORT ?? 8000}` },
    only: { type: 'string' },
  },
});

const platform = await Platform.at(values.web);
const room = { ...(await platform.room<RoomRecord>(values.room)), id: values.room };
const { config } = platform;
/**
 * A local platform ignores the room's own gamepath. Otherwise it is resolved against the
 * configured game server: a relative path keeps that host, a full address replaces it.
 */
const address = new URL((!config.local && room.gamepath) || '', config.gameServer).href;

async function bring(): Promise<() => void | Promise<void>> {
  const guest = await platform.guest();
  // Built even with `--only game`, which does no harm: its constructor merely picks places, and
  // nothing is sent before enter().
  const walker = new PresenceBot(platform, guest, room);
  if (values.only !== 'game') await walker.enter();
  const player = new GameBot({ address, room: room.id, token: guest.idToken }, () =>
    console.error(`${guest.uid} lost the game server at ${address}.`),
  );
  if (values.only !== 'presence') await player.enter();
  return () => {
    player.stop();
    // With `--only game` the walker never entered, so it has nothing to take back.
    return values.only === 'game' ? undefined : walker.leave();
  };
}

/**
 * All bots enter at the same time, and one that fails rejects the whole, so the message below
 * appears only when everybody is in.
 */
const leave = await Promise.all(Array.from({ length: Number(values.count) }, bring));
console.log(`${leave.length} bots walk in room ${room.id}. Ctrl+C takes them out again.`);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const)
  process.once(signal, async () => {
    // Waits for every bot, even if some fail to leave, because exiting sooner would cut off the
    // requests that clear their places. As the handler runs once, a second signal of the same kind
    // ends the process at once.
    await Promise.allSettled(leave.map((goes) => goes()));
    process.exit();
  });
