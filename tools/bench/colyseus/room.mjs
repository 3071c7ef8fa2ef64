/**
 * The same crowd on a widely used game server, for comparison: `server <movers>` moves them and tells their processor
 * time, `clients <address> <count>` looks on. Both answer `begin` and `report` like the processes of `game.ts`.
 */
import { performance } from 'node:perf_hooks';
import { setInterval } from 'node:timers';
import { Room, Server, matchMaker } from '@colyseus/core';
import { Encoder, schema } from '@colyseus/schema';
import { WebSocketTransport } from '@colyseus/ws-transport';
import { Client } from 'colyseus.js';

Encoder.BUFFER_SIZE = 64 * 1024;

const TICK = 50;
const SIDE = 80;
/** Tiles a second. */
const SPEED = 2;
/** Milliseconds until somebody chooses another place. */
const STROLL = 4000;

/** Milliseconds between two things that the first client does: in time with no server. */
const EVERY = 437;

const Mover = schema({ x: 'float32', y: 'float32', direction: 'string', seat: 'string' }, 'Mover');
const Crowd = schema({ movers: { map: Mover } }, 'Crowd');

class Square extends Room {
  ways = new Map();

  onCreate({ movers }) {
    this.onMessage('go', ({ sessionId }, to) => this.ways.set(sessionId, to));
    this.onMessage('sit', ({ sessionId }, seat) => {
      this.state.movers.get(sessionId).seat = seat;
    });
    this.state = new Crowd();
    this.patchRate = TICK;
    for (let i = 0; i < movers; i += 1) this.add(`walker-${i}`);
    this.setSimulationInterval((passed) => this.step(passed), TICK);
  }

  onJoin({ sessionId }) {
    this.add(sessionId);
  }

  add(id) {
    const mover = new Mover();
    Object.assign(mover, { x: SIDE / 2, y: SIDE / 2, direction: '', seat: '' });
    this.state.movers.set(id, mover);
  }

  /** Each goes straight to a place, and then to another. */
  step(passed) {
    const way = (SPEED * passed) / 1000;
    for (const [id, mover] of this.state.movers) {
      let to = this.ways.get(id);
      if (!to) {
        to = { x: Math.random() * SIDE, y: Math.random() * SIDE };
        this.ways.set(id, to);
        mover.direction = (to.y < mover.y ? 'N' : 'S') + (to.x < mover.x ? 'W' : 'E');
      }
      const [x, y] = [to.x - mover.x, to.y - mover.y];
      const far = Math.hypot(x, y);
      if (far <= way) this.ways.delete(id);
      const part = Math.min(1, way / (far || 1));
      mover.x += x * part;
      mover.y += y * part;
    }
  }
}

const [role, ...words] = process.argv.slice(2);
if (role === 'server') await serve(Number(words[0]));
else await lookOn(words[0], Number(words[1]));

async function serve(movers) {
  const transport = new WebSocketTransport({ pingInterval: 0 });
  const server = new Server({ transport, greet: false, gracefullyShutdown: false });
  server.define('square', Square);
  await server.listen(0, '127.0.0.1');
  await matchMaker.createRoom('square', { movers });
  let before = process.cpuUsage();
  let since = performance.now();
  process.on('message', (wish) => {
    const { user, system } = process.cpuUsage(before);
    if (wish === 'report') process.send({ cpu: (user + system) / 1000 / (performance.now() - since) });
    before = process.cpuUsage();
    since = performance.now();
  });
  process.send(transport.server.address().port);
}

async function lookOn(port, count) {
  const rooms = await Promise.all(
    Array.from({ length: count }, () => new Client(`ws://127.0.0.1:${port}`).join('square')),
  );
  // Each chooses another place now and then, as the people of our own crowd do.
  const anywhere = () => ({ x: Math.random() * SIDE, y: Math.random() * SIDE });
  for (const room of rooms) setInterval(() => room.send('go', anywhere()), STROLL);
  const arrivals = listen(rooms);
  process.on('message', (wish) => {
    const arrival = arrivals.sort((a, b) => a - b)[arrivals.length >> 1];
    if (wish === 'report')
      process.send({ arrival, seen: Math.min(...rooms.map(({ state }) => state.movers?.size ?? 0)) });
    arrivals.length = 0;
  });
  process.send('here');
}

/** Milliseconds until each of the others hears that the first sits another way. */
function listen([sitter, ...others]) {
  const times = [];
  const waiting = new Set();
  let [seat, since] = [0, 0];
  for (const room of others)
    room.onStateChange(({ movers }) => {
      if (!waiting.has(room) || movers.get(sitter.sessionId)?.seat !== String(seat)) return;
      waiting.delete(room);
      times.push(performance.now() - since);
    });
  setInterval(() => {
    seat += 1;
    since = performance.now();
    for (const room of others) waiting.add(room);
    sitter.send('sit', String(seat));
  }, EVERY);
  return times;
}
