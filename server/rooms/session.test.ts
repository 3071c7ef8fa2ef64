/*
 * Drives a real game server on a fake backend through the pages of several people and checks what
 * each page is told. One server and one room, `plaza`, serve all tests, so a page left connected
 * can still be seen by the next test. Tests send a command on one page and wait with `until` for
 * its effect on another. To show that something did not happen, they send a harmless command after
 * it and wait for that one. Positions go in as tiles and come back as pixels.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startGameServer, type GameServer } from '.';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { HERE, fakeBackend } from './testing/backend';
import { Page } from './testing/page';

/**
 * Ana owns the room, and the tests on muting and volume rest on that. A tile is 40 wide and people
 * stand in its middle, so the default place 5 is seen at 5 * 40 + 20 = 220. The wall on tile (5,
 * 3) lies two tiles above it, from 120 to 160.
 */
const ROOM = {
  id: 'plaza',
  tileSize: 40,
  nonisometric: true,
  combat: true,
  user: 'ana',
  defaultPlace: { x: 5, y: 5 },
  collisions: [{ x: 5, y: 3, w: 1, h: 1, v: 1 }],
};
/**
 * Name, place and texture here differ from what the pages claim further down, so a test can tell
 * which of them the server took.
 */
const OBJECTS = {
  'roomObjects/plaza/itens/1': {
    objectId: '1',
    kind: 'npc',
    name: 'Guia',
    position: { x: 9, y: 9 },
    param: { nid: 'guide' },
  },
  'roomObjects/plaza/itens/2': { objectId: '2', kind: 'ball', texture: 'ball', position: { x: 6, y: 5 } },
};

let server: GameServer;
/**
 * A function, because the port is known only once `beforeAll` has run.
 */
const address = () => `ws://127.0.0.1:${server.port}`;
const pages: Page[] = [];
const enter = async (uid: string, room = 'plaza') => {
  const page = new Page();
  // Kept before entering, so that a page whose entry fails is stopped at the end as well.
  pages.push(page);
  return page.enter(address(), uid, room);
};

beforeAll(async () => {
  const people = {
    'users/ana': { full_name: 'Ana Lima', avatar: 'ana.png' },
    'users/rui': { full_name: 'Rui' },
    [`events/${DEFAULT_WORLD}`]: { banned: ['zeca'] },
  };
  // The ban lies with the default world, whose record is followed for each stored room.
  server = await startGameServer(fakeBackend({ 'rooms/plaza': ROOM, ...OBJECTS, ...people }), HERE);
});
afterAll(async () => {
  // Some tests leave pages connected, such as Rui's in the first one.
  pages.forEach(({ network }) => network.stop());
  await server.close();
});

test('two people meet, one walks, and both see the same', async () => {
  const ana = await enter('ana');
  const rui = await enter('rui');
  // Nothing waits here: the answer must have been heard by the time `enter` resolves.
  const answer = ana.heard.find(({ name }) => name === 'playerEntity')!.payload as { id: string };
  expect(answer).toEqual({ id: ana.find('ana')!.announced.id, avatar: 'ana.png', x: 5, y: 5 });
  const seenByRui = await rui.until(() => rui.find('ana'));
  expect(seenByRui.announced).toMatchObject({
    classId: 'CharacterContainer',
    parentId: 'plazaforegroundMap',
    createData: [answer.id, 'Ana Lima', 'ana'],
  });

  ana.network.send('playerControlToTile', { x: 7, y: 5, sit: 'sitSE', r: true });
  // Tile 7 is 7 * 40 + 20 = 300. Direction and place are awaited together, since the seat counts
  // only on arrival.
  await rui.until(() => seenByRui.texts.direction === 'sitSE' && seenByRui.x === 300);
  expect(seenByRui.directions).toEqual(['stop', 'E', 'sitSE']);
  await ana.until(() => ana.find('ana')!.x === 300);
  expect(seenByRui.y).toBe(220);

  ana.network.send('updateUserStatus', { action: 'sleep', keepit: true });
  await rui.until(() => seenByRui.texts.action === 'sleep');
  // Ana sent no name. The server adds who she is from the stored record.
  expect(rui.heard.find(({ name }) => name === 'updateUserStatus')?.payload).toMatchObject({
    uid: 'ana',
    id: answer.id,
    full_name: 'Ana Lima',
    action: 'sleep',
  });
  ana.network.stop();
  await rui.until(() => !rui.find('ana'));
});

test('a key walks until it is let go, and a wall turns the walker back', async () => {
  const rui = await enter('rui');
  const own = rui.find('rui')!;
  rui.network.send('playerControlRightDown');
  // From 220 she must pass 240, half a tile, before the key is let go, so a mere turn on the spot
  // doesn't pass.
  await rui.until(() => own.texts.direction === 'E' && own.x > 240);
  rui.network.send('playerControlRightUp');
  await rui.until(() => own.texts.direction === 'PE');
  rui.network.send('playerControlToTile', { x: 5, y: 5 });
  await rui.until(() => own.x === 220 && own.texts.direction === 'PW');
  rui.network.send('playerControlUpDown');
  // Waits until the walker has come back more than 20 from the highest point reached; y grows
  // downwards.
  await rui.until(() => own.texts.direction === 'stop' && own.y > Math.min(...own.heights) + 20);
  // 140 is the middle of the wall's tile (3 * 40 + 20), which the walker must not reach.
  expect(Math.min(...own.heights)).toBeGreaterThan(140);
  rui.network.stop();
});

test('NPCs and balls come from the stored room, once, whoever asks', async () => {
  const [ana, rui] = [await enter('ana'), await enter('rui')];
  // Both ask for the same things, so one made per request would show up twice in the list of
  // classes below.
  for (const { network } of [ana, rui]) {
    network.send('npcEntity', {
      nid: 'guide',
      room: 'plaza',
      initPos: { x: 1, y: 1 },
      name: 'Mallory',
      hostile: true,
    });
    // No stored object has this `nid`, so nothing may appear for it.
    network.send('npcEntity', { nid: 'nobody', room: 'plaza', initPos: { x: 1, y: 1 } });
    network.send('ballEntity', { bid: '2', texture: 'other', initPos: { x: 1, y: 1 }, room: 'plaza' });
  }
  const ball = await rui.until(() => rui.heard.some(({ name }) => name === 'ballEntity') && rui.find('2'));
  expect(ball.announced.createData).toEqual([ball.announced.id, '2', 'ball']);
  // The stored tile 9 gives 9 * 40 + 20 = 380; the place asked for would have given 60.
  expect(rui.find('guide')).toMatchObject({ x: 380, y: 380 });
  expect((rui.find('guide')!.announced.createData as unknown[])[1]).toBe('Guia');
  expect([...rui.seen.values()].map(({ announced }) => announced.classId).sort()).toEqual([
    'BallContainer',
    'CharacterContainer',
    'CharacterContainer',
    'NPCContainer',
  ]);

  rui.network.send('touchMe', { bid: '2', x: 8.5, y: 5.5, spd: 999 });
  // A ball's place is taken as it is, without half a tile added: 8.5 * 40 = 340.
  await ana.until(() => ana.find('2')!.x === 340);
  [ana, rui].forEach(({ network }) => network.stop());
});

test('a blow counts once in its time, and only if the rules can give it', async () => {
  const [ana, rui] = [await enter('ana'), await enter('rui')];
  const strike = (hp: number) => ana.network.send('sendDamage', { uid: 'rui', hp, stam: 0.5, foe: true });
  // Only one blow of 4 may count: the others are too strong, negative or too soon after it. A
  // second one would leave 92 instead of 96.
  [400, -5, 4.1, 4, 4, 4].forEach(strike);
  await rui.until(() => rui.find('rui')!.texts.hitPoints === '96');
  // Sent on the same line after the blows, so once Rui sees it, a further `sendDamage` would have
  // been heard too.
  ana.network.send('updateUserStatus', { action: 'done' });
  await rui.until(() => rui.find('ana')!.texts.action === 'done');
  expect(rui.heard.filter(({ name }) => name === 'sendDamage')).toEqual([
    { name: 'sendDamage', payload: { uid: 'rui', hitPoints: 96 } },
  ]);
  [ana, rui].forEach(({ network }) => network.stop());
});

test('only who may edit the room speaks to everybody', async () => {
  const [ana, rui] = [await enter('ana'), await enter('rui')];
  rui.network.send('muteAll', { by: 'rui' });
  rui.network.send('updateUserStatus', { action: 'asked' });
  await ana.until(() => ana.find('rui')!.texts.action === 'asked');
  ana.network.send('muteAll', { by: 'ana' });
  // `find` takes the first one heard, so Rui's own, sent earlier, would be found here had it gone
  // out.
  const muted = await rui.until(() => rui.heard.find(({ name }) => name === 'muteAll'));
  expect(muted.payload).toEqual({ by: 'ana' });
  [ana, rui].forEach(({ network }) => network.stop());
});

test('who is banned from the event does not get into its rooms', async () => {
  const rui = await enter('rui');
  const zeca = new Page();
  pages.push(zeca);
  // This entry is not expected to succeed, so it isn't awaited, and its failure must not end the
  // run as an unhandled rejection.
  void zeca.enter(address(), 'zeca', 'plaza').catch(() => undefined);
  await vi.waitFor(() => expect(zeca.network.connected).toBe(true));
  // Whoever asks after them is inside already.
  await enter('ana');
  await rui.until(() => rui.find('ana'));
  // Zeca was connected before Ana entered, yet only she has appeared, and he has been shown
  // nothing.
  expect([rui.find('zeca'), zeca.seen.size]).toEqual([undefined, 0]);
});

test('only who looks after the room has themselves heard everywhere', async () => {
  const rui = await enter('rui');
  const ana = await enter('ana');
  rui.network.send('updateUserStatus', { volume: 1 });
  // Follows the volume on the same line: when the clap arrives, the volume has been dealt with and
  // must still be -1.
  rui.network.send('updateUserStatus', { action: 'clap' });
  await ana.until(() => ana.heard.some(({ payload }) => (payload as { action?: string }).action === 'clap'));
  ana.network.send('updateUserStatus', { volume: 1 });
  await rui.until(() => rui.find('ana')!.texts.volume === '1');
  expect(ana.find('rui')!.texts.volume).toBe('-1');
});
