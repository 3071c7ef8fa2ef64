import { setTimeout as pause } from 'node:timers/promises';
import { WebSocket } from 'ws';
import { expect } from 'vitest';
import { cases } from '../case';
import { LiveQueryLine } from '../live-query';
import { nameOf, Town, type Person } from '../town';
import { encodeFields } from '../wire';

const LONG = 'x'.repeat(900_000);
const PLAZA = '1644803653158';

/** Megabytes that the server comes to hold more while something is done. */
async function growth(town: Town, work: () => Promise<unknown>): Promise<number> {
  const before = town.memory;
  let most = before;
  const watch = setInterval(() => (most = Math.max(most, town.memory)), 100);
  await work().finally(() => clearInterval(watch));
  return most - before;
}

/** Somebody's list with ten records of 900 KB. */
async function heavyList(town: Town, as: Person): Promise<string> {
  const list = `userCalendar/${as.uid}/calendar`;
  for (let n = 0; n < 10; n++)
    expect((await town.write(as, `${list}/${n}`, { n, text: LONG })).status).toBe(200);
  return list;
}

/** Whether a live query ends before it has shown all its results. */
async function isRefused(line: LiveQueryLine): Promise<boolean> {
  for (;;) {
    const heard = await line.hear();
    if (heard.includes('too much')) return true;
    if (heard.includes('"CURRENT"')) return false;
  }
}

const documents = `/v1/${nameOf('').slice(0, -1)}`;

export default cases(
  {
    name: 'a guest names a long record thousands of times, and asks for it again and again',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const list = await heavyList(town, guest);
      const ask = async (times: number) => {
        const body = { documents: Array.from({ length: times }, () => nameOf(`${list}/0`)) };
        return await fetch(`${town.origin}${documents}:batchGet`, {
          method: 'POST',
          headers: { Authorization: `Bearer ${guest.idToken}` },
          body: JSON.stringify(body),
        }).then(async (answer) => (await answer.arrayBuffer(), answer.status));
      };
      const grown = await growth(town, async () => {
        expect(await ask(4000)).toBe(429);
        expect(await ask(30)).toBe(429);
        const statuses = await Promise.all(Array.from({ length: 20 }, () => ask(10)));
        expect(statuses).toContain(200);
      });
      expect(grown).toBeLessThan(300);
    },
  },
  {
    name: 'a guest watches sixty lists of long records',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const list = await heavyList(town, guest);
      const grown = await growth(town, async () => {
        const lines = await Promise.all(
          Array.from({ length: 60 }, (_, n) => LiveQueryLine.open(town, guest, list, { limit: 100 + n })),
        );
        const refused = await Promise.all(lines.map(isRefused));
        expect(refused.filter(Boolean).length).toBeGreaterThan(50);
        await Promise.all(lines.map((line) => line.close()));
      });
      expect(grown).toBeLessThan(300);
      // After a breath, what they held is theirs again.
      const asksAgain = async () => {
        const line = await LiveQueryLine.open(town, guest, list);
        return isRefused(line).finally(() => line.close());
      };
      await expect.poll(asksAgain, { timeout: 10_000, interval: 500 }).toBe(false);
    },
  },
  {
    name: 'somebody follows a list of long records, and all of them change',
    ownServer: true,
    async run(town) {
      const noah = await town.person('noah');
      const list = await heavyList(town, noah);
      const line = await LiveQueryLine.open(town, noah, list);
      await line.hearAll();
      for (let n = 0; n < 10; n++)
        expect((await town.write(noah, `${list}/${n}`, { n: -n, text: LONG })).status).toBe(200);
      const told = new Set<string>();
      while (told.size < 9)
        for (const [change] of (await line.hear()).matchAll(/"integerValue":"-\d"/g)) told.add(change);
      expect(line.longest).toBeLessThan(2_000_000);
      await line.close();
      for (let n = 0; n < 10; n++) expect((await town.remove(noah, `${list}/${n}`)).status).toBe(200);
    },
  },
  {
    name: 'a guest asks one list in nine hundred ways, and changes all of it',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const list = `userCalendar/${guest.uid}/calendar`;
      const change = (n: number) =>
        town.commit(
          guest,
          Array.from({ length: 200 }, (_, at) => ({
            update: { name: nameOf(`${list}/${at}`), fields: encodeFields({ n }) },
          })),
        );
      await change(0);
      const limits = Array.from({ length: 900 }, (_, n) => ({ limit: 100 + n }));
      const line = await LiveQueryLine.open(town, guest, list, ...limits);
      for (let n = 1; n < 6; n++) expect((await change(n)).status).toBe(200);
      let heard = '';
      while (!heard.includes('"integerValue":"5"')) heard = await line.hear();
      await line.close();
    },
  },
  {
    name: 'a guest stores record after record',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const statuses: number[] = [];
      for (let n = 0; n < 15; n++)
        statuses.push(
          (await town.write(guest, `userCalendar/${guest.uid}/calendar/${n}`, { text: LONG })).status,
        );
      expect(statuses.slice(0, 10)).not.toContain(400);
      expect(statuses.at(-1)).toBe(400);
      // Who makes room may write again.
      await town.remove(guest, `userCalendar/${guest.uid}/calendar/0`);
      await town.remove(guest, `userCalendar/${guest.uid}/calendar/1`);
      expect((await town.write(guest, `userCalendar/${guest.uid}/calendar/0`, { text: '' })).status).toBe(
        200,
      );
    },
  },
  {
    name: 'a guest changes twenty thousand records in one go',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const list = `userCalendar/${guest.uid}/calendar`;
      const keep = (many: number) =>
        town.commit(
          guest,
          Array.from({ length: many }, (_, n) => ({ update: { name: nameOf(`${list}/${n}`), fields: {} } })),
        );
      expect([(await keep(20_000)).status, (await keep(500)).status]).toEqual([400, 200]);
    },
  },
  {
    name: 'a guest names each of nine thousand fields, and changes them over and over',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const record = `userCalendar/${guest.uid}/calendar/long`;
      const names = Array.from({ length: 9000 }, (_, n) => `f${n}`);
      const fields = (value: number) => Object.fromEntries(names.map((name) => [name, value]));
      expect((await town.write(guest, record, fields(1))).status).toBe(200);
      expect((await town.write(guest, record, fields(2), names)).status).toBe(200);
      const change = { update: { name: nameOf(record), fields: {} }, updateMask: { fieldPaths: ['f1'] } };
      expect(
        (
          await town.commit(
            guest,
            Array.from({ length: 400 }, () => change),
          )
        ).status,
      ).toBe(400);
    },
  },
  {
    name: 'one page listens to a room in ten thousand ways while people come and go',
    ownServer: true,
    async run(town) {
      const line = await town.realtime(await town.guest());
      let heard = 0;
      for (let n = 0; n < 10_000; n += 5000) {
        const asked = Array.from({ length: 5000 }, (_, m) =>
          line.ask('q', { p: `attendance/${PLAZA}`, q: { l: n + m + 1, vf: 'l' }, t: n + m + 1 }),
        );
        heard += (await Promise.all(asked)).filter(({ s }) => s === 'ok').length;
      }
      expect(heard).toBe(1000);
      const other = await town.enter(await town.guest(), PLAZA);
      other.close();
      line.close();
    },
  },
  {
    name: 'strangers ask for thousands of rooms, and somebody new comes in',
    ownServer: true,
    async run(town) {
      const body = { documents: Array.from({ length: 1000 }, () => nameOf(`rooms/${PLAZA}`)) };
      const headers = { 'X-Forwarded-For': '10.8.0.1' };
      const asked = Array.from({ length: 10 }, () => town.ask(`${documents}:batchGet`, { body, headers }));
      const guest = await town.guest();
      (await town.realtime(guest)).close();
      await Promise.all(asked);
    },
  },
  {
    name: 'a page asks six hundred times for much and reads nothing',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const writer = await town.realtime(guest);
      const gallery = `userGallery/${guest.uid}`;
      for (let n = 0; n < 40; n++)
        expect((await writer.ask('p', { p: `${gallery}/${n}`, d: 'x'.repeat(30_000) })).s).toBe('ok');
      writer.close();
      const socket = new WebSocket(`${town.origin.replace('http', 'ws')}/.ws?v=5&ns=virtual-worlds`);
      await new Promise((open) => socket.once('open', open));
      const say = (r: number, a: string, b: object) =>
        socket.send(JSON.stringify({ t: 'd', d: { r, a, b } }));
      const grown = await growth(town, async () => {
        say(1, 'auth', { cred: guest.idToken });
        await pause(200);
        socket.pause();
        for (let r = 2; r < 1200; r++) say(r, 'g', { p: gallery });
        await pause(3000);
      });
      socket.terminate();
      expect(grown).toBeLessThan(100);
    },
  },
  {
    name: 'nobody reads any more what a platform next door writes, and it has to end',
    ownServer: true,
    async run() {
      const town = await Town.open();
      await town.deafen();
      expect((await town.ask('/config.json')).status).toBe(200);
      await town.close();
    },
  },
);
