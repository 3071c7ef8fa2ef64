/**
 * How much a room bears: 500 people who all walk, 100 of them on connections of their own, 20 updates a second.
 * The server runs in its own process; the connections live in this one.
 */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { startGameServer } from '../../server/rooms';
import { fakePlatform } from '../../server/rooms/testing/platform';
import { GameBot } from '../bots/game-bot';

const PEOPLE = 500;
const CONNECTED = 100;
const SECONDS = 20;
const LIMITS = { tick: 15, kilobytes: 60 };

interface Measured {
  p50: number;
  p95: number;
  slowest: number;
  ticks: number;
  /** Share of one core. */
  cpu: number;
}

if (process.send) await serve();
else await measure();

/** The server's process: fills the room with walkers, then times its ticks when asked. */
async function serve(): Promise<void> {
  const walls = Array.from({ length: 150 }, (_, at) => ({
    x: (at * 37) % 80,
    y: (at * 61) % 80,
    w: 3,
    h: 1,
    v: 1,
  }));
  const plaza = { id: 'plaza', tileSize: 128, defaultPlace: { x: 40, y: 40 }, collisions: walls };
  const { port, rooms } = await startGameServer(fakePlatform({ 'rooms/plaza': plaza }));
  const room = (await rooms.open('plaza'))!;
  for (let walker = 0; walker < PEOPLE - CONNECTED; walker++) {
    const user = room.enter(
      { uid: `walker-${walker}`, name: `Walker ${walker}`, avatar: '', skills: [] },
      { x: 0, y: 0 },
    );
    user.addBehaviour(() => {
      if (user.walking) return;
      user.walkTo({ x: Math.floor(Math.random() * 80), y: Math.floor(Math.random() * 80) }, { speed: 2 });
    });
  }

  const tick = rooms.tick.bind(rooms);
  let times: number[] = [];
  rooms.tick = () => {
    const start = performance.now();
    tick();
    times.push(performance.now() - start);
  };
  let before = process.cpuUsage();
  let since = performance.now();
  process.on('message', (wish) => {
    if (wish === 'report') process.send!(report(times, process.cpuUsage(before), performance.now() - since));
    times = [];
    before = process.cpuUsage();
    since = performance.now();
  });
  process.send!(port);
}

function report(times: number[], cpu: NodeJS.CpuUsage, elapsed: number): Measured {
  const sorted = times.toSorted((a, b) => a - b);
  const at = (part: number) => sorted[Math.floor((sorted.length - 1) * part)]!;
  const used = (cpu.user + cpu.system) / 1000 / elapsed;
  return { p50: at(0.5), p95: at(0.95), slowest: at(1), ticks: sorted.length, cpu: used };
}

async function measure(): Promise<void> {
  const server = fork(fileURLToPath(import.meta.url));
  const [port] = (await once(server, 'message')) as [number];
  let bytes = 0;
  const bots = Array.from({ length: CONNECTED }, (_, at) => {
    const options = { address: `ws://127.0.0.1:${port}`, room: 'plaza', token: `bot-${at}` };
    return new GameBot({ ...options, received: (length) => (bytes += length) }, () => {
      throw new Error('The server dropped a connection.');
    });
  });
  await Promise.all(bots.map((bot) => bot.enter()));
  await pause(4000);

  server.send('begin');
  bytes = 0;
  await pause(SECONDS * 1000);
  const kilobytes = bytes / 1024 / CONNECTED / SECONDS;
  server.send('report');
  const [{ p50, p95, slowest, ticks, cpu }] = (await once(server, 'message')) as [Measured];
  const seen = Math.min(...bots.map(({ others }) => others));
  bots.forEach((bot) => bot.stop());
  server.kill();

  console.log(`${PEOPLE} people walking, ${CONNECTED} connected; everybody is shown ${seen} of them`);
  console.log(
    `tick: median ${p50.toFixed(1)} ms, p95 ${p95.toFixed(1)} ms (at most ${LIMITS.tick}), slowest ${slowest.toFixed(1)} ms`,
  );
  console.log(
    `updates: ${(ticks / SECONDS).toFixed(1)} a second; server: ${(cpu * 100).toFixed(0)} % of one core`,
  );
  console.log(`to each client: ${kilobytes.toFixed(1)} KB/s (at most ${LIMITS.kilobytes})`);
  if (p95 > LIMITS.tick || kilobytes > LIMITS.kilobytes || seen < PEOPLE) process.exitCode = 1;
}
