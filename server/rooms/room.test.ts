/*
 * Plays rooms through on a clock that stands still until a test moves it. `beforeEach` makes new
 * `rooms` and opens the room `r`, while the fake backend with its stored records is shared by all
 * tests. Most tests let people in with `visitor`, which sends the encoded messages of a page, then
 * give commands, let time go by with `pass` and look at the bodies in the room or at the kinds of
 * message that a line received. Others call the room directly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Kind, encodeCommand, encodeHello } from '../../src/engine/core/network/messages';
import type { Value } from '../../src/engine/core/network/values';
import { commandNames, type PageCommands } from '../../src/game/commands';
import { writeStanding } from '../../src/game/standing';
import { WALK_SPEED } from '../../src/game/walker';
import type { Person } from './bodies/user';
import type { Room } from './room';
import { BEATS, Rooms } from './rooms';
import { fakeBackend } from './testing/backend';
import { Visitor } from './visitor';

/**
 * The one blocked tile, at 14/10, lies in the row of the entry at 10/10. Whoever walks right from
 * there meets it, and it also serves as the bench.
 */
const ROOM = {
  id: 'r',
  tileSize: 40,
  defaultPlace: { x: 10, y: 10 },
  collisions: [{ x: 14, y: 10, w: 1, h: 1, v: 1 }],
};
const NPC = {
  objectId: '1',
  kind: 'npc',
  position: { x: 20, y: 20 },
  param: { nid: 'troll', hostile: true, hitPoints: 4 },
};
/**
 * `r` and `arena` differ in `combat` alone: without it `nearest` finds nobody, so the same hostile
 * troll attacks by itself only in the arena. The ring has tiles of size 1 and a 3D background, and
 * its troll has 40 hit points, enough to outlast several blows.
 */
const backend = fakeBackend({
  'rooms/r': ROOM,
  'roomObjects/r/itens/1': NPC,
  'rooms/arena': { ...ROOM, id: 'arena', combat: true },
  'roomObjects/arena/itens/1': NPC,
  'rooms/ring': {
    id: 'ring',
    tileSize: 1,
    defaultPlace: { x: 0, y: 14 },
    background3d: [{ id: 0 }],
    combat: true,
  },
  'roomObjects/ring/itens/1': {
    ...NPC,
    position: { x: 4.6, y: 9.8 },
    param: { ...NPC.param, hitPoints: 40, radius: 2 },
  },
});

/**
 * The rooms and visitors read this variable through a function, so a new value counts at once for
 * all of them.
 */
let now: number;
let rooms: Rooms;
let room: Room;
// Two tests fix `Math.random`, which would otherwise stay fixed for those after them.
afterEach(() => vi.restoreAllMocks());

beforeEach(async () => {
  now = 1000;
  rooms = new Rooms(backend, () => now);
  room = (await rooms.open('r'))!;
  // A page that takes everything and does nothing. As it is never `behind`, it gets changes and
  // not the whole picture, and one test puts its own `show` here to listen in.
  room.watchers.add({
    uid: '',
    behind: false,
    toldAt: 0,
    acts: false,
    show: () => {},
    showAll: () => {},
    hear: () => {},
    dismiss: () => {},
  });
});

/**
 * Ticks once for every 10 ms, so `pass(50)` makes five ticks. Time that has to go by in one leap
 * is added to `now` directly instead.
 */
const pass = (milliseconds: number) => {
  for (const end = now + milliseconds; now < end;) {
    now += 10;
    rooms.tick();
  }
};
const person = (uid: string): Person => ({ uid, name: uid, avatar: '', skills: [] });

/** A visitor whose line a test can clog. */
async function visitor(uid: string, room = 'r') {
  // What a test sees of the connection: the first byte of each message, which is its kind, and
  // whether it was closed. Raising `waiting` makes the page look slow.
  const line = { kinds: [] as Kind[], waiting: 0, closed: false };
  const transport = {
    send: (message: Uint8Array) => void line.kinds.push(message[0]! as Kind),
    // Short ones have two bytes before them.
    sendFrame: (frame: Uint8Array) => void line.kinds.push(frame[frame[1] === 126 ? 4 : 2]! as Kind),
    close: () => void (line.closed = true),
    get waiting() {
      return line.waiting;
    },
  };
  const visitor = new Visitor({
    transport,
    backend,
    rooms,
    caller: Promise.resolve({ uid, guest: false }),
    now: () => now,
  });
  visitor.receive(encodeHello(''));
  const send = (name: keyof PageCommands, payload: Value) =>
    visitor.receive(encodeCommand(commandNames.indexOf(name), payload));
  send('playerEntity', { room });
  // The caller is a promise, so the user appears only after pending work has run, and real time
  // has to pass for that, not the clock of the test.
  await vi.waitFor(() => expect(visitor.user).toBeTruthy(), { interval: 1 });
  pass(50);
  // Forgets what entering brought, so tests count only what comes later.
  line.kinds.length = 0;
  return { line, visitor, send };
}

test('a slow page is spared changes, catches up at once, and is let go when it never does', async () => {
  const [slow, stuck, quick] = [await visitor('slow'), await visitor('stuck'), await visitor('quick')];
  // Those who came first have also been told of the later ones entering.
  [slow, stuck, quick].forEach(({ line }) => (line.kinds.length = 0));
  // Nothing is really queued: the lines only claim that a million bytes wait.
  slow.line.waiting = stuck.line.waiting = 1e6;
  const turnAround = () => {
    for (const key of ['Right', 'Left'] as const) {
      quick.send(`playerControl${key}Down`, undefined);
      pass(50);
      quick.send(`playerControl${key}Up`, undefined);
      pass(50);
    }
  };
  // Five turns of four times 50 ms make one second, in which the quick page hears of more than 15
  // messages and the clogged ones of none.
  for (let turn = 0; turn < 5; turn++) turnAround();
  expect([slow.line.kinds, stuck.line.kinds]).toEqual([[], []]);
  expect(quick.line.kinds.length).toBeGreaterThan(15);
  slow.line.waiting = 0;
  turnAround();
  // The whole picture has to come first, since the changes build on it and this page missed many.
  expect(slow.line.kinds.slice(0, 2)).toEqual([Kind.StreamAll, Kind.StreamChanges]);
  pass(15_000);
  expect([slow.line.closed, stuck.line.closed, quick.line.closed]).toEqual([false, true, false]);
});

test('a step that comes late brings everybody as far as pages have walked them meanwhile, but through no wall', async () => {
  const [{ visitor: ana, send }, { visitor: rui }] = [await visitor('ana'), await visitor('rui')];
  const late = () => {
    // A single leap of 800 ms, below the `LONGEST_DELAY` of the room, so `walkOn` makes up for it
    // in several short steps. With one long step Rui could land beyond the wall.
    now += 800;
    for (let beat = 0; beat < BEATS; beat++) rooms.tick();
  };
  rui.user!.putOn({ x: 13, y: 10 });
  rui.user!.steer('right', true, undefined);
  // Two rows below the wall, so that nothing stops her.
  ana.user!.putOn({ x: 10, y: 12 });
  send('playerControlRightDown', undefined);
  late();
  expect(ana.user!.place.x).toBeCloseTo(10.5 + 0.8 * WALK_SPEED, 0);
  // The blocked tile reaches from 14 to 15, so a larger x would mean that he came through.
  expect(rui.user!.place.x).toBeLessThan(15);
});

test('an NPC wanders once a minute, chases who strikes it, and goes home when beaten', async () => {
  // Where it wanders to is drawn: always the same corner here.
  vi.spyOn(Math, 'random').mockReturnValue(0.9);
  const troll = room.npc('troll')!;
  const home = { ...troll.place };
  pass(59_000);
  expect(troll.place).toEqual(home);
  pass(15_000);
  expect(troll.place).not.toEqual(home);
  expect(Math.hypot(troll.place.x - home.x, troll.place.y - home.y)).toBeLessThan(6);

  const { visitor: hero, send } = await visitor('hero');
  const blow = { uid: 'troll', hp: 3, stam: 0.6, foe: false };
  send('sendDamage', blow);
  // The hero still stands at the entry, far from the troll, and a blow from there doesn't count.
  expect(troll.hitPoints).toBe(4);
  hero.user!.putOn({ x: Math.floor(troll.place.x), y: Math.floor(troll.place.y) });
  send('sendDamage', blow);
  // 4 hit points less 3. The next blow that lands beats the troll, which shows below as all 4
  // being back.
  expect(troll.hitPoints).toBe(1);
  hero.user!.putOn({ x: 30, y: 30 });
  pass(8000);
  // It stops beside its enemy.
  expect(Math.hypot(troll.place.x - 30.5, troll.place.y - 30.5)).toBeLessThan(1.6);
  send('sendDamage', blow);
  expect(troll.hitPoints).toBe(4);
  pass(10_000);
  expect(Math.hypot(troll.place.x - home.x, troll.place.y - home.y)).toBeLessThan(6);
});

test('where people fight, a hostile NPC goes for whoever comes near, and lets them go at the entry', async () => {
  const arena = (await rooms.open('arena'))!;
  // This room was opened without a visitor, so it gets a watcher of its own.
  arena.watchers.add({
    uid: '',
    behind: false,
    toldAt: 0,
    acts: false,
    show() {},
    showAll() {},
    hear() {},
    dismiss() {},
  });
  const troll = arena.npc('troll')!;
  const user = arena.enter(person('ana'), { x: 10, y: 10 });
  const apart = () => Math.hypot(troll.place.x - user.place.x, troll.place.y - user.place.y);
  // Three tiles from the troll's tile at 20/20, near enough to be noticed.
  user.putOn({ x: 23, y: 20 });
  pass(3000);
  expect(apart()).toBeLessThan(2);
  user.putOn({ x: 26, y: 24 });
  pass(4000);
  expect(apart()).toBeLessThan(2);
  // The entry, where `isSafe` holds and `nearest` passes the user over.
  user.putOn({ x: 10, y: 10 });
  pass(6000);
  expect(apart()).toBeGreaterThan(5);
});

test('in a 3D room pages say where people are, who get there on foot, and fight only on the sand', async () => {
  // Nobody wanders off between two blows.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const [ana, rui] = [await visitor('ana', 'ring'), await visitor('rui', 'ring')];
  const troll = ana.visitor.room!.npc('troll')!;
  const [user, other] = [ana.visitor.user!, rui.visitor.user!];
  const far = () => Math.hypot(troll.place.x - user.place.x, troll.place.y - user.place.y);
  const go = async (x: number, y: number, milliseconds: number) => {
    ana.send('updateUserStatus', { location: { x, y } });
    // Lets pending work finish, so the new place is known before the clock goes on.
    await new Promise((resolve) => setImmediate(resolve));
    pass(milliseconds);
  };
  // Whoever says to be 30 m away is on the way there.
  await go(0.5, -15.5, 1000);
  // She starts at 14.5 and claims -15.5. After one second she has covered less than 6.5 of those
  // 30.
  expect(user.place.y).toBeGreaterThan(8);
  const home = { ...troll.place };
  await go(0.4, 9.8, 5000);
  // She has arrived, but beside the sand, so the troll hasn't stirred.
  expect([user.place.x, troll.place]).toEqual([expect.closeTo(0.4), home]);
  const strike = () => ana.send('sendDamage', { uid: 'troll', hp: 4, stam: 0.1, foe: false });
  await go(3, 9.8, 4000);
  // At x = 3 she stands on the sand and the troll, whose `radius` is 2, has come up to her.
  expect(far()).toBeLessThan(2.2);
  strike();
  expect(troll.hitPoints).toBe(36);
  // From beside the sand nobody strikes, is struck or followed.
  await go(0.9, 9.8, 1500);
  strike();
  ana.send('sendDamage', { uid: 'ana', hp: 1, stam: 0, foe: true });
  expect([troll.hitPoints, user.hitPoints]).toEqual([36, 100]);
  pass(5000);
  expect(far()).toBeGreaterThan(1.5);
  // People leave each other alone.
  other.follow(user.place);
  pass(3000);
  // The same message as Ana's own, but sent by Rui about her: it takes nothing from her.
  rui.send('sendDamage', { uid: 'ana', hp: 1, stam: 0, foe: true });
  expect(user.hitPoints).toBe(100);

  await go(3, 9.8, 4000);
  user.hitPoints = 1;
  ana.send('sendDamage', { uid: 'ana', hp: 1, stam: 0, foe: true });
  // The last hit point is gone, so she starts again with all 100 in the middle of the entry tile
  // 0/14.
  expect([user.hitPoints, user.place]).toEqual([100, { x: 0.5, y: 14.5 }]);
});

test('who walks into a wall in a cell of the map is put back on the cell', async () => {
  const { visitor: walker, send } = await visitor('walker');
  send('onChangeStreamRoom', { room: 'r', roundX: 12, roundY: 10 });
  expect(walker.user!.place).toEqual({ x: 12.5, y: 10.5 });
  send('playerControlRightDown', 0);
  pass(700);
  // After 700 ms he is still on his way to the wall at 14, and within the next 300 he is put back.
  expect(walker.user!.place.x).toBeGreaterThan(13.5);
  pass(300);
  expect(walker.user!.place).toEqual({ x: 12.5, y: 10.5 });
  expect(walker.user!.direction).toBe('stop');
});

test('a page puts its user on a tile, beside a wall or onto a bench, from which keys lead away again', async () => {
  const { visitor: guest, send } = await visitor('ana');
  const user = guest.user!;
  const go = async (change: PageCommands['updateUserStatus']) => {
    send('updateUserStatus', change);
    await new Promise((resolve) => setImmediate(resolve));
    pass(2000);
    return user.place;
  };
  expect(await go({ location: { x: 12.25, y: 10.75 } })).toEqual({ x: 12.25, y: 10.75 });
  const bench = { x: 14.5, y: 10.5 };
  // The bench is the blocked tile: a plain location doesn't lead onto it, the same one with a
  // sitting pose does.
  expect(await go({ location: bench })).not.toEqual(bench);
  expect(await go({ location: bench, state: 'sitNW' })).toEqual(bench);
  expect(user.direction).toBe('sitNW');
  // The same walls once more. `replaceGround` moves only those who weren't on a blocked tile
  // before, so whoever sits stays seated.
  room.replaceGround(room.stored.blocked);
  expect(user.direction).toBe('sitNW');
  send('playerControlRightDown', undefined);
  pass(1500);
  expect(user.place.x).toBeGreaterThan(16);
});

test('whoever is passed over on their way turns, arrives and speaks as soon as one who is woken at each step', async () => {
  const [ana, bia] = [await visitor('ana'), await visitor('bia')];
  const [rests, woken] = [ana.visitor.user!, bia.visitor.user!];
  // Both take the same way from the same entry. Only `woken` is woken at each step, so any
  // difference comes from resting.
  for (const user of [rests, woken]) user.walkTo({ x: 17, y: 12 }, { speed: 2 });
  let rested = 0;
  const poses = new Set<string>();
  for (let step = 0; step < 100; step++) {
    pass(50);
    woken.wake();
    rested += Number(rests.resting);
    poses.add(rests.direction);
    expect(rests.direction).toBe(woken.direction);
    expect(rests.place.x).toBeCloseTo(woken.place.x, 6);
    expect(rests.place.y).toBeCloseTo(woken.place.y, 6);
  }
  expect(rested).toBeGreaterThan(70);
  // A set keeps the order in which poses first appeared, so this checks their sequence too.
  expect([...poses]).toEqual(['SE', 'S', 'PSE']);
  expect(rests.place).toEqual({ x: 17.5, y: 12.5 });

  bia.line.kinds.length = 0;
  // Ana has arrived and rests, yet what she says must reach Bia with the next 50 ms.
  ana.send('updateUserStatus', { speech: 'wave' });
  await new Promise((resolve) => setImmediate(resolve));
  pass(50);
  expect(bia.line.kinds).toContain(Kind.StreamChanges);
});

test('who arrives while the server is held up is told of with the step that makes up for it', () => {
  const told: string[] = [];
  const [page] = room.watchers;
  // `latin1` turns each byte into one character, so the pose can be searched for as text.
  page!.show = (changes) => void told.push(changes.toString('latin1'));
  // 0/0 is no entrance, so she starts at the default 10/10. Two tiles at speed 2 take a second: at
  // 900 ms she still walks, at 1500 she has arrived.
  room.enter(person('ana'), { x: 0, y: 0 }).walkTo({ x: 12, y: 10 }, { speed: 2 });
  pass(900);
  expect(told.join()).not.toContain('PSE');
  now += 600;
  for (let beat = 0; beat < BEATS; beat++) rooms.tick();
  // The late step is made of several, of which only the last is told. `walkOn` wakes everybody for
  // it, or her arrival would be passed over.
  expect(told.at(-1)).toContain('PSE');
});

test('a user on two pages has one figure, which both steer and which stays until the last of them closes', async () => {
  const [first, second] = [await visitor('ana'), await visitor('ana')];
  // Read after both have entered, because `enter` replaces the body of a user who is here already.
  const { x } = room.users.get('ana')!.place;
  first.send('playerControlRightDown', undefined);
  pass(1000);
  expect(room.users.get('ana')!.place.x).toBeGreaterThan(x + 1);
  second.visitor.leave();
  expect(room.users.size).toBe(1);
  first.visitor.leave();
  expect(room.users.size).toBe(0);
});

test('a blocked entry moves aside, and new walls push people off', () => {
  room.replaceGround([{ x: 10, y: 10 }]);
  const user = room.enter(person('ana'), { x: 500, y: 500 });
  const tile = room.ground.tileOf(user.translation);
  // The larger of the two distances is 1 for all eight neighbours, so any tile next to the blocked
  // entry will do.
  expect(Math.max(Math.abs(tile.x - 10), Math.abs(tile.y - 10))).toBe(1);
  // Covers the tiles 9 to 11 both ways, the entry with all its neighbours, so the user's tile is
  // blocked wherever it was.
  room.replaceGround([{ x: 9, y: 9, width: 3, height: 3 }]);
  expect(room.ground.tileOf(user.translation)).not.toEqual(tile);
});

test('an NPC that was moved in the store stands at its new place, one that was taken away is gone', () => {
  const troll = room.npc('troll')!;
  const { stored } = room;
  // A new object with the same contents: `dropChanged` compares them as JSON, so the body stays
  // the very same one.
  room.refresh({ ...stored });
  expect(room.npc('troll')).toBe(troll);
  // The old body is dropped, and `npc` makes a new one in the middle of tile 5/6 when asked.
  room.refresh({ ...stored, objects: [{ ...NPC, position: { x: 5, y: 6 } }] });
  expect(room.npc('troll')?.place).toEqual({ x: 5.5, y: 6.5 });
  room.refresh({ ...stored, objects: [] });
  expect(room.npc('troll')).toBeUndefined();
});

test('where a page says that its user stands is shown to the others in 3D rooms, and nothing else as that', async () => {
  const [deep, flat] = [await visitor('ana', 'ring'), await visitor('rui', 'r')];
  const told = async ({ send, visitor: { user } }: typeof deep, standing: string) => {
    send('updateUserStatus', { standing });
    await new Promise((resolve) => setImmediate(resolve));
    return user!.streamSectionData('standing');
  };
  const place = writeStanding({ x: 1, y: -2.5, z: 0, yaw: 3, space: '0', hasShell: false });
  expect([await told(deep, place), await told(flat, place)]).toEqual([place, '']);
  // With something added the text is no standing any more, and the earlier one isn't kept in its
  // stead.
  expect(await told(deep, `${place}¬x`)).toBe('');
});
