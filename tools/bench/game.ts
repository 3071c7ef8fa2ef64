/**
 * How much one game server bears, 20 updates a second: first a crowd in one room, then a thousand people in fifty.
 * The server runs in its own process; the connections live in this one and others.
 */
import { fork, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { startGameServer } from '../../server/rooms';
import { BEATS } from '../../server/rooms/rooms';
import { fakeBackend, HERE } from '../../server/rooms/testing/backend';
import { GameBot } from '../bots/game-bot';
import { Arrivals } from './arrivals';
import { GameBeside, type Compared } from './game-beside';

interface Scene {
  title: string;
  rooms: number;
  /** In each room, on connections of their own. */
  connected: number;
  /** In each room besides, without a connection. */
  walkers: number;
  /** Measured beside a widely used game server with the same crowd. */
  isCompared?: true;
}

const scenes: Scene[] = [
  {
    title: 'One room, 500 people, 100 of them connected',
    rooms: 1,
    connected: 100,
    walkers: 400,
    isCompared: true,
  },
  { title: '50 rooms, 1,000 people, all connected', rooms: 50, connected: 20, walkers: 0 },
];
const SECONDS = Number(process.env['BENCH_SECONDS'] ?? 20);
/**
 * Milliseconds of a tick, KB a second to each client, and beside the other server's its processor time, and the time until
 * others hear what somebody beside them does.
 */
const LIMITS = { tick: 15, kilobytes: 60, timesOther: 1, timesArrival: 1.2 };
/** So many stand beside each other, a tile apart, and the first of them sits down now and then. */
const TOGETHER = 12;
/** Of so many ticks one is asked what the processor spent on it. */
const WEIGHED = 10;
/** One process could not play a thousand clients beside each other. */
const CLIENTS_A_PROCESS = 250;

interface Measured {
  /** Milliseconds that all rooms' ticks take together; `worked` is what the processor spent on them. */
  tick: { p50: number; p95: number; slowest: number; worked: number };
  /** Rooms take turns: for so long the process does nothing else. */
  turn: number;
  ticks: number;
  /** Share of one core. */
  cpu: number;
}
interface Received {
  bytes: number;
  seen: number;
  /** Milliseconds until those beside somebody, and everybody else, hear what they do; where that is measured. */
  beside?: number;
  afar?: number;
}

const [role, ...words] = process.argv.slice(2);
if (role === 'server') await serve(JSON.parse(words[0]!) as Scene);
else if (role === 'clients') await connect(words[0]!, Number(words[1]), JSON.parse(words[2]!) as string[]);
else for (const scene of scenes) await measure(scene);

/** The server's process: fills the rooms with walkers, then times its ticks when asked. */
async function serve(scene: Scene): Promise<void> {
  const collisions = Array.from({ length: 150 }, (_, at) => ({
    x: (at * 37) % 80,
    y: (at * 61) % 80,
    w: 3,
    h: 1,
    v: 1,
  }));
  const plaza = { tileSize: 128, defaultPlace: { x: 40, y: 40 }, collisions };
  const stored = Object.fromEntries(namesOf(scene).map((id) => [`rooms/${id}`, { ...plaza, id }]));
  const { port, rooms } = await startGameServer(fakeBackend(stored), HERE);
  for (const id of namesOf(scene)) {
    const room = (await rooms.open(id))!;
    for (let walker = 0; walker < scene.walkers; walker++) {
      const user = room.enter(
        { uid: `walker-${walker}`, name: `Walker ${walker}`, avatar: '', skills: [] },
        { x: 0, y: 0 },
      );
      user.addBehaviour(() => {
        if (user.walking) return;
        user.walkTo({ x: Math.floor(Math.random() * 80), y: Math.floor(Math.random() * 80) }, { speed: 2 });
      });
    }
  }

  const tick = rooms.tick.bind(rooms);
  /** After so many turns each room has had one. */
  const turnsOfTick = Math.min(BEATS, scene.rooms);
  let times: number[] = [];
  let worked: number[] = [];
  let turns: number[] = [];
  let beats = 0;
  rooms.tick = () => {
    // Asking for the processor's time takes a tenth of a tick.
    const isWeighed = Math.floor(beats / turnsOfTick) % WEIGHED === 0;
    const before = isWeighed ? process.cpuUsage() : undefined;
    const start = performance.now();
    tick();
    const took = performance.now() - start;
    const { user, system } = before ? process.cpuUsage(before) : { user: 0, system: 0 };
    turns.push(took);
    if (beats++ % turnsOfTick === 0) {
      times.push(0);
      if (isWeighed) worked.push(0);
    }
    times[times.length - 1]! += took;
    worked[worked.length - 1]! += (user + system) / 1000;
  };
  let before = process.cpuUsage();
  let since = performance.now();
  process.on('message', (wish) => {
    if (wish === 'report') {
      const { user, system } = process.cpuUsage(before);
      const cpu = (user + system) / 1000 / (performance.now() - since);
      const [p50 = 0, p95 = 0, slowest = 0] = shares(times, 0.5, 0.95, 1);
      const tick = { p50, p95, slowest, worked: shares(worked, 0.95)[0]! };
      const turn = shares(turns, 0.95)[0]!;
      process.send!({ tick, turn, ticks: times.length, cpu } satisfies Measured);
    }
    [times, worked, turns, beats] = [[], [], [], 0];
    before = process.cpuUsage();
    since = performance.now();
  });
  process.send!(port);
}

function namesOf({ rooms }: Scene): string[] {
  return Array.from({ length: rooms }, (_, at) => `room-${at}`);
}

function shares(values: number[], ...parts: number[]): number[] {
  const sorted = values.toSorted((a, b) => a - b);
  return parts.map((part) => sorted[Math.floor((sorted.length - 1) * part)]!);
}

/** A process of clients, one in each of the rooms named. */
async function connect(port: string, first: number, rooms: string[]): Promise<void> {
  let bytes = 0;
  const isTogether = rooms.every((room) => room === rooms[0]);
  let arrivals: Arrivals | undefined;
  const bots = rooms.map((room, at) => {
    const options = { address: `ws://127.0.0.1:${port}`, room, token: `bot-${first + at}` };
    const stays =
      isTogether && at < TOGETHER ? { x: 12.5 + (at % 3), y: 12.5 + Math.floor(at / 3) } : undefined;
    const received = (message: Uint8Array) => {
      bytes += message.length;
      arrivals?.hear(at, message);
    };
    return new GameBot({ ...options, stays, received }, () => {
      throw new Error('The server dropped a connection.');
    });
  });
  await Promise.all(bots.map((bot) => bot.enter()));
  if (isTogether) arrivals = new Arrivals(rooms.length, (seat) => bots[0]!.sit(seat));
  process.on('message', (wish) => {
    if (wish === 'report')
      process.send!({
        bytes,
        seen: Math.min(...bots.map(({ others }) => others)),
        beside: arrivals?.median(1, TOGETHER),
        afar: arrivals?.median(TOGETHER),
      } satisfies Received);
    bytes = 0;
    arrivals?.begin();
  });
  process.send!('here');
}

async function measure(scene: Scene): Promise<void> {
  const start = async (...args: string[]): Promise<[ChildProcess, unknown]> => {
    const child = fork(fileURLToPath(import.meta.url), args);
    return [child, (await once(child, 'message'))[0]];
  };
  const [server, port] = await start('server', JSON.stringify(scene));
  const people = namesOf(scene).flatMap((room) => Array.from({ length: scene.connected }, () => room));
  const crowds: ChildProcess[] = [];
  for (let first = 0; first < people.length; first += CLIENTS_A_PROCESS) {
    const rooms = JSON.stringify(people.slice(first, first + CLIENTS_A_PROCESS));
    crowds.push((await start('clients', String(port), String(first), rooms))[0]);
  }
  const other = scene.isCompared ? await GameBeside.start(scene.walkers, scene.connected) : undefined;
  await pause(4000);

  const all = [server, ...crowds];
  other?.begin();
  all.forEach((child) => child.send('begin'));
  await pause(SECONDS * 1000);
  const reports = all.map(async (child) => {
    const answer = once(child, 'message');
    child.send('report');
    return (await answer)[0] as unknown;
  });
  const compared = other?.report();
  const [measured, ...received] = (await Promise.all(reports)) as [Measured, ...Received[]];
  all.forEach((child) => child.kill());
  report(scene, measured, received);
  if (other) compare(measured.cpu, received[0]!, await compared!);
}

function compare(ours: number, { beside = NaN, afar = NaN }: Received, theirs: Compared): void {
  const later = beside / theirs.arrival;
  const isLate = !(later <= LIMITS.timesArrival);
  if (isLate) process.exitCode = 1;
  console.log(
    `  what somebody does is heard beside them after ${beside.toFixed(0)} ms, ${later.toFixed(2)} of the ${theirs.arrival.toFixed(0)} ms of colyseus (at most ${LIMITS.timesArrival}${isLate ? ', MISSED' : ''}), and further away after ${afar.toFixed(0)} ms`,
  );
  const times = ours / theirs.cpu;
  const isBad = !(times <= LIMITS.timesOther);
  if (isBad) process.exitCode = 1;
  console.log(
    `  processor time beside colyseus, which shows ${theirs.seen}: ${times.toFixed(2)} of its ${(theirs.cpu * 100).toFixed(0)} % of one core (at most ${LIMITS.timesOther}${isBad ? ', MISSED' : ''})`,
  );
}

function report(scene: Scene, { tick, turn, ticks, cpu }: Measured, received: Received[]): void {
  const clients = scene.rooms * scene.connected;
  const kilobytes = received.reduce((sum, { bytes }) => sum + bytes, 0) / 1024 / clients / SECONDS;
  const seen = Math.min(...received.map((one) => one.seen));
  const ms = (value: number) => `${value.toFixed(1)} ms`;
  console.log(`${scene.title}; everybody is shown ${seen} of them`);
  console.log(
    `  tick: median ${ms(tick.p50)}, p95 ${ms(tick.p95)} (at most ${LIMITS.tick}), slowest ${ms(tick.slowest)}; the processor worked ${ms(tick.worked)} (p95); in one piece ${ms(turn)} (p95)`,
  );
  console.log(
    `  updates: ${(ticks / SECONDS).toFixed(1)} a second; server: ${(cpu * 100).toFixed(0)} % of one core`,
  );
  console.log(`  to each client: ${kilobytes.toFixed(1)} KB/s (at most ${LIMITS.kilobytes})`);
  const everybody = scene.connected + scene.walkers;
  if (tick.p95 > LIMITS.tick || kilobytes > LIMITS.kilobytes || seen < everybody) process.exitCode = 1;
}
