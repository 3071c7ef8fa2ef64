/**
 * How the platform bears a long day: `npm run soak`, or `npm run soak -- --people 50 --minutes 2`. People come and go
 * in a room, a third of them without a word, and some behave badly. Prints the server's memory, how long the others
 * wait for answers, and the figures that were left standing.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { parseArgs } from 'node:util';
import { DEFAULT_ROOM } from '../../src/model/platform';
import type { RoomRecord } from '../../src/model/room';
import { MeasuredPlatform } from '../bench/backend/platform';
import { GameBot } from '../bots/game-bot';
import { PresenceBot } from '../bots/presence-bot';
import { Platform } from '../bots/session';
import { behaveBadly } from './hostile';

const { values } = parseArgs({
  options: {
    people: { type: 'string', default: '200' },
    minutes: { type: 'string', default: '10' },
    hostile: { type: 'string', default: '3' },
    port: { type: 'string', default: '21420' },
  },
});
const people = Number(values.people);
const end = Date.now() + Number(values.minutes) * 60_000;
const going = () => Date.now() < end;
/** How long a visit lasts, in milliseconds: at most, and at least a tenth of it. */
const VISIT = Math.min(120_000, Number(values.minutes) * 30_000);
/** Those who vanish are noticed and cleared away within this time. */
const CLEARED = 45_000;

const folder = await mkdtemp(join(tmpdir(), 'soak-'));
const server = await MeasuredPlatform.start(folder, Number(values.port));
const platform = await Platform.at(server.web);
const room = { ...(await platform.room<RoomRecord>(DEFAULT_ROOM)), id: DEFAULT_ROOM };
const waits: number[] = [];
const memories: number[] = [];
const faults = new Map<string, number>();
let failed = false;

try {
  const crowd = Array.from({ length: people }, (_, place) => comeAndGo(place));
  const villains = Array.from({ length: Number(values.hostile) }, () => behaveBadly(platform, going));
  await Promise.all([...crowd, ...villains, watch()]);
  await pause(CLEARED);
  await report();
} finally {
  await server.stop();
  await rm(folder, { recursive: true });
}
process.exit(failed ? 1 : 0);

/** One place in the crowd: somebody visits, leaves, and the next one comes. Every third vanishes. */
async function comeAndGo(place: number): Promise<void> {
  await pause((place / people) * 10_000);
  for (let visit = place; going(); visit++) {
    await visitRoom(visit % 3 === 0).catch((error: unknown) => {
      const what = String(error).slice(0, 160);
      faults.set(what, (faults.get(what) ?? 0) + 1);
    });
    await pause(500);
  }
}

async function visitRoom(vanishes: boolean): Promise<void> {
  const guest = await platform.guest();
  const walker = new PresenceBot(platform, guest, room);
  const player = new GameBot(
    { address: platform.config.gameServer, room: room.id, token: guest.idToken },
    () => {},
  );
  await walker.enter();
  try {
    await player.enter();
    await pause(Math.min(VISIT * (0.1 + 0.9 * Math.random()), Math.max(0, end - Date.now())));
  } finally {
    player.stop();
    if (vanishes) walker.vanish();
    else await walker.leave();
  }
}

/** Somebody who only wants to use the platform. */
async function watch(): Promise<void> {
  let next = 0;
  while (going()) {
    const start = performance.now();
    await platform.room(DEFAULT_ROOM);
    waits.push(performance.now() - start);
    if (Date.now() >= next) {
      next = Date.now() + 15_000;
      memories.push(server.usage().memory);
      console.log(`${Math.round((end - Date.now()) / 1000)} s to go: ${memories.at(-1)!.toFixed(0)} MB`);
    }
    await pause(200);
  }
}

async function report(): Promise<void> {
  const sorted = waits.sort((a, b) => a - b);
  const p95 = sorted[Math.floor(sorted.length * 0.95)] ?? NaN;
  const ghosts = await platform.count(await platform.guest(), `userPosition/${room.id}/position`);
  // The first quarter fills caches and rooms: what counts is whether it goes on growing.
  const half = memories.slice(Math.floor(memories.length / 4));
  const middle = half.length >> 1;
  const mean = (list: number[]) => list.reduce((sum, value) => sum + value, 0) / list.length;
  const growth = half.length > 3 ? mean(half.slice(middle)) - mean(half.slice(0, middle)) : 0;
  tell('The others wait for an answer (p95)', p95, 'ms', 250);
  tell('Memory at the end', memories.at(-1) ?? NaN, 'MB');
  tell('Memory, second half against the first', growth, 'MB', 60);
  tell('Figures left standing', ghosts, '', 0);
  for (const [what, times] of faults) console.log(`${times} × ${what}`);
}

function tell(what: string, value: number, unit: string, limit?: number): void {
  const bad = limit !== undefined && !(value <= limit);
  failed ||= bad;
  const wanted = limit === undefined ? '' : `  (at most ${limit}${bad ? ', MISSED' : ''})`;
  console.log(`${what.padEnd(40)}${value.toFixed(0).padStart(8)} ${unit}${wanted}`);
}
