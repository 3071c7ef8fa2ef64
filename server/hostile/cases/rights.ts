import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import { WebSocket } from 'ws';
import { SIGNALLING_PATH, type SignalEvent } from '../../../src/game/signalling';
import { Page } from '../../rooms/testing/page';
import { cases } from '../case';
import { LiveQueryLine } from '../live-query';
import type { Person, RealtimeLine, Town } from '../town';

const PLAZA = '1644803653158';
const held = (uid: string, more = {}) => ({ uid, x: 1, y: 2, z: 0, rx: 0, ry: 0, rz: 0, space: 0, ...more });

/** A room of Kenji's, as he would found one. */
async function found(town: Town, id: string, more = {}): Promise<Person> {
  const owner = await town.person('kenji');
  const room = { id, user: owner.uid, tileSize: 40, defaultPlace: { x: 5, y: 5 }, ...more };
  expect((await town.write(owner, `rooms/${id}`, room)).status).toBe(200);
  return owner;
}

const hears = async (line: RealtimeLine, p: string) => (await line.ask('g', { p })).s;

/** Somebody's microphone in a conference: the last that was heard from the server. */
async function talkIn(town: Town, as: Person, conference: string) {
  const socket = new WebSocket(town.gameServer.replace(/\/?$/, SIGNALLING_PATH));
  const heard: string[] = [];
  socket.on('message', (data) => {
    const event = JSON.parse(String(data)) as SignalEvent;
    heard.push(event.kind === 'refused' ? event.reason : event.kind);
  });
  await once(socket, 'open');
  const say = (request: object) => socket.send(JSON.stringify(request));
  say({ kind: 'identify', token: as.idToken });
  say({ kind: 'join', conference });
  await expect.poll(() => heard, { timeout: 5000 }).toContain('joined');
  return { heard, end: () => socket.close() };
}

export default cases(
  {
    name: 'a guest leaves a farewell for somebody’s seat while they are away',
    ownServer: true,
    async run(town) {
      const [noah, guest] = [await town.person('noah'), await town.guest()];
      (await town.enter(noah, PLAZA)).close();
      const [rude, seat] = [await town.realtime(guest), `attendance/${PLAZA}/${noah.uid}`];
      // Who has left may be cleared away, by anybody there.
      await expect.poll(async () => (await rude.ask('o', { p: seat, d: null })).s).toBe('ok');
      const back = await town.enter(noah, PLAZA);
      rude.close();
      await pause(300);
      expect(Object.values((await back.ask('g', { p: seat })).d as object)).toContain(true);
      back.close();
    },
  },
  {
    name: 'strangers talk in a room while it stands open, and listen on when it is locked',
    ownServer: true,
    async run(town) {
      const owner = await found(town, 'den');
      const [noah, bia, lucia] = await Promise.all(
        ['noah', 'beatriz', 'lucia'].map((uid) => town.person(uid)),
      );
      const chat = 'talk/room/den';
      // He stands there for all to see. One has gone, and one listens unseen, in a corner that there isn't.
      const figure = await new Page().enter(town.gameServer, noah!.uid, 'den', noah!.idToken);
      const inside = await talkIn(town, noah!, 'den-0@common');
      (await talkIn(town, bia!, 'den-0@common')).end();
      const unseen = await talkIn(town, lucia!, 'den-cupboard');
      const lines = await Promise.all([noah!, bia!, lucia!].map((one) => town.realtime(one)));
      expect(await Promise.all(lines.map((line) => hears(line, chat)))).toEqual(['ok', 'ok', 'ok']);
      for (const line of lines) await line.ask('q', { p: chat, h: '' });
      const isCutOff = ({ heard }: RealtimeLine) => heard.some(({ a, b }) => a === 'c' && b.p === chat);

      await town.write(owner, 'rooms/den', { locked: true }, ['locked']);
      await expect
        .poll(() => Promise.all(lines.map((line) => hears(line, chat))), { timeout: 5000 })
        .toEqual(['ok', 'permission_denied', 'permission_denied']);
      // Nor do they go on hearing what they have heard until then.
      await expect.poll(() => lines.map(isCutOff), { timeout: 1000 }).toEqual([false, true, true]);
      await expect.poll(() => unseen.heard.at(-1)).toBe('locked');
      expect(inside.heard).not.toContain('locked');
      figure.network.stop();
      for (const one of [inside, unseen]) one.end();
      for (const line of lines) line.close();
    },
  },
  {
    name: 'somebody founds a room that is called as a table in another, and reads what was said in rooms that are gone',
    ownServer: true,
    async run(town) {
      const owner = await found(town, 'loft', { locked: true });
      const noah = await town.person('noah');
      const line = await town.realtime(noah);
      const room = { id: 'loft-table', user: noah.uid };
      expect((await town.write(noah, 'rooms/loft-table', room)).status).toBe(403);
      expect(await hears(line, 'talk/room/loft-table-1')).toBe('permission_denied');
      expect((await town.remove(owner, 'rooms/loft')).status).toBe(200);
      for (const p of ['talk/room/loft', 'talk/room/loft-table-1', 'chatOnRoom/loft'])
        expect([p, await hears(line, p)]).toEqual([p, 'permission_denied']);
      line.close();
    },
  },
  {
    name: 'somebody who helped in a locked room goes on listening when they help no more',
    ownServer: true,
    async run(town) {
      const owner = await found(town, 'attic', { locked: true, admin: ['noah'] });
      const things = 'roomObjects/attic/itens';
      const chest = (password: string) => ({
        objectId: 'chest',
        triggers: { onClick: [{ kind: 'door', param: { password } }] },
      });
      await town.write(owner, `${things}/chest`, chest('first'));
      const noah = await town.person('noah');
      const line = await town.enter(noah, 'attic');
      expect((await line.ask('q', { p: 'talk/room/attic', h: '' })).s).toBe('ok');
      expect((await line.ask('p', { p: 'inHand/attic/chest', d: held('noah') })).s).toBe('ok');
      const query = await LiveQueryLine.open(town, noah, things);
      let told = '';
      while (!told.includes('first')) told += await query.hear();

      await town.write(owner, 'rooms/attic', { admin: [] }, ['admin']);
      await town.write(owner, `${things}/chest`, chest('second'));
      while (!told.includes('••••') && !/"cause"/.test(told)) told += await query.hear();
      expect(told).not.toContain('second');
      // Nobody waits until the server looks by itself.
      await expect.poll(() => line.heard.some(({ a }) => a === 'c'), { timeout: 1000 }).toBe(true);
      expect((await line.ask('g', { p: 'inHand/attic/chest' })).d).toBeNull();
      await query.close();
      line.close();
    },
  },
  {
    name: 'a guest takes everything that stands in the plaza into their hands',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const line = await town.enter(guest, PLAZA);
      const query = await LiveQueryLine.open(town, guest, `roomObjects/${PLAZA}/itens`);
      const told = await query.hearAll();
      await query.close();
      const things = new Set([...told.matchAll(/\/itens\/([^"/]+)"/g)].map(([, id]) => id!));
      expect(things.size).toBeGreaterThan(40);
      const taken: string[] = [];
      for (const id of things)
        if ((await line.ask('p', { p: `inHand/${PLAZA}/${id}`, d: held(guest.uid) })).s === 'ok')
          taken.push(id);
      expect(taken).toHaveLength(2);
      for (const id of taken)
        expect((await town.read(guest, `roomObjects/${PLAZA}/itens/${id}`))!.static).toBeFalsy();
      line.close();
    },
  },
);
